using SkiaSharp;

namespace Voidrim.Art;

/// <summary>Premium money as it is sold: a few crystals, then heaps, then chests full of them.</summary>
public static class Hoard
{
    /// <param name="amount">From 1, a single cluster, to 6 and more.</param>
    public static SKImage Draw(int amount, int width, int height)
    {
        amount = Math.Clamp(amount, 1, 6);
        return Picture.Draw(width, height, canvas =>
        {
            using (var light = Effect.Draw(EffectKind.Glow, 0, height, Palette.Cyan.Fade(1)))
            using (var paint = new SKPaint { Color = SKColors.White.Fade(0.25f + (amount * 0.08f)) })
            {
                canvas.DrawImage(light, SKRect.Create(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear), paint);
            }

            // Back to front; the chest of the larger hoards stands behind its overflow.
            if (amount >= 4)
            {
                Put(GoodsKind.Chest, 0.5f, 0.38f, 0.5f + (amount * 0.045f),
                    amount switch { 4 => new(0xFF3A6AA8), 5 => new(0xFF8A4AC8), _ => new(0xFFE08A20) });
            }

            var clusters = amount >= 4 ? amount - 1 : amount;
            for (var i = 0; i < clusters; i++)
            {
                float side = clusters == 1 ? 0 : (i / (clusters - 1f) * 2) - 1, near = 1 - MathF.Abs(side);
                var size = amount >= 4 ? 0.44f : 0.62f;
                Put(GoodsKind.Crystal, 0.5f + (side * (0.08f + (clusters * 0.045f))), 0.56f + (near * 0.1f), size + (near * 0.12f), null);
            }

            void Put(GoodsKind kind, float x, float y, float size, SKColor? accent)
            {
                var pixels = Math.Max(8, (int)(size * height));
                using var thing = ItemIcon.Thing(kind, pixels, accent);
                canvas.Place(thing, (x * width) - (pixels / 2f), (y * height) - (pixels / 2f));
            }
        });
    }
}
