using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// One plate under the buttons of its node, as large as those that are shown and have none of their own. Clicks between them don't reach
/// the world.
/// </summary>
public sealed class Tray : Widget
{
    private const float Edge = 2;

    private TouchArea area = null!;

    public override SKRect Box
    {
        get
        {
            var all = SKRect.Empty;
            for (var i = 0; i < Node.Children.Count; i++)
            {
                if (Node.Children[i] is { Active: true } child && child.Get<Button>() is { PictureName: "TrayKey" } button)
                {
                    var box = button.Box;
                    box.Offset(child.X, -child.Y);
                    all = all.IsEmpty ? box : SKRect.Union(all, box);
                }
            }

            return all.IsEmpty ? all : all.Grow(Edge);
        }
    }

    protected override void Draw(Pen pen)
    {
        if (Box is { IsEmpty: false } box)
        {
            Stage.Pictures.Get("Tile").Draw(pen, box, Colour);
        }
    }

    protected override void OnCreate() => area = Node.GetOrAdd<TouchArea>();

    protected override void OnFrame() => area.OwnBox = Box;
}
