/*
 * Runs the window from opening to closing and hands the server's replies to the code for list,
 * slots and trip. Open stores the target in Common, OnCreate wires the buttons, and OnStart
 * chooses the first tab, whose switchTeamType clears the former choice and asks for captains. The
 * fleet is either nowTeam, one that stands on the map, or, while that is null, the captains in the
 * slots. Changes to it lead to sendNeedBattleRes, and the answer comes back through requestData.
 * closeWin forgets the target, so whatever needs it must run earlier.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Puts a fleet together for one target and sends it. The <see cref="WarTarget"/> that opens it says what the fleet is for.
/// </summary>
public sealed partial class WarWin : BaseUI, IServerWindow, IRefreshable
{
    private const string MapBox = "AnchorCenter/mapWarBox/";

    [Child("AnchorCenter/mapWarBox")] private readonly Node mapWarBox = null!;
    [Child("AnchorCenter/cityWarBox")] private readonly Node cityWarBox = null!;
    [Child("AnchorCenter/cityWarBox/battleState")] private readonly Label battleState = null!;
    [Child("AnchorCenter/cityWarBox/cityGotoWarBt")] private readonly Button cityGotoWarBt = null!;
    [Child("AnchorCenter/newTeamBt")] private readonly Button newTeamBt = null!;
    [Child("AnchorCenter/outsideTeamBt")] private readonly Button outsideTeamBt = null!;
    [Child("AnchorCenter/shipBox")] private readonly Node shipBox = null!;
    [Child("AnchorCenter/teamBox")] private readonly Node teamBox = null!;
    [Child("AnchorCenter/teamBox/noTeamTipsBox")] private readonly Node noTeamTipsBox = null!;
    [Child("AnchorCenter/teamBox/teamListBox/teamListGridBox/teamList")] private readonly Grid<ItemWarWinTeamList> teamList = null!;
    [Child(MapBox + "mapGotoWarBt")] private readonly Button mapGotoWarBt = null!;
    [Child(MapBox + "enemyName")] private readonly Label enemyName = null!;
    [Child(MapBox + "enemyPlace")] private readonly Label enemyPlace = null!;
    [Child(MapBox + "startLocationLab")] private readonly Label startLocationLab = null!;
    [Child(MapBox + "setStandBt")] private readonly Button setStandBt = null!;

    private Tabs tabs = null!;

    /// <summary>The fleet on the map that is sent on; null for a new one.</summary>
    private ItemWarWinTeamList? nowTeam;

    public static WarWin? Instance => Windows.Find<WarWin>();

    public Shown Shows => Shown.Bag | Shown.Fleets;

    /// <summary>
    /// Read from the shared Common at each call and not kept in the window, so a change there
    /// counts at once.
    /// </summary>
    private static BattleType Type => Common.battleType;

    private static BattleKind Kind => BattleKind.Current;

    private static short TargetSort => Common.battleMapSortId;

    /// <summary>A battle's warning or the start of a rally may close the window while one of its questions is still open.</summary>
    private bool IsClosed => Instance != this;

    public static void Open(WarTarget target)
    {
        // The target goes first, because OnStart chooses its boxes, buttons and requests by it.
        Common.SetTarget(target);
        Main.Instance.OpenWindow(WinName.WarWin);
    }

    /// <summary>
    /// A march has its own list of captains; for its reply requestData sets no maximum.
    /// </summary>
    internal static void AskForCaptains() =>
        Net.send(Type == BattleType.March ? send_team_expedition_hero_list.Id : send_team_hero_list.Id);

    /// <summary>Shows the target.</summary>
    public void initData()
    {
        enemyName.Text = Common.battleTUserName ?? "";
        enemyPlace.Text = IncClass.getPlaceName(toAreaId, Common.battleMapX, Common.battleMapY);
        // Stationing is named as Stand here, while Type stays Sigle for the requests. The names
        // are one text split at '|' and picked by the number of the type; a number past the end
        // leaves the label as it was.
        var kind = IsStationing ? BattleType.Stand : Type;
        if (IncClass.Inter(Say.BattleTypeNames).Split('|').ElementAtOrDefault((int)kind) is { } label)
        {
            battleState.Text = label;
        }

        // battleState must be set by now, since its text is what the button falls back on.
        mapGotoWarBt.Text = IsGathering ? Game.WordsOf("@Gather")
            : Kind.Has(BattleTrait.IsNamedAfterTarget) ? Game.WordsOf("@Go")
            : battleState.Text;
        refreshBattlePoint();
    }

    /// <summary>The captains at home come by themselves.</summary>
    public void refreshData()
    {
        getQuickWarItemList();
        ShowRallyItem();
        if (tabs.Chosen == outsideTeamBt)
        {
            Net.send(send_get_team_list.Id);
        }
    }

    /// <summary>The target may become stronger while ships are chosen: a fleet comes home, a guard is repaired.</summary>
    public void refreshData(proto_map_info thing)
    {
        // News of other things on the map is passed over, and so is news of a field, whose shown
        // power stays as it is.
        if (!thing.Is(Common.battleMapId, Common.battleMapSortId) || MapItemSort.IsField(thing.sort_id))
        {
            return;
        }

        Common.MeetPower(WarTarget.PowerOf(thing));
        refreshBattlePoint();
    }

    public void requestData(ServerData e)
    {
        // The first case that fits is taken, so the order matters. The two special refusals stand
        // before the general one, and refusals and departures before the IsClosed case, so that
        // their tips appear even when the window has closed. The cases below that one change the
        // window and its lists.
        switch (Net.recv(e.HeadData, e._data))
        {
            // The player may still attack alone.
            case recv_team_get_battle_res { result: Say.RallyCalledAlready } refusal when Type == BattleType.SupportBegin && !IsClosed:
                IncClass.tipTextWin(refusal.result);
                SetRally(BattleType.Sigle);
                break;
            case recv_team_get_battle_res { result: > 0 } refusal when AsksAboutTarget && !HasFleet && !IsClosed:
                // With no fleet chosen this is taken as the answer to AskAboutTarget: the target
                // cannot be attacked, so the window closes instead of letting the player choose
                // ships.
                IncClass.tipTextWin(refusal.result);
                closeAlone();
                break;
            case IResult { result: > 0 } refusal:
                IncClass.tipTextWin(refusal.result);
                break;
            case recv_team_atk_city or recv_team_atk_map_goods or recv_team_atk_head_off or recv_team_add_battle or recv_team_atk_set
                or recv_team_atk_set_walk or recv_team_garrison or recv_team_begin_explore when departure.Length > 0:
                IncClass.tipTextWin(departure, TipKind.Success);
                break;

            // The context is no longer this window's once it has closed.
            case var _ when IsClosed:
                break;
            case recv_team_hero_list reply:
                nowWarHeroNum = reply.now_num;
                maxWarHeroNum = Kind.Has(BattleTrait.TakesAnyNumber) ? NoLimit : reply.max_num;

                // The fleet in a room makes way for the new one.
                nowWarHeroNum -= reply.hero_list.Count(captain => Type == BattleType.RaidTeamEdit
                    && captain.state == HeroState.AcorssRaidTeam);
                // Must follow the count above, because Fill sets these captains to Free in the
                // same messages and the count would then find none. With now_num 5 and 3 captains
                // in the room, 2 are left.
                loadWholeList(reply.hero_list);
                break;
            case recv_team_expedition_hero_list reply:
                maxWarHeroNum = NoLimit;
                loadWholeList(reply.hero_list);
                break;
            case recv_team_ref_team news:
                refreshHero(news.hero_list);
                break;
            case recv_team_over_repair_rig reply:
                finishRepair(reply);
                break;
            // A list that arrives after the player has gone back to the new fleet is dropped.
            case recv_get_team_list reply when tabs.Chosen == outsideTeamBt:
                ShowTeams(reply.team_list);
                break;
            case recv_team_get_battle_res reply:
                getNeedBattleRes(reply);
                break;
            case recv_get_team_formation_list reply:
                getFormationList(reply);
                break;
            case recv_team_not_set:
                IncClass.tipTextWin(Say.RallyGone);
                closeAlone();
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        Net.send(send_team_log_out.Id);
        // Reads the type, the arena and the map id from Common, so it has to run before
        // ForgetTarget.
        RefreshOpeners();
        Common.ForgetTarget();
        Windows.Close(WinName.ChooseRoadWin, WinName.EventWin, WinName.FortressEventWin);
    }

    /// <summary>Sends on a fleet that stands on the map.</summary>
    public void chooseTeam(ItemWarWinTeamList row)
    {
        // The old row is unmarked before nowTeam moves on, as nothing else remembers which one was
        // marked.
        nowTeam?.choose(false);
        nowTeam = row;
        row.choose(true);
        fromAreaId = row.dataVo.map_area_id;
        startLocationLab.Text = row.Place;
        // The old road began elsewhere. TakeRoad accepts the server's road just when this list is
        // empty, so without the reset the new fleet would keep the former one's way.
        _roadList = [];
        ShowFormationShips();
        sendNeedBattleRes();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs([newTeamBt, outsideTeamBt], _ => switchTeamType()) { Pages = [shipBox, teamBox] };
        teamList.EmptyHint = noTeamTipsBox;
        noTeamTipsBox.Active = false;
        mapGotoWarBt.Click = cityGotoWarBt.Click = _ => readyGoBattle();
        setStandBt.Click = _ => SetTick(setStandBt, !IsTicked(setStandBt));
        // Creates savedTeams, which switchTeamType needs as soon as OnStart chooses the first tab.
        BindTeam();
        BindTrip();
        BindRally();
        BindBoosters();
        BindFormations();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // A target without a sort still gets the map box if its kind flies over the map; otherwise
        // the city box is shown.
        var isMapBattle = TargetSort > 0 || Kind.Has(BattleTrait.FliesOverMap);
        mapWarBox.Active = isMapBattle;
        cityWarBox.Active = !isMapBattle;
        cityGotoWarBt.Text = Game.WordsOf(Kind.Has(BattleTrait.FightsAtOnce) ? "@Attack" : "@Confirm");
        warNumLab.Node.Active = isMapBattle || Kind.Has(BattleTrait.CountsCaptains);
        setStandBt.Node.Active = TargetSort is MapItemSort.NPC or MapItemSort.Battle or MapItemSort.ArmyTeam or MapItemSort.StandArmy;
        outsideTeamBt.Disabled = Kind.Has(BattleTrait.LeavesFromHome);
        // Runs switchTeamType, which sets toAreaId; initData below needs it for the name of the
        // place.
        tabs.Choose(0);
        initData();
        StartRally();
        AskAboutTarget();
        Net.send(send_get_team_formation_list.Id);
    }

    /// <summary>
    /// The tick has no field of its own: a picture name that ends in 1 means on. The names from
    /// SpriteName.Switch must keep to this, or the order of the list and the stand button go wrong.
    /// </summary>
    private static bool IsTicked(Button tick) => tick.PictureName.EndsWith('1');

    private static void SetTick(Button tick, bool isOn) => tick.PictureName = SpriteName.Switch(isOn);

    /// <summary>The windows below show what the fleet has changed.</summary>
    private static void RefreshOpeners()
    {
        // Each request is sent just for a window that is open, and takes its ids from the target
        // that is still in Common.
        if (Type == BattleType.ArenaSet && ArenaWin.Instance is not null)
        {
            Net.send(new send_get_my_arena_service_info { type = Common.battleArenaType });
        }

        if (Windows.IsOpen(WinName.MineWin))
        {
            Net.send(new send_map_res_data_get_mine_info { map_id = Common.battleMapId });
        }

        if (StarExplorationWin.Instance is not null)
        {
            Net.send(new send_get_explore_planet_info { planet_id = (int)Common.battleMapId });
        }

        // The rally that the fleet joins offers no place any more.
        Windows.Refresh(Shown.Fleets);
    }

    private void ShowTeams(List<proto_team_info> teams)
    {
        // The id is noted before Fill gives the rows their new data, and looked up again
        // afterwards. If that fleet is no longer in the list, nowTeam becomes null and no fleet is
        // chosen.
        var chosen = nowTeam?.dataVo.team_id;
        teamList.Fill(teams, (row, team) => row.initData(team, chooseTeam), team => team.team_id);
        nowTeam = teamList.Rows.FirstOrDefault(row => row.dataVo.team_id == chosen);
        nowTeam?.choose(true);
    }

    private void switchTeamType()
    {
        var isNew = tabs.Chosen == newTeamBt;
        savedTeamBox.Active = Type != BattleType.ArenaSet;
        autoRigBt.Node.Active = shipSortListBt.Node.Active = speedFirstBt.Node.Active = isNew;
        quickWarBt.Node.Active = isNew && Type != BattleType.Trading;
        // Starts ticked for a fleet on the map and clear for a new one; a click can change it
        // later.
        SetTick(setStandBt, !isNew);
        nowTeam = null;
        _roadList = [];
        fromAreaId = Common.userVo.my_area_id;
        toAreaId = Common.battleAreaId;
        startLocationLab.Text = isNew ? IncClass.Inter(Say.HomeCity) : "-";

        // A booster whose button is hidden would be used up unseen.
        _readyUseGoodsId = isNew ? _readyUseGoodsId : 0;
        if (isNew)
        {
            AskForCaptains();
        }
        else
        {
            Net.send(send_get_team_list.Id);
        }

        // Comes last, because it runs chooseTeam, which empties the slots and calls
        // sendNeedBattleRes, and that reads the fleet, road and booster set above. As no fleet is
        // left at this point, it shows an empty trip and sends no request.
        savedTeams.Choose(0);
    }
}
