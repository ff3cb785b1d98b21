/*
 * Plays the recruiting window and the famous captains' window against the local server: paying for
 * offers, refreshing them, gifts, and recruiting a captain won by friendship. Most tests call
 * Open, which sets both balances on the server before it opens the window, and then compare money,
 * labels and Offers around their clicks. Where the window would hold a request back, tests send it
 * with Net.send or call the Recruiting module themselves, so that the server's own rules are tried
 * as well.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Offers, refreshing them, and winning a famous captain.</summary>
public sealed class RecruitingTests : CaptainErrand
{
    private const string Win = "Main/EmployHeroWin/AnchorCenter", Famous = "Main/GeneralWin/AnchorCenter";
    private const int Tea = 31, Bottle = 33;

    /// <summary>
    /// Reads the cards anew at each use and leaves out those without data. The index therefore
    /// counts the offers still there and matches the number of the box only while all three are
    /// filled.
    /// </summary>
    private List<proto_hero_info> Offers =>
        [.. Driver.Get(Win).AllBelow<ItemEmployHero>().Select(box => box.dataVo).OfType<proto_hero_info>()];

    [Fact]
    public void A_rare_captain_gets_a_card_and_is_paid_for_once()
    {
        Open();
        var (offer, money) = (Offers[1], Common.userVo.game_money);
        Click($"{Win}/employBox2/heroBox/employBt");
        Assert.Equal(IncClass.getHeroName(offer), Driver.Text("Main/NewHeroWin/heroName"));
        Click("Main/NewHeroWin/clickBox");

        // Asks again for the offer already taken. The server answers TargetGone, and the price has
        // gone only once: three captains have become four, and three offers two.
        Net.send(new send_recruit_hero { id = offer.user_hero_id });
        Driver.Run(0.3);
        AssertTip(Say.TargetGone);
        Assert.Equal((money - offer.game_money, "4/9", 2), (Common.userVo.game_money, Driver.Text($"{Win}/heroNumLab"), Offers.Count));

        Click($"{Win}/employBox2/noneBox/goHeroBt");
        Assert.Equal(offer.hero_captain, HeroWin.Instance!.nowHeroItem!.dataVo.hero_captain);
    }

    [Theory]
    [InlineData(false, $"{Win}/freeRefreshBt")]
    [InlineData(true, $"{Win}/employBox1/heroBox/employBt")]
    public void The_window_recommends_a_captain_for_whom_a_ship_waits_or_else_to_see_others(bool hasShip, string recommended)
    {
        Driver.Auditor.Rests = true;
        OnServer(player =>
        {
            // A cruiser without a captain makes the first offer the recommended one. In the other
            // case the hangar is emptied, so nobody on offer would have a ship and the refresh is
            // recommended.
            if (hasShip)
            {
                // The frigates have their captains.
                player.Give(GoodsSort.Rig, rig_config.Of((100 * RigType.Cruiser) + 1, 1)!.Id, 1);
                return;
            }

            var hangar = player.Get<Hangar>();
            // The captains are released before the ships are removed, so that none still refers to
            // a ship that is gone.
            hangar.Captains.ForEach(captain => captain.ShipId = 0);
            hangar.Ships.Clear();
        });
        Open();
        // Collects whichever of the four buttons are of the main kind, so the test fails on two
        // recommendations as well as on none.
        Assert.Equal(
            [recommended],
            new[] { $"{Win}/freeRefreshBt" }.Concat(Enumerable.Range(1, 3).Select(place => $"{Win}/employBox{place}/heroBox/employBt"))
                .Where(path => Driver.Get<Button>(path).Kind == ButtonKind.Main));
    }

    [Fact]
    public void What_the_window_calls_free_is_free_although_its_clock_is_ahead()
    {
        OnServer(player => player.Get<RecruitingState>().FreeAt = player.World.Clock.Now + 2);
        Open();
        var crystals = Common.userVo.money;
        Driver.WaitUntil(() => Driver.Get<Countdown>($"{Win}/refreshTimeLab").Left == 1, "the last second");
        // With one second left, the client's clock is put one ahead. The window now counts 0 and
        // offers the refresh for free, while the server's FreeAt is still a second away; the click
        // must cost nothing all the same.
        Common.userVo.system_time++;
        Driver.Frame();
        Click($"{Win}/freeRefreshBt");
        Assert.Equal(crystals, Common.userVo.money);
        Assert.False(Driver.Get($"{Win}/freeRefreshBt").IsShown);
    }

    [Fact]
    public void Nobody_is_offered_twice_to_whoever_has_all_captains_of_a_rank()
    {
        OnServer(player =>
        {
            player.Info.money = 10_000;
            var captains = player.Get<Hangar>().Captains;
            // Once the player has all captains of ranks up to 2, the board has to offer some who
            // serve already. That is where the same one could turn up in two of the three places.
            hero_config.GetList().Where(row => row.Rank <= 2 && !captains.Exists(captain => captain.HeroId == row.Id)).ToList()
                .ForEach(row => player.Give(GoodsSort.Hero, row.Id, 1));

            var board = player.World.Module<Recruiting>();
            for (var refreshes = 0; refreshes < 30; refreshes++)
            {
                board.Handle(player, new send_update_hero_root());
                var offers = board.Handle(player, new send_hero_root_list()).hero_list;
                Assert.Equal(3, offers.DistinctBy(offer => offer.hero_id).Count());
            }
        });
    }

    [Fact]
    public void Full_quarters_take_nobody()
    {
        // The captains 5 to 10 join the three from the start, which fills all nine places.
        OnServer(player => Enumerable.Range(5, 6).ToList().ForEach(hero => player.Give(GoodsSort.Hero, hero, 1)));
        Open();
        Net.send(new send_recruit_hero { id = Offers[0].user_hero_id });
        Driver.Run(0.3);
        AssertTip(Say.QuartersFull);
        // The button asks about enlarging the quarters, where the direct request above was refused
        // with a tip.
        Click($"{Win}/employBox1/heroBox/employBt");
        Assert.Contains(IncClass.Inter(Say.AskEnlargeQuarters), Driver.Texts("Main/ConfirmWin"));
    }

    [Fact]
    public void Refreshing_is_free_once_then_costs_crystals_and_brings_an_outstanding_captain_in_time()
    {
        Open();
        var crystals = Common.userVo.money;
        Click($"{Win}/freeRefreshBt");
        Assert.Equal(crystals, Common.userVo.money);
        // Counts the paid refreshes only, each at 20 crystals: after the third, 60 are gone. The
        // limit inside makes the test fail after nine, when no outstanding captain has come by
        // then.
        for (var refreshes = 1; !Offers.Exists(offer => offer.hero_rank >= 4); refreshes++)
        {
            Assert.True(refreshes < 10);
            Click($"{Win}/refreshBt");
            Confirm();
            Assert.Equal(crystals - (20 * refreshes), Common.userVo.money);
        }

        // One question follows the other. The server refuses, and the next try is not blocked by it.
        var before = Offers[0].user_hero_id;
        Click($"{Win}/refreshBt");
        Confirm();
        Assert.Contains(IncClass.Inter(Say.AskLoseOutstandingCaptain), Driver.Texts("Main/ConfirmWin"));
        // The money is taken between the two questions, so the refusal comes from the server. The
        // 20 crystals given afterwards pay for exactly one refresh.
        OnServer(player => player.Info.money = 0);
        Confirm();
        AssertTip(Say.CrystalsShort);
        OnServer(player => player.Info.money = 20);
        Click($"{Win}/refreshBt");
        Confirm();
        Confirm();
        Assert.NotEqual(before, Offers[0].user_hero_id);
    }

    [Fact]
    public void A_gift_arrives_once_however_it_is_taken()
    {
        Open();
        Node? gift;
        // Refreshes on the server until one of the three places holds a gift, since a given
        // refresh need not bring one.
        while ((gift = Enumerable.Range(1, 3).Select(n => Driver.Get($"{Win}/employBox{n}/giftBox"))
            .FirstOrDefault(box => box.Active)) is null)
        {
            OnServer(player => player.World.Module<Recruiting>().Handle(player, new send_update_hero_root()));
        }

        var gains = GameDriver.Main.getGoodsMovieList;
        Assert.Empty(gains);
        // Takes the gift and closes the window without a frame in between, so both ways of
        // receiving it meet. The gains must match the number of things in the bag: nothing lost
        // and nothing counted twice.
        gift.Find<Button>("rewardBt")!.Click!(gift);
        EmployHeroWin.Instance!.closeWin();
        Assert.Equal(Data.userBagGoodsVos.Sum(entry => entry.num), gains.Count);
    }

    [Fact]
    public void Offers_leave_and_others_come()
    {
        Open();
        var before = Offers[0].user_hero_id;
        // Only the client's clock moves here, so the offers run out in the window before the
        // server has replaced them. The server follows by the same nine hours below, and the
        // higher ids then show that all three offers are new.
        Common.userVo.system_time += 9 * Calendar.Hour;
        Driver.Frame();
        Assert.Empty(Offers);

        Click($"{Win}/closeBt");
        Driver.Server.Advance(9 * Calendar.Hour);
        Open();
        Assert.Equal(3, Offers.Count(offer => offer.user_hero_id > before));
    }

    [Fact]
    public void Gifts_win_a_famous_captain_who_can_then_be_recruited()
    {
        OnServer(player =>
        {
            player.World.Module<FamousCaptains>().FillPlayground(player);
            player.Give(GoodsSort.Item, Tea, 2);
            player.Give(GoodsSort.Item, Bottle, 3);
        });
        Open();
        Click($"{Win}/generalBox/lookBt", $"{Famous}/gift1/sendGiftBt", $"{Famous}/gift2/buyGiftBt");
        Confirm();
        // The tea brings 7 points, as the restart test shows, so the bought second gift brings the
        // other 10.
        Assert.Equal("17/100", Driver.Text($"{Famous}/friendlyNum"));

        Click($"{Famous}/gift3/sendGiftBt", $"{Famous}/gift3/sendGiftBt", $"{Famous}/gift3/sendGiftBt");
        // One of the two teas is still in the bag, so it is not a lack of goods that disables the
        // button.
        Assert.True(Driver.Get<Button>($"{Famous}/gift1/sendGiftBt").Disabled);
        Click($"{Famous}/gift3/buyGiftBt");
        Confirm();
        Assert.Equal("100/100", Driver.Text($"{Famous}/friendlyNum"));

        Click($"{Famous}/closeBt");
        Assert.False(Driver.Get($"{Win}/generalBox").IsShown);
        var friend = Driver.OpenWindow<ChallengeWin>().Node;
        Driver.Run(1);
        var card = friend.AllBelow<ItemChallengeWinChallengeList>().First();
        Driver.Click(card.Node.Find("employBt")!);
        Driver.Run(0.5);
        Assert.True(card._isHave);
        // Read in the recruiting window, which was not closed and has to count the captain
        // recruited from another one.
        Assert.Equal("4/9", Driver.Text($"{Win}/heroNumLab"));
    }

    /// <summary>
    /// Sets the balances at each call, so a test that needs other amounts must change them after
    /// opening.
    /// </summary>
    private void Open()
    {
        OnServer(player =>
        {
            player.Info.money = 1000;
            player.Info.game_money = 200_000;
        });
        Driver.OpenWindow<EmployHeroWin>();
        Driver.Run(0.4);
    }
}
