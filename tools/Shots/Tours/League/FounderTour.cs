/*
 * Opens the league windows for a league that has only just been founded. The public methods go
 * through Entry or Overlay, which run Found first and only then press the button, so the league
 * exists on the server before its window opens.
 */
using Voidrim.Client;
using Voidrim.LocalServer;

namespace Voidrim.Shots;

/// <summary>A league in its first minute: one member, and nothing in its lists.</summary>
internal sealed class FounderTour : Tour
{
    public void Hall() => Overlay("leagueBt");

    public void Applications() => Entry("applyBt");

    public void Discussion() => Entry("chamberBt");

    public void Wages() => Entry("wagesBt");

    public void Gifts() => Entry("giftBt");

    public void Record() => Entry("recordBt");

    public void CompetitionRanking()
    {
        Entry("taskBt");
        Click(Control(WinName.LeagueCompetitionWin, "typeBt2"));
    }

    public void Chat()
    {
        Overlay("chatBt");
        Click(Control(WinName.ChatWin, "leagueChatBt"));
    }

    public void Reports()
    {
        Overlay("battleReportListBt");
        Click(Control(WinName.BattleReportListWin, "leagueReportBt"));
    }

    private void Entry(string button)
    {
        Found();
        FromLeague(button);
    }

    private void Overlay(string button)
    {
        Found();
        FromOverlay(button);
    }

    private void Found()
    {
        EnterAsNewcomer();
        // The league is founded directly in the server's module, so the scene needs no clicks
        // through the founding form.
        OnServer((world, player) => world.Module<Leagues>().Found(player, new() { Name = LongLeague, CodeName = "RIM", Icon = 4 }));
    }
}
