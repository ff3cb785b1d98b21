namespace Voidrim.Engine.Skin;

/// <summary>Device pixels per virtual pixel. Set it when the game window changes its size.</summary>
public static class PartScale
{
    public static float Current { get; set; } = 1;
}
