/*
 * Drives the battle report window into its mail and report states. Letters opens the window,
 * Reports switches it to the report list, and the other methods click on from one of these, so a
 * changed step there shifts everything built on it.
 */
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class MailTour : Tour
{
    private const string Window = "Main/BattleReportListWin/AnchorCenter";

    public void Letters() => FromOverlay("battleReportListBt");

    public void Collected()
    {
        Letters();
        Click($"{Window}/mailBox/mailInfoBox/pickBt");
        Driver.Run(3);
    }

    /// <summary>What a week has won and nobody has claimed.</summary>
    public void Rewards()
    {
        Enter();
        // The wins and five days are entered before the clock moves, so the week that then passes
        // has something to pay out. The window opens only after that sleep.
        OnServer((world, player) =>
        {
            world.Module<ActivityScores>().Add(player, ActivityKind.Win, 100);
            player.Get<ActivityWeek>().Days.UnionWith([1, 2, 3, 4, 5]);
        });
        Driver.SleepFor(Calendar.Week);
        Letters();
        Driver.Click(Driver.Get($"{Window}/mailBox/mailListBox/mailGridBox/mailList").Children[1]);
        Driver.Run(1);
    }

    public void Welcome()
    {
        EnterAsNewcomer();
        Letters();
    }

    public void NoMail()
    {
        EnterAsNewcomer();
        Collected();
        // A single click deletes a single letter, so this relies on the newcomer having just one.
        Click($"{Window}/mailBox/mailInfoBox/deleteBt");
    }

    public void NoReports()
    {
        Welcome();
        Click($"{Window}/reportBt");
    }

    public void Reports()
    {
        Letters();
        Click($"{Window}/reportBt");
    }

    public void ManyFleets()
    {
        Reports();
        Driver.Click(Driver.Get($"{Window}/reportBox/reportListBox/reportListGridBox/reportList").Children[2]);
        Driver.Run(1);
    }

    public void League()
    {
        Reports();
        Click($"{Window}/leagueReportBt");
    }

    public void Share()
    {
        Reports();
        Click($"{Window}/reportBox/reportInfoBox/shareBt");
    }
}
