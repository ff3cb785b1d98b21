using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A layer of space that has no end: its picture repeats itself over the whole screen, wherever the node is.</summary>
public class SkyPlane : Widget
{
    private string pictureName = "";
    private Picture? picture;

    public string PictureName
    {
        get => pictureName;
        set
        {
            Set(ref pictureName, value);
            picture = value.Length > 0 ? Stage.Pictures.Get(value) : null;
        }
    }

    public override SKRect Box => SKRect.Create(-1e6f, -1e6f, 2e6f, 2e6f);

    protected override void Draw(Pen pen)
    {
        if (picture is null)
        {
            return;
        }

        // Boxes count y down. Whole units keep the stars sharp. The node lies in the middle of a picture: planes that hardly move never
        // show a seam.
        var place = Node.WorldPosition;
        var (wide, high) = (picture.Width, picture.Height);
        var left = -MathF.Round(place.X) - (Stage.Size.X / 2);
        var top = MathF.Round(place.Y) - (Stage.Size.Y / 2);
        for (var y = (MathF.Floor((top / high) + 0.5f) - 0.5f) * high; y < top + Stage.Size.Y; y += high)
        {
            for (var x = (MathF.Floor((left / wide) + 0.5f) - 0.5f) * wide; x < left + Stage.Size.X; x += wide)
            {
                picture.Draw(pen, SKRect.Create(x, y, wide, high), Colour);
            }
        }
    }
}
