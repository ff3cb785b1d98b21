namespace Voidrim.Client;

/// <summary>Sizes of the screen and of the map in view.</summary>
public static partial class Common
{
    public static int ScreenWidth = 1334;
    public static int ScreenHeight = 750;

    /// <summary>Half the height.</summary>
    public static int ScreenPx = 375;
    public static float MapWidth = 25000f;
    public static float MapHeight = 14000f;
    public static float mapSize = 1f;
    public static float preMapSize = HomeMapSize;

    /// <summary>The zoom at which the map opens: the sun, its planets and the own city are in view together, with their names.</summary>
    public const float HomeMapSize = 1.6f;
}
