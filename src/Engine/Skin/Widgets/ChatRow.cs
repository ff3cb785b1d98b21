/*
 * Draws chat messages, either as one preview line or in full with face, heading and wrapped
 * bubble. Draw has to measure the words first, because the bubble's size and the returned height
 * follow from them. The player's own messages use the same measures, mirrored to the right.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One message: channel, speaker, words. Returns its height, since long messages wrap.</summary>
public static class ChatRow
{
    private const float Face = 48;

    /// <summary>One line for the preview on the main screen.</summary>
    public static void Preview(SKCanvas canvas, SKRect line, string channel, SKColor channelColour, string speaker, string words)
    {
        var x = line.Left;
        x += Put(channel, TextStyle.CaptionStrong, channelColour) + 8;
        x += Put(speaker, TextStyle.CaptionStrong, Colours.Text) + 6;
        canvas.Text(words, line.Without(left: x - line.Left), TextStyle.Caption, Colours.Muted.Mix(Colours.Text, 0.4f));

        // Draws at the current x and returns the text's width without moving x; the caller adds
        // that width and the gap.
        float Put(string text, TextStyle style, SKColor colour)
        {
            canvas.Text(text, line.Without(left: x - line.Left), style, colour);
            return Write.Measure(text, style);
        }
    }

    /// <summary>A full message with the speaker's face; the player's own stand on the right.</summary>
    public static float Draw(SKCanvas canvas, SKRect box, Motif face, string speaker, string time, string words, bool own = false)
    {
        // Takes off the face and its gap (48 + 12), the bubble's padding (2 × 16) and 48 to keep
        // free on the far side. A box of 400 leaves 260 for the words, so the bubble is at most
        // 292 wide.
        var size = Write.Measure(words, TextStyle.Body, box.Width - Face - 12 - 32 - 48);
        var (width, height) = (size.Width + 32, size.Height + 20);

        var faceBox = SKRect.Create(own ? box.Right - Face : box.Left, box.Top, Face, Face);
        FaceFrame.Draw(canvas, faceBox, face, own ? Colours.Cyan : Colours.LineStrong);

        // Leaves out the width of a face on both sides, so one rectangle serves either alignment.
        var head = new SKRect(box.Left + Face + 12, box.Top, box.Right - Face - 12, box.Top + 20);
        var align = own ? Align.Right : Align.Left;
        canvas.Text($"{speaker}  ·  {time}", own ? head : head, TextStyle.Caption, Colours.Muted, align);

        var bubble = SKRect.Create(own ? head.Right - width : head.Left, head.Bottom + 4, width, height);
        using var shape = Cut.Path(bubble, Cut.Large, own ? Corners.TopLeft : Corners.BottomRight);
        canvas.Fill(shape, own ? new SKColor(0xFF184765) : new SKColor(0xFF182C47));
        canvas.Paragraph(words, bubble.Shrink(16, 10), TextStyle.Body, Colours.Text);
        // The 24 are the heading of 20 and the gap of 4. Words 20 high make a bubble of 40 and a
        // row of 64; the row is never lower than the face.
        return MathF.Max(Face, height + 24);
    }
}
