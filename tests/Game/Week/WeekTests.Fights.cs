using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>Where the newcomer sends the fleet, once a task's button has led there.</summary>
public sealed partial class WeekTests
{
    private void SendFleet()
    {
        if (Windows.IsOpen(WinName.WarWin))
        {
            PickAndSend();
            WaitForFleets();
        }
    }

    private void PickAndSend()
    {
        Tap("autoRigBt");
        _ = Tap("mapGotoWarBt") || Tap("cityGotoWarBt");

        // A rally is called, or a shield given up, only after a question.
        _ = Windows.IsOpen(WinName.WarWin) && Tap(Driver.Find(GameDriver.Yes));
    }

    /// <summary>Attacks, or gathers at, what the map has put a frame on.</summary>
    private void GoForTarget()
    {
        Tap("attackArmyBt");
        Tap("atkBt");
        SendFleet();
    }

    /// <summary>Three times the strongest outlaws nearby that look weaker than the fleet.</summary>
    private void Hunt()
    {
        var begin = Now;
        for (var hunts = 0; hunts < 3; hunts++)
        {
            Repair();
            var power = Ask(me => Fleets.PowerOf(me, Fleets.Strongest(me)));
            var prey = ListNearby(tab: 1).Where(row => row.dataVo is { sort_id: MapItemSort.NPC, battle_id: 0 } && row.dataVo.power < power)
                .MaxBy(row => row.dataVo.lv);
            if (prey is not null && Tap("infoBt", prey.Node) && Tap("atkBt"))
            {
                SendFleet();
            }
        }

        Skip(Math.Max(0, begin + (10 * Calendar.Minute) - Now));
    }

    private List<ItemNearMapWinNearList> ListNearby(int tab)
    {
        GoToMap();
        Press("nearMapBt", $"nearSortBt{tab}");
        return Shown<ItemNearMapWinNearList>();
    }

    /// <summary>A team that has outgrown its division moves up to the next.</summary>
    private void FightInArena(string entranceName, string boxName)
    {
        Tap("confirmBt");
        var (entrance, box) = (Control($"Main/ArenaWin/entranceBox/{entranceName}"), Control($"Main/ArenaWin/{boxName}"));
        bool CanMatch() => box.Find<Button>("matchBt") is { IsShown: true, Disabled: false };
        _ = Tap("enterBt", entrance) || Tap("chooseBt", entrance);
        Settle(1);
        for (var division = 2; division <= ArenaMode.Brackets && CanMatch() && !FindOpponent(); division++)
        {
            _ = Tap("abandonBt") ? Tap("confirmBt") : Tap(box.Find("closeBt"));
            for (var step = 1; step < division; step++)
            {
                Tap("nextBt", entrance);
            }

            Tap("chooseBt", entrance);
        }

        // Ships that fight for honour don't steer until they are told to, and an even fight needs its skills in time.
        if (IsInBattle && boxName == "honorBox")
        {
            Settle(2);
            Driver.Press(Key.C);
            SkipUntil(_ => !IsInBattle || BattleReportWin.Instance is not null, "the end of the fight", step: 2);
        }

        WaitForFleets();
    }

    /// <summary>Without a team the window points at where one is put together.</summary>
    private bool FindOpponent()
    {
        if (Tap("matchBt") && TapFrame())
        {
            Press("reconfigureBt");
            SendFleet();
            if (Windows.IsOpen(WinName.WarWin))
            {
                Driver.Press(Key.Escape);
                Settle();
            }

            Tap("closeBt", Control("Main/ArenaWin").Search("adjustBox"));
            Press("matchBt");
        }

        for (var seconds = 0; seconds < 15 && !IsInBattle; seconds++)
        {
            Driver.Run(1);
        }

        return IsInBattle;
    }

    /// <summary>Before the game is closed, the fleet is sent to the richest field nearby.</summary>
    private void SendToGather()
    {
        Repair();
        var fields = ListNearby(tab: 2).Where(row => row.dataVo is { sort_id: MapItemSort.Metal, state: not ArmyState.Mine, battle_id: 0 });
        if (fields.MaxBy(row => row.dataVo.lv) is { } richest && Tap("infoBt", richest.Node) && Tap("atkBt"))
        {
            PickAndSend();
        }
    }

    private void Explore(bool waits)
    {
        Settle(1);
        if (Shown<ItemStarExplorationWinStarInfoList>().Exists(planet => Tap("warBt", planet.Node)))
        {
            (waits ? SendFleet : (Action)PickAndSend)();
        }
    }

    /// <summary>The easiest nearby.</summary>
    private void JoinEvent()
    {
        var events = ListNearby(tab: 5).Where(row => row.dataVo.sort_id == MapItemSort.Event);
        if (events.MinBy(row => row.dataVo.lv) is { } easiest && Tap("infoBt", easiest.Node) && Tap("getTaskBt"))
        {
            SendFleet();
        }
    }

    private void AttackThroughWormhole()
    {
        if (Tap("warBt"))
        {
            SendFleet();
            Settle(2);
            Tap("atkBt");
            Settle(2);
            WaitForFleets();
        }
    }

    private bool TakeTrial() =>
        Tap(Screen.AllBelow<Button>().FirstOrDefault(button => button is { Node.Name: "battleBt", IsShown: true })?.Node)
        && WinsWithFleet(TaskSort.WinBattle);
}
