/*
 * Plays the captains' window against the local server, from boarding ships and feeding books to
 * renaming, retraining and dismissal. Most tests start with Open, which recruits the captain if
 * need be, opens the window and clicks the captain's row; from then on Chosen gives the data of
 * whoever is selected. Results are read on the client from labels and Chosen, and on the server
 * through OnServer and Guard. Refused runs a request that bypasses the buttons and checks the tip
 * that comes back.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The captains' window: ships, books, names, retraining and dismissal.</summary>
public sealed class CaptainTests : CaptainErrand
{
    private const string Win = "Main/HeroWin/AnchorCenter", Info = $"{Win}/infoBox", Wash = $"{Win}/washPanel";
    private const string FirstShip = $"{Win}/chooseRigBox/rigListBox/rigListGridBox/rigList/ItemRigHeroList1";
    private const int Ada = 1, Ottolu = 3, Bram = 4, Siloo = 19, Hedda = 18;
    private const int Logbook = 21, Notes = 61;

    /// <summary>
    /// Looks up the selection anew at each use, so it follows clicks and answers. It throws while
    /// the window is closed or nobody is selected; values needed after closing must be copied
    /// first.
    /// </summary>
    private static proto_hero_info Chosen => HeroWin.Instance!.nowHeroItem!.dataVo;

    [Fact]
    public void A_better_captain_takes_over_a_ship_and_its_place_in_the_guard()
    {
        Main.Instance.openScene(WinName.City);
        Driver.Run(3);
        Open(Siloo);
        var (power, redPoint) = (Common.userVo.fire_power,
            Driver.Get("Main/SysWin/AnchorBottomRight/functionBox/functionList/heroBt/redPoint"));
        // Siloo has no ship, but that alone does not light the red point, since all ships are
        // manned. It lights further down, once Siloo has gone ashore and a ship waits.
        Assert.False(redPoint.Active);
        Click($"{Info}/upRigBt", FirstShip);
        Assert.True(Common.userVo.fire_power > power);
        Assert.Equal(Figures.Whole(Chosen.user_rig_info!.power), Driver.Text($"{Info}/rigBox/powerLab"));
        // There are four captains for three ships, so taking over one leaves exactly one captain,
        // the former one, without a ship.
        Assert.Single(HeroWin.Instance!.heroItemVos, row => row._userRigId == 0);
        Assert.Equal((3, true), (Guard().Count, Guard().Contains(Siloo)));

        Click($"{Info}/downRigBt");
        Assert.True(Driver.Get($"{Info}/upRigBt/redPoint").IsShown && redPoint.Active);
        // The comparison is with the power before Siloo boarded: two manned ships are weaker than
        // the three at the start.
        Assert.True(Common.userVo.fire_power < power);
        Assert.Equal((2, false), (Guard().Count, Guard().Contains(Siloo)));

        Click($"{Info}/upRigBt", FirstShip);
        Assert.Contains(Siloo, Guard());
        Assert.False(redPoint.Active);
    }

    [Fact]
    public void The_way_back_to_a_captain_works_while_the_window_lies_below()
    {
        Open(Siloo);
        var siloo = Chosen.user_hero_id;
        Open(Ada);
        // The window is still open with Ada selected, so the call has to change the selection in
        // place and cannot rely on a fresh opening to do it.
        IncClass.openHeroWin(siloo);
        Driver.Run(1.5);
        Assert.Equal(Siloo, Chosen.hero_id);
        Assert.True(Driver.Get($"{Info}/upRigBt/ClickFrame").IsShown);
    }

    [Fact]
    public void A_task_for_crews_mans_the_ship_that_waits_before_it_leads_to_recruits()
    {
        // Siloo has no ship either, but all frigates have their captains.
        Open(Siloo);
        // With the raised level, level alone cannot explain why Ottolu and not Siloo is selected
        // below; the ship that waits decides.
        OnServer(me => me.Get<Hangar>().Captains.Find(captain => captain.HeroId == Siloo)!.Level = 2);
        Open(Ottolu);
        Click($"{Info}/downRigBt");
        HeroWin.Instance!.closeWin();
        Driver.Run(1);
        IncClass.gotoTask(TaskSort.Crew, toolId: 0, taskId: 0);
        Driver.Run(1.5);
        Assert.Equal(Ottolu, Chosen.hero_id);
        Click($"{Info}/upRigBt/ClickFrame/clickFrame", FirstShip);
        Assert.True(Chosen.user_rig_id > 0);

        HeroWin.Instance!.closeWin();
        Driver.Run(1);
        // Ottolu's ship is manned again, so the same call now finds none waiting and opens the
        // recruiting window.
        IncClass.gotoTask(TaskSort.Crew, toolId: 0, taskId: 0);
        Driver.Run(1.5);
        Assert.True(Windows.IsOpen(WinName.EmployHeroWin));
    }

    [Fact]
    public void A_click_that_comes_before_the_window_can_be_seen_sends_nobody_ashore()
    {
        Main.Open<HeroWin>();
        Driver.Run(0.3);
        // Clicks a spot on the stage, as a player would, while the window is still opening. Had
        // the button taken it, the captain would have lost the ship and user_rig_id would be 0.
        Driver.ClickAt(Driver.Get($"{Info}/downRigBt").WorldPosition);
        Driver.Run(0.5);
        Assert.True(Chosen.user_rig_id > 0);
    }

    [Fact]
    public void Another_answer_leaves_the_captain_whom_the_player_has_chosen()
    {
        Open(Siloo);
        // Calls the row's handler directly, and no frame passes before the list is requested. The
        // answer therefore arrives right after the choice and must not set it back to Siloo.
        HeroWin.Instance!.heroItemVos.Single(row => row.dataVo.hero_id == Bram).Node.Get<Button>()!.Click!(HeroWin.Instance.Node);
        Net.send(send_get_hero_list.Id);
        Driver.Run(0.5);
        Assert.Equal(Bram, Chosen.hero_id);
    }

    [Fact]
    public void Who_could_board_comes_first_and_the_filter_shows_one_type()
    {
        OnServer(player =>
        {
            Find(player, Ada).Level = 7;
            player.Give(GoodsSort.Hero, Hedda, 1);
        });
        Open(Siloo);
        // Siloo and Hedda both lack a ship, but only Siloo, who could take one over, comes first.
        // Ada, at level 7, leads those with ships, and Hedda ends the list.
        Assert.Equal([Siloo, Ada, Bram, Ottolu, Hedda], Listed());
        Click($"{Win}/sortBt", $"{Win}/sortBox/shipSortBt3");
        Assert.Equal([Ottolu], Listed());
        Click($"{Win}/sortBt", $"{Win}/sortBox/shipSortAllBt");
        Assert.Equal(5, Listed().Length);

        // From another window.
        IncClass.openHeroWin(HeroWin.Instance!.heroItemVos.Single(row => row.dataVo.hero_id == Bram)._id);
        Driver.Run(1);
        // Opening by id gives another order of the same five: level 7 no longer carries Ada
        // forward, and Hedda moves up from the last place.
        Assert.Equal([Siloo, Bram, Hedda, Ottolu, Ada], Listed());
    }

    [Fact]
    public void A_captain_who_is_out_keeps_the_ship()
    {
        OnServer(player => player.Get<Hangar>().Fleets[0].CaptainState = HeroState.Out);
        Open(Ada);
        // Copied now, because the window is closed and Siloo selected before the ship's id is
        // used.
        var (busy, ship) = (Chosen.user_hero_id, Chosen.user_rig_id);
        Click($"{Info}/downRigBt");
        AssertTip(Say.CaptainBusy);
        // Sends the request directly as well, so that the refusal does not depend on the button.
        Refused(() => Net.send(new send_hero_out { user_hero_id = busy }), Say.CaptainBusy);

        HeroWin.Instance!.closeWin();
        Open(Siloo);
        Click($"{Info}/upRigBt");
        // In the first test the same click offers Siloo a ship; with the fleet's captains out, the
        // box shows its notice instead.
        Assert.True(Driver.Get($"{Win}/chooseRigBox/noRigTip").IsShown);
        Refused(() => HeroWin.Instance!.sendChangeRig(ship), Say.ShipsCaptainBusy);
    }

    [Fact]
    public void Holding_feeds_books_through_several_levels_until_none_is_left()
    {
        OnServer(player => player.Give(GoodsSort.Item, Logbook, 10));
        Open(Ada);
        var power = Common.userVo.fire_power;
        Click($"{Info}/expBookBt");
        var book = $"{Win}/expBox/expList/ItemHeroUseExpList";
        Driver.Hold($"{book}/useBt", 0.3);
        Driver.Run(0.2);
        // A hold of 0.3 seconds uses a single book, 10 - 1 = 9, which is enough for level 2. The
        // hold of 2 seconds below uses the other nine.
        Assert.Equal((9, 2), (Held(Logbook), Chosen.hero_lv));

        Driver.Hold($"{book}/useBt", 2);
        Driver.Run(0.2);
        Assert.Equal((0, 5, 90), (Held(Logbook), Chosen.hero_lv, Chosen.now_exp));
        Assert.True(Common.userVo.fire_power > power);

        // Where the last was used the next is bought, but not by whoever still clicks to use them.
        var crystals = Common.userVo.money;
        OnServer(player => player.Give(GoodsSort.Item, Logbook, 1));
        Click($"{Win}/expBox/closeBt", $"{Info}/expBookBt", $"{book}/useBt");
        Driver.ClickAt(Driver.Stage.Input.Position);
        Driver.Run(0.5);
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));
        Click($"{book}/buyBt");
        Confirm();
        // One book was given and one bought for 3 crystals. Together they lift now_exp from 90 to
        // 290, 100 for each, so the bought book is used at once.
        Assert.Equal((crystals - 3, 290), (Common.userVo.money, Chosen.now_exp));
    }

    [Fact]
    public void Refused_books_are_taken_back()
    {
        OnServer(player => Find(player, Ada).Level = 9);
        OnServer(player => player.Give(GoodsSort.Item, Logbook, 1));
        Open(Ada);
        Click($"{Info}/expBookBt");
        // The book is taken away only after the box with the books is open, so the click below
        // still goes through to a refusal. The label must then start with 0 again, with no
        // experience left from the refused book.
        OnServer(player => player.Pay(GoodsSort.Item, Logbook, 1));
        Click($"{Win}/expBox/expList/ItemHeroUseExpList/useBt");
        AssertTip(Say.GoodsShort);
        Assert.StartsWith("0/", Driver.Text($"{Info}/level/expLab"));
    }

    [Theory]
    [InlineData("Starling", "Starling")]
    [InlineData("Salt & Pepper", "")]
    [InlineData("[FF0000]Red", "")]
    public void Renaming(string typed, string kept)
    {
        Open(Ada);
        Click($"{Info}/changeNameBt");
        Driver.Get<InputField>($"{Win}/changeNameBox/nameInput").Text = typed;
        Driver.Press(Key.Return);
        Driver.Run(0.3);
        Assert.Equal(kept, Chosen.hero_name);
        // Chosen shows only what the client holds, so the server's captain is checked too.
        OnServer(player => Assert.Equal(kept, Find(player, Ada).Name));
    }

    [Fact]
    public void Retraining_spares_locked_lines_and_counts_only_when_kept()
    {
        OnServer(player =>
        {
            player.Give(GoodsSort.Item, Notes, 2);
            player.Give(GoodsSort.GameMoney, 0, 10_000);
        });
        Open(Siloo);
        Click($"{Info}/washBt", $"{Wash}/doWashBt");
        // A roll by itself adds nothing to the captain's lines; they are filled only by saveBt.
        Assert.Empty(Chosen.baptize_list);
        Click($"{Wash}/saveBt");
        Assert.Equal(2, Chosen.baptize_list.Count);
        Assert.False(Driver.Get($"{Wash}/saveBt").IsShown);

        // The last open line cannot be locked, and its lock springs back.
        var locked = Driver.Text($"{Wash}/washBox1/oldNumLab");
        Click($"{Wash}/washBox1/lockBt", $"{Wash}/washBox2/lockBt");
        AssertTip(Say.OneLineStaysUnlocked);
        Assert.Equal("Lock0", Driver.Get<Button>($"{Wash}/washBox2/lockBt").PictureName);
        // One of the two notes went into the first roll. With one line locked the next roll needs
        // two, so one is missing and is bought for 15 crystals below.
        Assert.Contains("1/2", Driver.Text($"{Wash}/itemGoods/goodsNum"));

        // The missing note is bought.
        var crystals = Common.userVo.money;
        Click($"{Wash}/doWashBt");
        Confirm();
        Assert.Equal((crystals - 15, 0), (Common.userVo.money, Held(Notes)));
        // Read before saving, because the new value moves to oldNumLab when the roll is kept.
        var rolled = Driver.Text($"{Wash}/washBox2/newNumLab");
        Click($"{Wash}/saveBt");
        Assert.Equal((locked, rolled), (Driver.Text($"{Wash}/washBox1/oldNumLab"), Driver.Text($"{Wash}/washBox2/oldNumLab")));
        Assert.Equal([true, false], Chosen.baptize_list.Select(line => line.islock));

        // A line that is locked while a roll waits is not thrown away with it.
        OnServer(player => player.Give(GoodsSort.Item, Notes, 2));
        Click($"{Wash}/doWashBt", $"{Wash}/washBox1/lockBt", $"{Wash}/washBox2/lockBt", $"{Wash}/saveBt");
        AssertTip(Say.UnlockLineFirst);
        Assert.Equal(rolled, Driver.Text($"{Wash}/washBox2/oldNumLab"));
    }

    [Fact]
    public void All_but_the_last_captain_can_be_dismissed_and_their_ships_stay()
    {
        Open(Ada);
        // The player starts with three captains, so the first two rounds dismiss one each and the
        // third meets the refusal: 3, 2, 1, and still 1.
        for (var i = 0; i < 3; i++)
        {
            Click($"{Info}/fireBt");
            Confirm();
        }

        AssertTip(Say.LastCaptain);
        Assert.StartsWith("1/", Driver.Text($"{Win}/heroNumLab"));
        // The one captain left in the window is also the only one in the guard, so dismissing the
        // others did not cost this one the place.
        Assert.Equal(Listed(), Guard());
        OnServer(player => Assert.Equal(3, player.Get<Hangar>().Ships.Count));
    }

    /// <summary>
    /// Returns null for a captain who does not serve, despite the exclamation mark. Open relies on
    /// that; the other callers ask only for captains who are there.
    /// </summary>
    private static Captain Find(Player player, int hero) => player.Get<Hangar>().Captains.Find(captain => captain.HeroId == hero)!;

    /// <summary>
    /// Keeps the order of the rows and leaves out those the filter hides, so it serves for checking
    /// both sorting and filtering.
    /// </summary>
    private static int[] Listed() => [.. HeroWin.Instance!.heroItemVos.Where(row => row.IsShown).Select(row => row.dataVo.hero_id)];

    /// <summary>The captains who would go into the guard's next battle.</summary>
    private List<int> Guard()
    {
        // Filled inside OnServer and read straight after it. Single demands that the player has
        // exactly one fleet.
        List<int> heroes = [];
        OnServer(player =>
            heroes.AddRange(Fleets.LineUp(player, player.Get<Hangar>().Fleets.Single()).Select(ship => ship.Captain.HeroId)));
        return heroes;
    }

    private void Refused(Action send, int text)
    {
        // Closes an earlier tip first, or AssertTip could be satisfied by a message left over from
        // the step before.
        Windows.Close(WinName.WordTipWin);
        Driver.Run(0.3);
        send();
        Driver.Run(0.3);
        AssertTip(text);
    }

    /// <summary>Opens the window and clicks a captain, who is recruited first if need be.</summary>
    private void Open(int hero)
    {
        // The count is 0 for a captain who already serves, because giving the same one again would
        // bring a colleague of the same rank and change the size of the crew.
        OnServer(player => player.Give(GoodsSort.Hero, hero, Find(player, hero) is null ? 1 : 0));
        Driver.OpenWindow<HeroWin>();
        Driver.Run(0.4);
        Driver.Click(HeroWin.Instance!.heroItemVos.Single(row => row.dataVo.hero_id == hero).Node);
    }
}
