using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class LeagueLifeTour : Tour
{
    private const string Form = "Main/JoinLeagueWin/createLeagueBox", Pacts = "Main/LeagueAgreementWin", Contest = "Main/LeagueCompetitionWin";

    public void Search()
    {
        EnterAsNewcomer();
        Common.userVo.my_area_id = map_area_config.GetList().First(area => area.Area_Sort == AreaSort.Camp).Id;
        Open<JoinLeagueWin>();
    }

    public void Recommendation()
    {
        Search();
        Open<RecommendLeagueWin>();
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

    public void Welcome() => Open<JoinLeagueGiftWin>();

    public void CodeName() => Open<CodeNameWin>();

    public void Rename() => Open<RenameLeagueWin>();

    public void Help() => Open<LeagueHelpWin>();

    public void NoHelp()
    {
        Help();
        Click("Main/LeagueHelpWin/AnchorCenter/helpAllBt");
    }

    public void Gifts() => Open<LeagueGiftWin>();

    public void NoGifts()
    {
        Gifts();
        Click("Main/LeagueGiftWin/AnchorCenter/giftBox/getAllBt");
        Driver.Run(4);
    }

    public void NoAgreements() => Open<LeagueAgreementWin>();

    public void Agreements()
    {
        Enter();
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            leagues.Leave(player);
            var own = leagues.Found(player, new() { Name = LongLeague, CodeName = "RIM", Icon = 20 });
            leagues.Accept(leagues.Offer(own, leagues.All[0], [1, 3]));
            leagues.Offer(own, leagues.All[1], [1]);
            leagues.Offer(leagues.All[2], own, [1, 4, 5]);
            leagues.Offer(leagues.All[3], own, [2]);
        });
        Open<LeagueAgreementWin>();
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
        Enter();
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + WinName.LeagueCompetitionWin, 1);
        Open<LeagueCompetitionWin>();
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
        OnServer((world, player) => player.Push(new recv_get_user_guild_task_list { begin_time = world.Clock.Now + 400, next_need_time = 600 }));
        Driver.Run(0.5);
    }

    public void Prize()
    {
        Competition();
        OnServer((world, player) => player.Push(new recv_get_guild_task_end_goods_list
        {
            goods_list = world.Module<LeagueCompetition>().Handle(player, new send_get_guild_task_reward()).reward_list[1].goods_list,
        }));
        Driver.Run(0.5);
    }

    private void AgreementBox(string button)
    {
        Agreements();
        Click($"{Pacts}/AnchorCenter/{button}");
    }

    private void CompetitionTab(int number)
    {
        Competition();
        Click($"{Contest}/AnchorCenter/typeBt{number}");
    }
}
