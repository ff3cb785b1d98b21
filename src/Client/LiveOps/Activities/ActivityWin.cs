/*
 * Holds the tabs and decides what is loaded for the chosen one. OnStart adds the fixed tabs,
 * chooses one and asks for the server's activities, which getActivityWinList turns into further
 * tabs. Every choice goes through doChoose, which shows the tab's box and sends its request;
 * requestData passes the reply to the method that draws it and then calls setLoading. Until that
 * call, or until a timer makes it, _isLoading blocks clicks on the tabs, because the drawing code
 * takes kind and id from nowBt.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Gifts that are always there and the server's activities, each behind a tab.</summary>
public sealed partial class ActivityWin : BaseUI, IServerWindow, IRefreshable, IServerClock
{
    /// <summary>What <see cref="Common.autoOpenActivityType"/> may ask for.</summary>
    public const int ForMonthCards = 1, ForPowerGift = 2;

    private const string TabList = "AnchorCenter/activityBtBox/activityBtGridBox/activityBtList";
    /// <summary>
    /// Seconds after which the tabs can be clicked again even if no answer has come.
    /// </summary>
    private const double LongestLoading = 3;

    /// <summary>
    /// Fixed and server tabs together; a null dataVo tells the fixed ones apart.
    /// </summary>
    private readonly List<ItemActivityBt> tabs = [];

    [Child(TabList)] private readonly Grid activityBtList = null!;
    [Child($"{TabList}/eventsHead")] private readonly Node eventsHead = null!;
    [Child("AnchorCenter/moneyBox/moneyNumLab")] private readonly Label moneyNumLab = null!;

    private ItemActivityBt? nowBt;
    private bool _isLoading;

    public Shown Shows => Shown.Values;

    /// <summary>
    /// 0 for the fixed tabs, and before any tab is chosen.
    /// </summary>
    private int _activityId => nowBt?._id ?? 0;

    private int _activityTypeId => nowBt?._activityTypeId ?? 0;

    /// <summary>Rankings stay as they were when their tab was chosen: while a list is on its way, no other tab can be.</summary>
    public void refreshData() => moneyNumLab.Text = Figures.Whole(Common.userVo.money);

    public void showServerTime(string time) => nowTimeLab.Text = IncClass.Inter(Say.ServerTime, time);

    public void requestData(ServerData e)
    {
        // Cases that break have brought the content of a tab and end the loading. Those that
        // return, among them the tab list, purchase results and errors, leave the tabs locked
        // until the content or the timer comes.
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_activity_type_list reply:
                getActivityWinList(reply.activity_list);
                return;
            case recv_re_lv_goods reply:
                IncClass.getBackResult(reply.result);
                // The answer to a claim does not bring the next reward, so it is asked for anew,
                // whether or not the claim succeeded.
                Net.send(send_get_lv_info.Id);
                return;
            case recv_buy_shop_once reply:
                buyOnceGiftBack(reply);
                return;
            case recv_get_activity_list reply:
                getActivityInfo(reply);
                break;
            case recv_rec_lib_get_activity_rec_info reply:
                getSignInfo(reply);
                break;
            case recv_get_lv_info reply:
                getLevelUpRewardInfo(reply.goods_list);
                break;
            case recv_get_shop_once_list reply:
                getOnceGift(reply);
                break;
            // Matches only a list with at least one gift and uses the first; an empty list goes to
            // the last case.
            case recv_get_user_day_gift { day_gift_list: [var gift, ..] }:
                getDailyGift(gift);
                break;
            case recv_get_month_list reply:
                getMedalInfo(reply.pay_list);
                break;
            case var other:
                IncClass.getResult(other);
                return;
        }

        setLoading();
    }

    protected override void OnStart()
    {
        // Both binders run before doChoose, which starts the countdown through ShowActivity and so
        // needs its Write function in place.
        BindGifts();
        BindActivities();
        var sign = AddFixedTab("ItemActivityWinSignBt", ActivityKind.SignIn, isShown: true);
        var month = AddFixedTab("ItemActivityWinMonthBt", ActivityKind.MonthCards, isShown: true);
        var power = AddFixedTab("ItemActivityWinLevelBt", ActivityKind.PowerGift, Common.userVo.power_gift > 0);
        AddFixedTab("ItemActivityWinOnceBt", ActivityKind.OnceGifts, IncClass.tipUnlockFun(FunId.isOpenOnceGift));
        AddFixedTab("ItemActivityWinDailyBt", ActivityKind.DailyGift, IncClass.tipUnlockFun(FunId.isOpenDailyGift));
        activityBtList.Relay();
        // A request for the power gift counts only while its tab is shown; otherwise the window
        // opens on the sign-in. The wish is then reset, so it holds for one opening.
        doChoose(Common.autoOpenActivityType switch { ForMonthCards => month, ForPowerGift when power.Node.Active => power, _ => sign });
        Common.autoOpenActivityType = 0;
        Net.send(send_get_activity_type_list.Id);
        refreshData();
        base.OnStart();
    }

    /// <summary>
    /// The node is already in the layout and must bear this name. No initData is called, so dataVo
    /// stays null and the kind is set by hand.
    /// </summary>
    private ItemActivityBt AddFixedTab(string name, int kind, bool isShown)
    {
        var tab = AddTab(activityBtList.Node.Find(name)!.GetOrAdd<ItemActivityBt>());
        tab._activityTypeId = kind;
        tab.Node.Active = isShown;
        return tab;
    }

    private ItemActivityBt AddTab(ItemActivityBt tab)
    {
        tabs.Add(tab);
        tab.Node.Get<Button>()!.Click = _ => clickChoose(tab);
        return tab;
    }

    private void getActivityWinList(List<proto_activity_type_info> activities)
    {
        foreach (var activity in activities)
        {
            // Looks for the tab by id, so a repeated list updates tabs instead of doubling them. A
            // fixed tab has no dataVo and thus never matches.
            var tab = tabs.FindLast(tab => tab.dataVo?.id == activity.id)
                ?? AddTab(Stage.Layouts.Create<ItemActivityBt>(activityBtList.Node));
            tab.initData(activity);
        }

        eventsHead.Active = tabs.Exists(tab => tab.dataVo is not null);
        activityBtList.Relay();
        // Loads the current tab again to go with the new list, unless its request is still on the
        // way and would be sent twice.
        if (nowBt is not null && !_isLoading)
        {
            doChoose(nowBt);
        }
    }

    /// <summary>The list of an activity does not say whose it is, so no other may be chosen while it is on its way.</summary>
    private void clickChoose(ItemActivityBt tab)
    {
        if (!_isLoading)
        {
            ClearActivity();
            doChoose(tab);
        }
    }

    private void doChoose(ItemActivityBt tab)
    {
        // Set before anything is shown or sent, since the handlers of the reply read the tab from
        // here.
        nowBt = tab;
        _isLoading = true;
        Later(LongestLoading, setLoading);
        tabs.ForEach(one => one.choose(one == tab));
        var kind = tab._activityTypeId;
        signBox.Active = kind is ActivityKind.SignIn;
        levelBox.Active = kind is ActivityKind.PowerGift;
        onceBox.Active = kind is ActivityKind.OnceGifts;
        dailyGiftBox.Active = kind is ActivityKind.DailyGift;
        monthBox.Active = kind is ActivityKind.MonthCards;
        ShowActivity(tab.dataVo ?? new());
        // The sign of the kind tells the two families apart: positive kinds are activities of the
        // server, asked for by id, and negative ones are fixed tabs, each with its own request.
        // Kind 0 sends nothing.
        if (kind > 0)
        {
            Net.send(new send_get_activity_list { activity_id = tab._id });
        }
        else if (kind < 0)
        {
            Net.send(kind switch
            {
                ActivityKind.SignIn => send_rec_lib_get_activity_rec_info.Id,
                ActivityKind.PowerGift => send_get_lv_info.Id,
                ActivityKind.OnceGifts => send_get_shop_once_list.Id,
                ActivityKind.DailyGift => send_get_user_day_gift.Id,
                _ => send_get_month_list.Id,
            });
        }
    }

    /// <summary>
    /// Runs on a reply or from the timer. Cancelling matters in the first case: a timer left over
    /// from this tab would unlock the next one too early.
    /// </summary>
    private void setLoading()
    {
        _isLoading = false;
        Cancel(setLoading);
    }
}
