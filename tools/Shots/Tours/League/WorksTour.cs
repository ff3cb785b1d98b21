/*
 * Stages what the lord of a planet manages, along with battles at mines and planets. Rule looks up
 * the planet of the player's own area, keeps it in the planet field, sets money and level, and
 * then applies the scene's own change. Whatever reads planet or Spot must therefore run after
 * Rule. Visit joins entry, Rule and the opening of the window, and ArmyPanel goes on from the army
 * list. MineBattle and TowersInBattle do without Rule: they pick fixed places and end in Watch.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>What the lord of a planet manages: defence, escorts, shop, army and buildings.</summary>
internal sealed class WorksTour : Tour
{
    private const string Manor = "Main/ManorWin/AnchorCenter/manorInfoBox/", Admin = Manor + HoldingView.Admin + "/";
    private const string Teams = "Main/ManorArmyWin/AnchorCenter/mainBox/armyListBox/armyListGridBox/armyList/";
    private const string Team = Teams + nameof(ItemManorArmyWinArmyList) + "/functionList/";
    private const int Mine = 2601, PortalKind = 3001, RivalsSystem = 8, RivalsGate = 3, FreePlanet = 2401;

    /// <summary>
    /// Null until Rule has run; a scene that reads it or Spot earlier fails with a null reference.
    /// </summary>
    private planet_config planet = null!;

    /// <summary>
    /// A building site beside the planet, worked out anew at each read. A planet at 1000, 1000
    /// gives 1060, 760.
    /// </summary>
    private proto_area_x_y_info Spot => new() { map_area_id = planet.Map_Area_Id, x = planet.MapX + 60, y = planet.MapY - 240 };

    public void Defence()
    {
        Visit(state =>
        {
            // Keys are positions. Those not named here keep whatever the planet's state already
            // holds.
            state.Defences[0] = new(7, 300);
            state.Defences[2] = new(2, 0);
            state.Defences[6] = new(12, 100);
            state.Defences[7] = new(1, 0);
        });
        Click(Admin + "defenseBt", Manor + "defenseBox/defenseUpBox/donateBt");
    }

    public void Escorts()
    {
        Visit(state =>
        {
            state.Level = 4;
            state.Exp = 300;
        });
        Click(Admin + "cocBt");
    }

    public void EscortsDone()
    {
        Escorts();
        // The empty list goes directly to the box in the client, so the escorts on the server stay
        // as they were.
        Show(() => Driver.Get<EscortBox>(Manor + "businessBox").refreshTaskList([]), 0.5);
    }

    public void Shop()
    {
        Visit(state => state.SpentInShop = 5_500);
        Click(Admin + "purchaseBt");
    }

    public void Army()
    {
        Visit(state =>
        {
            // Three guards get different amounts of damage and the third in the list is left
            // alone, so the rows differ. The state must hold at least four guards.
            state.Guards[0].Damage = 0.3f;
            state.Guards[1].Damage = 1;
            state.Guards[3].Damage = 0.6f;
            state.Teams.Add(new() { Id = 900_001, Direction = 2, Ships = [6, 7, 8, 9, 10] });
        });
        Click(Admin + "shipBt");
    }

    public void Repair()
    {
        ArmyPanel("repairBt");
        // The request names the planet that Rule stored on the way through Army, and the three
        // seconds leave time for the answer to reach the open window.
        Net.send(new send_repair_planet_rig { planet_id = planet.Id, id = 4 });
        Driver.Run(3);
    }

    public void Upgrade() => ArmyPanel("upgradeBt");

    public void Support() => ArmyPanel("supportBt");

    public void NoRallies()
    {
        Army();
        Show(() => ManorArmyWin.Instance!.showSupportBox([]), 0.5);
    }

    public void Patrol() => ArmyPanel("patrolBt");

    public void Buildings()
    {
        // Nothing is changed here, but Rule still makes the visit possible by setting planet,
        // money and level.
        Visit(_ => { });
        Click(Admin + "fortBt");
    }

    public void OnTheMap()
    {
        Enter(WinName.Map);
        // Rule comes before the move because the target is read from planet.
        Rule(_ => { });
        IncClass.gotoMoveToMap(planet.Map_Area_Id, planet.MapX, planet.MapY);
        Driver.Run(6);
        Net.send(new send_start_planet_patrol { planet_id = planet.Id, direction = 4, user_rig_id_list = [1, 2, 3, 4, 5] });
        Net.send(new send_make_planet_build { map_area_id = planet.Map_Area_Id, map_res_id = Mine, x = Spot.x, y = Spot.y });
        Driver.Run(2);
    }

    public void PatrolScouted()
    {
        OnTheMap();
        // Single demands exactly one patrol on the map, which is the one OnTheMap has just sent
        // out.
        Driver.Click(Common.allMapItemVos.Single(item => item.dataVo.state == ArmyState.ManorPatrol).movieTexture.Node);
        Driver.Run(1);
        Click("Main/Map/mainLayer/mapItemActBox/lookArmyBt");
    }

    public void Building()
    {
        Enter();
        Rule(_ => { });
        MapThing mine = null!;
        OnServer((world, player) =>
        {
            world.Module<Works>()
                .Handle(player, new send_make_planet_build { map_area_id = planet.Map_Area_Id, map_res_id = Mine, x = Spot.x, y = Spot.y });
            // Other mines may stand in the same system. Last takes the one at the end of the list
            // and so relies on new things being added there.
            mine = world.Module<StarSystems>().Of(planet.Map_Area_Id).Last(thing => thing.ResId == Mine);
        });
        FromRing(mine);
    }

    public void SpeedUp()
    {
        Building();
        Click("Main/ManorBuildInfoWin/btList/speedUpBt");
    }

    public void MineBattle()
    {
        Enter(WinName.Map);
        MapThing mine = null!;
        OnServer((world, player) =>
        {
            mine = world.Module<StarSystems>().Of(RivalsSystem).First(thing => thing.ResId == Mine);
            var order = Outings.OrderOf(Fleets.Strongest(player), mine);
            world.Module<MarchOrders>().Handle(player, new send_team_atk_map_goods { atk_info = order });
        });
        Watch(mine);
    }

    public void TowersInBattle()
    {
        Enter(WinName.Map);
        MapThing thing = null!;
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            leagues.Hold(leagues.Of(player), new(MapItemSort.Planet, FreePlanet));
            var state = world.Module<Holdings>().Of(FreePlanet);
            // The whole set is replaced: positions 0 to 5 each get a piece of their own, and
            // earlier pieces at any position are gone.
            state.Defences = Enumerable.Range(0, 6).ToDictionary(position => position, _ => new DefencePiece(5, 0));
            world.Module<Besiegers>().Attack(leagues.HolderOf(MapItemSort.StarGate, RivalsGate)!, state);
            thing = world.Module<StarSystems>().Find(planet_config.GetObj(FreePlanet).Map_Area_Id, FreePlanet, MapItemSort.Planet)!;
            world.Module<Shields>().Protect(world.Module<StarSystems>().CityOf(player)!, Calendar.Day);
        });
        Watch(thing);
    }

    public void Portal()
    {
        Enter();
        Rule(_ => { });
        // The view must rest on Spot first, because the click further down goes to the default
        // point and not to map coordinates.
        LookAt(Spot.map_area_id, Spot.x, Spot.y);
        Driver.Run(3);
        Driver.ClickAt(default);
        Driver.Run(1);
        Click($"{Ring}/buildBt");
        // The row is found by what it builds and not by its place in the list; First throws if the
        // portal is not on offer.
        Click(Rows<ItemManorBuildWinBuildList>(nameof(ManorBuildWin)).First(row => row.dataVo.map_res_id == PortalKind).buildBt.Node);
    }

    public void PortalFleets()
    {
        Portal();
        Click("Main/ManorPortalWin/portalBox/chooseBt");
    }

    public void PortalWithoutFleets()
    {
        Portal();
        // The message carries no teams, so the portal window is shown empty without touching the
        // fleets on the server.
        Pretend(new recv_get_planet_team_list());
        Driver.Run(0.5);
    }

    private void Watch(MapThing target)
    {
        // The target is the server's own object, so its BattleId changes as the server moves on.
        // The wait ends after 600 rounds at the latest, that is 1,200 on the server through
        // Advance and 30 seconds of running.
        for (var step = 0; step < 600 && target.BattleId == 0; step++)
        {
            Driver.Server.Advance(2);
            Driver.Run(0.05);
        }

        Main.Instance.EnterBattle(target.BattleId, BattleType.Sigle, isIndex: false);
        Driver.WaitForBattle();
        Driver.Run(8);
    }

    private void ArmyPanel(string button)
    {
        Army();
        Click(Team + button);
    }

    private void Visit(Action<HoldingState> change)
    {
        Enter();
        Rule(change);
        FromOverlay("myManorBt");
    }

    /// <summary>The playground's commander is the lord of a planet.</summary>
    private void Rule(Action<HoldingState> change) => OnServer((world, player) =>
    {
        planet = planet_config.OfArea(player.Info.map_area_id)!;
        var state = world.Module<Holdings>().Of(planet.Id);
        state.Money = 48_500;
        state.Level = 4;
        change(state);
    });
}
