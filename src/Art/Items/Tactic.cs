using Material.Icons;
using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>A tactic is an enamel badge: each symbol has a colour of its own, and studs count the level.</summary>
internal static class Tactic
{
    private const int StudsOfAMetal = 4;

    private static readonly Dictionary<MaterialIconKind, uint> Enamels = new()
    {
        [MaterialIconKind.SwordCross] = 0xFFD8382C, [MaterialIconKind.Target] = 0xFFE88A1C, [MaterialIconKind.Waves] = 0xFF18A8A8,
        [MaterialIconKind.Speedometer] = 0xFF58A828, [MaterialIconKind.ClockFast] = 0xFF8848D8, [MaterialIconKind.Shield] = 0xFF2C68D8,
        [MaterialIconKind.Crosshairs] = 0xFFD03C90,
    };

    /// <param name="level">From 1 to 8: four silver studs, then four golden ones. 0 for none.</param>
    public static SKImage Draw(MaterialIconKind icon, int level, int size) => Picture.Draw(size, size, canvas =>
    {
        var enamel = Enamels.TryGetValue(icon, out var known) ? new SKColor(known) : SKColor.FromHsv((int)icon * 47 % 360, 75, 75);
        var metal = level > StudsOfAMetal ? new SKColor(0xFFF0B838) : new SKColor(0xFFB4C2D4);
        var middle = new SKPoint(size / 2f, size / 2f);
        using var rim = Symbols.Path(MaterialIconKind.Hexagon, middle, size * 1.12f);
        using var face = Symbols.Path(MaterialIconKind.Hexagon, middle, size * 0.98f);
        using var sign = Symbols.Path(icon, middle with { Y = size * (level > 0 ? 0.45f : 0.5f) }, size * 0.48f);
        Bevel.Shadow(canvas, rim, size * 0.02f);
        Bevel.Fill(canvas, rim, metal.Lighter(0.4f), metal.Darker(0.4f), size * 0.015f);
        Bevel.Fill(canvas, face, enamel, enamel.Darker(0.55f), -size * 0.006f);
        Bevel.Shadow(canvas, sign, size * 0.018f);
        Bevel.Fill(canvas, sign, SKColors.White, enamel.Lighter(0.8f), size * 0.004f);
        var studs = level > 0 ? ((level - 1) % StudsOfAMetal) + 1 : 0;
        using var paint = new SKPaint { IsAntialias = true, Color = metal.Lighter(0.3f) };
        for (var i = 0; i < studs; i++)
        {
            canvas.DrawCircle(size * (0.5f + ((i - ((studs - 1) / 2f)) * 0.09f)), size * 0.745f, size * 0.032f, paint);
        }
    });
}
