using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Where passing tips stand, so that they cover nothing that is read or pressed. A window leaves a margin above and below it; the
/// overlay and the other views that fill the screen use their edges, and leave room further in.
/// </summary>
internal static class TipLanes
{
    /// <summary>Fits between a window and the edge of the smallest screen.</summary>
    public const float Height = 36;

    /// <summary>Whether the margins are free: the topmost window has a frame, and only the dimmed world is around it.</summary>
    public static bool AreAtEdges
    {
        get
        {
            var windows = Main.Instance.Node.Children;
            for (var i = windows.Count - 1; i >= 0; i--)
            {
                if (windows[i].Get<BaseUI>() is { IsShown: true, CoversScreen: true } window)
                {
                    return window.HasFrame;
                }
            }

            return false;
        }
    }
}
