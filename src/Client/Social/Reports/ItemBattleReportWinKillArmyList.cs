using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How many ships of one kind were destroyed.</summary>
public sealed class ItemBattleReportWinKillArmyList : Component
{
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("killArmyNum")] private readonly Label killArmyNum = null!;

    public void initData(int rigId, int count) => (rigImg.PictureName, killArmyNum.Text) = (rig_config.GetObj(rigId).RigPic, $"x{count}");
}
