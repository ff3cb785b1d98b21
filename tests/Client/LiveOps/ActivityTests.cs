/*
 * Plays the activity and battle pass windows against the local server and checks what prizes,
 * purchases and season ends leave behind. The constructor gives each test its own game with 5000
 * crystals. Tests click through the interface with OpenTab and Confirm, and use Send for requests
 * made without a button, often a repeat that must change nothing. OnServer prepares or reads the
 * server's state directly, while Crystals and Gained read the client's, so time has to run between
 * an action and its check.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ActivityTests : Errand
{
    /// <summary>
    /// These paths are constants because the InlineData attributes build button paths from them at
    /// compile time.
    /// </summary>
    private const string Win = "Main/ActivityWin/AnchorCenter", Pass = "Main/BattlePassWin/AnchorCenter";
    private const string Rows = $"{Win}/activityBox/activityListBox/activityGridBox/activityList",
        Sale = $"{Win}/sellBox/sellListBox/sellGridBox/sellList";
    private const int Minutes = 200, Hours = 201;

    /// <summary>
    /// xUnit constructs the class anew for every fact and theory row, so the totals below can all
    /// count from 5000. SysWin has to be open because OpenTab clicks a button inside it.
    /// </summary>
    public ActivityTests()
    {
        Driver = GameDriver.InGame();
        Driver.OpenWindow<SysWin>();
        Driver.OnServer(player => player.Info.money = 5000);
        Driver.Run(0.5);
    }

    private static int Crystals => Common.userVo.money;

    [Fact]
    public void A_day_is_signed_once_and_a_missed_one_costs_crystals()
    {
        // The driver's day is a Friday.
        Send(new send_get_button_list());
        OpenTab(ActivityKind.SignIn);
        var point = Driver.Get($"{Win}/activityBtBox/activityBtGridBox/activityBtList/ItemActivityWinSignBt/redPoint");
        Assert.True(point.Active);
        Driver.ClickAndWait($"{Win}/signBox/dayBox/day5/getImg");
        Driver.ClickAndWait($"{Win}/signBox/dayBox/day3/regainBt");
        Confirm();
        // Both days are already settled by the clicks, so repeating the requests must neither pay
        // nor charge again.
        Send(new send_rec_lib_user_rec());
        Send(new send_repair_rec { week_day = 3 });

        // Restoring day 3 costs 20 crystals once: 5000 - 20 = 4980. A second charge would leave
        // 4960.
        Assert.Equal((4980, 5, 6), (Crystals, Gained(13), Gained(Minutes)));
        Assert.True(Driver.Get($"{Win}/signBox/dayBox/day3/pickImg").Active);
        Assert.False(point.Active);
    }

    [Fact]
    public void The_gift_for_power_moves_on_and_a_welcome_offer_is_bought_once()
    {
        Driver.OnServer(player => player.Info.fire_power = 3000);
        OpenTab(ActivityKind.PowerGift);
        Driver.ClickAndWait($"{Win}/levelBox/getBt");
        // The gift pays 20 crystals and the next goal becomes 6000. With power still at 3000, the
        // button has to be disabled.
        Assert.Equal((5020, 6000), (Crystals, Common.userVo.power_gift));
        Assert.True(Driver.Get<Button>($"{Win}/levelBox/getBt").Disabled);

        OpenTab(ActivityKind.OnceGifts);
        const string Offer = $"{Win}/onceBox/onceListBox/onceGridBox/onceList/ItemActivityWinOnceList/moneyBuyBt";
        // The struck-out price is worked out from the shop table, three items at their single
        // price, so a change to the table doesn't break the test.
        Assert.Contains($"{3 * shop_config.InPassing(GoodsSort.Item, Hours)!.Price}[/s]", Driver.Text($"{Offer}/costMoney"));
        Driver.ClickAndWait(Offer);
        Send(new send_buy_shop_once { id = 1 });
        Send(new send_buy_shop_once { id = 2 });
        // One click and two further requests together take 40 crystals, 5020 to 4980, and leave
        // three items.
        Assert.Equal((4980, 3), (Crystals, Gained(Hours)));
    }

    [Fact]
    public void A_month_card_pays_once_a_day_and_opens_the_formations()
    {
        const string Card = $"{Win}/monthBox/monthListBox/monthGridBox/monthList/ItemActivityWinMonthList";
        OpenTab(ActivityKind.MonthCards);
        Driver.ClickAndWait($"{Card}/buyMedalBt");
        Driver.Pay();
        Driver.ClickAndWait($"{Card}/pickBt");
        // A second claim on the same day must add nothing. The next day's claim adds 50, so the
        // 5350 here is 300 from the purchase and 50 from the first claim.
        Send(new send_receive_month_goods { shop_id = 21 });
        Assert.Equal(5350, Crystals);
        // The bound is one day short of thirty, which leaves room for the time the test itself has
        // used.
        Driver.OnServer(player => Assert.True(player.Get<FormationState>().AllOpenUntil > GameDriver.Noon + (29 * Calendar.Day)));

        Driver.SleepFor(Calendar.Day);
        Send(new send_receive_month_goods { shop_id = 21 });
        Assert.Equal(5400, Crystals);
    }

    [Theory]
    [InlineData(ActivityKind.DailyGift, $"{Win}/dailyGiftBox/payBt", 10)]
    [InlineData(ActivityKind.MoneySale, $"{Sale}/ItemActivityWinSellList/buyBt", 120)]
    public void A_paid_pack_is_delivered(int kind, string button, int crystals)
    {
        OpenTab(kind);
        Driver.ClickAndWait(button);
        Driver.Pay();
        Assert.Equal(5000 + crystals, Crystals);
    }

    [Fact]
    public void The_captain_who_calls_each_week_is_another_and_stays_who_he_was()
    {
        List<int> came = [];
        for (var week = 0; week < 2; week++)
        {
            Driver.OnServer(me =>
            {
                var activities = me.World.Module<WeeklyActivities>();
                // Asks the server afresh on every call, so calling it before and after the claim
                // shows whether claiming changes the captain on offer.
                int Shown() => activities.Handle(me, new send_get_activity_list { activity_id = ActivityKind.Hero })
                    .active_list[0].goods_list[0].goods_id;
                // Filled in again on each pass, because the loop sleeps a week between claims.
                me.Get<ActivityWeek>().Days = [1, 2, 3, 4, 5];
                var promised = Shown();
                activities.Handle(me, new send_activity_data_receive_goods { activity_id = ActivityKind.Hero });
                // The newest captain in the hangar must be the one promised, and the offer must
                // still name him afterwards.
                Assert.Equal((promised, promised), (me.Get<Hangar>().Captains[^1].HeroId, Shown()));
                came.Add(promised);
            });
            Driver.SleepFor(Calendar.Week);
        }

        Assert.Distinct(came);
    }

    [Fact]
    public void The_weeks_activities_count_sell_exchange_and_mail_their_prizes()
    {
        OpenTab(ActivityKind.CrystalSale);
        for (var times = 0; times < 3; times++)
        {
            Driver.ClickAndWait($"{Sale}/ItemActivityWinSellList/buyBt");
            Confirm();
        }

        // A fourth purchase and a claim on a sale that was not paid for must both be without
        // effect. Three purchases at 90 crystals give 5000 - 270 = 4730, and 3 * 6 = 18 items.
        Send(new send_activity_data_buy_shop { activity_id = ActivityKind.CrystalSale });
        Send(new send_activity_data_receive_goods { activity_id = ActivityKind.MoneySale });
        Assert.Equal((4730, 18), (Crystals, Gained(Minutes)));

        OpenTab(ActivityKind.Spend);
        Driver.ClickAndWait($"{Rows}/ItemActivityList/rewardBt");
        OpenTab(ActivityKind.Exchange);
        Driver.ClickAndWait($"{Rows}/ItemActivityChangeList/changeBt");
        // Checked after both clicks together: 18 + 5 - 9 = 14 of one item and 6 + 1 = 7 of the
        // other.
        Assert.Equal((18 + 5 - 9, 6 + 1), (Gained(Minutes), Gained(Hours)));

        // The driver's day is a Friday, so three days later it is Monday and the week has turned.
        Driver.SleepFor(3 * Calendar.Day);
        Assert.Single(RewardsFor("words_text_Top patrons"));
    }

    [Fact]
    public void What_a_week_has_won_and_nobody_has_claimed_comes_by_mail()
    {
        Driver.OnServer(me =>
        {
            me.World.Module<ActivityScores>().Add(me, ActivityKind.Win, 100);
            me.Get<ActivityWeek>().Days.UnionWith([1, 2, 3, 4]);
        });
        // This prize is claimed before the week ends, so the mail must leave it out, which the
        // last assertion checks by its item.
        Send(new send_activity_data_receive_goods { activity_id = ActivityKind.LogIn });
        Driver.Run(1);
        Driver.SleepFor(3 * Calendar.Day);
        var mail = Assert.Single(RewardsFor("words_text_Activities"));
        // Counted after the week has turned and before the mail is opened, so the difference is
        // what the mail's goods bring.
        var (ships, captains) = CountFleet();
        Send(new send_receive_mail_goods { id_list = [mail.id] });
        Assert.Equal((ships + 1, captains + 1), CountFleet());
        Assert.DoesNotContain(mail.goods_list, goods => goods.goods_id == Minutes);
    }

    [Theory]
    [InlineData(ActivityKind.Ship, nameof(ItemActivityRigList))]
    [InlineData(ActivityKind.Hero, nameof(ItemActivityHeroList))]
    public void A_prize_joins_the_fleet(int kind, string row)
    {
        Driver.OnServer(player =>
        {
            // The score stops at 99 so that the battle opened next has to supply the last win.
            // Days 1 to 4 are added to the set without removing a day already in it.
            player.World.Module<ActivityScores>().Add(player, ActivityKind.Win, 99);
            player.World.Module<Battles>().Open(Skirmish.Of("4019*3", "1511", player.Card()), call: BattleCall.Instant);
            player.Get<ActivityWeek>().Days.UnionWith([1, 2, 3, 4]);
        });
        var (ships, captains) = CountFleet();
        OpenTab(kind);
        Driver.ClickAndWait($"{Rows}/{row}/rewardBt");
        Driver.DismissNews();
        // Both activities are prepared in either case, but claiming one must add its own prize and
        // leave the other count alone.
        Assert.Equal(kind == ActivityKind.Ship ? (ships + 1, captains) : (ships, captains + 1), CountFleet());
    }

    [Fact]
    public void A_gift_code_works_once()
    {
        // A leading space and a difference in case must still lead to the same code: 5100 means
        // one payment of 100, where two would give 5200.
        Send(new send_use_code { code = " voidrim" });
        Send(new send_use_code { code = "VOIDRIM" });
        Assert.Equal(5100, Crystals);
    }

    [Fact]
    public void A_pass_is_opened_climbed_bought_and_claimed()
    {
        Driver.OpenWindow<BattlePassWin>();
        Driver.Run(0.5);
        const string Passes = $"{Pass}/openPassBox/choosePassListBox/choosePassListGridBox/choosePassList";
        Driver.ClickAndWait($"{Passes}/{nameof(ItemBattlePassWinChoosePassList)}/passBox/openBt");
        Confirm();
        Driver.WaitFor($"{Pass}/buyPassBox");
        // The trades are done after the pass is opened and before the paid part is bought; their
        // task is claimed further down.
        Driver.OnServer(player => player.Did(TaskSort.Trade, times: 4));
        Driver.ClickAndWait($"{Pass}/buyPassBox/rightBox/buyBt");
        Driver.Pay();
        Assert.Equal("11", Level());

        // The gift's experience arrives while the task's lights are flying.
        Driver.ClickAndWait($"{Pass}/headBox/taskBt");
        Driver.ClickAndWait($"{Pass}/taskBox/taskListBox/taskListGridBox/taskList/ItemBattlePassWinTaskList/getBt");
        Driver.ClickAndWait($"{Pass}/headBox/giftBt");
        Driver.Run(3);
        Assert.Equal(("14", "70/100"), (Level(), Driver.Get<Label>($"{Pass}/headBox/expNumLab").Text));

        Driver.ClickAndWait($"{Pass}/headBox/buyLvBt");
        Driver.ClickAndWait($"{Pass}/buyLvBox/buyBox1/buyBt");
        Confirm();
        Driver.ClickAndWait($"{Pass}/buyLvBox/closeBt");
        Driver.ClickAndWait($"{Pass}/headBox/rewardBt");
        Driver.ClickAndWait($"{Pass}/passRewardBox/btBox/allGetBt");
        // Level 10 was already taken by the button for all rewards, and level 20 lies above the 15
        // reached, so neither request may pay. The crystals come to 5000 + 10 - 150 + 30 + 80 =
        // 4970.
        Send(new send_receive_war_order_goods { war_order_id = 1, goods_lv = 10, is_honor = true });
        Send(new send_receive_war_order_goods { war_order_id = 1, goods_lv = 20 });
        Assert.Equal(("15", 5000 + 10 - 150 + 30 + 80), (Level(), Crystals));
    }

    [Fact]
    public void A_season_ends_with_a_mail_of_what_was_left()
    {
        Send(new send_open_war_order { war_order_id = 2 });
        Driver.OnServer(player => player.Did(TaskSort.Trade, times: 4));
        // Nothing is claimed before the season runs out, so its rewards are still open when the
        // mail is written.
        Driver.SleepFor(28 * Calendar.Day);
        Driver.OnServer(player =>
            Assert.Equal(2, player.World.Module<BattlePass>().Handle(player, new send_get_war_order_list()).war_order_list[1].state));
        var left = Assert.Single(RewardsFor("war_order_config_name_2")).goods_list;
        Assert.Contains(left, goods => goods.goods_sort_id == GoodsSort.Money);
    }

    private (int Ships, int Captains) CountFleet()
    {
        // The callback fills this in, so OnServer must have run it before returning; otherwise the
        // next line would meet null.
        Hangar hangar = null!;
        Driver.OnServer(player => hangar = player.Get<Hangar>());
        return (hangar.Ships.Count, hangar.Captains.Count);
    }

    /// <summary>
    /// This is the amount held now, so it also falls when items are spent, as in the exchange test.
    /// </summary>
    private static int Gained(int item) => IncClass.getGoodsVo(GoodsSort.Item, item)._nowNum;

    private string Level() => Driver.Get<Label>($"{Pass}/headBox/lvBgImg/lvLab").Text;

    /// <param name="what">As the mail's text names it.</param>
    private List<proto_mail_info> RewardsFor(string what)
    {
        List<proto_mail_info> mails = [];
        // Asks the server's mail module instead of the mail window, so a test sees the mail
        // without opening anything.
        Driver.OnServer(player => mails = player.World.Module<Mails>().Handle(player, new send_get_mail_list()).mail_list
            .FindAll(mail => mail.mail_id == (int)MailKind.Reward && mail.parameter_list.Contains(what)));
        return mails;
    }

    private void Confirm() => Driver.ClickAndWait(GameDriver.Yes);

    private void Send<T>(T request)
        where T : IMessage
    {
        // Goes past the interface, so a test can ask for what a disabled or hidden button would
        // not. The half second lets the answer reach the client before the next check.
        Net.send(request);
        Driver.Run(0.5);
    }

    private void OpenTab(int kind)
    {
        if (!Windows.IsOpen(WinName.ActivityWin))
        {
            Driver.ClickAndWait("Main/SysWin/AnchorTopLeft/payActiveList/activityBt");
            Driver.Run(0.5);
        }

        var view = Driver.Get<ScrollView>($"{Win}/activityBtBox/activityBtGridBox");
        // Children without an ItemActivityBt compare as null and are passed over; a kind with no
        // tab makes First throw.
        var tab = view.Node.Find("activityBtList")!.Children.First(tab => tab.Get<ItemActivityBt>()?._activityTypeId == kind);
        // The tab may lie outside the visible part of the list, so it is scrolled into view and
        // given time to settle before the click.
        view.Show(tab);
        Driver.Run(0.5);
        Driver.Click(tab);
        Driver.Run(0.5);
    }
}
