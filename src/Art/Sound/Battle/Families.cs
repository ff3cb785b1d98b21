namespace Voidrim.Art.Sound;

/// <summary>
/// Numbered sounds such as "missile_4": a word in the name chooses the family, the number chooses the sound.
/// The tables of weapons may therefore name sounds that this library has never seen.
/// </summary>
internal static class Families
{
    /// <summary>The first word that a name contains decides, so the special words stand before the general ones.</summary>
    private static readonly (string Word, Func<Variant, Recipe> Make)[] All =
    [
        ("hold", Beams.Hold),
        ("bomb", Explosions.Make),
        ("explo", Explosions.Make),
        ("blast", Explosions.Make),
        ("missile", Missiles.Make),
        ("rocket", Missiles.Make),
        ("torpedo", Missiles.Make),
        ("specialskill", v => Skills.Make(v, grand: true)),
        ("skill", v => Skills.Make(v)),
        ("send", Jumps.Make),
        ("laser", Beams.Make),
        ("beam", Beams.Make),
        ("hit", Explosions.Make),
        ("gun", Shots.Make),
        ("cannon", Shots.Make),
        ("bullet", Shots.Make),
        ("shot", Shots.Make),
        ("weapon", Shots.Make),
        ("attack", Shots.Make),
        ("fire", Shots.Make),
        ("cg", v => Scenes.Story(v.Number)),
        ("alarm", v => Notices.Alarm(v.Number)),
        ("warning", v => Notices.Alarm(v.Number)),
    ];

    public static Recipe? Find(string name)
    {
        foreach ((var word, Func<Variant, Recipe> make) in All)
        {
            if (name.Contains(word, StringComparison.OrdinalIgnoreCase))
            {
                return make(Read(name));
            }
        }

        return null;
    }

    /// <summary>The last number in a name is the sound's own; all before it ("Send1_") is its series.</summary>
    private static Variant Read(string name)
    {
        var end = name.Length;
        while (end > 0 && !char.IsAsciiDigit(name[end - 1]))
        {
            end--;
        }

        var start = end;
        while (start > 0 && char.IsAsciiDigit(name[start - 1]))
        {
            start--;
        }

        var number = int.TryParse(name.AsSpan(start, end - start), out var found) ? found : 0;
        return new(number, new Rng(name[..start].ToLowerInvariant()).Below(1000));
    }
}
