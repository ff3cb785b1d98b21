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
    internal void Open(Player lord, proto_map_info near, long fleetId)
    {
        var fleet = World.Module<FleetFinder>().OnMap(lord, fleetId) is { state: ArmyState.Stand } thing
            ? thing : throw new Refusal(Say.FleetNotStationed);
        var (here, there) = (map_area_config.GetObj(near.map_area_id), map_area_config.GetObj(fleet.map_area_id));
        if (here.IsSafe != there.IsSafe || here.IsExile != there.IsExile)
        {
            throw new Refusal(here.IsSafe != there.IsSafe ? Say.NoAttackAcrossSafeBorder : Say.ExileBorder);
        }

        var place = new SystemMaker(World, fleet.map_area_id, Systems.Of(fleet.map_area_id), Systems.NewId)
            .FindPlace(new(fleet.x, fleet.y), new(400));
        var far = new proto_map_info
        {
            id = Systems.NewId(), res_id = near.res_id, sort_id = near.sort_id, lv = near.lv,
            map_area_id = fleet.map_area_id, x = (int)place.X, y = (int)place.Y,
        };
        near.id = Systems.NewId();
        foreach (var end in (proto_map_info[])[near, far])
        {
            end.last_end_time = Clock.Now + planet_build_config.GetList().First(row => row.Map_Res_Id == near.res_id).ContinueTime;
            end.short_guild_info = World.Module<Leagues>().Require(lord).Card();
            end.area_x_y_list = [PlaceOf(near), PlaceOf(far)];
        }

        World.Module<Works>().ShowAndWait(far);
    }

    /// <returns>False if the thing is no portal.</returns>
    internal bool Pass(proto_map_info fleet, proto_map_info portal)
    {
        if (OtherEnd(portal) is not { } exit)
        {
            return false;
        }

        // Each fleet has a place of its own round the exit.
        var (sin, cos) = MathF.SinCos(fleet.id * MapBattles.RadiansApart);
        Systems.Transfer(fleet, exit.map_area_id);
        fleet.sort_id = MapItemSort.StandArmy;
        fleet.x = exit.x + (int)(cos * MapBattles.StandOff);
        fleet.y = exit.y + (int)(sin * MapBattles.StandOff);
        World.Module<Marches>().Halt(fleet);
        return true;
    }

    internal proto_map_info? OtherEnd(proto_map_info thing) =>
        thing.sort_id == MapItemSort.ManorPortal && thing.area_x_y_list.Find(end => end.id != thing.id) is { } other
            ? Systems.Find(other.map_area_id, other.id, MapItemSort.ManorPortal) : null;

    private static proto_area_x_y_info PlaceOf(proto_map_info end) =>
        new() { id = (int)end.id, map_area_id = end.map_area_id, x = end.x, y = end.y };
}
