using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>The parts of the screen that must be drawn anew, counted in square tiles of device pixels.</summary>
internal sealed class Damage
{
    private const int Tile = 16;

    /// <summary>Above this share of the screen, drawing all of it on all cores is quicker.</summary>
    private const float MostShare = 0.5f;

    private bool[] tiles = [];
    private int columns;
    private int rows;
    private int count;

    public bool IsEmpty => count == 0;

    public bool IsLarge => count > tiles.Length * MostShare;

    public void Clear(Vector2 screen)
    {
        columns = (int)MathF.Ceiling(screen.X / Tile);
        rows = (int)MathF.Ceiling(screen.Y / Tile);
        count = 0;
        if (tiles.Length != columns * rows)
        {
            tiles = new bool[columns * rows];
        }

        Array.Clear(tiles);
    }

    /// <param name="toPixels">From the units of the box to device pixels.</param>
    public void Add(SKRect box, Matrix3x2 toPixels)
    {
        if (box.IsEmpty || IsLarge)
        {
            return;
        }

        // The bounds of a long road that runs aslant are mostly empty: it is taken piece by piece.
        const int MostPieces = 256;
        var length = box.Width * new Vector2(toPixels.M11, toPixels.M12).Length();
        var pieces = toPixels.M12 != 0 && box.Width > 2 * box.Height ? Math.Clamp((int)(length / Tile), 1, MostPieces) : 1;
        for (var i = 0; i < pieces; i++)
        {
            var piece = TilesOf(SKRect.Create(box.Left + (box.Width * i / pieces), box.Top, box.Width / pieces, box.Height), toPixels);
            for (var row = piece.Top; row < piece.Bottom; row++)
            {
                var run = tiles.AsSpan((row * columns) + piece.Left, piece.Width);
                count += run.Count(false);
                run.Fill(true);
            }
        }
    }

    public bool Touches(SKRect box, Matrix3x2 toPixels)
    {
        var covered = TilesOf(box, toPixels);
        for (var row = covered.Top; row < covered.Bottom; row++)
        {
            if (tiles.AsSpan((row * columns) + covered.Left, covered.Width).Contains(true))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The tiles as rectangles that don't overlap, in device pixels.</summary>
    public SKRectI[] ToRectangles()
    {
        var found = new List<SKRectI>();
        for (var row = 0; row < rows; row++)
        {
            var line = tiles.AsSpan(row * columns, columns);
            for (var from = 0; from < columns && line[from..].IndexOf(true) is var gap and >= 0;)
            {
                var left = from + gap;
                from = line[left..].IndexOf(false) is var length and >= 0 ? left + length : columns;
                Join(found, new SKRectI(left * Tile, row * Tile, from * Tile, (row + 1) * Tile));
            }
        }

        return [.. found];
    }

    private static void Join(List<SKRectI> found, SKRectI run)
    {
        for (var i = 0; i < found.Count; i++)
        {
            if (found[i].Bottom == run.Top && found[i].Left == run.Left && found[i].Right == run.Right)
            {
                found[i] = found[i] with { Bottom = run.Bottom };
                return;
            }
        }

        found.Add(run);
    }

    private SKRectI TilesOf(SKRect box, Matrix3x2 toPixels)
    {
        // Pictures are moved to whole pixels, and their edges are smoothed.
        const float Rim = 2;
        var centre = Vector2.Transform(new(box.MidX, box.MidY), toPixels);
        var reach = Vector2.Abs(new Vector2(toPixels.M11, toPixels.M12) * (box.Width / 2))
            + Vector2.Abs(new Vector2(toPixels.M21, toPixels.M22) * (box.Height / 2)) + new Vector2(Rim);
        var (least, most) = ((centre - reach) / Tile, (centre + reach) / Tile);
        return float.IsNaN(least.X + least.Y + most.X + most.Y) ? SKRectI.Empty : new(
            (int)Math.Clamp(least.X, 0, columns), (int)Math.Clamp(least.Y, 0, rows),
            (int)Math.Clamp(most.X + 1, 0, columns), (int)Math.Clamp(most.Y + 1, 0, rows));
    }
}
