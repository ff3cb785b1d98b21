using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>What something costs, centred over the button that pays it. Red when the player has too little.</summary>
public static class Price
{
    private const float Coin = 36;
    private const float Gap = 8;

    public static void Draw(SKCanvas canvas, SKPoint middle, Motif coin, string amount, bool enough = true)
    {
        var width = Coin + Gap + Write.Measure(amount, TextStyle.Lead);
        var box = SKRect.Create(MathF.Round(middle.X - (width / 2)), MathF.Round(middle.Y - (Coin / 2)), width + 1, Coin);
        coin(canvas, box.FromLeft(Coin));
        canvas.Text(amount, box.Without(left: Coin + Gap), TextStyle.Lead, enough ? Colours.Text : Colours.Hostile);
    }
}
