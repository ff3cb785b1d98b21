namespace Voidrim.Tables;

/// <summary>Why a player complains about another.</summary>
public static class ComplaintReason
{
    /// <summary>It has words of its own.</summary>
    public const int Other = 4;
}
