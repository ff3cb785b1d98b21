/*
 * Lists the player's goods under four tabs and describes the chosen one. refreshData fills the
 * grid from Data.userBagGoodsVos, a change of choice runs showItemInfo, and requestData takes the
 * server's replies. Rows keep their order through places, which refreshData extends before it
 * sorts by it. OnCreate has to come first, since it makes the tabs that refreshData asks for the
 * current filter.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the player holds, by kind, and what can be done with it.</summary>
public sealed partial class BagWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("AnchorCenter/bagListBox/bagListGridBox/bagList")] private readonly Grid<ItemBagWinBagList> bagList = null!;
    [Child("AnchorCenter/itemTypeBt")] private readonly Button itemTypeBt = null!;
    [Child("AnchorCenter/materialTypeBt")] private readonly Button materialTypeBt = null!;
    [Child("AnchorCenter/drawingTypeBt")] private readonly Button drawingTypeBt = null!;
    [Child("AnchorCenter/tacticsTypeBt")] private readonly Button tacticsTypeBt = null!;
    [Child("AnchorCenter/itemTypeBt/redPoint")] private readonly Node itemRedPoint = null!;
    [Child("AnchorCenter/goodsInfoBox")] private readonly Node goodsInfoBox = null!;
    [Child("AnchorCenter/goodsInfoBox/itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("AnchorCenter/goodsInfoBox/numLab")] private readonly Label goodsNumLab = null!;
    [Child("AnchorCenter/goodsInfoBox/nameLab")] private readonly Label goodsNameLab = null!;
    [Child("AnchorCenter/goodsInfoBox/infoListBox/infoGridBox/goodsInfo")] private readonly Label goodsInfoLab = null!;
    [Child("AnchorCenter/goodsInfoBox/infoListBox/infoGridBox/goodsInfo/timeLab")] private readonly Countdown timeLab = null!;
    [Child("AnchorCenter/noGoodsBox")] private readonly Node noGoodsBox = null!;
    [Child("AnchorCenter/noGoodsBox/taskBt")] private readonly Button taskBt = null!;

    /// <summary>The place of each entry since the window was opened.</summary>
    private readonly Dictionary<long, int> places = [];
    /// <summary>
    /// Made in OnCreate; refreshData reads its Chosen and cannot run earlier.
    /// </summary>
    private Tabs tabs = null!;

    public static BagWin? Instance => Windows.Find<BagWin>();

    public Shown Shows => Shown.Bag;

    /// <summary>
    /// Null while no row is chosen, so handlers that may run then have to check it.
    /// </summary>
    private ItemBagWinBagList? nowItem => bagList.Chosen;

    /// <summary>A gift box, which gets a red point.</summary>
    public static bool IsGift(proto_goods_info entry) =>
        entry is { goods_sort_id: GoodsSort.Item, sort_id: ItemSort.Gift or ItemSort.GiftRandom };

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_use_goods reply:
                IncClass.getBackResult(reply.result);
                // Both buttons come back whatever the result says, so a refused use can be tried
                // again.
                useBt.Disabled = onceUseBt.Disabled = false;
                break;
            case recv_sell_goods reply:
                IncClass.getBackResult(reply.result);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    /// <summary>Shows the bag's current content. New entries are appended, and sorted in when the window is next opened.</summary>
    public void refreshData()
    {
        // Comes before the bag is read, so that nothing dropped here gets a place or a row below.
        IncClass.DropExpiredGoods();
        foreach (var entry in Data.userBagGoodsVos.OrderBy(entry => entry.order))
        {
            // TryAdd keeps the place an entry already has. If three entries hold 0, 1 and 2, a
            // newcomer gets 3 and stands last, even if its order is lower. Entries of all tabs are
            // numbered together, and the places of used-up goods are not freed here, so
            // places.Count is a number not yet given.
            places.TryAdd(entry.user_bag_id, places.Count);
        }

        // TabOf gives null for goods without a tab, which therefore match none of the four
        // buttons.
        var entries = Data.userBagGoodsVos.Where(entry => TabOf(IncClass.getGoodsVo(entry)) == tabs.Chosen);
        // The lookup in places cannot miss, because the loop above has numbered every entry.
        bagList.Fill(entries.OrderBy(entry => places[entry.user_bag_id]), (row, entry) => row.initData(entry), entry => entry.user_bag_id);
        // Looks at the whole bag rather than the filtered entries, so the point also shows while
        // another tab is open.
        itemRedPoint.Active = Data.userBagGoodsVos.Exists(IsGift);
        IncClass.refreshRedPoint();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new([itemTypeBt, materialTypeBt, drawingTypeBt, tacticsTypeBt], clickGetItemList);
        bagList.Changed = showItemInfo;
        bagList.Details = goodsInfoBox;
        bagList.EmptyHint = noGoodsBox;
        taskBt.Click = _ =>
        {
            if (IncClass.tipUnlockFun(FunId.isOpenTask))
            {
                Leave(WinName.TaskWin);
            }
        };
        itemGoods.removeCollider();
        itemGoods.hideNum();
        timeLab.Write = Countdown.WriteExpiry;
        BindUses();
        BindChoice();
    }

    protected override void OnStart()
    {
        base.OnStart();
        refreshData();
        // Needs the rows that refreshData has just made. Only items can be asked for this way, as
        // the id alone could also belong to a material.
        bagList.Choose(row => row.dataVo.goods_sort_id == GoodsSort.Item && row.dataVo.goods_id == Common.autoOpenItemId);
        // The request counts for one opening. It is cleared even if no row matched, or the next
        // opening would jump to it again.
        Common.autoOpenItemId = 0;
    }

    private void showItemInfo(ItemBagWinBagList item)
    {
        var goods = item.goodsVo;
        itemGoods.initData(goods);
        goodsNameLab.Text = goods._name;
        goodsInfoLab.Text = goods._info;
        goodsNumLab.Text = IncClass.Inter(Say.BagOwned, Figures.Whole(goods._nowNum));
        // Passes 0 for goods that have no end or are past it. At a system_time of 1000, a _delTime
        // of 1500 is passed on, while 0 or 900 becomes 0.
        timeLab.Until(Common.userVo.system_time < goods._delTime ? goods._delTime : 0);
        ShowUses(goods);
        KeepChoice(goods);
    }

    /// <summary>
    /// The index is not used: refreshData filters by tabs.Chosen, which must already name the new
    /// tab when this runs.
    /// </summary>
    private void clickGetItemList(int tab)
    {
        bagList.Reset();
        refreshData();
    }

    /// <summary>Other goods than items and materials have their own windows.</summary>
    private Button? TabOf(Goods goods) => goods switch
    {
        { _goodsSortId: GoodsSort.Item } => itemTypeBt,
        { _goodsSortId: GoodsSort.Material, _materialSortId: MaterialSort.RigPaper } => drawingTypeBt,
        { _goodsSortId: GoodsSort.Material, _materialSortId: MaterialSort.Formation } => tacticsTypeBt,
        { _goodsSortId: GoodsSort.Material } => materialTypeBt,
        _ => null,
    };
}
