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
    public const short BuildShip = 7;
    public const short UseItem = 8;
    public const short PlaceTower = 12;
    public const short Harvest = 13;
    public const short RepairShip = 16;
    public const short Recruit = 21;

    /// <summary>Use any item of an <see cref="ItemSort"/>.</summary>
    public const short UseItemOfSort = 30;

    public const short Name = 43;
    public const short BuySupplies = 44;
    public const short RaiseCore = 60;
}
