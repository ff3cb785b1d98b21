namespace Voidrim.Tables;

/// <summary>Ways to draw supplies.</summary>
public static class SupplyDraw
{
    public const sbyte Free = 1;
    public const sbyte Paid = 2;
    public const sbyte GiftBox = 3;

    /// <summary>Paid draws come one by one or so many at once.</summary>
    public const int Many = 10;
}
