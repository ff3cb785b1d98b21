using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>What a passing line tells.</summary>
public enum TipKind
{
    /// <summary>Why something can't be done.</summary>
    Refusal,
    Success,
    News,
}

/// <summary>
/// One line near the top of the screen, where windows have the free middle of their title bar. It lets every touch through and goes
/// by itself.
/// </summary>
public sealed class WordTipWin : WindowBase
{
    private const double ShownSeconds = 2.5;
    private const float SignRoom = 36;
    private const float Padding = 20;

    /// <summary>Over windows that open meanwhile, and never frozen into what lies behind them.</summary>
    internal const int OverAll = 100_000;

    [Child("AnchorTop")] private readonly Node anchorTop = null!;
    [Child("AnchorTop/strip")] private readonly Sprite strip = null!;
    [Child("AnchorTop/sign")] private readonly Sprite sign = null!;
    [Child("AnchorTop/tipInfo")] private readonly Label tipInfo = null!;

    public void show(string text, TipKind kind)
    {
        (strip.PictureName, sign.PictureName, sign.Colour) = kind switch
        {
            TipKind.Refusal => ("ToastDanger", "Icon:AlertCircle", Colours.Hostile),
            TipKind.Success => ("ToastGood", "Icon:CheckCircle", Colours.Good),
            _ => ("Toast", "Icon:Information", Colours.Cyan),
        };
        tipInfo.Text = text;
        var size = tipInfo.TextSize;
        strip.Size = new(MathF.Ceiling(size.X) + SignRoom + (2 * Padding), MathF.Max(ToastFace.Height, size.Y + 16));
        tipInfo.Node.X = MathF.Round((SignRoom - size.X) / 2);
        sign.Node.X = tipInfo.Node.X - SignRoom + (sign.Width / 2);
        anchorTop.Alpha = 0;
        anchorTop.FadeTo(1, 0.2);
        Cancel(Leave);
        Later(ShownSeconds, Leave);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<Panel>().Depth = OverAll;
    }

    private void Leave() => anchorTop.FadeTo(0, 0.4).Then(closeWin);
}
