/*
 * Shows a planet's lord its guard ships, lets him raise and repair them, and carries battle damage
 * over to them. A ship is under repair while its RepairEnds is above 0: Repair takes the payment,
 * sets that time and plans a GuardRepaired timer, and OnTime ends the repair. Repairs start by the
 * lord's order or through BeginRepairs, which Book calls once it has applied a battle's outcome.
 * These paths end in Changed, which sends the lord the full list and tells Holdings.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A planet's guard ships as its lord sees them. They keep their damage, and he pays for repairs with his own metal. Where no player is
/// lord of a planet, and at stargates, they mend by themselves.
/// </summary>
public sealed class PlanetArmy : Module
{
    private Holdings Holdings => World.Module<Holdings>();

    private GuardTeams Teams => World.Module<GuardTeams>();

    public override void Start()
    {
        // A ship under repair without a timer would stay busy, since only OnTime ends repairs
        // here, so each gets one unless it exists.
        foreach (var state in World.Get<HoldingBook>().States.Values)
        {
            state.Guards.FindAll(ship => ship.RepairEnds > 0)
                .ForEach(ship => World.PlanIfMissing(ship.RepairEnds, new GuardRepaired(state.Id, ship.Id)));
        }
    }

    public recv_get_planet_army Handle(Player player, send_get_planet_army request)
    {
        var planet = Holdings.RequireLord(player, request.map_goods_id, MapItemSort.Planet);
        return new()
        {
            rig_list = RecordsOf(planet), limit_rig_rank = (sbyte)World.Module<GuardShips>().MostRankAt(planet),
            is_auto_repair = planet.RepairsAtOnce,
        };
    }

    public recv_planet_up_army Handle(Player player, send_planet_up_army request)
    {
        var planet = Holdings.RequireLord(player, request.map_goods_id, MapItemSort.Planet);
        RequireIdle(planet, request.id);
        World.Module<GuardShips>().Raise(planet, request.id);
        Changed(planet);
        return new();
    }

    public recv_repair_planet_rig Handle(Player player, send_repair_planet_rig request)
    {
        var planet = Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet);
        var ship = RequireIdle(planet, request.id);
        // The refusal for an undamaged ship is thrown while the arguments are evaluated, before
        // Repair takes any metal.
        Repair(planet, ship.Damage > 0 ? ship : throw new Refusal(Say.GuardShipWhole), player);
        Changed(planet);
        return new();
    }

    public recv_set_planet_auto_repair Handle(Player player, send_set_planet_auto_repair request)
    {
        var planet = Holdings.RequireLord(player, request.map_goods_id, MapItemSort.Planet);
        planet.RepairsAtOnce = request.is_auto_repair;
        // Switching it on starts repairs at once; switching it off leaves those under way running,
        // as nothing here cancels them.
        BeginRepairs(planet);
        return new();
    }

    /// <summary>A ship that is at home, whole or not, while no battle is fought there; or a refusal.</summary>
    internal Ship RequireIdle(HoldingState planet, long id) =>
        planet.Guards.Find(guard => guard.Id == id) is not { } ship ? throw new Refusal(Say.TargetGone)
        : World.Module<Sieges>().Running(planet) is not null ? throw new Refusal(Say.NotDuringBattle)
        : ship.RepairEnds > 0 || Teams.TeamOf(planet, ship) is not null ? throw new Refusal(Say.GuardShipBusy)
        : ship;

    /// <summary>Leaves guard ships as a battle has.</summary>
    internal void Book(HoldingState state, FleetOutcome? fleet)
    {
        foreach (var tally in fleet?.Ships ?? [])
        {
            state.Guards.Find(ship => ship.Id == tally.Ship.ArmyId)?.SetHull(tally.Hull, tally.Ship.Stats.Hull);
        }

        // Comes before BeginRepairs, which skips ships that are in a team. TrueForAll also holds
        // for an empty team, so that goes too, while a team with an id missing from Guards stays.
        state.Teams.RemoveAll(team =>
            team.Direction > 0 && team.Ships.TrueForAll(id => state.Guards.Exists(ship => ship.Id == id && ship.IsWreck)));
        BeginRepairs(state);
    }

    /// <summary>Begins the repairs that need no order, as far as the lord's metal goes.</summary>
    internal void BeginRepairs(HoldingState state)
    {
        // At a gate, without a lord or under a commander there is no payer: repairs are then free
        // and start whatever RepairsAtOnce says.
        var lord = !state.IsGate && Holdings.LordOf(state) is { IsCommander: false } player ? player : null;
        if ((lord is null || state.RepairsAtOnce) && World.Module<Sieges>().Running(state) is null)
        {
            state.Guards.FindAll(ship => ship is { Damage: > 0, RepairEnds: 0 } && Teams.TeamOf(state, ship) is null)
                .ForEach(ship => World.Try(() => Repair(state, ship, lord)));
        }

        Changed(state);
    }

    /// <summary>The client sums the ships, so it always gets all of them.</summary>
    internal void Changed(HoldingState state)
    {
        // Only the lord gets the list, and only while he is among the viewers; for a gate nobody
        // does.
        foreach (var viewer in Holdings.ViewersOf(state).Where(viewer => !state.IsGate && viewer == Holdings.LordOf(state)))
        {
            viewer.Push(new recv_ref_planet_army { rig_list = RecordsOf(state) });
        }

        Holdings.Changed(state);
    }

    private void Repair(HoldingState state, Ship ship, Player? payer)
    {
        // Payment comes first: if it throws, the ship has neither an end time nor a timer and
        // still counts as idle.
        payer?.PayResources(0, ship.RepairMetal, 0);
        ship.RepairEnds = Clock.Now + ship.RepairSeconds();
        World.Plan(ship.RepairEnds, new GuardRepaired(state.Id, ship.Id));
    }

    private List<proto_rig_info> RecordsOf(HoldingState planet) => planet.Guards.ConvertAll(ship =>
    {
        var (record, team) = (GuardShips.RecordOf(ship), Teams.TeamOf(planet, ship));
        record.repair_info = new()
        {
            rig_need_time = ship.RepairSeconds(), need_metal = ship.RepairMetal,
            is_repair = ship.RepairEnds > 0, rig_time = Math.Max(0, ship.RepairEnds - Clock.Now),
        };
        // A team with Direction above 0 reads as ManorPatrol even if its BattleId is set; BattleId
        // decides only for the others.
        record.rig_planet_info = team is null ? new() : new()
        {
            team_id = team.Id, team_tid = team.RallyId, team_direction = team.Direction,
            team_state = team.Direction > 0 ? ArmyState.ManorPatrol : team.BattleId > 0 ? ArmyState.Battle : ArmyState.ManorSupport,
        };
        return record;
    });

    private void OnTime(GuardRepaired timer)
    {
        var state = Holdings.Of(timer.Holding);
        // The ship is looked up afresh, so a timer does nothing if its ship is gone, not under
        // repair or due later.
        if (state.Guards.Find(ship => ship.Id == timer.Ship) is { RepairEnds: > 0 } ship && ship.RepairEnds <= Clock.Now)
        {
            ship.Repair();
            Changed(state);
        }
    }
}

[Saved("guard-repaired")]
internal sealed record GuardRepaired(int Holding, long Ship);
