using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>The ground of a dialog. Its layout keeps it as high as what is shown in it; clicks on it go no further.</summary>
public sealed class Dialog : Widget
{
    /// <summary>That of a window; beyond it the list or text in the dialog scrolls.</summary>
    public const float MostHeight = 672;

    protected internal override void Draw(Pen pen)
    {
        var (box, dye) = (Box, pen.Tint(Box, Colour));
        PanelFace.Draw(pen.Canvas, box, PanelKind.Solid);
        pen.Canvas.FillAcross(box.FromTop(2).Shrink(80, 0), Colours.Cyan.Fade(0), Colours.Cyan, Colours.Cyan.Fade(0));
        pen.Untint(dye);
    }

    protected override void OnCreate() => Node.GetOrAdd<TouchArea>();
}
