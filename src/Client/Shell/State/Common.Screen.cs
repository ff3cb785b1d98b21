namespace Voidrim.Client;

/// <summary>The size of the screen, in units of the canvas.</summary>
public static partial class Common
{
    public static int ScreenWidth = 1334;
    public static int ScreenHeight = 750;

    /// <summary>Half the height.</summary>
    public static int ScreenPx = 375;
}
