/*
 * Plays the board raid up to a chosen event, fight or state of the player's ships. Professions
 * opens a room and starts the board, Start confirms the profession, and the other tours go on from
 * there. Arrange alters the server's board and then refreshes the client, so it needs ChessWin
 * open. Meet uses it to put a wanted event next to the start.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class BoardTour : Tour
{
    private const string Centre = "Main/ChessWin/AnchorCenter", Keys = "Main/ChessWin/AnchorBottomRight/funBox",
    Map = "Main/ChessWin/viewBox/mapBox";
    /// <summary>
    /// Rule ids of board cells, which Meet looks for on the board.
    /// </summary>
    private const short Foundry = 13, Elite = 2;

    public void Start()
    {
        Professions();
        Click($"{Centre}/chooseJobBox/jobInfoBox/chooseBt");
    }

    public void Professions()
    {
        Enter(WinName.City);
        OnServer((world, player) => RaidTour.OpenRoom(world, player, RaidKind.Board));
        FromOverlay("teamBt");
        // The room is left to run for 12.5 seconds before the start button is pressed.
        Driver.Run(12.5);
        Click("Main/RaidRoomWin/AnchorCenter/startBt");
        Driver.Run(1);
        Click($"{Centre}/chooseJobBox/jobTypeList/jobBt_{Profession.Gunner}");
    }

    public void UnderWay()
    {
        Start();
        Driver.Run(100);
        Arrange((board, me) =>
        {
            // Puts the player on the cell of the second walker, so the board must have at least
            // two.
            me.Position = board.Walkers[1].Position;
            me.Beacons = [board.Start];
        });
    }

    public void AllEvents()
    {
        Start();
        Arrange((board, me) =>
        {
            // Every cell gets one of two states: those with a rule become events, those with rule
            // 0 count as cleared.
            board.Cells.ForEach(cell => cell.State = cell.RuleId > 0 ? CellState.Event : CellState.Cleared);
            // Stands the player on the cell without a rule that is closest to start + 6, which is
            // that cell itself if it has none.
            me.Position = board.Cells.Where(cell => cell.RuleId == 0)
                .MinBy(cell => BoardGrid.Distance(cell.Position, board.Start + 6))!.Position;
        });
        Show(() => Driver.Get<ChessCamera>("Main/ChessWin/viewBox").WheelTurned(default, -3));
    }

    public void Fight() => Meet(Elite);

    public void Battle()
    {
        Fight();
        Click($"{Centre}/eventBox/btList/eventBt");
        Driver.WaitForBattle();
        Driver.Run(3);
    }

    public void Report()
    {
        Battle();
        Driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 160);
        Driver.Run(2);
    }

    public void Work() => Meet(Foundry);

    public void Effects()
    {
        Work();
        Click($"{Centre}/eventBox/btList/eventBt", $"{Keys}/buffBt");
    }

    public void Teammate()
    {
        Start();
        Driver.Run(6);
        Click($"{Map}/playerBox/player2/lookBt");
    }

    public void Ships()
    {
        Start();
        // Spreads the hulls by order: the first ship gets 0, then 0.25, 0.5 and 0.75.
        Arrange((_, me) => me.Hulls = me.Hulls.Index().ToDictionary(ship => ship.Item.Key, ship => ship.Index / 4f));
        Click($"{Keys}/changeBt");
    }

    public void Beaten()
    {
        Start();
        Arrange((board, me) =>
        {
            me.Hulls = me.Hulls.ToDictionary(ship => ship.Key, _ => 0f);
            // Counted from the client's time, so the wait has 40 seconds to go when it is set.
            me.ReadyAt = Common.userVo.system_time + 40;
        });
    }

    public void Change()
    {
        Start();
        Click($"{Keys}/jobLookBt");
    }

    public void Help()
    {
        Start();
        Click("Main/ChessWin/AnchorTopRight/helpBt");
    }

    private void Meet(short rule)
    {
        Start();
        var position = 0;
        Arrange((board, me) =>
        {
            // The cell after the start takes over rule and hulls from the first cell that has the
            // rule; First throws if the board has none. The position is kept for the click below:
            // a start of 40 leads to cell41.
            var (cell, model) = (board.At(position = board.Start + 1)!, board.Cells.First(one => one.RuleId == rule));
            cell.RuleId = rule;
            cell.Hulls = model.Hulls;
            cell.State = CellState.Event;
            // One damaged ship, at half its hull, makes the event meet a fleet that isn't whole.
            me.Hulls[me.Hulls.Keys.First()] = 0.5f;
        });
        Click($"{Map}/pointBox/cell{position}/tileBt");
    }

    private void Arrange(Action<Board, Walker> change)
    {
        OnServer((world, player) =>
        {
            // The board is found by the room the client is in, and the walker by the player's id,
            // so both must already have joined.
            var board = world.Module<MysteryBoards>().Find(Common.roomId)!;
            change(board, board.Walkers.First(walker => walker.Id == player.Id));
        });
        Show(ChessWin.Instance!.refreshData);
    }
}
