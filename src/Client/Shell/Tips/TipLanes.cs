namespace Voidrim.Client;

/// <summary>
/// Where passing tips stand, so that they cover nothing that is read or pressed. A window leaves a margin above and below it; the
/// overlay and the other views that fill the screen use their edges, and leave room further in.
/// </summary>
internal static class TipLanes
{
    /// <summary>Fits between a window and the edge of the smallest screen.</summary>
    public const float Height = 36;

    /// <summary>From one tip to the next.</summary>
    public const float Gap = 8;

    private const float AtEdge = 2, BelowHeads = 172, AboveBand = 126, AboveCaptains = 204;

    /// <summary>From the upper edge of the screen to the lane of words.</summary>
    public static float Upper => AreAtEdges ? AtEdge : BelowHeads;

    /// <summary>From the lower edge of the screen to the lane of gains.</summary>
    public static float Lower =>
        PastGuide(AreAtEdges ? AtEdge : Windows.IsOpen(WinName.SysWin) && !IncClass.isShown(WinName.Battle) ? AboveBand : AboveCaptains);

    /// <summary>City and map are in full view: names stand all over their middle.</summary>
    public static bool IsViewOpen => Top is null && Windows.IsOpen(WinName.SysWin) && !IncClass.isShown(WinName.Battle);

    public static bool AreAtEdges => Top?.LeavesMargins ?? (!Windows.IsOpen(WinName.SysWin) && !Windows.IsOpen(WinName.Battle));

    /// <summary>From the middle of the screen to that of the lanes.</summary>
    public static float Middle => Top?.MiddleOfRest ?? 0;

    /// <summary>How wide the lanes are.</summary>
    public static float Width => Main.Instance.Stage.Size.X - (2 * MathF.Abs(Middle));

    /// <summary>The window over all others.</summary>
    private static BaseUI? Top
    {
        get
        {
            var windows = Main.Instance.Node.Children;
            for (var i = windows.Count - 1; i >= 0; i--)
            {
                if (windows[i].Get<BaseUI>() is { IsShown: true, CoversScreen: true } window)
                {
                    return window;
                }
            }

            return null;
        }
    }

    /// <summary>Where the guide speaks or points at something, the lane goes above that.</summary>
    private static float PastGuide(float lane)
    {
        var floor = Main.Instance.Stage.Size.Y / 2;
        var free = lane;
        foreach (var box in NewGuideWin.Instance?.Taken ?? [])
        {
            if (floor - box.Bottom < free + Height && floor - box.Top > free)
            {
                free = floor - box.Top + Gap;
            }
        }

        return free < floor ? free : lane;
    }
}
