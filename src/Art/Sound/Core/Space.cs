namespace Voidrim.Art.Sound;

/// <summary>The room in which a sound is heard.</summary>
internal readonly record struct Space(double Size, double Seconds, double Brightness, float Level)
{
    public static readonly Space None = new(0.1, 0.1, 1000, 0);

    /// <summary>Right at the ear: a hint of the bridge around the player.</summary>
    public static readonly Space Cabin = new(0.12, 0.25, 6000, 0.12f);

    public static readonly Space Bridge = new(0.35, 0.9, 6500, 0.18f);

    public static readonly Space Hall = new(0.8, 2.2, 6000, 0.22f);

    /// <summary>Far and dark, for battles.</summary>
    public static readonly Space Void = new(0.9, 1.9, 3000, 0.22f);

    /// <summary>The room of the music: large, soft, always the same world.</summary>
    public static readonly Space Dome = new(1.25, 3.6, 4200, 0.5f);

    /// <summary>For battles: close enough that drums stay clear.</summary>
    public static readonly Space Arena = new(0.9, 2, 4200, 0.4f);
}
