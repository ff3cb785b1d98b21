using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>Finds cells that end a little before the edge of their list, out of line with what stands above and below.</summary>
internal static class RaggedGrids
{
    /// <summary>More than this is left on purpose, or a line that isn't full.</summary>
    private const float Most = 16;

    public static IEnumerable<string> Below(Node root) =>
        from grid in root.AllBelow<Grid>()
        where grid is { IsShown: true, Rows: 0, Cell.X: > 0, Align: Align.Left }
        where grid.Node.Children.Count(child => child.Active) >= grid.Columns
        let left = grid.Width - (grid.Columns * (grid.Cell.X + grid.Gap.X)) + grid.Gap.X
        where left is > 1 and <= Most
        select $"{left:0.#} units out of line: {grid.Node}";
}
