using System.Collections.Immutable;

namespace Voidrim.Tables;

public sealed partial class expedition_config
{
    public static ImmutableArray<expedition_config> Towns => GetList()[..^1];

    public static expedition_config GreatBox => GetList()[^1];

    public IEnumerable<(int Sort, int Id, int Num)> Goods => NumberLists.Read(Drops, atLeast: 3).Select(entry => (entry[0], entry[1], entry[2]));
}
