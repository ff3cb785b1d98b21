/*
 * Plays purchases, gifts, VIP rewards and sharing through the client's windows, and checks the
 * results on the screen, in Common.userVo or in the server's records. xunit makes a new instance
 * for each test case, so every case starts with the constructor's fresh game. Clicks and payments
 * come from Shopper, while OnServer reaches the player's record directly, to prepare a state or to
 * repeat a request without a button. The client learns of the server's changes by message, so a
 * test lets the game run for a moment before it looks.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;
using static Voidrim.Client.Tests.Shopper;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer's errands in the shop, under VIP and with his link.</summary>
public sealed class ShopTests : Errand
{
    private const int Siloo = 19;
    private const string Vip = "Main/VipWin/AnchorCenter";
    private const string Cards = $"{Shop}/giftListBox/giftGridBox/giftList";

    public ShopTests()
    {
        // The product list has to arrive before the newcomer enters, so that no test orders from
        // an empty one.
        Driver = new GameDriver(settings: new());
        Driver.WaitUntil(() => Common.productIdList.Count > 0, "the product list");
        Driver.Enter();
        Driver.OpenWindow<SysWin>();
    }

    [Fact]
    public void Lacking_crystals_leads_to_a_top_up_its_gift_and_a_VIP_level()
    {
        // The check does more than answer: when it fails it brings up the window whose button is
        // clicked next, and that leads to the shop.
        Assert.False(IncClass.checkMoney(3000));
        Driver.Run(0.5);
        Driver.ClickAndWait("Main/GoBuyRmbWin/confirmBt");
        Driver.Order(card: 3);
        Driver.Pay();
        Assert.Equal((500 + 1430 + 1280, 3), (Common.userVo.money, Common.userVo.vip_lv));
        Assert.Equal("3,210", Driver.Text($"{Shop}/moneyBox/moneyNumLab"));
        Assert.Equal("+150", Driver.Get(Cards).Children[3].Find<Engine.Label>("crystalNumLab2")!.Text);
        Driver.ClickAndWait($"{Shop}/closeBt");

        var captain = 0;
        Driver.OnServer(me =>
        {
            // Siloo is owned before the gift list is asked for, so the captain in it has to be
            // another. His id is kept to check what the player gets.
            me.Give(GoodsSort.Hero, Siloo, 1);
            captain = me.World.Module<TopUps>().Handle(me, new send_get_frist_pay_goods_list())
                .pay_info!.goods_info!.goods_list.Single(goods => goods.goods_sort_id == GoodsSort.Hero).goods_id;
        });
        Driver.ClickAndWait("Main/SysWin/AnchorTopLeft/payActiveList/firstPayBt");
        Driver.ClickAndWait("Main/FirstPayWin/AnchorCenter/pickBt");
        Driver.DismissNews();
        Assert.False(Driver.Get("Main/SysWin/AnchorTopLeft/payActiveList/firstPayBt").Active);
        Driver.OnServer(me =>
        {
            Assert.Equal((1, 1), (me.Count(GoodsSort.Rig, 1031), me.Count(GoodsSort.Hero, captain)));
            Assert.NotEqual(Siloo, captain);
            Assert.Throws<Refusal>(() => me.World.Module<TopUps>().Handle(me, new send_receive_frist_pay()));
        });

        Driver.ClickAndWait("Main/SysWin/AnchorTopLeft/playerBox/vipBt");
        var cards = Owned(GoodsSort.Item, 1);
        Driver.ClickAndWait($"{Vip}/freeGetBt");
        Assert.Equal(cards + 3, Owned(GoodsSort.Item, 1));
        Driver.ClickAndWait($"{Vip}/prevVipBt");
        Driver.ClickAndWait($"{Vip}/buyBox/buyBt");
        Driver.Pay();
        Assert.Equal(IncClass.Inter(Say.Bought), Driver.Text($"{Vip}/buyBox/buyGetBt"));
        // One page back and two forward end on the page after the one the window opened with, and
        // its gift is not reached yet.
        Driver.ClickAndWait($"{Vip}/nextVipBt");
        Driver.ClickAndWait($"{Vip}/nextVipBt");
        Assert.Equal(IncClass.Inter(Say.StepNotReached), Driver.Text($"{Vip}/freeGetBt"));
    }

    /// <summary>
    /// Each row names a tab, a card and what it must hold, as in ten of material 322 for card 4 of
    /// the packs. The newcomer must own none of it beforehand, since the count is compared with num
    /// itself and not with a difference.
    /// </summary>
    [Theory]
    [InlineData("shipTypeBt", 4, GoodsSort.Rig, 5071, 1)]
    [InlineData("heroTypeBt", 0, GoodsSort.Hero, 33, 1)]
    [InlineData("packTypeBt", 0, GoodsSort.Item, 201, 3)]
    [InlineData("packTypeBt", 4, GoodsSort.Material, 322, 10)]
    public void A_pack_is_sold_once_and_the_list_stays_where_it_was(string tab, int card, sbyte sort, int id, int num)
    {
        Driver.OpenWindow<PromotionWin>();
        Driver.ClickAndWait($"{Shop}/typeList/{tab}");
        Driver.Order(card);
        // The order's id is read before the payment, and tool_id is added later from the server's
        // record of it. Together they repeat a purchase that is already paid, which must be
        // refused.
        var (place, order) = (Driver.Get(Cards).Parent!.Y, new send_pay_moeny { pay_game_id = Common.payGameId });
        Driver.Pay();

        Assert.Equal(num, Owned(sort, id));
        Assert.Single(Driver.Texts(Cards), IncClass.Inter(Say.Bought));
        Assert.Equal(place, Driver.Get(Cards).Parent!.Y, 1f);
        Driver.OnServer(me =>
        {
            order.tool_id = Payments.PaidBy(me).Single().ToolId;
            Assert.Equal(Say.BoughtAlready, Assert.Throws<Refusal>(() => me.World.Module<Payments>().Handle(me, order)).Text);
        });
    }

    [Fact]
    public void The_free_gift_comes_once_a_day()
    {
        Driver.OpenWindow<PromotionWin>();
        Driver.ClickAndWait($"{Shop}/freeBt");
        // The same request goes out again, past the button. Had it paid twice, the balance would
        // be above 510.
        Net.send(send_receive_gift_goods.Id);
        Driver.Run(0.5);
        Assert.Equal(510, Common.userVo.money);
        Assert.False(Driver.Get($"{Shop}/freeBt/redPoint").Active);

        Driver.Server.Advance(Calendar.Day);
        Driver.WaitUntil(() => Driver.Get($"{Shop}/freeBt/redPoint").Active, "the next day's gift");
    }

    [Fact]
    public void At_the_end_of_the_countdown_a_bought_pack_is_for_sale_again_and_other_tabs_are_left_alone()
    {
        const int Round = 6 * Calendar.Hour;
        var shop = Driver.OpenWindow<PromotionWin>();
        SkipTo(beforeRestock: 30);
        Driver.ClickAndWait($"{Shop}/typeList/packTypeBt");
        Driver.Order(card: 0);
        Driver.Pay();
        Assert.Contains(IncClass.Inter(Say.Bought), Driver.Texts(Cards));
        Driver.Run(30);
        Assert.DoesNotContain(IncClass.Inter(Say.Bought), Driver.Texts(Cards));
        // Clicking and paying took some seconds of the last 30, so Run(30) ends a little after the
        // restock, and slightly less than a whole round is left.
        Assert.InRange(shop.RestockTime - Common.userVo.system_time, Round - 30, Round);

        // The pack tab is opened and left just before the restock, so a refresh still meant for it
        // would show here as cards of the wrong kind.
        SkipTo(beforeRestock: 5);
        Driver.ClickAndWait($"{Shop}/typeList/packTypeBt");
        Driver.ClickAndWait($"{Shop}/typeList/crystalTypeBt");
        Driver.Run(10);
        Assert.All(Driver.Get(Cards).Children, card => Assert.NotNull(card.Get<ItemPromotionWinPromotionBox3>()));

        // Rounds end at multiples of six hours on the server's clock. Two hours into a round,
        // SkipTo(30) advances four hours less 30 seconds. At least beforeRestock seconds of the
        // round must be left, or the step would be negative.
        void SkipTo(int beforeRestock) => Driver.Server.Advance(Round - (Driver.Server.Clock.Now % Round) - beforeRestock);
    }

    [Fact]
    public void Daily_experience_grows_with_the_days_in_a_row()
    {
        Driver.OpenWindow<VipWin>();
        Driver.ClickAndWait($"{Vip}/getBt");
        Assert.Equal("20/60", Driver.Text("Main/VipExpWin/vipExpNumLab"));

        // The first day gave 20. One day later it is 30, then 40, and the step of two days leaves
        // one out and falls back to 20.
        foreach (var (days, exp) in new[] { (1, 30), (1, 40), (2, 20) })
        {
            Driver.Server.Advance(days * Calendar.Day);
            Driver.OnServer(me =>
            {
                Assert.Equal(exp, me.World.Module<Vip>().Handle(me, new send_get_day_vip()).day_vip_exp);
                Assert.Throws<Refusal>(() => me.World.Module<Vip>().Handle(me, new send_get_day_vip()));
            });
        }
    }

    [Fact]
    public void A_VIP_level_brings_what_its_page_lists()
    {
        var power = Common.userVo.fire_power;
        Driver.OnServer(me =>
        {
            var cabins = Quarters.RoomOf(me);
            me.Give(GoodsSort.VipExp, 0, vip_function_config.Of(8)!.Exp);
            Assert.Equal(cabins + 8, Quarters.RoomOf(me));
            // The list pattern matches only a portrait with exactly one condition, so VIP alone
            // must have unlocked it.
            Assert.Contains(
                me.World.Module<Portraits>().Handle(me, new send_get_user_pic()).user_head_pic_list,
                portrait => portrait is { is_open_lock: true, type_list: [{ type_id: PortraitCondition.Vip }] });
        });
        Driver.Run(0.5);

        Assert.Equal(IncClass.getVipTitle(8), Driver.Text("Main/VipUpgradeWin/vipName2"));
        Assert.Equal(4, Common.userVo.now_build_line);
        Assert.True(Common.userVo.fire_power > power);
    }

    [Fact]
    public void A_shared_link_brings_a_friend_and_his_reward()
    {
        const string Share = "Main/ShareWin/AnchorCenter";
        Driver.OpenWindow<ShareWin>();
        Driver.ClickAndWait($"{Share}/shareBt3");
        Driver.ClickAndWait($"{Till}/confirmBt");
        Driver.WaitUntil(() => Driver.Text($"{Share}/infoBox/haveNumLab") == "1", "the friend to be counted");
        Assert.EndsWith($"share_player_id={Common.userId}", Driver.Stage.Desktop.Clipboard);

        Driver.ClickAndWait($"{Share}/giftBox1/getBt");
        Assert.Equal(530, Common.userVo.money);
        Assert.True(Driver.Get($"{Share}/giftBox1/getImg").Active);
        Assert.False(Driver.Get($"{Share}/giftBox2/getBt").Active);
    }

    [Fact]
    public void Rows_of_other_shops_are_not_sold_in_passing()
    {
        Driver.OnServer(me =>
        {
            // The money is given first, so that a lack of it cannot be the reason for the refusal.
            me.Give(GoodsSort.ArenaMoney, 0, 1000);
            Assert.Throws<Refusal>(() => me.World.Module<Shops>().Handle(me, new send_buy_shop { id = 1204, num = 2 }));
        });
    }

    [Fact]
    public void What_is_bought_for_an_order_that_is_refused_goes_back()
    {
        var item = item_config.OfSort(ItemSort.AddBuildSpeed).First();
        var (money, owned) = (Common.userVo.money, Owned(GoodsSort.Item, item.Id));
        Net.send(new send_buy_shop { id = shop_config.InPassing(GoodsSort.Item, item.Id)!.Id, num = 1 });
        Net.send(new send_fast_build_up { mission_id = long.MaxValue, item_id = item.Id, item_num = 1 });
        Driver.Run(1);
        Assert.Equal((money, owned), (Common.userVo.money, Owned(GoodsSort.Item, item.Id)));

        // The same two requests, but with a second between them: now the purchase stands on its
        // own, and the refused order no longer takes it back.
        Net.send(new send_buy_shop { id = shop_config.InPassing(GoodsSort.Item, item.Id)!.Id, num = 1 });
        Driver.Run(1);
        Net.send(new send_fast_build_up { mission_id = long.MaxValue, item_id = item.Id, item_num = 1 });
        Driver.Run(1);
        Assert.Equal(owned + 1, Owned(GoodsSort.Item, item.Id));
    }

    /// <summary>
    /// Returns the server's count, not the client's. It relies on the work being done when OnServer
    /// returns, because count is read right after.
    /// </summary>
    private int Owned(sbyte sort, int id)
    {
        var count = 0;
        Driver.OnServer(me => count = me.Count(sort, id));
        return count;
    }
}
