/*
 * Leads the player from the entrance into a mode and hands the server's replies to the boxes.
 * backHome shows the entrance and asks for the season; its reply fills both entrances and may go
 * straight on to a mode. EnterMode opens a box and asks for the standing, and getArenaInfo then
 * fills the box or enters a battle. Common.battleArenaType holds the mode in use; ModeBox and
 * Bracket are worked out from it at each reading, so it must be set before them.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The arena: an entrance to its two modes, and a box for each, in which the player sets a team and looks for fights.</summary>
public sealed partial class ArenaWin : BattleModeWin, IServerWindow, IRefreshable, IResumable
{
    /// <summary>
    /// The pause between the end of a season and the request for the next one.
    /// </summary>
    private const double SecondsToNextSeason = 2;

    [Child("entranceBox")] private readonly Node entranceBox = null!;
    [Child("entranceBox/closeBt")] private readonly Button closeBt = null!;
    [Child("entranceBox/helpBt")] private readonly Button helpBt = null!;
    [Child("entranceBox/enterChampions")] private readonly ArenaEntrance enterChampions = null!;
    [Child("entranceBox/enterHonor")] private readonly ArenaEntrance enterHonor = null!;
    [Child("championsBox")] private readonly ArenaModeBox championsBox = null!;
    [Child("honorBox")] private readonly ArenaModeBox honorBox = null!;
    [Child("retimeLab")] private readonly Countdown retimeLab = null!;

    /// <summary>
    /// The last standing received, from which the ranking builds the player's own row if the list
    /// lacks it.
    /// </summary>
    private recv_get_my_arena_service_info arenaVo = new();

    /// <summary>Where the way into the window leads; 0 for the entrance.</summary>
    private sbyte wantedMode;

    public static ArenaWin? Instance => Windows.Find<ArenaWin>();

    public Shown Shows => Shown.Marks | Shown.League;

    private ArenaModeBox[] ModeBoxes => [championsBox, honorBox];

    /// <summary>The box of the mode in use.</summary>
    private ArenaModeBox? ModeBox => Array.Find(ModeBoxes, box => box.Mode == Common.battleArenaType);

    /// <summary>The bracket that is shown or joined in the mode in use.</summary>
    private proto_arena_service_info? Bracket => (Common.battleArenaType == ArenaMode.Champions ? enterChampions : enterHonor).Bracket;

    /// <summary>
    /// Each kind of reply has one handler; whatever is not listed goes to getResult.
    /// </summary>
    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_arena_service_list season:
                getAraneTypeInfo(season);
                break;
            case recv_get_my_arena_service_info standing:
                getArenaInfo(standing);
                break;
            case recv_get_arena_service_rank ranking:
                getArenaRankList(ranking);
                break;
            case recv_get_my_arena_log_list log:
                getArenaLog(log);
                break;
            case recv_arena_server_star_match reply:
                matchBack(reply);
                break;
            case recv_arena_server_star_match_push match:
                getMatchInfo(match);
                break;
            case recv_get_arena_server_shop_list wares:
                getShopList(wares);
                break;
            case recv_buy_arena_server_shop reply:
                buyItemBack(reply);
                break;
            case recv_buy_arena_server_num reply:
                buyBack(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>The line is back. A search has ended with it, and a fight that was found meanwhile is entered.</summary>
    public void Resume()
    {
        QuitMatch();
        // The mode alone is not enough: backHome leaves battleArenaType as it is, so the box must
        // also be open. The standing asked for here brings the battle's id if a fight was found.
        if (ModeBox is { Node.Active: true } box)
        {
            EnterMode(box);
        }
    }

    public override void showHelpWin(Node go) => showHelp(go);

    /// <summary>Only the player's own closing forgets the mode: after a battle its box comes back.</summary>
    public override void clickCloseWin(Node go)
    {
        base.clickCloseWin(go);
        Common.battleArenaType = 0;
        Common.battleArenaIntervalId = 0;
    }

    public override void closeWin()
    {
        // Otherwise the server would go on looking for an opponent after the window has closed.
        QuitMatch();
        base.closeWin();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Both modes are set before any reply is handled, because ModeBox finds its box by them.
        championsBox.Mode = ArenaMode.Champions;
        honorBox.Mode = ArenaMode.Honor;
        closeBt.Click = clickCloseWin;
        helpBt.Click = showHelpWin;
        enterChampions.Enter = showChampionsBox;
        enterHonor.Enter = showHonorBox;
        foreach (var box in ModeBoxes)
        {
            // The box is captured anew in each round of the loop, so the log and leave buttons
            // send the mode of their own box.
            void Listen(string path, Action click) => box.Node.Find<Button>(path)!.Click = _ => click();
            Listen("closeBt", backHome);
            box.Node.Find<Button>("helpBt")!.Click = showHelpWin;
            Listen("rankBt", showRankBox);
            Listen("fightLogBt", () => showLogBox(box.Mode));
            Listen("shopBt", showShopBox);
            Listen("playerBox/rigDeployBt", showChangeRigBox);
            Listen("abandonBt", () => exitArena(box.Mode));
        }

        BindStanding();
        BindLists();
        BindShop();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Kept before backHome asks for the season, whose reply uses it in getAraneTypeInfo.
        wantedMode = Common.battleArenaType;
        backHome();
        // Comes after backHome, which would hide the shop again. The mark is cleared so that the
        // shop opens by itself only once.
        if (Common.autoOpenArenaType == 1)
        {
            Common.autoOpenArenaType = 0;
            showShopBox();
        }

        refreshData();

        // A box that opens with the window has blurred what was still fading in.
        Later(OpenSeconds, () => Array.ForEach([rankChangeBox, shopBox], box => box.Find<Backdrop>("clickBox")!.Renew()));
    }

    private void backHome()
    {
        QuitMatch();
        entranceBox.Active = true;
        shopBox.Active = logBox.Active = championsBox.Node.Active = honorBox.Node.Active = false;
        Common.battleArenaIntervalId = 0;
        Net.send(send_get_arena_service_list.Id);
    }

    /// <summary>
    /// Covers both boxes without asking which is searching: Quit sends a cancel only where a
    /// request is out, and otherwise just closes.
    /// </summary>
    private void QuitMatch() => Array.ForEach(ModeBoxes, box => box.MatchBox.Quit());

    private void getAraneTypeInfo(recv_get_arena_service_list season)
    {
        rewardVos = season.reward_rank_goods_list;
        // The intervals are the joined brackets, 0 for none; with 0 the entrance lets the player
        // browse.
        enterChampions.initData(
            season.arena_list.Where(bracket => bracket.type == ArenaMode.Champions), season.type_interval_1, season.num > 0);
        enterHonor.initData(season.arena_list.Where(bracket => bracket.type == ArenaMode.Honor), season.type_interval_2, hasNews: false);
        arenaOverTimer(season);

        // A player who has not joined a division yet chooses one first.
        var wanted = (Mode: wantedMode, Joined: wantedMode == ArenaMode.Champions ? season.type_interval_1 : season.type_interval_2);
        // Used up by the first reply: later seasons, such as those backHome asks for, must leave
        // the player at the entrance.
        wantedMode = 0;
        if (wanted is { Mode: ArenaMode.Champions, Joined: > 0 })
        {
            showChampionsBox();
        }
        else if (wanted is { Mode: ArenaMode.Honor, Joined: > 0 })
        {
            showHonorBox();
        }
    }

    /// <summary>
    /// Counts to the beginning of the season, or to its end once it has begun. With a beginning at
    /// 1000 and an end at 5000, at 400 it shows 600 seconds; when they are over it runs again with
    /// the same season and counts to 5000. After that end the entrance is loaded anew.
    /// </summary>
    private void arenaOverTimer(recv_get_arena_service_list season)
    {
        var now = Common.userVo.system_time;
        var (text, time) = now < season.season_begin_time
            ? (Say.ArenaSeasonBeginsIn, season.season_begin_time)
            : (Say.ArenaSeasonEndsIn, season.season_end_time);
        retimeLab.Write = seconds => seconds > 0 ? IncClass.Inter(text, IncClass.secondToDayTime(seconds)) : Countdown.NoTime;

        // The next season begins without teams and brackets.
        retimeLab.Ended = text == Say.ArenaSeasonBeginsIn ? () => arenaOverTimer(season) : () => Later(SecondsToNextSeason, backHome);
        // A time already past is passed on as 0.
        retimeLab.Until(time > now ? time : 0);
    }

    private void showChampionsBox() => EnterMode(championsBox);

    private void showHonorBox()
    {
        // While honour is locked nothing is sent and the entrance stays.
        if (IncClass.tipUnlockFun(FunId.isOpenRealTimeArena))
        {
            // The calendar says when it is open, and is otherwise first asked for some seconds after the login.
            Net.send(send_active_remind_type_list.Id);
            EnterMode(honorBox);
        }
    }

    /// <summary>
    /// The box opens before its data is there. The mode in use does not change here but in
    /// getArenaInfo, when the standing arrives.
    /// </summary>
    private void EnterMode(ArenaModeBox box)
    {
        entranceBox.Active = false;
        box.Node.Active = true;
        Net.send(new send_get_my_arena_service_info { type = box.Mode });
    }

    private void getArenaInfo(recv_get_my_arena_service_info standing)
    {
        arenaVo = standing;
        // Must come before ModeBox and Bracket are read below, as both depend on it.
        Common.battleArenaType = standing.type;
        // A battle id means that a fight is waiting: it is entered at once, and the box is not
        // filled.
        if (standing.battle_id >= 1)
        {
            Main.Instance.EnterBattle(standing.battle_id, BattleType.Arena, isIndex: true);
        }
        else if (ModeBox is { } box && Bracket is { } bracket)
        {
            Common.battleArenaIntervalId = bracket.interval;
            box.initData(standing, bracket);
            // Fills the team's cards even while their box is hidden, so that an open one follows a
            // changed team.
            showDefRigList(standing.hero_list);
            ShowRankChange(standing, bracket.interval);
        }
    }

    private void matchBack(recv_arena_server_star_match reply)
    {
        var isSearching = IncClass.getBackResult(reply.result);
        // Only the result is read from the reply, so both boxes are told; a closed one just
        // changes its hidden text or stays closed. A refusal closes without a cancel, as
        // safeCloseBox sends nothing.
        Array.ForEach(ModeBoxes, isSearching ? box => box.MatchBox.ShowSearching() : box => box.MatchBox.safeCloseBox());
    }

    private void getMatchInfo(recv_arena_server_star_match_push match)
    {
        SoundAction.PlayUISound(SoundName.Sound_Tip2);
        // Only the box of the mode in use shows the opponent.
        ModeBox?.MatchBox.ShowMatch(match.user_list);
    }

    private void buyBack(recv_buy_arena_server_num reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            // Only champions can buy fights. The new limit is set against the fights already used:
            // with 5 used, a limit raised to 6 reads 1/6.
            championsBox.ShowFights(reply.max_atk_num);
        }
    }

    /// <summary>
    /// Nothing is sent until the player agrees. The request to leave goes out before backHome asks
    /// for the season. The window is looked up again because it may have closed while the question
    /// was open.
    /// </summary>
    private void exitArena(sbyte mode) => IncClass.confirmWin(IncClass.Inter(Say.AskLeaveDivision), Deed.Loss("@Leave"), _ =>
    {
        Net.send(new send_quit_arena_server { type = mode });
        Instance?.backHome();
    });
}
