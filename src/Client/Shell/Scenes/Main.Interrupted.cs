using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A battle that comes unasked finds the player at something else. That waits hidden, just as it is, for the way back.</summary>
public sealed partial class Main
{
    private List<BaseUI> interrupted = [];

    internal bool IsInterrupted(Node window) => interrupted.Exists(one => one.Node == window);

    /// <summary>Brings back what the battle has interrupted.</summary>
    internal void ResumeInterrupted()
    {
        var windows = interrupted.FindAll(window => window.Alive);
        interrupted = [];
        foreach (var window in windows)
        {
            window.SetAside(false);
            Common.NowWin = window.Node;
            (window as IRefreshable)?.refreshData();
        }
    }

    /// <summary>What waits is opened during the battle after all, such as the chat: it comes forth as it was left.</summary>
    private void BringForth(string name)
    {
        if (interrupted.Find(window => window.Alive && window.Node.Name == name) is { } waiting)
        {
            interrupted.Remove(waiting);
            waiting.SetAside(false);
            Common.NowWin = waiting.Node;
        }
    }

    /// <summary>
    /// Under the guide the next lesson needs a clear screen. Windows that lead into battles keep their target in the same fields as the
    /// battle, and close. So does a raid's room, since its raid would begin in the middle of the battle.
    /// </summary>
    private void InterruptForBattle()
    {
        var writing = Stage.Input.Focus as InputField;
        interrupted = NewGuideWin.Instance is not null ? [] :
        [
            // A second battle may come while the first is loading.
            .. interrupted.Where(window => window.Alive),
            .. Node.Children.Select(child => child.Get<BaseUI>()).OfType<BaseUI>().Where(window => window.IsShown
                && window is not (BattleModeWin or WarWin or RaidWin or RaidRoomWin or NpcInfoWin or ManorWin or StargateWin)
                && IncClass.BelongsToFeature(window.Node.Name)),
        ];
        interrupted.ForEach(window => window.SetAside(true));
        if (writing is { IsShown: false })
        {
            Node.GetOrAdd<LastWords>().Follow(writing);
        }
    }
}
