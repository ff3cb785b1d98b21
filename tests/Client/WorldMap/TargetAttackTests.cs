/*
 * Drives the client against a local server to see what a press of the attack button leads to: the
 * war window, or a message in its place. Some tests go through Attack, which opens NpcInfoWin on a
 * record the client holds; others choose a thing on the map and press the button in its ring. The
 * outcome is read from the static battle fields in Common, from the open windows and from the
 * texts on screen.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The attack button in the window about a thing on the map.</summary>
public sealed class TargetAttackTests : MapErrand
{
    public TargetAttackTests() => StartOnMap(GameDriver.InPlayground().SettleInStarterSystem());

    [Theory]
    [InlineData(MapItemSort.Planet, 0, BattleType.Sigle)]
    [InlineData(MapItemSort.StarGate, 0, BattleType.Sigle)]
    [InlineData(MapItemSort.Planet, 5, BattleType.SupportBattle)]
    public void A_planet_or_gate_is_attacked_by_its_name_or_its_rally_is_joined(short sort, long rally, BattleType type)
    {
        var target = Common.mapDataVo!.map_list.First(thing => thing.sort_id == sort);
        // Only the client's record is changed. Rally 0 must give BattleType.Sigle, while rally 5
        // on the same sort of thing must give SupportBattle and be carried into Common.missionId.
        target.mission_id = rally;

        Attack(target);

        // The server refuses the unknown rally a moment later, which closes the window.
        Driver.WaitUntil(() => Windows.IsOpen(WinName.WarWin), "the war window to open");
        Assert.Equal((type, rally, target.id), (Common.battleType, Common.missionId, Common.battleMapId));
        Assert.Equal(Map.Instance!.selectMapItem(target.id, sort)!._name, Common.battleTUserName);
    }

    [Fact]
    public void A_gate_to_the_safe_zone_is_not_attacked()
    {
        var gate = Common.mapDataVo!.map_list.First(thing => thing.sort_id == MapItemSort.StarGate);

        // A gate's id is looked up among the routes of planet_line_config, so taking the Id of a
        // route with one end in a safe area turns this gate into a barred one.
        Attack(
            gate,
            () => gate.id = planet_line_config.GetList()
                .First(route => IncClass.checkIsSafeArea(route.FromAreaId) || IncClass.checkIsSafeArea(route.ToAreaId)).Id);
        Driver.Run(1);

        Assert.False(Windows.IsOpen(WinName.WarWin));
        Assert.Contains(IncClass.Inter(Say.SafeZoneGate), Driver.Texts());
    }

    [Fact]
    public void A_gate_without_a_way_to_it_names_the_planets_that_open_one()
    {
        const long Holder = 900_001, Neighbour = 900_002;
        Choose(OnServer(me => me.World.Module<StarSystems>().Of(Common.mapAreaId).First(thing => thing.Sort == MapItemSort.StarGate)));
        // Both league ids are put into the record after Choose, because the ring's button reads
        // Common.nowMapItem, which has to exist first.
        Common.nowMapItem!.dataVo.short_guild_info = new() { guild_id = Holder };
        Common.nowMapItem.dataVo.guild_id_list = [Holder, Neighbour];
        Driver.Click($"{Ring}/attackArmyBt");
        Driver.Run(1);

        Assert.False(Windows.IsOpen(WinName.WarWin));
        // Only the text before the placeholder is compared, so the planet names filled in there
        // are not checked.
        Assert.Contains(Driver.Texts(), text => text.StartsWith(IncClass.Inter(Say.TakePlanetFirst).Split("{0}")[0]));
    }

    /// <param name="isOverRing">A window about another thing opens and closes while the buttons wait; else one still fades.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_attack_goes_to_what_is_chosen_whatever_else_was_looked_at(bool isOverRing)
    {
        var pirates = OnServer(me => Nearest(me, MapItemSort.NPC));
        Choose(pirates);
        if (isOverRing)
        {
            OpenNear(1);
            Click(NearRows[1].Node.Find("infoBt")!);
            Windows.Close(WinName.NpcInfoWin, WinName.NearMapWin);
        }
        else
        {
            // Looking at the pirates and closing that window leaves their ring to be opened again
            // by a click on their picture, with no pause in between, so the old ring may still be
            // fading.
            Click($"{Ring}/lookArmyBt");
            Windows.Close(WinName.NpcInfoWin);
            Driver.Click(Map.Instance!.selectMapItem(pirates.Id, pirates.Sort)!.movieTexture.Node);
        }

        Driver.Run(1);
        Click($"{Ring}/attackArmyBt");

        Assert.Equal((MapItemSort.NPC, pirates.Id), (Common.battleMapSortId, Common.battleMapId));
    }

    [Fact]
    public void Each_planet_that_leagues_may_take_has_stargates_to_begin_with() =>
        Assert.All(planet_config.GetList().Where(planet => planet.BarToWar == 0), planet =>
            Assert.NotEmpty(MapItemActBox.LinksToRoutes(planet.Map_Area_Id, withCamps: false)));

    /// <param name="change">Changes the record once the server has told of it.</param>
    private void Attack(proto_map_info target, Action? change = null)
    {
        // The record must be set before the window opens, since the window is opened without being
        // told its target.
        Common.nowMapVo = target;
        Driver.OpenWindow<NpcInfoWin>();
        change?.Invoke();
        Driver.Click("Main/NpcInfoWin/atkBt");
    }
}
