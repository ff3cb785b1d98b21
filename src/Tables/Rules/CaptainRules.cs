namespace Voidrim.Tables;

/// <summary>What client and server both know of captains.</summary>
public static class CaptainRules
{
    /// <summary>
    /// Ranks. Rare captains get a card and can be retrained, outstanding ones are not sent away unasked, legendary ones keep their names.
    /// </summary>
    public const int Rare = 3, Outstanding = 4, Legendary = 6;

    public const int MostLines = 4;
    public const int LongestName = 20;
    public const int FullFriendship = 100;

    /// <summary>How many lines retraining gives a captain of a rank.</summary>
    public static int LinesOf(int rank) => rank < Rare ? 0 : Math.Min(MostLines, rank - 1);
}
