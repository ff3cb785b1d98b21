/*
 * Follows battle reports from the server to the client's two places for them: the window at a
 * battle's end and the archive. Reports come from real battles, fought out or settled instantly,
 * or are made up and passed to Show, which files them on the server before opening the window.
 * Each test picks its own GameDriver, so Driver has to be set before Show, WaitForCity or Shared
 * is called. Shared reads the server's chat to tell whether a report was really shared.
 */
using System.Globalization;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>From the end of a battle to its report, the chat, its replay, and back.</summary>
public sealed class ReportTests : Errand
{
    private const string Report = "Main/BattleReportWin", Own = $"{Report}/pvpReportPanel", Overall = $"{Report}/gvgReportPanel";
    private const string Archive = "Main/BattleReportListWin/AnchorCenter", OwnPane = $"{Archive}/reportBox/reportInfoBox";

    [Fact]
    public void A_won_battle_ends_in_its_report_which_is_shared()
    {
        Enter(GameDriver.InGame());
        long battle = 0;
        Driver.Server.Do(world => battle = Skirmish.Open(world.Players.Single(), "4019*3", "1511*2"));
        Driver.WaitFor(Own, 120);
        Driver.Run(0.5);
        // The first set must be contained in the second, so other texts in the panel do not
        // matter.
        Assert.Superset(new HashSet<string> { "Victory", "200", "x2", "0/3", "No losses" }, Driver.Texts(Own).ToHashSet());
        Assert.False(Driver.Get($"{Own}/resBt").IsShown);

        Driver.Server.Cut();
        // The loss has to be seen first. Otherwise the next wait could succeed at once on the
        // connection that is about to drop.
        Driver.WaitUntil(() => !Net.IsConnected, "the line to be lost");
        Driver.WaitUntil(() => Net.IsConnected && !Windows.IsOpen(WinName.WaitWin), "the line to be back", 30);
        Driver.Run(2);
        Click($"{Own}/damageBt");
        // Only texts ending in a percent sign are shares; the sign is cut off before parsing. They
        // have to fall from top to bottom and add up to 100, give or take 0.1 for rounding.
        var shares = Driver.Texts($"{Report}/damageInfoBox").Where(text => text.EndsWith('%')).Select(text => double.Parse(text[..^1]))
            .ToList();
        Assert.Equal(shares.OrderDescending(), shares);
        Assert.Equal(100, shares.Sum(), 0.1);
        Click($"{Report}/damageInfoBox/closeBt", $"{Own}/closeBt");
        WaitForCity();
        // Passes both when the advice window does not exist and when it exists but is hidden.
        Assert.False(Driver.Find("Main/StrongerWin") is { IsShown: true });

        Click("Main/SysWin/AnchorBottomLeft/leftFunctionList/battleReportListBt");
        // The report was already seen at the battle's end, so the archive must not announce it as
        // new.
        Assert.False(Driver.Get($"{Archive}/reportBt/redPoint").IsShown);
        Click($"{Archive}/reportBt", $"{OwnPane}/shareBt", $"{Archive}/shareBox/leagueChatBt");
        // Choosing the league's channel shares nothing here; the world channel then yields exactly
        // one entry, which also proves that the first click left none behind.
        Assert.Empty(Shared());
        Click($"{Archive}/shareBox/worldChatBt");
        Assert.Equal([(battle, 0, Common.userName)], Shared());
    }

