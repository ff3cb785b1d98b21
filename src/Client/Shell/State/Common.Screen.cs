namespace Voidrim.Client;

/// <summary>The size of the screen, in units of the canvas.</summary>
public static partial class Common
{
    [Lasting] public static int ScreenWidth = 1334;
    [Lasting] public static int ScreenHeight = 750;

    /// <summary>Half the height.</summary>
    [Lasting] public static int ScreenPx = 375;
}
