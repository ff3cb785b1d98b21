using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <param name="Main">The likely choice; it alone is amber.</param>
public readonly record struct RingAction(Motif Icon, string Name, bool Main = false);

/// <summary>What can be done with the chosen thing on the map, in a ring around it.</summary>
public static class ActionRing
{
    private const float Size = 60;
    private const float MainSize = 72;
    private const float Step = 52;

    /// <param name="radius">From the middle of the thing to the middle of the buttons.</param>
    /// <param name="turn">Direction of the middle button in degrees; 0 is right, 90 is down.</param>
    public static void Draw(
        SKCanvas canvas, SKPoint centre, float radius, IReadOnlyList<RingAction> actions, float turn = 0, SKColor? colour = null)
    {
        var tint = colour ?? Colours.Cyan;
        using (var pen = Ink.Pen(tint.Fade(0.35f), 1.5f))
        {
            canvas.DrawCircle(centre, radius, pen);
        }

        Target.Draw(canvas, centre, radius * 0.64f, tint);
        for (var i = 0; i < actions.Count; i++)
        {
            var angle = (turn + ((i - ((actions.Count - 1) / 2f)) * Step)) * MathF.PI / 180;
            var middle = new SKPoint(centre.X + (MathF.Cos(angle) * radius), centre.Y + (MathF.Sin(angle) * radius));
            DrawAction(canvas, middle, actions[i]);
        }
    }

    private static void DrawAction(SKCanvas canvas, SKPoint middle, RingAction action)
    {
        var size = action.Main ? MainSize : Size;
        var box = SKRect.Create(MathF.Round(middle.X - (size / 2)), MathF.Round(middle.Y - (size / 2)), size, size);
        ButtonFace.Draw(canvas, box, action.Main ? ButtonKind.Main : ButtonKind.Normal, WidgetState.Normal, "", action.Icon);
        var label = SKRect.Create(box.MidX - 60, box.Bottom + 2, 120, 22);
        canvas.Text(action.Name, label.Moved(0, 1), TextStyle.CaptionStrong, Colours.Deep, Align.Centre);
        canvas.Text(action.Name, label, TextStyle.CaptionStrong, action.Main ? Colours.Amber : Colours.Text, Align.Centre);
    }
}
