/*
 * Shows one kind of destroyed enemy ship with its number; the picture is turned by half a circle
 * and drawn as hostile, like enemy ships in the damage table.
 */
using Voidrim.Art;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How many enemy ships of one kind were destroyed.</summary>
public sealed class ItemBattleReportWinKillArmyList : Component
{
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("killArmyNum")] private readonly Label killArmyNum = null!;

    public void initData(proto_report_rig_info kind)
    {
        rigImg.PictureName = Pictures.Turned(rig_config.GetObj(kind.rig_id).RigPic, MathF.PI, Side.Hostile);
        killArmyNum.Text = $"x{kind.hit_num}";
    }
}
