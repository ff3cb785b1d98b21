/*
 * Brings up the screens around the camps: the choice of a camp, the hub with its shop and
 * bounties, things on the map of the camp system, the wanted list and the wormholes. Hub pages go
 * through InHub, and map things through Look, which finds the thing in the system and presses a
 * button in the ring around it. Where play would take long, the server's state is changed first
 * and the client then opens the screen by its usual buttons.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>The camps with their events and fortresses, the wanted list and the wormholes.</summary>
internal sealed class CampTour : Tour
{
    private const string Hub = "Main/WorldCampWin/AnchorCenter";
    private const int Rescue = 8011, Hunt = 8004;

    public void Choice()
    {
        EnterAsNewcomer();
        Enter(WinName.City);
        // The warden has to be gone and the offer due before the map button is pressed, because
        // the choice is expected to come up from that press.
        OnServer((world, player) =>
        {
            var systems = world.Module<StarSystems>();
            systems.Remove(systems.Of(player.Info.my_area_id).First(thing => thing.ResId == MapResId.GateWarden), "it is beaten");
            player.Get<CampState>().IsOfferDue = true;
        });
        FromOverlay("mapBt");
        Driver.WaitFor("Main/ChooseWorldCampWin");
        Driver.Run(3);
    }

    public void Camps()
    {
        FromOverlay("worldCampBt");
        Driver.Run(0.5);
    }

    public void Detail() => InHub("campBox1");

    public void Shop() => InHub("shopBt", "shopBox/campShopBt2");

    public void Bounties() => InHub("wantedBt");

    public void Event() => Look(MapItemSort.Event, "eventBt", Rescue);

    public void HuntEvent() => Look(MapItemSort.Event, "eventBt", Hunt);

    public void FortressEvent() => Look(MapItemSort.FortressEvent, "fortressEventBt");

    public void Fortress() => Look(MapItemSort.Fortress, "lookArmyBt");

    public void Ruin()
    {
        Fortress();
        // Fortress leaves its window open over the map, where the ruin is to be seen.
        Windows.Close(WinName.FortressInfoWin);

        // Between two wars it has no enemy.
        proto_world_camp_fort_info? enemy = null;
        // Moves the server on a minute at a time, so the loop ends within a minute of the war's
        // start and enemy is set for the next step.
        while (enemy is null)
        {
            Driver.Server.Advance(Calendar.Minute);
            OnServer((world, _) => enemy = world.Module<Fortresses>().RecordIn(CampSystem)!.battle_fort_info);
        }

        OnServer((world, player) =>
        {
            var fortresses = world.Module<Fortresses>();
            // Repeats the enemy's help, counted as an hour of an army each time, until the
            // fortress has fallen.
            while (!fortresses.HasFallen(CampSystem))
            {
                fortresses.Help(player, enemy.area_id, hull: 0, exp: 0, armySeconds: Calendar.Hour);
            }
        });
        // Looked up only after the fall, to get the coordinates that the view moves to.
        var ruin = Common.mapDataVo!.map_list.First(thing => thing.sort_id == MapItemSort.Fortress);
        Show(() => IncClass.gotoMoveToMap(CampSystem, ruin.x, ruin.y), 8);
    }

    public void Fortresses()
    {
        Fortress();
        Click(Control(WinName.FortressInfoWin, "rankBt"));
    }

    public void Wanted()
    {
        Enter();
        MoveTo(CampSystem);
        FromOverlay("userImg");
        Click("Main/OperationWin/userInfoBox/wantedLab/lookBt");
    }

    public void Exiles()
    {
        Wanted();
        Click("Main/WantedWin/exileBt");
    }

    public void Wormhole()
    {
        Enter();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 10));
        FromCity("wormholeBattleBt");
    }

    public void WormholeTarget()
    {
        Wormhole();
        // Chosen on the server from the captains that are ready, then sent by the client as its
        // own request, so the reply takes the normal way back.
        var captains = new List<long>();
        OnServer((_, player) => captains = Fleets.Strongest(player, player.Get<Hangar>().IsReady).Captains);
        Show(() => Net.send(new send_edit_convey_team { atk_info = new() { formation_id = 1, hero_id_list = captains } }), 2);
    }

    /// <summary>
    /// Clicks the controls in the order given, each below Hub. Shop thus presses shopBt first, and
    /// then campShopBt2 in the box that belongs to it.
    /// </summary>
    private void InHub(params string[] controls)
    {
        Camps();
        Click([.. controls.Select(control => $"{Hub}/{control}")]);
    }

    private void Look(short sort, string button, int task = 0)
    {
        Enter(WinName.Map);
        var thing = ThingIn(CampSystem, sort);
        // A task of 0 keeps what the thing already has, while 8011 or 8004 replaces it. This must
        // come before the ring is opened.
        OnServer((_, _) => thing.TaskId = task > 0 ? task : thing.TaskId);
        FromRing(thing, button);
    }
}
