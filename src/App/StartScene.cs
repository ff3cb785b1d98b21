using Voidrim.Engine;

namespace Voidrim.App;

/// <summary>What is seen before the game has loaded.</summary>
internal static class StartScene
{
    public static void Open(Stage stage)
    {
        var title = new Node("title", stage.Root).Add<Sprite>();
        title.PictureName = "GameLogo-EN-WW";
        title.MakeNativeSize();
    }
}
