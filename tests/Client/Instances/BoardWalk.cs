using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>How a player goes over the mystery board: always towards the nearest event or fog.</summary>
internal static class BoardWalk
{
    /// <returns>The cell to click; null while there is nothing to do but wait.</returns>
    public static int? NextCell(Board board, Walker own, int now)
    {
        Cell? GoalAt(int position) => board.Around(position).FirstOrDefault(cell =>
            (cell.State == CellState.Event || (cell.State == CellState.Fog && cell.RuleId != fb_mystery_rule_config.BossId))
            && !board.Walkers.Exists(mate => mate.BattleId > 0 && mate.Target == cell.Position));

        var way = own.ReadyAt > now ? null : board.WayTo(own.Position, position => GoalAt(position) is not null);
        return way is null ? null : way.Count > 1 ? way[1] : GoalAt(way[0])!.Position;
    }
}
