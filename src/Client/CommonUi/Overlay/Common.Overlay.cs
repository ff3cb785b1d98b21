namespace Voidrim.Client;

/// <summary>What the overlay does when the player is back in the city or on the map.</summary>
public static partial class Common
{
    /// <summary>The player has just logged in: the overlay asks for all that it shows.</summary>
    public static bool isInitSysWin = true;

    /// <summary>The feature that has opened and is to be introduced; 0 for none.</summary>
    public static int newUnlockFunId;

    /// <summary>A battle was lost: the ways to a stronger fleet are shown.</summary>
    public static bool isTipStronger;
}
