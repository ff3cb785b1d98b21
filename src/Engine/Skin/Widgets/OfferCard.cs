/*
 * Draws a card for one offer. Part paints the ground, with a stage coloured by rank at the top;
 * Draw then adds the goods, the name, the note, the price button and, if given, the sale flag. The
 * button is only a picture in its normal state, so touches are up to the caller. Draw takes a
 * whole box, but the heights inside are fixed and fit the card's Size.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One thing for sale: the picture on its ranked ground, the name, the price as a button.</summary>
public static class OfferCard
{
    public static readonly SKSize Size = new(182, 240);
    /// <summary>
    /// Shared by Draw and Paint, so that the goods and the texts follow the painted stage. On a
    /// card of 240 the name takes 130 to 154, the note 154 to 174, and the button ends at 228.
    /// </summary>
    private const float Stage = 124;
    private static readonly Part<int> Part = new(Stretch.None, default, 10, Paint);

    /// <param name="note">How many can still be bought, or how long.</param>
    /// <param name="sale">For instance "-30 %"; empty when there is no sale.</param>
    public static void Draw(
        SKCanvas canvas, SKRect box, int rank, Motif goods, string name, string note, Motif coin, string price, string sale = "")
    {
        Part.Draw(canvas, box, rank);
        goods(canvas, box.FromTop(Stage).Middle(104, 104));
        canvas.Text(
            name, SKRect.Create(box.Left + 8, box.Top + Stage + 6, box.Width - 16, 24), TextStyle.BodyStrong, Colours.Text, Align.Centre);
        canvas.Text(
            note, SKRect.Create(box.Left + 8, box.Top + Stage + 30, box.Width - 16, 20), TextStyle.Caption, Colours.Muted, Align.Centre);
        ButtonFace.Draw(
            canvas, box.Without(left: 12, right: 12, bottom: 12).FromBottom(ButtonFace.Low), ButtonKind.Normal, WidgetState.Normal, price, coin);
        if (sale.Length > 0)
        {
            // The flag starts 62 left of the card's right side and is 66 wide, so it hangs 4 over
            // the edge.
            var flag = SKRect.Create(box.Right - 62, box.Top + 10, 66, 26);
            using var shape = Cut.Path(flag, Cut.Small, Corners.BottomLeft);
            canvas.Fill(shape, new SKColor(0xFFFF5A4D), new SKColor(0xFFD01828));
            canvas.Text(sale, flag, TextStyle.CaptionStrong, SKColors.White, Align.Centre);
        }
    }

    private static void Paint(SKCanvas canvas, SKRect box, int rank)
    {
        using var shape = Cut.Path(box);
        var colour = Colours.Rank(rank);
        // The shadow has to come before the clip, which would cut off the part that falls outside
        // the card.
        canvas.Shadow(shape, 3, 8, 0.4f);
        canvas.Fill(shape, Colours.RaisedTop, Colours.Raised);
        canvas.Save();
        // Keeps the square-cornered stage and its light inside the cut corners of the card.
        canvas.ClipPath(shape, antialias: true);
        var stage = box.FromTop(Stage);
        canvas.Fill(stage, Colours.Raised.Mix(colour, 0.08f), Colours.Raised.Mix(colour, 0.34f));
        using (var light = SKShader.CreateRadialGradient(
            new(stage.MidX, stage.MidY), 84, [colour.Fade(0.34f), colour.Fade(0)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = light, IsDither = true })
        {
            canvas.DrawRect(stage, paint);
        }

        canvas.Fill(stage.FromBottom(2), colour.Fade(0.8f));
        canvas.Restore();
        // Drawn after Restore, so the clip does not trim the rim.
        Frame.Rim(canvas, box, Colours.Line);
    }
}
