using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A name on the left, its value on the right, a thin line below.</summary>
public static class FactRow
{
    public const float Height = 40;

    /// <param name="gain">What the next step adds, in green.</param>
    public static void Draw(SKCanvas canvas, SKRect box, string name, string value, string gain = "")
    {
        canvas.Text(name, box, TextStyle.Body, Colours.Muted);
        canvas.Text(gain, box, TextStyle.BodyStrong, Colours.Good.Mix(Colours.Text, 0.25f), Align.Right);
        var room = gain.Length > 0 ? Write.Measure(gain, TextStyle.BodyStrong) + 12 : 0;
        canvas.Text(value, box.Without(right: room), TextStyle.BodyStrong, Colours.Text, Align.Right);
        canvas.Fill(box.FromBottom(1), Colours.Line.Fade(0.45f));
    }
}
