using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>Tells larger packs from smaller ones: more of the same thing.</summary>
internal static class Heap
{
    /// <summary>Middles and size in parts of the picture, from back to front.</summary>
    private static readonly (float Size, (float X, float Y)[] Places)[] Layouts =
    [
        (0.92f, [(0.5f, 0.5f)]),
        (0.74f, [(0.63f, 0.39f), (0.38f, 0.61f)]),
        (0.64f, [(0.5f, 0.33f), (0.31f, 0.64f), (0.69f, 0.66f)]),
        (0.58f, [(0.5f, 0.29f), (0.28f, 0.5f), (0.72f, 0.5f), (0.5f, 0.72f)]),
        (0.54f, [(0.33f, 0.3f), (0.67f, 0.3f), (0.26f, 0.62f), (0.74f, 0.62f), (0.5f, 0.73f)]),
    ];

    /// <summary>What is brewed has another colour for each strength as well.</summary>
    private static readonly SKColor[] Brews = [new(0xFF3AD88A), new(0xFF3A9AF0), new(0xFFB050F0)];

    public static SKImage Draw(GoodsKind kind, int count, int size) => Picture.Draw(size, size, canvas =>
    {
        var (share, places) = Layouts[Math.Clamp(count, 1, Layouts.Length) - 1];
        using var one = ItemIcon.Thing(kind, Math.Max(1, (int)(size * share)),
            kind is GoodsKind.Flask ? Brews[Math.Clamp(count, 1, Brews.Length) - 1] : null);
        using var shadow = SKImageFilter.CreateDropShadow(0, 0, size * 0.015f, size * 0.015f, SKColors.Black.Fade(0.7f));
        using var paint = new SKPaint { ImageFilter = shadow };
        foreach (var (x, y) in places)
        {
            canvas.SaveLayer(paint);
            canvas.Place(one, MathF.Round((x * size) - (one.Width / 2f)), MathF.Round((y * size) - (one.Height / 2f)));
            canvas.Restore();
        }
    });
}
