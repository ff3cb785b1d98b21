namespace Voidrim.Client;

/// <summary>What holds for several kinds of battles. The rows of <see cref="BattleKind"/> say for which.</summary>
[Flags]
internal enum BattleTrait
{
    /// <summary>The fleet flies over the map even if its target is no thing there.</summary>
    FliesOverMap = 1 << 0,

    /// <summary>It flies to a point of the map.</summary>
    GoesToPoint = 1 << 1,

    /// <summary>It gathers with others of the league.</summary>
    IsRally = 1 << 2,

    /// <summary>It may go to a planet or a stargate by itself.</summary>
    NeedsNoRally = 1 << 3,

    /// <summary>It passes stargates that are closed to attackers.</summary>
    PassesAnyGate = 1 << 4,

    /// <summary>It flies neither into exile nor out of it.</summary>
    KeepsToItsSide = 1 << 5,

    /// <summary>The server is asked whether the target can be attacked before ships are chosen.</summary>
    AsksAboutTarget = 1 << 6,

    /// <summary>Such a kind is called "Treasure" or "Event", which does not say what the button does.</summary>
    IsNamedAfterTarget = 1 << 7,

    /// <summary>The battle begins as soon as the fleet is chosen.</summary>
    FightsAtOnce = 1 << 8,

    /// <summary>Fleets that stand on the map cannot take part.</summary>
    LeavesFromHome = 1 << 9,

    /// <summary>The captains are away although the fleet does not fly over the map.</summary>
    CountsCaptains = 1 << 10,

    /// <summary>Any number of captains may be out.</summary>
    TakesAnyNumber = 1 << 11,

    /// <summary>Ships take part as if they were whole and at home.</summary>
    TakesAnyShip = 1 << 12,

    /// <summary>Ships that can leave fight as if they were whole. Wrecks and ships in the dock stay behind.</summary>
    MendsShips = 1 << 13,

    NeedsFiveShips = 1 << 14,

    /// <summary>The target says how much power it takes.</summary>
    NeedsPower = 1 << 15,

    /// <summary>Players of a room fight it together, and talk in it.</summary>
    IsOfRoom = 1 << 16,

    /// <summary>Who loses it is not told how to grow stronger.</summary>
    MayBeLost = 1 << 17,
}
