using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The raid and the arena that the player is in or has chosen.</summary>
public static partial class Common
{
    /// <summary>The kind of the chosen raid.</summary>
    public static sbyte raidTypeId;

    /// <summary>The chosen raid.</summary>
    public static int raidId;

    /// <summary>Position of the chosen raid in its list.</summary>
    public static int raidIndex;

    /// <summary>The difficulty chosen for a raid.</summary>
    public static int nowCHooseRaidHard;

    /// <summary>The team raid's board, to which the player returns after a battle on it.</summary>
    public static long raidTeamToolId;

    /// <summary>The room of the team raid that the player is in; its chat reads this.</summary>
    public static long roomId;

    /// <summary>One of <see cref="ArenaMode"/>; 0 outside of the arena.</summary>
    public static sbyte battleArenaType;

    /// <summary>The division of the arena in which the player fights.</summary>
    public static sbyte battleArenaIntervalId;
}
