/*
 * Fills one row of the access list with a source's name and amount, and on a click has the open
 * CivilizationWin explain it.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One source of civilization experience, and how much it has given.</summary>
public sealed class ItemCivilizationWinAccessBoxList : Component
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("infoBt")] private readonly Button infoBt = null!;

    /// <summary>
    /// Kept beyond initData because showExpInfo reads its Info when the row is clicked; null until
    /// initData has run.
    /// </summary>
    public civilization_type_config civilizationTypeConfigVo { get; private set; } = null!;

    public void initData(proto_civilization_type_info dataVo)
    {
        civilizationTypeConfigVo = civilization_type_config.GetObj(dataVo.type);
        nameLab.Text = civilizationTypeConfigVo.Name;
        numLab.Text = Figures.Whole(dataVo.num);
        infoBt.Click = showInfo;
    }

    private void showInfo(Node go) => CivilizationWin.Instance?.showExpInfo(this);
}
