/*
 * Splits the table by row order alone: the last row stands apart.
 */
using System.Collections.Immutable;

namespace Voidrim.Tables;

public sealed partial class expedition_config
{
    public static ImmutableArray<expedition_config> Towns => GetList()[..^1];

    /// <summary>
    /// A row appended to the table would take this place.
    /// </summary>
    public static expedition_config GreatBox => GetList()[^1];
}
