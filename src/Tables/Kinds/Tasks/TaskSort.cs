namespace Voidrim.Tables;

/// <summary>What tasks ask for: the column Task_SortId.</summary>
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

    /// <summary>Counts levels of equipment.</summary>
    public const short RaiseEquipment = 10;

    /// <summary>A ship of a type to so many stars; without a type, so many stars on any.</summary>
    public const short RaiseShip = 11;

    public const short PlaceTower = 12;
    public const short Harvest = 13;
    public const short RaiseScience = 14;
    public const short RepairShip = 16;
    public const short FreeTown = 18;

    /// <summary>Win battles of a <see cref="ServerBattleType"/>.</summary>
    public const short WinBattle = 19;

    public const short WinRaid = 20;
    public const short Recruit = 21;

    /// <summary>Win a level of the story, in its normal or its elite form.</summary>
    public const short WinStory = 23, WinEliteStory = 25;

    /// <summary>Equipment of a type to a level.</summary>
    public const short RaiseEquipmentOfType = 29;

    /// <summary>Use any item of an <see cref="ItemSort"/>.</summary>
    public const short UseItemOfSort = 30;

    public const short JoinEvent = 32;

    /// <summary>Claim tasks of a <see cref="TaskType"/>.</summary>
    public const short ClaimTask = 38;

    public const short Trade = 39;
    public const short Donate = 41;
    public const short Name = 43;
    public const short BuySupplies = 44;
    public const short HelpLeague = 51;
    public const short FightInArena = 54;

    /// <summary>Have so many captains who command a ship.</summary>
    public const short Crew = 56;

    public const short RaiseCore = 60;

    /// <summary>What the camps' events ask for: work at a fortress, and the hunt for a commander.</summary>
    public const short FortressWork = 104, Hunt = 105;

    // Our tables have no such tasks, but those of another back-end may: they are named after their texts and where they lead.
    public const short DestroyShip = 15;
    public const short FindCity = 17;
    public const short DefeatTarget = 22;
    public const short FindEvent = 26;
    public const short DoTimes = 27;
    public const short OwnShip = 28;
    public const short OwnScience = 31;
    public const short EarnGoods = 37;
    public const short FightForHonour = 40;
    public const short Strengthen = 42;
    public const short GatherGoods = 45;
    public const short FindPlanet = 46, FindStargate = 47;
    public const short Travel = 48;
    public const short DrawCargo = 49;
    public const short ExplorePlanet = 50;
    public const short WinRaidOfKind = 52;
    public const short GrowStronger = 53;
    public const short FindOutlaws = 55;
    public const short SpendGoods = 57;
    public const short FollowCalendar = 61;
    public const short ReachSystem = 65;
}
