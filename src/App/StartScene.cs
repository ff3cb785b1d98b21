using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.App;

/// <summary>What is seen before the game has loaded.</summary>
internal static class StartScene
{
    public static void Open(Stage stage)
    {
        new Node("title", stage.Root).Add<Title>();
    }

    private sealed class Title : Widget
    {
        protected override void OnCreate() => Size = new(700, 110);

        protected override void Draw(Pen pen) => Wordmark.Draw(pen.Canvas, new SKPoint(0, 0), 80);
    }
}
