using System.Collections.Concurrent;

namespace Voidrim.Art.Sound;

/// <summary>All short sounds, by name. Each is made on first use and kept; any thread may ask.</summary>
public static class SoundBank
{
    /// <summary>How many versions of a sound differ.</summary>
    public const int Takes = 4;

    private static readonly ConcurrentDictionary<(string Name, int Take), SoundClip> Made = new();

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
        Recipe? recipe = Find(name);
        Recipe heard = recipe ?? Touches.Tick;
        bool crowd = heard.Class is SoundClass.Click or SoundClass.Shot or SoundClass.Explosion;
        int version = crowd ? (take & int.MaxValue) % Takes : 0;
        return Made.GetOrAdd((name, version), key => new(key.Name, heard.Class, recipe != null, heard.Make(new Dice(key.Name, key.Take))));
    }

    private static Recipe? Find(string name) => Catalogue.All.GetValueOrDefault(name) ?? Families.Find(name);
}
