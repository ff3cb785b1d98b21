/*
 * Describes the goods of a cell and offers the ways to get more of them. Showing a cell fills the
 * labels and pictures and gathers the ways into one list, which the look button, the page of ways
 * and its rows then share. The look button opens that page and the back button leaves it. A click
 * on a row hands its way to WayGuide, and the row closes the window only if that returns true.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What some goods are, how many the player has, and where to get more.</summary>
public sealed class ItemGoodsWin : BaseUI
{
    /// <summary>
    /// The number owned shows only for these sorts; for others the label is hidden, though its text
    /// is still written.
    /// </summary>
    private static readonly sbyte[] Countable =
        [GoodsSort.Item, GoodsSort.Material, GoodsSort.GameMoney, GoodsSort.Money, GoodsSort.Metal, GoodsSort.Particle];

    private readonly List<GetWay> ways = [];

    [Child("goodsGridList/goodsInfoBox/goodsName")] private readonly Label goodsName = null!;
    [Child("goodsGridList/goodsInfoBox/infoListBox/infoGridBox/goodsInfo")] private readonly Label goodsInfo = null!;
    [Child("goodsGridList/goodsInfoBox/infoListBox/infoGridBox/goodsInfo/timeLab")] private readonly Countdown timeLab = null!;
    [Child("goodsGridList/goodsInfoBox/timeImg")] private readonly Node timeImg = null!;
    [Child("goodsGridList/goodsInfoBox/goodsNum")] private readonly Label goodsNum = null!;
    [Child("goodsGridList/goodsInfoBox/goodsImg")] private readonly Sprite goodsImg = null!;
    [Child("goodsGridList/goodsInfoBox/goodsBg")] private readonly Sprite goodsBg = null!;
    [Child("goodsGridList/goodsInfoBox/heroImg")] private readonly Sprite heroImg = null!;
    [Child("goodsGridList/goodsInfoBox/lookBt")] private readonly Button lookBt = null!;
    [Child("goodsGridList/getWaysBox")] private readonly Node getWaysBox = null!;
    [Child("goodsGridList/getWaysBox/getWaysListBox/getWaysGridBox/getWaysList")]
    private readonly Grid<ItemGoodsWinGetWaysListBt> getWaysList = null!;
    [Child("goodsGridList/getWaysBox/backBt")] private readonly Button backBt = null!;

    public Goods goodsVo { get; private set; } = new();

    /// <summary>Shows what is in a cell, with the way to more of it where there is one.</summary>
    public void show(ItemGoods itemGoods)
    {
        // Comes first, or a page of ways left open for earlier goods would stay in view. The
        // button state it sets still follows the old list and is overwritten below.
        hideGetWayBox(Node);
        show(itemGoods.goodsVo);
        // Has to follow the call above, which refills the ways and turns the button off.
        lookBt.Node.Active = ways.Count > 0 && !Windows.IsOpen(WinName.BattleReportWin) && !Windows.IsOpen(WinName.BoxWin);
    }

    public void show(Goods goodsVo)
    {
        this.goodsVo = goodsVo;
        var isCaptain = goodsVo._goodsSortId == GoodsSort.Hero;
        goodsName.Text = IncClass.rankColor(goodsVo._name, goodsVo._rank);
        // A captain without hero data falls back to the plain description.
        goodsInfo.Text = isCaptain && goodsVo._heroInfoVo is { } hero
            ? IncClass.Inter(
                Say.CaptainInGoods, goodsVo._rigTypeName, hero.hero_captain, hero.hero_control, hero.hero_perceive, hero.growing_value)
            : goodsVo._info;
        heroImg.Node.Active = isCaptain;
        goodsImg.Node.Active = !isCaptain;
        (isCaptain ? heroImg : goodsImg).PictureName = goodsVo._icon;
        goodsBg.PictureName = goodsVo._goodsBg.Length > 0 ? goodsVo._goodsBg : "goodsBg_2_2";
        goodsNum.Node.Active = Countable.Contains(goodsVo._goodsSortId);
        goodsNum.Text = IncClass.Inter(Say.Owned, Figures.Whole(goodsVo._nowNum));

        // At system time 1000, a _delTime of 1600 shows the clock and counts to 1600; one of 1000
        // or less counts as no expiry.
        var expires = Common.userVo.system_time < goodsVo._delTime;
        timeImg.Active = expires;
        timeLab.Until(expires ? goodsVo._delTime : 0);

        ways.Clear();
        ways.AddRange(GetWay.To(goodsVo));
        lookBt.Node.Active = false;
    }

    public void showGetWayBox(Node go)
    {
        getWaysBox.Active = true;
        lookBt.Node.Active = false;
        getWaysList.Fill(ways, (row, way) => row.initData(way, goodsVo), way => way);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        timeLab.Write = Countdown.WriteExpiry;
        lookBt.Click = showGetWayBox;
        backBt.Click = hideGetWayBox;
        Node.Find("clickBox")!.Get<TouchArea>()!.Click = clickCloseWin;
    }

    private void hideGetWayBox(Node go)
    {
        getWaysBox.Active = false;
        lookBt.Node.Active = ways.Count > 0;
    }
}

/// <summary>One way to get the goods.</summary>
public sealed class ItemGoodsWinGetWaysListBt : Component
{
    [Child("infoLab")] private readonly Label infoLab = null!;

    public void initData(GetWay way, Goods goodsVo)
    {
        infoLab.Text = way.Text;
        // Assigned, not added, so a row that is filled again follows only its latest way.
        Node.Get<Button>()!.Click = _ =>
        {
            if (WayGuide.Go(way, goodsVo))
            {
                // Needed because the guide may succeed without closing anything, when the target
                // already waits below.
                Windows.Close(WinName.ItemGoodsWin);
            }
        };
    }
}
