namespace Voidrim.Client;

/// <summary>What follows from the player's progress, and from changes of the bag.</summary>
public static partial class IncClass
{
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
    public static void refreshWinItem() => Windows.Refresh(Shown.Bag);
}
