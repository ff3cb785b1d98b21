/*
 * Runs the expedition window from the server's state: OnStart asks for it, requestData sorts the
 * answers, and getMarchInfo stores the state and redraws the towns, the road and the great box.
 * The fields set there also steer the town clicks and the enemy box. Starting over and claiming
 * the great box are only requested here; what is shown changes when an answer comes.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The expedition: twelve towns to free one after the other, a box behind each, and a great one at the end.</summary>
public sealed partial class MarchWin : BattleModeWin, IServerWindow
{
    [Child("battleNum")] private readonly Label battleNum = null!;
    [Child("refreshBt")] private readonly Button refreshBt = null!;
    [Child("townNumTip")] private readonly Label townNumTip = null!;
    [Child("roadPro")] private readonly ProgressBar roadPro = null!;
    [Child("bigBoxBt")] private readonly Button bigBoxBt = null!;
    [Child("bigBoxBt/effImg")] private readonly Node effImg = null!;
    [Child("bigGiftBox")] private readonly Node bigGiftBox = null!;
    [Child("bigGiftBox/clickBox")] private readonly TouchArea besideGiftBox = null!;
    [Child("bigGiftBox/pickBt")] private readonly Button pickBt = null!;
    [Child("bigGiftBox/tipLab")] private readonly Label giftTipLab = null!;
    [Child("bigGiftBox/giftList")] private readonly Grid<ItemGoods> giftList = null!;

    private int refreshNum;
    /// <summary>
    /// Starts at the full number so that the great box can't be claimed before the first state has
    /// arrived.
    /// </summary>
    private int townsToGo = Towns;
    private long battleId;
    private bool isReceive;
    private List<proto_goods_info> rewardGoodsList = [];

    public static MarchWin? Instance => Windows.Find<MarchWin>();

    private bool isAllowGetBigBox => townsToGo <= 0;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_expedition_info state:
                getMarchInfo(state);
                break;
            case recv_expedtiion_receive_goods_box reply:
                getPassGift(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        BindEnemyBox();
        refreshBt.Click = _ => refreshMarch();
        bigBoxBt.Click = _ => showRewardBigBox();
        pickBt.Click = _ => getReward();
        besideGiftBox.Click = IncClass.closeMiniWin;
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Needs only the places of the towns and boxes, not their records, so it can run before
        // the state is there.
        LayRoad();
        Net.send(send_get_expedition_info.Id);
    }

    private void getMarchInfo(recv_get_expedition_info state)
    {
        refreshNum = state.ref_num;
        // Must be set before ShowTowns, which passes on to each town whether a battle is under
        // way.
        battleId = state.battle_id;
        isReceive = state.is_big_box;
        rewardGoodsList = state.goods_list;
        battleNum.Text = $"{refreshNum}";
        ShowTowns(state.user_list);
        // Comes after ShowTowns, as it lights each leg by what the towns' new records say.
        ShowLines();
        // A town counts once it is passed, even if its own box is still unclaimed. With 12 in
        // total and 5 passed, 7 are to go and the bar gets the ratio of 5 to 12.
        var passed = towns.Count(town => town.isPass);
        townsToGo = state.total_num - passed;
        roadPro.Value = Ratio.Of(passed, state.total_num);
        ShowBigBox();
    }

    private void ShowBigBox()
    {
        // Only a claimed box is closed to clicks; before that it opens even with towns to go, so
        // that the player can see the rewards.
        bigBoxBt.Disabled = isReceive;
        effImg.Active = isAllowGetBigBox && !isReceive;
        townNumTip.Text = isReceive ? IncClass.Inter(Say.Claimed)
            : isAllowGetBigBox ? IncClass.Inter(Say.Claim)
            : IncClass.Inter(Say.TownsToGo, townsToGo);
    }

    private void refreshMarch()
    {
        // Goes by the number in the last state received; nothing here counts it down.
        if (refreshNum < 1)
        {
            IncClass.tipTextWin(Say.NoRefreshLeft);
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskRestartExpedition), Deed.Loss("@Start over"), doRefreshMarch);
        }
    }

    private static void doRefreshMarch(object? _) => Net.send(send_update_expedition.Id);

    private void showRewardBigBox()
    {
        bigGiftBox.Active = true;
        pickBt.Disabled = !isAllowGetBigBox;
        giftTipLab.Node.Active = !isAllowGetBigBox;
        // The label shows only while towns are left, so the text copied is then the number to go,
        // or the word for claimed.
        giftTipLab.Text = townNumTip.Text;
        giftList.Fill(rewardGoodsList, ShowReward);
    }

    private static void ShowReward(ItemGoods cell, proto_goods_info goods)
    {
        cell.initData(goods);
        cell.showTheNum();
    }

    private void getReward()
    {
        // Hides the rewards at once but leaves isReceive alone. If the claim is refused, the great
        // box stays open to clicks and can be tried again.
        bigGiftBox.Active = false;
        Net.send(send_expedtiion_receive_goods_box.Id);
    }

    private void getPassGift(recv_expedtiion_receive_goods_box reply)
    {
        // Only an accepted result marks the box as taken, which disables its button and turns off
        // the effect.
        if (IncClass.getBackResult(reply.result))
        {
            isReceive = true;
            ShowBigBox();
        }
    }
}