    [Theory]
    [InlineData("reportBt", "reportBox/reportListBox/reportListGridBox/reportList", 1, "reportBox/reportInfoBox")]
    [InlineData("leagueReportBt", "leagueReportBox/leagueReportListBox/leagueReportListGridBox/leagueReportList", 0,
        "leagueReportBox/leagueReportInfoBox")]
    public void A_replay_leads_back_to_its_report(string tab, string list, int row, string pane)
    {
        Enter(GameDriver.InPlayground());
        Driver.OpenWindow<BattleReportListWin>();
        Click($"{Archive}/{tab}");
        Driver.Click(Driver.Get($"{Archive}/{list}").Children[row]);
        // Kept as the report's identity: the same title has to appear after the replay and again
        // in the archive.
        var title = Driver.Text($"{Archive}/{pane}/nameLab");

        // A look into the other tab changes nothing for this one.
        Click($"{Archive}/reportBt", $"{Archive}/leagueReportBt", $"{Archive}/{tab}", $"{Archive}/{pane}/replayBt");
        Driver.WaitFor(Overall, 200);
        Driver.Run(0.5);
        Assert.Equal(title, Driver.Text($"{Overall}/dialogTitle"));
        // Distinct keeps the order of first appearance, so the victorious side has to be listed
        // before the beaten one.
        Assert.Equal(["Victory", "Defeat"], Driver.Texts(Overall).Where(text => text is "Victory" or "Defeat").Distinct());
        Assert.False(Driver.Get($"{Overall}/btList/btBox1").IsShown);

        Click($"{Overall}/btList/btBox2/closeBt");
        WaitForCity();
        Assert.Contains(title, Driver.Texts($"{Archive}/{pane}"));
        Click($"{Archive}/closeBt");
        // Leaving the archive must also clear the battle type that the replay has set, or the
        // client would still count as being in a battle.
        Assert.Equal(BattleType.None, Common.battleType);
    }

    [Fact]
    public void The_wheel_turns_the_participants_also_over_their_ships()
    {
        Driver = GameDriver.InPlayground();
        Driver.OpenWindow<BattleReportListWin>();
        Click($"{Archive}/reportBt");
        Driver.Click(Driver.Get($"{Archive}/reportBox/reportListBox/reportListGridBox/reportList").Children[2]);
        Driver.Run(0.2);
        var ship = Driver.Get(OwnPane).AllBelow<ItemBattleReportListWinReportBoxRigList>().First().Node;
        var before = ship.WorldPosition;

        // The wheel is turned at the ship's own position, so the list has to scroll even though a
        // nested item lies under the pointer. The ship's Y must grow as the content moves up.
        Driver.Stage.Input.WheelTurned(before, -1);
        Driver.Run(0.5);

        Assert.True(ship.WorldPosition.Y > before.Y);
    }

