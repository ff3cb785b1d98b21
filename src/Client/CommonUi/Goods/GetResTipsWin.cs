/*
 * Lists the ways to get more of one resource, or ships, and takes the player to the one he picks.
 * initData comes first: it builds the goods, sets picture and headline, and calls refreshData,
 * which reads the ways out of the goods' _way text and fills a row for each that passes CanBeGone.
 * A row works out when it is filled whether its way is open, and gotoGet later goes by that stored
 * answer. The window closes if the chosen action returns true and otherwise stays.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Where to get more of a resource, or a ship.</summary>
public sealed class GetResTipsWin : BaseUI, IRefreshable
{
    [Child("resImg")] private readonly Sprite resImg = null!;
    [Child("resImg/resLab")] private readonly Label resLab = null!;
    [Child("wayListBox/wayCutBox/wayList")] private readonly Grid<ItemGetResTipsWinWayList> wayList = null!;

    public Shown Shows => Shown.Values | Shown.Features | Shown.RedPoints;

    /// <summary>
    /// Until initData runs this is an empty Goods with "" as its _way, so an early refresh finds no
    /// null here.
    /// </summary>
    public Goods goodsVo { get; private set; } = new();

    /// <param name="isTip">Say first that there is too little of it.</param>
    public void initData(sbyte goodsSortId, bool isTip)
    {
        // A currency is described by the row of its sort, ways included, so the id 0 will do for
        // it.
        goodsVo = IncClass.getGoodsVo(goodsSortId, 0);
        (resImg.PictureName, resLab.Text) = goodsSortId switch
        {
            GoodsSort.GameMoney => ("ResImg1", IncClass.Inter(Say.NotEnoughMoney)),
            GoodsSort.Metal => ("ResImg2", IncClass.Inter(Say.NotEnoughMetal)),
            GoodsSort.Particle => ("ResImg3", IncClass.Inter(Say.NotEnoughParticles)),
            _ => ("ResImg4", resLab.Text),
        };
        resLab.Node.Active = isTip;
        refreshData();
    }

    /// <summary>
    /// The filter runs again at each refresh, so a feature that has opened meanwhile brings its row
    /// along.
    /// </summary>
    public void refreshData() => wayList.Fill(
        GetWay.Read(goodsVo._way).Where(CanBeGone), (row, way) => row.initData(way, goodsVo), way => way);

    /// <summary>Ways to features that the player has not seen yet would only confuse.</summary>
    private static bool CanBeGone(GetWay way) => way.Type switch
    {
        WayKind.Expedition => IncClass.isOpen(FunId.isOpenMarch),
        WayKind.Exam => IncClass.isOpen(FunId.isOpenWeekSign),
        _ => true,
    };
}

/// <summary>One way to get the resource.</summary>
public sealed class ItemGetResTipsWinWayList : Component
{
    [Child("btLab")] private readonly Label btLab = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;
    [Child("")] private readonly Button thisBt = null!;

    private GetWay way = null!;
    private Goods goodsVo = null!;
    private bool isEnable = true;

    public void initData(GetWay way, Goods goodsVo)
    {
        this.way = way;
        this.goodsVo = goodsVo;
        btLab.Text = way.Text;
        // Reaching the mark is enough: with a power_gift of 5000, a fire_power of 5000 is ready
        // and 4999 is not.
        var isGiftReady = way.Type == WayKind.PowerGift && Common.userVo.fire_power >= Common.userVo.power_gift;
        redPoint.Active = isGiftReady;
        // The gift is judged by fire power alone and other ways by WayGuide, so an unready gift is
        // still listed, but grey.
        setEnabled(isGiftReady || (way.Type != WayKind.PowerGift && WayGuide.IsOpen(way.Type)));
        thisBt.Click = gotoGet;
    }

    /// <summary>
    /// Changes the look and the flag but leaves the button clickable, so that gotoGet can answer a
    /// tap on a closed way with a text.
    /// </summary>
    private void setEnabled(bool isEnable)
    {
        this.isEnable = isEnable;
        thisBt.PictureName = isEnable ? "ListBt_1" : "ListBt_0";
        btLab.Colour = isEnable ? ColorType.NoColor : ColorType.BigWhiteGrayColor;
    }

    private void gotoGet(Node go)
    {
        if (!isEnable)
        {
            IncClass.tipTextWin(Say.WayClosed);
        }
        else if (way.Type switch
        {
            WayKind.BuyResources => BuyResource(),
            WayKind.NearFields => WayGuide.GoToField(goodsVo._goodsSortId),
            WayKind.CrystalOffers or WayKind.GiftOffers or WayKind.Activities or WayKind.PowerGift => WayGuide.OpenOnTop(way),
            _ => WayGuide.Go(way, goodsVo),
        })
        {
            Windows.Close(WinName.GetResTipsWin);
        }
    }

    private bool BuyResource()
    {
        // openBuyResWin takes an object and unboxes it as sbyte, so an int passed here would
        // throw.
        IncClass.openBuyResWin(goodsVo._goodsSortId);
        return true;
    }
}
