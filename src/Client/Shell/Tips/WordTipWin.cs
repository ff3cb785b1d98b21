using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>One line near the top of the screen. It lets every touch through and goes by itself.</summary>
public sealed class WordTipWin : WindowBase
{
    private const double ShownSeconds = 2.5;

    [Child("AnchorTop")] private readonly Node anchorTop = null!;
    [Child("AnchorTop/tipInfo")] private readonly Label tipInfo = null!;

    public void show(string text)
    {
        tipInfo.Text = text;
        Node.MoveLast();
        anchorTop.Alpha = 0;
        anchorTop.FadeTo(1, 0.2);
        Cancel(Leave);
        Later(ShownSeconds, Leave);
    }

    private void Leave() => anchorTop.FadeTo(0, 0.4).Then(closeWin);
}
