/*
 * Follows a player from having no league, through founding or joining one, to help, gifts,
 * agreements and the competition. Scenes without a league start from GrowUp, while the others work
 * with the league the player already has. Many scenes call an earlier one and add a click, so a
 * change to Search, Agreements, Competition or TaskOffer also changes the scenes built on it.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class LeagueLifeTour : Tour
{
    private const string Form = "Main/JoinLeagueWin/createLeagueBox", Pacts = "Main/LeagueAgreementWin",
    Contest = "Main/LeagueCompetitionWin";

    public void Search()
    {
        GrowUp();
        FromOverlay("leagueBt");
    }

    public void Recommendation()
    {
        // Search takes the same steps without this restart, so the fresh settings are what sets
        // the two scenes apart.
        Restart(settings: new());
        GrowUp();
        FromOverlay("leagueBt");
    }

    public void Founding()
    {
        Search();
        Click("Main/JoinLeagueWin/AnchorCenter/createBt");
    }

    public void Emblems()
    {
        Founding();
        Click($"{Form}/chooseIconBt");
    }

    public void Welcome()
    {
        Restart(settings: new());
        GrowUp();
        // First throws if every league is full, so the world must keep one with a free place.
        OnServer((world, player) => world.Module<Leagues>().Join(player, world.Module<Leagues>().All.First(league => !league.IsFull)));
        Driver.Run(1);
    }

    public void CodeName()
    {
        Enter();
        OnServer((world, player) =>
        {
            world.Module<Leagues>().Appoint(player, LeaguePost.Head);
            world.Module<Leagues>().Require(player).CodeName = "";
        });
        FromOverlay("leagueBt");
    }

    public void Rename()
    {
        Enter();
        OnServer((world, player) => world.Module<Leagues>().Appoint(player, LeaguePost.Head));
        FromLeague("renameBt");
    }

    public void Help() => FromLeague("helpBt");

    public void NoHelp()
    {
        Help();
        Click("Main/LeagueHelpWin/AnchorCenter/helpAllBt");
    }

    public void Gifts() => FromLeague("giftBt");

    public void NoGifts()
    {
        Gifts();
        Click("Main/LeagueGiftWin/AnchorCenter/giftBox/getAllBt");
        Driver.Run(4);
    }

    public void NoAgreements() => FromLeague("agreementBt");

    public void Agreements()
    {
        Enter();
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            // The old league is renamed while the player is still a member, because Require finds
            // it through the player. Leave has to come before Found, so that the player is free to
            // head the new league.
            leagues.Require(player).Name = "Old Guard";
            leagues.Leave(player);
            var own = leagues.Found(player, new() { Name = LongLeague, CodeName = "RIM", Icon = 20 });
            // One offer is accepted at once, one stays open from the player's league, and two come
            // in from others, which gives each agreement list something to show. This relies on
            // All holding at least four other leagues, with the new one not among the first four.
            leagues.Accept(leagues.Offer(own, leagues.All[0], [1, 3]));
            leagues.Offer(own, leagues.All[1], [1]);
            leagues.Offer(leagues.All[2], own, [1, 4, 5]);
            leagues.Offer(leagues.All[3], own, [2]);
        });
        FromLeague("agreementBt");
    }

    public void Clauses()
    {
        Agreements();
        Click($"{Pacts}/AnchorCenter/agreementListBox/agreementListGridBox/agreementList/ItemLeagueAgreementWinAgreementList/lookBt");
    }

    public void Terms() => AgreementBox("editBt");

    public void Offer() => AgreementBox("invitationBt");

    public void OffersReceived() => AgreementBox("invitedBt");

    public void Competition()
    {
        // Before the login, or the window's reply would wait behind an hour of news.
        Driver.Server.Advance(Calendar.Hour);
        FromLeague("taskBt");
    }

    public void TaskOffer()
    {
        Competition();
        Click($"{Contest}/AnchorCenter/mainBox/taskPage/taskListBox/taskListGridBox/taskList/ItemLeagueCompetitionWinTaskList");
    }

    public void TaskTaken()
    {
        TaskOffer();
        Click($"{Contest}/taskInfoBox/acceptBt");
    }

    public void Ranking() => CompetitionTab(2);

    public void Tiers() => CompetitionTab(3);

    public void Pause()
    {
        Competition();
        // The begin time is taken from the server's clock and lies 400 ahead of it, so the pause
        // is still running when the window shows it.
        Pretend(new recv_get_user_guild_task_list { begin_time = Driver.Server.Clock.Now + 400, next_need_time = 600 });
    }

    public void Prize()
    {
        Competition();
        var prize = new recv_get_guild_task_end_goods_list();
        // The goods come from the second entry of the server's own reward list. The callback has
        // to finish before Pretend is called, since it fills the message that is passed on.
        OnServer((world, player) =>
            prize.goods_list = world.Module<LeagueCompetition>()
                .Handle(player, new send_get_guild_task_reward()).reward_list[1].goods_list);
        Pretend(prize);
    }

    private void AgreementBox(string button)
    {
        Agreements();
        Click($"{Pacts}/AnchorCenter/{button}");
    }

    /// <summary>
    /// Turns a newcomer into a player ready for the league windows. The buildings are filled and
    /// the city moved before the city window is entered, and the news is heard last, so that it
    /// does not stand in front of the window the scene opens next.
    /// </summary>
    private void GrowUp()
    {
        EnterAsNewcomer();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 3));
        MoveTo(CampSystem);
        Enter(WinName.City);
        HearNews();
    }

    private void CompetitionTab(int number)
    {
        Competition();
        Click($"{Contest}/AnchorCenter/typeBt{number}");
    }
}
