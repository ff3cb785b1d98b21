namespace Voidrim.Tables;

/// <summary>What can be put together out of other goods.</summary>
public static class Recipe
{
    public const int Detector = 1;
}
