/*
 * Carries a task from its button to its reward, for the main chain and for daily tasks.
 * FollowChain and DoDailyTasks choose the task and pass Try a way to reach it; Try looks up the
 * work with WorkFor, does it under the name from FightKindOf, and returns whether the server's
 * count has grown. A false from Try ends the work on that task, so progress has to be visible in
 * the count. The screen is cleared between steps, because each way starts from the main view.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>From a task's button to its reward.</summary>
public sealed partial class WeekTests
{
    /// <summary>Until a task has to wait: for a builder, for goods or for a stronger fleet.</summary>
    private void FollowChain()
    {
        ClearScreen();
        // A finished task skips Try and goes straight to its reward. Try may bring a task nearer
        // without finishing it, and then the same task comes round again.
        while (Next is { } task && (task.is_finish || Try(task, GoToMainTask)))
        {
            // Next is read again here, since the go just made may have finished the task.
            if (Next.is_finish)
            {
                Press(ClaimMainTask, "reward");
                // Until the id changes, Next is still the task just claimed, and the loop would
                // try to claim it twice.
                Driver.WaitUntil(() => Next.task_id != task.task_id, "the next task");
                taskBegan = Now;
                ClearScreen();
            }
        }
    }

    private bool ClaimMainTask()
    {
        ClearScreen();
        UnfoldTask();
        // The button lies in the box that UnfoldTask brings back, so the order matters.
        return Tap(Control($"{Task}/buttonBox/pickBt"));
    }

    /// <summary>Outside the starter system the row makes room for the world after a while.</summary>
    private void UnfoldTask()
    {
        if (!Control($"{Task}/buttonBox").IsShown)
        {
            SysWin.Instance!.mainTaskItem!.resetPosition();
        }
    }

    private void GoToMainTask()
    {
        UnfoldTask();
        // The task may finish before the button is reached; that counts as arrived, as there is no
        // longer a way to go.
        Press(() => Tap(Control($"{Task}/buttonBox/gotoBt")) || Next!.is_finish, "way to the task");
    }

    private void DoDailyTasks(Func<proto_task_info, bool> isWanted)
    {
        // Asks the server's task module directly, so the list is current without opening the
        // window.
        List<proto_task_info> Dailies() =>
            Ask(me => me.World.Module<TaskLists>().Handle(me, new send_task_list { task_type_id = TaskType.Daily }).task_list);

        // The wanted ids come from one list taken at the start, while the loop inside fetches the
        // task anew before each go. It ends when the task is finished, gone or no nearer.
        foreach (var id in Dailies().Where(isWanted).Select(task => task.task_id))
        {
            while (Dailies().Find(task => task.task_id == id) is { is_finish: false } task && Try(task, () =>
            {
                GoToCity();
                Press("taskBt", "dailyTaskBt");
                Press(() => Shown<ItemTaskWinDailyTaskList>().Exists(row => row.dataVo.task_id == id && Tap("gotoBt", row.Node)),
                    "way to the task");
            }))
            {
            }
        }
    }

    /// <summary>One go at a task, from its button on.</summary>
    /// <returns>Whether it has brought the goal nearer.</returns>
    private bool Try(proto_task_info task, Action goTo)
    {
        // Building takes time, so for buildings and towers the highest id among the works under
        // way is compared, 0 if there are none: a work just begun already counts. For donations,
        // -1 stands for having no league, so that joining one counts as progress even with nothing
        // donated yet.
        long Progress() => Ask(me => task.task_sort_id switch
        {
            TaskSort.RaiseBuilding or TaskSort.PlaceTower => Buildings.Works(me).Select(one => one.Work.Id).DefaultIfEmpty().Max(),
            TaskSort.Donate when me.Info.short_guild_info.guild_id == 0 => -1,
            _ => Goals.TimesDone(me, task.task_sort_id, 0),
        });

        // Given up before anything is repaired or opened, when no work is known for the task or
        // the builder is busy.
        if (WorkFor(task) is not { } work || WaitsForBuilder(task))
        {
            return false;
        }

        Repair();
        // Taken right before the work, so that only this go is measured.
        var before = Progress();
        Record(FightKindOf(task), () => UnlessInterrupted(() =>
        {
            goTo();
            Settle(1.2);
            work();
        }));
        ClearScreen();
        return Progress() > before;
    }

    /// <summary>
    /// The arms are tried from the top, so the special cases stand before the general ones: a
    /// Defeat task is "warden" for the gate's warden and "outlaws" for the rest. Names such as
    /// "raid", "trial" and "story" are the same as in PushOn, so the results are recorded together.
    /// </summary>
    private static string FightKindOf(proto_task_info task) => (task.task_sort_id, task.tool_id) switch
    {
        (TaskSort.Defeat, MapResId.GateWarden) => "warden",
        (TaskSort.Defeat or TaskSort.Win, _) => "outlaws",
        (TaskSort.FreeTown, _) => "expedition",
        (TaskSort.WinRaid, _) => "raid",
        (TaskSort.FightInArena, _) => "arena",
        (TaskSort.WinBattle, (int)ServerBattleType.Server_General) => "trial",
        (TaskSort.WinBattle, (int)ServerBattleType.Server_Sneak) => "wormhole",
        (TaskSort.WinBattle or TaskSort.WinStory, _) => "story",
        (TaskSort.ClaimTask, TaskType.Event) => "camp event",
        _ => "other",
    };

    /// <summary>
    /// Null means that no work is known, and Try then returns false. Work in Framed starts only
    /// after the frame that points at a button was tapped; the other works begin where the way to
    /// the task has led.
    /// </summary>
    private Action? WorkFor(proto_task_info task) => task.task_sort_id switch
    {
        TaskSort.RaiseBuilding => RaiseBuilding,
        TaskSort.Win or TaskSort.Defeat => Framed(GoForTarget),
        TaskSort.Talk => ClearScreen,
        TaskSort.DrawCards => DrawCard,
        TaskSort.BuildShip => Framed(() => BuildShip(task.tool_id)),
        TaskSort.Explore => () => Explore(waits: task.task_type_id == TaskType.Main),
        TaskSort.RaiseEquipment or TaskSort.RaiseShip => Framed(() => Strengthen(task)),
        TaskSort.PlaceTower => PlaceTower,
        TaskSort.RaiseScience => Framed(() => Research(task.tool_id)),
        TaskSort.FreeTown => () => FreeTown(),
        TaskSort.WinRaid => () => _ = RaidKind.Solo.Any(kind => RaidSafely(kind)),
        TaskSort.Recruit => Framed(() => Recruit(takesAny: true)),
        TaskSort.Crew => () =>
        {
            // The way to the task may end in either of two places, and the open window tells
            // which: the captains' window to man ships, otherwise recruiting.
            if (HeroWin.Instance is null)
            {
                Recruit(takesAny: false);
            }
            else
            {
                ManShips();
            }
        },
        TaskSort.WinStory => () => FightStory(),
        TaskSort.WinBattle => (ServerBattleType)task.tool_id switch
        {
            ServerBattleType.Server_General => () => TakeTrial(),
            ServerBattleType.Server_Sneak => AttackThroughWormhole,
            _ => () => FightStory(),
        },
        TaskSort.UseItemOfSort when task.tool_id == ItemSort.AddBuildSpeed => HurryBuilder,
        TaskSort.UseItemOfSort => FeedBooks,
        TaskSort.ClaimTask when task.tool_id == TaskType.Event => JoinEvent,
        TaskSort.ClaimTask => ClaimTasks,
        TaskSort.Trade => Trade,
        TaskSort.Donate => Donate,
        TaskSort.BuySupplies => () => Tap("buyBt"),
        TaskSort.FightInArena => () => FightInArena("enterChampions", "championsBox"),
        TaskSort.RaiseCore => RaiseCores,
        _ => null,
    };

    /// <summary>Work behind a button that the task only points at.</summary>
    private Action Framed(Action work) => () =>
    {
        // Without a frame the task stands still: the outlaws that it asks for may all be gone for now.
        if (TapSoon(TapFrame))
        {
            // If no frame was tapped, the work is left out, the count stays as it was, and Try
            // reports no progress.
            Settle();
            work();
        }
    };
}
