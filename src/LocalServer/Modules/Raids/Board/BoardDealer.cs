/*
 * Deal builds one run's cells in a fixed order: a full shuffled grid, then the boss, the elites,
 * the gaps and last the lesser events. A temporary Board serves only to look up cells and
 * neighbours. The boss stays out of it until the end, so IsOnePiece checks the grid without it.
 * Random choices come from the caller's Random.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Lays out a new board: the start on the left, the boss on the right, gaps to walk around, and events by lot.</summary>
internal static class BoardDealer
{
    private const int Columns = 11, Rows = 7, Gaps = 13;

    public const int Start = Rows / 2 * BoardGrid.Width;

    /// <summary>The elites stand in different rows and columns, so that the team has to part.</summary>
    private static readonly int[] EliteColumns = [4, 7, 9], EliteRows = [0, Rows / 2, Rows - 1];

    public static List<Cell> Deal(Random random)
    {
        var rules = fb_mystery_rule_config.GetList().SelectMany(rule => Enumerable.Repeat(rule, rule.Count)).ToLookup(rule => rule.Type);
        var cells = Enumerable.Range(0, Columns * Rows).Select(i => new Cell { Position = PositionOf(i % Columns, i / Columns) }).ToArray();
        random.Shuffle(cells);
        var board = new Board { Cells = [.. cells] };

        // Beyond the last column the boss is in nobody's way.
        var boss = new Cell { Position = PositionOf(Columns, random.Next(1, Rows - 1)) };
        Put(boss, rules[BoardEventType.Boss].Single());
        var rows = EliteRows.ToArray();
        random.Shuffle(rows);
        foreach (var (elite, column, row) in rules[BoardEventType.Elite].Zip(EliteColumns, rows))
        {
            var cell = board.At(PositionOf(column, row))!;
            Put(cell, elite);
            // Elites are in the open from the start, while the other cells begin in fog.
            cell.Reveal();
        }

        var free = new Queue<Cell>(cells.Where(cell => cell.RuleId == 0 && BoardGrid.Distance(cell.Position, Start) > 1));
        for (var gaps = 0; gaps < Gaps; gaps++)
        {
            var gap = free.Dequeue();
            board.Cells.Remove(gap);
            // A gap goes back if it touches the boss or cuts the grid apart, so 13 is the most
            // gaps, not a promise. A cell put back has already left the queue and stays without an
            // event.
            if (BoardGrid.AreAdjacent(gap.Position, boss.Position) || !IsOnePiece(board))
            {
                board.Cells.Add(gap);
            }
        }

        var lesser = rules.Where(type => type.Key is not (BoardEventType.Elite or BoardEventType.Boss)).SelectMany(type => type);
        foreach (var (cell, rule) in free.Zip(lesser))
        {
            Put(cell, rule);
        }

        return [.. board.Cells.Append(boss).OrderBy(cell => cell.Position)];
    }

    private static int PositionOf(int column, int row) => (row * BoardGrid.Width) + column;

    private static void Put(Cell cell, fb_mystery_rule_config rule)
    {
        cell.RuleId = (short)rule.Id;
        cell.Hulls = [.. rule.ShipTypes.Select(_ => 1f)];
    }

    /// <summary>
    /// The list grows while it is walked, so the search spreads from the start until no new
    /// neighbour turns up.
    /// </summary>
    private static bool IsOnePiece(Board board)
    {
        List<int> reached = [Start];
        for (var i = 0; i < reached.Count; i++)
        {
            reached.AddRange([.. board.Around(reached[i]).Select(cell => cell.Position).Except(reached)]);
        }

        return reached.Count == board.Cells.Count;
    }
}
