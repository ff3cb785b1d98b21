using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>One line near the top of the screen. It lets every touch through and goes by itself.</summary>
public sealed class WordTipWin : WindowBase
{
    private const double ShownSeconds = 2.5;

    /// <summary>The strip fades out at both ends of its line.</summary>
    private const float Ends = 320;

    [Child("AnchorTop")] private readonly Node anchorTop = null!;
    [Child("AnchorTop/strip")] private readonly Sprite strip = null!;
    [Child("AnchorTop/tipInfo")] private readonly Label tipInfo = null!;

    public void show(string text)
    {
        tipInfo.Text = text;
        strip.Width = MathF.Min(tipInfo.TextSize.X, tipInfo.Width) + Ends;
        Node.MoveLast();
        anchorTop.Alpha = 0;
        anchorTop.FadeTo(1, 0.2);
        Cancel(Leave);
        Later(ShownSeconds, Leave);
    }

    private void Leave() => anchorTop.FadeTo(0, 0.4).Then(closeWin);
}
