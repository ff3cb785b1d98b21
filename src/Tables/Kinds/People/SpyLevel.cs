namespace Voidrim.Tables;

/// <summary>What spies have found out about a city; each level tells what those below it do.</summary>
public static class SpyLevel
{
    public const int Stores = 1;
    public const int Towers = 2;
    public const int Ships = 3;
}
