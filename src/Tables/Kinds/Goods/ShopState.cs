namespace Voidrim.Tables;

/// <summary>Which shop an offer of <see cref="shop_config"/> belongs to: the column State.</summary>
public static class ShopState
{
    /// <summary>Levels of the battle pass.</summary>
    public const int PassLevels = 1;
    public const int LeagueHonour = 3;

    /// <summary>Effects for a whole league, for its money.</summary>
    public const int LeagueMoney = 4;

    /// <summary>Goods that are missing for something, bought and used at once.</summary>
    public const int InPassing = 6;
    public const int DrawPoints = 10;
}

/// <summary>What kind of paid pack an offer is.</summary>
public static class PackState
{
    public const sbyte TopUp = 1;
    public const sbyte Lasting = 3;
    public const sbyte Timed = 4;
}
