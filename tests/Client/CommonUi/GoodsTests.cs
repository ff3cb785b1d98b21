/*
 * Checks how goods are priced, counted, described and bought, mostly by calling the client's
 * IncClass helpers directly. Discount, purse and bag are static state of the client, so the tests
 * set them and then ask the helpers for the result. Where something is bought, the local server
 * takes part: the driver confirms the question and runs on until the answer has changed purse and
 * bag.
 */
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Goods as they are shown, and buying what is missing.</summary>
public sealed class GoodsTests : Errand
{
    private const int Logbook = 21;

    public GoodsTests() => Driver = GameDriver.InGame();

    /// <summary>A logbook costs 3 crystals, a map of another city 200.</summary>
    [Theory]
    [InlineData(1f, 3)]
    [InlineData(0.5f, 2)]
    [InlineData(0.85f, 3)]
    [InlineData(0.1f, 0)]
    public void Prices_are_whole_crystals(float discount, int price)
    {
        Common.discount = discount;
        // The discounted price is rounded to the nearest whole crystal: 3 × 0.5 = 1.5 becomes 2, 3
        // × 0.85 = 2.55 becomes 3, and 3 × 0.1 = 0.3 becomes 0.
        Assert.Equal(price, IncClass.getGoodsVo(GoodsSort.Item, Logbook)._buyPrice);
        Common.discount = 1;
    }

    [Fact]
    public void What_has_run_out_of_time_is_gone()
    {
        Data.userBagGoodsVos.Add(new()
        {
            goods_sort_id = GoodsSort.Item, goods_id = Logbook, num = 4, del_time = Common.userVo.system_time,
        });
        // An entry whose deletion time is the present moment is already over. Asking for it gives
        // null and also removes it from the bag, as the next line shows.
        Assert.Null(IncClass.getBagGoodsInfo(GoodsSort.Item, Logbook));
        Assert.Empty(Data.userBagGoodsVos);
    }

    [Fact]
    public void Goods_without_a_window_of_their_own_still_count_the_purse()
    {
        Common.userVo.metal = 77;
        Assert.Equal(77, IncClass.getGoodsVo(GoodsSort.Metal, 0)._nowNum);
        // The metal asked for equals the purse, but no logbook is held, and one missing entry is
        // enough to fail the whole list.
        Assert.False(IncClass.checkGoodsIsEnough([new() { goods_sort_id = GoodsSort.Metal, num = 77 },
            new() { goods_sort_id = GoodsSort.Item, goods_id = Logbook, num = 1 }]));
    }

    [Theory]
    [InlineData(0, 3, 5, "[FF2525]3/5[-]")]
    [InlineData(0, 7, 5, "7/5")]
    [InlineData(-5, 0, 0, "-5")]
    public void A_cell_says_what_is_there_and_what_is_needed(int num, int held, int needed, string text)
    {
        var cell = Driver.Stage.Layouts.Create<ItemGoods>(Main.Instance.Node);
        cell.hideNum();
        // With a need, the cell shows held over needed, in red when short, as in 3/5. Without a
        // need it writes the plain number but keeps the label switched off, because hideNum was
        // called before.
        cell.initData(new Goods { _num = num, _nowNum = held, _needNum = needed });

        Assert.Equal(text, cell.goodsNum!.Text);
        Assert.Equal(needed > 0, cell.goodsNum.Node.Active);
    }

    [Fact]
    public void A_skill_shows_its_strength_by_its_own_rule()
    {
        // The skill decides the form of its strength: 0.25 is shown as a share of 25.0%, while 2.9
        // under the other skill is cut down to a count of 2.
        var share = IncClass.getEquipInfo(new proto_equip_info { skill_id = 5, lv = 1, atk = 0.25f }, 3).Single();
        var count = IncClass.getEquipInfo(new proto_equip_info { skill_id = 19, lv = 1, atk = 2.9f }, 3).Single();
        // A weapon's attack is multiplied by the second argument, 12.5 × 3 = 37.5; a hit value of
        // 3.5 reads as never missing, and 2000 milliseconds as 2.0 s.
        var weapon = IncClass.getEquipInfo(new proto_equip_info { atk = 12.5f, hit = 3.5f, cool_time = 2000 }, 3);

        Assert.Contains("25.0%", share.eff_str);
        Assert.Contains("2", count.eff_str);
        Assert.DoesNotContain("2.9", count.eff_str);
        Assert.Equal(["37.5", IncClass.Inter(Say.NeverMisses), "2.0 s"], weapon.Select(line => line.eff_str));
    }

    [Fact]
    public void What_is_missing_is_bought_and_used_at_once()
    {
        var used = 0;
        Driver.Server.Do(world => world.Players.Single().Give(GoodsSort.Item, Logbook, 2));
        Driver.Run(0.1);
        var crystals = Common.userVo.money;

        // Two are held and two needed, so the action runs at once, without a question.
        IncClass.useOrBuy(IncClass.getGoodsVo(GoodsSort.Item, Logbook), 2, "", () => used++);
        Assert.Equal(1, used);

        IncClass.useOrBuy(IncClass.getGoodsVo(GoodsSort.Item, Logbook), 5, "", () => used++);
        Driver.Run(0.5);
        // Three are missing now, so the action has to wait until the purchase is confirmed.
        Assert.Equal(1, used);
        Driver.Confirm();
        Driver.Run(0.2);

        Assert.Equal(2, used);
        // Three logbooks at 3 crystals cost 9. The bag then holds all 5, since taking them out is
        // left to the action, which only counts here.
        Assert.Equal(crystals - 9, Common.userVo.money);
        Assert.Equal(5, IncClass.getBagGoodsInfo(GoodsSort.Item, Logbook)!.num);
    }

    [Fact]
    public void Without_crystals_the_player_is_shown_the_way_to_more()
    {
        // A thousand logbooks at 3 crystals cost 3000, more than the purse holds, so the action
        // must not run even after the player agrees.
        IncClass.useOrBuy(IncClass.getGoodsVo(GoodsSort.Item, Logbook), 1000, "", () => Assert.Fail("It was not paid"));
        Driver.Run(0.5);
        Driver.Confirm();
        Driver.Run(0.5);

        Assert.Equal(
            IncClass.Inter(Say.AskGetMissingCrystals, Figures.Whole(3000 - Common.userVo.money)), Driver.Text("Main/GoBuyRmbWin/info"));
    }
}
