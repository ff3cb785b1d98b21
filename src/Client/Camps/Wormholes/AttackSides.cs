/*
 * Draws a ring of eight wedges around the plan of a city, coloured by how many towers reach each
 * side, with the towers' ranges inside it. Show turns the buildings into scaled places and ranges
 * and counts the towers for each side; Draw only paints these results. Setting Chosen just asks
 * for a redraw, as the counts do not depend on it. Places are measured from the widget's centre,
 * with y pointing down.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The sides from which a city can be attacked, each the redder the more of its towers reach there, and the towers' ranges.
/// </summary>
public sealed class AttackSides : Widget
{
    /// <summary>
    /// Each wedge spans 45 degrees less a gap of 0.8 at both ends, thus 43.4. Inner is the share of
    /// the box left open in the middle.
    /// </summary>
    private const int Sides = 8;
    private const float Step = 360f / Sides, Gap = 0.8f, Inner = 0.36f;

    /// <summary>
    /// The number of towers that reach each side, by the index of the side.
    /// </summary>
    private readonly int[] guns = new int[Sides];
    private readonly List<(SKPoint Place, float Range)> towers = [];
    private int chosen;

    public int Chosen
    {
        get => chosen;
        set
        {
            chosen = value;
            Node.Redraw();
        }
    }

    /// <param name="buildings">What stands in the city.</param>
    /// <param name="scale">Of the plan.</param>
    /// <param name="angleOf">The course of the attack from each side.</param>
    public void Show(List<proto_user_build_convey_info> buildings, float scale, Func<int, int> angleOf)
    {
        towers.Clear();
        // The range comes from the first piece of equipment, so buildings without any are left out
        // here. One entry may stand in several places, and each becomes a tower.
        foreach (var kind in buildings.Where(kind => build_config.GetObj(kind.build_id).BuildSortId == BuildSort.Fortress
            && kind.equip_id_list.Count > 0))
        {
            var range = equip_config.GetObj(kind.equip_id_list[0]).AtkRange * scale;
            towers.AddRange(kind.posi_list.Select(place => (new SKPoint(place.x * scale, -place.y * scale), (float)range)));
        }

        for (var side = 0; side < Sides; side++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angleOf(side)));
            // A course of 180 gives a point to the right of the centre, at 0.36 of the width; 90
            // gives one below it. A tower whose range just touches the point counts.
            var place = new SKPoint(-cos * Width * 0.36f, sin * Height * 0.36f);
            guns[side] = towers.Count(tower => SKPoint.Distance(tower.Place, place) <= tower.Range);
        }

        Node.Redraw();
    }

    protected override void Draw(Pen pen)
    {
        var (canvas, dye) = (pen.Canvas, pen.Tint(Box, Colour));
        using var field = new SKPathBuilder();
        field.AddOval(Box);
        using var oval = field.Detach();
        // The circles of the ranges are cut off at the oval; the clip is lifted again before the
        // wedges are drawn.
        canvas.Save();
        canvas.ClipPath(oval, antialias: true);
        foreach (var (place, range) in towers)
        {
            using var circle = new SKPathBuilder();
            circle.AddCircle(place.X, place.Y, range);
            using var ring = circle.Detach();
            canvas.Fill(ring, Colours.Hostile.Fade(0.03f));
            canvas.Outline(ring, Colours.Hostile.Fade(0.3f));
        }

        canvas.Restore();

        // At least 1, so that a city without towers gives 0 for all sides instead of a division by
        // zero.
        var most = Math.Max(1, guns.Max());
        for (var side = 0; side < Sides; side++)
        {
            DrawSide(canvas, side, (float)guns[side] / most);
        }

        pen.Untint(dye);
    }

    /// <summary>The first side is the right one; they follow each other with the clock, as the arrows do.</summary>
    private void DrawSide(SKCanvas canvas, int side, float danger)
    {
        // The colour runs from Good at 0 through Amber at 0.5 to Hostile at 1. With 3 towers here
        // and 4 on the worst side, danger is 0.75, halfway between Amber and Hostile.
        var colour = danger < 0.5f ? Colours.Good.Mix(Colours.Amber, danger * 2) : Colours.Amber.Mix(Colours.Hostile, (danger - 0.5f) * 2);
        var start = (side * Step) - (Step / 2) + Gap;
        using var lines = new SKPathBuilder();
        // The outer arc runs with the clock and the inner one back with a negative sweep, so that
        // closing the path gives a piece of a ring. Side 0 runs from -21.7 to 21.7 degrees.
        lines.ArcTo(Box, start, Step - (2 * Gap), true);
        lines.ArcTo(
            Box.Shrink(Box.Width * (1 - Inner) / 2, Box.Height * (1 - Inner) / 2), start + Step - (2 * Gap), (2 * Gap) - Step, false);
        lines.Close();
        using var wedge = lines.Detach();
        // The gradient is round; the matrix squeezes it to the proportions of the box, so that it
        // follows the oval.
        using var light = SKShader.CreateRadialGradient(
            new(0, 0), Box.Width / 2, [colour.Fade(0.02f), colour.Fade(side == chosen ? 0.5f : 0.2f)], [Inner, 1], SKShaderTileMode.Clamp,
                SKMatrix.CreateScale(1, Box.Height / Box.Width));
        using var paint = new SKPaint { Shader = light, IsAntialias = true };
        canvas.DrawPath(wedge, paint);
        // Detach has emptied the builder, so it can be used again for the rim, which is the outer
        // arc alone.
        lines.AddArc(Box, start, Step - (2 * Gap));
        using var rim = lines.Detach();
        canvas.Outline(rim, colour.Fade(side == chosen ? 1 : 0.6f), side == chosen ? 4 : 2);
    }
}
