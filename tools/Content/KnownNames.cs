using Voidrim.Art;
using Voidrim.Art.Sound;

namespace Voidrim.Content;

/// <summary>Which names tables may use for pictures, sounds, windows and the like. A kind that nobody knows is not checked.</summary>
internal sealed class KnownNames(IReadOnlyDictionary<string, Func<string, bool>> kinds)
{
    /// <summary>All that is drawn and played by name.</summary>
    public static KnownNames OfArt { get; } = new(new Dictionary<string, Func<string, bool>>
    {
        ["picture"] = name => Pictures.Find(name) is not null,
        ["effect"] = name => Pictures.Find(name) is not null,
        ["animation"] = name => Pictures.Frames(name) is not null,
        ["sound"] = SoundBank.Knows,
    });

    public bool Has(string kind, string name) => !kinds.TryGetValue(kind, out var isKnown) || isKnown(name);
}
