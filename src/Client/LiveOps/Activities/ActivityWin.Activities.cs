/*
 * Shows the activities that the server defines. ShowActivity sets up the boxes and the head from
 * the tab's own data as soon as the tab is chosen, and getActivityInfo fills the rows or sale
 * cards when the list arrives. That reply does not name its activity, so kind and id are read from
 * the current tab, which must not change in between. RowOf links the two steps: it decides whether
 * a kind has rows and which layout they use.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tabs of the server's activities: lists, sales and the shop's showcase.</summary>
public sealed partial class ActivityWin
{
    private const string ListBox = "AnchorCenter/activityBox", SaleBox = "AnchorCenter/sellBox", ShopBox = "AnchorCenter/shopBox";
    private const int ShowcaseSize = 6;

    [Child(ListBox)] private readonly Node activityBox = null!;
    [Child($"{ListBox}/topBg")] private readonly Sprite topBg = null!;
    [Child($"{ListBox}/topBg/activityName")] private readonly Label activityName = null!;
    [Child($"{ListBox}/topBg/activityInfo")] private readonly Label activityInfo = null!;
    [Child($"{ListBox}/topBg/activityTime")] private readonly Countdown activityTime = null!;
    [Child($"{ListBox}/myRankNum")] private readonly Label myRankNum = null!;
    [Child($"{ListBox}/activityListBox/activityGridBox")] private readonly ScrollView activityGridBox = null!;
    [Child($"{ListBox}/activityListBox/activityGridBox/activityList")] private readonly Grid<ActivityRow> activityList = null!;
    [Child(SaleBox)] private readonly Node sellBox = null!;
    [Child($"{SaleBox}/pretendBox")] private readonly Node pretendBox = null!;
    [Child($"{SaleBox}/sellListBox/sellGridBox/sellList")] private readonly Grid<ItemActivityWinSellList> sellList = null!;
    [Child(ShopBox)] private readonly Node shopBox = null!;
    [Child($"{ShopBox}/timeLab")] private readonly Label shopTimeLab = null!;
    [Child($"{ShopBox}/goBt")] private readonly Button goBt = null!;
    [Child($"{ShopBox}/showList")] private readonly Grid<ItemActivityWinShowGoodsList> showList = null!;

    /// <summary>
    /// Null means that the kind has no rows: ShowActivity hides the list box unless it is a sale,
    /// and getActivityInfo empties the list. The single kinds are tested before the groups, so they
    /// keep their own layout even if a group would accept them.
    /// </summary>
    private static string? RowOf(int kind) => kind switch
    {
        ActivityKind.Ship => nameof(ItemActivityRigList),
        ActivityKind.Hero => nameof(ItemActivityHeroList),
        ActivityKind.Exchange => nameof(ItemActivityChangeList),
        _ when ActivityKind.IsProgress(kind) => nameof(ItemActivityList),
        _ when ActivityKind.IsRanking(kind) => nameof(ItemActivityRankList),
        _ => null,
    };

    private static void openShopWin(Node go)
    {
        // Open takes no argument, so the wanted section is left in Common.shopType beforehand.
        Common.shopType = PromotionWin.ForCrystals;
        Main.Open<PromotionWin>();
    }

    private void BindActivities()
    {
        goBt.Click = openShopWin;
        activityTime.Write = left => left < 1 ? "-" : IncClass.Inter(Say.ActivityEndsIn, IncClass.secondToDayTime(left));
    }

    /// <summary>
    /// Called when the player clicks a tab, not when the current one is merely loaded again, so a
    /// reload keeps the rows and the scroll position until the reply comes.
    /// </summary>
    private void ClearActivity()
    {
        activityList.Clear();
        activityGridBox.Reset();
        onceList.Reset();
        sellList.Clear();
        myRankNum.Text = "";
    }

    /// <summary>
    /// Fixed tabs pass an empty activity, whose kind is 0 and not their own, so the boxes of the
    /// previous activity are set anew for them too.
    /// </summary>
    private void ShowActivity(proto_activity_type_info activity)
    {
        var kind = activity.active_type_id;
        sellBox.Active = ActivityKind.IsSale(kind);

        // A sale has the same head, and cards in the place of the rows.
        activityBox.Active = sellBox.Active || RowOf(kind) is not null;
        // Must be read before shopBox.Active is overwritten. It is true only when the showcase
        // appears, so choosing the same tab again does not shuffle the wares under the player's
        // eyes.
        var isShopOpened = kind is ActivityKind.Showcase && !shopBox.Active;
        shopBox.Active = kind is ActivityKind.Showcase;
        myRankNum.Node.Active = ActivityKind.IsRanking(kind);
        pretendBox.Active = kind is ActivityKind.MoneySale;
        topBg.PictureName = ActivityKind.IsProgress(kind) && kind != ActivityKind.Draw
            ? "ActivityWinActivityTopBg2"
            : "ActivityWinActivityTopBg1";
        activityName.Text = activity.name;
        activityInfo.Text = IncClass.getParameterList([activity.info])[0];
        activityTime.Until(activity.end_time);
        if (isShopOpened)
        {
            shopTimeLab.Text =
                $"{IncClass.convertLongToDateTimeStr(activity.begin_time)} ~ {IncClass.convertLongToDateTimeStr(activity.end_time)}";
            // Where several rows sell the same goods, only the one that InPassing returns stays,
            // so the showcase does not repeat them. Up to six of the rest are then drawn at
            // random.
            var wares = shop_config.GetList().Where(row => shop_config.InPassing(row.GoodsSortId, row.GoodsId) == row);
            showList.Fill(wares.Shuffle().Take(ShowcaseSize), (cell, row) => cell.initData(row), row => row.Id);
        }
    }

    private void getActivityInfo(recv_get_activity_list reply)
    {
        var kind = _activityTypeId;
        // A kind without a configured text, or a null result, gives an empty description.
        string Describe(proto_activity_info entry) =>
            IncClass.addSystemTip(activity_type_config.Find(kind)?.Des, entry.parameter_list) ?? "";

        myRankNum.Text = reply.my_rank > 0
            ? IncClass.Inter(Say.YourPlaceAndScore, reply.my_rank, Figures.Whole(reply.my_value))
            : IncClass.Inter(Say.NoPlaceYet);
        if (ActivityKind.IsSale(kind))
        {
            // The sort is stable and puts sold-out cards last; the index is taken afterwards, so
            // it is the place on screen. Entries with last_num 0, 3 and 1 are shown as 3, 1, 0
            // with indexes 0, 1, 2.
            sellList.Fill(
                reply.active_list.OrderBy(entry => entry.last_num < 1).Index(),
                (row, entry) =>
                    row.initData(entry.Item, _activityId, Describe(entry.Item), entry.Index, isForMoney: kind is ActivityKind.MoneySale),
                entry => entry.Item.id);
            return;
        }

        if (RowOf(kind) is not { } layout)
        {
            activityList.Clear();
            return;
        }

        // The state of an exchange is worked out from its count, for sorting only. It is never
        // Ready here, so exchanges keep the server's order with the used-up ones at the end.
        sbyte StateOf(proto_activity_info entry) =>
            kind is not ActivityKind.Exchange ? entry.state : entry.now_num >= entry.max_num ? ActivityState.Done : ActivityState.Closed;
        // Claimable entries come first in reverse order, then the unfinished, then the claimed. If
        // entries 1 to 4 are Done, Ready, Ready and Closed, the list reads 3, 2, 4, 1.
        var ready = reply.active_list.Where(entry => StateOf(entry) is ActivityState.Ready).Reverse();
        var others = reply.active_list.Where(entry => StateOf(entry) is not ActivityState.Ready)
            .OrderBy(entry => StateOf(entry) is ActivityState.Done);
        // Set before Fill, which needs the layout of this kind to make its rows.
        activityList.Layout = layout;
        activityList.Fill(ready.Concat(others), (row, entry) => row.initData(entry, _activityId, Describe(entry)), entry => entry.id);
    }
}
