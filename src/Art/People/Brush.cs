using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>
/// Paints like an illustrator: flat colour, one hard shadow, an ink line. Everything is described from the front and bent on its
/// way to the canvas, which turns heads, widens jaws and mirrors ears.
/// </summary>
/// <param name="weight">Width of ink lines; small pictures need bolder ones.</param>
internal sealed class Brush(SKCanvas canvas, float weight, Func<Vector2, Vector2> bend)
{
    public static readonly SKColor Ink = new(0xFF170E1C);

    private static readonly SKColor Shadow = new(0xFF2E1238);
    private static readonly SKColor Sunlight = new(0xFFFFF4DC);

    public float Weight => weight;

    /// <summary>Itself and its mirror image, for what a person has two of.</summary>
    public Brush[] Sides => [Scaled(-1, 1), this];

    public static SKColor Dark(SKColor colour, float amount) => colour.Mix(Shadow, amount).Darker(amount * 0.35f);

    public static SKColor Light(SKColor colour, float amount) => colour.Mix(Sunlight, amount);

    public Brush Bent(Func<Vector2, Vector2> first) => new(canvas, weight, point => bend(first(point)));

    public Brush Moved(float x, float y) => Bent(point => point + new Vector2(x, y));

    public Brush Scaled(float across, float down) => Bent(point => point * new Vector2(across, down));

    public Brush Turned(float degrees) =>
        Bent(point => Vector2.Transform(point, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees))));

    public void Fill(Curve shape, SKColor colour, float blur = 0)
    {
        using var path = Path(shape);
        Paint(path, colour, blur);
    }

    /// <summary>A stroke that swells in its middle.</summary>
    public void Line(Curve line, SKColor colour, float width = 1, float blur = 0) =>
        Fill(line.Thick(width / 8, width, width / 8), colour, blur);

    /// <summary>A stroke of one width: seams and piping.</summary>
    public void Seam(Curve line, SKColor colour, float width = 1) => Fill(line.Thick(width, width, width), colour);

    /// <summary>A strap, a wire or a hem, as a thing of its own.</summary>
    public void Band(Curve line, SKColor colour, float width) => Solid(line.Thick(width, width, width), colour, width / 4, 1);

    public void Lamp(Curve shape, SKColor colour)
    {
        Fill(shape, colour, 2.5f);
        Fill(shape, colour.Lighter(0.55f));
    }

    /// <summary>A thing with a lit and a dark side, an outline, and a shadow on what lies behind it.</summary>
    /// <param name="depth">How wide its dark side is.</param>
    /// <param name="lift">How far its shadow falls.</param>
    /// <param name="pattern">Paints on it, beneath light and shadow.</param>
    public void Solid(Curve shape, SKColor colour, float depth = 4, float lift = 2, Action? pattern = null)
    {
        using var path = Path(shape);
        canvas.Save();
        canvas.Translate(lift * 0.45f, lift);
        Paint(path, Shadow.Fade(lift > 0 ? 0.34f : 0), lift / 10, SKBlendMode.SrcATop);
        canvas.Restore();

        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = weight * 2 };
        paint.Color = colour.Mix(Ink, 0.8f);
        canvas.DrawPath(path, paint);

        var box = path.Bounds;
        using var tones = SKShader.CreateLinearGradient(
            new(box.Left, box.Top), new(box.MidX + (box.Width / 4), box.Bottom), [Light(colour, 0.07f), colour, Dark(colour, 0.1f)],
            SKShaderTileMode.Clamp);
        paint.IsStroke = false;
        paint.Shader = tones;
        canvas.DrawPath(path, paint);

        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        pattern?.Invoke();
        if (depth > 0)
        {
            Edge(path, -depth, -depth * 0.55f, Shadow.Fade(0.32f));
            Edge(path, MathF.Min(1.1f, depth / 2), MathF.Min(1.1f, depth / 2), Sunlight.Fade(0.2f));
        }

        canvas.Restore();
    }

    public void Within(Curve shape, Action paint)
    {
        using var path = Path(shape);
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        paint();
        canvas.Restore();
    }

    /// <summary>Colours what a shape would uncover if it were moved.</summary>
    private void Edge(SKPath path, float x, float y, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.ClipPath(path, SKClipOperation.Difference, true);
        canvas.DrawColor(colour, SKBlendMode.SrcOver);
        canvas.Restore();
    }

    private void Paint(SKPath path, SKColor colour, float blur, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var soft = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null;
        using var paint = new SKPaint { IsAntialias = true, Color = colour, MaskFilter = soft, BlendMode = mode };
        canvas.DrawPath(path, paint);
    }

    private SKPath Path(Curve shape)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([.. shape.Points(true).Select(bend).Select(point => new SKPoint(point.X, point.Y))], true);
        return builder.Detach();
    }
}
