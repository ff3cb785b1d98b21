/*
 * Paints a card from the back forwards: shadow, body, tinted stage with a light in it, then the
 * rim. Draw passes the rank through Part to Paint, where it decides the tint.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The card of a shop offer: the upper part, for its picture, has the colour of its rank.</summary>
public static class OfferFace
{
    private const float Stage = 124;
    private static readonly Part<int> Part = new(Stretch.None, default, 10, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, int rank) => Part.Draw(canvas, box, rank);

    private static void Paint(SKCanvas canvas, SKRect box, int rank)
    {
        using var shape = Cut.Path(box);
        var colour = Colours.Rank(rank);
        canvas.Shadow(shape, 3, 8, 0.4f);
        canvas.Fill(shape, Colours.RaisedTop, Colours.Raised);
        canvas.Save();
        // The stage is a plain rectangle; without this clip it would cover the corners that the
        // card's shape leaves out.
        canvas.ClipPath(shape, antialias: true);
        var stage = box.FromTop(Stage);
        canvas.Fill(stage, Colours.Raised.Mix(colour, 0.08f), Colours.Raised.Mix(colour, 0.34f));
        // The stage is 124 high, so its edge is 62 from the centre; a radius of 84 keeps some
        // light there.
        using (var light = SKShader.CreateRadialGradient(
            new(stage.MidX, stage.MidY), 84, [colour.Fade(0.34f), colour.Fade(0)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = light, IsDither = true })
        {
            canvas.DrawRect(stage, paint);
        }

        canvas.Fill(stage.FromBottom(2), colour.Fade(0.8f));
        canvas.Restore();
        Frame.Rim(canvas, box, Colours.Line);
    }
}
