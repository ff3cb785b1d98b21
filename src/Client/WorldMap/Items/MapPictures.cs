using System.Numerics;
using Voidrim.Art;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Which pictures the things on the map have, also before they are on it.</summary>
internal static class MapPictures
{
    /// <summary>Around the middle of the first view, on a screen that is twice as wide as high.</summary>
    private static readonly Vector2 FirstView = new Vector2(750, 375) * Common.HomeMapSize;

    /// <summary>The picture of a ship from above, in the colours of the fleet's side.</summary>
    public static string ShipOf(proto_map_info fleet, int rigId) =>
        Pictures.Turned($"TeamRig{rig_config.GetObj(rigId).RigSortId}", 0, SideOf(fleet));

    public static Side SideOf(proto_map_info thing) =>
        thing.user_id == Common.userId ? Side.Own : thing.short_guild_info.IsOwn ? Side.League : Side.Hostile;

    /// <summary>What the map shows when it opens: the sun, the planets and what is near the own city.</summary>
    public static IEnumerable<string> SeenFirst(recv_map_ui_get_city_list area)
    {
        var (x, y) = (Common.userVo.my_x, Common.userVo.my_y);
        return area.map_list
            .Where(thing => Math.Abs(thing.x - x) < FirstView.X && Math.Abs(thing.y - y) < FirstView.Y)
            .OrderByDescending(thing => Map.IsBody(thing.sort_id))
            .SelectMany(thing => thing.team_info is { rig_list: { Count: > 0 } ships }
                ? ships.Select(ship => ShipOf(thing, ship.rig_id))
                : [IncClass.PictureOf(thing)])
            .Where(name => name.Length > 0).Distinct();
    }

    /// <summary>The sun and the planets of a system.</summary>
    public static IEnumerable<string> BodiesIn(int area) =>
        planet_config.GetList().Where(body => body.Map_Area_Id == area).Select(body => body.Pic).Reverse();
}
