using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A portal joins a place in the planet's system with one where the lord has stationed a fleet. For some hours the league's fleets that
/// are sent to one end come out at the other, and wait there.
/// </summary>
public sealed class Portals : Module
{
    private StarSystems Systems => World.Module<StarSystems>();

    public recv_get_planet_team_list Handle(Player player, send_get_planet_team_list request) =>
        new() { team_list = World.Module<Dispatch>().Handle(player, new send_get_team_list()).team_list };

    /// <summary>Completes the near end and puts the far one on the map, or refuses.</summary>
    internal void Open(Player lord, MapThing near, long fleetId)
    {
        var fleet = World.Module<FleetFinder>().OnMap(lord, fleetId) is { Fleet.State: ArmyState.Stand } thing
            ? thing : throw new Refusal(Say.FleetNotStationed);
        Trips.CheckBorder(near.Area, fleet.Area);
        var place = new SystemMaker(World, fleet.Area, Systems.Of(fleet.Area), Systems.NewId)
            .FindPlace(new(fleet.X, fleet.Y), new(400));
        var far = new MapThing
        {
            Id = Systems.NewId(), ResId = near.ResId, Sort = near.Sort, Level = near.Level,
            Area = fleet.Area, X = (int)place.X, Y = (int)place.Y,
        };
        near.Id = Systems.NewId();
        foreach (var end in (MapThing[])[near, far])
        {
            end.Until = Clock.Now + planet_build_config.GetList().First(row => row.Map_Res_Id == near.ResId).ContinueTime;
            end.LeagueId = World.Module<Leagues>().Require(lord).Id;
            end.PortalEnds = [PlaceOf(near), PlaceOf(far)];
        }

        World.Module<Works>().ShowAndWait(far);
    }

    /// <returns>False if the thing is no portal.</returns>
    internal bool Pass(MapThing fleet, MapThing portal)
    {
        if (OtherEnd(portal) is not { } exit)
        {
            return false;
        }

        // Each fleet has a place of its own round the exit.
        var (sin, cos) = MathF.SinCos(fleet.Id * MapBattles.RadiansApart);
        Systems.Transfer(fleet, exit.Area);
        fleet.Way = null;
        fleet.X = exit.X + (int)(cos * MapBattles.StandOff);
        fleet.Y = exit.Y + (int)(sin * MapBattles.StandOff);
        World.Module<Marches>().Halt(fleet);
        return true;
    }

    internal MapThing? OtherEnd(MapThing thing) =>
        thing.Sort == MapItemSort.ManorPortal && thing.PortalEnds.Find(end => end.Id != thing.Id) is { } other
            ? Systems.Find(other.Area, other.Id, MapItemSort.ManorPortal) : null;

    private static PortalEnd PlaceOf(MapThing end) => new(end.Id, end.Area, end.X, end.Y);
}
