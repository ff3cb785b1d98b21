/*
 * Shows the civilization window in the forms it takes for a player without a league, at the head
 * of one, or as he is. League changes are made on the server before Overview opens the window, so
 * that it opens on the new state. Question, Members and Conditions each continue from one of these
 * forms.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class AscensionTour : Tour
{
    private const string Window = "Main/CivilizationWin/AnchorCenter";

    public void Overview() => FromOverlay("civilizationBt");

    public void Sources()
    {
        Overview();
        Click($"{Window}/mainBox/rightBt", $"{Window}/mainBox/accessBt");
        // Takes the last entry of the list by its type; an empty list would make Last throw.
        Show(() => Driver.Click(Driver.Get(Window).AllBelow<ItemCivilizationWinAccessBoxList>().Last().Node.Find("infoBt")!));
    }

    public void Alone()
    {
        Enter();
        OnServer((world, me) => world.Module<Leagues>().Leave(me));
        Overview();
        Click($"{Window}/mainBox/upBt");
    }

    public void Question()
    {
        Alone();
        Click($"{Window}/nextBox/singleBox/goBt");
    }

    public void WithLeague()
    {
        Enter();
        OnServer((world, me) => world.Module<Leagues>().Appoint(me, LeaguePost.Head));
        Overview();
        Click($"{Window}/mainBox/upBt");
    }

    public void Members()
    {
        WithLeague();
        Click($"{Window}/nextBox/leagueBox/goBt");
    }

    public void SigningUp()
    {
        Overview();
        Click($"{Window}/mainBox/upBt", $"{Window}/nextBox/leagueBox/joinBt");
    }

    public void Conditions()
    {
        WithLeague();
        Click($"{Window}/nextBox/singleBox/goBt");
    }

    public void Transfer()
    {
        Enter();
        // No window is opened here: the tour sets the time to 20 and lets the game run on for six
        // seconds.
        OnServer((_, me) => me.Info.estimate_time = 20);
        Driver.Run(6);
    }
}
