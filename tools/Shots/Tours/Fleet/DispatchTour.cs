/*
 * Brings the client to the dispatch window for a chosen map target, and to the lists of missions
 * and rallies under way. Aim picks the target from the server's map and opens WarWin on it, after
 * the map has been entered; Attack, Gather and Rally then click on inside that window. Missions
 * and Late also work on the server, by giving march orders or by moving its clock, before the
 * client shows the result.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class DispatchTour : Tour
{
    private const string War = "Main/WarWin/AnchorCenter";
    private const string Panel = "Main/BattleListWin/AnchorRight/moveBox";
    /// <summary>
    /// Rally searches this area, while the other tours aim within Common.mapAreaId.
    /// </summary>
    private const int OpenSystem = 10;

    public void Newcomer()
    {
        EnterAsNewcomer();
        Enter(WinName.Map);
        Aim(Common.mapAreaId, thing => thing.sort_id == MapItemSort.NPC);
    }

    public void Attack()
    {
        Enter(WinName.Map);
        Aim(Common.mapAreaId, thing => thing.sort_id == MapItemSort.NPC);
        Click($"{War}/autoRigBt");
    }

    public void Filter()
    {
        Attack();
        Click($"{War}/shipBox/warShipBox/teamBox/teamBt2", $"{War}/shipSortListBt");
    }

    public void Formation()
    {
        Attack();
        Click($"{War}/formationBt", $"{War}/formationBox/typeBt2");
    }

    public void Boosters()
    {
        Attack();
        Click($"{War}/mapWarBox/quickWarBt", $"{War}/quickWarBox/goodsBox2/useBt", $"{War}/mapWarBox/quickWarBt");
    }

    public void Gather()
    {
        Enter(WinName.Map);
        Aim(Common.mapAreaId, thing => thing.sort_id == MapItemSort.Metal);
        Click($"{War}/autoRigBt");
    }

    public void Sent()
    {
        Attack();
        Click($"{War}/mapWarBox/mapGotoWarBt");
    }

    public void Outside()
    {
        Attack();
        Click($"{War}/outsideTeamBt", $"{War}/teamBox/teamListBox/teamListGridBox/teamList/ItemWarWinTeamList/chooseBt");
    }

    public void Rally()
    {
        Enter(WinName.Map);
        // Only a city whose record has guild id 0 will do as a target here.
        Aim(OpenSystem, thing => thing.sort_id == MapItemSort.City && thing.short_guild_info.guild_id == 0);
        Click($"{War}/autoRigBt", $"{War}/mapWarBox/supportBt");
    }

    public void FarRally()
    {
        Rally();
        Click($"{War}/supportBox/supportBt");
    }

    public void Arena()
    {
        Enter();
        // WarWin is opened without arguments here, unlike in Aim, so the arena mode is put into
        // Common before the window opens.
        Common.battleType = BattleType.ArenaSet;
        Common.battleArenaType = ArenaMode.Champions;
        Common.battleArenaIntervalId = 3;
        Open<WarWin>();
        Click($"{War}/autoRigBt");
    }

    public void Missions()
    {
        Enter(WinName.Map);
        OnServer((world, player) =>
        {
            var hangar = player.Get<Hangar>();
            var things = world.Module<StarSystems>().Of(player.Info.my_area_id);
            // Each ready captain gets an order of his own, and taking orders off the queue keeps
            // one captain from being sent twice. Four targets and the garrison use up five orders;
            // Dequeue throws if fewer captains are ready.
            var orders = new Queue<proto_team_atk>(hangar.Captains.Where(hangar.IsReady).Select(
                captain => new proto_team_atk { hero_id_list = [captain.Id], map_area_id = player.Info.my_area_id, formation_id = 1 }));
            // Nearness is the sum of both axis distances: from 100,100 a thing at 130,80 counts as
            // 30 + 20 = 50.
            foreach (var target in things.Where(thing => thing.Sort is MapItemSort.Metal or MapItemSort.Boss)
                .OrderBy(thing => Math.Abs(thing.X - player.Info.my_x) + Math.Abs(thing.Y - player.Info.my_y)).Take(4).ToList())
            {
                var order = orders.Dequeue();
                // The meaning of one2 depends on the message: here it is the target's id, while
                // for the garrison below one2 and one3 are a map position.
                order.one2 = target.Id;
                world.Module<MarchOrders>().Handle(player, new send_team_atk_map_goods { atk_info = order });
            }

            var last = orders.Dequeue();
            // An offset of 400 and 300 puts the garrison 500 away from the player in a straight
            // line.
            last.one2 = player.Info.my_x + 400;
            last.one3 = player.Info.my_y + 300;
            world.Module<MarchOrders>().Handle(player, new send_team_garrison { atk_info = last });
        });
        Driver.Run(15);
        // Recalls the last fleet but one in the hangar's list, so at least two fleets must exist
        // by now.
        OnServer((world, player) =>
            world.Module<MarchOrders>().Handle(player, new send_re_call { mission_id = player.Get<Hangar>().Fleets[^2].Id }));
        Click("Main/SysWin/AnchorRight/battleListBt");
        // Pressed without a release, so the first row's portrait is still held half a second
        // later.
        Driver.PointerDown(BattleListWin.Instance!.itemVos[0].Node.Find("heroImg")!.WorldPosition);
        Driver.Run(0.5);
    }

    public void NoMissions()
    {
        Enter(WinName.Map);
        Click("Main/SysWin/AnchorRight/battleListBt");
    }

    public void Rallies()
    {
        NoMissions();
        Click($"{Panel}/gatherBt");
        Driver.Run(5);
    }

    public void Late()
    {
        const int SecondsLeft = 200;
        Rallies();
        var rally = Driver.Get(Panel).GetBelow<ItemBattleListWinGatherList>()!;
        // Moves the server on by all but the last 200 seconds: with a need_time of 900 it advances
        // by 700.
        Driver.Server.Advance(rally.dataVo.need_time - SecondsLeft);

        // Until all that has happened meanwhile has arrived.
        Driver.Run(15);
        // Advance was called on the server only, so the client's time is set to the server's clock
        // before the rally is entered.
        OnServer((world, _) => Common.userVo.system_time = world.Clock.Now);
        // The row is looked up again, because the one found above dates from before the jump in
        // time.
        Show(() => Driver.Click(Driver.Get(Panel).GetBelow<ItemBattleListWinGatherList>()!.Node.Find("enterBattleBt")!));
        Click($"{War}/autoRigBt");
    }

    public void Fortresses()
    {
        const int Longwall = 2;
        Enter(WinName.Map);
        Show(() => IncClass.jumpMapAreaById(Longwall), 3);
        Click("Main/SysWin/AnchorRight/fortressBt");
    }

    /// <summary>
    /// Turns each thing in the area into the record this player gets, keeps those that pass
    /// isTarget and takes the one with the most power. At least one has to pass, as there is no
    /// fallback for an empty result.
    /// </summary>
    private void Aim(int area, Func<proto_map_info, bool> isTarget)
    {
        // Filled inside the server call and read after it, so the window must not be opened before
        // that call is done.
        var target = new proto_map_info();
        OnServer((world, me) => target = world.Module<StarSystems>().Of(area)
            .Select(thing => world.Module<MapRecords>().Of(me, thing)).Where(isTarget).MaxBy(thing => thing.power)!);
        Show(() => WarWin.Open(new(BattleType.Sigle, target, IncClass.getMapResName(target))));
    }
}
