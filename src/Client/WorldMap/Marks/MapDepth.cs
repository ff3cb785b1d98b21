namespace Voidrim.Client;

/// <summary>What lies over what on the map. Things of a kind share a depth, so that they are drawn together.</summary>
public static class MapDepth
{
    public const int Road = 5;

    /// <summary>Planets, suns, stargates and what leagues build.</summary>
    public const int Body = 6;

    public const int City = 7;
    public const int Thing = 8;
    public const int Fleet = 9;
    public const int Plate = 10;
    public const int Sign = 11;
    public const int Text = 12;
    public const int ActBox = 20;
}
