namespace Voidrim.Art.Sound;

/// <summary>The players of the house. All tracks share them, and what they have prepared once stays ready.</summary>
internal static class Band
{
    public static readonly Ensemble Strings = new(Colour.Strings) { Attack = 1.1, Release = 1.8, Shine = 0.35f };

    /// <summary>The same desk with short strokes, for driving figures.</summary>
    public static readonly Ensemble ShortStrings = new(Colour.Bows) { Level = 2.8f, Attack = 0.018, Release = 0.16, Shine = 0.85f,
        Breath = 0, Fade = 0.22 };

    /// <summary>Strings that open quickly, for the short pieces inside rewards and skills.</summary>
    public static readonly Ensemble Bloom = new(Colour.Strings) { Attack = 0.09, Release = 1.5, Shine = 0.55f, Breath = 0.15f };

    public static readonly Ensemble Choir = new(Colour.Choir) { Attack = 1.4, Release = 2.2, Shine = 0.3f, Breath = 0.4f };

    public static readonly Ensemble GlassAir = new(Colour.Glass) { Attack = 1.8, Release = 2.6, Shine = 0.4f, Breath = 0.5f };

    public static readonly Ensemble Horns = new(Colour.Horns) { Attack = 0.12, Release = 0.5, Shine = 0.35f, Breath = 0.35f, Sway = 0.06 };

    /// <summary>The singer of the house, between flute and synthesiser.</summary>
    public static readonly Ensemble Voice = new(Colour.Voice) { Attack = 0.09, Release = 0.45, Shine = 0.25f, Breath = 0.3f, Sway = 0.1 };

    public static readonly Ensemble Bass = new(Colour.Analogue) { Level = 2.2f, Attack = 0.03, Release = 0.3, Shine = 0.3f, Breath = 0 };

    public static readonly Ensemble PulseBass = new(Colour.Analogue) { Level = 3.2f, Attack = 0.006, Release = 0.08, Shine = 0.9f,
        Breath = 0, Fade = 0.2 };

    public static readonly Ensemble Drone = new(Colour.Analogue) { Attack = 2.5, Release = 3.5, Shine = 0.25f, Breath = 0.3f };

    public static readonly Ensemble Wind = new(Colour.Wind) { Attack = 4, Release = 5, Shine = 0.4f, Breath = 0.6f };

    /// <summary>A piano with felt between hammers and strings.</summary>
    public static readonly Sampled Piano = new(Keys.Piano, 2, byForce: true);

    public static readonly Sampled Harp = new(Keys.Harp);

    public static readonly Sampled Mallets = new(Keys.Mallet);

    public static readonly Sampled Bells = new(Keys.Bell);

    public static readonly Sampled Drum = new(Drums.Deep, 3);

    public static readonly Sampled Taiko = new(Drums.Skin, 3);

    public static readonly Sampled Rim = new(Drums.Rim, 3);

    public static readonly Sampled Shaker = new(Drums.Shaker, 4);

    public static readonly Sampled Anvil = new(Drums.Anvil, 2);

    public static readonly Sampled Rise = new(Drums.Rise);
}
