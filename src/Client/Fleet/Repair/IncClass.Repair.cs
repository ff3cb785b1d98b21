using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Repairs that are finished with kits.</summary>
public static partial class IncClass
{
    /// <summary>Asks before repair items are used up, unless the player does not want to be asked.</summary>
    /// <param name="isOver">The repair may end by itself meanwhile.</param>
    public static void showFinishRepair(int needNum, ConfirmWin.ConfirmClick callBack, Func<bool> isOver)
    {
        if (needNum == 0)
        {
            callBack(null);
            return;
        }

        confirmWin(Inter(Say.AskUseRepairKits, needNum), "@Repair", callBack, $"{PrefsName.IsNoTipUseRepairItem_}{Common.userId}")
            ?.IsMoot = isOver;
    }
}
