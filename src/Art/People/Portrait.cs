using SkiaSharp;
using Voidrim.Art.People;

namespace Voidrim.Art;

/// <summary>Pictures of people, inked and coloured like a poster, with a cold light from behind on their right edge.</summary>
internal static class Portrait
{
    /// <summary>Head and shoulders on a transparent ground. The smaller the picture, the closer it comes to the face.</summary>
    public static SKImage Bust(Person person, int size)
    {
        var span = float.Lerp(168, 200, Tint.Step(64, 220, size));
        return Lit(person, size, size, size / span, span * 0.435f);
    }

    /// <summary>A bust on a ground of its own colour.</summary>
    public static SKImage Framed(Person person, int size) => Picture.Draw(size, size, canvas =>
    {
        using var outline = Items.Plate.Cut(size, 0, MathF.Min(0.11f, 14f / size));
        canvas.ClipPath(outline, antialias: true);
        canvas.DrawColor(Aura(person).Mix(Palette.SpaceDark, 0.72f), SKBlendMode.SrcOver);
        Halo(canvas, person, size * 0.5f, size * 0.45f, size * 0.72f);
        using var bust = Bust(person, size);
        canvas.Place(bust, 0, 0);
    });

    /// <summary>Down to the waist, in front of a halo, and fading out below.</summary>
    public static SKImage HalfLength(Person person, int width, int height) => Picture.Draw(width, height, canvas =>
    {
        var scale = width / 232f;
        Halo(canvas, person, width / 2f, width / 2f, width / 2f);
        using var figure = Lit(person, width, height, scale, 92);
        canvas.Place(figure, 0, 0);
        using var fade = SKShader.CreateLinearGradient(
            new(0, height * 0.8f), new(0, height), [SKColors.Black, SKColors.Transparent], SKShaderTileMode.Clamp);
        using var mask = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(mask);
    });

    private static SKColor Aura(Person person)
    {
        person.Cloth.ToHsv(out var hue, out var saturation, out _);
        return SKColor.FromHsv(saturation < 35 ? 205 : hue, 62, 78);
    }

    private static void Halo(SKCanvas canvas, Person person, float x, float y, float radius)
    {
        var colour = Aura(person);
        using var light = SKShader.CreateRadialGradient(
            new(x, y), radius, [colour.Fade(0.85f), colour.Fade(0.4f), colour.Fade(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, IsAntialias = true, IsDither = true };
        canvas.DrawCircle(x, y, radius, paint);
        paint.Shader = null;
        paint.IsStroke = true;
        paint.StrokeWidth = radius / 160;
        paint.Color = colour.Lighter(0.3f).Fade(0.3f);
        canvas.DrawCircle(x, y, radius * 0.72f, paint);
        paint.StrokeWidth = radius / 40;
        canvas.DrawArc(SKRect.Create(x - (radius * 0.79f), y - (radius * 0.79f), radius * 1.58f, radius * 1.58f), 190, 55, false, paint);
    }

    /// <param name="eyes">How far below the upper edge the eyes are, in the units of the face.</param>
    private static SKImage Lit(Person person, int width, int height, float scale, float eyes)
    {
        // Hair-thin strokes need more pixels than a small picture has.
        var fine = scale < 1.5f ? 2 : 1;
        var weight = Math.Clamp(0.55f / scale, 0.6f, 1.2f);
        using var figure = Picture.Draw(width * fine, height * fine, canvas =>
        {
            canvas.Scale(scale * fine);
            canvas.Translate(width / scale / 2, eyes);
            Figure.Draw(new Brush(canvas, weight, point => point), person);
        });
        return Picture.Draw(width, height, canvas =>
        {
            Put(0, null);

            // The light falls on what a figure moved to the left leaves uncovered, so it never leaves the outline.
            using var rim = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = SKColors.White.Fade(0.6f) };
            using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut };
            canvas.SaveLayer(rim);
            canvas.DrawColor(Palette.Cyan.Lighter(0.35f));
            Put(-(weight + 1.3f) * scale, cut);
            canvas.Restore();

            void Put(float x, SKPaint? paint) =>
                canvas.DrawImage(figure, SKRect.Create(x, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear), paint);
        });
    }
}
