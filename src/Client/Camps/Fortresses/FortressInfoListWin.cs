/*
 * Lists a camp's fortresses under tabs by state, with details of the chosen one. initData has to
 * be called after opening: it creates the poll that asks for the list, and getFortressList relies
 * on that poll. The first reply chooses a tab and a row, while later ones refill the grid under
 * the tab in use. Each reply also sets the time of the next request, by the fortress whose state
 * ends soonest. The times left are counted from toldAt, when the list came.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>All fortresses of a camp, by their state.</summary>
public sealed class FortressInfoListWin : BaseUI, IServerWindow
{
    /// <summary>
    /// The index is the tab, and null stands for the tab with all fortresses. The other four have
    /// to keep the order of fortressSortBts.
    /// </summary>
    private static readonly sbyte?[] StateOfTab =
        [null, FortressState.AtWar, FortressState.Building, FortressState.Ready, FortressState.Destroyed];

    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("fortressSortList/fortressSortAllBt")] private readonly Button fortressSortAllBt = null!;
    [Child("fortressSortList/fortressSortBt{1..4}")] private readonly Button[] fortressSortBts = null!;
    [Child("fortressListBox/fortressGridBox/fortressList")] private readonly Grid<ItemFortressInfoListWinFortressList> fortressList = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/galaxyNameLab")] private readonly Label galaxyNameLab = null!;
    [Child("infoBox/positionNumLab")] private readonly Label positionNumLab = null!;
    [Child("infoBox/goBt")] private readonly Button goBt = null!;
    [Child("infoBox/campIconImg")] private readonly Sprite campIconImg = null!;
    [Child("infoBox/fortressImg")] private readonly Sprite fortressImg = null!;
    [Child("infoBox/fortressNumLab")] private readonly Countdown fortressNumLab = null!;
    [Child("infoBox/fortressBarImg")] private readonly ProgressBar fortressBarImg = null!;
    [Child("infoBox/fortressStateLab")] private readonly Label fortressStateLab = null!;
    [Child("infoBox/battleBox")] private readonly Node battleBox = null!;
    [Child("infoBox/battleBox/campIcon{1..2}")] private readonly Sprite[] campIcons = null!;
    [Child("infoBox/battleBox/campNameLab{1..2}")] private readonly Label[] campNameLabs = null!;

    /// <summary>
    /// Being empty is also how getFortressList knows that no fortresses have been shown yet.
    /// </summary>
    private List<proto_world_camp_fort_info> allFortressVos = [];
    /// <summary>
    /// The now_num of each fortress is the time left at this moment, so the two have to be replaced
    /// together.
    /// </summary>
    private int toldAt;
    private Tabs tabs = null!;
    private Poll poll = null!;

    public static FortressInfoListWin? Instance => Windows.Find<FortressInfoListWin>();

    public void initData(sbyte camp)
    {
        titleLab.Text = world_camp_config.GetObj(camp).Name;
        poll = new Poll(this, () => Net.send(new send_get_world_camp_fort_list { world_camp_id = camp }));
        poll.Now();
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_world_camp_fort_list reply:
                getFortressList(reply.fort_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs([fortressSortAllBt, .. fortressSortBts], _ => showFortressBySort());
        fortressList.Changed = row => showFortressInfo(row.dataVo);
        fortressList.Details = infoBox;
        // OfType drops the null of the first tab, so that button 1 meets the first real state and
        // not the tab for all.
        foreach (var (button, state) in fortressSortBts.Zip(StateOfTab.OfType<sbyte>()))
        {
            // The message is made just to carry the state, so that the tabs bear the same words as
            // the details.
            button.Text = CampTexts.StateOf(new() { state = state });
        }
    }

    private void getFortressList(List<proto_world_camp_fort_info> fortresses)
    {
        // Has to be read before the list is replaced on the next line.
        var isFirst = allFortressVos.Count == 0;
        allFortressVos = fortresses;
        toldAt = Common.userVo.system_time;
        if (isFirst)
        {
            // Choosing the tab fills the grid through showFortressBySort, which also resets it and
            // picks a row. Later replies go straight to Fill, so that they do not undo the
            // player's own choice.
            tabs.Choose(0);
        }
        else
        {
            Fill();
        }

        // Min throws on an empty list, so with no fortresses no further request is planned here.
        if (fortresses.Count > 0)
        {
            // Until the next one goes to war, falls or rises again.
            poll.Cancel();
            // With 40 and 90 left, the next request is set for 41: one past the soonest end, so
            // that the server has already changed the state.
            poll.After(fortresses.Min(fortress => fortress.now_num) + 1);
        }
    }

    /// <summary>
    /// A null state lets every fortress through, otherwise the states have to be equal. The area id
    /// tells the rows apart.
    /// </summary>
    private void Fill() => fortressList.Fill(
        allFortressVos.Where(fortress => StateOfTab[tabs.Index] is not { } state || fortress.state == state),
        (row, fortress) => row.initData(fortress), fortress => fortress.area_id);

    private void showFortressBySort()
    {
        fortressList.Reset();
        Fill();
        // Prefers the fortress in the player's own system. If the tab's state filters it out, home
        // is null and the choice below matches no row.
        var home = fortressList.Rows.LastOrDefault(row => row.dataVo.area_id == Common.userVo.my_area_id);
        fortressList.Choose(row => row == home);
    }

    private void showFortressInfo(proto_world_camp_fort_info fortress)
    {
        galaxyNameLab.Text = map_area_config.GetObj(fortress.area_id).Name;
        fortressStateLab.Text = CampTexts.StateOf(fortress);
        campIconImg.PictureName = $"CampIcon{fortress.world_camp_id}";
        fortressImg.PictureName = CampTexts.PictureOf(fortress);
        // Tick and Write are set before Until starts the count, so that they belong to this
        // fortress and not to the one shown before.
        fortressNumLab.Tick = left => fortressBarImg.Value = Ratio.Of(left, fortress.max_num);
        fortressNumLab.Write = left => Figures.OutOf(left, fortress.max_num);
        // Counts to a fixed end instead of from now_num, because a row may be chosen long after
        // the reply. Told at 1000 with 60 left, the end is 1060, and a row chosen at 1020 shows
        // 40.
        fortressNumLab.Until(toldAt + fortress.now_num);
        // Without an x above 0 there is no place to go to, so the button is hidden and the
        // position left blank.
        goBt.Node.Active = fortress.x > 0;
        positionNumLab.Text = fortress.x > 0 ? $"{fortress.area_id},{CampTexts.CellOf(fortress.x, fortress.y)}" : "";
        goBt.Click = _ => gotoMap(fortress);
        battleBox.Active = fortress is { state: FortressState.AtWar, battle_fort_info: not null };
        // The second side falls back on the fortress itself, so that the loop has two entries even
        // without an opponent. The box is hidden in that case.
        foreach (var (index, side) in new[] { fortress, fortress.battle_fort_info ?? fortress }.Index())
        {
            campIcons[index].PictureName = $"CampIcon{side.world_camp_id}";
            campNameLabs[index].Text = world_camp_config.GetObj(side.world_camp_id).Name;
        }
    }

    private static void gotoMap(proto_world_camp_fort_info fortress) =>
        IncClass.leaveForPlace(fortress.area_id, fortress.x, fortress.y);
}
