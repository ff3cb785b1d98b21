using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Now and then the nearest commander follows a player to a field and takes a free slot. Outside the safe systems every second one
/// comes for an established player's own slot.
/// </summary>
public sealed class Prospectors : Module
{
    private const int SecondsToNotice = 5, SecondsBetweenVisits = 20 * Calendar.Minute;

    /// <summary>A player's fleet has begun to gather.</summary>
    internal void Notice(Player player, FleetAction work)
    {
        if (!player.IsCommander && player.Get<ProspectorState>().Next <= Clock.Now)
        {
            World.Plan(Clock.Now + SecondsToNotice, new ProspectorIsDue(work.Fleet.Id));
        }
    }

    internal void OnTime(ProspectorIsDue timer)
    {
        if (World.Module<FleetActions>().Find(timer.FleetId) is not { } work)
        {
            return;
        }

        var player = World.Find(work.Fleet.OwnerId)!;
        var field = World.Module<StarSystems>().Find(work.Area, work.TargetId, work.TargetSort)!;
        var state = player.Get<ProspectorState>();
        var neighbours = World.Module<Commanders>().In(work.Area).Where(commander => commander.Get<Hangar>().Fleets.Count == 0)
            .OrderBy(commander => Vector2.Distance(new(commander.Info.my_x, commander.Info.my_y), new(field.X, field.Y))).ToList();
        var isGreedy = state.Visits % 2 == 1 && Raiders.IsEstablished(player) && !map_area_config.GetObj(work.Area).IsSafe;
        var power = World.Module<MapRecords>().PowerOf(work.Fleet);
        var rivals = neighbours.Where(
            commander => Fleets.PowerOf(commander, Raiders.FleetOf(commander)) <= power * Raiders.MostOdds);
        if ((isGreedy && SendFirst(rivals, field, work.Slot))
            || (World.Module<Mines>().FreeSlot(field) is { } free && SendFirst(neighbours, field, free)))
        {
            state.Visits += 1;
            state.Next = Clock.Now + SecondsBetweenVisits;
        }
    }

    /// <returns>False if all are refused.</returns>
    private bool SendFirst(IEnumerable<Player> commanders, MapThing field, int slot) => commanders.Any(commander => World.Try(() =>
    {
        var order = Outings.OrderOf(Raiders.FleetOf(commander), field);
        order.one3 = slot;
        World.Module<MarchOrders>().Handle(commander, new send_team_atk_map_goods { atk_info = order });
    }));
}

[Saved("prospectors")]
public sealed class ProspectorState
{
    public int Visits { get; set; }

    /// <summary>The time before which no rival comes.</summary>
    public int Next { get; set; }
}

[Saved("prospector-is-due")]
internal sealed record ProspectorIsDue(long FleetId);
