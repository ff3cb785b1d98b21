using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An item that shortens work: used one by one, or as many as the work needs, or bought and used at once.</summary>
public sealed class ItemBuildingSpeedUpWinChooseList : Component
{
    /// <summary>The smallest items round up, so that they can finish the work.</summary>
    private const int SmallestEffect = 300;

    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("haveLab")] private readonly Label haveLab = null!;
    [Child("useBt")] private readonly Button useBt = null!;
    [Child("useBt/multipleUseBt")] private readonly Button multipleUseBt = null!;
    [Child("useBt/multipleUseBt/numLab")] private readonly Label numLab = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/saleNumLab")] private readonly Price saleNumLab = null!;

    private int needItemNum;
    private Action<int, int> use = null!;

    public Goods goodsVo { get; private set; } = new();

    /// <summary>Lists the items that shorten a construction, the smallest first.</summary>
    public static void Fill(Grid<ItemBuildingSpeedUpWinChooseList> list, int lastTimeNum, Action<int, int> use) => list.Fill(
        item_config.OfSort(ItemSort.AddBuildSpeed).OrderBy(item => item.Num),
        (row, item) => row.initData(IncClass.getGoodsVo(GoodsSort.Item, item.Id), lastTimeNum, use),
        item => item.Id);

    /// <param name="lastTimeNum">Seconds that the work still takes.</param>
    /// <param name="use">Gets the item's number and how many of it.</param>
    public void initData(Goods goods, int lastTimeNum, Action<int, int> use)
    {
        goodsVo = goods;
        this.use = use;
        nameLab.Text = goods._name;
        infoLab.Text = goods._info;
        saleNumLab.Amount = goods._buyPrice;
        refreshData(lastTimeNum);
    }

    public void refreshData(int lastTimeNum)
    {
        goodsVo = IncClass.getGoodsVo(goodsVo._goodsSortId, goodsVo._goodsId);
        itemGoods.initData(goodsVo);
        haveLab.Text = IncClass.Inter(Say.Owned, Figures.Whole(goodsVo._nowNum));
        needItemNum = NeededFor(lastTimeNum, goodsVo._effNum);
        numLab.Text = $"x{Math.Min(goodsVo._nowNum, needItemNum)}";
        useBt.Node.Active = goodsVo._nowNum > 0;
        multipleUseBt.Node.Active &= needItemNum > 1;
        buyBt.Node.Active = goodsVo._nowNum == 0;
    }

    /// <summary>Marks it as the one that fits best.</summary>
    public void buttonTip()
    {
        if (Common.userVo.new_step == 0)
        {
            IncClass.buttonTip(multipleUseBt.Node.Active ? multipleUseBt.Node : useBt.Node);
        }
    }

    /// <summary>How many items a time needs.</summary>
    internal static int NeededFor(int seconds, int effect) => effect switch
    {
        <= 0 => 0,
        SmallestEffect => (seconds + effect - 1) / effect,
        _ => (int)Math.Round((double)seconds / effect),
    };

    protected override void OnCreate()
    {
        useBt.Click = _ => useOneItem();
        multipleUseBt.Click = _ => useMoreItem();
        buyBt.Click = _ => IncClass.buyAndThen(goodsVo, 1, "", () => use(goodsVo._goodsId, 1));
        multipleUseBt.Node.Active = false;
    }

    private void useOneItem()
    {
        needItemNum--;
        use(goodsVo._goodsId, 1);
        multipleUseBt.Node.Active = needItemNum > 1;
    }

    private void useMoreItem()
    {
        use(goodsVo._goodsId, Math.Min(goodsVo._nowNum, needItemNum));
        multipleUseBt.Node.Active = false;
    }
}
