using SkiaSharp;

namespace Voidrim.Art.Scenes;

/// <summary>
/// Puts pictures into a tableau. Places count from 0 to 1 across and down, sizes in heights of the tableau, or less if it is narrow.
/// </summary>
internal sealed class Stage(SKCanvas canvas, Rng rng, int width, int height)
{
    private const float Narrow = 1.5f;

    private readonly float unit = MathF.Min(height, width / Narrow);

    public Rng Rng { get; } = rng;

    /// <summary>How many of the units that sizes count in fit into the width.</summary>
    public float Wide { get; } = width / MathF.Min(height, width / Narrow);

    public bool IsNarrow => width < height;

    public void Put(Func<int, SKImage> draw, float x, float y, float size)
    {
        var pixels = Math.Max(8, (int)(size * unit));
        using var picture = draw(pixels);
        canvas.Place(picture, (x * width) - (picture.Width / 2f), (y * height) - (picture.Height / 2f));
    }

    /// <summary>Adds light instead of paint.</summary>
    public void Light(EffectKind kind, int frame, SKColor colour, float x, float y, float size, float turn = 0)
    {
        var pixels = Math.Max(8, (int)(size * unit));
        using var picture = Effect.Draw(kind, frame, pixels, colour);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Plus };
        canvas.Save();
        canvas.Translate(x * width, y * height);
        canvas.RotateRadians(turn);
        canvas.Place(picture, picture.Width / -2f, picture.Height / -2f, paint);
        canvas.Restore();
    }

    /// <summary>A beam from one place to another.</summary>
    public void Beam(SKColor colour, float fromX, float fromY, float toX, float toY)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, unit * 0.012f);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Plus, IsAntialias = true, IsStroke = true, StrokeWidth = unit * 0.02f,
            MaskFilter = blur, Color = colour };
        canvas.DrawLine(fromX * width, fromY * height, toX * width, toY * height, paint);
        paint.MaskFilter = null;
        paint.StrokeWidth = unit * 0.006f;
        paint.Color = colour.Lighter(0.8f);
        canvas.DrawLine(fromX * width, fromY * height, toX * width, toY * height, paint);
    }

    /// <summary>A warship seen from ahead; mirrored ones look to the right.</summary>
    public void Ship(ShipType type, int rank, Side side, float x, float y, float size, bool mirrored = false)
    {
        var pixels = (int)(size * unit);
        using var picture = Art.Ship.Show(type, rank, pixels, pixels * 9 / 14, Rng.Below(1000), side);
        canvas.Save();
        canvas.Translate(x * width, y * height);
        canvas.Scale(mirrored ? -1 : 1, 1);
        canvas.Place(picture, picture.Width / -2f, picture.Height / -2f);
        canvas.Restore();
    }

    /// <summary>Darkens the edges, most of all below, where names are written.</summary>
    public void Shade()
    {
        using var fall = SKShader.CreateLinearGradient(
            new(0, 0), new(0, height), [Palette.SpaceDark.Fade(0.25f), Palette.SpaceDark.Fade(0), Palette.SpaceDark.Fade(0.7f)],
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fall, IsDither = true };
        canvas.DrawRect(0, 0, width, height, paint);
    }
}
