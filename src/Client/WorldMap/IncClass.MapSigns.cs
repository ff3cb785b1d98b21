using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Signs, pictures and distances of the things on the map.</summary>
public static partial class IncClass
{
    /// <summary>
    /// The picture that stands for a thing in lists and on its plate; empty if its kind has none. <c>SignNames</c> in <c>Art</c> tells what
    /// each number shows.
    /// </summary>
    public static string getMapItemMiniIcon(proto_map_info mapVo)
    {
        var number = mapVo.sort_id switch
        {
            MapItemSort.City => ByOwner(mapVo, own: 11, league: 6, other: 1),
            MapItemSort.NPC => mapVo.res_id switch
            {
                MapResId.ShelteredPirates or MapResId.ShelteredTraders => 6,
                MapResId.GateWarden => 18,
                _ => 3,
            },
            MapItemSort.Metal => mapVo.res_id == MapResId.RichMetal ? 14 : 5,
            MapItemSort.Particle => mapVo.res_id == MapResId.RichParticles ? 14 : 8,
            MapItemSort.Battle => 13,
            MapItemSort.ArmyTeam => ByOwner(mapVo, own: 12, league: 7, other: 2),
            MapItemSort.Planet or MapItemSort.SmallPlanet or MapItemSort.Sun => 4,
            MapItemSort.StarGate => 18,
            MapItemSort.Money => 17,
            MapItemSort.Boss => 15,
            MapItemSort.Event => ByCamp(mapVo, 21, 24, 27),
            MapItemSort.Tower => ByCamp(mapVo, 20, 123, 26),
            MapItemSort.Fortress => ByCamp(mapVo, 28, 129, 30),
            MapItemSort.FortressEvent => 31,
            _ => 0,
        };
        return number > 0 ? $"MapTipIcon{number}" : "";
    }

    /// <summary>The picture of a thing that is no fleet.</summary>
    internal static string PictureOf(proto_map_info thing) => thing.sort_id switch
    {
        MapItemSort.Planet or MapItemSort.SmallPlanet or MapItemSort.Sun => planet_config.GetObj((int)thing.id).Pic,
        MapItemSort.StarGate => planet_line_config.GetObj((int)thing.id).Pic,
        MapItemSort.ManorPortal when thing.area_x_y_list is [var first, _] =>
            thing.map_area_id == first.map_area_id ? "Manor_Portal_1" : "Manor_Portal_2",
        _ => thing.pic.Length == 0 && thing.res_id > 0 ? map_res_config.GetObj(thing.res_id).Pic : thing.pic,
    };

    /// <summary>What a field yields.</summary>
    internal static string ResourceIconOf(proto_map_info field) => field.sort_id switch
    {
        MapItemSort.Particle => "ResourcesIcon4",
        MapItemSort.Metal => "ResourcesIcon3",
        MapItemSort.Money => "ResourcesIcon1",
        _ => "",
    };

    /// <summary>How far a thing is from a point of its star system, in cells.</summary>
    internal static int CellsBetween(int x, int y, proto_map_info thing)
    {
        static Vector2 CellOf(float x, float y) => new(showMapLocationX(x), showMapLocationY(y));
        return (int)MathF.Ceiling(Vector2.Distance(CellOf(x, y), CellOf(thing.x, thing.y)));
    }

    private static int ByOwner(proto_map_info thing, int own, int league, int other) =>
        thing.user_id == Common.userId ? own : thing.short_guild_info.IsOwn ? league : other;

    private static int ByCamp(proto_map_info thing, int first, int second, int third) =>
        thing.world_camp_id switch { 1 => first, 2 => second, 3 => third, _ => 0 };
}
