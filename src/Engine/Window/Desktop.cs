namespace Voidrim.Engine;

/// <summary>
/// What the game asks of the system around its window. This one knows no system and keeps things to itself, for stages that
/// run without a window.
/// </summary>
public class Desktop
{
    /// <summary>The player has come back to the game.</summary>
    public event Action? FocusGained;

    /// <summary>The text that other programs see too.</summary>
    public virtual string Clipboard { get; set; } = "";

    /// <summary>The player's first language as the system names it: "en-US", "zh-TW".</summary>
    public virtual string Language => "en-US";

    /// <summary>Whether the game has the whole screen; the player may change it too.</summary>
    public bool FullScreen { get; set; }

    /// <summary>Whether the player's keys go to the game.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>Somebody has asked for the end of the program.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>How often the player's browser was asked for a page.</summary>
    public int PagesAsked { get; private set; }

    /// <summary>Shows a page of the web in the player's browser; false if the address is none or nobody shows it.</summary>
    public bool Open(string address)
    {
        // Addresses come from servers and players: nothing but a web page may be started by them.
        if (Uri.TryCreate(address, UriKind.Absolute, out var page)
            && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
        {
            PagesAsked++;
            return Show(page);
        }

        Log.Warn("An address was not opened, since it is no web page");
        return false;
    }

    /// <summary>Ends the program after this frame.</summary>
    public void Quit() => IsQuitting = true;

    protected virtual bool Show(Uri page) => false;

    internal void SetFocus(bool focused)
    {
        if (HasFocus != focused)
        {
            HasFocus = focused;
            if (focused)
            {
                FocusGained?.Invoke();
            }
        }
    }
}
