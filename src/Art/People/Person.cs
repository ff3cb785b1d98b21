using SkiaSharp;

namespace Voidrim.Art.People;

internal enum Sex
{
    Woman,
    Man,
}

/// <summary>The peoples of the stars.</summary>
internal enum Kin
{
    Human,
    Squid,
    Bird,
    Stone,
    Beetle,
    Fish,
    Ram,
    Seer,
    Tree,
    Urchin,
    Moth,
    Machine,
}

internal enum HairStyle
{
    Bald,
    Fringe,
    Shaved,
    Crew,
    Parted,
    Swept,
    Tousled,
    Crest,
    Curls,
    Afro,
    Locks,
    Mane,
    Pixie,
    Bob,
    Bangs,
    Long,
    Waves,
    Ponytail,
    Bun,
    Buns,
    Braid,
}

internal enum Beard
{
    None,
    Stubble,
    Moustache,
    Goatee,
    Short,
    Full,
}

internal enum Outfit
{
    Uniform,
    Admiral,
    Flight,
    Coat,
    Armour,
    Work,
    Robe,
    Furs,
}

/// <summary>What is worn on the head, and what life has left on the face.</summary>
[Flags]
internal enum Extras
{
    None = 0,
    Cap = 1 << 0,
    Beret = 1 << 1,
    Beanie = 1 << 2,
    Bandana = 1 << 3,
    Helmet = 1 << 4,
    Hood = 1 << 5,
    Goggles = 1 << 6,
    Circlet = 1 << 7,
    Headset = 1 << 8,
    Glasses = 1 << 9,
    Loupe = 1 << 10,
    Patch = 1 << 11,
    Earrings = 1 << 12,
    Freckles = 1 << 13,
    Scar = 1 << 14,
    Paint = 1 << 15,
    Wrinkles = 1 << 16,
}

/// <summary>All that tells one captain from another.</summary>
internal sealed record Person(
    Sex Sex, SKColor Skin, HairStyle Hair, SKColor HairColour, Outfit Outfit, SKColor Cloth, Mood Mood, Extras Extras = Extras.None)
{
    public Kin Kin { get; init; }

    public Beard Beard { get; init; }

    public SKColor Eyes { get; init; } = Tones.Hazel;

    public SKColor Trim { get; init; } = Tones.Gold;

    /// <summary>From -1, slender, to 1, massive.</summary>
    public float Build { get; init; }

    /// <summary>Chooses the small things: how the head is held, the shape of eyes, nose and chin.</summary>
    public int Seed { get; init; }

    public bool IsMan => Sex is Sex.Man;

    public bool Has(Extras extra) => (Extras & extra) != 0;

    /// <summary>One of the small things, the same for ever.</summary>
    public float Trait(string name, float from, float to) => new Rng(name, Seed).Range(from, to);
}

/// <summary>An expression.</summary>
/// <param name="Smile">How far the corners of the mouth rise.</param>
/// <param name="Smirk">How much more the right one does, and the brow above it.</param>
/// <param name="Open">How far the lips part.</param>
/// <param name="Frown">How far the brows sink towards the nose.</param>
/// <param name="Lids">How wide the eyes are open.</param>
internal sealed record Mood(float Smile, float Smirk, float Open, float Frown, float Lids)
{
    public static readonly Mood Calm = new(1, 0.3f, 0, 0.3f, 0.96f);
    public static readonly Mood Kind = new(2.4f, 0.2f, 0, -1, 0.98f);
    public static readonly Mood Glad = new(3, 0.4f, 3, -0.5f, 0.93f);
    public static readonly Mood Sly = new(1.5f, 1.8f, 0, 1, 0.86f);
    public static readonly Mood Bold = new(2.4f, 1.3f, 3.2f, 2, 0.96f);
    public static readonly Mood Stern = new(-0.4f, 0, 0, 2.6f, 0.88f);
    public static readonly Mood Keen = new(1.3f, 0.7f, 0, 2, 1);

    public static readonly Mood[] All = [Calm, Glad, Stern, Kind, Sly, Bold, Keen];
}
