/*
 * Shows each camp's fame on a card, a detail panel for one chosen camp, the shop and the bounties.
 * OnCreate wires the buttons and OnStart asks for the camp list; replies come in through
 * requestData, which hands each to the method that draws it. The camp list is kept in
 * worldCampVos, and a click on a card reads from there instead of asking the server again. The
 * detail panel and its resource tabs share shownCamp, which has to be set before a tab is drawn.
 * Bounties are requested when their box is opened.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The three camps: the player's fame with each, what they offer on the map, their shops and their bounties.</summary>
public sealed partial class WorldCampWin : BaseUI, IServerWindow
{
    /// <summary>
    /// The distance the marker travels from no fame to full fame, on a card and on the detail
    /// panel's bar. MarkerX scales by these, so they have to change along with the bars in the
    /// layout.
    /// </summary>
    private const int CardBarWidth = 214, DetailBarWidth = 700;
    private const double MarkerSeconds = 0.8;

    /// <summary>
    /// Camp ids start at 1 and the array at 0, so box index + 1 is the camp id throughout this
    /// class.
    /// </summary>
    [Child("AnchorCenter/campBox{1..3}")] private readonly Button[] campBoxes = null!;
    [Child("AnchorCenter/shopBt")] private readonly Button shopBt = null!;
    [Child("AnchorCenter/eventBt")] private readonly Button eventBt = null!;
    [Child("AnchorCenter/wantedBt")] private readonly Button wantedBt = null!;
    [Child("AnchorCenter/campInfoBox")] private readonly Node campInfoBox = null!;
    [Child("AnchorCenter/campInfoBox/fortressInfoBox/helpBt")] private readonly Button campHelpBt = null!;
    [Child("AnchorCenter/campInfoBox/campLogoImg")] private readonly Sprite campLogoImg = null!;
    [Child("AnchorCenter/campInfoBox/campNameLab")] private readonly Label campNameLab = null!;
    [Child("AnchorCenter/campInfoBox/fortressInfoBox")] private readonly Node fortressInfoBox = null!;
    [Child("AnchorCenter/campInfoBox/campResBox/btList/bt{5031..5035}")] private readonly Button[] resBts = null!;
    [Child("AnchorCenter/campInfoBox/campResBox/titleNameLab")] private readonly Label titleNameLab = null!;
    [Child("AnchorCenter/campInfoBox/campResBox/infoLab")] private readonly Label resInfoLab = null!;
    [Child("AnchorCenter/campInfoBox/campResBox/resImg")] private readonly Sprite resImg = null!;
    [Child("AnchorCenter/wantedListBox")] private readonly Node wantedListBox = null!;
    [Child("AnchorCenter/wantedListBox/helpBt")] private readonly Button wantedHelpBt = null!;
    [Child("AnchorCenter/wantedListBox/wantedBox{1..3}")] private readonly BountyCard[] wantedBoxes = null!;

    /// <summary>
    /// Empty until the first reply, and until then a click on a camp card does nothing.
    /// </summary>
    private List<proto_world_camp_info> worldCampVos = [];
    private Tabs resTabs = null!;
    private int shownCamp = 1;

    public static WorldCampWin? Instance => Windows.Find<WorldCampWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_world_camp_info_list reply:
                getCampInfo(reply);
                break;
            case recv_world_camp_shop_list reply:
                getShopList(reply);
                break;
            case recv_buy_world_shop reply:
                buyItemBack(reply);
                break;
            case recv_get_world_camp_user_reward reply:
                offerReward(reply.user_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <param name="campId">0 for who has chosen none.</param>
    public void MarkOwnCamp(int campId)
    {
        // With campId 0 no index + 1 matches, so the loop clears the mark from all three cards.
        foreach (var (index, box) in campBoxes.Index())
        {
            var isOwn = index + 1 == campId;
            box.PictureName = isOwn ? "CardChosen" : "Card";
            box.Node.Find("ownBox")!.Active = isOwn;
        }

        // Shop tabs count from 0: camp 2 chooses tab 1. The check keeps a player without a camp
        // from asking for tab -1.
        if (campId > 0)
        {
            shopTabs.Choose(campId - 1);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var (index, box) in campBoxes.Index())
        {
            box.Node.Find<Label>("nameLab")!.Text = world_camp_config.GetObj((sbyte)(index + 1)).Name;
            // The loop variable is new in each pass, so each handler keeps its own camp id.
            box.Click = _ => clickChooseCamp(index + 1);
        }

        resTabs = new Tabs(resBts, showResInfo);
        campHelpBt.Click = _ => IncClass.showHelpWin(Name, campInfoBox.Name);
        wantedHelpBt.Click = showHelpWin;
        eventBt.Click = _ =>
        {
            closeWin();
            IncClass.gotoTask(TaskSort.ClaimTask, TaskType.Event, 0);
        };
        wantedBt.Click = _ => showWantedListBox();
        shopBt.Click = _ => showShopBox();
        CreateShop();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_world_camp_info_list.Id);
        // The flag asks for one opening straight into the shop. It is cleared before the shop is
        // shown, so that the next opening of the window starts as usual.
        if (Common.autoOpenWorldCampType == 1)
        {
            Common.autoOpenWorldCampType = 0;
            showShopBox();
        }
    }

    /// <summary>
    /// Clamping keeps the marker on the bar when fame is below 0 or above Fame.Most. The
    /// multiplication has to come before the integer division, or anything less than full fame
    /// would give 0. Exactly half of Fame.Most gives 107 on a card and 350 on the detail bar.
    /// </summary>
    private static int MarkerX(proto_world_camp_info camp, int width) => Math.Clamp(camp.good_num, 0, Fame.Most) * width / Fame.Most;

    private static world_camp_status_config? StatusOf(proto_world_camp_info camp) =>
        world_camp_status_config.Of(camp.world_camp_id, camp.good_num);

    private void getCampInfo(recv_get_world_camp_info_list reply)
    {
        worldCampVos = reply.world_camp_list;
        foreach (var camp in worldCampVos)
        {
            // A camp without a status row, or with an id that has no card, is skipped and the
            // others are still drawn. ElementAtOrDefault also gives null for index -1, which is
            // what id 0 leads to.
            if (StatusOf(camp) is { } status && campBoxes.ElementAtOrDefault(camp.world_camp_id - 1)?.Node is { } box)
            {
                var marker = box.Find("fameBarImg/buoyImg")!;
                // Just X changes, and the marker takes as long as the bar below, so that the two
                // arrive together.
                marker.MoveTo(marker.Position with { X = MarkerX(camp, CardBarWidth) }, MarkerSeconds);
                box.Find<ProgressBar>("famePro")!.RunTo(Ratio.Of(camp.good_num, Fame.Most), MarkerSeconds);
                box.Find<Label>("fameLab")!.Text = status.Name;
                box.Find<Label>("fameNumLab")!.Text = IncClass.Inter(Say.Fame, Figures.OutOf(camp.good_num, Fame.Most));
            }
        }
    }

    private void clickChooseCamp(int campId)
    {
        // No entry for the camp means no reply has brought it yet; the panel then stays as it was.
        if (worldCampVos.Find(camp => camp.world_camp_id == campId) is not { } camp)
        {
            return;
        }

        // Has to come before resTabs.Choose at the end, since showResInfo builds its picture names
        // from it.
        shownCamp = campId;
        campInfoBox.Active = true;
        campLogoImg.PictureName = $"CampLogo{campId}";
        campNameLab.Text = world_camp_config.GetObj(camp.world_camp_id).Name;
        var marker = fortressInfoBox.Find("fameBarImg/buoyImg")!;
        // Set at once, not moved as on the cards, because the panel may have shown another camp a
        // moment ago.
        marker.Position = marker.Position with { X = MarkerX(camp, DetailBarWidth) };
        marker.Find<Label>("numLab")!.Text = Figures.Whole(camp.good_num);
        fortressInfoBox.Find<ProgressBar>("famePro")!.Value = Ratio.Of(camp.good_num, Fame.Most);
        var status = StatusOf(camp);
        fortressInfoBox.Find<Label>("fameLab")!.Text = IncClass.Inter(Say.Fame, status?.Name ?? "");
        fortressInfoBox.Find<Label>("infoLab")!.Text = status?.Info ?? "";
        // Looks up the status for one point more than the camp's fame, to name the next goal and
        // the fame it starts at. With no such row the line stays blank.
        fortressInfoBox.Find<Label>("nextLab")!.Text =
            world_camp_status_config.NeededFor(camp.world_camp_id, camp.good_num + 1) is { } next
                ? IncClass.Inter(Say.NameAndValue, next.Name, Figures.Whole(next.MinNum))
                : "";
        // Keeps the tab the player was on, but goes through Choose so that its text and picture
        // are drawn for the new camp.
        resTabs.Choose(resTabs.Index);
    }

    private void showResInfo(int tab)
    {
        // In the order of the five resource buttons. The first two depend on the camp: for camp 2,
        // tab 1 shows CampMoney2.
        string[] pictures =
            [$"Camp_Fortress_{shownCamp}", $"CampMoney{shownCamp}", "Item_Rook", "Mine_Metal_2", "Symbol_Skull_6"];
        titleNameLab.Text = IncClass.Inter(Say.AboutMapObject, resBts[tab].Text);
        // The text's key is built from the tab number, so the texts have to keep the order of the
        // buttons.
        resInfoLab.Text = IncClass.Inter(Say.AboutFortresses + tab);
        resImg.PictureName = pictures[tab];
    }

    private void showWantedListBox()
    {
        wantedListBox.Active = true;
        // Draws the cards without bounties first, so that none from an earlier opening are on view
        // while the reply is awaited.
        offerReward([]);
        Net.send(send_get_world_camp_user_reward.Id);
    }

    private void offerReward(List<proto_world_camp_user_info> bounties)
    {
        foreach (var (index, card) in wantedBoxes.Index())
        {
            // Bounties are matched by camp id, not by their place in the list. A camp missing from
            // the list still has its card drawn, with nothing found for it; of two entries for one
            // camp the first counts.
            card.initData((sbyte)(index + 1), bounties.Find(bounty => bounty.world_camp_id == index + 1));
        }
    }
}
