namespace Voidrim.Tables;

/// <summary>The trees of sciences, as requests number them.</summary>
public static class ScienceType
{
    public const sbyte Civilization = 1;
    public const sbyte Battle = 2;
}
