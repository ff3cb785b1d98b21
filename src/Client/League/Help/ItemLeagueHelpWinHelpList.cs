/*
 * Fills one row with the member who asks, a sentence that names the work, and the help received so
 * far out of the help it can take.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A member's building work that asks for help.</summary>
public sealed class ItemLeagueHelpWinHelpList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("numLab")] private readonly Label numLab = null!;

    public void initData(proto_build_help_info request)
    {
        var building = build_config.GetObj((short)request.build_id);
        // A building with an EquipId of 1 or more is named after that equipment; otherwise the
        // name comes from the building's sort.
        var thing = building.EquipId >= 1
            ? equip_config.GetObj(building.EquipId).EquipName
            : build_sort_config.GetObj(building.BuildSortId).Name;
        headImg.PictureName = request.user_pic;
        nameLab.Text = IncClass.getUserName(request.short_user_name);
        // Reads the name back from nameLab, which must be set first. It is escaped because the
        // sentence is marked text, where signs in a player's name could be read as markup.
        infoLab.Text = IncClass.Inter(Say.LeagueMateBuilds, MarkedText.Escape(nameLab.Text), thing);
        barImg.Value = Ratio.Of(request.now_num, request.max_num);
        numLab.Text = Figures.OutOf(request.now_num, request.max_num);
    }
}
