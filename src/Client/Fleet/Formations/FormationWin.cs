/*
 * Keeps the player's formations as the server last sent them and shows one at a time, with its
 * ships, bonuses and set markers. OnCreate binds the controls, OnStart asks for the list, and
 * requestData passes each answer on. The first list chooses a tab; from then on all changes run
 * through refreshFormationData or getFormationList into showFormationInfo, which redraws the
 * window. A dragged ship is sent and shown at once, while tactics wait for the answer.
 * nowFormationVo and nowPositionItem hold the formation on show and the tile last touched, and
 * must be set before a request that uses them.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's five formations: where the ships stand, and what the tactics at their places give.</summary>
public sealed partial class FormationWin : BaseUI, IServerWindow, IRefreshable
{
    /// <summary>The number of tactics that lights the first of the three markers.</summary>
    private const int SmallestSet = 3;

    [Child("AnchorCenter/typeBt{1..5}")] private readonly Button[] typeBts = null!;
    [Child("AnchorCenter/infoLab")] private readonly Label infoLab = null!;
    [Child("AnchorCenter/movePanel/position{1..5}")] private readonly ItemFormationWinPositionList[] positions = null!;
    [Child("AnchorCenter/attrInfoBox")] private readonly TacticLines attrInfoBox = null!;
    [Child("AnchorCenter/groupBox")] private readonly Node groupBox = null!;
    [Child("AnchorCenter/groupBox/groupBt{1..3}")] private readonly Button[] groupBts = null!;
    [Child("groupInfoBox")] private readonly Node groupInfoBox = null!;
    [Child("groupInfoBox/clickBox")] private readonly TouchArea groupClickBox = null!;
    [Child("groupInfoBox/iconImg{1..3}")] private readonly Sprite[] groupIconImgs = null!;
    [Child("groupInfoBox/infoLab{1..3}")] private readonly Label[] groupInfoLabs = null!;

    private Tabs tabs = null!;
    /// <summary>
    /// How many formations are unlocked, counted from the first tab.
    /// </summary>
    private int openNum;
    /// <summary>
    /// Sorted by the number of tactics a set needs, so that the rows meet the labels in rising
    /// order.
    /// </summary>
    private List<proto_formation_set_info> groupVos = [];
    /// <summary>
    /// Null until the first list has been shown; getFormationList uses that to tell the first
    /// answer from later ones.
    /// </summary>
    private proto_formation_info? nowFormationVo;
    private ItemFormationWinPositionList? nowPositionItem;

    public static FormationWin? Instance => Windows.Find<FormationWin>();

    public Shown Shows => Shown.Bag;

    /// <summary>In the order of their ids, from 1.</summary>
    public List<proto_formation_info> formationVos { get; private set; } = [];

    /// <summary>The fee of a fusion.</summary>
    public int upNeedGameMoney { get; private set; } = 5000;

    /// <summary>
    /// Falls back to 1 while no formation is shown.
    /// </summary>
    private int nowFormationId => nowFormationVo?.id ?? 1;

    /// <summary>The answer to a click on a locked formation. It leads out of the window.</summary>
    public static void OfferMonthCard(WindowBase from) => IncClass.confirmWin(
        IncClass.Inter(Say.AskMonthCardForFormations), "@To the shop", _ =>
    {
        // The choice goes through Common because Open is given no argument.
        Common.autoOpenActivityType = ActivityWin.ForMonthCards;
        from.closeWin();
        Main.Open<ActivityWin>();
    });

    public void requestData(ServerData e)
    {
        // An edit or load answer without a formation does not match its own case and ends in the
        // last one, which hands it to getResult.
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_formation_list reply:
                getFormationList(reply);
                break;
            case recv_edit_formation { formation_info: { } edited }:
                refreshFormationData(edited);
                break;
            case recv_load_formation { formation_info: { } loaded }:
                refreshFormationData(loaded);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs(typeBts, chooseFormation) { MayOpen = MayChoose };
        foreach (var (index, button) in typeBts.Index())
        {
            // Both labels carry the name, since getFormationList shows one or the other. Ids count
            // from 1 and tabs from 0.
            button.Node.Find<Label>("btLab")!.Text = button.Node.Find<Label>("lockLab")!.Text = formation_config.GetObj(index + 1).Name;
        }

        foreach (var tile in positions)
        {
            var drag = tile.Node.Get<DragItem>()!;
            // onDragEndPosition reads the places from the nodes, so a tile has to stay where it is
            // dropped.
            drag.Returns = false;
            // showFormationInfo applies the same limit to stored places, so dragged and loaded
            // ships keep to one area.
            drag.Limit = FormationField.Limit;
            drag.Started = _ => nowPositionItem = tile;
            drag.Ended = _ => onDragEndPosition();
            tile.Node.Get<TouchArea>()!.Click = _ => chooseFormationPosition(tile);
            // Hidden until showFormationInfo has a place to put it.
            tile.Node.Active = false;
        }

        Array.ForEach(groupBts, marker => marker.Click = showGroupInfoBox);
        groupClickBox.Click = IncClass.closeMiniWin;
        BindTactic();
        BindLists();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Only the request goes out here; the window fills when the list arrives.
        Net.send(send_get_formation_list.Id);
    }

    private void getFormationList(recv_get_formation_list reply)
    {
        // Replaces the starting fee of 5000. These four fields must be set before a tab is chosen,
        // because MayChoose and chooseFormation read them.
        upNeedGameMoney = reply.need_formation_fusion;
        formationVos = reply.formation_list;
        openNum = reply.num;
        groupVos = [.. reply.set_list.OrderBy(set => set.num)];
        foreach (var (index, button) in typeBts.Index())
        {
            // With openNum at 2, tabs 0 and 1 show the open label and tabs 2 to 4 the locked one.
            button.Node.Find("btLab")!.Active = index < openNum;
            button.Node.Find("lockLab")!.Active = index >= openNum;
        }

        if (nowFormationVo is null)
        {
            tabs.Choose(0);
        }
        else if (formationVos.Find(formation => formation.id == nowFormationId) is { } same)
        {
            // The new list holds new objects, so the formation on show is looked up again by its
            // id. It is not marked as changed, so a closed fusion stays closed.
            showFormationInfo(same, isChanged: false);
        }

        refreshData();
    }

    /// <summary>The first formation is never locked.</summary>
    private bool MayChoose(int index)
    {
        // Before the list has arrived there is nothing to choose, and the click is refused without
        // a message.
        if (index >= formationVos.Count)
        {
            return false;
        }

        // With openNum at 0 the limit is still 1, so index 0 passes and index 1 does not.
        var isOpen = index < Math.Max(1, openNum);
        if (!isOpen)
        {
            // The check has a visible effect: asking for a locked tab also brings up the offer.
            OfferMonthCard(this);
        }

        return isOpen;
    }

    private void chooseFormation(int index)
    {
        showFormationInfo(formationVos[index]);
        if (!formationVos[index].is_have)
        {
            // A formation the player does not have yet is sent at once with the places just shown.
            // It must be shown first, as the sending reads nowFormationVo and the tiles.
            onDragEndPosition();
        }
    }

    private void showFormationInfo(proto_formation_info formation, bool isChanged = true)
    {
        nowFormationVo = formation;
        // This shortens the formation's own list, keeping positions 0 to 4. The loops here, in
        // refreshRedPoint and in onDragEndPosition index arrays by position and rely on it.
        formation.posi_list.RemoveAll(place => place.position < 0 || place.position >= positions.Length);
        infoLab.Text = formation_config.GetObj(formation.id).Info;
        var set = new TacticSet(formation, groupVos);
        foreach (var place in formation.posi_list)
        {
            var tile = positions[place.position];
            tile._formationId = formation.id;
            tile.Node.Active = true;
            tile.Node.Position = FormationField.Limit(new(place.x, place.y));
            tile.initData(place, this);
        }

        attrInfoBox.Show(formation, set);
        ShowSet(set);
        if (viewBox.Active)
        {
            // An open fusion stays open, and a change opens it as well. upgradeBox is read before
            // the call, which hides it.
            showViewBox(isRefresh: isChanged || upgradeBox.Active);
        }
    }

    /// <summary>The largest set that is reached is yellow, smaller ones are white, the others grey.</summary>
    private void ShowSet(TacticSet set)
    {
        groupBox.Active = set.Leader is not null;
        foreach (var (index, marker) in groupBts.Index())
        {
            // The markers stand for 3, 4 and 5 tactics: a count of 4 lights the first two. Marker
            // and list icon share one picture.
            marker.PictureName = groupIconImgs[index].PictureName = $"Group{index + 1}_{(set.Count >= SmallestSet + index ? 1 : 0)}";
        }

        foreach (var (row, label) in groupVos.Zip(groupInfoLabs))
        {
            // With rows for 3, 4 and 5 tactics and a count of 4, the first is white, the second
            // yellow and the third grey.
            var colour = set.Count == row.num ? ColorType.Yellow : set.Count > row.num ? ColorType.No : ColorType.Muted;
            label.Text = $"{colour}{IncClass.Inter(Say.TacticSetBonus, TacticSet.LineOf(set.Leader).eff_name, $"{row.eff_num}%")}[-]";
        }
    }

    private void showGroupInfoBox(Node go) => groupInfoBox.Active = true;

    /// <summary>Sends all five places, and shows them without waiting for the answer.</summary>
    private void onDragEndPosition()
    {
        if (nowFormationVo is not { } formation)
        {
            return;
        }

        // The index of a tile is its position. The casts cut the fraction off, so 120.7 is sent as
        // 120.
        List<proto_formation_posi_info> places =
            [.. positions.Select((tile, index) =>
            new proto_formation_posi_info { position = (sbyte)index, x = (int)tile.Node.X, y = (int)tile.Node.Y })];
        // The formation takes over the same numbers that are sent; without this the redraw below
        // would move the ships back to their old places.
        formation.posi_list.ForEach(place =>
        {
            place.x = places[place.position].x;
            place.y = places[place.position].y;
        });
        Net.send(new send_edit_formation { id = formation.id, posi_list = places });
        refreshFormationData(formation);
    }

    private void refreshFormationData(proto_formation_info formation)
    {
        // An answer that comes before the first list, or whose id has no slot in it, is dropped.
        if (nowFormationVo is null || formation.id < 1 || formation.id > formationVos.Count)
        {
            return;
        }

        // The list is in the order of the ids, so id 3 lies at index 2.
        formationVos[formation.id - 1] = formation;
        // A late answer for another formation is stored but does not switch the view.
        if (formation.id == nowFormationId)
        {
            showFormationInfo(formation);
        }

        // Runs for hidden formations too, since the copies they use change what is free for a
        // fusion.
        refreshRedPoint();
    }
}
