using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A socket: locked, empty, or with its module.</summary>
public sealed class ItemModuleWinPositionList : Component
{
    /// <summary>The id of a socket that is open before it has a level.</summary>
    private const long OpenAtOnce = -1;

    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("emptyImg")] private readonly Node emptyImg = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;
    [Child("moduleImg")] private readonly Sprite moduleImg = null!;
    [Child("moduleImg/lvNumLab")] private readonly Label lvNumLab = null!;

    public bool _isLock { get; private set; } = true;

    public proto_build_info dataVo { get; private set; } = new();

    /// <summary>The module in the socket; null while it is empty.</summary>
    public Goods? equipGoodsVo { get; private set; }

    public void initData(proto_build_info data)
    {
        dataVo = data;
        _isLock &= data is { id: not OpenAtOnce, lv: < 1 };
        equipGoodsVo = data.equip_id_list is [var module, ..] ? IncClass.getGoodsVo(GoodsSort.Equip, module) : null;
        lockImg.Active = _isLock;
        redPoint.Active = emptyImg.Active = !_isLock && equipGoodsVo is null;
        moduleImg.Node.Active = equipGoodsVo is not null;
        moduleImg.PictureName = equipGoodsVo?._bigPic ?? "";
        lvNumLab.Text = $"Lv.{data.lv}";
    }

    public void choose(bool isChosen) => chooseImg.Active = isChosen;
}
