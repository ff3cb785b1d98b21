namespace Voidrim.Client;

/// <summary>Colouring texts by rank or value.</summary>
public static partial class IncClass
{
    private const string EndOfColour = "[-]";

    /// <summary>A name in the colour of its quality.</summary>
    public static string rankColor(string __str, int __rank) => __rank switch
    {
        2 => "[2CFF72]",
        3 => "[5FC3F8]",
        4 => "[E452FF]",
        5 => "[FFD33C]",
        6 => "[FF9F15]",
        _ => "[C4C4C4]",
    } + __str + EndOfColour;

    /// <summary>The share of the most that can be had from which a value shines golden.</summary>
    internal const float Outstanding = 0.75f;

    /// <summary>A value in a colour that tells how near it is to the most that can be had.</summary>
    public static string getAttribRankColor(string __str, float __now, float __max) => (__now / __max) switch
    {
        >= Outstanding => "[FFD33C]",
        >= 0.5f => "[E452FF]",
        >= 0.25f => "[5FC3F8]",
        _ => "[2CFF72]",
    } + __str + EndOfColour;
}
