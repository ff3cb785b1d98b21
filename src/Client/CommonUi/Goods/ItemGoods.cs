using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Goods in a cell: their picture on the ground of their rank, their number, and a clock if they won't last. A click tells more about them.
/// A layout has whichever of the four children it wants to show.
/// </summary>
public sealed class ItemGoods : Component
{
    private const float LossAlpha = 0.55f;

    private static readonly Vector2 ClockPlace = new(-37, 37);

    [Child("goodsNum")] public readonly Label? goodsNum = null;
    [Child("goodsImg")] private readonly Sprite? goodsImg = null;
    [Child("goodsBg")] private readonly Sprite? goodsBg = null;
    [Child("goodsName")] private readonly Label? goodsName = null;
    [Child("numBg")] private readonly Node? numBg = null;

    /// <summary>A number of the window's own, for a cell that it has to find again.</summary>
    public int _id;

    /// <summary>For the window that shows the cell: the goods have been taken.</summary>
    public bool _isGet;

    /// <summary>The number shows even if there is nothing to count.</summary>
    public bool _isShowNum;

    /// <summary>The number shows only beside one that is needed.</summary>
    public bool _isHideNum;

    private bool _isOnlyShowNum;
    private bool _isOnlyShowNeedNum;
    private Node? timeImg;

    public Goods goodsVo { get; private set; } = new();

    private bool IsShort => goodsVo._nowNum < goodsVo._needNum;

    /// <summary>What was taken from the player must not look like a reward.</summary>
    private bool IsLoss => goodsVo._num < 0;

    public void initData(Goods goodsVo)
    {
        this.goodsVo = goodsVo;
        initData();
    }

    public void initData(proto_goods_info gVo) => initData(IncClass.getGoodsVo(gVo));

    public void initData(sbyte goodsSortId, short goodsId) => initData(IncClass.getGoodsVo(goodsSortId, goodsId));

    /// <summary>For a cell that stands in its layout: without goods it is hidden.</summary>
    public void ShowOrHide(proto_goods_info? gVo)
    {
        Node.Active = gVo is not null;
        if (gVo is not null)
        {
            initData(gVo);
        }
    }

    /// <summary>Shows the goods anew, after a change of their numbers.</summary>
    public void initData()
    {
        goodsName?.Text = goodsVo._name;
        ShowTip();
        goodsVo._info = goodsVo._info.Length > 0 ? goodsVo._info : goodsVo._name;
        ShowClock(Common.userVo.system_time < goodsVo._delTime);
        goodsImg?.PictureName = goodsVo._icon;
        goodsImg?.Node.Alpha = IsLoss ? LossAlpha : 1;
        goodsBg?.PictureName = IsLoss ? "Well"
            : goodsVo._goodsSortId == GoodsSort.Rig ? "ShipGropListBg"
            : goodsVo._goodsId == 0 || goodsVo._goodsBg.Length == 0 ? "goodsBg_2_2"
            : goodsVo._goodsBg;
        ShowNumber();
    }

    /// <summary>Shows only how many there are.</summary>
    public void showTheNum()
    {
        _isOnlyShowNum = true;
        Write(goodsVo._num, goodsVo._needNum > 0 && IsShort);
        showNum();
    }

    /// <summary>Shows only how many are needed.</summary>
    public void showNeedNum()
    {
        _isOnlyShowNeedNum = true;
        Write(goodsVo._needNum, IsShort);
        showNum();
    }

    public void showNum()
    {
        _isShowNum = true;
        SetNumberShown(true);
    }

    public void hideNum()
    {
        _isHideNum = true;
        SetNumberShown(false);
        ShowTip();
    }

    /// <summary>A tap opens no details, and does not reach what lies under the cell.</summary>
    public void removeEvent() => Node.Get<TouchArea>()?.Click = null;

    /// <summary>Touches go to what lies under the cell.</summary>
    public void removeCollider() => Node.Get<TouchArea>()?.Remove();

    protected override void OnCreate() => Node.GetOrAdd<TouchArea>().Click = showItemInfo;

    /// <summary>In a list that is drawn smaller, the number keeps its size.</summary>
    protected override void OnStart()
    {
        if (goodsNum is not null && Node.Parent!.Scale.X is < 1 and var scale)
        {
            goodsNum.Width *= scale;
            goodsNum.Node.Scale = new(1 / scale);
        }
    }

    private void showItemInfo(Node go)
    {
        if (goodsVo is { _goodsSortId: GoodsSort.Rig, _rigInfoVo: { } ship })
        {
            IncClass.showShipInfoWin(ship);
        }
        else
        {
            IncClass.showItemInfo(this, isShowGetWar: false);
        }
    }

    /// <summary>The pointer learns what stands nowhere: the name, and a number that is hidden.</summary>
    private void ShowTip() => Node.Get<TouchArea>()?.Tip =
        _isHideNum && goodsVo._num > 1 ? $"{goodsVo._name} × {Figures.Whole(goodsVo._num)}" : goodsName is null ? goodsVo._name : "";

    private void ShowClock(bool isShown)
    {
        if (isShown && timeImg is null)
        {
            timeImg = Stage.Layouts.Create("ItemClock", Node);
            timeImg?.Position = ClockPlace;
        }

        timeImg?.Active = isShown;
    }

    private void ShowNumber()
    {
        SetNumberShown(goodsVo._num > 0 || goodsVo._nowNum > 0 || goodsVo._num < 0 || _isShowNum);
        if (goodsVo._num != 0)
        {
            Write(goodsVo._num, isShort: false);
            goodsNum?.Colour = goodsVo._num < 0 ? ColorType.RedColor : ColorType.NoColor;
        }
        else if (goodsVo._nowNum > 0)
        {
            Write(goodsVo._nowNum, isShort: false);
        }

        if (_isHideNum)
        {
            SetNumberShown(false);
        }

        if (goodsVo._needNum > 0)
        {
            SetNumberShown(true);
            goodsNum?.Text = Red($"{Figures.Short(goodsVo._nowNum)}/{Figures.Short(goodsVo._needNum)}", IsShort);
        }

        if (_isOnlyShowNum)
        {
            showTheNum();
        }
        else if (_isOnlyShowNeedNum)
        {
            showNeedNum();
        }
    }

    private void Write(int number, bool isShort) => goodsNum?.Text = Red(Figures.Short(number), isShort);

    private void SetNumberShown(bool isShown)
    {
        goodsNum?.Node.Active = isShown;
        numBg?.Active = isShown;
    }

    private static string Red(string text, bool isRed) => isRed ? $"{ColorType.Red}{text}[-]" : text;
}
