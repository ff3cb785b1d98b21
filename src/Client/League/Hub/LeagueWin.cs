/*
 * Runs the league window: it opens the pages, takes the server's messages and draws the league's
 * main figures. OnStart asks for the league, getLeagueInfo stores the reply in myLeagueInfoVo, and
 * refreshData draws from it; until then refreshData does nothing. requestData sends each message
 * on to its handler, and later pushes change the stored object in place. The player's post is kept
 * in Common.userVo, where May looks it up, so it has to be stored there before anything that
 * depends on rights is drawn.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The league's hub: its hall, members, discussion and wages, and the ways to all else that a league does.</summary>
public sealed partial class LeagueWin : BaseUI, IServerWindow, IRefreshable, ITranslated
{
    /// <summary>
    /// Places in the array of buttons given to Tabs in OnCreate, with the main page at 0.
    /// Reordering the buttons or the pages means changing these too.
    /// </summary>
    private const int MemberTab = 1, ChamberTab = 2, WagesTab = 3;
    /// <summary>
    /// Values for the two notes left in Common: OpensShop is looked for in autoOpenleagueWinType on
    /// opening, and LeaguesView is put into autoOpenMapType on the way to the map.
    /// </summary>
    private const int OpensShop = 1, LeaguesView = 2;
    private const string Info = "AnchorTop/mainBox/infoBox", Entries = "AnchorTop/mainBox/funListBox/funGridListBox/funList";

    [Child("AnchorTop/mainBox")] private readonly Node mainBox = null!;
    [Child("AnchorTop/memberBox")] private readonly Node memberBox = null!;
    [Child("AnchorTop/chamberBox")] private readonly Node chamberBox = null!;
    [Child("AnchorTop/wagesBox")] private readonly Node wagesBox = null!;
    [Child("AnchorTop/topBtList/mainBt")] private readonly Button mainBt = null!;
    [Child("AnchorTop/topBtList/memberBt")] private readonly Button memberBt = null!;
    [Child("AnchorTop/topBtList/chamberBt")] private readonly Button chamberBt = null!;
    [Child("AnchorTop/topBtList/wagesBt")] private readonly Button wagesBt = null!;
    [Child($"{Info}/leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child($"{Info}/iconImg")] private readonly Sprite iconImg = null!;
    [Child($"{Info}/leaderNameLab")] private readonly Label leaderNameLab = null!;
    [Child($"{Info}/memberNumLab")] private readonly Label memberNumLab = null!;
    [Child($"{Info}/lvNumLab")] private readonly Label lvNumLab = null!;
    [Child($"{Info}/moneyLab")] private readonly Label moneyLab = null!;
    [Child($"{Info}/expLab")] private readonly Label expLab = null!;
    [Child($"{Info}/expPro")] private readonly ProgressBar expPro = null!;
    [Child($"{Info}/manorNumLab")] private readonly Label manorNumLab = null!;
    [Child($"{Info}/stargateNumLab")] private readonly Label stargateNumLab = null!;
    [Child($"{Info}/renameBt")] private readonly Button renameBt = null!;
    [Child($"{Info}/transportBt")] private readonly Button transportBt = null!;
    [Child(Entries)] private readonly Grid funList = null!;

    private Tabs tabs = null!;
    /// <summary>
    /// The tab opened last. It lets ShowTab see which page is being left, and getLeagueInfo whether
    /// the wages must be drawn again.
    /// </summary>
    private int shownTab;

    public static LeagueWin? Instance => Windows.Find<LeagueWin>();

    public Shown Shows => Shown.Values | Shown.Marks;

    /// <summary>Null until the server has sent it.</summary>
    public proto_user_guild_info? myLeagueInfoVo { get; private set; }

    /// <summary>Whether the player's post has a <see cref="LeaguePower"/>.</summary>
    public static bool May(int right, bool isTip = false) => IncClass.checkLeaguePower(Common.userVo.guild_post, right, isTip);

    /// <summary>
    /// Sends each message to its handler by type. A type without a case of its own ends in
    /// IncClass.getResult.
    /// </summary>
    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_guild_info reply: getLeagueInfo(reply); break;
            case recv_ref_guild_info push: refreshLeagueInfo(push); break;
            case recv_get_guild_head_area_info reply: leaderMapAreaId = reply.map_area_id; break;
            case recv_update_guild_nickname reply: changeLeagueNickNameBack(reply); break;
            case recv_ref_guild_member_list push: refreshLeagueMemberList(push); break;
            case recv_get_user_guild_app_list reply: getMemberApplyList(reply); break;
            case recv_update_user_guild_app reply: refreshApplyList(reply); break;
            case recv_get_user_city_info reply: getUserCityInfo(reply); break;
            case recv_quit_planet_head reply: resignationBack(reply); break;
            case recv_get_discuss_message reply: getDiscussTitleList(reply); break;
            case recv_get_discuss_user_list reply: getDiscussList(reply); break;
            case recv_ref_discuss_user_list push: refreshDiscussList(push); break;
            case recv_get_exchange_list reply: getShopList(reply); break;
            case recv_guild_buy_shop reply: refreshShopList(reply.result, reply.shop_info); break;
            case recv_guild_exchange_goods reply: refreshShopList(reply.result, reply.shop_info); break;
            case recv_ref_guild_log_list push: refreshLeagueRecord(push); break;
            case recv_open_guild_battle_fort reply: openBaseBattleBack(reply); break;
            // The note editor changes myLeagueInfoVo before the server has agreed, so a refusal
            // leaves the window showing something untrue. For this reply and the next three, the
            // result goes along with the request that would fetch the true state.
            case recv_update_guild_info reply: IncClass.askAgainIfRefused(reply.result, send_get_guild_info.Id); break;
            case recv_receive_guild_wage reply: IncClass.askAgainIfRefused(reply.result, send_get_guild_info.Id); break;
            case recv_discuss_message reply: IncClass.askAgainIfRefused(reply.result, send_get_discuss_message.Id); break;
            case recv_delete_discuss reply: IncClass.askAgainIfRefused(reply.result, send_get_discuss_message.Id); break;
            case var other: IncClass.getResult(other); break;
        }
    }

    /// <summary>
    /// Draws the header and everything else that hangs on the league or on the player's rights. It
    /// can be called at any time and does nothing before the league has arrived. The card and the
    /// post are copied into the league first, because the lines below read both.
    /// </summary>
    public void refreshData()
    {
        if (myLeagueInfoVo is not { } league)
        {
            return;
        }

        // Name, emblem and post reach the player's record first.
        var (user, card) = (Common.userVo, Common.userVo.short_guild_info);
        league.icon_id = card.guild_icon_id;
        league.now_post = (sbyte)user.guild_post;
        league.short_guild_name.guild_name = card.guild_name;
        league.short_guild_name.guild_nickname = card.guild_nickname;

        renameBt.Node.Active = May(LeaguePower.Rename);
        // The leader does not get this button, nor does a player whose area is of the NewGuide
        // sort.
        transportBt.Node.Active = league.now_post != LeaguePost.Head
            && map_area_config.GetObj(user.my_area_id).Area_Sort != AreaSort.NewGuide;
        // A nickname of ABC gives "[ABC] " in blue, and an empty one gives nothing, not even the
        // space. The brackets are escaped along with the name, because square brackets also mark
        // colours in these texts.
        var code = card.guild_nickname.Length > 0 ? $"{ColorType.Blue}{MarkedText.Escape($"[{card.guild_nickname}]")}[-] " : "";
        leagueNameLab.Text = code + MarkedText.Escape(card.guild_name);
        iconImg.PictureName = $"league{league.icon_id}";
        leaderNameLab.Text = IncClass.getUserName(league.short_user_name);
        memberNumLab.Text = Figures.OutOf(league.now_num, league.max_num);
        lvNumLab.Text = $"Lv.{league.lv}";
        moneyLab.Text = Figures.OutOf(league.now_league_money, league.max_league_money);
        expLab.Text = Figures.OutOf(league.now_active, league.need_active);
        expPro.Value = Ratio.Of(league.now_active, league.need_active);
        // A limit of 0 means there is none to show: 3 planets with a limit of 5 are written as 3
        // out of 5, with a limit of 0 just as 3.
        manorNumLab.Text = league.planet_limit_num > 0 ? Figures.OutOf(league.planet_num, league.planet_limit_num) : $"{league.planet_num}";
        stargateNumLab.Text = $"{league.star_num}";
        ShowNotes(league);
        ShowPurses(league);
        ShowDonation();
    }

    /// <summary>
    /// Tells the server as well that the window has closed. This also happens when OnStart turns
    /// away a player without a league.
    /// </summary>
    public override void closeWin()
    {
        base.closeWin();
        Net.send(send_guild_close.Id);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The pages stand in the same order as their buttons. The member and wages pages read
        // myLeagueInfoVo without a check, so they may not open before it has arrived; the main
        // page and the chamber may.
        tabs = new Tabs([mainBt, memberBt, chamberBt, wagesBt], ShowTab)
        {
            Pages = [mainBox, memberBox, chamberBox, wagesBox],
            MayOpen = tab => myLeagueInfoVo is not null || tab is not (MemberTab or WagesTab),
        };
        renameBt.Click = _ => openRenameLeagueWin();
        BindEntries();
        BindMembers();
        BindNotes();
        BindBoard();
        BindShop();
        BindBoxes();
    }

    /// <summary>
    /// A player without a league is sent to JoinLeagueWin, and nothing is asked of the server about
    /// a league. Otherwise the main page opens at once and fills when getLeagueInfo has its reply.
    /// </summary>
    protected override void OnStart()
    {
        if (Common.userVo.short_guild_info.guild_id == 0)
        {
            Main.Open<JoinLeagueWin>();
            closeWin();
            return;
        }

        base.OnStart();
        tabs.Choose(0);
        Net.send(send_get_guild_info.Id);
        if (Common.autoOpenleagueWinType == OpensShop)
        {
            // Reset before use, so that the shop opens by itself only this once and not at the
            // next visit.
            Common.autoOpenleagueWinType = 0;
            showLeagueShop();
        }

        funList.Node.Find("taskBt")!.Active = IncClass.isOpen(FunId.isOpenLeagueTask);
        // The entries are laid out again, since one of them may just have been hidden or shown.
        funList.Relay();
    }

    private static void changeLeagueNickNameBack(recv_update_guild_nickname reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            CodeNameWin.Instance?.closeWin();
        }
    }

    private static void openRenameLeagueWin()
    {
        // The button is hidden without this right, but the post can change while the window is
        // open, so it is checked again with a tip.
        if (May(LeaguePower.Rename, isTip: true))
        {
            Main.Open<RenameLeagueWin>();
        }
    }

    private void BindEntries()
    {
        // Each name must be that of a button under funList: a missing one makes OnCreate throw,
        // and the binding calls after it would not run.
        void Bind(string entry, Action open) => funList.Node.Find<Button>(entry)!.Click = _ => open();
        Bind("helpBt", () => Main.Open<LeagueHelpWin>());
        Bind("giftBt", () => Main.Open<LeagueGiftWin>());
        Bind("taskBt", () => Main.Open<LeagueCompetitionWin>());
        Bind("agreementBt", () => Main.Open<LeagueAgreementWin>());
        Bind("shopBt", showLeagueShop);
        Bind("recordBt", showRecordBox);
        Bind("applyBt", showApplyList);
        Bind("baseBattleBt", showLeagueBaseBattle);
        Bind("manorBt", ShowTerritory);
        Bind("rankBt", () =>
        {
            Main.Open<UserRankWin>();
            Common.showRankType = UserRankWin.ShowsLeagues;
        });
    }

    private void ShowTerritory()
    {
        CivilizationMapWin.PreferOwnHoldings();
        closeWin();
        Main.Open<CivilizationMapWin>().CameFrom = WinName.LeagueWin;
        Common.autoOpenMapType = LeaguesView;
    }

    private void ShowTab(int tab)
    {
        if (shownTab == ChamberTab && tab < ChamberTab)
        {
            Net.send(send_out_discuss_message.Id);
        }

        // Set only after the test above, which needs the tab that is being left.
        shownTab = tab;
        switch (tab)
        {
            // The member and wages pages are built anew each time they open, so changes that
            // arrived while they were hidden need no drawing of their own.
            case MemberTab: loadMemberList(); break;
            case ChamberTab: showChamberBox(); break;
            case WagesTab: showWagesBox(); break;
        }
    }

    /// <summary>
    /// Takes in the whole league, both on opening and when it is asked for again after a refusal.
    /// The new object replaces the old one, so code that waits for an answer has to read
    /// myLeagueInfoVo anew. A reply without a league leaves everything as it was.
    /// </summary>
    private void getLeagueInfo(recv_get_guild_info reply)
    {
        if (reply.user_guild_info is not { } league)
        {
            return;
        }

        Net.send(send_get_guild_head_area_info.Id);
        myLeagueInfoVo = league;
        // This must come before refreshData, which copies the post from Common.userVo back into
        // the league; the other way round, an outdated post would overwrite the new one.
        Common.userVo.guild_post = league.now_post;
        // donate_time counts from now and is turned into a moment on the scale of system_time: at
        // 1000 with 300 to go, nextDonation is 1300.
        nextDonation = Common.userVo.system_time + league.donate_time;
        // A leader whose league has no nickname yet is asked for one, but not twice if that window
        // is already open.
        if (league.now_post == LeaguePost.Head && league.short_guild_name.guild_nickname.Length == 0 && CodeNameWin.Instance is null)
        {
            Main.Open<CodeNameWin>();
        }

        refreshData();
        if (shownTab == WagesTab)
        {
            showWagesBox();
        }

        // Which offers show depends on the post just stored, so a shop that is already open asks
        // for its list again.
        if (leagueShopBox.Active)
        {
            Net.send(send_get_exchange_list.Id);
        }
    }

    /// <summary>
    /// Copies single values instead of replacing the object, so that the members, the notes and the
    /// record it holds are kept. A push that comes before the league itself is ignored, as there is
    /// nothing to add it to.
    /// </summary>
    private void refreshLeagueInfo(recv_ref_guild_info push)
    {
        if (myLeagueInfoVo is not { } league || push.user_guild_info is not { } now)
        {
            return;
        }

        league.now_league_money = now.now_league_money;
        league.max_league_money = now.max_league_money;
        league.next_max_league_money = now.next_max_league_money;
        league.next_max_num = now.next_max_num;
        league.lv = now.lv;
        league.max_num = now.max_num;
        league.now_active = now.now_active;
        league.need_active = now.need_active;
        league.goods_list_guild = now.goods_list_guild;
        league.donate_goods_list = now.donate_goods_list;
        nextDonation = Common.userVo.system_time + now.donate_time;
        // The push can stem from another member, whose count of donations must not replace the
        // player's own.
        if (push.user_id == Common.userId)
        {
            league.donate_num = now.donate_num;
            league.donate_num_max = now.donate_num_max;
        }

        refreshData();
    }
}
