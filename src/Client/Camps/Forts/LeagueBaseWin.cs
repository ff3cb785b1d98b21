/*
 * Runs the window of the fight for a league's own base, on top of what FortWin does for such
 * windows. Replies and pushes arrive in requestData: the full list fills the window, later pushes
 * change a fort, the ranks or the number of ships, and a list of users fills the box of the chosen
 * fort. The overrides give FortWin the requests, texts and pictures of this kind of battle. The
 * rent is summed from the forts' own rows, so it is worked out after they have been brought up to
 * date.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A league's fight for its own base. The members who have fleets at a fort are listed in the fort's box.</summary>
public sealed class LeagueBaseWin : FortWin, IServerWindow
{
    [Child("enemyBox/memberArrayListBox/memberArrayGridBox/memberArrayList")]
    private readonly Grid<ItemMemberArrayList> memberArrayList = null!;

    /// <summary>
    /// Set by the first full list; until then the push for a single fort is ignored, unless it
    /// brings new times.
    /// </summary>
    private bool _isLoaded;

    public static LeagueBaseWin? Instance => Windows.Find<LeagueBaseWin>();

    protected override BattleType Kind => BattleType.LeagueBase;

    protected override int MostRewards => 5;

    protected override int InBattleText => Say.FortInBattle;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_guild_battle_fort_list reply:
                getBaseInfo(reply);
                break;
            case recv_guild_battle_fort_lib_get_user_list reply:
                getMemberList(reply);
                break;
            case recv_ref_guild_battle_fort_info push:
                refreshBaseInfo(push);
                break;
            case recv_ref_guild_battle_fort_team_num push:
                refreshShipNum(push.now_num);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>
    /// Empties the members at once, so that those of the fort shown before do not stand there until
    /// the reply comes.
    /// </summary>
    public override void showEnemyBox(ItemBaseBattlePositionList position)
    {
        base.showEnemyBox(position);
        ShowMembers([]);
    }

    public override void closeWin()
    {
        base.closeWin();
        Net.send(send_guild_battle_fort_log_out.Id);
    }

    protected override void AskForList() => Net.send(send_get_guild_battle_fort_list.Id);

    protected override void AskForTeams(int fortId) => Net.send(new send_guild_battle_fort_lib_get_user_list { battle_fort_id = fortId });

    protected override string PictureOf(int fortId) => guild_battle_fort_config.GetObj(fortId).Pic;

    protected override void OnCreate()
    {
        base.OnCreate();
        Forts.Build(FortChart.LeagueBase, 0, showInfo);
    }

    private void getBaseInfo(recv_get_guild_battle_fort_list reply)
    {
        _isLoaded = true;
        refreshShipNum(reply.now_num, reply.max_num);
        ShowBattle(reply.battle_fort_list, reply.begin_time, reply.end_time, IncClass.Inter(Say.NotOpenYet));
        TakeUserRanks(reply.user_rank_list);
        ShowRent();
    }

    private void refreshBaseInfo(recv_ref_guild_battle_fort_info push)
    {
        // A push with both times set leads to a new request for the full list, instead of a change
        // to one fort.
        if (push is { begin_time: > 0, end_time: > 0 })
        {
            AskAgain();
        }
        else if (_isLoaded)
        {
            // Passes true when the push names an attacker and otherwise null, not false.
            ShowFort(push.battle_fort_info, push.atk_user_id > 0 ? true : null);
            ShowRent();
            if (IsBoxOpen)
            {
                UpdateTeams(push.battle_fort_info);
            }

            // An empty list leaves the ranks as they are.
            if (push.user_rank_list.Count > 0)
            {
                TakeUserRanks(push.user_rank_list);
            }
        }
    }

    /// <summary>
    /// Each amount is widened to long before it is added, so the total may exceed an int. An own
    /// fort must have its dataVo.
    /// </summary>
    private void ShowRent() => ShowMoney(Forts.itemList.Where(fort => fort.IsOwn).Sum(fort => (long)fort.dataVo!.game_money));

    private void getMemberList(recv_guild_battle_fort_lib_get_user_list reply)
    {
        // The reply may come when no fort is chosen any more.
        if (nowBaseItem is not { } fort)
        {
            return;
        }

        // Members are filled last, because showEnemyBox clears them. If the own league is not in
        // the reply, the list stays empty.
        if (!TakeTeamUpdate())
        {
            showEnemyBox(fort);
        }

        ShowMembers(reply.guild_list.Find(league => FortNames.IsOwnLeague(league.short_guild_info.guild_id))?.user_list ?? []);
    }

    private void ShowMembers(List<proto_user_atk_info> members) =>
        memberArrayList.Fill(members, (row, member) => row.initData(member.short_user_name), member => member.user_id);
}
