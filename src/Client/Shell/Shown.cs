namespace Voidrim.Client;

/// <summary>
/// What windows show of the player's world. An <see cref="IRefreshable"/> says which of these are in it, and whoever hears of a change
/// calls <see cref="Windows.Refresh"/>.
/// </summary>
[Flags]
public enum Shown
{
    /// <summary>The player's record: money, resources, levels, names, the home system.</summary>
    Values = 1,

    /// <summary>Goods in the bag.</summary>
    Bag = 1 << 1,

    /// <summary>The city's buildings, towers and modules.</summary>
    Buildings = 1 << 2,

    /// <summary>Which features are open.</summary>
    Features = 1 << 3,

    /// <summary>What waits for the player behind red points.</summary>
    RedPoints = 1 << 4,

    /// <summary>Fire power.</summary>
    Power = 1 << 5,

    /// <summary>Captains and ships: where they are, what they do, how whole they are.</summary>
    Fleets = 1 << 6,

    /// <summary>Which league the player is in, and his post there.</summary>
    League = 1 << 7,

    /// <summary>The planet that the player is lord of.</summary>
    Planet = 1 << 8,

    /// <summary>Things on the map of the star system.</summary>
    Map = 1 << 9,

    /// <summary>What is earned in the league, the arena and raids, and spent in their shops.</summary>
    Marks = 1 << 10,

    /// <summary>Points, prices and free turns of the draws.</summary>
    Draws = 1 << 11,
}
