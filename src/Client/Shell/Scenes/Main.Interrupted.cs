using Voidrim.Engine;
using Voidrim.Protocol;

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
    /// These do not wait: they keep their target in the same fields as the battle, or another battle may begin in them at any moment.
    /// </summary>
    private static bool LeadsIntoBattles(BaseUI window) => window is BattleModeWin or WarWin or NpcInfoWin or ManorWin or StargateWin
        or RaidRoomWin;

    /// <summary>Opens anew what cannot wait.</summary>
    private Action? WayBack() =>
        Windows.IsOpen(WinName.RaidRoomWin) || Windows.IsOpen(WinName.ChessWin) ? () => Net.send(send_get_room_id.Id)
        : Node.Children.FirstOrDefault(child => child.Get<BattleModeWin>() is { IsShown: true })?.Name is { } window
            ? () => OpenWindow(window)
        : HoldingWin.WayBack();

    /// <summary>Under the guide the next lesson needs a clear screen.</summary>
    private void InterruptForBattle()
    {
        var writing = Stage.Input.Focus as InputField;
        interrupted = NewGuideWin.Instance is not null ? [] :
        [
            // A second battle may come while the first is loading.
            .. interrupted.Where(window => window.Alive),
            .. Node.Children.Select(child => child.Get<BaseUI>()).OfType<BaseUI>()
                .Where(window => window.IsShown && !LeadsIntoBattles(window) && IncClass.BelongsToFeature(window.Node.Name)),
        ];
        interrupted.ForEach(window => window.SetAside(true));
        if (writing is { IsShown: false })
        {
            Node.GetOrAdd<LastWords>().Follow(writing);
        }
    }
}
