/*
 * Draws the pictures for formations in code: the constructor stores a size and a drawing callback
 * under each name. Field, Place and Grid hold the longer drawings, while the shorter ones stand
 * inline. The callbacks work from the canvas and box they are given and from fixed colours, so no
 * state passes from one drawing to the next.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The field of a formation, and the marks of the formations that use a tactic.</summary>
internal sealed class FormationLooks : Looks
{
    public FormationLooks()
    {
        this["FormationField"] = new(760, 480, (canvas, box, _) => Field(canvas, box));
        this["FormationPlace"] = new(112, 84, (canvas, box, _) => Place(canvas, box));
        this["TacticalGrid"] = new(800, 600, (canvas, box, _) => Grid(canvas, box));
        this["EnemyLight"] = new(
            260, 400, (canvas, box, _) => canvas.FillAcross(box, Colours.Hostile.Fade(0), Colours.Hostile.Fade(0.22f)));
        this["Edge"] = new(400, 300, (canvas, box, _) =>
        {
            using var shape = Cut.Path(box.Shrink(0.5f), Cut.Large, Corners.TopLeft | Corners.BottomRight);
            canvas.Outline(shape, Colours.Line);
        });
        // One recipe gives both states of the mark: cyan when on, the line colour when off.
        Pair(["UseImg_"], on => new(10, 10, (canvas, box, _) => canvas.Fill(box, on ? Colours.Cyan : Colours.Line)));
    }

    /// <summary>The room for the ships: an oval of light, brighter towards the enemy.</summary>
    private static void Field(SKCanvas canvas, SKRect box)
    {
        using var lines = new SKPathBuilder();
        // The inset of 2 leaves room for the strokes below, which reach 1 past the path.
        lines.AddOval(box.Shrink(2));
        using var oval = lines.Detach();
        using var light = SKShader.CreateLinearGradient(
            new(box.Left, 0), new(box.Right, 0), [Colours.Cyan.Fade(0.02f), Colours.Cyan.Fade(0.16f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(oval, paint);
        using var dashes = SKPathEffect.CreateDash([2, 10], 0);
        // A shader takes precedence over the colour, so it has to go before the same paint can
        // draw the dashes in plain cyan.
        paint.Shader = null;
        paint.IsStroke = true;
        paint.StrokeWidth = 2;
        paint.Color = Colours.Cyan.Fade(0.55f);
        paint.PathEffect = dashes;
        canvas.DrawPath(oval, paint);
        paint.PathEffect = null;
        // Detach has emptied the builder, so the arc begins a new path. Angle 0 points right: from
        // -52 over 104 degrees the arc ends at 52, centred on the side where the light is
        // strongest.
        lines.AddArc(box.Shrink(2), -52, 104);
        using var front = lines.Detach();
        canvas.Outline(front, Colours.Cyan.Fade(0.8f), 2);
    }

    /// <summary>The ground under one ship.</summary>
    private static void Place(SKCanvas canvas, SKRect box)
    {
        using var lines = new SKPathBuilder();
        lines.AddOval(box.Shrink(2));
        using var oval = lines.Detach();
        // The radius is half the width, so in a box of 112 by 84 the light has not run out at the
        // top of the oval: 40 of 56 from the centre, its strength is still about 0.13.
        using var light = SKShader.CreateRadialGradient(
            new(box.MidX, box.MidY), box.Width / 2, [Colours.Cyan.Fade(0.34f), Colours.Cyan.Fade(0.04f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(oval, paint);
        canvas.Outline(oval, Colours.Cyan.Fade(0.5f), 1.5f);
    }

    private static void Grid(SKCanvas canvas, SKRect box)
    {
        const float Step = 48;
        // The remainder puts a line through the centre of a box that starts at 0: with a width of
        // 800, 400 % 48 is 16, and the ninth line falls on 400.
        for (var x = box.MidX % Step; x < box.Right; x += Step)
        {
            canvas.Line(x, box.Top, x, box.Bottom, Colours.LineStrong.Fade(0.28f));
        }

        for (var y = box.MidY % Step; y < box.Bottom; y += Step)
        {
            canvas.Line(box.Left, y, box.Right, y, Colours.LineStrong.Fade(0.28f));
        }
    }
}
