using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>The red point that marks something new, with an optional number.</summary>
public sealed class RedPoint() : Widget(RedPointFace.Height, RedPointFace.Height)
{
    private int count;
    private bool isQuiet;
    private RedPointLimit? limit;

    /// <summary>0 for a mere point.</summary>
    public int Count
    {
        get => count;
        set => Set(ref count, value);
    }

    /// <summary>Where there are too many in a view, those with the highest stay red.</summary>
    public int Urgency { get; set; }

    /// <summary>It has given way to more urgent ones: see <see cref="RedPointLimit"/>.</summary>
    public bool IsQuiet
    {
        get => isQuiet;
        internal set => Set(ref isQuiet, value);
    }

    protected internal override void Draw(Pen pen)
    {
        var box = Box;
        var saves = pen.Tint(box, Colour);
        RedPointFace.Draw(pen.Canvas, new SKPoint(box.MidX, box.MidY), count, isQuiet);
        pen.Untint(saves);
    }

    protected override void OnStart()
    {
        limit = Node.GetAbove<RedPointLimit>();
        limit?.Changed(this);
    }

    protected override void OnShown() => limit?.Changed(this);

    protected override void OnHidden() => limit?.Changed(this);

    protected override void OnDestroy() => limit?.Changed(this);
}
