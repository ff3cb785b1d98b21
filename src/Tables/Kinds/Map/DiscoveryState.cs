namespace Voidrim.Tables;

/// <summary>How far a player has come with exploring a star system.</summary>
public static class DiscoveryState
{
    public const sbyte Locked = 0;
    public const sbyte Open = 1;
    public const sbyte Done = 2;
}
