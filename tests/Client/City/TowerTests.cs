/*
 * Follows towers from an empty place in the city to the battle and checks that the windows, the
 * client's records and the server's fight agree. Touch opens what the city offers at a place, and
 * TowersInBattle reads the towers from the fleet that the server would field for the city.
 * Building takes server time, so tests advance the server or restart, then wait for the client to
 * hear of it. Cases without a window call the Towers module inside OnServer and expect a Refusal.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Click and Text start from the upgrade window named here; the choice, info and speed-up windows
/// are reached by full paths through Driver.
/// </summary>
public sealed class TowerTests() : FleetErrand(WinName.SpaceTowerUpgradeWin)
{
    private const string City = "Main/CityWin/buildPanel/movePanel";
    private const string Choice = "Main/SpaceTowerChooseWin";
    private const string Kinds = $"{Choice}/chooseListBox/chooseGridBox/chooseList/ItemSpaceTowerWinChooseList";
    private const short Cannon = 61, Gatling = 62, Rail = 65;

    [Fact]
    public void A_tower_is_placed_fights_with_the_numbers_that_it_shows_and_is_removed()
    {
        Touch(1);
        Assert.StartsWith("Needs City defence level 9", Driver.Text($"{Kinds}5/lockBox/lockLab"));
        Driver.Click($"{Kinds}2/chooseBt");
        Driver.Run(0.5);
        // The tower is still being built, and until that is over it must not count in battle.
        Assert.Empty(TowersInBattle());

        Restart();
        Driver.Server.Advance(200);
        // Advancing moves the server's clock; the client learns of the finished work later, so the
        // test waits for its mission count to reach zero.
        Driver.WaitUntil(() => IncClass.getBuildingMissionNum() == 0, "the tower to be ready");
        var tower = Assert.Single(TowersInBattle());
        Touch(1);
        Driver.Click($"{City}/buildButtonList/buildButtonGrid/operationBt");
        Driver.Run(0.5);
        // The window must show the hull and range of the very stats used in battle, not figures
        // worked out separately.
        Assert.Equal(Figures.OutOf(tower.Hull, tower.Hull), Driver.Text("Main/SpaceTowerInfoWin/hpNumLab"));
        Assert.Contains($"{tower.Weapons[0].Range}", Driver.Texts("Main/SpaceTowerInfoWin/qualityList"));
        Driver.Click("Main/SpaceTowerInfoWin/closeBt");

        OpenAt(BuildId.CityDef, "towerBt");
        Click("AnchorCenter/rangeSwitchBt", "closeBt");
        // The image spans the circle from edge to edge, hence twice the range. Single also demands
        // that no place without a tower has a circle.
        Assert.Equal(
            2 * tower.Weapons[0].Range, Common.allFortressBuildItemVos.Single(place => place.rangeImg is not null).rangeImg!.Width);

        Touch(1);
        Driver.Click($"{City}/buildButtonList/buildButtonGrid/destroyBt");
        Confirm();
        Assert.Empty(TowersInBattle());
        Assert.DoesNotContain(Common.allFortressBuildItemVos, place => place.rangeImg is not null);
    }

    [Fact]
    public void Placed_towers_fire_at_who_attacks_the_city_and_stay_until_the_battle_is_over()
    {
        MapThing city = null!;
        Fight fight = null!;
        OnServer(me =>
        {
            me.World.Module<Buildings>().Fill(me, 25, defences: 3);
            me.Info.game_money = 1_000_000;
            me.Info.metal = 1_000_000;
            // Raised so that the works started in the loop below can run side by side.
            me.Info.now_build_line = 10;
            foreach (var place in build_posi_config.GetList())
            {
                me.World.Module<Towers>().Handle(me, new send_make_build { build_id = Cannon, build_posi_id = place.Id });
            }
        });
        // An hour is allowed for the towers to be finished before anyone attacks.
        Restart(Calendar.Hour);
        OnServer(me =>
        {
            var (world, systems) = (me.World, me.World.Module<StarSystems>());
            // The city has to move out of the safe areas, and to one where commanders live, or
            // there would be no rival to attack it.
            world.Module<Cities>()
                .Resettle(me, map_area_config.GetList().First(area => !area.IsSafe && world.Module<Commanders>().In(area.Id).Any()).Id);
            city = systems.CityOf(me)!;
            // The strongest commander of the area is sent.
            var rival = world.Module<Commanders>().In(city.Area).MaxBy(commander => commander.Info.fire_power)!;
            Raiders.Attack(rival, city);
        });
        Driver.WaitUntil(() => city.BattleId > 0, "the attack", 600);
        OnServer(me =>
        {
            // The fight must be fetched while it runs: BattleId returns to 0 when it ends, but its
            // Outcome is read afterwards through this reference.
            fight = me.World.Module<Battles>().Find(city.BattleId)!;
            var removal = new send_remove_build { id = Cannon, build_posi_id = 1 };
            Assert.Equal(Say.NotDuringBattle, Assert.Throws<Refusal>(() => me.World.Module<Towers>().Handle(me, removal)).Text);
        });
        Main.Instance.EnterBattle(city.BattleId, BattleType.Sigle, isIndex: false);
        Driver.WaitForBattle();
        var gun = Battle.Instance!.allRigList.First(rig => rig._isTower);
        var heading = gun.Heading;
        // A changed heading shows that the client turns the tower's gun, not just that the server
        // counts its shots.
        Driver.WaitUntil(() => gun.Heading != heading, "a tower to turn to its target", 60);
        Driver.WaitUntil(() => city.BattleId == 0, "the end of the battle", 300);
        // The city fights as the first fleet of the defenders; its main ship is the city itself,
        // so the others are the towers. As many must have dealt damage as there are places.
        var towers = fight.Outcome!.Of(Side.Defenders).First().Ships.Where(ship => !ship.Ship.IsMain).ToList();
        Assert.Equal(build_posi_config.GetList().Count(), towers.Count(tower => tower.Dealt > 0));
    }

    [Fact]
    public void One_kind_rises_at_a_time_is_sped_up_and_stops_at_the_city_defence()
    {
        OnServer(me =>
        {
            // Towers stand one level below the city, so one upgrade brings them to the limit
            // tested at the end.
            me.World.Module<Buildings>().Fill(me, CityLevel, defences: CityLevel - 1);
            me.Info.particle = 10_000;
            me.Give(GoodsSort.Item, 200, 9);
        });
        Restart();
        OpenAt(BuildId.CityDef, "towerBt");
        // Starts the upgrade of the second kind, then turns to the first, whose button must be
        // disabled meanwhile.
        Click("AnchorBottom/buildList/build2", "AnchorCenter/upgradeBox/upgradeBt", "AnchorBottom/buildList/build1");
        Assert.True(Driver.Get<Engine.Button>("Main/SpaceTowerUpgradeWin/AnchorCenter/upgradeBox/upgradeBt").Disabled);
        // Sent past the disabled button to show that the server also refuses a second upgrade.
        Net.send(new send_build_up { build_id = Cannon });
        Driver.Run(0.2);
        Assert.Equal(IncClass.Inter(Say.NotPossibleNow), Tip);

        // The time goes on while the window is closed.
        Click("AnchorBottom/buildList/build2");
        var left = TimeSpan.Parse(Text("AnchorCenter/upgradeBox/timeNumLab"));
        Click("closeBt");
        Driver.Run(10);
        SpaceTowerUpgradeWin.Show(Gatling);
        Driver.Run(0.5);
        // The closed window accounts for 10 seconds and the reopening for half of one; whole
        // seconds on the label and the time of the clicks explain the margin up to 12.
        Assert.InRange((left - TimeSpan.Parse(Text("AnchorCenter/upgradeBox/timeNumLab"))).TotalSeconds, 10, 12);

        Click("AnchorCenter/upgradeBox/speedBt");
        Driver.Click("Main/BuildingSpeedUpWin/chooseBox/chooseListBox/chooseList/ItemBuildingSpeedUpWinChooseList/useBt/ClickFrame/clickFrame");
        Driver.Run(0.5);
        // Finishing the work must close the speed-up window by itself.
        Assert.Null(BuildingSpeedUpWin.Instance);
        Assert.Equal(("Gatling Tower", $"Lv.{CityLevel}"), (Text("AnchorCenter/nameLab"), Text("AnchorCenter/lvLab")));
        // At the city's level the upgrade box gives way to the list of what has to be raised
        // first.
        Assert.Equal((true, false), (IsShown("AnchorCenter/itemBuildInfoLvUpBuildList"), IsShown("AnchorCenter/upgradeBox")));
    }

    [Fact]
    public void At_the_limit_the_player_is_led_to_the_city_defence()
    {
        // Places are filled one after another, each tower finished before the next begins, with
        // resources set again for each.
        for (var place = 1; place <= Common.maxTowerNum; place++)
        {
            OnServer(me =>
            {
                me.Info.game_money = 10_000;
                me.Info.metal = 10_000;
                me.World.Module<Towers>().Handle(me, new send_make_build { build_id = Cannon, build_posi_id = place });
            });
            Driver.Server.Advance(200);
            // Waits for the client's own count, because the choice window below shows its limit
            // from what the client knows.
            Driver.WaitUntil(() => TowerKinds.Placed == place, "the news of the tower");
        }

        // Place 6 has to be empty for the choice window to open, so this holds while maxTowerNum
        // is below 6.
        Touch(6);
        Assert.Equal($"Towers: {Common.maxTowerNum}/{Common.maxTowerNum}", Driver.Text($"{Choice}/maxNumLab"));
        Driver.Click($"{Kinds}1/chooseBt");
        Confirm();
        Assert.Null(SpaceTowerChooseWin.Instance);
        Assert.Equal(BuildId.CityDef, CityWin.Instance!.nowBuild!.buildId);
    }

    [Fact]
    public void A_task_leads_from_the_map_to_a_free_place()
    {
        // Begins on the map, so that the task has to lead back to the city before it can point at
        // a place.
        GameDriver.Main.openScene(WinName.Map);
        Driver.WaitUntil(() => Map.Instance?.myCity is not null, "the own city to be on the map");
        Driver.Run(1);
        IncClass.gotoTask(TaskSort.PlaceTower, 0, 0);
        Driver.Run(3);

        Driver.Click($"{City}/fortress1/buildBt/ClickFrame/clickFrame");
        Driver.WaitFor(Choice);
    }

    [Fact]
    public void Wrong_kinds_and_places_cost_nothing() => OnServer(me =>
    {
        var towers = me.World.Module<Towers>();
        towers.Handle(me, new send_make_build { build_id = Cannon, build_posi_id = 1 });
        // Read after the valid build, so the comparison covers just the refused requests.
        var metal = me.Info.metal;
        // The pairs are a place already taken, place 0, a place that would become 2 if cut to 16
        // bits (65,538 - 65,536), a kind that may not be built yet, and two ids that are no
        // towers.
        foreach (var (kind, place) in new (short, int)[] { (Cannon, 1), (Cannon, 0), (Cannon, 65536 + 2), (Rail, 2), (BuildId.Core, 2),
            (71, 2) })
        {
            Assert.Throws<Refusal>(() => towers.Handle(me, new send_make_build { build_id = kind, build_posi_id = place }));
        }

        // The place is occupied, but by a Cannon; a removal must name the kind that stands there.
        Assert.Throws<Refusal>(() => towers.Handle(me, new send_remove_build { id = Gatling, build_posi_id = 1 }));
        Assert.Equal(metal, me.Info.metal);
    });

    private List<ShipStats> TowersInBattle()
    {
        List<ShipStats> towers = [];
        // Builds the fleet anew at each call, so it reflects the towers finished at that moment;
        // the main ship is the city and is left out.
        OnServer(me => towers = [.. FightFleets.CityOf(me).Ships.Where(ship => !ship.IsMain).Select(ship => ship.Stats)]);
        return towers;
    }

    private void Touch(int place)
    {
        CityWin.Instance!.showTowerPlace(place);
        Driver.Run(1);
        // The position is read after the view has had a second to move to the place; read earlier,
        // it would send the click to the wrong spot.
        Driver.ClickAt(Driver.Get($"{City}/fortress{place}").WorldPosition);
        Driver.Run(0.5);
    }
}
