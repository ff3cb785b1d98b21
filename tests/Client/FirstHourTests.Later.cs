/*
 * Plays the task chain to its last goal, with GoOnToACamp as the leading loop. For each task it
 * follows the task button's pointer, lets Work send the requests that suit the task's sort, and
 * has WaitForWorks pass the server's time until nothing is busy, again and again until the task is
 * finished. Then the finished task is clicked and the loop waits for the next one. Next is the
 * client's current task and is read afresh, while the server's side is reached through OnServer.
 * Beating the warden brings up the choice of a camp, which must be made before windows are closed.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// The rest of the chain. Its windows have tests of their own, so most deeds are plain requests; but the player is given nothing, and
/// has only what the tasks before have brought.
/// </summary>
public sealed partial class FirstHourTests
{
    private const int GateWarden = 111, Frigate = 1011, Logbook = 21, SparkCore = 1, Cannon = 61, MoonSalt = 1, HomePlanet = 101;
    private const int FirstSmallPlanet = 111;

    /// <summary>The chain's last task, which is a goal for the days to come: it takes a stronger fleet than the tasks bring.</summary>
    private const int LastGoal = 1057;

    /// <summary>Beyond the tries that a task counts, for a lost battle or a science that takes several uses.</summary>
    private const int SpareTries = 8;

    /// <summary>
    /// Research picks from these, and on equal levels the earlier one wins.
    /// </summary>
    private static readonly short[] FirstSciences = [601, 602, 604];

    private void GoOnToACamp()
    {
        // A later task asks for this, and must not ask again.
        Net.send(new send_buy_res { goods_sort_id = GoodsSort.Metal });

        // The way to enemies that the starter system lacks leads past its warden.
        var way = OnServer(me => TargetOf(me, LastGoal));
        // Single also demands that exactly one thing in that system bears the target's id.
        Assert.Equal(GateWarden, OnServer(me => me.World.Module<StarSystems>().Of(way.map_area_id).Single(thing => thing.id == way.id).res_id));

        // The loop also ends when there is no next task, so the check of the camp below has to
        // show that the chain got far enough.
        while (Next is { task_id: not LastGoal } task)
        {
            // A task can be finished before its turn comes, and then goes straight to being handed
            // in.
            if (!task.is_finish)
            {
                FollowPointer();
            }

            for (var tries = 0; !Next.is_finish; tries++)
            {
                // A task that needs 3 gets 3 + 8 = 11 tries; the test fails when a twelfth would
                // begin.
                Assert.True(tries < task.need_num + SpareTries, $"Task {task.task_id} is out of reach");
                // Work reads the player's state on the server but acts through the client's
                // requests, as a player's clicks would.
                driver.Server.Do(world => Work(world.Find(Common.userId)!, task));
                if (task.task_sort_id == TaskSort.FightInArena)
                {
                    // With the arena's window closed the fight runs unwatched.
                    driver.Run(0.5);
                    // WaitForWorks has no check of its own for the arena, so the length of a fight
                    // and a minute more are passed here.
                    driver.Server.Advance(new FightSetup().Seconds + Calendar.Minute);
                }

                WaitForWorks();
            }

            if (task is { task_sort_id: TaskSort.Defeat, tool_id: GateWarden })
            {
                // Must come before CloseWindows, which spares only the windows that OpenWindows
                // leaves out and would shut this choice too.
                ChooseCamp();
            }

            // Raiders may attack the city at any moment.
            CloseWindows();
            // One attack may follow another, so this repeats until no battle is on show.
            while (Battle.Instance is { IsShown: true })
            {
                WaitForWorks();
                CloseWindows();
            }

            SysWin.Instance!.mainTaskItem!.clickItem(driver.Get(Task));
            // Without this wait the loop could take up the same task a second time.
            driver.WaitUntil(() => Next.task_id != task.task_id, "the next task");
        }

        Assert.Equal(AreaSort.Camp, map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort);
    }

    /// <summary>The task's button puts a frame on something, or opens a window.</summary>
    private void FollowPointer()
    {
        static List<ClickFrame> Frames() => [.. GameDriver.Main.Node.AllBelow<ClickFrame>()];

        // Old frames go at once, so that one found below can only come from this click.
        Frames().ForEach(frame => frame.Node.DestroyNow());
        SysWin.Instance!.mainTaskItem!.gotoTask(null);
        driver.WaitUntil(() => OpenWindows().Count > 0 || Frames().Exists(frame => frame.IsShown), $"task {Next!.task_id} to lead somewhere");
        driver.Run(1);
        CloseWindows();
    }

    /// <summary>
    /// Left out are the windows that stay open during play, the tips, and the battle, which is
    /// waited for and not closed.
    /// </summary>
    private static List<string> OpenWindows() =>
    [
        .. GameDriver.AllWindows.Except([WinName.SysWin, WinName.CityWin, WinName.Map, WinName.LoadingWin, WinName.WordTipWin, WinName.Battle])
            .Where(name => GameDriver.Main.Node.Find(name) is { IsShown: true }),
    ];

    private void CloseWindows()
    {
        // Gives a window that is just about to open the time to do so, before the screen is judged
        // to be free.
        driver.Run(1);
        driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin) && driver.Find("Main/LoadingWin") is not { IsShown: true }, "a free screen");
        Common.talkStep = 0;
        // The names are already gathered in a list, so closing windows does not disturb the walk
        // through them.
        OpenWindows().ForEach(name => Windows.Close(name));
        driver.Run(0.5);
    }

    /// <summary>
    /// Makes one attempt and does not look at the outcome; the caller repeats it until the task is
    /// finished. A sort without a case sends nothing, so its task runs out of tries.
    /// </summary>
    private static void Work(Player me, proto_task_info task)
    {
        var hangar = me.Get<Hangar>();
        var crew = LocalServer.Fleets.Strongest(me).Captains;
        switch (task.task_sort_id)
        {
            case TaskSort.RaiseBuilding:
                Net.send(new send_build_up { build_id = (short)task.tool_id });
                break;
            // Stands before the cases that attack: with a damaged ship this try only sends the
            // repair, and the attack follows on a later try, when WaitForWorks has seen the
            // repairs end.
            case TaskSort.Defeat or TaskSort.FreeTown when hangar.Ships.Exists(ship => ship.Damage > 0):
                Net.send(new send_auto_repair { is_repair = true });
                break;
            case TaskSort.Defeat:
                var target = TargetOf(me, task.task_id);
                Net.send(new send_team_atk_map_goods { atk_info = new() { hero_id_list = crew, map_area_id = target.map_area_id, one2 = target.id } });
                break;
            case TaskSort.DrawCards:
                Net.send(new send_lottery_prize { state = 1, num = 1 });
                break;
            case TaskSort.Explore:
                Net.send(new send_team_begin_explore { atk_info = new() { hero_id_list = crew, map_area_id = me.Info.my_area_id, one2 = FirstSmallPlanet } });
                break;
            case TaskSort.FreeTown:
                Net.send(new send_team_atk_expedition { atk_info = new() { hero_id_list = crew, one2 = 1 } });
                break;
            case TaskSort.WinRaid:
                Net.send(new send_team_atk_fb { atk_info = new() { hero_id_list = crew, one2 = 1, one3 = 1 } });
                break;
            case TaskSort.FightInArena:
                Net.send(new send_set_arena_server_team { type = ArenaMode.Champions, team_info = new() { hero_id_list = crew, one2 = 1 } });
                Net.send(new send_arena_server_star_match { type = ArenaMode.Champions });
                break;
            case TaskSort.Recruit:
                Recruit(me);
                break;
            case TaskSort.Talk:
                Net.send(new send_story_lib_now_new_guide { step_sort = 1, step = story_config.Before(1, 0)!.Step });
                break;
            case TaskSort.WinStory:
                Net.send(new send_team_atk_chapte { atk_info = new() { hero_id_list = crew, one2 = task.tool_id } });
                break;
            case TaskSort.RaiseEquipment:
                // A captain without a ship yields null, which OfType drops.
                hangar.Captains.Select(hangar.ShipOf).OfType<Ship>().ToList().ForEach(Strengthen);
                break;
            case TaskSort.RaiseShip:
                var ship = hangar.Ships.First(ship => ship.RigId == Frigate);
                Strengthen(ship);
                Net.send(new send_up_rig_rank { user_rig_id = ship.Id });
                break;
            case TaskSort.BuildShip:
                // A task that names no ship has tool_id 0 and gets a frigate.
                Net.send(new send_make_rig { rig_id = task.tool_id > 0 ? task.tool_id : Frigate });
                break;
            case TaskSort.RaiseScience:
                Research(me);
                break;
            case TaskSort.UseItemOfSort:
                Net.send(new send_hero_use_exp_item { user_hero_id = hangar.Captains[^1].Id, goods_id = Logbook, num = 1 });
                break;
            case TaskSort.PlaceTower:
                // Places are filled in order: with none counted the tower goes to place 1, with
                // two counted to place 3.
                Net.send(new send_make_build { build_id = Cannon, build_posi_id = (short)(Next!.now_num + 1) });
                break;
            case TaskSort.Trade:
                Net.send(new send_team_atk_cargo { atk_info = new() { map_area_id = me.Info.my_area_id, one2 = HomePlanet, one3 = MoonSalt } });
                break;
            case TaskSort.RaiseCore:
                Net.send(new send_up_magic { magic_id = SparkCore });
                break;
        }
    }

    /// <summary>
    /// Asks the server's module directly, without a request from the client.
    /// </summary>
    private static recv_get_goods_x_y TargetOf(Player me, int task) => me.World.Module<TaskTargets>().Handle(me, new() { task_id = task });

    /// <summary>Takes a captain for whom a ship is waiting, or else asks for other offers.</summary>
    private static void Recruit(Player me)
    {
        var hangar = me.Get<Hangar>();
        // Pairs each offer with the ships that have no captain and are of the type the offer
        // names. Without a match FirstOrDefault gives (0, 0), so a captain of 0 means that nobody
        // suits.
        var (captain, ship) = (
            from offer in me.World.Module<Recruiting>().Handle(me, new send_hero_root_list()).hero_list
            from spare in hangar.Ships
            where hangar.CaptainOf(spare) is null && rig_config.GetObj(spare.RigId).RigTypeId == offer.rig_type_id
            select (offer.user_hero_id, spare.Id)).FirstOrDefault();
        if (captain == 0)
        {
            // Only asks for other offers; the next try looks through them.
            Net.send(send_update_hero_root.Id);
            return;
        }

        Net.send(new send_recruit_hero { id = captain });
        // The captain must have been recruited before a ship can be given to him.
        Net.send(new send_hero_update_rig { user_hero_id = captain, user_rig_id = ship });
    }

    private static void Strengthen(Ship ship)
    {
        // Raises every piece that belongs to the ship's sort except the one in the main place.
        foreach (var piece in rig_position_config.OfSort(rig_config.GetObj(ship.RigId).RigSortId).Where(piece => piece.Position != rig_position_config.MainPlace))
        {
            Net.send(new send_up_user_rig_equip { user_rig_id = ship.Id, posi = (sbyte)piece.Position, is_auto = true });
        }
    }

    /// <summary>Spends particles on the lowest of the first sciences.</summary>
    private static void Research(Player me)
    {
        // A science not yet learnt counts as level 0. With 601 at level 1 and the others unlearnt,
        // 602 is chosen, and the task below is 9602.
        var science = FirstSciences.MinBy(id => me.Get<Research>().Levels.GetValueOrDefault(id));
        Net.send(new send_task_receive { task_id = 9000 + science });
        Net.send(new send_science_use_mar { science_id = science, num = CivilSciences.ParticlesPerUse });
        Net.send(new send_science_up_science { science_id = science });
    }

    /// <summary>Lets time pass on the server, without drawing it, until no builder, dock or fleet is busy.</summary>
    private void WaitForWorks()
    {
        static bool IsBusy(Hangar hangar) => IncClass.getBuildingMissionNum() > 0 || Battle.Instance is { IsShown: true }
            || hangar.Ships.Exists(ship => ship.RepairEnds > 0) || hangar.Fleets.Exists(fleet => fleet.CaptainState != HeroState.Free);

        // The requests just sent need a moment to take effect, or the first check might find
        // nobody busy yet.
        driver.Run(0.5);
        for (var steps = 0; OnServer(me => IsBusy(me.Get<Hangar>())); steps++)
        {
            // 500 steps of 10 seconds are 5000 seconds, or about 83 minutes.
            Assert.True(steps < 500, $"Task {Next!.task_id} takes hours");
            driver.Server.Advance(10);
            if (BattleReportWin.Instance is { } report)
            {
                // A battle on show counts as busy, so its report is closed here and the screen
                // gets time to clear.
                report.closeWin();
                driver.Run(3);
            }
        }
    }

    private void ChooseCamp()
    {
        const string Choice = "Main/ChooseWorldCampWin/AnchorCenter/chooseBox";
        // The choice may come up well after the warden's defeat has been settled, hence the long
        // wait.
        driver.WaitFor(Choice, 30);
        driver.Run(1);
        driver.Click($"{Choice}/chooseBt2");
        driver.Click($"{Choice}/goBt");
        driver.Run(6);
    }

    private T OnServer<T>(Func<Player, T> ask)
    {
        T answer = default!;
        driver.Server.Do(world => answer = ask(world.Find(Common.userId)!));
        // Lets the client take in news from the server; the loop in WaitForWorks relies on this,
        // since it also looks at the client's buildings and battle.
        driver.Run(0.1);
        return answer;
    }
}
