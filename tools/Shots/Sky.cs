/*
 * The widget and its picture take the stage's size, once at creation and again at each resize, and
 * Draw lays the Dimmer over that same box.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Shots;

/// <summary>The sleeping world behind a window.</summary>
public sealed class Sky : Widget
{
    protected override void OnCreate()
    {
        var sky = Node.Add<Sprite>();
        sky.PictureName = "Sky_1";
        sky.FillsBox = true;
        sky.Depth = -1;
        void Fit() => sky.Size = Size = Stage.Size;
        Stage.Resized += Fit;
        Fit();
    }

    protected override void Draw(Pen pen) => Dimmer.Draw(pen.Canvas, Box);
}