    [Theory]
    [InlineData(BattleType.Sigle, false, "Defeat", true)]
    [InlineData(BattleType.Sigle, true, "Draw", true)]
    [InlineData(BattleType.Arena, false, "Defeat", false)]
    public void Who_does_not_win_gets_advice_except_in_contests(BattleType kind, bool isDraw, string verdict, bool isAdvised)
    {
        Driver = GameDriver.InGame();
        // Set before the report opens, because the kind of battle decides whether a defeat brings
        // advice.
        Common.battleType = kind;
        // A draw is sent with both flags set, so the test also proves that is_draw takes
        // precedence over is_win.
        Show(new() { user_list = [new() { user_id = Common.userId, is_win = isDraw, is_draw = isDraw }] });

        Assert.Contains(verdict, Driver.Texts($"{Own}/battleLoseImg"));
        Assert.Equal(isAdvised, Common.isTipStronger);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_defeat_with_ships_left_names_the_clock(bool hasShipsLeft)
    {
        Driver = GameDriver.InGame();
        Common.battleType = BattleType.Sigle;
        // The only ship is destroyed or not. A defeat with it still afloat can only come from the
        // time limit, and the panel has to say so.
        Show(new() { user_list = [new() { user_id = Common.userId, rig_list = [new() { rig_id = 1011, is_kill = !hasShipsLeft }] }] });

        Assert.Equal(hasShipsLeft, Driver.Texts($"{Own}/battleLoseImg").Contains("Time is up"));
    }

    /// <summary>On the expedition a beaten ship is out until tomorrow.</summary>
    [Theory]
    [InlineData(ServerBattleType.Server_MapArmy, "Your ships lost")]
    [InlineData(ServerBattleType.Server_March, "Your ships lost")]
    [InlineData(ServerBattleType.Server_Story, "Beaten, but unharmed")]
    public void A_defeat_says_whether_the_beaten_ships_are_lost(ServerBattleType kind, string word)
    {
        Driver = GameDriver.InGame();
        // The ship is beaten in all three cases and only the kind of battle differs. The wording
        // must therefore follow battle_type and not the loss count alone.
        Show(new()
        {
            battle_type = (sbyte)kind,
            user_list = [new() { user_id = Common.userId, loss_rig_num = 1, rig_list = [new() { rig_id = 1011, is_kill = true }] }],
        });

        Assert.Contains(word, Driver.Texts(Own));
    }

    [Fact]
    public void What_the_report_has_told_is_not_told_again_and_the_rest_waits_for_its_end()
    {
        const short Told = 21, Untold = 31;
        Driver = GameDriver.InGame();
        Driver.OpenCity();
        // The report names three of the first item and must be on show before the goods arrive.
        // The gain it has told is then suppressed, and the other is held back.
        Show(new()
        {
            user_list = [new() { user_id = Common.userId, is_win = true, goods_list = Drop.Sum([new(GoodsSort.Item, Told, 3)]) }],
        });
        Driver.Server.Do(world =>
        {
            world.Players.Single().Give(GoodsSort.Item, Told, 3);
            world.Players.Single().Give(GoodsSort.Item, Untold, 1);
        });
        Driver.Run(1);
        // Nothing may pop up while the report is open, not even the item it does not mention.
        Assert.Empty(Gains());

        Click($"{Own}/closeBt");

        // Closing releases the item that was held back; the three that were listed in the report
        // stay unmentioned.
        Assert.Equal([IncClass.getGoodsVo(GoodsSort.Item, Untold)._name, "+1"], Gains());

        IReadOnlyList<string> Gains() => Driver.Texts("Main/SysWin/AnchorCenter/tipsGoodsList");
    }

    [Fact]
    public void The_greatest_plunderer_comes_first()
    {
        // Builds a participant who differs from the others only in id and plundered metal.
        static proto_user_report_info Robber(long id, int metal) =>
            new() { user_id = id, plunder_list = Drop.Sum([new(GoodsSort.Metal, 0, metal)]) };
        Driver = GameDriver.InGame();
        Show(new()
        {
            battle_type = (sbyte)ServerBattleType.Server_MapCity, user_list = [Robber(Common.userId, 200), Robber(7, 100), Robber(8, 300)],
        });

        Click($"{Own}/resBt");

        // The ending picks the three amounts out of the other texts. The player's own 200 stays in
        // the middle, so the own row gets no preference over the sum.
        Assert.Equal(["300", "200", "100"], Driver.Texts($"{Report}/resourceBox").Where(text => text.EndsWith("00")));
    }

    [Theory]
    [InlineData(500, false)]
    [InlineData(998, true)]
    public void A_robber_learns_that_more_would_have_been_there(int metal, bool areHoldsFull)
    {
        Driver = GameDriver.InGame();
        // The ship can carry 1000. A haul of 998 already counts as full, so the comparison allows
        // a small shortfall; 500 is clearly below it.
        Show(new()
        {
            battle_type = (sbyte)ServerBattleType.Server_MapCity,
            user_list =
            [
                new()
                {
                    user_id = Common.userId, plunder_list = Drop.Sum([new(GoodsSort.Metal, 0, metal)]),
                    rig_list = [new() { rig_id = 1011, base_info = new() { pick_num = 1000 } }],
                },
            ],
        });

        Assert.Equal(areHoldsFull, Driver.Texts(Own).Contains("Your holds are full"));
    }

    [Fact]
    public void A_report_that_is_not_ready_is_asked_for_again()
    {
        Driver = GameDriver.InGame();
        // Opened without the instant call, so the battle is still being fought when the window
        // asks for its report.
        Driver.Server.Do(world => Common.battleId = world.Module<Battles>().Open(Skirmish.Of("4019*3", "1511")));
        Main.Open<BattleReportWin>().battleId = Common.battleId;
        Driver.Run(1.5);
        Assert.True(Driver.Get($"{Report}/waitBox").IsShown);

        // The test sends nothing further, so the buttons can appear only if the window keeps
        // asking until the battle is over.
        Driver.WaitFor($"{Overall}/btList/btBox1/damageBt", 60);
    }

    [Fact]
    public void Only_a_report_of_the_own_lists_can_be_shared()
    {
        Driver = GameDriver.InGame();
        // Filed for an empty list of players: the report exists on the server but is in nobody's
        // archive.
        Driver.Server.Do(world => world.Module<Reports>().File(new() { battle_id = 5 }, [], isPinned: true));

        Net.send(new send_report_share_battle { battle_id = 5 });
        Driver.Run(0.2);

        // The message names an existing battle, so an empty result means that the server checks
        // whose report it is.
        Assert.Empty(Shared());
    }

    [Theory]
    [InlineData(ServerBattleType.Server_MapArmy, "Fleet battle with {0}")]
    [InlineData(ServerBattleType.Server_MapCity, "{0} attacked your city")]
    public void Who_was_attacked_finds_the_attacker_in_the_title(ServerBattleType kind, string title)
    {
        Driver = GameDriver.InGame();
        var attacker = "";
        Driver.Server.Do(world =>
        {
            // The rival's name is taken along because the title must name the attacker, while the
            // player stands on the defending side.
            var (player, rival) = (world.Players.Single(), world.Commanders.First());
            attacker = rival.Info.my_user_name;
            world.Module<Battles>().Open(
                new() { Kind = kind, Fleets = [FightFleets.Whole(rival, Fleets.Strongest(rival), Side.Attackers),
                    FightFleets.Whole(player, Fleets.Strongest(player), Side.Defenders)] },
                call: BattleCall.Instant);
        });

        Driver.OpenWindow<BattleReportListWin>();
        Click($"{Archive}/reportBt");

        Assert.Equal(string.Format(CultureInfo.InvariantCulture, title, attacker), Driver.Text($"{OwnPane}/nameLab"));
    }

    /// <summary>
    /// One ship meets three in each case, so the weaker side is certain to lose. The own league is
    /// the first camp, and the holder is either another league's number or nobody's.
    /// </summary>
    [Theory]
    [InlineData(ServerBattleType.Server_Peak, 2, "1511", "4019*3", "Defeat")]
    [InlineData(ServerBattleType.Server_Planet, guild_config.NobodysLeague, "1511", "4019*3", "Defeat")]
    [InlineData(ServerBattleType.Server_LeagueBase, 2, "4019*3", "1511", "Victory")]
    public void A_league_reads_who_has_won_against_ships_of_the_computer(
        ServerBattleType kind, int holder, string own, string garrison, string verdict)
    {
        Driver = GameDriver.InPlayground();
        Driver.Server.Do(world => world.Module<Battles>().Open(
            Skirmish.Of(own, garrison, world.Players.Single().Card()) with
            {
                Kind = kind, Camps = (world.Players.Single().Info.short_guild_info.guild_id, holder),
            },
            call: BattleCall.Instant));

        Driver.OpenWindow<BattleReportListWin>();
        Click($"{Archive}/leagueReportBt");

        var sides = Driver.Get(Archive).AllBelow<ItemBattleReportListWinLeagueReportInfoList>()
            .Select(side => side.Node)
            .Select(side => (Name: side.Find<Engine.Label>("leagueNameLab")!, Result: side.Find<Engine.Sprite>("battleStateImg")!));
        // A side held by the computer needs a visible name as well, even where no league stands
        // behind it.
        Assert.All(sides, side => Assert.True(side.Name is { Node.IsShown: true, Text.Length: > 0 }));
        // The own side comes first, so a victory reads WIN, LOSS and a defeat the reverse.
        Assert.Equal(verdict == "Victory" ? ["WIN", "LOSS"] : ["LOSS", "WIN"], sides.Select(side => side.Result.PictureName));
        Assert.Contains(verdict, Driver.Texts($"{Archive}/leagueReportBox/leagueReportInfoBox"));
        var row = Driver.Get($"{Archive}/leagueReportBox/leagueReportListBox/leagueReportListGridBox/leagueReportList").Children[0];
        // The list row is filled separately from the pane beside it, so the verdict is checked in
        // both.
        Assert.Contains(row.AllBelow<Engine.Label>(), label => label.Node.IsShown && label.Text == verdict);
    }

    [Theory]
    [InlineData(true, "4")]
    [InlineData(false, "2")]
    public void Allies_count_for_the_league_that_they_have_defended(bool isLeagueThere, string ships)
    {
        Driver = GameDriver.InPlayground();
        Driver.Server.Do(world =>
        {
            var (player, setup) = (world.Players.Single(), Skirmish.Of("1511", "4019*2"));
            var own = player.Info.short_guild_info.guild_id;
            // An ally here is a commander who belongs to some league, but not to the player's. An
            // id of 0 would mean no league and is passed over.
            var ally = world.Commanders.First(other => other.Info.short_guild_info.guild_id is var league && league > 0 && league != own);
            // The roles are turned round: the single ship gets the computer as owner and attacks,
            // while two ships defend for the player's league. The ally owns those two, and a
            // second pair is added when the player takes part, which makes the 4; without it the
            // ally's 2 have to count alone.
            world.Module<Battles>().Open(
                setup with
                {
                    Kind = ServerBattleType.Server_Planet, Camps = (guild_config.NobodysLeague, own),
                    Fleets =
                    [
                        setup.Fleets[0] with { Owner = setup.Fleets[1].Owner }, setup.Fleets[1] with { Owner = ally.Card() },
                        .. isLeagueThere ? [setup.Fleets[1] with { Owner = player.Card() }] : Array.Empty<FightFleet>(),
                    ],
                },
                call: BattleCall.Instant);
        });

        Driver.OpenWindow<BattleReportListWin>();
        Click($"{Archive}/leagueReportBt");

        // The player's league is read from the first side although it is the defender in this
        // battle.
        var ours = Driver.Get(Archive).AllBelow<ItemBattleReportListWinLeagueReportInfoList>().First().Node;
        Assert.Equal((ships, "WIN"), (ours.Find<Engine.Label>("baseInfoBox/rigNumLab")!.Text,
            ours.Find<Engine.Sprite>("battleStateImg")!.PictureName));
    }

    private void Enter(GameDriver game)
    {
        Driver = game;
        GameDriver.Main.openScene(WinName.City);
        WaitForCity();
        Windows.Close(WinName.NoticeWin);
    }

    /// <summary>
    /// The city can be open while the loading window still covers it, so both are checked. The
    /// short run afterwards lets the scene settle before anything is clicked.
    /// </summary>
    private void WaitForCity()
    {
        Driver.WaitUntil(() => IncClass.isShown(WinName.CityWin) && !IncClass.isShown(nameof(LoadingWin)), "the city", 20);
        Driver.Run(0.5);
    }

    /// <summary>
    /// Files the report for the world's players before the window opens, so that the first request
    /// finds it. The same number goes into the report, Common and the window; if they differed,
    /// another report would be asked for.
    /// </summary>
    private void Show(proto_report_info report)
    {
        Common.battleId = report.battle_id = 77;
        Driver.Server.Do(world => world.Module<Reports>().File(report, world.Players));
        Main.Open<BattleReportWin>().battleId = report.battle_id;
        Driver.Run(0.5);
    }

    /// <summary>
    /// Asks the server for its chat list instead of reading the client's, and keeps the lines of
    /// type 1, which carry a battle. Each result holds the battle's id, the channel and the
    /// attacker's name.
    /// </summary>
    private List<(long Battle, int Channel, string Attacker)> Shared()
    {
        List<proto_chat_info> lines = [];
        Driver.Server.Do(world => lines = world.Module<Chat>().Handle(world.Players.Single(), new send_get_chat_list()).chat_list);
        return [.. lines.Where(line => line.chat_type == 1)
            .Select(line => (line.battle_id, line.chat_sort, line.atk_battle_info!.short_user_name.user_name))];
    }
}
