using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>What each level of a battle pass brings, on the free line and on the paid one.</summary>
internal static class PassRewards
{
    public const int TopLevel = 100;

    private static readonly Dictionary<int, int> TopShips = new() { [1] = 1071, [2] = 3071, [3] = 5041 };
    private static readonly Drop[] Small = [Item(54, 1), Item(200, 2), Item(57, 1), Item(13, 2), Item(51, 1), Item(21, 2)];
    private static readonly Drop[] Large = [Item(54, 3), Item(201, 1), Item(57, 3), Material(101, 3), Item(51, 3), Material(102, 3)];

    public static Drop[] Of(int pass, int level, bool isHonor) => (level, isHonor) switch
    {
        (TopLevel, false) => [Item(65, 1)],
        (TopLevel, true) => [Rig(TopShips[pass]), Crystals(300)],
        (_, false) => [level % 10 == 0 ? Crystals(30) : Small[(level + pass) % Small.Length]],
        _ when level % 10 == 0 => [Crystals(80), Material(121, 3)],
        _ when level % 5 == 0 => [Item(23, 1), Item(61, 2)],
        _ => [Large[(level + pass) % Large.Length]],
    };
}
