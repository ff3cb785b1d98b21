/*
 * Builds a crowded star map without a server. The constructor begins the game, puts a made-up
 * player and map into the static state of Common, and only then creates the map window, which is
 * to find them there. It runs frames until pictures have loaded; after that Frame gives one
 * recorded frame per call.
 */
using SkiaSharp;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Bench.Drawing;

/// <summary>The star map at its worst: 300 things and 100 marching fleets, all of them in view at the farthest zoom.</summary>
internal sealed class MapScene
{
    private const int Things = 300;
    private const int Marches = 100;
    private const int Area = 1;

    /// <summary>Nobody who has logged in, so that nobody misses the server.</summary>
    private const int Player = -1;

    private static readonly int[] Kinds = [201, 202, 301, 401, 402, 501, 502, 1101, 2301, 2601];

    /// <summary>
    /// The fixed seed puts everything in the same place in each run. Things are made before fleets,
    /// so they lie the same with any number of marches.
    /// </summary>
    private readonly Random random = new(1);

    /// <param name="marches">0 for a system in which nothing moves.</param>
    public MapScene(int marches = Marches, float zoom = 8)
    {
        Stage = Game.MakeStage(new Desktop());
        Stage.Resize(1920, 1080);
        Main.Begin(Stage);
        Windows.Close(WinName.LoginWin);
        Common.userId = Player;
        Common.mapAreaId = Area;
        Common.userVo = new() { user_id = Player, my_area_id = Area, system_time = 1000, new_step = 1 };
        Common.mapDataVo = new() { map_area_id = Area, map_list = [.. MakeThings(), .. MakeMarches(marches)] };
        Common.mapSize = zoom;
        // The middle of the area in which Across and Down scatter things: 10,500 to 14,499 and
        // 5,500 to 8,499.
        Common.moveMapX = 12_500;
        Common.moveMapY = 7_000;
        Stage.Layouts.Create(WinName.Map, Main.Instance.Node);
        // Frames with a picture still open don't count, so 900 frames without one are run however
        // long loading takes.
        for (var more = 900; more > 0; more -= Stage.Pictures.Open > 0 ? 0 : 1)
        {
            Frame().Dispose();
        }
    }

    public Stage Stage { get; }

    public SKPicture Frame() => Stage.NextFrame();

    private IEnumerable<proto_map_info> MakeThings() => Enumerable.Range(0, Things).Select(i =>
    {
        var thing = Make(i, 0);
        // Every fourth thing is a city, 75 of the 300, and the first belongs to the player. The
        // rest go through Kinds by their number: thing 5 gets index 5, which is 501, and thing 11
        // gets index 1, which is 202.
        if (i % 4 == 0)
        {
            thing.sort_id = MapItemSort.City;
            thing.pic = $"Station_{i % 12}";
            thing.user_id = i == 0 ? Player : 100 + i;
            thing.short_user_name = new() { user_name = $"Player {i}" };
            thing.city_info = new();
        }
        else
        {
            var kind = map_res_config.GetObj(Kinds[i % Kinds.Length]);
            thing.res_id = kind.Id;
            thing.sort_id = kind.Map_Sort_Id;
        }

        return thing;
    });

    private IEnumerable<proto_map_info> MakeMarches(int count) => Enumerable.Range(0, count).Select(i =>
    {
        // Ids start at 1001, clear of the things' 1 to 300. Each fleet sets out at 1000, the
        // system time given to the player, and arrives at 2000.
        var fleet = Make(1000 + i, MapItemSort.ArmyTeam);
        fleet.state = ArmyState.Move;
        fleet.short_user_name = new() { user_name = $"Fleet {i}" };
        fleet.team_info = new()
        {
            begin_time = 1000, end_time = 2000, speed = 2, tx = Across(), ty = Down(),
            rig_list = [.. Enumerable.Range(0, 5)
                .Select(ship => new proto_rig_posi_info { rig_id = 1011, posi = (sbyte)ship, x = ship * 60, y = ship * 40 })],
        };
        return fleet;
    });

    private int Across() => random.Next(10_500, 14_500);

    private int Down() => random.Next(5_500, 8_500);

    private proto_map_info Make(int id, short sort) => new()
    {
        id = id + 1, sort_id = sort, map_area_id = Area, is_update = true, x = Across(), y = Down(),
    };
}
