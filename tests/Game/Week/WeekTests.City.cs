/*
 * Plays the city through the client's own buttons. Most ways in begin with GoToCity; Visit then
 * opens a building or an overlay window and runs an errand in it, such as RaiseBuilding, Research
 * or Trade. The errands expect their window to be open already, and mostly pass over a button that
 * can't be tapped. Whether a builder is free is read from the client's state each time, and
 * decides between starting work and waiting.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>What the newcomer does in the city, once a task's button has led there.</summary>
public sealed partial class WeekTests
{
    private static Build BuildingOf(int id) => Common.allBuildItemVos.Find(build => build.buildId == id)!;

    private static int Centre => BuildingOf(BuildId.Core).lv;

    /// <summary>
    /// A feature that the table doesn't list counts as closed.
    /// </summary>
    private static bool IsOpen(int feature) => Common.unlockFun.GetValueOrDefault((short)feature);

    /// <summary>
    /// With two lines, one work under way leaves a builder free and two don't.
    /// </summary>
    private static bool IsBuilderBusy => IncClass.getBuildingMissionNum() >= Common.userVo.now_build_line;

    /// <summary>
    /// Taps what the frame is attached to, and stops at the first that takes the tap.
    /// </summary>
    private bool TapFrame() => Shown<ClickFrame>().Exists(frame => Tap(frame.Node.Parent));

    private void GoToCity()
    {
        Press(() =>
        {
            // Inside the step, so that the screen is cleared whenever Press runs it.
            ClearScreen();
            return IncClass.isShown(WinName.CityWin) || Tap("cityBt");
        }, "way to the city");
    }

    private void GoToMap()
    {
        ClearScreen();
        // The result is dropped: if the button can't be tapped, he stays where he is.
        _ = IncClass.isShown(WinName.Map) || Tap("mapBt");
    }

    /// <param name="button">Of the building's bar; none for a gate, which opens at a click.</param>
    private void Visit(short building, string? button, Action errand) => UnlessInterrupted(() =>
    {
        GoToCity();
        CityWin.Instance!.showBuilding(building);
        Settle(1);
        Press(() => button is null ? Tap("buildBt", BuildingOf(building).Node) : Tap(button), button ?? "gate");
        Settle();
        errand();
    });

    private void Harvest()
    {
        GoToCity();
        foreach (var building in new[] { BuildId.Core, BuildId.Metal, BuildId.Particle })
        {
            // A missing or hidden bubble is passed over. One that is shown but can't be tapped is
            // tried again after the view has moved to its building.
            if (BuildingOf(building).Node.Find("pickUpBox") is { IsShown: true } bubble && !Tap(bubble))
            {
                CityWin.Instance!.showBuilding(building);
                Settle(1);
                Tap(bubble);
            }
        }

        Settle(2);
    }

    private void RaiseBuilding()
    {
        if (TapFrame())
        {
            Tap("buildLvUpBt");
        }
    }

    /// <summary>
    /// A free builder is not enough: with one of two lines busy on the very building that the task
    /// asks for, the task still waits.
    /// </summary>
    private static bool WaitsForBuilder(proto_task_info task) => task.task_sort_id switch
    {
        TaskSort.RaiseBuilding => IsBuilderBusy || BuildingOf(task.tool_id) is { missionId: > 0 },
        TaskSort.PlaceTower => IsBuilderBusy || Common.allFortressBuildItemVos.Exists(place => place.missionId > 0),
        _ => false,
    };

    /// <summary>The overlay's hammer shows what to build next; money is kept back while the chain's own building lacks it.</summary>
    private void KeepBuilderBusy()
    {
        // As a builder is free here, WaitsForBuilder can only mean that the task's own building is
        // being raised already. The second builder may then take other work without robbing the
        // chain.
        if (!IsBuilderBusy && (Next is not { task_sort_id: TaskSort.RaiseBuilding } task || WaitsForBuilder(task)))
        {
            GoToCity();
            if (Tap("redPoint", Control("Main/SysWin").Search("buildFreeBt")))
            {
                Settle(1);
                RaiseBuilding();
            }
        }
    }

    private void WaitForBuilder(int latest)
    {
        // Counted before the hurrying, so if that already ends a work, the loop below doesn't run.
        // Otherwise time passes by the minute until the count changes or the latest time is
        // reached.
        var works = IncClass.getBuildingMissionNum();
        UnlessInterrupted(HurryBuilder);
        while (IncClass.getBuildingMissionNum() == works && Now < latest)
        {
            Skip(Calendar.Minute);
        }

        Settle();
    }

    private void PlaceTower()
    {
        if (TapSoon(TapFrame))
        {
            Tap(Control("Main/SpaceTowerChooseWin").Search("chooseBt"));
        }
    }

    /// <summary>Feeds the science that the window shows, or for 0 the lowest that is open.</summary>
    private void Research(int science)
    {
        // Leaves the tab it has looked at open. Rows whose opening task is unfinished don't count,
        // and a tab without open rows gives null.
        ItemScienceCivilizedWinScienceList? LowestOf(int tab)
        {
            Tap($"chooseTypeBt{tab}");
            return Shown<ItemScienceCivilizedWinScienceList>()
                .Where(row => row.Science.dataVo.open_task_info is not { is_finish: false }).MinBy(row => row.Science.dataVo.lv);
        }

        if (science == 0)
        {
            // MinBy has looked at both tabs and left the second open, so the outer call goes back
            // to the better one. With lowest levels 4 and 6 that is tab 1, which also wins a tie;
            // an empty tab counts as int.MaxValue.
            Tap(LowestOf(Enumerable.Range(1, 2).MinBy(tab => LowestOf(tab)?.Science.dataVo.lv ?? int.MaxValue))?.Node);
        }

        Tap("unlockBt");
        // Each round without a level-up uses one item, the first whose button takes the tap; after
        // 20 rounds it gives up.
        for (var uses = 0; uses < 20 && !Tap("lvUpBt"); uses++)
        {
            // Notes come before particles.
            Tap("upgradeBt");
            _ = Control("Main/ScienceCivilizedWin/upgradeBox").AllBelow<Button>().Where(button => button.Node.Name == "useBt").ToList()
                .Exists(button => Tap(button.Node));
        }
    }

    private void DrawCard()
    {
        if (Tap("freeBt"))
        {
            Settle(2);
        }
    }

    private void Trade()
    {
        // Takes the first planet, and looks for the button only within its row.
        if (Shown<ItemTradingWinPlanetList>() is [var planet, ..])
        {
            Tap("goTradingBt", planet.Node);
        }
    }

    private void Donate()
    {
        // Without a league he joins one, and leaves donating to a later visit.
        if (Tap("joinLeagueBt"))
        {
            Press("joinBt");
            return;
        }

        Press("donateBt");
        Tap("donateBt");
    }

    /// <summary>Opens a window of the overlay, if its button is there.</summary>
    private void Visit(string button, Action errand)
    {
        GoToCity();
        if (Tap(button) && OpenWindows().Count > 0)
        {
            UnlessInterrupted(errand);
            // Comes after the errand, so that the look covers what the errand has changed.
            LookAgain(button);
        }
    }

    /// <summary>Once a day for each button: whether what its window says is still true.</summary>
    private void LookAgain(string button)
    {
        // The battle is asked about first, as Add would otherwise use up the day's only look at
        // this button.
        if (!IsInBattle && lookedAt.Add((Day, button)))
        {
            stale.AddRange(Look.FindStale(SecondLook.MostTexts).Select(line => $"Day {Day}, {button}: {line}"));
        }
    }
}
