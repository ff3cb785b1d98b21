using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// Shows a picture by its name. The name is also a state that the game reads back: a tab that shows "TypeBt_1" is the chosen one.
/// </summary>
public sealed class Sprite : Widget
{
    private string pictureName = "";
    private Picture? picture;

    public string PictureName
    {
        get => pictureName;
        set
        {
            if (pictureName != value)
            {
                pictureName = value;
                picture = value.Length > 0 ? Stage.Pictures.Get(value) : null;
                Stage.Redraw();
            }
        }
    }

    /// <summary>Takes the size that the picture was made for.</summary>
    public void MakeNativeSize()
    {
        if (picture is not null)
        {
            Size = new Vector2(picture.Width, picture.Height);
        }
    }

    protected internal override void Draw(Pen pen) => picture?.Draw(pen, Box, Colour, WidgetState.Normal);
}
