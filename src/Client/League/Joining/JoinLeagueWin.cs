/*
 * Lists leagues, shows the chosen one in a detail box and holds the form for founding a league.
 * OnStart asks for the list and to watch it; the full reply sets the waiting time, the price and
 * the free emblems, and later pushes renew single leagues. Choosing a row runs showLeagueInfo.
 * Joining and opening the form both pass MayEnter, which refuses while timeLab still counts down.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The leagues that a player without one can join or apply to, and the form for founding a new one.</summary>
public sealed class JoinLeagueWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/leagueListBox/leagueListGridBox/leagueList")]

    private readonly Grid<ItemJoinLeagueWinLeagueList> leagueList = null!;
    [Child("AnchorCenter/createBt")] private readonly Button createBt = null!;
    [Child("AnchorCenter/timeLab")] private readonly Countdown timeLab = null!;
    [Child("AnchorCenter/infoBox")] private readonly Node infoBox = null!;
    [Child("AnchorCenter/infoBox/leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("AnchorCenter/infoBox/leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("AnchorCenter/infoBox/leaderNameLab")] private readonly Label leaderNameLab = null!;
    [Child("AnchorCenter/infoBox/userHeadImg")] private readonly Sprite userHeadImg = null!;
    [Child("AnchorCenter/infoBox/rankLab")] private readonly Label rankLab = null!;
    [Child("AnchorCenter/infoBox/planetLab")] private readonly Label planetLab = null!;
    [Child("AnchorCenter/infoBox/leagueNoteListBox/leagueNoteListGridBox/noteLab")] private readonly Label noteLab = null!;
    [Child("AnchorCenter/infoBox/joinBt")] private readonly Button joinBt = null!;
    [Child("AnchorCenter/infoBox/applyBt")] private readonly Button applyBt = null!;
    [Child("createLeagueBox")] private readonly LeagueCharter createLeagueBox = null!;
    [Child("createLeagueBox/createBt")] private readonly Button confirmCreateBt = null!;
    [Child("createLeagueBox/createCostGameMoney")] private readonly Price createCostGameMoney = null!;

    private recv_get_guild_list infoVo = new();

    public static JoinLeagueWin? Instance => Windows.Find<JoinLeagueWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_guild_list reply:
                getLeagueList(reply);
                break;
            case recv_ref_guild_list push:
                // Leagues already held are swapped for the pushed ones by id, and the order stays.
                // Held 1, 2, 3 and pushed 2, 9 give 1, the new 2, 3: a league not yet in the list
                // is not added, and one missing from the push is not removed.
                infoVo.guild_list = infoVo.guild_list.ConvertAll(held => push.guild_list.Find(league => league.id == held.id) ?? held);
                ShowList();
                break;
            case recv_create_guild { result: 0 }:
                closeWin();
                break;
            case recv_app_join_guild reply:
                joinBack(reply);
                break;
            // Also reached by a recv_create_guild whose result is not 0, so the form stays open
            // for another try.
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public void showCreateLeagueBox()
    {
        if (MayEnter())
        {
            createLeagueBox.Node.Active = true;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        leagueList.Changed = showLeagueInfo;
        leagueList.Details = infoBox;
        // One handler serves both buttons, because the message is the same; showLeagueInfo shows
        // at most one of them.
        joinBt.Click = applyBt.Click = _ => joinLeague();
        createBt.Click = _ => showCreateLeagueBox();
        confirmCreateBt.Click = _ => sendCreateLeague();
        timeLab.Write = seconds => IncClass.Inter(Say.WaitFor, IncClass.secondToTime(seconds));
        // Without this the create button would stay hidden after the wait, until the next reply or
        // push.
        timeLab.Ended = ShowList;
        // Nothing is known yet: the details wait for a chosen league, the create button for the
        // waiting time in the reply.
        infoBox.Active = createBt.Node.Active = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.NewGuide)
        {
            IncClass.tipWin(Say.LeaguesBeyondStarterSystem);
            closeWin();
            // Leaves before the requests below, so a window that is closing does not ask for the
            // list.
            return;
        }

        if (Common.userVo.special_task_list.Exists(task => task is { task_id: task_config.JoinLeague, is_finish: false }))
        {
            // Its create button comes back here through Instance and showCreateLeagueBox.
            Main.Open<RecommendLeagueWin>();
        }

        Net.send(send_get_guild_list.Id);
        Net.send(send_watch_guild_list.Id);
    }

    private void getLeagueList(recv_get_guild_list reply)
    {
        infoVo = reply;
        createCostGameMoney.Amount = reply.need_game_money;
        createLeagueBox.OfferIcons(reply.icon_list);
        // Must precede ShowList, which reads Left to choose between countdown and create button.
        timeLab.For(reply.last_time);
        ShowList();
    }

    private void ShowList()
    {
        timeLab.Node.Active = timeLab.Left > 0;
        createBt.Node.Active = timeLab.Left == 0;
        leagueList.Fill(infoVo.guild_list, (row, league) => row.initData(league), league => league.id);
    }

    private void showLeagueInfo(ItemJoinLeagueWinLeagueList row)
    {
        var league = row.dataVo;
        leagueIcon.PictureName = $"league{league.icon_id}";
        leagueNameLab.Text = IncClass.getGuildName(league.short_guild_name);
        userHeadImg.PictureName = league.user_pic;
        leaderNameLab.Text = IncClass.getUserName(league.short_user_name);
        rankLab.Text = $"{league.rank}";
        planetLab.Text = $"{league.planet_num}";
        noteLab.Text = league.info_des;
        // With a wait running neither button shows; otherwise the league's condition picks one,
        // and a condition other than these two leaves both hidden.
        joinBt.Node.Active = timeLab.Left == 0 && league.condition == LeagueCondition.OpenToAll;
        applyBt.Node.Active = timeLab.Left == 0 && league.condition == LeagueCondition.ByApplication;
        applyBt.Text = IncClass.Inter(league.is_doing ? Say.AppliedToLeague : Say.ApplyToLeague);
        applyBt.Disabled = league.is_doing;
    }

    /// <summary>A player who has just left a league is told how long to wait.</summary>
    private bool MayEnter()
    {
        if (timeLab.Left > 0)
        {
            IncClass.tipWin(IncClass.Inter(Say.JoinLeagueAgainIn, IncClass.secondToTime(timeLab.Left)));
        }

        return timeLab.Left == 0;
    }

    private void joinLeague()
    {
        if (MayEnter() && leagueList.Chosen is { } row)
        {
            Net.send(new send_app_join_guild { user_guild_id = row.dataVo.id });
            // Marked before the server answers, so that the redraw below disables the apply button
            // against a second application. If the answer is a refusal, joinBack fetches the list
            // again to replace the marked entry.
            row.dataVo.is_doing = true;
            showLeagueInfo(row);
        }
    }

    private void joinBack(recv_app_join_guild reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            // The league was marked as applied to.
            Net.send(send_get_guild_list.Id);
        }
        else if (Common.userVo.short_guild_info.guild_id > 0)
        {
            // Success alone is not enough: after an application the player may still have no
            // league, and then the window stays.
            closeWin();
        }
    }

    private void sendCreateLeague()
    {
        // The price comes first: a player short of money hears of that even if the names are wrong
        // too.
        if (createCostGameMoney.IsShort)
        {
            IncClass.tipNotEnoughGameMoney(true);
        }
        else if (createLeagueBox.Check())
        {
            Net.send(new send_create_guild
            {
                guild_name = createLeagueBox.LeagueName, nickname = createLeagueBox.CodeName, guild_icon = createLeagueBox.Icon,
                condition = LeagueCondition.OpenToAll, info = IncClass.Inter(Say.FirstLeagueNotice),
                info_des = IncClass.Inter(Say.FirstLeagueNotice),
            });
        }
    }
}
