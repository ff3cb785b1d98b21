/*
 * Runs the league fort battle on top of FortWin. Server messages enter at requestData, which picks
 * a handler by their type. The full list sets the hours, limits and rankings, while later pushes
 * change a single fort or make the window ask for the list anew. OnCreate must come before
 * refreshData, because it makes the poll for fire power that refreshData starts and fireCool keeps
 * going. The league ranks and the fire power are kept here and replaced whole by newer replies.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The fort battle of all leagues, with its allowance of fire power and a ranking of the leagues.</summary>
public sealed class BaseBattleWin : FortWin, IServerWindow
{
    private const string Side = "sideBox/AnchorBottomRight";
    private const int SecondsBetweenPowerAsks = 5;

    [Child($"{Side}/leagueRankBt")] private readonly Button leagueRankBt = null!;
    [Child($"{Side}/powerNum")] private readonly Label powerNum = null!;
    [Child($"{Side}/limitStar")] private readonly Label limitStar = null!;
    [Child($"{Side}/buyPowerBt")] private readonly Button buyPowerBt = null!;
    [Child("enemyBox/seeTeamBt")] private readonly Button seeTeamBt = null!;

    private recv_get_battle_fort_power powerVo = new();
    private List<proto_guild_rank_info> leagueRanks = [];
    private Poll powerPoll = null!;

    public static BaseBattleWin? Instance => Windows.Find<BaseBattleWin>();

    /// <summary>
    /// Clamped, so that 500 used of 400 gives 0 and not -100.
    /// </summary>
    public int _allowPower => Math.Max(0, powerVo.max_power - powerVo.use_power);

    public int minRank { get; private set; }

    public int maxRank { get; private set; }

    protected override BattleType Kind => BattleType.BaseBattle;

    protected override int MostRewards => 12;

    protected override int InBattleText => Say.CannotAttackFortNow;

    public override void refreshData()
    {
        base.refreshData();
        // OnStart and Resume of the base class come here too, so both polls ask at once when the
        // window opens or resumes.
        powerPoll.Now();
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_battle_fort_list reply:
                getBaseInfo(reply);
                break;
            case recv_battle_fort_lib_get_user_list reply:
                getMemberList(reply);
                break;
            case recv_battle_fort_lib_ref_battle_fort_info push:
                refreshBaseInfo(push);
                break;
            case recv_ref_team_num push:
                refreshShipNum(push.now_num);
                break;
            case recv_get_battle_fort_power reply:
                fireCool(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>Points at the fort that a notice in the chat has named.</summary>
    public void gotoTip()
    {
        // Forts the server has not told of yet are passed over, which is why getBaseInfo calls
        // this only after ShowBattle.
        if (Forts.Find(Common.autoOpenBaseBattlePosition) is { dataVo: not null } fort)
        {
            Forts.Centre(fort);
        }

        // Cleared even if no fort was found, or each new list would pull the map back to it.
        Common.autoOpenBaseBattlePosition = 0;
    }

    public override void closeWin()
    {
        base.closeWin();
        Net.send(new send_battle_fort_lib_log_out { is_index = true });
        // The flag survives only if the window leaves for a battle.
        Common.isIndex &= LeavesForBattle;
    }

    protected override void AskForList() => Net.send(new send_get_battle_fort_list { is_index = true });

    protected override void AskForTeams(int fortId) =>
        Net.send(new send_battle_fort_lib_get_user_list { is_index = true, battle_fort_id = fortId });

    protected override string PictureOf(int fortId) => battle_fort_config.GetObj(fortId).Pic;

    protected override void OnCreate()
    {
        base.OnCreate();
        Map.Instance?.mapItemActBox.hideActBox();
        // An id is the fort's number plus IdsPerLevel for each civilisation level: fort 5 at level
        // 3 becomes 3 * IdsPerLevel + 5. Replies are matched to forts by this id.
        Forts.Build(FortChart.BaseBattle, FortChart.IdsPerLevel * Common.civilizationLv, showInfo);
        powerPoll = new Poll(this, () => Net.send(new send_get_battle_fort_power { is_index = true }));
        buyPowerBt.Click = _ => buyFirePower();
        leagueRankBt.Click = _ => ShowRanking(
            () => leagueRanks, (row, entry) => row.initLeagueRank(entry), Game.WordsOf("@League"), Game.WordsOf("@Forts"),
            Game.WordsOf("@League money"));
        seeTeamBt.Click = _ =>
        {
            HideEnemyBox();
            // The button lies in the fort's box, which showInfo opens only after it has set
            // nowBaseItem.
            AskForTeams(nowBaseItem!._id);
        };
    }

    protected override void OnStart()
    {
        Common.isIndex = true;
        base.OnStart();
    }

    private void getBaseInfo(recv_get_battle_fort_list reply)
    {
        var hours = $"{IncClass.LiunxTimeToDateTime(reply.begin_time):HH:mm}-{IncClass.LiunxTimeToDateTime(reply.end_time):HH:mm}";
        minRank = reply.min_rank;
        maxRank = reply.max_rank;
        limitStar.Text = IncClass.Inter(Say.OnlyShipsOfStars, RankLimits.Show(minRank, maxRank));
        // The maximum comes with this list; recv_ref_team_num brings only the busy number and
        // leaves the maximum as it is.
        refreshShipNum(reply.now_num, reply.max_num);
        ShowBattle(reply.battle_fort_list, reply.begin_time, reply.end_time, IncClass.Inter(Say.StartsAt, hours));
        ShowMoney(reply.game_money);
        TakeUserRanks(reply.user_rank_list);
        TakeLeagueRanks(reply.guild_rank_list);
        gotoTip();
    }

    private void refreshBaseInfo(recv_battle_fort_lib_ref_battle_fort_info push)
    {
        ShowMoney(push.game_money);
        // New hours make the whole list stale, so the window asks for it again and leaves the rest
        // of the push unread.
        if (push is { begin_time: > 0, end_time: > 0 })
        {
            AskAgain();
            return;
        }

        // Three answers: true for an arrival of the player's league, false for another league's,
        // null if the push names no attacker.
        ShowFort(push.battle_fort_info, push.atk_guild_id > 0 ? FortNames.IsOwnLeague(push.atk_guild_id) : null);
        // Without an open member box there is nothing to update, and the reply must not open one.
        if (MemberBoxWin.Instance is not null)
        {
            UpdateTeams(push.battle_fort_info);
        }

        // An empty list leaves the ranking as it was.
        if (push.guild_rank_list.Count > 0)
        {
            TakeLeagueRanks(push.guild_rank_list);
        }

        if (push.user_rank_list.Count > 0)
        {
            TakeUserRanks(push.user_rank_list);
        }
    }

    private void TakeLeagueRanks(List<proto_guild_rank_info> ranks)
    {
        leagueRanks = ranks;
        ShowOwnRank(leagueRankBt, ranks.Find(entry => FortNames.IsOwnLeague(entry.short_guild_info.guild_id, entry.server_id)));
        FillRanking();
    }

    private void getMemberList(recv_battle_fort_lib_get_user_list reply)
    {
        // An update only refreshes a box that is still open; the answer to a click opens one.
        if (TakeTeamUpdate())
        {
            MemberBoxWin.Instance?.initData(reply.guild_list);
        }
        else
        {
            IncClass.showMemberBoxWin(reply.guild_list);
        }

        if (nowBaseItem?.dataVo is { } fort)
        {
            // The ships are summed as long and capped at the int maximum: two groups of
            // 1,500,000,000 give 2,147,483,647 rather than a negative number.
            MemberBoxWin.Instance?.initNpcData(
                fort.short_guild_info.guild_icon_id, FortNames.HolderOf(fort),
                int.CreateSaturating(fort.rig_list.Sum(ships => (long)ships.num)), fort.power);
        }
    }

    private void fireCool(recv_get_battle_fort_power reply)
    {
        powerVo = reply;
        powerNum.Text = IncClass.Inter(Say.FortPowerLeft, Figures.OutOf(_allowPower, reply.max_power));
        WarWin.Instance?.refreshBattlePoint();
        // The wait counts from the reply, not from the request.
        powerPoll.After(SecondsBetweenPowerAsks);
    }

    private void buyFirePower()
    {
        if (powerVo.now_num >= powerVo.max_num)
        {
            IncClass.tipTextWin(Say.NoPurchaseLeft);
            return;
        }

        IncClass.checkAndConfirmPay(
            powerVo.need_money, IncClass.Inter(Say.AskRaiseFortPower, powerVo.need_money, Figures.Whole(powerVo.buy_power)), "@Buy",
            () => Net.send(new send_buy_battle_fort_power { is_index = true }));
    }
}
