using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The texts that the player has turned back from their translation. They stay so as long as their window is open, however often its lists
/// are filled.
/// </summary>
public sealed class Originals : Component
{
    private readonly HashSet<string> keys = [];

    /// <summary>The originals that the window around a control remembers.</summary>
    public static Originals Around(Component control) => control.Node.GetAbove<BaseUI>()!.Node.GetOrAdd<Originals>();

    /// <summary>The translation with which a text is first shown; empty if it is shown as it was written.</summary>
    public string TranslationOf(string key) => keys.Contains(key) ? "" : IncClass.knownTranslation(key);

    public void Choose(string key, bool isOriginal)
    {
        if (isOriginal)
        {
            keys.Add(key);
        }
        else
        {
            keys.Remove(key);
        }
    }
}
