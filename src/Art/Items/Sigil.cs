using Material.Icons;
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art;

/// <summary>The light that plays behind the symbol of a sigil.</summary>
public enum Aura
{
    Burst,
    Rings,
    Cells,
    Streaks,
    Orbits,
    Bolts,
    Sparks,
    Waves,
}

/// <summary>Pictures of things that cannot be seen: skills, sciences, effects. A symbol before a field of light.</summary>
public static class Sigil
{
    /// <param name="icon">The symbol.</param>
    /// <param name="colour">Colour of light and symbol.</param>
    /// <param name="aura">What moves behind it.</param>
    /// <param name="seed">Turns and shifts the aura.</param>
    /// <param name="size">Width and height of the square picture.</param>
    public static SKImage Draw(MaterialIconKind icon, SKColor colour, Aura aura, int seed, int size) => Picture.Draw(size, size, canvas =>
    {
        using var outline = Plate.Outline(size);
        using var ground = SKShader.CreateRadialGradient(
            new(size * 0.42f, size * 0.4f), size * 0.75f, [colour.Darker(0.45f), colour.Darker(0.78f), new SKColor(0xFF070C18)],
            SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = ground };
        canvas.DrawPath(outline, fill);

        canvas.Save();
        canvas.ClipPath(outline, SKClipOperation.Intersect, true);
        Auras.Paint(canvas, aura, colour, new Rng(nameof(Sigil) + aura, seed), size);
        canvas.Restore();

        ItemIcon.PaintSymbol(canvas, icon, colour.Lighter(0.25f), size, size * 0.19f);
        using var edge = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = MathF.Max(1, size * 0.016f),
            Color = colour.Lighter(0.3f).Fade(0.7f) };
        canvas.DrawPath(outline, edge);
    });
}
