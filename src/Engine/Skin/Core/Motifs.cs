/*
 * Turns an icon kind and a colour into a Motif that draws on demand. DrawIcon scales the 24-unit
 * icon grid into the box and fills a path that Shape parses once per kind and then reuses.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Anything that can draw itself into a box: a line icon, a picture, a live model.</summary>
public delegate void Motif(SKCanvas canvas, SKRect box);

public static class Motifs
{
    public const float IconGrid = 24;
    private static readonly Dictionary<MaterialIconKind, SKPath> Shapes = [];

    /// <summary>A one-colour icon.</summary>
    public static Motif Icon(MaterialIconKind kind, SKColor colour) => (canvas, box) => DrawIcon(canvas, box, kind, colour);

    public static void DrawIcon(SKCanvas canvas, SKRect box, MaterialIconKind kind, SKColor colour)
    {
        // The shorter side decides, so the icon keeps its proportions: a 48 by 30 box gives 1.25,
        // a 30-unit icon centred across the width.
        var scale = MathF.Min(box.Width, box.Height) / IconGrid;
        canvas.Save();
        canvas.Translate(box.MidX - (IconGrid / 2 * scale), box.MidY - (IconGrid / 2 * scale));
        canvas.Scale(scale);
        canvas.Fill(Shape(kind), colour);
        canvas.Restore();
    }

    private static SKPath Shape(MaterialIconKind kind)
    {
        if (!Shapes.TryGetValue(kind, out var shape))
        {
            // The stored path serves later draws too, so callers must not dispose or change it.
            Shapes[kind] = shape = SKPath.ParseSvgPathData(MaterialIconDataProvider.GetData(kind));
        }

        return shape;
    }
}
