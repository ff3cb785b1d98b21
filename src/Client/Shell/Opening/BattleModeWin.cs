using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A window that leads into battles and comes back after each, until the player closes it.</summary>
public abstract class BattleModeWin : BaseUI
{
    public override void clickCloseWin(Node go)
    {
        Common.battleType = BattleType.None;
        closeWin();
    }
}
