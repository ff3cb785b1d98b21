namespace Voidrim.Tables;

/// <summary>Rows of <see cref="map_res_config"/> that rules know by number.</summary>
public static class MapResId
{
    /// <summary>A player who has beaten it may leave the starter system.</summary>
    public const int GateWarden = 111;

    public const int ShelteredPirates = 112;
    public const int ShelteredTraders = 113;

    /// <summary>The fields that a comet brings.</summary>
    public const int RichParticles = 2001, RichMetal = 2002;
}
