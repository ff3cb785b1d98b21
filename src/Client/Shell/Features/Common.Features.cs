namespace Voidrim.Client;

/// <summary>What is open to the player, and what calls for attention there.</summary>
public static partial class Common
{
    public static List<Fun> funList = [];
    public static Dictionary<int, bool> unlockFun = [];
    public static List<RedTip> redTipList = [];
}
