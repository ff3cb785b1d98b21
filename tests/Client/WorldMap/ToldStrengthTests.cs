/*
 * Checks that an enemy's power reads the same wherever the client shows it. Each test first
 * fetches or computes the expected figure on the server side through OnServer, then walks the
 * player's path: the list of near things, the target's ring, the windows behind it. Lists and the
 * trip window are compared with Figures.Short, the detail windows with Figures.Whole, so both
 * notations must come from the same number. Listed comes before Choose in the tests because it
 * also moves the map to the thing.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What a player reads of an enemy's power on the way to a fight: in the list, in its window and beside the own fleet.</summary>
public sealed class ToldStrengthTests : MapErrand
{
    private const int GiantsTab = 1, CitiesTab = 4, EventsTab = 5, CampSystem = 3, Ambush = 8012;

    /// <summary>
    /// Takes the piece before the first '|' of the text, so the expected word follows the game's
    /// own wording instead of being repeated here.
    /// </summary>
    private static string Unknown => IncClass.Inter(Say.StoreEstimates).Split('|')[0];

    public ToldStrengthTests()
    {
        StartOnMap(GameDriver.InPlayground());
    }

    [Fact]
    public void A_giant_has_one_power_in_all_windows()
    {
        var giant = OnServer(me => Nearest(me, MapItemSort.Boss, OpenSystem));
        var power = OnServer(me => FieldPower.Of(me.World.Module<MapBattles>().EnemiesAt(giant)));
        Assert.Equal(IncClass.Inter(Say.Power, Figures.Short(power)), Listed(giant, GiantsTab));
        Choose(giant);
        Click($"{Ring}/attackArmyBt");
        Assert.Equal(Figures.Whole(power), Driver.Text("Main/BossWin/powerLab"));
        Click("Main/BossWin/warBt");
        Assert.Equal(Figures.Short(power), Driver.Text($"{Trip}/targetPowerLab"));
    }

    [Fact]
    public void A_city_s_power_is_unknown_in_all_windows_until_a_probe_has_been_there()
    {
        var city = OnServer(me => me.World.Module<StarSystems>().Of(OpenSystem).First(thing => thing.Sort == MapItemSort.City));
        var power = OnServer(me => FieldPower.Of(MapBattles.DefendersOfCity(me.World.Find(city.OwnerId)!)));
        Assert.Equal(IncClass.Inter(Say.Power, Unknown), Listed(city, CitiesTab));
        Choose(city);
        // Without a probe the trip window must hide the figure too, not only the list.
        Click($"{Ring}/attackArmyBt");
        Assert.Equal(Unknown, Driver.Text($"{Trip}/targetPowerLab"));
        Windows.Close(WinName.WarWin);

        // Owning the item must not reveal anything yet: the label still reads Unknown after this
        // and changes only once spyBt is clicked.
        OnServer(me => Give(me, GoodsIdEum.Detect));
        Driver.OpenWindow<UserInfoWin>();
        Assert.Equal(Unknown, Driver.Text("Main/UserInfoWin/battlePoint"));
        Click("Main/UserInfoWin/spyBt");
        Assert.Equal(Figures.Whole(power), Driver.Text("Main/UserInfoWin/battlePoint"));
        Click("Main/UserInfoWin/atkBt");
        Assert.Equal(Figures.Short(power), Driver.Text($"{Trip}/targetPowerLab"));
    }

    [Fact]
    public void A_price_on_the_head_tells_the_power_in_all_windows()
    {
        const int Level = 14;
        OnServer(me => Estate.Raise(me, Level));
        Driver.OpenWindow<WorldCampWin>();
        Click("Main/WorldCampWin/AnchorCenter/wantedBt");
        var (city, power) = OnServer(me =>
        {
            // Asks the server's own handler for the bounties, so the expected power is the one
            // that the reply carries. The first entry's user leads to the city that is then looked
            // for on the map.
            var bounty = me.World.Module<Wanted>().Handle(me, new send_get_world_camp_user_reward()).user_list[0].user_info!;
            return (me.World.Module<StarSystems>().CityOf(me.World.Find(bounty.user_id)!)!, bounty.power);
        });
        Assert.Contains(Figures.Whole(power), Driver.Texts("Main/WorldCampWin/AnchorCenter/wantedListBox"));
        Windows.Close(WinName.WorldCampWin);
        // No probe is given in this test, yet the list must show a number: the bounty alone makes
        // the power known.
        Assert.Equal(IncClass.Inter(Say.Power, Figures.Short(power)), Listed(city, CitiesTab));
        Choose(city);
        Click($"{Ring}/attackArmyBt");
        Assert.Equal(Figures.Short(power), Driver.Text($"{Trip}/targetPowerLab"));
        Windows.Close(WinName.WarWin);
        Driver.OpenWindow<UserInfoWin>();
        Assert.Equal(Figures.Whole(power), Driver.Text("Main/UserInfoWin/battlePoint"));
        Click("Main/UserInfoWin/atkBt");
        Assert.Equal(Figures.Short(power), Driver.Text($"{Trip}/targetPowerLab"));
    }

    [Fact]
    public void A_camp_s_event_asks_for_one_power_in_all_windows()
    {
        var thing = OnServer(me => me.World.Module<StarSystems>().Of(CampSystem).First(thing => thing.Sort == MapItemSort.Event));
        // The task must be set before the power is computed and the list is opened, as both are to
        // speak of the same ambush.
        OnServer(_ => thing.TaskId = Ambush);
        var power = OnServer(me => FieldPower.Of(me.World.Module<MapBattles>().EnemiesAt(thing)));
        Assert.Equal(IncClass.Inter(Say.Power, Figures.Short(power)), Listed(thing, EventsTab));
        Choose(thing);
        Click($"{Ring}/eventBt");
        Assert.Equal(Figures.Whole(power), Driver.Text("Main/EventWin/goodsBox/powerNumLab"));
        Click("Main/EventWin/goodsBox/getTaskBt");
        // Only the part behind the slash is the power asked for, so what stands before it is left
        // unchecked.
        Assert.EndsWith($"/{Figures.Whole(power)}", Driver.Text($"{War}/allBattlePoint"), StringComparison.Ordinal);
    }

    private string Listed(MapThing thing, int tab)
    {
        // The list is opened only after the map has been given time to arrive at the thing. Single
        // then fails the test if the thing has no row or more than one, and the window is closed
        // so that the caller can go on with the map.
        IncClass.gotoMoveToMap(thing.Area, thing.X, thing.Y);
        Driver.Run(6);
        OpenNear(tab);
        var text = NearRows.Single(row => row.dataVo.id == thing.Id).Node.Find<Label>("powerLab")!.Text;
        Windows.Close(WinName.NearMapWin);
        Driver.Run(0.5);
        return text;
    }
}
