namespace Voidrim.Art.Sound;

/// <summary>All short sounds, by name. Each is made on first use and kept while it is heard now and then; any thread may ask.</summary>
public static class SoundBank
{
    /// <summary>How many versions of a sound differ.</summary>
    public const int Takes = 4;

    /// <summary>Samples that are kept, 16 MB. All that an evening plays would be five times as much.</summary>
    private const int MostSamples = 8_000_000;

    /// <summary>The same after a pause: enough for all clicks, which must be answered at once.</summary>
    private const int SamplesAtRest = 3_000_000;

    private static readonly Recent<(string Name, int Take), SoundClip> Made = new(key => Make(key.Name, key.Take));

    /// <summary>The sounds with names of their own. Numbered families such as "missile_4" are not listed.</summary>
    public static IReadOnlyCollection<string> Names => [.. Catalogue.All.Keys];

    /// <summary>Whether a name has a sound of its own; makes nothing.</summary>
    public static bool Knows(string name) => Find(name) is not null;

    /// <param name="take">
    /// Count it up from call to call where a sound comes in crowds (clicks, shots, explosions):
    /// the versions differ as two taps of a finger do. Other sounds have one version only.
    /// </param>
    public static SoundClip Get(string name, int take = 0)
    {
        var crowd = (Find(name) ?? Touches.Tick).Class is SoundClass.Click or SoundClass.Shot or SoundClass.Explosion;
        return Made.Get((name, crowd ? (take & int.MaxValue) % Takes : 0));
    }

    /// <summary>Gives up all but the sounds that were heard last.</summary>
    public static void Rest() => Shrink(SamplesAtRest);

    private static void Shrink(int samples) => Made.Shrink(samples, clip => clip.Samples.Length);

    private static SoundClip Make(string name, int take)
    {
        Recipe? recipe = Find(name);
        var heard = recipe ?? Touches.Tick;
        var samples = heard.Make(new Rng(name, take));
        Shrink(MostSamples);
        return new(name, heard.Class, recipe != null, samples);
    }

    private static Recipe? Find(string name) => Catalogue.All.GetValueOrDefault(name) ?? Families.Find(name);
}
