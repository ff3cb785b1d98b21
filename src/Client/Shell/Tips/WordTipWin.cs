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
/// One line in the upper lane of tips. It lets every touch through and goes by itself.
/// </summary>
public sealed class WordTipWin : WindowBase
{
    private const double LeastSeconds = 2.5;

    /// <summary>How much of a text is read in a second: its area, which serves all scripts.</summary>
    private const double ReadArea = 5_000;

    private const float SignRoom = 36;
    private const float Padding = 20;

    /// <summary>Further in, the sides are taken.</summary>
    private const float OuterWidth = 1240, InnerWidth = 640;

    /// <summary>Over windows that open meanwhile, and never frozen into what lies behind them.</summary>
    internal const int OverAll = 100_000;

    [Child("AnchorTop")] private readonly Node anchorTop = null!;
    [Child("AnchorTop/strip")] private readonly Sprite strip = null!;
    [Child("AnchorTop/sign")] private readonly Sprite sign = null!;
    [Child("AnchorTop/tipInfo")] private readonly Label tipInfo = null!;

    private bool isAtEdge;

    /// <summary>What comes during a loading screen is shown after it.</summary>
    private bool isWaiting;

    /// <summary>What it takes of the lane.</summary>
    internal float Height => strip.Height;

    public void show(string text, TipKind kind)
    {
        (strip.PictureName, sign.PictureName, sign.Colour) = kind switch
        {
            TipKind.Refusal => ("ToastDanger", "Icon:AlertCircle", Colours.Hostile),
            TipKind.Success => ("ToastGood", "Icon:CheckCircle", Colours.Good),
            _ => ("Toast", "Icon:Information", Colours.Cyan),
        };
        tipInfo.Text = text;
        Place();
        anchorTop.StopTweens();
        anchorTop.Alpha = 0;
        Cancel(Leave);
        isWaiting = true;
        Appear();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<Panel>().Depth = OverAll;
    }

    /// <summary>The deed that brought the tip often opens or closes a window too.</summary>
    protected override void OnFrame()
    {
        if (isAtEdge != TipLanes.AreAtEdges)
        {
            Place();
        }

        Appear();
    }

    private void Appear()
    {
        // The way back to the login ends with a new screen, which the tip would not see.
        if (isWaiting && (!IncClass.isShown(WinName.LoadingWin) || Common.NowLoadScene == WinName.Main))
        {
            isWaiting = false;
            anchorTop.FadeTo(1, 0.2);
            Later(Math.Max(LeastSeconds, tipInfo.TextSize.X * tipInfo.TextSize.Y / ReadArea), Leave);
        }
    }

    private void Place()
    {
        isAtEdge = TipLanes.AreAtEdges;
        var room = TipLanes.Width - SignRoom - (2 * (Padding + TipLanes.Gap));
        tipInfo.Width = MathF.Min(isAtEdge ? OuterWidth : InnerWidth, room);
        var size = tipInfo.TextSize;
        strip.Size = new(MathF.Ceiling(size.X) + SignRoom + (2 * Padding), MathF.Max(TipLanes.Height, size.Y + 12));
        var (x, y) = (MathF.Round(TipLanes.Middle), -TipLanes.Upper - (strip.Height / 2));
        strip.Node.Position = new(x, y);
        tipInfo.Node.Position = new(x + MathF.Round((SignRoom - size.X) / 2), y);
        sign.Node.Position = new(tipInfo.Node.X - SignRoom + (sign.Width / 2), y);
    }

    private void Leave() => anchorTop.FadeTo(0, 0.4).Then(closeWin);
}
