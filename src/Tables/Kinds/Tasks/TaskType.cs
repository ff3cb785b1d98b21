namespace Voidrim.Tables;

/// <summary>Which list a task belongs to: the column Task_TypeId.</summary>
public static class TaskType
{
    public const sbyte Achieve = 1;
    public const sbyte Daily = 2;
    public const sbyte Main = 3;
    public const sbyte Interior = 4;
    public const sbyte LeagueInterior = 5;

    /// <summary>A task of the competition between leagues.</summary>
    public const sbyte League = 6;

    /// <summary>What a league's planet asks its members for.</summary>
    public const sbyte LeagueBusiness = 9;

    /// <summary>The exam of the first week.</summary>
    public const sbyte StarRoad = 10;
    public const sbyte BattlePass = 15;

    /// <summary>What a camp asks for at an event on the star map.</summary>
    public const sbyte Event = 13;

    /// <summary>Opens the science whose id it has in its last three digits.</summary>
    public const sbyte ScienceUnlock = 21;

    /// <summary>Brings experience, again and again, to the science whose id it has in its last three digits.</summary>
    public const sbyte ScienceStudy = 22;

    /// <summary>A task of the first policy; the numbers of the other two follow. The task's rank is its stage.</summary>
    public const sbyte Policy = 23;
}
