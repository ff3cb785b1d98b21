/*
 * Numbers the kinds of star systems from 0, so an int left at its default reads as NewGuide and
 * not as no kind.
 */
namespace Voidrim.Tables;

/// <summary>Kinds of star systems.</summary>
public static class AreaSort
{
    public const int NewGuide = 0;
    public const int Camp = 1;
    public const int Fight = 2;
    public const int Danger = 3;
    public const int Exile = 4;
    public const int Safe = 5;
}
