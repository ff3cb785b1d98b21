/*
 * Shows the general dialogs and messages of the client, such as the wait for a lost link, the
 * question on leaving, confirmations, tips and the notice about saving. Most are called up
 * directly through IncClass; the others cause the event itself, by cutting the server or pressing
 * a key.
 */
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ShellTour : Tour
{
    public void Waiting()
    {
        Enter(WinName.City);
        // With the link cut, the waiting window comes up by itself, and the scene goes on only
        // when it is there.
        Driver.Server.Cut();
        Driver.WaitFor("Main/WaitWin");
        Driver.Run(0.8);
    }

    public void Leave()
    {
        Enter(WinName.City);
        Press(Key.Escape);
    }

    public void Command()
    {
        // The client is started again with another configuration before the gmBt button is looked
        // for.
        Restart("config.test.json");
        FromOverlay("gmBt");
    }

    /// <summary>
    /// The callback does nothing, so an answer to this question has no effect.
    /// </summary>
    public void Question() => Show(() => IncClass.confirmWin(IncClass.Inter(Say.AskAttackMineToo), "@Attack", _ => { }, "asked"));

    public void Message() => Show(() => IncClass.tipWin(Say.PasswordChanged));

    public void SaveFails() =>
        Show(() => SaveNoticeWin.Show(Driver.Stage, (int)LocalServer.SaveNotice.NotSaving, "/home/wolfgang/.local/share/Voidrim/world"));

    /// <summary>Without a window the edges are taken.</summary>
    public void TipsOverTheCity()
    {
        Enter(WinName.City);
        IncClass.tipTextWin(Say.JoinLeagueFirst);
        IncClass.getItemMovie(IncClass.getGoodsVo(GoodsSort.Metal, 0));
        // The long name tests the width of the line, next to the two tips that are already
        // passing.
        SysWin.Instance!.showLeagueHelp(OthersLongName);
        Driver.Run(0.6);
    }

    public void Toast() => Show(() => IncClass.tipTextWin(Say.HostileFleetGathers), 0.5);

    public void Help()
    {
        FromOverlay("heroBt");
        Click(Control(WinName.HeroWin, "helpBt"));
    }

    public void Buff() => Open<BuffTipWin>(window => window.initData(Game.WordsOf("@City shield"), IncClass.Inter(Say.CityShielded), 7200));
}
