/*
 * Prepares targets on and around the star map and opens the lists, windows and notices that deal
 * with them. Many methods first change the world inside OnServer and only then open a window, so
 * that it shows the prepared state. Things found in the world, such as the field in Mine, are held
 * in locals that the server step and the later clicks share. MineShips, MineAttack and EditPlace
 * click on from what another method has set up.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>The windows over the star map.</summary>
internal sealed class TargetsTour : Tour
{
    /// <summary>
    /// Ends without its number, which NearTab appends: tab 2 gives nearSortBt2.
    /// </summary>
    private const string Tab = "Main/NearMapWin/nearTypeListBox/nearTypeGridBox/nearTypeList/nearSortBt";
    private const int OpenSystem = 8;

    public void Near()
    {
        Enter(WinName.Map);
        FromOverlay("nearMapBt");
    }

    public void NearFields() => NearTab(2);

    public void NearPlanets() => NearTab(3);

    public void NearCities() => NearTab(4);

    public void NearEvents() => NearTab(5);

    public void NearLeagueWorks() => NearTab(6);

    public void Mine()
    {
        Enter(WinName.Map);
        var field = ThingIn(Common.mapAreaId, MapItemSort.Metal);
        OnServer((world, player) =>
        {
            field.Level = 5;
            // Prepend puts the player at slot 0, ahead of two commanders from the field's system,
            // so their orders get one3 values of 1, 2 and 3.
            foreach (var (slot, owner) in world.Module<Commanders>().In(field.Area).Take(2).Prepend(player).Index())
            {
                var fleet = Fleets.Strongest(owner, owner.Get<Hangar>().IsReady);
                var order = Outings.OrderOf(fleet, field);
                order.one3 = slot + 1;
                world.Module<MarchOrders>().Handle(owner, new send_team_atk_map_goods { atk_info = order });
                // The last thing in the system is taken to be the fleet just sent, so this must
                // directly follow Handle. Begin then sets it to work on the field without waiting
                // for the flight.
                var thing = world.Module<StarSystems>().Of(field.Area).Last();
                world.Module<FleetActions>().Begin(thing, field);
            }
        });
        FromRing(field);
        Click("Main/MineWin/mineListBox/mine2/itemMineTeamList");
    }

    public void MineShips()
    {
        Mine();
        Click("Main/MineWin/mineListBox/mine2/itemMineTeamList/actBox/infoBt");
    }

    public void MineAttack()
    {
        Mine();
        Click("Main/MineWin/mineListBox/mine2/itemMineTeamList/actBox/atkBt", "Main/WarWin/AnchorCenter/autoRigBt");
    }

    public void Giant()
    {
        Enter(WinName.Map);
        // Looks for the boss in the fixed OpenSystem rather than in the area the map is showing,
        // so that system must have one.
        FromRing(ThingIn(OpenSystem, MapItemSort.Boss), "attackArmyBt");
    }

    public void Rally()
    {
        Enter(WinName.Map);
        FromOverlay("gatherBt");
        Driver.Run(10);
        Click(Control(WinName.BattleListWin, "viewBt"));
    }

    public void NoPlaces() => FromOverlay("collectBt");

    public void Places()
    {
        Enter();
        OnServer((world, player) =>
        {
            // Index counts from 0, so the five places get areas and icons 1 to 5, each named after
            // its row in the table.
            foreach (var kind in map_res_config.GetList().Take(5).Index())
            {
                var place = new proto_record_posi_info
                {
                    map_area_id = kind.Index + 1, x = 60, y = 32, info = kind.Item.Name, icon = (sbyte)(kind.Index + 1),
                };
                world.Module<Bookmarks>().Handle(player, new send_edit_record_posi { record_posi_info = place });
            }
        });
        FromOverlay("collectBt");
    }

    public void EditPlace()
    {
        Places();
        // The rows are found by their component type, and the button is looked up inside the last
        // one, so Places must have filled the list.
        Driver.Click(Driver.Get("Main/PositionListWin").AllBelow<ItemPositionListWinPositionList>().Last().Node.Find("editBt")!);
        Driver.Run(1);
    }

    public void Banner()
    {
        LookAt(CampSystem, 9000, 7000);
        // Nothing is clicked to open the banner; it comes up once the view is over the camp, so it
        // has to be waited for.
        Driver.WaitFor("Main/MapTipWin");
        Driver.Run(1);
    }

    public void Gift()
    {
        EnterAsNewcomer();
        FromOverlay("areaTipBt");
    }

    public void Attacked()
    {
        Enter();
        OnServer((world, player) =>
        {
            var robbers = world.Commanders.Take(3).ToList();
            // One of the three robbers gets the long name, so the notice shows it beside ordinary
            // ones. The name is set before the outcomes are built from the robbers.
            robbers[0].Info.my_user_name = OthersLongName;
            world.Module<AttackNotices>().Note(player, robbers.ConvertAll(robber =>
                new FleetOutcome(FightFleets.Whole(robber, Fleets.Strongest(robber), Side.Attackers))
                {
                    Plunder = new() { Metal = Millions, Particle = 1_400 },
                }));
        });
        // The attacks are noted before this trip to the map, so they are already waiting when
        // cityBt leads back to the city.
        Enter(WinName.Map);
        FromOverlay("cityBt");
        WaitForScene();
    }

    public void Shields()
    {
        EnterAsNewcomer();
        // Takes the first shield row in the item table instead of a fixed id; the table must hold
        // one, or First throws.
        OnServer((_, player) => player.Give(GoodsSort.Item, item_config.GetList().First(row => row.Item_Sort_Id == ItemSort.Shield).Id, 2));
        FromOverlay("shieldBt");
    }

    [OnlyAPicture]
    public void Missile()
    {
        Enter(WinName.Map);
        MapThing battery = null!;
        // The battery is looked up in the server's world, because its coordinates are needed to
        // move the view there.
        OnServer((world, _) => battery = world.Module<StarSystems>().Of(OpenSystem)
            .First(thing => thing.Sort == MapItemSort.ManorBuildBattery));
        IncClass.gotoMoveToMap(OpenSystem, battery.X, battery.Y);
        // The missile is not launched from here: its node is missing until the battery fires, so
        // Find is repeated until it gives one. The short run after that lets it get under way.
        Driver.WaitUntil(() => Driver.Find("Main/Map/mainLayer/rigLayer/MapBuild_Missile_1") is not null, "a missile", 400);
        Driver.Run(0.6);
    }

    public void HoldingAFleet()
    {
        Enter(WinName.Map);
        var fleet = Common.allMapItemVos.First(item => item is { IsOwn: true, _sortId: MapItemSort.StandArmy });
        // The pointer is deliberately not released, since the held state is what is shown; a step
        // added after this would start with it still down.
        Driver.PointerDown(fleet.Node.WorldPosition);
        Driver.Run(0.1);
    }

    private void NearTab(int tab)
    {
        Near();
        Click(Tab + tab);
    }
}
