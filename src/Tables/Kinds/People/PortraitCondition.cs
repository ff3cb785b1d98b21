/*
 * Sorts portraits by what unlocks them; the numbers start at 1, so a default sbyte of 0 matches
 * none.
 */
namespace Voidrim.Tables;

/// <summary>What unlocks a player's portrait.</summary>
public static class PortraitCondition
{
    public const sbyte Given = 1;
    public const sbyte Captain = 2;
    public const sbyte Event = 3;
    public const sbyte Vip = 4;
    public const sbyte Building = 5;
}
