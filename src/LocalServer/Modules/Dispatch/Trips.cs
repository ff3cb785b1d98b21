using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A journey as it would be flown and paid.</summary>
/// <param name="Start">The fleet's thing on the map, or the city for a new fleet.</param>
internal sealed record Trip(Fleet Fleet, MapThing Start, Journey Journey, item_config? Booster, int Seconds, int Particles,
    List<(HoldingState Gate, int Money)> Tolls)
{
    public int Money => Tolls.Sum(toll => toll.Money);

    public bool LeavesCity => Start.Sort == MapItemSort.City;
}

/// <summary>
/// Plans, prices and starts the journeys that players order. An order names a fleet that is out, or the captains of a new one.
/// </summary>
public sealed class Trips : Module
{
    /// <summary>Map units that a ship flies on one particle.</summary>
    private const float UnitsPerParticle = 400;

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    /// <summary>Each fleet that the dock allows may be a full one.</summary>
    internal static int MostCaptainsOut(Player player) => Fleets.MostOut(player) * Fleet.Size;

    internal static int CaptainsOut(Player player) =>
        player.Get<Hangar>().Fleets.Where(fleet => fleet.CaptainState != HeroState.Free).Sum(fleet => fleet.Captains.Count);

    /// <summary>It has a ship that is no wreck, and none in the dock.</summary>
    internal static MapThing Fit(Player player, MapThing thing)
    {
        var fleet = player.Get<Hangar>().FindFleet(thing.Id) ?? throw new Refusal(Say.TargetGone);
        var ships = Fleets.LineUp(player, fleet, withWrecks: true);
        return fleet is { Captains: [], Load: not null } ? throw new Refusal(Say.LoneTrader)
            : ships.Exists(one => one.Ship.RepairEnds > 0) ? throw new Refusal(Say.ShipInDock)
            : ships.Exists(one => !one.Ship.IsWreck) ? thing : throw new Refusal(Say.ShipWrecked);
    }

    /// <summary>A fleet on the map that can take orders, or a refusal.</summary>
    internal MapThing FleetOut(Player player, long id)
    {
        var fleet = World.Module<FleetFinder>().OnMap(player, id) ?? throw new Refusal(Say.TargetGone);
        return fleet.BattleId == 0 ? fleet : throw new Refusal(Say.NotDuringBattle);
    }

    /// <summary>Completes a journey by the road and the booster of an order. Nothing else changes.</summary>
    /// <param name="freighter">A trading ship without an escort, in place of the order's captains.</param>
    internal Trip Plan(Player player, proto_team_atk order, Journey journey, Fleet? freighter = null)
    {
        var start = order.team_id == 0
            ? Systems.CityOf(player) ?? throw new Refusal(Say.NotPossibleNow)
            : Fit(player, FleetOut(player, order.team_id));
        var fleet = freighter ?? (order.team_id == 0
            ? Fleets.Pick(player, order.hero_id_list, order.formation_id)
            : player.Get<Hangar>().FindFleet(start.Id)!);
        Fleets.CheckLeave(player, fleet.Captains);
        var booster = order.item_id == 0 ? null
            : item_config.Find(order.item_id) is { Item_Sort_Id: ItemSort.AddMoveSpeed } item ? item
            : throw new Refusal(Say.WrongInput);
        journey.Road = RoadOf(player, order, start.Area, journey);
        journey.Boost = (booster?.Num ?? 0) / 100f;
        var (distance, seconds) = Marches.Measure(player, fleet, start.Area, Marches.PlaceOf(start), journey);

        // A fleet that is out has fuel for its own star system: dragged over the map, it shows no price.
        var (ships, burnsFuel) = (Math.Max(1, fleet.Captains.Count), order.team_id == 0 || journey.Road.Count > 0);
        var particles = burnsFuel ? ships * Math.Max(1, (int)MathF.Ceiling(distance / UnitsPerParticle)) : 0;
        return new(fleet, start, journey, booster, seconds, particles,
            World.Module<Incomes>().TollsOf(player, ships, start.Area, journey.Road));
    }

    /// <summary>Pays for a trip and sends the fleet. Nothing may be refused after this.</summary>
    internal void Begin(Player player, Trip trip)
    {
        var wasHome = trip.LeavesCity || trip.Fleet.CaptainState == HeroState.Free;
        if (wasHome && CaptainsOut(player) + trip.Fleet.Captains.Count > MostCaptainsOut(player))
        {
            throw new Refusal(Say.TooManyCaptainsOut);
        }

        // Nobody simulates what commanders earn, so they spend nothing.
        if (!player.IsCommander)
        {
            player.PayResources(trip.Money, 0, trip.Particles);
            if (trip.Booster is { } booster)
            {
                player.Pay(GoodsSort.Item, booster.Id, 1);
            }
        }

        trip.Tolls.ForEach(toll => toll.Gate.Tolls += toll.Money);
        var thing = trip.LeavesCity ? Marches.ThingOf(player, World.Module<Fleets>().SendOut(player, trip.Fleet), trip.Start) : trip.Start;
        Marches.SetOut(thing, trip.Journey);
    }

    /// <summary>Refuses to send a fleet into or out of the safe systems, or exile.</summary>
    internal static void CheckBorder(int from, int to)
    {
        var (here, there) = (map_area_config.GetObj(from), map_area_config.GetObj(to));
        if (here.IsSafe != there.IsSafe || here.IsExile != there.IsExile)
        {
            throw new Refusal(here.IsSafe != there.IsSafe ? Say.NoAttackAcrossSafeBorder : Say.ExileBorder);
        }
    }

    /// <summary>
    /// Explorers, and who fetches a treasure, may cross the border of the safe systems; traders and escorts pass closed stargates.
    /// </summary>
    private static List<int> RoadOf(Player player, proto_team_atk order, int from, Journey journey)
    {
        bool MayPass(planet_line_config route) =>
            journey.Mission is MissionType.Battle_Cargo or MissionType.Esc_StarGate || Roads.IsOpenTo(player, route);
        var to = journey.Area;
        if (journey is not ({ TargetSort: MapItemSort.SmallPlanet } or { TreasureId: > 0 }))
        {
            // The city counts too, or explorers who are across could be sent on to fight for one that nobody can strike back at.
            CheckBorder(from, to);
            CheckBorder(player.Info.my_area_id, to);
        }

        var road = order.to_map_area_id_list.Count > 0
            ? [.. order.to_map_area_id_list]
            : Roads.Find(from, to, MayPass) ?? Roads.Find(from, to);
        return road is null || !Roads.Leads(from, road, to) ? throw new Refusal(Say.OutOfReach)
            : road.Prepend(from).Zip(road, planet_line_config.Between).All(route => MayPass(route!)) ? road
            : throw new Refusal(Say.GateOnRouteClosed);
    }
}
