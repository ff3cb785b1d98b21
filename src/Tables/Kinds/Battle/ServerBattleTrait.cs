namespace Voidrim.Tables;

/// <summary>What holds for several kinds of battles. The rows of <see cref="ServerBattleTraits"/> say for which.</summary>
[Flags]
public enum ServerBattleTrait
{
    /// <summary>The sides are leagues, each with a colour and a line in the report.</summary>
    IsOfLeagues = 1 << 0,

    /// <summary>A side fights on without its main ship.</summary>
    OutlivesMainShip = 1 << 1,

    /// <summary>Players meet as equals: when time is up, nobody has won.</summary>
    IsArena = 1 << 2,

    /// <summary>The attackers plunder a city.</summary>
    IsForPlunder = 1 << 3,

    /// <summary>Each player goes by his own name, not by his league's.</summary>
    IsPersonal = 1 << 4,

    /// <summary>Beaten ships are whole again afterwards.</summary>
    LeavesShipsWhole = 1 << 5,

    /// <summary>It opens on the screens of its players, who otherwise are asked whether they want to enter.</summary>
    OpensItself = 1 << 6,

    /// <summary>The feature that opens it tells the players by itself.</summary>
    IsToldByOwner = 1 << 7,

    /// <summary>Who comes back to the game while it lasts is not called to it.</summary>
    IsLeftForGood = 1 << 8,

    /// <summary>Who fought without looking on is not told how it ended.</summary>
    EndsUntold = 1 << 9,
}
