using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Why a player's things change, by what clients show of it.</summary>
public static class Reason
{
    /// <summary>Shown as a gain.</summary>
    public const int Reward = GetItemWayType.Activity_Rec_Day;

    /// <summary>The window that asked shows it in its own way.</summary>
    public const int Silent = GetItemWayType.Battle;

    /// <summary>Bought for money.</summary>
    public const int Purchase = GetItemWayType.Activity_Pay;

    /// <summary>The yield of buildings, which the player has seen flying in.</summary>
    public const int Harvest = GetItemWayType.BuildRes;

    /// <summary>What a ship returns, which its window shows when the multiplier has been drawn.</summary>
    public const int Dismantling = GetItemWayType.Decompose;
}
