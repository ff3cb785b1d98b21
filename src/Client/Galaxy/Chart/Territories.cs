using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The space that each league holds, in the galaxy's units: green for the player's own, a warm colour for each of the others.
/// </summary>
public sealed class Territories : Widget
{
    /// <summary>How far a system's space reaches where no other's is in the way, and how much stays free between two.</summary>
    private const float Reach = 165, Gap = 4;

    private const int Corners = 64;

    private static readonly SKColor[] Rivals =
    [
        Colours.Hostile, new(0xFFFF8A3C), new(0xFFE452FF), new(0xFFFFC83C), new(0xFFFF5C9A), new(0xFF9A6BFF), new(0xFFD9704F),
    ];

    private readonly List<(SKPath Shape, SKColor Colour)> lands = [];
    private readonly SKPaint ink = Ink.Pen(SKColors.White, 1);
    private SKRect bounds;

    public override SKRect Box => bounds;

    public void Show(List<ItemStellar> cards)
    {
        Clear();
        foreach (var league in cards.Where(card => card.dataVo?.planet_info is { HasLeague: true }).GroupBy(HolderOf))
        {
            // Neighbours of one league grow together along their route.
            var bridges = league.SelectMany(one => league
                .Where(other => one.Id < other.Id && planet_line_config.Between(one.Id, other.Id) is not null)
                .Select(other => Vector2.Lerp(one.Place, other.Place, 0.5f)));
            var strangers = cards.Where(card => HolderOf(card) != league.Key).Select(card => card.Place).ToList();
            var shape = league.Select(card => card.Place).Concat(bridges).Select(place => CellAround(place, strangers)).Aggregate(Unite);
            lands.Add((shape, league.First().dataVo!.planet_info!.IsOfMyLeague ? Colours.League : Rivals[league.Key % Rivals.Length]));
            bounds = SKRect.Union(bounds, shape.Bounds.Grow(Gap));
        }

        Node.Redraw();
    }

    protected override void Draw(Pen pen)
    {
        var canvas = pen.Canvas;
        void Stroke(SKPath shape, SKColor colour, float width)
        {
            ink.Color = colour.Fade(pen.Opacity);
            ink.StrokeWidth = width;
            canvas.DrawPath(shape, ink);
        }

        foreach (var (shape, colour) in lands)
        {
            canvas.Fill(shape, colour.Fade((Stage.IsPlain ? 0.13f : 0.08f) * pen.Opacity));

            // Wide, faint strokes glow inwards from the border, for much less than a blur would cost, but still too much for a processor.
            if (!Stage.IsPlain)
            {
                canvas.Save();
                canvas.ClipPath(shape, antialias: true);
                for (var width = 8; width <= 48; width += 8)
                {
                    Stroke(shape, colour.Fade(0.03f), width);
                }

                canvas.Restore();
            }

            Stroke(shape, colour.Fade(0.8f), 1.5f * Node.ScreenUnit);
        }
    }

    protected override void OnDestroy()
    {
        Clear();
        ink.Dispose();
    }

    private static long HolderOf(ItemStellar card) => card.dataVo?.planet_info?.short_guild_info.guild_id ?? 0;

    private static SKPath Unite(SKPath one, SKPath other)
    {
        using (one)
        using (other)
        {
            return one.Op(other, SKPathOp.Union) ?? new SKPath(one);
        }
    }

    /// <summary>A round cell that gives way softly, half-way to each stranger.</summary>
    private static SKPath CellAround(Vector2 place, List<Vector2> strangers)
    {
        const float Hardness = 7;
        using var builder = new SKPathBuilder();
        for (var corner = 0; corner < Corners; corner++)
        {
            var (sin, cos) = MathF.SinCos(corner * MathF.Tau / Corners);
            var way = new Vector2(cos, sin);
            var pressure = 1 + strangers.Select(other => other - place).Sum(to =>
                MathF.Pow(Reach * MathF.Max(0, Vector2.Dot(way, to)) / MathF.Max(1, to.Length() * ((to.Length() / 2) - Gap)), Hardness));
            var point = place + (way * Reach / MathF.Pow(pressure, 1 / Hardness));
            if (corner == 0)
            {
                builder.MoveTo(point.X, -point.Y);
            }
            else
            {
                builder.LineTo(point.X, -point.Y);
            }
        }

        builder.Close();
        return builder.Detach();
    }

    private void Clear()
    {
        lands.ForEach(land => land.Shape.Dispose());
        lands.Clear();
        bounds = SKRect.Empty;
    }
}
