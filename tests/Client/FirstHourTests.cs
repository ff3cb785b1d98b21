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
public sealed partial class FirstHourTests : IDisposable
{
    private const string Login = "Main/LoginWin/AnchorCenter";
    private const string Task = "Main/SysWin/AnchorBottom/taskListBox/ItemSysWinTaskList1";
    private const string Wrench = "Main/SysWin/AnchorBottomLeft/leftFunctionList/repairTipBt";

    /// <summary>The last task of the first hour.</summary>
    private const int LastTask = 1018;

    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;
    private GameDriver driver = null!;

    private static proto_task_info? Next => SysWin.Instance!.mainTaskItem!.dataVo;

    public void Dispose()
    {
        driver.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_tasks_lead_through_the_first_hour_and_on_to_a_camp()
    {
        Start();
        driver.Click($"{Login}/agreementBox/chooseBox/confirmBt");
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        driver.Click("Main/ConfirmWin/confirmBt");
        WaitForCity();
        Assert.Null(driver.Find("Main/HelpWin"));
        var begin = driver.Stage.Clock.Now;

        var count = 0;
        while (Next is { } task && task.task_id <= LastTask)
        {
            count++;
            Do(task);
            var money = Common.userVo.game_money;
            driver.Click(driver.Find($"{Task}/buttonBox/pickBt/ClickFrame/clickFrame") ?? driver.Get($"{Task}/buttonBox/pickBt"));
            driver.WaitUntil(() => Next!.task_id != task.task_id, "the next task");
            driver.Run(0.2);
            Assert.Equal(money + task_config.GetObj(task.task_id).GameMoney, Common.userVo.game_money);
        }

        Assert.True(count > 10);
        Assert.True(driver.Stage.Clock.Now - begin < 900, "So much waiting is not for beginners");

        // The outlaws of the first hour have left enough for a frigate's first star.
        var frigate = rig_config.Of(101, 1)!;
        Assert.True(IncClass.getGoodsVo(GoodsSort.Material, frigate.UpMatId)._nowNum >= frigate.UpMatNum);

        // Tomorrow everything is as it was.
        var (next, metal) = (Next!.task_id, Common.userVo.metal);
        driver.Dispose();
        Start();
        WaitForCity();
        Assert.Equal((next, metal), (Next!.task_id, Common.userVo.metal));
        GoOnToACamp();
    }

    private void Start()
    {
        driver = new GameDriver(Game.MakeStage(new Desktop(), Path.Combine(folder, "client")), new ServerSettings { Folder = folder });
        driver.Run(0.5);
    }

    private void WaitForCity()
    {
        driver.WaitUntil(
            () => SysWin.Instance?.mainTaskItem is not null && driver.Find("Main/LoadingWin") is not { IsShown: true }, "the home city", 20);
        Windows.Close(WinName.NoticeWin);
        driver.Run(0.5);
    }

    private void Do(proto_task_info task)
    {
        while (!Next!.is_finish)
        {
            if (task.task_sort_id == TaskSort.Defeat && driver.Get(Wrench).IsShown)
            {
                driver.Click(Wrench);
                RepairAll();
            }

            if (task.task_sort_id != TaskSort.Name)
            {
                driver.Click($"{Task}/buttonBox/gotoBt");
            }

            switch (task.task_sort_id)
            {
                case TaskSort.Harvest:
                    PressFrame();
                    driver.Run(2);
                    break;
                case TaskSort.RaiseBuilding:
                    PressFrame();
                    driver.Run(0.5);
                    if (Next.now_num > 0)
                    {
                        driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
                    }

                    var level = Next.now_num;
                    driver.WaitUntil(() => Next.now_num > level, "the building to be raised", 300);
                    driver.Run(0.5);
                    driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin), "the end of the announcement");
                    break;
                case TaskSort.Defeat or TaskSort.Gather:
                    SendFleet();
                    break;
                case TaskSort.UseItem:
                    driver.Run(0.5);
                    driver.Click("Main/BagWin/AnchorCenter/goodsInfoBox/moreUseBox/useBt");
                    driver.Run(0.5);
                    driver.Click("Main/BagWin/AnchorCenter/closeBt");
                    break;
                case TaskSort.BuildShip:
                    PressFrame();
                    CloseHelp();
                    PressFrame();
                    driver.WaitFor("Main/NewItemWin/clickTip");
                    driver.Run(2.5);
                    driver.ClickAt(Vector2.Zero);
                    driver.Run(0.5);
                    driver.Click("Main/RigFactoryWin/closeBt");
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
                    CloseHelp();
                    while (Windows.IsOpen(WinName.StrengthenWin))
                    {
                        PressFrame();
                        driver.Run(0.5);
                    }

                    Assert.Equal("pickBt", FindFrame().Node.Parent!.Name);
                    break;
                case TaskSort.Name:
                    driver.WaitFor("Main/CreateRoleWin");
                    driver.Run(0.5);
                    driver.Click("Main/CreateRoleWin/randomName");
                    driver.Run(0.2);
                    driver.Click("Main/CreateRoleWin/startGame");
                    break;
            }

            driver.Run(0.5);
        }
    }

    /// <summary>A newcomer's repairs are short enough to be finished for nothing.</summary>
    private void RepairAll()
    {
        const string Row = "Main/RepairWin/repairListBox/repairGridBox/repairList/ItemRepairList";
        CloseHelp();
        while (driver.Find(Row) is not null)
        {
            driver.Click($"{Row}/repairBt");
            driver.Run(0.5);
            driver.Click($"{Row}/repairingTip/finishBt");
            driver.Run(0.5);
        }

        driver.Click("Main/RepairWin/closeBt");
        driver.Run(0.5);
    }

    private void CloseHelp()
    {
        driver.Run(0.5);
        Windows.Close(WinName.HelpWin);
        driver.Run(0.5);
    }

    /// <summary>Takes the captain with the amber button, and follows the way to a ship.</summary>
    private void RecruitAndAssign()
    {
        const string Offer = "Main/EmployHeroWin/AnchorCenter/employBox2";
        CloseHelp();
        driver.Click($"{Offer}/heroBox/employBt");
        driver.Run(1);
        driver.Click("Main/NewHeroWin/clickBox");
        driver.Click($"{Offer}/noneBox/goHeroBt");
        CloseHelp();
        PressFrame();
        driver.Run(0.5);
        driver.Click("Main/HeroWin/AnchorCenter/chooseRigBox/rigListBox/rigListGridBox/rigList/ItemRigHeroList1");
        driver.WaitUntil(() => HeroWin.Instance!.nowHeroItem!._userRigId > 0, "the captain to board");
        driver.Press(Key.Escape);
    }

    /// <summary>Presses what the game has put a frame on.</summary>
    private void PressFrame() => driver.Click(PathOf(FindFrame().Node.Find("clickFrame")!));

    private ClickFrame FindFrame()
    {
        ClickFrame? frame = null;
        driver.WaitUntil(() => (frame = GameDriver.Main.Node.AllBelow<ClickFrame>().FirstOrDefault(frame => frame.IsShown)) is not null, "a frame on what to press");
        driver.Run(1.2);
        return frame!;
    }

    /// <summary>Drags the fleet onto what the game points at, and waits until it is back.</summary>
    private void SendFleet()
    {
        const string Report = "Main/BattleReportWin/pvpReportPanel/closeBt";
        var target = FindFrame().Node.GetAbove<MapItem>()!;
        var fleet = Fleets().Single();
        var (start, end) = (fleet.Node.WorldPosition, target.Node.WorldPosition);
        driver.Stage.Input.PointerDown(0, start);
        driver.Run(0.3);
        for (var i = 1; i <= 10; i++)
        {
            driver.Stage.Input.PointerMoved(0, Vector2.Lerp(start, end, i / 10f));
            driver.Frame();
        }

        driver.Stage.Input.PointerUp(0, end);
        driver.WaitUntil(() => !Fleets().Any(), "the fleet to leave");
        driver.WaitUntil(() => HasComeBack() || driver.Find(Report) is { IsShown: true }, "the battle to end or the fleet to come back", 180);
        if (!HasComeBack())
        {
            driver.Run(0.5);
            driver.Click(Report);
            driver.WaitUntil(HasComeBack, "the fleet to come back", 180);
        }

        static bool HasComeBack() => Battle.Instance is not { IsShown: true } && Fleets().Any(fleet => fleet._state == ArmyState.Stand);
    }

    private static IEnumerable<MapItem> Fleets() => Common.allMapItemVos.Where(item => item is { IsOwn: true, _sortId: MapItemSort.StandArmy });

    private static string PathOf(Node node) => node.Parent is { Parent: not null } parent ? $"{PathOf(parent)}/{node.Name}" : node.Name;
}
