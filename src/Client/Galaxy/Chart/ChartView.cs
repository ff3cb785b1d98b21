namespace Voidrim.Client;

/// <summary>What the signs on a chart tell.</summary>
public enum ChartView
{
    /// <summary>Nothing but where the player is.</summary>
    Plain,
    Bosses,
    Leagues,
    Discoveries,
}
