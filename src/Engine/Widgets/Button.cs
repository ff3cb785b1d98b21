using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// A face of the skin, or a picture by its name, with a text, an icon or both. The name of the picture is also a state that the
/// game reads back.
/// </summary>
public class Button() : Control(float.NaN, ButtonFace.Middle)
{
    private string text = "";
    private string pictureName = "";
    private string iconName = "";
    private ButtonKind kind = ButtonKind.Normal;
    private Picture? picture;
    private Picture? icon;

    public string Text
    {
        get => text;
        set => Set(ref text, value);
    }

    /// <summary>The face of the skin; it has no say if there is a picture.</summary>
    public ButtonKind Kind
    {
        get => kind;
        set => Set(ref kind, value);
    }

    public string PictureName
    {
        get => pictureName;
        set
        {
            Set(ref pictureName, value);
            picture = value.Length > 0 ? Stage.Pictures.Get(value) : null;
        }
    }

    /// <summary>A picture before the text, or in the middle if there is none.</summary>
    public string IconName
    {
        get => iconName;
        set
        {
            Set(ref iconName, value);
            icon = value.Length > 0 ? Stage.Pictures.Get(value) : null;
        }
    }

    public override Vector2 NaturalSize => picture is null ? base.NaturalSize : new(picture.Width, picture.Height);

    protected internal override void Draw(Pen pen)
    {
        var box = Box;
        if (picture is not null)
        {
            picture.Draw(pen, box, Colour, State);
            Lighten(pen, box);
        }

        var dye = pen.Tint(box, Colour);
        if (picture is null)
        {
            ButtonFace.Draw(pen.Canvas, box, kind, State);
        }

        var (iconBox, textBox, style) = ButtonFace.Content(box, kind, text, icon is not null);
        var colour = ButtonFace.TextColour(picture is null ? kind : ButtonKind.Normal, State);
        colour = picture is SkinPicture { Letters: { } own } && State is WidgetState.Normal ? own : colour;
        icon?.Draw(pen, iconBox, icon is SymbolPicture ? colour : SKColors.White, State);
        if (text.Length > 0)
        {
            pen.Canvas.Text(text, textBox, style, colour, icon is null ? Align.Centre : Align.Left);
        }

        pen.Untint(dye);
    }

    /// <summary>Art has no face for the mouse: it is drawn once more, as light.</summary>
    private void Lighten(Pen pen, SKRect box)
    {
        if (picture is PixelPicture && State is WidgetState.Hover && Area.Hover is null)
        {
            pen.AddsLight = true;
            picture.Draw(pen, box, Colour.Fade(0.25f));
            pen.AddsLight = false;
        }
    }
}
