using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Small plates with one fact: a time that runs, an amount that is owned. They grow to the sides.</summary>
public static class ChipFace
{
    public const float Height = 40;
    private static readonly Part Part = new(Stretch.Across, new Edges(16, 0, 16, 0), 0, Paint);

    /// <summary>Time left. It turns amber when it asks for attention.</summary>
    public static void Countdown(SKCanvas canvas, SKRect box, TimeSpan left, bool urgent = false)
    {
        var colour = urgent ? Colours.Amber : Colours.Text;
        Part.Draw(canvas, box);
        Motifs.Icon(MaterialIconKind.ClockOutline, urgent ? Colours.Amber : Colours.Muted)(
            canvas, SKRect.Create(box.Left + 10, box.MidY - 10, 20, 20));
        canvas.Text(Clock(left), box.Without(left: 36, right: 10), TextStyle.BodyStrong, colour, Align.Centre);
    }

    /// <summary>What the player owns of something, with a way to get more; the whole chip can be touched.</summary>
    public static void Resource(SKCanvas canvas, SKRect box, Motif icon, string amount, bool plus = true)
    {
        Part.Draw(canvas, box);
        icon(canvas, SKRect.Create(box.Left - 4, box.MidY - 20, 40, 40));
        canvas.Text(amount, box.Without(left: 40, right: plus ? 40 : 12), TextStyle.BodyStrong, Colours.Text, Align.Right);
        if (plus)
        {
            var button = SKRect.Create(box.Right - 34, box.Top + 6, 28, 28);
            using var shape = Cut.Path(button, Cut.Small);
            canvas.Fill(shape, new SKColor(0xFF1D5F86), new SKColor(0xFF17486B));
            Motifs.Icon(MaterialIconKind.PlusThick, Colours.Cyan)(canvas, button.Shrink(5));
        }
    }

    /// <summary>05:42, 3:05:42 or 2 d 03:05.</summary>
    public static string Clock(TimeSpan time) => time switch
    {
        { TotalDays: >= 1 } => $"{time.Days} {Words.Days} {time.Hours:00}:{time.Minutes:00}",
        { TotalHours: >= 1 } => $"{time.Hours}:{time.Minutes:00}:{time.Seconds:00}",
        _ => $"{time.Minutes:00}:{time.Seconds:00}",
    };

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box, Cut.Small);
        canvas.Fill(shape, new SKColor(0xD8081120));
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Small);
        canvas.Outline(edge, Colours.Line.Fade(0.85f));
    }
}
