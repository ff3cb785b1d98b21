using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// What a card or a slot shows, where it stays and only its content changes: a press that was meant for the thing before misses the new
/// one. Lists that are filled by a <see cref="Grid{TRow}"/> need none.
/// </summary>
public sealed class Subject : Component
{
    private object? key;

    /// <param name="key">What tells the thing apart, usually an id.</param>
    public void Set(object key)
    {
        if (this.key is not null && !this.key.Equals(key))
        {
            Stage.Input.Renew(Node);
        }

        this.key = key;
    }
}
