using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>Lightens a cell, row or card under the mouse, where that has no face of its own for it.</summary>
internal sealed class HoverLight : Widget
{
    /// <summary>Over the pictures in the cell.</summary>
    private const int OverContent = 1000;

    public override SKRect Box => Node.Get<TouchArea>()?.Box ?? SKRect.Empty;

    protected internal override void Draw(Pen pen)
    {
        using var shape = Cut.Path(Box);
        pen.Canvas.Fill(shape, Colours.Cyan.Mix(SKColors.White, 0.6f).Fade(0.12f * pen.Opacity));
    }

    protected override void OnCreate() => Depth = OverContent;
}
