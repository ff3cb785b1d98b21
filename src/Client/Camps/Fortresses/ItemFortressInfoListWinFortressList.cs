/*
 * Fills one row of a camp's fortress list from the server's record, which stays readable in dataVo
 * afterwards.
 */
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
        dataVo = fortress;
        fortressImg.PictureName = $"FortressImg{fortress.world_camp_id}";
        // The name belongs to the area and the picture to the camp, so two different ids are used.
        nameLab.Text = map_area_config.GetObj(fortress.area_id).Name;
        stateLab.Text = CampTexts.StateOf(fortress);
        // A destroyed fortress shows no bar, though its value is still set below.
        barImg.Node.Active = fortress.state != FortressState.Destroyed;
        barImg.Value = Ratio.Of(fortress.now_num, fortress.max_num);
    }
}
