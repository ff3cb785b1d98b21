/*
 * Runs the shop window with its four tabs of paid packs. Choosing a tab calls clickChooseType,
 * which stops the old work and sends that tab's request; requestData accepts the reply if the tab
 * still fits and passes the packs to Fill. Fill starts loadSale, which picks a layout through
 * CardOf and builds the cards. The timed packs also set a poll that asks again when they change.
 * _moveY decides whether a list is built gradually or at once at its old position.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The shop of paid packs: ships, captains, offers for a while, and crystals.</summary>
public sealed class PromotionWin : BaseUI, IServerWindow, IRefreshable
{
    /// <summary>What <see cref="Common.shopType"/> may ask for.</summary>
    public const int ForCrystals = 1, ForOffers = 2;

    /// <summary>
    /// These are positions in the button array given to Tabs in OnCreate, so the two must keep the
    /// same order.
    /// </summary>
    private const int ShipTab = 0, HeroTab = 1, PackTab = 2, CrystalTab = 3;
    private const string Card = "ItemPromotionWinPromotionBox";

    /// <summary>By a timed pack's type, from 1.</summary>
    private static readonly string[] TimedCards = [$"{Card}4_5", $"{Card}4_1", $"{Card}4_4", $"{Card}4_3", $"{Card}4_2", $"{Card}4_6"];

    [Child("AnchorCenter/typeList")] private readonly Grid typeList = null!;
    [Child("AnchorCenter/typeList/shipTypeBt")] private readonly Button shipTypeBt = null!;
    [Child("AnchorCenter/typeList/heroTypeBt")] private readonly Button heroTypeBt = null!;
    [Child("AnchorCenter/typeList/packTypeBt")] private readonly Button packTypeBt = null!;
    [Child("AnchorCenter/typeList/crystalTypeBt")] private readonly Button crystalTypeBt = null!;
    [Child("AnchorCenter/giftListBox")] private readonly Node giftListBox = null!;
    [Child("AnchorCenter/giftListBox/giftGridBox")] private readonly ScrollView giftGridBox = null!;
    [Child("AnchorCenter/giftListBox/giftGridBox/giftList")] private readonly Grid giftList = null!;
    [Child("AnchorCenter/tipsBox/arrowImg")] private readonly Node arrowImg = null!;
    [Child("AnchorCenter/freeBt")] private readonly Button freeBt = null!;
    [Child("AnchorCenter/freeBt/redPoint")] private readonly Node freePoint = null!;
    [Child("AnchorCenter/moneyBox/moneyNumLab")] private readonly Label moneyNumLab = null!;
    [Child("AnchorCenter/videoBox")] private readonly Node videoBox = null!;
    [Child("AnchorCenter/videoBox/titleLab")] private readonly Label videoTitleLab = null!;
    [Child("AnchorCenter/videoBox/videoPlayer")] private readonly ShipVideo videoPlayer = null!;

    private Tabs tabs = null!;
    private Poll restock = null!;

    /// <summary>Where the list stood when the last order went out.</summary>
    private float? _moveY;

    public Shown Shows => Shown.Values;

    /// <summary>When the timed packs change, by the server's clock.</summary>
    public int RestockTime { get; private set; }

    public void refreshData() => moneyNumLab.Text = Figures.Whole(Common.userVo.money);

    public void recordMoveY() => _moveY = giftGridBox.Node.Y;

    public void showVideoBox(ItemPromotionWinPromotionBox1 card)
    {
        videoBox.Active = true;
        videoTitleLab.Text = card.Ship._name;
        videoPlayer.Play(rig_sort_config.GetObj(card.Ship._rigSortId).VideoName);
    }

    /// <summary>A list for a tab that has been left is dropped.</summary>
    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            // Ships and captains come in one reply, so it is good for both tabs. A reply that
            // fails its tab test falls to the last case.
            case recv_get_gift_list reply when tabs.Index is ShipTab or HeroTab:
                getRigHeroGiftList(reply.pay_list);
                break;
            case recv_get_pay_game_gift_list reply when tabs.Index is PackTab:
                getRandomGiftList(reply);
                break;
            case recv_get_pay_list reply when tabs.Index is CrystalTab:
                Fill(reply.pay_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs([shipTypeBt, heroTypeBt, packTypeBt, crystalTypeBt], clickChooseType);
        restock = new Poll(this, () => Net.send(send_get_pay_game_gift_list.Id));
        freeBt.Click = getReward;
    }

    protected override void OnStart()
    {
        base.OnStart();
        tabs.Choose(Common.shopType switch { ForCrystals => CrystalTab, ForOffers => PackTab, _ => ShipTab });
        // The wish is used up here; otherwise the next opening would jump to the same tab again.
        Common.shopType = 0;
        refreshData();
    }

    protected override void OnFrame()
    {
        // What is free is the one thing to press here; no price is better than the others.
        freeBt.Kind = freePoint.Active ? ButtonKind.Main : ButtonKind.Normal;
        var cards = giftList.Node.Children;
        // Looked at in each frame, since cards are added over time and the list scrolls. The arrow
        // shows while the last card lies below it, and not for a list of one card or none.
        arrowImg.Active = cards.Count > 1 && cards[^1].WorldPosition.Y < arrowImg.WorldPosition.Y;
    }

    private static bool Holds(proto_pay_info pack, sbyte sort) =>
        pack.goods_info?.goods_list.Exists(goods => goods.goods_sort_id == sort) is true;

    private static bool IsShipPack(proto_pay_info pack) => Holds(pack, GoodsSort.Rig);

    /// <summary>
    /// A pack with both a ship and a captain counts as a ship pack, so it appears on one tab and
    /// not on two.
    /// </summary>
    private static bool IsHeroPack(proto_pay_info pack) => !IsShipPack(pack) && Holds(pack, GoodsSort.Hero);

    /// <summary>
    /// Null means that the pack has no card and loadSale leaves it out: a lasting pack with neither
    /// ship nor captain, a timed type outside 1 to 6, or another state.
    /// </summary>
    private static string? CardOf(proto_pay_info pack) => pack.state switch
    {
        PackState.TopUp => $"{Card}3",
        PackState.Timed => TimedCards.ElementAtOrDefault(pack.gift_type - 1),
        PackState.Lasting when IsShipPack(pack) => $"{Card}1",
        PackState.Lasting when IsHeroPack(pack) => $"{Card}2",
        _ => null,
    };

    private void clickChooseType(int tab)
    {
        _moveY = null;
        // Stops a list still being built for the old tab, which would go on adding cards under the
        // new one. Cancelling the restock keeps its timer from asking for timed packs while
        // another tab is open.
        StopRoutines();
        restock.Cancel();
        giftGridBox.Reset();
        if (tab is PackTab)
        {
            restock.Now();
        }
        else
        {
            Net.send(tab is CrystalTab ? send_get_pay_list.Id : send_get_gift_list.Id);
        }
    }

    private void getRigHeroGiftList(List<proto_pay_info> packs)
    {
        var (ships, heroes) = (packs.FindAll(IsShipPack), packs.FindAll(IsHeroPack));
        shipTypeBt.Node.Active = ships.Count > 0;
        heroTypeBt.Node.Active = heroes.Count > 0;
        typeList.Relay();
        // The chosen tab's button may just have been hidden for want of packs. With no ships and
        // three captain packs on the ship tab, the captain tab is chosen instead, which sends the
        // request again and fills the list from that reply. With neither kind the timed packs
        // open.
        if (tabs.Chosen.Node.Active)
        {
            Fill(tabs.Index is ShipTab ? ships : heroes);
        }
        else
        {
            tabs.Choose(ships.Count > 0 ? ShipTab : heroes.Count > 0 ? HeroTab : PackTab);
        }
    }

    private void getRandomGiftList(recv_get_pay_game_gift_list reply)
    {
        RestockTime = Common.userVo.system_time + reply.last_time;
        // False sorts before true, so bought packs go to the end; the sort is stable and otherwise
        // keeps the server's order.
        Fill([.. reply.pay_list.OrderBy(pack => pack.isbuy)]);
        // Clears the earlier timer before the new one is set for the moment the packs change,
        // last_time seconds from now.
        restock.Cancel();
        restock.After(reply.last_time);
    }

    private void Fill(List<proto_pay_info> packs)
    {
        // Two builders at once would mix their cards in one list. This stops the window's other
        // routines as well, so one added here would be cut off by each new list.
        StopRoutines();
        Run(loadSale(packs));
    }

    /// <summary>A card a frame, so that no frame is long; after a purchase all at once, so that the list does not jump.</summary>
    private IEnumerator<Wait> loadSale(List<proto_pay_info> packs)
    {
        giftListBox.Active = true;
        giftList.Node.Clear();
        giftList.Columns = tabs.Index is ShipTab or HeroTab ? 2 : 3;
        foreach (var pack in packs)
        {
            if (CardOf(pack) is { } name)
            {
                // The layout must exist and carry a PromotionCard; a name from CardOf without one
                // fails here.
                var card = Stage.Layouts.Create(name, giftList.Node)!.Get<PromotionCard>()!;
                card.initData(pack);
                giftList.Relay();
            }

            // Also waits after a pack that was skipped. With a recorded position there is no wait,
            // so the whole list is built in one frame.
            if (_moveY is null)
            {
                yield return Wait.Frame;
            }
        }

        giftGridBox.Node.Y = _moveY ?? giftGridBox.Node.Y;
        // The new list may be shorter than the one the position was taken from, so the position is
        // brought back within bounds.
        giftGridBox.KeepWithin();
    }

    private void getReward(Node go)
    {
        // The red point is itself the record of whether a gift is free. It goes out before the
        // request is sent, so a second click gets the tip about tomorrow and not a second request.
        if (freePoint.Active)
        {
            freePoint.Active = false;
            Net.send(send_receive_gift_goods.Id);
        }
        else
        {
            IncClass.tipTextWin(Say.NextFreeGiftTomorrow, TipKind.News);
        }
    }
}
