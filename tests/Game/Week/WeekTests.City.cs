using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>What the newcomer does in the city, once a task's button has led there.</summary>
public sealed partial class WeekTests
{
    private static Build BuildingOf(int id) => Common.allBuildItemVos.Find(build => build.buildId == id)!;

    private static bool IsBuilderBusy => IncClass.getBuildingMissionNum() >= Common.userVo.now_build_line;

    private bool TapFrame() => Shown<ClickFrame>().Exists(frame => Tap(frame.Node.Parent));

    private void GoToCity()
    {
        Press(() =>
        {
            ClearScreen();
            return IncClass.isShown(WinName.CityWin) || Tap("cityBt");
        }, "way to the city");
    }

    private void Visit(short building, string button, Action errand) => UnlessInterrupted(() =>
    {
        GoToCity();
        CityWin.Instance!.showBuilding(building);
        Settle(1);
        Press(button);
        Settle();
        errand();
    });

    private void Harvest()
    {
        GoToCity();
        foreach (var building in new[] { BuildId.Core, BuildId.Metal, BuildId.Particle })
        {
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

    private static bool WaitsForBuilder(proto_task_info task) => task.task_sort_id switch
    {
        TaskSort.RaiseBuilding => IsBuilderBusy || BuildingOf(task.tool_id) is { missionId: > 0 },
        TaskSort.PlaceTower => IsBuilderBusy || Common.allFortressBuildItemVos.Exists(place => place.missionId > 0),
        _ => false,
    };

    /// <summary>The overlay's hammer shows what to build next; money is kept back while the chain's own building lacks it.</summary>
    private void KeepBuilderBusy()
    {
        if (!IsBuilderBusy && (Next is not { task_sort_id: TaskSort.RaiseBuilding } task || WaitsForBuilder(task)))
        {
            GoToCity();
            if (Tap("redPoint", Driver.Get("Main/SysWin").Search("buildFreeBt")))
            {
                Settle(1);
                RaiseBuilding();
            }
        }
    }

    private void WaitForBuilder(int latest)
    {
        ClearScreen();
        for (var works = IncClass.getBuildingMissionNum(); IncClass.getBuildingMissionNum() == works && Now < latest;)
        {
            Skip(Calendar.Minute);
        }

        Settle();
    }

    private void PlaceTower()
    {
        if (TapSoon(TapFrame))
        {
            Tap(Driver.Get("Main/SpaceTowerChooseWin").Search("chooseBt"));
        }
    }

    /// <summary>Feeds the science that the window shows, or the first that can be advanced.</summary>
    private void Research(proto_task_info task)
    {
        var rows = Shown<ItemScienceCivilizedWinScienceList>();
        if (task.tool_id == 0 && rows.Where(row => row.Science.dataVo.open_task_info is not { is_finish: false }).MinBy(row => row.Science.dataVo.lv) is { } lowest)
        {
            Tap(lowest.Node);
        }

        Tap("unlockBt");
        for (var uses = 0; uses < 10 && !Tap("lvUpBt"); uses++)
        {
            Tap("upgradeBt");
            Tap("useBt", Driver.Get("Main/ScienceCivilizedWin/upgradeBox"));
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
        if (Shown<ItemTradingWinPlanetList>() is [var planet, ..])
        {
            Tap("goTradingBt", planet.Node);
        }
    }

    private void Donate()
    {
        if (Tap("joinLeagueBt"))
        {
            Press("joinBt");
            return;
        }

        Press("donateBt");
        Tap("donateBt");
    }

    /// <summary>Takes what waits in the mail, the task lists, the exam, the chronicle and the city hall.</summary>
    private void CollectRewards()
    {
        Visit("battleReportListBt", () => _ = Tap("mailBt") | Tap("pickAllBt"));
        Visit("taskBt", ClaimTasks);
        Visit("sevenLoginBt", () =>
        {
            foreach (var day in Enumerable.Range(1, Day).Where(day => Tap($"typeBt{day}")))
            {
                Shown<ItemCaptainAssessmentWinTaskList>().ForEach(row => Tap("getBt", row.Node));
                Tap(Driver.Find("Main/CaptainAssessmentWin/AnchorCenter/rigInfoBox/getBt"));
                while (ReadOn())
                {
                }
            }
        });
        Visit("historyBt", () => Tap("getBt"));
        Visit("policyBt", () =>
        {
            TapWhileOffered("completeBt");
            Tap("getBt");
        });
        if (Common.unlockFun.GetValueOrDefault(FunId.isOpenInterior))
        {
            Visit(BuildId.Core, "interiorBt", () =>
            {
                TapWhileOffered("getRewardBt");
                _ = Tap("startTaskBt") && Tap("startTaskBt");
            });
        }
    }

    private void ClaimTasks()
    {
        Press("achieveTaskBt");
        TapWhileOffered("receiveBt");
        Press("dailyTaskBt");
        TapWhileOffered("receiveBt");
    }

    /// <summary>Opens a window of the overlay, if its button is there.</summary>
    private void Visit(string button, Action errand)
    {
        GoToCity();
        if (Tap(button) && OpenWindows().Count > 0)
        {
            UnlessInterrupted(errand);
        }
    }
}
