/*
 * Shows four server rankings behind four tabs and fetches a list when its tab is opened. OnCreate
 * builds the tabs, OnStart chooses the first one, and the choice leads to showRankBox, which sends
 * a request if the grid has no rows. The answer comes back through requestData, which sorts the
 * entries and fills the grid that belongs to that type of reply. A tab's index ties together its
 * button, page, request and row count, so all of these must keep one order.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Who leads the server: by power, as a league, by kills, and with one fleet. Each list is asked for once.</summary>
public sealed class UserRankWin : BaseUI, IServerWindow
{
    /// <summary><see cref="Common.showRankType"/> after the league has opened the rankings; until then the fleets come first.</summary>
    public const int ShowsLeagues = 2;

    /// <summary>
    /// Places in the tab order that OnCreate sets up, counted from 0.
    /// </summary>
    private const int LeagueTab = 1, FleetTab = 3;

    /// <summary>
    /// Indexed by tab: tab 2 is battleBt, shows battleRankBox and sends send_get_kill_rank_info. A
    /// new tab needs its entry at the same place here, among the buttons, in Pages and in the row
    /// counts of showRankBox.
    /// </summary>
    private static readonly ushort[] Requests =
        [send_get_rank_info.Id, send_get_guild_rank_info.Id, send_get_kill_rank_info.Id, send_get_team_power_rank_list.Id];

    [Child("personalPowerBt")] private readonly Button personalPowerBt = null!;
    [Child("leaguePowerBt")] private readonly Button leaguePowerBt = null!;
    [Child("battleBt")] private readonly Button battleBt = null!;
    [Child("fleetBt")] private readonly Button fleetBt = null!;
    [Child("userRankBox")] private readonly Node userRankBox = null!;
    [Child("leagueRankBox")] private readonly Node leagueRankBox = null!;
    [Child("battleRankBox")] private readonly Node battleRankBox = null!;
    [Child("fleetRankBox")] private readonly Node fleetRankBox = null!;
    [Child("userRankBox/userRankGridBox/userRankList")] private readonly Grid<ItemUserRankList> userRankList = null!;
    [Child("leagueRankBox/leagueRankGridBox/leagueRankList")] private readonly Grid<ItemRankWinLeagueRankList> leagueRankList = null!;
    [Child("battleRankBox/battleRankGridBox/battleRankList")] private readonly Grid<ItemUserRankWinBattleRankList> battleRankList = null!;
    [Child("fleetRankBox/fleetRankGridBox/fleetRankList")] private readonly Grid<ItemUserRankListFleetList> fleetRankList = null!;
    [Child("userRankBox/myItemUserRankList")] private readonly ItemUserRankList myItemUserRankList = null!;
    [Child("battleRankBox/myBattleRankList")] private readonly ItemUserRankWinBattleRankList myBattleRankList = null!;

    private Tabs tabs = null!;

    public static UserRankWin? Instance => Windows.Find<UserRankWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_rank_info reply:
                userRankList.Fill(
                    reply.user_list.OrderBy(entry => entry.rank), (row, entry) => row.initData(entry), entry => entry.user_id);
                myItemUserRankList.ShowOwn(reply.my_rank);
                break;
            case recv_get_guild_rank_info reply:
                leagueRankList.Fill(
                    reply.guild_list.OrderBy(entry => entry.rank),
                    (row, entry) => row.initData(entry),
                    entry => entry.short_guild_info.guild_id);
                break;
            case recv_get_kill_rank_info reply:
                battleRankList.Fill(
                    reply.user_list.OrderBy(entry => entry.rank), (row, entry) => row.initData(entry), entry => entry.user_id);
                myBattleRankList.ShowOwn(reply.my_rank, reply.my_value);
                break;
            case recv_get_team_power_rank_list reply:
                // Ordered by power, greatest first, whereas the other three lists go by the rank
                // that the server sent.
                fleetRankList.Fill(
                    reply.user_list.OrderByDescending(entry => entry.power), (row, entry) => row.initData(entry), entry => entry.user_id);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new([personalPowerBt, leaguePowerBt, battleBt, fleetBt], showRankBox)
        {
            Pages = [userRankBox, leagueRankBox, battleRankBox, fleetRankBox],
        };
    }

    protected override void OnStart()
    {
        base.OnStart();
        tabs.Choose(Common.showRankType == ShowsLeagues ? LeagueTab : FleetTab);
    }

    private void showRankBox(int tab)
    {
        // Rows that are already there mean the list was filled earlier, so coming back to its tab
        // sends nothing. A list that is still empty, because its reply is under way or had no
        // entries, is asked for again.
        int[] rows = [userRankList.Rows.Count, leagueRankList.Rows.Count, battleRankList.Rows.Count, fleetRankList.Rows.Count];
        if (rows[tab] == 0)
        {
            Net.send(Requests[tab]);
        }
    }
}
