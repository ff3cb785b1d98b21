using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>How much of a sprite is seen, and from where it grows.</summary>
public enum FillWay
{
    Right,
    Left,
    Up,
    Down,

    /// <summary>Clockwise from the top, like the hand of a clock: for cool-downs.</summary>
    Clock,
}

/// <summary>
/// Shows a picture by its name. The name is also a state that the game reads back: a tab that shows "TypeBt_1" is the chosen one.
/// </summary>
public sealed class Sprite : Widget
{
    private string pictureName = "";
    private Picture? picture;
    private bool isTiled;
    private bool keepsShape;
    private bool fillsBox;
    private bool glows;
    private float shift;
    private FillWay fillWay;
    private float fill = 1;

    public string PictureName
    {
        get => pictureName;
        set
        {
            if (pictureName != value)
            {
                pictureName = value;
                picture = value.Length > 0 ? Stage.Pictures.Get(value) : null;
                Node.Redraw();
            }
        }
    }

    /// <summary>No picture has its name, and a red cross stands in.</summary>
    public bool IsStandIn => picture is PictureStore.StandIn;

    /// <summary>The size that the picture was made for; nothing without a picture.</summary>
    public Vector2 NativeSize => picture is null ? Vector2.Zero : new(picture.Width, picture.Height);

    /// <summary>Repeats the picture from left to right, as high as the sprite: rows of stars, roads.</summary>
    public bool IsTiled
    {
        get => isTiled;
        set => Set(ref isTiled, value);
    }

    /// <summary>The picture keeps its proportions, as large as fits into the middle of the sprite.</summary>
    public bool KeepsShape
    {
        get => keepsShape;
        set => Set(ref keepsShape, value);
    }

    /// <summary>
    /// The picture keeps its proportions and leaves nothing of the sprite bare: for the sky behind a screen of any shape.
    /// </summary>
    public bool FillsBox
    {
        get => fillsBox;
        set => Set(ref fillsBox, value);
    }

    /// <summary>How far the row of a tiled sprite has moved on, in pictures: for arrows that march.</summary>
    public float Shift
    {
        get => shift;
        set => Set(ref shift, value - MathF.Floor(value));
    }

    /// <summary>It is light, added to what lies behind: flames, shots, explosions.</summary>
    public bool Glows
    {
        get => glows;
        set => Set(ref glows, value);
    }

    /// <summary>Share that is seen, 0 to 1; what lies outside counts as the nearer end.</summary>
    public float Fill
    {
        get => fill;
        set => Set(ref fill, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
    }

    /// <summary>Where it grows to.</summary>
    public FillWay FillWay
    {
        get => fillWay;
        set => Set(ref fillWay, value);
    }

    protected internal override SKRect Extent => picture is null ? SKRect.Empty : picture is PixelPicture ? Box : base.Extent;

    /// <summary>It shows a row, a card or another surface of the skin.</summary>
    internal bool IsSurface => picture is SkinPicture;

    public void MakeNativeSize()
    {
        if (picture is not null)
        {
            Size = NativeSize;
        }
    }

    /// <summary>Takes the native size, or as much of it as a box has room for.</summary>
    public void FitInto(float width, float height)
    {
        if (picture is not null)
        {
            Size = NativeSize * MathF.Min(1, MathF.Min(width / picture.Width, height / picture.Height));
        }
    }

    protected internal override void Draw(Pen pen)
    {
        if (picture is null || fill <= 0)
        {
            return;
        }

        pen.AddsLight = glows;
        if (isTiled)
        {
            picture.DrawTiled(pen, Box, Colour, shift);
        }
        else if (fill >= 1)
        {
            picture.Draw(pen, keepsShape || fillsBox ? Whole(picture) : Box, Colour, WidgetState.Normal);
        }
        else if (fillWay is FillWay.Clock)
        {
            DrawSector(pen, picture);
        }
        else
        {
            picture.DrawPart(pen, Box, Filled(), Colour);
        }
    }

    private SKRect Whole(Picture shown)
    {
        var (across, down) = (Width / shown.Width, Height / shown.Height);
        var growth = fillsBox ? MathF.Max(across, down) : MathF.Min(across, down);
        return Box.Middle(shown.Width * growth, shown.Height * growth);
    }

    private SKRect Filled()
    {
        var box = Box;
        return fillWay switch
        {
            FillWay.Left => box.FromRight(box.Width * fill),
            FillWay.Up => box.FromBottom(box.Height * fill),
            FillWay.Down => box.FromTop(box.Height * fill),
            _ => box.FromLeft(box.Width * fill),
        };
    }

    private void DrawSector(Pen pen, Picture whole)
    {
        var box = Box;
        var reach = box.Width + box.Height;
        using var builder = new SKPathBuilder();
        builder.MoveTo(box.MidX, box.MidY);
        builder.ArcTo(SKRect.Create(box.MidX - reach, box.MidY - reach, 2 * reach, 2 * reach), -90, 360 * fill, false);
        builder.Close();
        using var sector = builder.Detach();
        pen.Clip(sector);
        whole.Draw(pen, box, Colour);
        pen.Unclip();
    }
}
