using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Guard ships that the lord sends out. Those that support a rally fight in its battle, wherever that is, and leave the planet without
/// them meanwhile. Those on patrol (<see cref="GuardPatrols"/>) still defend it.
/// </summary>
public sealed class GuardTeams : Module
{
    public const int Directions = 4;

    private Holdings Holdings => World.Module<Holdings>();

    private PlanetArmy Army => World.Module<PlanetArmy>();

    private Rallies Rallies => World.Module<Rallies>();

    /// <summary>The league's rallies and those against it, but for one against the planet, where the ships are anyway.</summary>
    public recv_get_planet_mass_list Handle(Player player, send_get_planet_mass_list request)
    {
        var planet = Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet);
        var rallies = Rallies.Handle(player, new send_get_mass_list()).mass_list;
        return new() { mass_list = rallies.FindAll(rally => rally.id != Rallies.Against(planet)?.Id) };
    }

    public recv_join_planet_mass Handle(Player player, send_join_planet_mass request)
    {
        Features.Require(player, FunId.isOpenManorSupport);
        var planet = Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet);
        if (Rallies.Find(request.mission_id) is not { } rally || rally == Rallies.Against(planet)
            || (rally.League != planet.Holder
                && (Rallies.TargetOf(rally) is not { } target || World.Module<MapRecords>().LeagueOf(target).guild_id != planet.Holder)))
        {
            throw new Refusal(Say.RallyGone);
        }

        SendOut(planet, request.user_rig_id_list, new() { RallyId = rally.Id }, Say.SupportsRallyAlready);
        return new();
    }

    public recv_start_planet_patrol Handle(Player player, send_start_planet_patrol request)
    {
        Features.Require(player, FunId.isOpenManorPatrol);
        var planet = Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet);
        var direction = request.direction is >= 1 and <= Directions ? request.direction : throw new Refusal(Say.WrongInput);
        SendOut(planet, request.user_rig_id_list, new() { Direction = direction }, Say.PatrolDirectionTaken);
        return new();
    }

    public recv_stop_planet_patrol Handle(Player player, send_stop_planet_patrol request)
    {
        var planet = Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet);
        if (planet.Teams.RemoveAll(team => team.Id == request.missionid && team.Direction > 0) == 0)
        {
            throw new Refusal(Say.TargetGone);
        }

        Army.BeginRepairs(planet);
        return new();
    }

    /// <summary>The team that a guard ship is out with; null while it is at home.</summary>
    internal GuardTeam? TeamOf(HoldingState state, Ship ship) => state.Teams.Find(team => team.Ships.Contains(ship.Id) && IsOut(team));

    /// <summary>Its supporters join its battle, or go home if there is none.</summary>
    internal void OnRallyOver(Rally rally, long battleId)
    {
        foreach (var (planet, team) in All(team => team.RallyId == rally.Id))
        {
            var ships = GuardShips.LineUp(planet, ship => team.Ships.Contains(ship.Id));
            var fleet = new FightFleet(rally.League == planet.Holder ? Side.Attackers : Side.Defenders, ships)
            {
                Id = team.Id, Owner = World.Module<Sieges>().GuardsOwner(planet),
            };
            if (battleId > 0 && World.Module<Battles>().Join(battleId, fleet))
            {
                team.BattleId = battleId;
            }
            else
            {
                planet.Teams.Remove(team);
            }

            Army.BeginRepairs(planet);
        }
    }

    internal void OnBattleOver(long battleId, Outcome outcome)
    {
        foreach (var (planet, team) in All(team => team.BattleId == battleId))
        {
            planet.Teams.Remove(team);
            Army.Book(planet, outcome.Fleets.FirstOrDefault(fleet => fleet.Fleet.Id == team.Id));
        }
    }

    internal List<(HoldingState Planet, GuardTeam Team)> All(Func<GuardTeam, bool> isMeant) =>
        [.. World.Get<HoldingBook>().States.Values.SelectMany(state => state.Teams.Where(isMeant), (state, team) => (state, team))];

    /// <summary>Whether a team still has something to do. A save may have lost its rally or battle.</summary>
    private bool IsOut(GuardTeam team) =>
        team.Direction > 0 || Rallies.Find(team.RallyId) is not null || World.Module<Battles>().Find(team.BattleId) is not null;

    /// <param name="twice">The refusal if another team does the same.</param>
    private void SendOut(HoldingState planet, List<long> ships, GuardTeam team, int twice)
    {
        var refusal = ships.Count is < 1 or > Fleet.Size || ships.Distinct().Count() < ships.Count ? Say.WrongInput
            : ships.ConvertAll(id => Army.RequireIdle(planet, id)).TrueForAll(ship => ship.IsWreck) ? Say.ShipWrecked
            : planet.Teams.Exists(other => (other.RallyId, other.Direction) == (team.RallyId, team.Direction)) ? twice
            : 0;
        team.Ships = refusal == 0 ? [.. ships] : throw new Refusal(refusal);
        team.Id = World.Module<StarSystems>().NewId();
        planet.Teams.Add(team);
        Army.Changed(planet);
    }
}

public sealed class GuardTeam
{
    /// <summary>A patrol has the same id on the map.</summary>
    public long Id { get; set; }

    public List<long> Ships { get; set; } = [];

    /// <summary>Where a patrol flies: 1 north, 2 east, 3 south, 4 west. 0 for a team that joins a rally.</summary>
    public sbyte Direction { get; set; }

    public long RallyId { get; set; }

    /// <summary>That of the rally, once it has begun.</summary>
    public long BattleId { get; set; }
}
