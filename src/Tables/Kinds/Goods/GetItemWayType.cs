namespace Voidrim.Tables;

/// <summary>
/// Why a player's goods change: the rows of <see cref="log_type_config"/> that rules know. For some, clients show no gain.
/// </summary>
public static class GetItemWayType
{
    public const int None = 0;
    public const int Battle = 1;
    public const int Activity_Rec_Day = 2;

    /// <summary>Supply draws.</summary>
    public const int Card = 5;
    public const int UseItem = 7;
    public const int Activity_Pay = 8;

    /// <summary>What buildings yield.</summary>
    public const int BuildRes = 13;

    /// <summary>Dismantling ships.</summary>
    public const int Decompose = 14;
    public const int Make = 15;
    public const int Repair = 16;
    public const int Task = 19;

    /// <summary>Captains who look for work.</summary>
    public const int BarRefresh = 29;

    /// <summary>The merchant's cargo.</summary>
    public const int AutoShop = 73;
}
