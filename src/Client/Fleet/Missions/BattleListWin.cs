/*
 * Lists missions, rallies and fortresses under three tabs, each filled from the server. OnCreate
 * builds the tabs with refreshData as their callback; OnStart slides the panel in and chooses the
 * first tab. refreshData only sends a request, and the answer arrives in requestData, which fills
 * the matching grid. Missions also come as single changes, which UpdateMissions merges with what
 * the rows hold. A click on the close button or beside the panel goes through SlideOut, which ends
 * in closeWin, while the mission rows call closeWin directly.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The panel at the right edge: what the player's fleets are doing, the league's rallies, and the fortresses of the star system.
/// </summary>
public sealed class BattleListWin : WindowBase, IServerWindow, IRefreshable
{
    /// <summary>
    /// These numbers are positions in the arrays of buttons and pages given to Tabs in OnCreate, so
    /// all three must keep the same order.
    /// </summary>
    public const int MissionsTab = 0, RalliesTab = 1, FortressesTab = 2;

    private const string Box = "AnchorRight/moveBox/";
    private const float OffScreen = 726;
    private const double SlideSeconds = 0.5;

    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("AnchorRight/moveBox")] private readonly Node moveBox = null!;
    [Child(Box + "groundImg")] private readonly Sprite groundImg = null!;
    [Child(Box + "rimImg")] private readonly Sprite rimImg = null!;
    [Child(Box + "closeBt")] private readonly Button closeBt = null!;
    [Child(Box + "battleListBt")] private readonly Button battleListBt = null!;
    [Child(Box + "gatherBt")] private readonly Button gatherBt = null!;
    [Child(Box + "fortressBt")] private readonly Button fortressBt = null!;
    [Child(Box + "battleListBox")] private readonly Node battleListBox = null!;
    [Child(Box + "gatherListBox")] private readonly Node gatherListBox = null!;
    [Child(Box + "fortressListBox")] private readonly Node fortressListBox = null!;
    [Child(Box + "battleListBox/warShipNumLab")] private readonly Label warShipNumLab = null!;
    [Child(Box + "battleListBox/battleListGridBox/battleList")] private readonly Grid<ItemBattleListWinBattleList> battleList = null!;
    [Child(Box + "battleListBox/shipInfoBox")] private readonly Node shipInfoBox = null!;
    [Child(Box + "battleListBox/shipInfoBox/battlePoint")] private readonly Label battlePoint = null!;
    [Child(Box + "battleListBox/shipInfoBox/shipInfoList")] private readonly Grid<ItemBattleListWinShipInfoList> shipInfoList = null!;
    [Child(Box + "gatherListBox/gatherListGridBox/gatherList")] private readonly Grid<ItemBattleListWinGatherList> gatherList = null!;
    [Child(Box + "fortressListBox/fortressListGridBox")] private readonly Node fortressListGridBox = null!;
    [Child(Box + "fortressListBox/fortressListGridBox/fortressList")]
    private readonly Grid<ItemBattleListWinFortressList> fortressList = null!;

    [Child(Box + "fortressListBox/helpBt")] private readonly Button helpBt = null!;
    [Child(Box + "fortressListBox/titleLab")] private readonly Label titleLab = null!;
    [Child(Box + "fortressListBox/stopTipsLab")] private readonly Label stopTipsLab = null!;

    private Tabs tabs = null!;

    public static BattleListWin? Instance => Windows.Find<BattleListWin>();

    public Shown Shows => Shown.Fleets | Shown.League;

    public IReadOnlyList<ItemBattleListWinBattleList> itemVos => battleList.Rows;

    /// <summary>Asks again for the tab that is shown.</summary>
    public void refreshData()
    {
        if (tabs.Index == FortressesTab)
        {
            titleLab.Text = map_area_config.GetObj(Common.mapAreaId).Name;
            Net.send(new send_get_area_world_camp_fort_list { map_area_id = Common.mapAreaId });
        }
        else
        {
            Net.send(tabs.Index == RalliesTab ? send_get_mass_list.Id : send_get_mission_list.Id);
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_mission_list reply:
                // Fights come first, by falling battle_id. Among equal ids false sorts before
                // true, which puts trade convoys last.
                ShowMissions(reply.mission_list.OrderByDescending(one => one.battle_id).ThenBy(one => one.state == ArmyState.Trading));
                ShowCaptainsOut(reply.now_num, reply.max_num);
                break;
            // Changes are merged only while the missions are shown; on the other tabs refreshData
            // fetches the full list again once the player returns to this one.
            case recv_ref_mission_list reply when tabs.Index == MissionsTab:
                UpdateMissions(reply.mission_list);
                ShowCaptainsOut(reply.now_num, reply.max_num);
                break;
            case recv_get_mass_list reply:
                gatherList.Fill(reply.mass_list, (row, rally) => row.initData(rally), rally => rally.id);
                Fit(gatherList);
                break;
            case recv_get_area_world_camp_fort_list reply:
                ShowFortresses(reply.fort_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        // Undoes the hiding of these buttons in OnStart.
        SysWin.Instance?.showBattleButtons(true);
    }

    /// <summary>Shows a fleet's ships while its picture is held.</summary>
    public void showRigList(proto_mission_info mission)
    {
        // OfType drops the captains who have no ship, as their user_rig_info is null.
        var ships = mission.hero_list.Select(captain => captain.user_rig_info).OfType<proto_rig_info>().ToList();
        shipInfoBox.Active = true;
        // Added up as long, because a sum of ints throws once it passes 2,147,483,647.
        battlePoint.Text = Figures.Whole(ships.Sum(ship => (long)ship.power));
        shipInfoList.Fill(ships, (row, ship) => row.initData(ship), ship => ship.user_rig_id);
    }

    public void hideRigList() => shipInfoBox.Active = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<Panel>();
        tabs = new Tabs([battleListBt, gatherBt, fortressBt], _ => refreshData())
        {
            Pages = [battleListBox, gatherListBox, fortressListBox], MayOpen = MayOpen,
        };
        closeBt.Click = _ => SlideOut();
        clickBox.Click = _ =>
        {
            // The order counts: SlideOut switches clickBox off, so that the search in PassOnClick
            // can find what lies beneath it.
            SlideOut();
            PassOnClick();
        };
        helpBt.Click = _ => IncClass.showHelpWin(WinName.WorldCampWin, "fortressBox");
    }

    protected override void OnStart()
    {
        // The resting place must be read before the shift, or the panel would slide to a point off
        // the screen.
        var place = moveBox.Position;
        moveBox.X += OffScreen;
        moveBox.MoveTo(place, SlideSeconds, Ease.QuartOut);
        // MayOpen is asked only for rallies or fortresses. If it refuses, the player sees its hint
        // and gets the missions instead.
        tabs.Choose(Common.autoOpenBattleListType is RalliesTab or FortressesTab && MayOpen(Common.autoOpenBattleListType)
            ? Common.autoOpenBattleListType
            : MissionsTab);
        // Must follow Choose, as it reads the chosen tab: a fortress tab that is already open
        // keeps its button even in an area that otherwise hides it.
        fortressBt.Node.Active = tabs.Index == FortressesTab
            || map_area_config.GetObj(Common.mapAreaId).Area_Sort is not (AreaSort.NewGuide or AreaSort.Exile);
        SysWin.Instance?.showBattleButtons(false);
        Map.Instance?.mapItemActBox.hideActBox();
        IncClass.refreshRedPoint();
    }

    private static bool MayOpen(int tab)
    {
        // Asking has a visible effect: a refusal is also shown to the player as a hint, so this is
        // no silent test.
        int? refusal = tab switch
        {
            RalliesTab when Common.userVo.short_guild_info.guild_id == 0 => Say.JoinLeagueFirst,

            // The feature's row hides its buttons, and so has no hint of its own.
            FortressesTab when !IncClass.isOpen(FunId.isOpenWorldCamp) => Say.NotOpenYet,
            _ => null,
        };
        if (refusal is { } text)
        {
            IncClass.tipTextWin(text);
        }

        return refusal is null;
    }

    private void SlideOut()
    {
        // Both ways to close are cut off before the slide starts. A second click would otherwise
        // move the target another 726 to the right and call closeWin again.
        clickBox.Node.Active = false;
        closeBt.Click = null;
        moveBox.MoveTo(moveBox.Position with { X = moveBox.X + OffScreen }, SlideSeconds).Then(closeWin);
    }

    /// <summary>
    /// Beside the panel the overlay is in full sight, so its buttons do at once what they say. Who drags the map and lets go over one of
    /// them has not pressed it.
    /// </summary>
    private void PassOnClick()
    {
        var input = Stage.Input;
        // The last pointer counts. Its start and its present position must hit the same thing, and
        // that must belong to SysWin; a click on the bare map only closes the panel.
        if (input.Pointers is [.., var press] && input.Hit(press.Start) is { } below && below == input.Hit(press.Position)
            && below.Node.GetAbove<SysWin>() is not null)
        {
            input.Click(below);
        }
    }

    /// <summary>The panel ends below its last row. An empty list keeps all the room, for its words and picture.</summary>
    private void Fit<TRow>(Grid<TRow> list)
        where TRow : Component, new()
    {
        var view = list.Node.Parent!.Get<ScrollView>()!;
        // With a view 600 high and rows that take 400, 200 is free and the panel gets 200 shorter.
        // Rows taller than the view give 0, and the list scrolls.
        var free = list.Rows.Count > 0 ? MathF.Max(0, view.Height - list.Node.Get<Grid>()!.Height) : 0;
        // Measured from moveBox, whose height stays as it is, so repeated calls do not shrink the
        // pictures further and further.
        groundImg.Height = rimImg.Height = moveBox.Get<Area>()!.Height - free;

        // What comes into sight below it can be clicked.
        view.Node.Get<TouchArea>()!.OwnBox = free > 0 ? view.Box with { Bottom = view.Box.Bottom - free } : null;
    }

    private void ShowCaptainsOut(int now, int most) => warShipNumLab.Text = IncClass.Inter(Say.CaptainsOut, $"{now}/{most}");

    /// <summary>The mission of a captain whom the player has asked for comes first, and is pointed at.</summary>
    private void ShowMissions(IEnumerable<proto_mission_info> missions)
    {
        // Kept in a local, so IsSought still works after the wish in Common is cleared below. 0
        // means that nobody is sought.
        var sought = Common.autoOpenManorBusinessHeroId;
        bool IsSought(proto_mission_info mission) => sought > 0 && mission.hero_list.Exists(captain => captain.user_hero_id == sought);
        hideRigList();
        // The sort is stable: apart from the sought mission, which moves to the front, the order
        // of the caller is kept. Rows are keyed by mission id and their nodes named from 1
        // upwards.
        battleList.Fill(missions.OrderByDescending(IsSought).Index().ToList(), (row, one) =>
        {
            row.Node.Name = $"{nameof(ItemBattleListWinBattleList)}{one.Index + 1}";
            row.initData(one.Item);
        }, one => one.Item.id);
        Fit(battleList);
        if (itemVos is [var first, ..] && IsSought(first.dataVo))
        {
            // Cleared only once the mission was found; until then the wish stays for the next
            // list.
            Common.autoOpenManorBusinessHeroId = 0;
            IncClass.buttonTip(first.Node);
        }
    }

    /// <summary>A change without a type ends its mission. A fleet that waits in a raid room is listed without one, and stays.</summary>
    private void UpdateMissions(List<proto_mission_info> changes)
    {
        // AsOfNow is needed because the refill makes initData stamp each record as new. A mission
        // heard of 30 seconds ago with 100 to go must go in with 70, or its clock would jump back.
        var known = itemVos.Select(row => row.AsOfNow()).ToList();
        // A changed mission takes the place of its old record, and unknown ones are added at the
        // end.
        var all = known.Select(old => changes.Find(change => change.id == old.id) ?? old)
            .Concat(changes.Where(change => !known.Exists(old => old.id == change.id)));
        ShowMissions(all.Where(mission => mission.mission_type != 0 || !changes.Contains(mission)));
    }

    /// <summary>Where a league holds the planet and no camp has built, that is said to be why.</summary>
    private void ShowFortresses(List<proto_world_camp_fort_info> fortresses)
    {
        // Looked up only when the list is empty. The holder stays null without map data, or when
        // no planet belongs to a league numbered from NpcLeagueId upwards; then the grid with its
        // usual hint is shown.
        var holder = fortresses.Count > 0 ? null : Common.mapDataVo?.map_list
            .Find(thing => thing.sort_id == MapItemSort.Planet && thing.short_guild_info.guild_id >= Common.NpcLeagueId)?.short_guild_info;
        stopTipsLab.Node.Active = holder is not null;
        fortressListGridBox.Active = holder is null;
        fortressList.Fill(fortresses, (row, fortress) => row.initData(fortress), fortress => (fortress.world_camp_id, fortress.area_id));
        Fit(fortressList);
        if (holder is not null)
        {
            stopTipsLab.Text = IncClass.Inter(Say.NoFortressUnderLeague, MarkedText.Escape(IncClass.getGuildName(holder)));
            fortressList.EmptyHint?.Active = false;
        }
    }
}
