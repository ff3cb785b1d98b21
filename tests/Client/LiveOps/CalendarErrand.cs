/*
 * Gives calendar tests a shared way to join a league and to pick an event just before it begins,
 * restarting the game so that the client starts from the changed state or time.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The calendar as the ordinary world fills it.</summary>
public abstract class CalendarErrand(int cityLevel) : FleetErrand(WinName.ActiveCenterWin, cityLevel)
{
    protected const string GoThere = "AnchorCenter/infoBox/gotoBt";

    protected void JoinLeague()
    {
        OnServer(me => me.World.Module<Leagues>().Join(me, me.World.Module<Leagues>().All.First()));
        Restart();
    }

    /// <summary>Waits in the open window for the event's last seconds of rest, and chooses it.</summary>
    protected void Choose(int kind)
    {
        Driver.WaitUntil(() => Common.activeList.Count > 0, "the calendar", 15);
        // Zero or negative when the event is already running. Single throws unless exactly one
        // entry has this kind.
        var wait = Common.activeList.Single(entry => entry.type == kind).begin_time - Common.userVo.system_time;
        // A wait of 100 skips 85 and leaves 15, within the 20 allowed below; a wait of 10 skips
        // nothing.
        Restart(Math.Max(0, wait - 15));
        Driver.OpenWindow<ActiveCenterWin>();
        Driver.Run(1);
        const string Events = "Main/ActiveCenterWin/AnchorCenter/activeCenterListBox/activeCenterGridBox/activeCenterList";
        var list = Driver.Get<Grid<ItemActiveCenterList>>(Events);
        var row = list.Rows.Single(row => row.dataVo.type == kind).Node;
        list.Node.Parent!.Get<ScrollView>()!.Show(row);
        Driver.Run(0.5);
        Driver.Click(row);
        Assert.Equal(kind, list.Chosen!.dataVo.type);
        // The button must be disabled exactly when the event had yet to begin.
        Assert.Equal(wait > 0, Driver.Get<Button>($"Main/ActiveCenterWin/{GoThere}").Disabled);
        Driver.WaitUntil(() => list.Chosen!._isStart, "the event", 20);
        Driver.Run(1);
    }
}
