using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>How far something has come. It runs to a new value; before it is seen it takes it at once.</summary>
public sealed class ProgressBar() : Widget(float.NaN, BarFace.Thin)
{
    private const double RunSeconds = 0.4;

    private float value;
    private float shown;
    private bool isSeen;
    private string text = "";
    private SKColor barColour = Colours.Cyan;

    /// <summary>From 0 to 1; what lies outside counts as the nearer end.</summary>
    public float Value
    {
        get => value;
        set => RunTo(value, isSeen ? RunSeconds : 0);
    }

    /// <summary>Stands in a thick bar, which has a deeper colour for it.</summary>
    public string Text
    {
        get => text;
        set => Set(ref text, value);
    }

    public SKColor BarColour
    {
        get => barColour;
        set => Set(ref barColour, value);
    }

    /// <summary>Takes its own time on the way; 0 to be there at once.</summary>
    public Tween RunTo(float end, double seconds)
    {
        value = float.IsNaN(end) ? 0 : Math.Clamp(end, 0, 1);
        var (start, way) = (shown, value - shown);
        return Node.Tween(Change.Fill, seconds, Ease.CubicOut, t => Set(ref shown, start + (way * t)));
    }

    protected internal override void Draw(Pen pen)
    {
        var saves = pen.Tint(Box, Colour);
        BarFace.Draw(pen.Canvas, Box, shown, barColour, text.Length > 0 ? text : null);
        pen.Untint(saves);
    }

    protected override void OnStart() => isSeen = true;
}
