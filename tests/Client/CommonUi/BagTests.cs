/*
 * Plays through the bag window: listing, using, choosing from crates, expiry and red points. Open
 * gives the items on the server, lets the client receive them and then shows the window; Choose
 * clicks the row of one item, after which the info box offers its use. Results are read from the
 * client's own data after a short run, because a use travels to the server and back. Each test
 * gets its own driver from the constructor, so the bag holds what that test put in.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Looking through the bag, and using what is in it.</summary>
public sealed class BagTests : Errand
{
    private const int RepairKit = 13;
    private const int MetalPack = 54;
    private const int LargeMetalPack = 55;
    private const int Crate = 62;
    private const int CaptainsCrate = 63;
    private const int ChoiceCrate = 65;
    /// <summary>
    /// Paths of nodes below the bag window; the info box for the chosen item lies inside the first.
    /// </summary>
    private const string Bag = "Main/BagWin/AnchorCenter";
    private const string Info = $"{Bag}/goodsInfoBox";

    public BagTests() => Driver = GameDriver.InGame();

    [Fact]
    public void An_empty_bag_leads_to_the_tasks_that_fill_it()
    {
        Open();
        // With nothing to choose there is no item to describe, so the info box stays hidden and
        // the way to the tasks is offered.
        Assert.False(Driver.Get(Info).IsShown);
        Driver.Click($"{Bag}/noGoodsBox/taskBt");
        Driver.WaitFor($"Main/{WinName.TaskWin}");
    }

    [Fact]
    public void What_runs_out_of_time_leaves_the_open_bag()
    {
        Open((MetalPack, 3), (RepairKit, 1));
        // A deletion time equal to the present already counts as run out. It is changed in the
        // client's data alone, so the refresh has to drop the row without word from the server.
        Data.userBagGoodsVos.Single(entry => entry.goods_id == MetalPack).del_time = Common.userVo.system_time;
        Windows.Refresh(Shown.Bag);
        // Hidden rows are filtered out first, since a row may still exist in the tree without
        // being on the screen.
        Assert.Equal(
            [RepairKit], Driver.Get(Bag).AllBelow<ItemBagWinBagList>().Where(row => row.IsShown).Select(row => (int)row.dataVo.goods_id));
    }

    [Fact]
    public void Packs_are_used_by_number_until_none_is_left()
    {
        Open((MetalPack, 3), (RepairKit, 1));
        var metal = Common.userVo.metal;
        Choose(MetalPack);

        Driver.Click($"{Info}/moreUseBox/addBt");
        // The number starts at 1, so one click on the plus makes it 2 of the 3 owned.
        Assert.Equal("2/3", Driver.Text($"{Info}/moreUseBox/useNum"));
        Driver.Click($"{Info}/moreUseBox/useBt");
        Driver.Run(0.2);
        // A pack holds 5,000 metal: two give 10,000 here, and the last one brings the total to
        // 15,000 below.
        Assert.Equal(metal + 10_000, Common.userVo.metal);
        Assert.Equal(IncClass.Inter(Say.BagOwned, 1), Driver.Text($"{Info}/numLab"));

        // A single one needs no number.
        Driver.Click($"{Info}/onceUseBt");
        Driver.Run(0.2);
        Assert.Equal(metal + 15_000, Common.userVo.metal);
        // With the last pack gone, the info box moves on to the item that is left.
        Assert.Contains("Repair kit", Driver.Text($"{Info}/nameLab"));
    }

    [Fact]
    public void Quick_clicks_use_up_what_the_player_saw_and_leave_what_comes_next()
    {
        Open((MetalPack, 3), (LargeMetalPack, 1));
        Choose(MetalPack);
        // Eight clicks are more than the three packs can take. The surplus falls just when the
        // large pack moves into the info box, and must not use it up.
        Driver.Hammer(Driver.Get($"{Info}/moreUseBox/useBt"), 8);
        Assert.Null(IncClass.getBagGoodsInfo(GoodsSort.Item, MetalPack));
        Assert.NotNull(IncClass.getBagGoodsInfo(GoodsSort.Item, LargeMetalPack));

        // After a pause the button works again, which shows that the large pack was held back for
        // a moment and not locked for good.
        Driver.Run(0.5);
        Driver.Click($"{Info}/onceUseBt");
        Driver.Run(0.1);
        Assert.Null(IncClass.getBagGoodsInfo(GoodsSort.Item, LargeMetalPack));
    }

    [Fact]
    public void A_crate_lets_the_player_choose()
    {
        Open((ChoiceCrate, 2));
        Driver.Click($"{Info}/onceUseBt");
        var choices = Driver.Get($"{Bag}/useChooseBox/chooseGoodsListBox/chooseGoodsGridBox/chooseGoodsList").Children;
        // The chosen goods are noted before the crates are used, as they are needed for the check
        // once the choice is over.
        var wanted = choices[1].Get<ItemBagWinChooseGoodsList>()!;
        Driver.Click(choices[1]);
        // Raises the number from 1 to 2, so both crates are opened for the same choice.
        Driver.Click($"{Bag}/useChooseBox/addBt");
        Driver.Click($"{Bag}/useChooseBox/useBt");
        Driver.Run(0.2);

        // Each crate gives 8 of the chosen material, so two give 16.
        Assert.Equal(2 * 8, IncClass.getBagGoodsInfo(GoodsSort.Material, wanted.goodsVo._goodsId)!.num);
        Assert.Null(IncClass.getBagGoodsInfo(GoodsSort.Item, ChoiceCrate));
    }

    [Fact]
    public void A_choice_goes_with_its_crate()
    {
        Open((ChoiceCrate, 1), (MetalPack, 1));
        Choose(ChoiceCrate);
        Driver.Click($"{Info}/onceUseBt");
        Assert.True(Driver.Get($"{Bag}/useChooseBox").IsShown);

        // The crate is taken away on the server while its choice is still open. The box has to
        // close, or the player could choose from a crate that is gone.
        Driver.Server.Do(world => world.Players.Single().Pay(GoodsSort.Item, ChoiceCrate, 1));
        Driver.Run(0.2);
        Assert.False(Driver.Get($"{Bag}/useChooseBox").IsShown);
    }

    [Fact]
    public void Gifts_call_for_attention_and_their_goods_appear_on_their_tab()
    {
        Open((Crate, 1));
        Assert.True(Driver.Get($"{Bag}/itemTypeBt/redPoint").IsShown);
        Driver.Click($"{Info}/onceUseBt");
        Driver.Run(0.2);

        Assert.False(Driver.Get($"{Bag}/itemTypeBt/redPoint").IsShown);
        // The three goods are counted by their numbers, not by entries, since equal materials may
        // share one entry.
        Assert.Equal(3, Data.userBagGoodsVos.Where(entry => entry.goods_sort_id == GoodsSort.Material).Sum(entry => entry.num));
    }

    [Theory]
    [InlineData(Crate, GoodsSort.Material, MaterialSort.RigStrengthen, MaterialSort.RigPaper)]
    [InlineData(CaptainsCrate, GoodsSort.Item, ItemSort.ExpBook, ItemSort.HeroWash)]
    public void A_crate_holds_what_its_description_promises(int crate, sbyte goodsSort, int oneSort, int otherSort)
    {
        Open((crate, 1));
        Driver.Click($"{Info}/onceUseBt");
        Driver.Run(0.2);

        // Item and material ids are looked up in different tables. The filter below compares the
        // goods sort first, so an id is not looked up in the wrong one.
        int SortOf(int id) => goodsSort == GoodsSort.Item ? item_config.GetObj(id).Item_Sort_Id : material_config.GetObj(id).MaterialSortId;
        var promised = Data.userBagGoodsVos.Where(entry => entry.goods_sort_id == goodsSort
            && new[] { oneSort, otherSort }.Contains(SortOf(entry.goods_id)));
        // The two sorts must make up 3 pieces together; how they are split between them is left
        // open.
        Assert.Equal(3, promised.Sum(entry => entry.num));
    }

    [Fact]
    public void Every_item_with_a_use_is_used_or_leads_to_its_window()
    {
        // The player joins a league first, so that items are tried as a member would use them.
        Driver.Server.Do(world => world.Module<Leagues>().Join(world.Players.Single(), world.Module<Leagues>().All[0]));
        foreach (var item in item_config.GetList().Where(item => item.UseType > 0))
        {
            Open((item.Id, 1));
            Choose(item.Id);
            // The window on top is remembered before the click, so that a different one afterwards
            // counts as having led somewhere.
            var bag = Common.NowWin;
            Driver.Click($"{Info}/onceUseBt");
            Driver.Run(0.3);
            // Any of three outcomes will do: the item is used up, another window is on top, or a
            // choice is offered. Otherwise the last three texts on the screen go into the message.
            Assert.True(
                IncClass.getBagGoodsInfo(GoodsSort.Item, item.Id) is null || Common.NowWin != bag
                    || Driver.Get($"{Bag}/useChooseBox").IsShown,
                $"Nothing comes of using {item.ItemName}: {string.Join(" / ", Driver.Texts().TakeLast(3))}");
            // Everything is closed before the next item, the bag included, so that a window or
            // choice left by one item cannot pass for the result of another.
            IncClass.closeAllWin();
            Windows.Close(WinName.BagWin, WinName.NewHeroWin, WinName.NewItemWin);
            Driver.Run(0.3);
        }
    }

    [Fact]
    public void An_item_that_cannot_be_used_here_says_why()
    {
        Open((GoodsIdEum.RandomMoveCity, 1));

        // The galaxy map asks for this one, but the reply goes to the bag under it.
        Net.send(new send_use_goods { goods_id = GoodsIdEum.RandomMoveCity, num = 1 });

        // The refusal comes from the server, so the tip has to be waited for.
        Driver.WaitFor("Main/WordTipWin");
        Assert.Contains(IncClass.Inter(Say.NoJumpFromHere), Driver.Texts("Main/WordTipWin"));
    }

    private void Open(params (int Item, int Num)[] items)
    {
        // Without arguments nothing is given and the bag opens as it is. The short run lets the
        // client hear of the gifts before the window builds its rows.
        Driver.Server.Do(world => Array.ForEach(items, item => world.Players.Single().Give(GoodsSort.Item, item.Item, item.Num)));
        Driver.Run(0.1);
        Driver.OpenWindow<BagWin>();
    }

    /// <summary>
    /// Exactly one row must hold the item; a missing or doubled one throws here, before anything is
    /// clicked.
    /// </summary>
    private void Choose(int item) =>
        Driver.Click(Driver.Get(Bag).AllBelow<ItemBagWinBagList>().Single(row => row.dataVo.goods_id == item).Node);
}
