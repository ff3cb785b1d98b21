/*
 * Lists the calendar's events and shows the chosen one with its hours, rewards and way in.
 * initData fills the list, whose Changed callback leads to showActiveInfo and from there to
 * ShowTargets; OnFrame repeats the parts that have become stale. The player leaves either by a
 * target on the map or by gotoActive, which picks the window that belongs to the event's type.
 * EventGate decides what the player still lacks, for the red text, the grey button and the refusal
 * alike.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The calendar of the world's events, and the way to each.</summary>
public sealed class ActiveCenterWin : BaseUI, IServerClock
{
    private const string Details = "AnchorCenter/infoBox";
    private const int MinutesOfDay = 1440;

    [Child("AnchorCenter/serverTimeLab")] private readonly Label serverTimeLab = null!;
    [Child("AnchorCenter/activeCenterListBox/activeCenterGridBox/activeCenterList")]
    private readonly Grid<ItemActiveCenterList> activeCenterList = null!;
    [Child(Details)] private readonly Node infoBox = null!;
    [Child($"{Details}/sceneBox/activeImg")] private readonly Sprite activeImg = null!;
    [Child($"{Details}/activeNameLab")] private readonly Label activeNameLab = null!;
    [Child($"{Details}/timeLab")] private readonly Label timeLab = null!;
    [Child($"{Details}/infoLab")] private readonly Label infoLab = null!;
    [Child($"{Details}/goodsListBox/goodsGridBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child($"{Details}/gotoBt")] private readonly Button gotoBt = null!;
    [Child($"{Details}/goBox")] private readonly Node goBox = null!;
    [Child($"{Details}/goBox/goListBox/goGridBox/goList")] private readonly Grid<ItemActiveCenterWinGoList> goList = null!;

    /// <summary>
    /// The list last drawn, kept to recognise by reference that Common.activeList has been
    /// replaced.
    /// </summary>
    private List<proto_active_remind_type_info>? shown;

    public void showServerTime(string time) => serverTimeLab.Text = IncClass.Inter(Say.ServerTime, time);

    protected override void OnStart()
    {
        base.OnStart();
        activeCenterList.Changed = showActiveInfo;
        activeCenterList.Details = infoBox;
        gotoBt.Click = gotoActive;
        initData();
    }

    /// <summary>The shell fetches a new calendar when an event is over, and targets come and go.</summary>
    protected override void OnFrame()
    {
        if (shown != Common.activeList)
        {
            initData();
        }
        else if (activeCenterList.Chosen is { _isStart: true } row && TargetsOf(row.dataVo).Count() != goList.Rows.Count)
        {
            // Reached only for a running event: the rows of any other are kept empty by
            // ShowTargets, and comparing them with its targets could force a refill in every
            // frame.
            ShowTargets(row);
        }
    }

    private static string HoursOf(proto_active_remind_type_info entry)
    {
        var days = entry.open_week.Count == 7 ? IncClass.Inter(Say.EveryDay) : string.Join(", ", entry.open_week.Select(SignDay.NameOf));
        // Falls back to the span between the two times, which are in seconds: 5400 gives 90
        // minutes.
        var minutes = entry.open_min > 0 ? entry.open_min : (entry.end_time - entry.begin_time) / 60;
        // From a full day on, the length is written in days with at most one decimal, so 2160
        // minutes become 1.5.
        var duration = minutes < MinutesOfDay
            ? IncClass.minuteToTime(minutes)
            : string.Create(Figures.Signs, $"{minutes / (double)MinutesOfDay:0.#}{IncClass.Inter(Say.DaysUnit)}");
        var opening = entry.open_begin_time.Length > 0 ? $" ({entry.open_begin_time})" : "";
        return $"{days}{opening}\n{ColorType.Blue}{IncClass.Inter(Say.StatDuration)} ({duration})[-]".Trim();
    }

    private static IEnumerable<proto_map_info> TargetsOf(proto_active_remind_type_info entry) =>
        (Common.mapDataVo?.map_list ?? []).Where(thing => IsTarget(entry.type, thing));

    private static bool IsTarget(int kind, proto_map_info thing) => kind switch
    {
        EventKind.Giants => thing.sort_id == MapItemSort.Boss,
        EventKind.Comets => thing.res_id is MapResId.RichMetal or MapResId.RichParticles,
        EventKind.Convoy => thing.team_info?.mission_type == MissionType.Esc_StarGate,
        _ => false,
    };

    private void initData()
    {
        shown = Common.activeList;
        var running = shown.FindAll(ItemActiveCenterList.IsRunning);
        // Running events come first, the last of them in the list on top, then the rest in their
        // order: with A and B running, A, B, C becomes B, A, C. Each row gets initData as its
        // callback, so an event that begins or ends sorts the list anew.
        activeCenterList.Fill(
            Enumerable.Reverse(running).Concat(shown.Except(running)), (row, entry) => row.initData(entry, initData), entry => entry.type);
    }

    private void showActiveInfo(ItemActiveCenterList row)
    {
        var (entry, kind) = (row.dataVo, active_remind_type_config.GetObj(row.dataVo.type));
        activeImg.PictureName = kind.Pic;
        activeNameLab.Text = kind.Name;
        infoLab.Text = EventGate.Missing(entry) is { } missing ? $"{kind.Info}\n{ColorType.Red}{missing}[-]" : kind.Info;
        timeLab.Text = HoursOf(entry);
        goodsList.Fill(entry.goods_list, (cell, goods) =>
        {
            cell.hideNum();
            cell.initData(goods);
        });
        ShowTargets(row);
    }

    /// <summary>
    /// With targets at hand the list replaces the button, but only while the event runs. Disabled
    /// is for an event that is not running; Grey marks one that the player may not enter, and the
    /// refusal with its reason is left to gotoActive.
    /// </summary>
    private void ShowTargets(ItemActiveCenterList row)
    {
        var targets = TargetsOf(row.dataVo).ToList();
        gotoBt.Node.Active = targets.Count == 0;
        gotoBt.Disabled = !row._isStart;
        gotoBt.Grey = EventGate.Missing(row.dataVo) is not null;
        goBox.Active = targets.Count > 0 && row._isStart;
        goList.Fill(goBox.Active ? targets : [], (target, thing) => target.initData(thing, closeWin), thing => thing.id);
    }

    private void gotoActive(Node go)
    {
        var entry = activeCenterList.Chosen!.dataVo;
        switch (entry.type)
        {
            // Has to precede the general check, which would only name what is missing. It applies
            // only if leagues are unlocked; otherwise the next case gives the reason.
            case var _ when EventGate.TakesLeague(entry) && Common.userVo.short_guild_info.guild_id == 0
                && IncClass.whatOpens(FunId.isOpenLeague) is null:
                IncClass.confirmWin(IncClass.Inter(Say.AskFindLeague), "@Find a league", goJoinLeague);
                return;
            case var _ when EventGate.Missing(entry) is { } missing:
                IncClass.tipTextWin(missing);
                return;
            // A convoy in view would have hidden the button, so here there is none to go to.
            case EventKind.Convoy:
                IncClass.tipWin(Say.NoConvoyHere);
                return;
            case EventKind.Giants or EventKind.Comets:
                Main.Open<CivilizationMapWin>();
                break;
            case EventKind.LeagueContest:
                Main.Open<LeagueCompetitionWin>();
                break;
            case EventKind.FortBattle:
                Main.Open<BaseBattleWin>();
                break;
            case EventKind.PlanetBattle or EventKind.StargateBattle:
                CivilizationMapWin.PreferOwnHoldings();
                Main.Open<CivilizationMapWin>();
                break;
            case EventKind.LeagueWar:
                Common.autoOpenNearMapWinSort = NearMapWin.Cities;
                Main.Open<NearMapWin>();
                break;
            case EventKind.HonourArena:
                Common.battleArenaType = ArenaMode.Honor;
                Main.Open<ArenaWin>();
                break;
            case EventKind.Invasion or EventKind.MysteryBoard:
                Main.Open<RaidTeamWin>().initData(entry.type == EventKind.Invasion ? RaidKind.Invasion : RaidKind.Board);

                // A player who has a seat already is led on to his room, or into the raid under way.
                Net.send(new send_get_room_id { is_index = true });
                break;
            case EventKind.LeagueBase:
                Main.Open<LeagueBaseWin>();
                break;
        }

        // Reached by each case that breaks, and by a type without a case; those that return leave
        // the calendar open.
        closeWin();
    }

    /// <summary>
    /// Runs when the question of gotoActive is confirmed; that method has returned without closing
    /// the calendar, so it is closed here.
    /// </summary>
    private void goJoinLeague(object? arg)
    {
        Main.Open<JoinLeagueWin>();
        closeWin();
    }
}
