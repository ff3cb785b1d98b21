/*
 * Draws the rows of an activity's list, one class for each kind of layout. ActivityWin picks the
 * class by its name and calls initData, where the base fills the goods and the subclasses add a
 * progress count, a rank, a picture or a price. Claims and exchanges both end in Take, which sends
 * the activity's id with the entry's id.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An entry of an activity, with what it brings.</summary>
public class ActivityRow : Component
{
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    /// <summary>
    /// Nullable, so a layout may do without this label; initData then skips the text.
    /// </summary>
    [Child("infoLab")] private readonly Label? infoLab = null;

    public virtual void initData(proto_activity_info entry, int activityId, string info)
    {
        infoLab?.Text = info;
        goodsList.Fill(entry.goods_list);
    }

    protected static void Take(proto_activity_info entry, int activityId) =>
        Net.send(new send_activity_data_receive_goods { activity_id = activityId, activity_list_id = entry.id });
}

/// <summary>A reward that is claimed once its count is reached. It is drawn as claimed without waiting for the server.</summary>
public abstract class ActivityClaimRow : ActivityRow
{
    [Child("activityNum")] private readonly Label activityNum = null!;
    [Child("activityPro")] private readonly ProgressBar activityPro = null!;
    [Child("rewardBt")] private readonly Button rewardBt = null!;
    [Child("finishImg")] private readonly Node finishImg = null!;

    public override void initData(proto_activity_info entry, int activityId, string info)
    {
        base.initData(entry, activityId, info);
        activityNum.Text = Figures.OutOf(entry.now_activity_num, entry.need_activity_num);
        activityPro.Value = Ratio.Of(entry.now_activity_num, entry.need_activity_num);
        ShowState(entry.state);
        // ShowState changes the widgets but not entry.state. Hiding the button at once keeps a
        // second click from sending the claim again, and the next fill draws whatever state the
        // server gives.
        rewardBt.Click = _ =>
        {
            ShowState(ActivityState.Done);
            Take(entry, activityId);
        };
    }

    /// <summary>
    /// Ready gives a button that works, Done replaces the button with finishImg, and any other
    /// state leaves the button visible but disabled.
    /// </summary>
    private void ShowState(sbyte state)
    {
        rewardBt.Disabled = state != ActivityState.Ready;
        rewardBt.Node.Active = state != ActivityState.Done;
        finishImg.Active = state == ActivityState.Done;
    }
}

/// <summary>
/// Adds nothing of its own, but its name serves as the layout's name through RowOf, so renaming the
/// class changes the layout that is looked for.
/// </summary>
public sealed class ItemActivityList : ActivityClaimRow;

public sealed class ItemActivityRankList : ActivityRow
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("placeNum")] private readonly Label placeNum = null!;
    [Child("rankNum")] private readonly Label rankNum = null!;

    /// <summary>The server names the places as they are read, such as "1" or "4–10".</summary>
    public override void initData(proto_activity_info entry, int activityId, string info)
    {
        base.initData(entry, activityId, info);
        var places = IncClass.getParameterList(entry.parameter_list).FirstOrDefault("");
        // Reads the leading digits as the first place: "4–10" gives 4 and "1" gives 1. Without
        // leading digits, or without parameters, the parse fails and first is 0.
        _ = int.TryParse(string.Concat(places.TakeWhile(char.IsAsciiDigit)), out var first);
        RankRow.ShowPlace(rankImg, placeNum, first, places);
        rankNum.Text = info;
    }
}

public sealed class ItemActivityRigList : ActivityClaimRow
{
    [Child("rigBigPic")] private readonly Sprite rigBigPic = null!;

    public override void initData(proto_activity_info entry, int activityId, string info)
    {
        base.initData(entry, activityId, info);
        rigBigPic.PictureName = entry.rig_big_pic;
    }
}

public sealed class ItemActivityHeroList : ActivityClaimRow
{
    [Child("heroImg")] private readonly Sprite heroImg = null!;

    public override void initData(proto_activity_info entry, int activityId, string info)
    {
        base.initData(entry, activityId, info);
        // The first hero among the rewards lends its icon; an entry without one gets no picture
        // name.
        heroImg.PictureName = entry.goods_list.Find(goods => goods.goods_sort_id == GoodsSort.Hero) is { } hero
            ? IncClass.getGoodsVo(hero)._icon
            : "";
    }
}

/// <summary>Goods for other goods.</summary>
public sealed class ItemActivityChangeList : ActivityRow
{
    [Child("beforeGoodsList")] private readonly Grid<ItemGoods> beforeGoodsList = null!;
    [Child("changeBt")] private readonly Button changeBt = null!;
    [Child("changeNum")] private readonly Label changeNum = null!;

    public override void initData(proto_activity_info entry, int activityId, string info)
    {
        base.initData(entry, activityId, info);
        // With max_num 5 and now_num 2, left is 3 and the label counts 3 out of 5.
        var (left, costs) = (entry.max_num - entry.now_num, entry.need_list.ConvertAll(Needed));
        beforeGoodsList.Fill(costs);
        changeNum.Text = IncClass.Inter(Say.ExchangesLeft, Figures.OutOf(left, entry.max_num));
        // One cost that is not covered is enough to disable the button. The amounts are compared
        // when the row is filled, not at the click.
        changeBt.Disabled = left < 1 || costs.Exists(goods => goods._nowNum < goods._needNum);
        changeBt.Click = _ => Take(entry, activityId);
    }

    /// <summary>
    /// Puts the price into the goods object itself, so the grid and the check of changeBt work on
    /// the same pair of numbers.
    /// </summary>
    private static Goods Needed(proto_goods_info cost)
    {
        var goods = IncClass.getGoodsVo(cost.goods_sort_id, cost.goods_id);
        goods._needNum = cost.num;
        return goods;
    }
}
