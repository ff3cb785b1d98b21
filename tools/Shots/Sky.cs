using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Shots;

/// <summary>The sleeping world behind a window.</summary>
public sealed class Sky : Widget
{
    protected override void OnCreate()
    {
        Size = Stage.Size;
        var sky = Node.Add<Sprite>();
        (sky.PictureName, sky.Size, sky.Depth) = ("Sky_1", Size, -1);
    }

    protected override void Draw(Pen pen) => Dimmer.Draw(pen.Canvas, Box);
}
