namespace Voidrim.Tables;

/// <summary>What a fleet is doing, as the server tells it.</summary>
public static class ArmyState
{
    /// <summary>About to set out.</summary>
    public const sbyte Preparing = 1;
    public const sbyte Battle = 2;
    public const sbyte Waiting = 3;

    /// <summary>At a point of the map.</summary>
    public const sbyte Stand = 4;

    /// <summary>On its way home.</summary>
    public const sbyte Back = 5;

    /// <summary>Gathering at a resource.</summary>
    public const sbyte Mine = 6;
    public const sbyte Move = 7;

    /// <summary>Chasing another fleet.</summary>
    public const sbyte AtkArmyTeam = 8;
    public const sbyte Discover = 9;
    public const sbyte Help = 10;
    public const sbyte Convoy = 11;

    /// <summary>In a rally.</summary>
    public const sbyte Support = 12;
    public const sbyte Trading = 13;
    public const sbyte StandPlanet = 15;

    /// <summary>Waiting for a battle to begin.</summary>
    public const sbyte ReadyBattle = 16;
    public const sbyte BaseBattle = 17;

    /// <summary>On business for a planet of the league.</summary>
    public const sbyte BusinessTask = 18;
    public const sbyte BaseBattleIndex = 20;
    public const sbyte LeagueRaid = 21;
    public const sbyte LeagueBaseBattle = 22;
    public const sbyte EventTask = 23;
    public const sbyte RaidRoom = 24;
    public const sbyte Building = 25;

    /// <summary>A truce after a battle.</summary>
    public const sbyte StopBattle = 26;
    public const sbyte ManorSupport = 27;
    public const sbyte ManorPatrol = 28;
}
