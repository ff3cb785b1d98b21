using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;
using static Voidrim.Client.Tests.Shopper;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer's errands in the shop, under VIP and with his link.</summary>
public sealed class ShopTests : IDisposable
{
    private const string Vip = "Main/VipWin/AnchorCenter";
    private const string Cards = $"{Shop}/giftListBox/giftGridBox/giftList";

    private readonly GameDriver driver = new(settings: new());

    public ShopTests()
    {
        driver.WaitUntil(() => Common.productIdList.Count > 0, "the product list");
        driver.Enter();
        driver.OpenWindow<SysWin>();
    }

    public void Dispose() => driver.Dispose();

    [Fact]
    public void Lacking_crystals_leads_to_a_top_up_its_gift_and_a_VIP_level()
    {
        Assert.False(IncClass.checkMoney(3000));
        driver.Run(0.5);
        driver.ClickAndWait("Main/GoBuyRmbWin/confirmBt");
        driver.Order(card: 3);
        driver.Pay();
        Assert.Equal((500 + 1430 + 1280, 3), (Common.userVo.money, Common.userVo.vip_lv));
        Assert.Equal("3,210", driver.Text($"{Shop}/moneyBox/moneyNumLab"));
        Assert.Equal("+150", driver.Get(Cards).Children[3].Find<Engine.Label>("crystalNumLab2")!.Text);
        driver.ClickAndWait($"{Shop}/closeBt");

        driver.ClickAndWait("Main/SysWin/AnchorTopLeft/payActiveList/firstPayBt");
        driver.ClickAndWait("Main/FirstPayWin/AnchorCenter/pickBt");
        driver.DismissNews();
        Assert.False(driver.Get("Main/SysWin/AnchorTopLeft/payActiveList/firstPayBt").Active);
        driver.OnServer(me =>
        {
            Assert.Equal((1, 1), (me.Count(GoodsSort.Rig, 1031), me.Count(GoodsSort.Hero, 19)));
            Assert.Throws<Refusal>(() => me.World.Module<TopUps>().Handle(me, new send_receive_frist_pay()));
        });

        driver.ClickAndWait("Main/SysWin/AnchorTopLeft/playerBox/vipBt");
        var cards = Owned(GoodsSort.Item, 1);
        driver.ClickAndWait($"{Vip}/freeGetBt");
        Assert.Equal(cards + 3, Owned(GoodsSort.Item, 1));
        driver.ClickAndWait($"{Vip}/buyBox/buyBt");
        driver.Pay();
        Assert.Equal(IncClass.Inter(Say.Bought), driver.Text($"{Vip}/buyBox/buyGetBt"));
        driver.ClickAndWait($"{Vip}/nextVipBt");
        Assert.Equal(IncClass.Inter(Say.StepNotReached), driver.Text($"{Vip}/freeGetBt"));
    }

    [Theory]
    [InlineData("shipTypeBt", 4, GoodsSort.Rig, 5071, 1)]
    [InlineData("heroTypeBt", 0, GoodsSort.Hero, 33, 1)]
    [InlineData("packTypeBt", 0, GoodsSort.Item, 201, 3)]
    [InlineData("packTypeBt", 4, GoodsSort.Material, 322, 10)]
    public void A_pack_is_sold_once_and_the_list_stays_where_it_was(string tab, int card, sbyte sort, int id, int num)
    {
        driver.OpenWindow<PromotionWin>();
        driver.ClickAndWait($"{Shop}/typeList/{tab}");
        driver.Order(card);
        var (place, order) = (driver.Get(Cards).Parent!.Y, new send_pay_moeny { pay_game_id = Common.payGameId });
        driver.Pay();

        Assert.Equal(num, Owned(sort, id));
        Assert.Single(driver.Texts(Cards), IncClass.Inter(Say.Bought));
        Assert.Equal(place, driver.Get(Cards).Parent!.Y, 1f);
        driver.OnServer(me =>
        {
            order.tool_id = Payments.PaidBy(me).Single().ToolId;
            Assert.Equal(Say.BoughtAlready, Assert.Throws<Refusal>(() => me.World.Module<Payments>().Handle(me, order)).Text);
        });
    }

    [Fact]
    public void The_free_gift_comes_once_a_day()
    {
        driver.OpenWindow<PromotionWin>();
        driver.ClickAndWait($"{Shop}/freeBt");
        Net.send(send_receive_gift_goods.Id);
        driver.Run(0.5);
        Assert.Equal(510, Common.userVo.money);
        Assert.False(driver.Get($"{Shop}/freeBt/redPoint").Active);

        driver.Server.Advance(Calendar.Day);
        driver.WaitUntil(() => driver.Get($"{Shop}/freeBt/redPoint").Active, "the next day's gift");
    }

