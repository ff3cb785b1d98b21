/*
 * Plays the events that are open only at certain hours. Each method first calls GoToEvent, which
 * lets the server's time run until the event is open and then enters it through the calendar. The
 * invasion and the board are team fights, framed by LeadTeam and LeaveTeam; the arena of honour
 * uses the same fight as the arena task, and both battles for forts end in AssaultFort.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>The fights with opening hours, which no main task asks for.</summary>
public sealed partial class WeekTests
{
    /// <summary>Waits until an event is open for long enough, and follows the calendar there.</summary>
    private void GoToEvent(int kind, Func<World, OpeningHours> hours)
    {
        // An opening with less than ten minutes left is passed over. With eight left the loop
        // skips on, minute by minute, until a later one has begun.
        const int Needed = 10 * Calendar.Minute;
        Repair();
        GoToCity();
        while (Ask(me => me.World.Calendar.Next(hours(me.World))) is var opening && (!opening.IsOpen || opening.Ends - Now < Needed))
        {
            Skip(Calendar.Minute);
        }

        // The client renews its calendar by its own frames, which have been skipped.
        Net.send(send_active_remind_type_list.Id);
        ClearScreen();
        Press("activeOpenBt");
        // The row must be of this kind and already started in the client's own view, which is why
        // the calendar is renewed first.
        Press(() => Shown<ItemActiveCenterList>().Exists(row => row.dataVo.type == kind && row._isStart && Tap(row.Node)),
            "event in the calendar");
        Press("gotoBt");
        Settle(1);
    }

    /// <summary>Makes a room, and starts when commanders have filled it.</summary>
    private void LeadTeam()
    {
        Press("createTeamBt");
        Press(() => Tap(Control("Main/RaidTeamWin/AnchorCenter/createTeamBox/funBox/chooseBt")), "choice of ships");
        PickAndSend();
        // Gives the others time to join before the start.
        Skip(20);
        Press("startBt");
        Settle(1);
    }

    private void RepelInvasion()
    {
        GoToEvent(EventKind.Invasion, world => world.Module<Invasions>().Hours);
        LeadTeam();
        // SkipUntil gives up after 200 steps, here of 10 seconds each.
        SkipUntil(_ => Windows.IsOpen(WinName.RaidEndWin), "the end of the invasion");
        LeaveTeam();
    }

    private void WalkBoard()
    {
        GoToEvent(EventKind.MysteryBoard, world => world.Module<MysteryBoards>().Hours);
        LeadTeam();
        Press($"jobBt_{Profession.Scout}", "chooseBt");
        // The server's board and walker, found by the room that LeadTeam has made. They are
        // fetched once, and their state is read again in each round.
        var board = Ask(me => me.World.Module<MysteryBoards>().Find(Common.roomId)!);
        var own = board.Walkers.Single(walker => walker.Id == Common.userId);
        // Three seconds pass after each round, even if there was no move to make.
        for (; !Windows.IsOpen(WinName.RaidEndWin); Skip(3))
        {
            // Keeps the loop from running for ever if the closing window does not come within a
            // minute of the board's end.
            Require(Now < board.Ends + Calendar.Minute, "The board does not end.");
            ReadToEnd();
            // Either side may know of the battle first, so both are asked; no step is taken during
            // one.
            if (IsInBattle || own.BattleId > 0)
            {
                CloseReport();
            }
            else if (Ask(me => BoardWalk.NextCell(board, own, me.World.Clock.Now)) is { } cell
                && Driver.Find("Main/ChessWin/viewBox") is { } view)
            {
                // The view jumps to the cell, and a few frames run, before its button is tapped.
                view.Get<ChessCamera>()!.moveTo(cell, atOnce: true);
                Driver.Run(0.1);
                Tap(view.Find($"mapBox/pointBox/cell{cell}/tileBt"));
                _ = Tap("eventBt") || Tap(Driver.Find("Main/ChessWin/AnchorCenter/eventBox")?.Search("closeBt"));
            }
        }

        LeaveTeam();
    }

    private void LeaveTeam()
    {
        Settle(5);
        Press("confirmBt");
    }

    private void FightForHonour()
    {
        GoToEvent(EventKind.HonourArena, _ => ArenaMatches.HonorHours);
        FightInArena("enterHonor", "honorBox");
    }

    private void FightForForts()
    {
        GoToEvent(EventKind.FortBattle, _ => BaseBattles.Hours);
        AssaultFort();
    }

    private void FightForBase()
    {
        GoToEvent(EventKind.LeagueBase, _ => LeagueBases.Hours);
        AssaultFort();
    }

    /// <summary>One of the outer ring, if possible one that nobody holds.</summary>
    private void AssaultFort()
    {
        // Where is lazy, so the states are checked again each time Press calls the lambda below.
        var forts = Shown<ItemBaseBattlePositionList>().Where(fort => fort is { IsReached: true, IsOwn: false, _state: FortState.Idle });
        // False sorts before true, so forts without a league come first, and among equals the
        // highest id. With 7 held and 5 and 3 free the order is 5, 3, 7; Any stops at the first
        // that can be tapped.
        Press(
            () => forts.OrderBy(fort => fort._leagueId > 0).ThenByDescending(fort => fort._id).Any(fort => Tap(fort.Button.Node)), "fort");
        Press("warBt");
        SendFleet();
    }
}
