/*
 * Watches that the player's choices last, mostly by comparing the present state with the one
 * remembered from the call before. Such a check copies its field, overwrites it at once and only
 * then decides whether to complain, so a second call without a change in between finds nothing.
 * Changes that the player asked for are excused through HasAsked, which searches the recent steps
 * in lately. The comparison with lastMe keeps one player's or one world's memory from being held
 * against another.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What the player has chosen holds until he chooses anew.</summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Player 0 stands for no memory yet, so the first call for a player with another id has
    /// nothing to compare.
    /// </summary>
    private (long Player, HashSet<long> Ships) defence = (0, []);

    /// <summary>
    /// Names of the locked lines at the last call; a name contains skill, strength, owner and
    /// player.
    /// </summary>
    private HashSet<string> locked = [];

    private bool wasNewcomer;

    [Complaint("My ship has left the city's defence, and I did not take it out")]
    private IEnumerable<string> The_defence_keeps_its_ships(Player me)
    {
        var (hangar, before) = (me.Get<Hangar>(), defence);
        // Stored before the early return, or a ship that the player took out himself would be
        // reported at the next call. From {4, 7} to {4}, ship 7 is reported only if it still
        // exists and still has a captain.
        defence = (me.Id, [.. hangar.Defence.Captains.Select(hangar.FindCaptain).OfType<Captain>().Select(captain => captain.ShipId)]);
        return before.Player != me.Id || HasAsked<send_set_city_def>(me) || HasAsked<send_hero_out_rig>(me)
            ? []
            : before.Ships.Except(defence.Ships).Where(id => hangar.FindShip(id) is { } ship && hangar.CaptainOf(ship) is not null)
                .Select(id => $"Ship {id} has a captain, and no place any more");
    }

    [Complaint("My strongest ships could go out, and others are in the fleet beside the city")]
    private static IEnumerable<string> The_guard_has_the_strongest_ships(Player me)
    {
        // Only guard fleets that are free are judged, since one that is under way can't be
        // regrouped to match. The order of captains doesn't matter, and a surplus captain alone is
        // no complaint.
        var hangar = me.Get<Hangar>();
        var best = Fleets.Strongest(me, hangar.IsReady).Captains;
        return from guard in hangar.Fleets
               where guard is { IsGuard: true, CaptainState: HeroState.Free }
               from captain in best.Except(guard.Captains)
               select $"Captain {captain} is not in fleet {guard.Id}";
    }

    [Complaint("I had locked this line, and it has changed")]
    private IEnumerable<string> Locked_lines_stay(Player me)
    {
        var (hangar, before) = (me.Get<Hangar>(), locked);
        var lines = hangar.Captains.SelectMany(captain => captain.Lines.Select(line => (Owner: $"captain {captain.Id}", Line: line)))
            .Concat(hangar.Cores.SelectMany(core => core.Lines.Select(line => (Owner: $"core {core.Id}", Line: line))))
            .Select(entry => (entry.Line.IsLocked, Name: $"{entry.Line.Skill} at {entry.Line.Strength} of {entry.Owner} of {me.Id}"))
            .ToList();
        // Only locked lines are remembered, but they are sought among all lines afterwards, so
        // merely losing the lock is no complaint. If a strength goes from 5 to 6, the old name is
        // gone and is reported.
        locked = [.. lines.Where(line => line.IsLocked).Select(line => line.Name)];
        return HasAsked<send_lock_hero_baptize>(me) || HasAsked<send_lock_baptize>(me) || HasAsked<send_hero_out>(me) || lastMe != me
            ? []
            : before.Except(lines.Select(line => line.Name)).Select(name => $"Line {name} is gone");
    }

    /// <summary>Beyond the starter system all begins with the choice of a camp, which pays a welcome once.</summary>
    [Complaint("I have left the starter system without a camp, or come back into it with one")]
    private IEnumerable<string> The_way_out_leads_through_a_camp(Player me)
    {
        // The old value must be read before the next line replaces it. Only a crossing counts:
        // outside with camp 0 gives false == false and is reported, back inside with camp 2 gives
        // true == true and is reported, outside with camp 2 is right.
        var (isSame, was) = (lastMe == me && !isArranged, wasNewcomer);
        wasNewcomer = Camps.IsNewcomer(me);
        return isSame && was != wasNewcomer && (me.Get<CampState>().Camp > 0) == wasNewcomer
            ? [$"Now in system {me.Info.my_area_id} with camp {me.Get<CampState>().Camp}"]
            : [];
    }

    /// <summary>
    /// Runs only when the same player id turns up in another world than at the last call. A star
    /// system counts as explored if its reward is taken or one of its planets has progress above 0.
    /// </summary>
    [Complaint("This galaxy is new to me, and there is nothing left to explore")]
    private IEnumerable<string> A_new_galaxy_is_unexplored(Player me) =>
        lastMe is null || lastMe.World == me.World || lastMe.Id != me.Id
            ? []
            : from area in me.World.Module<Exploration>().Handle(me, new send_get_explore_info()).area_list
              where area.is_receive || area.explore_info_list.Exists(planet => planet.now_num > 0)
              select $"Star system {area.area_id} of {me.World.Id}";

    /// <summary>
    /// Matches by the type of the request alone: an order about another ship or line excuses the
    /// change as well.
    /// </summary>
    private bool HasAsked<T>(Player me) => lately.Exists(step => step.Answer.Player == me && step.Answer.Request is T);
}