    [Fact]
    public void At_the_end_of_the_countdown_a_bought_pack_is_for_sale_again_and_other_tabs_are_left_alone()
    {
        const int Round = 6 * Calendar.Hour;
        var shop = driver.OpenWindow<PromotionWin>();
        SkipTo(beforeRestock: 30);
        driver.ClickAndWait($"{Shop}/typeList/packTypeBt");
        driver.Order(card: 0);
        driver.Pay();
        Assert.Contains(IncClass.Inter(Say.Bought), driver.Texts(Cards));
        driver.Run(30);
        Assert.DoesNotContain(IncClass.Inter(Say.Bought), driver.Texts(Cards));
        Assert.InRange(shop.RestockTime - Common.userVo.system_time, Round - 30, Round);

        SkipTo(beforeRestock: 5);
        driver.ClickAndWait($"{Shop}/typeList/packTypeBt");
        driver.ClickAndWait($"{Shop}/typeList/crystalTypeBt");
        driver.Run(10);
        Assert.All(driver.Get(Cards).Children, card => Assert.NotNull(card.Get<ItemPromotionWinPromotionBox3>()));

        void SkipTo(int beforeRestock) => driver.Server.Advance(Round - (driver.Server.Clock.Now % Round) - beforeRestock);
    }

    [Fact]
    public void Daily_experience_grows_with_the_days_in_a_row()
    {
        driver.OpenWindow<VipWin>();
        driver.ClickAndWait($"{Vip}/getBt");
        Assert.Equal("20/60", driver.Text("Main/VipExpWin/vipExpNumLab"));

        foreach (var (days, exp) in new[] { (1, 30), (1, 40), (2, 20) })
        {
            driver.Server.Advance(days * Calendar.Day);
            driver.OnServer(me =>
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
        driver.OnServer(me =>
        {
            var cabins = Quarters.RoomOf(me);
            me.Give(GoodsSort.VipExp, 0, vip_function_config.Of(8)!.Exp);
            Assert.Equal(cabins + 8, Quarters.RoomOf(me));
            Assert.Contains(
                me.World.Module<Portraits>().Handle(me, new send_get_user_pic()).user_head_pic_list,
                portrait => portrait is { is_open_lock: true, type_list: [{ type_id: PortraitCondition.Vip }] });
        });
        driver.Run(0.5);

        Assert.Equal(IncClass.getVipTitle(8), driver.Text("Main/VipUpgradeWin/vipName2"));
        Assert.Equal(4, Common.userVo.now_build_line);
        Assert.True(Common.userVo.fire_power > power);
    }

    [Fact]
    public void A_shared_link_brings_a_friend_and_his_reward()
    {
        const string Share = "Main/ShareWin/AnchorCenter";
        driver.OpenWindow<ShareWin>();
        driver.ClickAndWait($"{Share}/shareBt3");
        driver.ClickAndWait($"{Till}/confirmBt");
        driver.WaitUntil(() => driver.Text($"{Share}/infoBox/haveNumLab") == "1", "the friend to be counted");
        Assert.EndsWith($"share_player_id={Common.userId}", driver.Stage.Desktop.Clipboard);

        driver.ClickAndWait($"{Share}/giftBox1/getBt");
        Assert.Equal(530, Common.userVo.money);
        Assert.True(driver.Get($"{Share}/giftBox1/getImg").Active);
        Assert.False(driver.Get($"{Share}/giftBox2/getBt").Active);
    }

    [Fact]
    public void Rows_of_other_shops_are_not_sold_in_passing()
    {
        driver.OnServer(me =>
        {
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
        driver.Run(1);
        Assert.Equal((money, owned), (Common.userVo.money, Owned(GoodsSort.Item, item.Id)));

        Net.send(new send_buy_shop { id = shop_config.InPassing(GoodsSort.Item, item.Id)!.Id, num = 1 });
        driver.Run(1);
        Net.send(new send_fast_build_up { mission_id = long.MaxValue, item_id = item.Id, item_num = 1 });
        driver.Run(1);
        Assert.Equal(owned + 1, Owned(GoodsSort.Item, item.Id));
    }

    private int Owned(sbyte sort, int id)
    {
        var count = 0;
        driver.OnServer(me => count = me.Count(sort, id));
        return count;
    }
}
