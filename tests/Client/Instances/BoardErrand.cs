using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>A player who makes a room for the mystery board, and plays there.</summary>
public abstract class BoardErrand() : RaidErrand(WinName.ChessWin)
{
    protected const string Keys = "AnchorBottomRight/funBox", EventBox = "AnchorCenter/eventBox", Chooser = "AnchorCenter/chooseJobBox";

    /// <summary>The server's. Its time stands, so it can be read between the frames.</summary>
    protected Board Board
    {
        get
        {
            Board? board = null;
            Driver.Server.Do(world => board = world.Module<MysteryBoards>().Find(Common.roomId));
            return board!;
        }
    }

    protected Walker Own => Board.Walkers.Single(walker => walker.Id == Common.userId);

    protected void SetOut(sbyte profession)
    {
        OnServer(me =>
        {
            me.Info.money = 100;
            me.LogType = Reason.Silent;
        });
        MakeRoom(RaidKind.Board);
        Driver.Run(12);
        Press("Main/RaidRoomWin/AnchorCenter/startBt");
        Driver.Run(1);
        Click($"{Chooser}/jobTypeList/jobBt_{profession}", $"{Chooser}/jobInfoBox/chooseBt");
    }

    protected void ClickCell(int position)
    {
        Driver.Get<ChessCamera>("Main/ChessWin/viewBox").moveTo(position, atOnce: true);
        Driver.Run(0.1);
        Click($"viewBox/mapBox/pointBox/cell{position}/tileBt");
    }

    /// <summary>Changes the board, with the commanders held where they are.</summary>
    protected void Arrange(Action<Board, Walker> change)
    {
        Board.Walkers.FindAll(walker => walker != Own).ForEach(mate => mate.ReadyAt = Board.Ends);
        change(Board, Own);
        ChessWin.Instance!.refreshData();
        Driver.Run(0.6);
    }

    /// <summary>Puts an event some columns to the right of the start, and opens its box.</summary>
    protected Cell Meet(short rule, int columns = 1)
    {
        var cell = new Cell
        {
            Position = Board.Start + columns, RuleId = rule, State = CellState.Event,
            Hulls = [.. fb_mystery_rule_config.GetObj(rule).ShipTypes.Select(_ => 1f)],
        };
        Arrange((board, own) =>
        {
            board.Cells = [.. board.Cells.Where(other => other.Position != cell.Position), cell];
            own.Position = board.Start;
            own.ReadyAt = 0;
        });
        ClickCell(cell.Position);
        return cell;
    }

    protected void FightItOut()
    {
        Driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 200);
        Driver.Run(3);
        Press("Main/BattleReportWin/pvpReportPanel/closeBt");
        WaitToBeBackIn(WinName.ChessWin);
    }
}
