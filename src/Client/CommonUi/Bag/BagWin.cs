using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the player holds, by kind, and what can be done with it.</summary>
public sealed partial class BagWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("AnchorCenter/bagListBox/bagListGridBox")] private readonly ScrollView bagGridBox = null!;
    [Child("AnchorCenter/bagListBox/bagListGridBox/bagList")] private readonly Grid bagList = null!;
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

    private readonly List<ItemBagWinBagList> allGoodsVos = [];
    private Button[] tabs = null!;
    private Button nowTab = null!;
    private ItemBagWinBagList? nowItem;

    public static BagWin? Instance => Windows.Find<BagWin>();

    /// <summary>Something to open, which nobody should overlook.</summary>
    public static bool IsGift(proto_goods_info entry) =>
        entry is { goods_sort_id: GoodsSort.Item, sort_id: ItemSort.Gift or ItemSort.GiftRandom };

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_use_goods:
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

    /// <summary>Takes over what has changed in the bag. New things come last; they find their place the next time.</summary>
    public void refreshData()
    {
        var entries = Data.userBagGoodsVos.ToDictionary(entry => entry.user_bag_id);
        foreach (var row in allGoodsVos.ToArray())
        {
            if (entries.Remove(row.dataVo.user_bag_id, out var entry))
            {
                row.initData(entry);
            }
            else
            {
                allGoodsVos.Remove(row);
                row.Node.DestroyNow();
            }
        }

        foreach (var entry in entries.Values)
        {
            Add(entry);
        }

        var chosen = nowItem;
        showTab();
        if (chosen is { Alive: true })
        {
            showItemInfo(chosen);
        }

        IncClass.refreshRedPoint();
    }

    public void showItemInfo(ItemBagWinBagList item)
    {
        if (nowItem is { Alive: true } before)
        {
            before.choose(false);
        }

        nowItem = item;
        item.choose(true);

        var goods = item.goodsVo;
        goodsInfoBox.Active = true;
        itemGoods.initData(goods);
        (goodsNameLab.Text, goodsInfoLab.Text) = (IncClass.rankColor(goods._name, goods._rank), goods._info);
        goodsNumLab.Text = IncClass.Inter(1568, goods._nowNum);
        timeLab.Until(Common.userVo.system_time < goods._delTime ? goods._delTime : 0);
        ShowUses(goods);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = [itemTypeBt, materialTypeBt, drawingTypeBt, tacticsTypeBt];
        nowTab = itemTypeBt;
        foreach (var tab in tabs)
        {
            tab.Click = clickGetItemList;
        }

        itemGoods.removeCollider();
        itemGoods.hideNum();
        timeLab.Write = Countdown.WriteExpiry;
        BindUses();
        BindChoice();
    }

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var entry in Data.userBagGoodsVos.OrderBy(entry => entry.order))
        {
            Add(entry);
        }

        showTab();
        if (allGoodsVos.Find(row => row.dataVo.goods_sort_id == GoodsSort.Item && row.dataVo.goods_id == Common.autoOpenItemId) is { } wanted)
        {
            showItemInfo(wanted);
        }

        Common.autoOpenItemId = 0;
    }

    private void Add(proto_goods_info entry)
    {
        var row = Stage.Layouts.Create<ItemBagWinBagList>(bagList.Node);
        row.initData(entry);
        allGoodsVos.Add(row);
    }

    private void clickGetItemList(Node go)
    {
        nowTab = go.Get<Button>()!;
        foreach (var tab in tabs)
        {
            tab.PictureName = tab == nowTab ? SpriteName.changeFrameBtOn3 : SpriteName.changeFrameBtOff3;
        }

        if (nowItem is { Alive: true } before)
        {
            before.choose(false);
        }

        nowItem = null;
        showTab();
        bagGridBox.Reset();
    }

    private void showTab()
    {
        foreach (var row in allGoodsVos)
        {
            row.Node.Active = TabOf(row.goodsVo) == nowTab;
        }

        bagList.Relay();
        checkIsShowTip();
    }

    private void checkIsShowTip()
    {
        itemRedPoint.Active = Data.userBagGoodsVos.Exists(IsGift);
        var first = allGoodsVos.Find(row => row.Node.Active);
        noGoodsBox.Active = first is null;
        goodsInfoBox.Active = first is not null;
        if (first is not null && nowItem is not { Alive: true, Node.Active: true })
        {
            showItemInfo(first);
        }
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
