using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Covers the game while it waits for an answer. It catches clicks at once, and is seen only if the answer takes long.</summary>
public sealed class WaitWin : BaseUI
{
    private const double UnseenSeconds = 0.3;

    [Child("upTipLab")] private readonly Label upTipLab = null!;

    /// <summary>The tables are being updated; the login goes on when they are in use.</summary>
    public bool _isReadyLogin { get; private set; }

    public void readyUpdata() => upTipLab.Node.Active = _isReadyLogin = true;

    public void doLogin()
    {
        if (_isReadyLogin)
        {
            _isReadyLogin = false;
            closeWin();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        upTipLab.Node.Active = false;
    }

    /// <summary>Where a dialog has just closed, the screen stays dark: it would only flash in between.</summary>
    protected override void OnStart()
    {
        if (Stage.LeavingBackdrop is null)
        {
            Later(UnseenSeconds, base.OnStart);
        }
        else
        {
            base.OnStart();
        }
    }
}
