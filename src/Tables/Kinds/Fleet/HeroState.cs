namespace Voidrim.Tables;

/// <summary>What keeps a captain busy. Only free captains go out with a fleet or change ships.</summary>
public static class HeroState
{
    public const sbyte Free = 0;
    public const sbyte Out = 1;
    public const sbyte BusinessTask = 6;
    public const sbyte Sneak = 7;
    public const sbyte AcorssRaidTeam = 8;
}
