/*
 * Checks the name plates beside the things on the star map: that they keep apart in a crowd, that
 * a press on one chooses its thing, and that their texts follow the data. The constructor opens
 * the map and waits for the player's city, whose data the crowd is built around. The tests hand
 * made-up or changed things straight to the client through Show, without the server, and then read
 * boxes and labels from the scene.
 */
using SkiaSharp;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What is written beside the things on the map, and where.</summary>
public sealed class MapNameTests : Errand
{
    public MapNameTests()
    {
        Driver = GameDriver.InGame();
        GameDriver.Main.openScene(WinName.Map);
        Driver.WaitUntil(() => Map.Instance?.myCity is not null, "the own city to be on the map");
        Driver.Run(1);
    }

    private static Map Map => Map.Instance!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_a_crowd_all_names_stay_and_none_lies_on_another_or_under_a_plate(bool areFunctionsOpen)
    {
        // The functions begin open, so the click belongs to the false case; the 1.1 seconds let
        // the change settle before boxes are measured.
        if (!areFunctionsOpen)
        {
            Driver.Click("Main/SysWin/AnchorBottomRight/arrowRightBt");
            Driver.Run(1.1);
        }

        var city = Map.myCity!.dataVo;
        // Twelve fields in four columns and three rows: i = 6 gives column 2 and row 1, so x =
        // city.x + 80 and y = city.y - 230.
        var crowd = Enumerable.Range(0, 12).Select(i => new proto_map_info
        {
            id = 900_000 + i, sort_id = MapItemSort.Metal, res_id = 401, map_area_id = city.map_area_id,
            x = city.x - 300 + (i % 4 * 190), y = city.y - 100 - (i / 4 * 130),
        });
        Show([.. crowd]);
        var plates = new List<SKRect>();
        SysWin.Instance!.AddCovered(plates);
        plates.AddRange(Driver.Get("Main/SysWin").AllBelow<FunctionPanel>().Single().Node.Find("functionList")!.Children
            .Where(tile => tile.IsShown).Select(tile => tile.BoxOnScreen()));

        var free = SysWin.Instance.Free;
        // The free area counts y the other way round from WorldPosition, hence the minus. Names of
        // things outside it are left out of the comparison.
        var names = Common.allMapItemVos.Where(item => free.Contains(item.Node.WorldPosition.X, -item.Node.WorldPosition.Y))
            .Where(item => item._sortId != MapItemSort.Sun).Select(item => item.Node.Find("mapItemLvBg/tagBg")!).ToList();

        Assert.True(names.Count > 15);
        Assert.All(names, name => Assert.Equal((true, 1), (name.IsShown, name.Parent!.Alpha)));
        var boxes = names.ConvertAll(name => name.BoxOnScreen());
        for (var i = 0; i < boxes.Count; i++)
        {
            // Skipping the first i + 1 boxes compares each pair once and keeps a box from being
            // compared with itself.
            Assert.DoesNotContain(boxes.Skip(i + 1).Concat(plates), other => other.IntersectsWith(boxes[i]));
        }
    }

    [Fact]
    public void A_name_presses_like_its_thing()
    {
        var pirates = Common.allMapItemVos.Where(item => item._sortId == MapItemSort.NPC)
            .MinBy(item => item.Node.WorldPosition.Length())!;

        Driver.Click(pirates.Node.Find("mapItemLvBg/tagBg")!);

        Assert.Equal(pirates, Map.nowMapItem);
    }

    [Fact]
    public void Names_tell_owner_league_and_state()
    {
        var user = Common.userVo;
        var league = new proto_short_guild_info { guild_id = 7, guild_nickname = "Rim", guild_icon_id = 3 };
        var fleet = Common.allMapItemVos.First(item => item.IsOwn && item._sortId == MapItemSort.StandArmy).dataVo;
        var planet = Common.allMapItemVos.First(item => item._sortId == MapItemSort.Planet);
        fleet.short_guild_info = league;
        Show([fleet]);
        var item = Map.selectMapItem(fleet.id, fleet.sort_id)!;
        Assert.Equal((user.my_user_name, $"{fleet.team_info!.team_num}", "Rim", IncClass.getTeamState(fleet.state)),
            (Text("mapItemLvBg/mapItemName"), Text("teamNumLab"), Text("mapItemLvBg/mapItemLeagueName"), Text("mapItemLvBg/mapItemState")));
        Assert.Equal($"{Common.areaName}-Cradle", planet.Node.Find<Label>("mapItemLvBg/mapItemName")!.Text);

        fleet.state = ArmyState.Move;
        fleet.sort_id = MapItemSort.ArmyTeam;
        fleet.team_info.begin_time = user.system_time;
        fleet.team_info.end_time = user.system_time + 100;
        fleet.team_info.tx = fleet.x + 500;
        Show([fleet]);
        // The journey lasts 100 seconds and about one has passed, so the rest reads 00:01:39 or
        // close to it.
        Assert.Matches(@"^\w[\w ]+ \[00:01:\d\d\]$", Text("mapItemLvBg/mapItemState"));

        // A label that is absent or hidden reads "hidden", so a right text that nobody can see
        // still fails.
        string Text(string path) => item.Node.Find(path) is { IsShown: true } node ? node.Get<Label>()!.Text : "hidden";
    }

    private void Show(List<proto_map_info> things)
    {
        // Marks the things as changes, so that one already on the map, like the fleet, takes the
        // new data.
        things.ForEach(thing => thing.is_update = true);
        Map.showObjects(new() { map_area_id = Common.mapAreaId, map_list = things });
        Driver.Run(1);
    }
}
