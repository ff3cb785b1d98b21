namespace Voidrim.LocalServer;

/// <summary>Why a player's things change; the client decides by it what to show.</summary>
public static class Reason
{
    /// <summary>Shown as a gain.</summary>
    public const int Reward = 2;

    /// <summary>The window that asked shows it in its own way.</summary>
    public const int Silent = 1;

    /// <summary>Bought for money.</summary>
    public const int Purchase = 8;

    /// <summary>The yield of buildings, which the player has seen flying in.</summary>
    public const int Harvest = 13;

    /// <summary>What a ship returns, which its window shows when the multiplier has been drawn.</summary>
    public const int Dismantling = 14;
}
