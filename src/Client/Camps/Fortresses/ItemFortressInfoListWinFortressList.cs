using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A fortress in the list of its camp.</summary>
public sealed class ItemFortressInfoListWinFortressList : Component
{
    [Child("fortressImg")] private readonly Sprite fortressImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;

    public proto_world_camp_fort_info dataVo { get; private set; } = new();

    public void initData(proto_world_camp_fort_info fortress)
    {
        (dataVo, fortressImg.PictureName) = (fortress, $"FortressImg{fortress.world_camp_id}");
        (nameLab.Text, stateLab.Text) = (map_area_config.GetObj(fortress.area_id).Name, CampTexts.StateOf(fortress));
        (barImg.Node.Active, barImg.Value) = (fortress.state != FortressState.Destroyed, Ratio.Of(fortress.now_num, fortress.max_num));
    }
}
