using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// A newcomer does what the overlay says, one task after the other, and presses what it points at. Each task can be done, and pays.
/// </summary>
public abstract class NewcomerErrand : IDisposable
{
    private const string Login = "Main/LoginWin/AnchorCenter";
    protected const string Task = "Main/SysWin/AnchorBottom/taskListBox/ItemSysWinTaskList1";
    protected const string Wrench = "Main/SysWin/AnchorBottomLeft/leftFunctionList/repairTipBt";

    private const int AfterFirstHour = 1019;

    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;

    protected static proto_task_info? Next => SysWin.Instance?.mainTaskItem?.dataVo;

    protected GameDriver Driver { get; private set; } = null!;

    protected SecondLook Look { get; private set; } = null!;

    /// <summary>Another world is tried with WORLD_SEED=2 in the environment.</summary>
    private static int Seed =>
        int.TryParse(Environment.GetEnvironmentVariable("WORLD_SEED"), out var seed) ? seed : new ServerSettings().Seed;

    public void Dispose()
    {
        Look.Dispose();
        Driver.Dispose();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>From the login to the last task of the first hour, by pressing what the game points at.</summary>
    protected void PlayFirstHour()
    {
        Start(GameDriver.Noon);
        Driver.Click($"{Login}/agreementBox/chooseBox/confirmBt");
        Driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        Driver.Confirm();
        WaitForCity();
        Assert.Null(Driver.Find("Main/HelpWin"));
        while (Next is { } task && task.task_id != AfterFirstHour)
        {
            DoAsShown(task);
            var money = Common.userVo.game_money;
            Driver.Click(Driver.Find($"{Task}/buttonBox/pickBt/ClickFrame/clickFrame") ?? Driver.Get($"{Task}/buttonBox/pickBt"));
            Driver.WaitUntil(() => Next!.task_id != task.task_id, "the next task");
            Driver.Run(0.2);
            Assert.Equal(money + task_config.GetObj(task.task_id).GameMoney, Common.userVo.game_money);
        }
    }

    /// <summary>Closes the game, and starts it again at a time of the server's clock.</summary>
    protected void ComeBack(int time)
    {
        Driver.WaitForServer();
        Look.Dispose();
        Driver.Dispose();
        Start(time);
        WaitForCity();
    }

    /// <summary>Goes on with one of the checked-in saves of earlier versions.</summary>
    protected void Continue(string save, int time)
    {
        SavedStates.Unpack(save, folder);
        Start(time);
        Driver.Enter();
        Driver.OpenCity();
    }

    private void Start(int time)
    {
        Driver = new GameDriver(Game.MakeStage(new Desktop(), Path.Combine(folder, "client")),
            new ServerSettings { Folder = folder, StartTime = time, Seed = Seed });

        Look = new(Driver);
        Driver.Auditor.IsHurried = true;

        // A reply could otherwise come within the frame or after it, and over days that changes what is drawn and met.
        Net.Sent += (_, _) => Driver.WaitForServer();

        // So would the flight of the battle pass's lights, which decides when a level's reward can be taken.
        Common.random = new(Seed);
        Driver.Run(0.5);
    }

    private void WaitForCity()
    {
        Driver.WaitUntil(
            () => SysWin.Instance?.mainTaskItem is not null && Driver.Find("Main/LoadingWin") is not { IsShown: true }, "the home city",
            20);
        Windows.Close(WinName.NoticeWin);
        Driver.Run(0.5);
    }

    private void DoAsShown(proto_task_info task)
    {
        while (!Next!.is_finish)
        {
            if (task.task_sort_id == TaskSort.Defeat && Driver.Get(Wrench).IsShown)
            {
                Driver.Click(Wrench);
                RepairAll();
            }

            if (task.task_sort_id != TaskSort.Name)
            {
                Driver.Click($"{Task}/buttonBox/gotoBt");
            }

            switch (task.task_sort_id)
            {
                case TaskSort.Harvest:
                    PressFrame();
                    Driver.Run(2);
                    break;
                case TaskSort.RaiseBuilding:
                    PressFrame();
                    Driver.Run(0.5);
                    if (Next.now_num > 0)
                    {
                        Driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
                    }

                    var level = Next.now_num;
                    Driver.WaitUntil(() => Next.now_num > level, "the building to be raised", 300);
                    Driver.Run(0.5);
                    Driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin), "the end of the announcement");
                    break;
                case TaskSort.Defeat or TaskSort.Gather:
                    SendFleet();
                    break;
                case TaskSort.UseItem:
                    Driver.Run(0.5);
                    Driver.Click("Main/BagWin/AnchorCenter/goodsInfoBox/moreUseBox/useBt");
                    Driver.Run(0.5);
                    Driver.Click("Main/BagWin/AnchorCenter/closeBt");
                    break;
                case TaskSort.BuildShip:
                    PressFrame();
                    Driver.Run(1);
                    PressFrame();
                    Driver.WaitFor("Main/NewItemWin/clickTip");
                    Driver.Run(2.5);
                    Driver.ClickAt(Vector2.Zero);
                    Driver.Run(0.5);
                    Driver.Click("Main/RigFactoryWin/closeBt");
                    break;
                case TaskSort.RepairShip:
                    PressFrame();
                    RepairAll();
                    break;
                case TaskSort.Recruit:
                    PressFrame();
                    RecruitAndAssign();
                    break;
                case TaskSort.RaiseEquipmentOfType:
                    // The building's button, the ship, the tab, and then the button until the window hands back to the task.
                    PressFrame();
                    Driver.Run(1);
                    while (Windows.IsOpen(WinName.StrengthenWin))
                    {
                        PressFrame();
                        Driver.Run(0.5);
                    }

                    Assert.Equal("pickBt", FindFrame().Node.Parent!.Name);
                    break;
                case TaskSort.Name:
                    Driver.WaitFor("Main/CreateRoleWin");
                    Driver.Run(0.5);
                    Driver.Click("Main/CreateRoleWin/randomName");
                    Driver.Run(0.2);
                    Driver.Click("Main/CreateRoleWin/startGame");
                    break;
            }

            Driver.Run(0.5);
        }
    }

    /// <summary>A newcomer's repairs are short enough to be finished for nothing.</summary>
    private void RepairAll()
    {
        const string Row = "Main/RepairWin/repairListBox/repairGridBox/repairList/ItemRepairList";
        Driver.Run(1);
        while (Driver.Find(Row) is not null)
        {
            Driver.Click($"{Row}/repairBt");
            Driver.Run(0.5);
            Driver.Click($"{Row}/repairingTip/finishBt");
            Driver.Run(0.5);
        }

        Driver.Click("Main/RepairWin/closeBt");
        Driver.Run(0.5);
    }

    /// <summary>Takes the captain with the amber button, and follows the way to a ship.</summary>
    private void RecruitAndAssign()
    {
        const string Offer = "Main/EmployHeroWin/AnchorCenter/employBox2";
        Driver.Run(1);
        Driver.Click($"{Offer}/heroBox/employBt");
        Driver.Run(1);
        Driver.Click("Main/NewHeroWin/clickBox");
        Driver.Click($"{Offer}/noneBox/goHeroBt");
        Driver.Run(1);
        PressFrame();
        Driver.Run(0.5);
        Driver.Click("Main/HeroWin/AnchorCenter/chooseRigBox/rigListBox/rigListGridBox/rigList/ItemRigHeroList1");
        Driver.WaitUntil(() => HeroWin.Instance!.nowHeroItem!._userRigId > 0, "the captain to board");
        Driver.Press(Key.Escape);
    }

    /// <summary>Presses what the game has put a frame on.</summary>
    private void PressFrame() => Driver.Click(PathOf(FindFrame().Node.Find("clickFrame")!));

    private ClickFrame FindFrame()
    {
        ClickFrame? frame = null;
        Driver.WaitUntil(() => (frame = GameDriver.Main.Node.AllBelow<ClickFrame>().FirstOrDefault(frame => frame.IsShown)) is not null,
            "a frame on what to press");
        Driver.Run(1.2);
        return frame!;
    }

    /// <summary>Drags the fleet onto what the game points at, and waits until it is back.</summary>
    private void SendFleet()
    {
        const string Report = "Main/BattleReportWin/pvpReportPanel/closeBt";
        var target = FindFrame().Node.GetAbove<MapItem>()!;
        var fleet = Fleets().Single();
        while (Driver.Stage.Input.Hit(fleet.Node.WorldPosition)?.Node.GetAbove<MapItem>() != fleet && Common.mapSize < 5)
        {
            // It lies under the overlay: from farther away both are in sight.
            Driver.Stage.Input.WheelTurned(Vector2.Zero, -1);
            Driver.Run(1);
        }

        var (start, end) = (fleet.Node.WorldPosition, target.Node.WorldPosition);
        Driver.Stage.Input.PointerDown(0, start);
        Driver.Run(0.3);
        for (var i = 1; i <= 10; i++)
        {
            Driver.Stage.Input.PointerMoved(0, Vector2.Lerp(start, end, i / 10f));
            Driver.Frame();
        }

        Driver.Stage.Input.PointerUp(0, end);
        Driver.WaitUntil(() => !Fleets().Any(), "the fleet to leave");
        Driver.WaitUntil(
            () => HasComeBack() || Driver.Find(Report) is { IsShown: true }, "the battle to end or the fleet to come back", 180);
        if (!HasComeBack())
        {
            Driver.Run(0.5);
            Driver.Click(Report);
            Driver.WaitUntil(HasComeBack, "the fleet to come back", 180);
        }

        static bool HasComeBack() => Battle.Instance is not { IsShown: true } && Fleets().Any(fleet => fleet._state == ArmyState.Stand);
    }

    private static IEnumerable<MapItem> Fleets() =>
        Common.allMapItemVos.Where(item => item is { IsOwn: true, _sortId: MapItemSort.StandArmy });

    private static string PathOf(Node node) => node.Parent is { Parent: not null } parent ? $"{PathOf(parent)}/{node.Name}" : node.Name;
}
