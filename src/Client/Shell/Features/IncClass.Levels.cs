namespace Voidrim.Client;

/// <summary>What follows from the player's progress, and from changes of the bag.</summary>
public static partial class IncClass
{
    private static readonly string[] BagWindows =
    [
        WinName.BagWin, WinName.EtherGiftWin, WinName.BoxWin, WinName.WarWin, WinName.RepairWin, WinName.ChangeUserNameWin,
        WinName.CivilizationMapWin, WinName.StarExplorationWin, WinName.NpcInfoWin, WinName.FormationWin, WinName.CoreDeviceWin,
        WinName.RigFactoryWin, WinName.StrengthenWin, WinName.SpecialShopWin, WinName.ScienceCivilizedWin,
    ];

    /// <summary>Tells the platform of a level that the player has reached since the last time.</summary>
    public static void onRoleUpLv()
    {
        var preferences = Main.Instance.Stage.Preferences;
        var key = PrefsName.PreUserLv_ + Common.userId;
        if (preferences.Has(key) && getUserLv() > preferences.GetInt(key))
        {
            SdkClass.onRoleUpLv();
            Analytics.SetLevel(getUserLv());
        }

        preferences.Set(key, Math.Max(getUserLv(), preferences.GetInt(key, -1)));
    }

    /// <summary>Refreshes the windows that show what is in the bag.</summary>
    public static void refreshWinItem() => Windows.Refresh(BagWindows);
}
