namespace Voidrim.Tables;

/// <summary>What tasks ask for, as far as rules read it: the column Task_SortId.</summary>
public static class TaskSort
{
    public const short RaiseBuilding = 1;

    /// <summary>Win against any thing of a kind.</summary>
    public const short Win = 2;

    /// <summary>Win against a certain one.</summary>
    public const short Defeat = 3;

    public const short Gather = 4;
    public const short Talk = 5;
    public const short DrawCards = 6;
    public const short BuildShip = 7;
    public const short UseItem = 8;
    public const short Explore = 9;

    /// <summary>So many levels of equipment.</summary>
    public const short RaiseEquipment = 10;

    /// <summary>A ship of a type to so many stars; without a type, so many stars on any.</summary>
    public const short RaiseShip = 11;

    public const short PlaceTower = 12;
    public const short Harvest = 13;
    public const short RaiseScience = 14;
    public const short RepairShip = 16;
    public const short FreeTown = 18;
    public const short WinRaid = 20;
    public const short Recruit = 21;

    /// <summary>Win battles of a <see cref="ServerBattleType"/>.</summary>
    public const short WinBattle = 19;

    /// <summary>Win a level of the story, in its normal or its elite form.</summary>
    public const short WinStory = 23, WinEliteStory = 25;

    /// <summary>Claim tasks of a <see cref="TaskType"/>.</summary>
    public const short ClaimTask = 38;

    /// <summary>Equipment of a type to a level.</summary>
    public const short RaiseEquipmentOfType = 29;

    /// <summary>Use any item of an <see cref="ItemSort"/>.</summary>
    public const short UseItemOfSort = 30;

    public const short Trade = 39;
    public const short Donate = 41;
    public const short Name = 43;
    public const short BuySupplies = 44;
    public const short HelpLeague = 51;
    public const short FightInArena = 54;

    /// <summary>Have so many captains who command a ship.</summary>
    public const short Crew = 56;

    public const short RaiseCore = 60;

    /// <summary>Of the camps' events: work at a fortress, and the hunt for a commander.</summary>
    public const short FortressWork = 104, Hunt = 105;
}
