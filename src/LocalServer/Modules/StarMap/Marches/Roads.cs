using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Ways from one star system to another. A road lists the systems that it enters, so that within one system it is empty.</summary>
public static class Roads
{
    /// <summary>The one through the fewest stargates; null if there is none.</summary>
    /// <param name="mayPass">Which stargates it may use; without, all.</param>
    public static List<int>? Find(int from, int to, Func<planet_line_config, bool>? mayPass = null)
    {
        var roads = new Dictionary<int, List<int>> { [from] = [] };
        for (var open = new Queue<int>([from]); !roads.ContainsKey(to) && open.TryDequeue(out var area);)
        {
            foreach (var next in map_area_config.GetList()
                .Where(row => planet_line_config.Between(area, row.Id) is { } route && mayPass?.Invoke(route) is not false))
            {
                if (roads.TryAdd(next.Id, [.. roads[area], next.Id]))
                {
                    open.Enqueue(next.Id);
                }
            }
        }

        return roads.GetValueOrDefault(to);
    }

    /// <summary>The shortest that is open to a player, or else the shortest.</summary>
    public static List<int>? FindFor(Player player, int from, int to) => Find(from, to, route => IsOpenTo(player, route)) ?? Find(from, to);

    /// <summary>A closed stargate lets pass its own league, and those with which that has agreed on free passage.</summary>
    public static bool IsOpenTo(Player player, planet_line_config route)
    {
        var (gate, league) = (player.World.Module<Holdings>().Of(route.Id), player.Info.short_guild_info.guild_id);
        return !gate.IsClosed || gate.Holder == league
            || player.World.Module<Leagues>().HaveAgreed(gate.Holder, league, LeagueAgreements.FreePassage);
    }

    /// <summary>It goes from gate to gate, and through no system twice.</summary>
    public static bool Leads(int from, List<int> road, int to) => road.LastOrDefault(from) == to
        && road.Append(from).Distinct().Count() == road.Count + 1
        && road.Prepend(from).Zip(road).All(step => planet_line_config.Between(step.First, step.Second) is not null);

    /// <summary>Where in a system the stargate to its neighbour stands.</summary>
    public static Vector2 GateIn(int area, int neighbour)
    {
        var (x, y) = planet_line_config.Between(area, neighbour)!.PositionIn(area)!.Value;
        return new(x, y);
    }
}
