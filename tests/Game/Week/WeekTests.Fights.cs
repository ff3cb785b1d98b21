using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>Where the newcomer sends the fleet, once a task's button has led there.</summary>
public sealed partial class WeekTests
{
    /// <summary>Of the present go at a task.</summary>
    private bool hasSentFleet, isBeaten;

    private void SendFleet(int ships = Fleet.Size)
    {
        if (Windows.IsOpen(WinName.WarWin))
        {
            Tap("autoRigBt");
            for (var slot = Fleet.Size; slot > ships; slot--)
            {
                Tap("heroRig", Driver.Get($"Main/WarWin/AnchorCenter/shipBox/warShipBox/itemWarHeroList{slot}"));
            }

            _ = Tap("mapGotoWarBt") || Tap("cityGotoWarBt");
            hasSentFleet |= !Windows.IsOpen(WinName.WarWin);
            WaitForFleets();
        }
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
            var prey = ListNearby(tab: 1).Where(row => row.dataVo is { sort_id: MapItemSort.NPC, battle_id: 0 } && row.dataVo.power < power).MaxBy(row => row.dataVo.lv);
            if (prey is not null && Tap("infoBt", prey.Node) && Tap("atkBt"))
            {
                SendFleet();
            }
        }

        Skip(Math.Max(0, begin + (10 * Calendar.Minute) - Now));
    }

    private List<ItemNearMapWinNearList> ListNearby(int tab)
    {
        ClearScreen();
        _ = IncClass.isShown(WinName.Map) || Tap("mapBt");
        Press("nearMapBt", $"nearSortBt{tab}");
        return Shown<ItemNearMapWinNearList>();
    }

    private void FreeTown()
    {
        var road = Shown<ItemMarchList>();
        if (Tap(road.Find(town => town is { isAllow: true, isPass: false })?.townBt.Node) && Tap("warBt"))
        {
            SendFleet();
        }

        Settle(1);
        Shown<ItemMarchList>().FindAll(town => town is { isPass: true, isReceive: false }).ForEach(town => Tap("boxBt", town.Node));
    }

    /// <summary>The kinds take turns; the harder form is tried from the level that it is made for.</summary>
    private void Raid()
    {
        var kind = 1 + (Ask(me => Goals.TimesDone(me, TaskSort.WinRaid, 0)) % RaidKind.Solo.Count);
        Tap($"raidBt{kind}");
        if (BuildingOf(BuildId.Core).lv >= fb_config.Of(kind, 2)!.LimitLv)
        {
            Tap("changeDifficultBt2");
        }

        Tap("battleRaidBt");
        SendFleet();
    }

    /// <summary>A team that has outgrown its division moves up to the next.</summary>
    private void FightInArena()
    {
        Tap("confirmBt");
        var champions = Driver.Find("Main/ArenaWin/entranceBox/enterChampions");
        _ = Tap("enterBt", champions) || Tap("chooseBt", champions);
        if (Driver.Get<Button>("Main/ArenaWin/championsBox/matchBt") is { IsShown: true, Disabled: false } && !FindOpponent())
        {
            _ = Tap("abandonBt") ? Tap("confirmBt") : Tap(Driver.Find("Main/ArenaWin/championsBox/closeBt"));
            Tap("nextBt", champions);
            Tap("chooseBt", champions);
            FindOpponent();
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

            Tap("closeBt", Driver.Get("Main/ArenaWin").Search("adjustBox"));
            Press("matchBt");
        }

        for (var seconds = 0; seconds < 15 && !IsInBattle; seconds++)
        {
            Driver.Run(1);
        }

        return hasSentFleet = IsInBattle;
    }

    private void FightStory()
    {
        if (Shown<ItemStoryList>().TrueForAll(level => level._isFinish) && Tap("rewardBt") && Tap("getBt"))
        {
            Settle(3);
            while (ReadOn())
            {
            }
        }

        if (Shown<ItemStoryList>().Find(level => level is { _isOpen: true, _isFinish: false }) is { } next && Tap(next.townBt.Node) && Tap("warBt"))
        {
            SendFleet(story_battle_config.GetObj(next.dataVo.id).MostShips);
        }
    }

    private void Explore()
    {
        Settle(1);
        if (Shown<ItemStarExplorationWinStarInfoList>().Exists(planet => Tap("warBt", planet.Node)))
        {
            SendFleet();
        }
    }

    /// <summary>The easiest nearby; hunts are left out, as their prey may be of the own league.</summary>
    private void JoinEvent()
    {
        var events = ListNearby(tab: 5).Where(row => row.dataVo.sort_id == MapItemSort.Event && task_config.GetObj(row.dataVo.task_id).Task_SortId != TaskSort.Hunt);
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
            Press("atkBt");
            Settle(2);
            WaitForFleets();
        }
    }

    private void TakeTrial()
    {
        if (Tap(Screen.AllBelow<Button>().FirstOrDefault(button => button is { Node.Name: "battleBt", IsShown: true })?.Node))
        {
            SendFleet();
        }
    }
}
