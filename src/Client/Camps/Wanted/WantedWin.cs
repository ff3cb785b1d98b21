/*
 * Shows the player's wanted points, sells pardons, sends the player into exile and lists the
 * wanted or the exiled. On start it polls for the price and the pardons and chooses the first tab;
 * the replies come back through requestData. What depends on the player's values is gathered in
 * refreshData, which runs on start and after each reply with the wanted info. A bought pardon asks
 * for both the info and the list again, as the points appear in both.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's wanted points and the two ways to lose them, beside the lists of the wanted and the exiled.</summary>
public sealed class WantedWin : BaseUI, IServerWindow, IRefreshable
{
    private const int FullBar = 100, ExileTab = 1;

    /// <summary>So many rows leave room for a picture below them.</summary>
    private const int ShortList = 2;

    [Child("wantedBt")] private readonly Button wantedBt = null!;
    [Child("exileBt")] private readonly Button exileBt = null!;
    [Child("sceneImg")] private readonly Node sceneImg = null!;
    [Child("wantedListBox/wantedListGridBox/wantedList")] private readonly Grid<ItemWantedWinWantedList> wantedList = null!;
    [Child("myWantedBox/myWantedNumLab")] private readonly Label myWantedNumLab = null!;
    [Child("myWantedBox/barImg")] private readonly ProgressBar barImg = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("priceNumLab")] private readonly Price priceNumLab = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;
    [Child("goExileBt")] private readonly Button goExileBt = null!;
    [Child("exileTimeLab")] private readonly Countdown exileTimeLab = null!;

    /// <summary>
    /// Null until the first reply, and for that time refreshData keeps buyBt disabled.
    /// </summary>
    private recv_get_wanted_info? wantedInfoVo;
    private Tabs tabs = null!;
    private Poll poll = null!;

    public static WantedWin? Instance => Windows.Find<WantedWin>();

    public Shown Shows => Shown.Values;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_wanted_info reply:
                getWantedInfo(reply);
                break;
            case recv_del_wanted_num reply:
                rdsWantedBack(reply);
                break;
            case recv_get_wanted_user_list reply:
                wantedList.Fill(reply.user_list, (row, user) => row.initData(user), user => user.user_id);
                // The picture shows with one or two rows; it is hidden for an empty list and from
                // three rows on.
                sceneImg.Active = reply.user_list.Count is > 0 and <= ShortList;
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public void refreshData()
    {
        var points = Common.userVo.wanted_num;
        // The way into exile is hidden in the area for new players and for those already in exile.
        goExileBt.Node.Active = map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort is not (AreaSort.NewGuide or AreaSort.Exile);
        // Buying needs at least one point and a pardon left: with now_num 3 and max_num 3 the
        // button is disabled.
        buyBt.Disabled = points < 1 || wantedInfoVo?.counter_info is not { } pardons || pardons.now_num >= pardons.max_num;
        myWantedNumLab.Text = Figures.Whole(points);
        IncClass.setWantedColor(myWantedNumLab, points);
        barImg.RunTo(Ratio.Of(points, FullBar), 0.5);
        // Until takes a point in time, so the seconds left are added to the server's clock.
        // Without a SysWin the pattern fails and the countdown gets 0.
        exileTimeLab.Until(SysWin.Instance?.ExileLeft is > 0 and var left ? Common.userVo.system_time + left : 0);
        // Filling each row with its own entry lets the player's row pick up the current points
        // without a new request.
        foreach (var row in wantedList.Rows)
        {
            row.initData(row.dataVo);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        poll = new Poll(this, () => Net.send(send_get_wanted_info.Id));
        // The rows are cleared before the request, so those of the other tab do not stand under
        // the new one while the reply is on its way.
        tabs = new Tabs([wantedBt, exileBt], _ =>
        {
            wantedList.Reset();
            AskForList();
        });
        buyBt.Click = _ => rdsWanted();
        goExileBt.Click = _ => goExile();
        exileTimeLab.Write = seconds => IncClass.Inter(Say.ExileEndsIn, IncClass.secondToTime(seconds));
    }

    protected override void OnStart()
    {
        base.OnStart();
        poll.Now();
        tabs.Choose(0);
        refreshData();
    }

    /// <summary>
    /// One request serves both lists; the second tab sets is_index.
    /// </summary>
    private void AskForList() => Net.send(new send_get_wanted_user_list { is_index = tabs.Index == ExileTab });

    private void getWantedInfo(recv_get_wanted_info reply)
    {
        var pardons = reply.counter_info ?? new();
        wantedInfoVo = reply;
        priceNumLab.Amount = reply.need_money;
        // The counter holds pardons used, the text shows those left: now_num 2 and max_num 5 give
        // "3/5".
        tipsLab.Text = IncClass.Inter(Say.PardonLine, -reply.del_money, $"{pardons.max_num - pardons.now_num}/{pardons.max_num}");
        if (pardons.last_time > 0)
        {
            // The pending request is dropped before the next is planned for the end of the wait,
            // so repeated replies do not pile up requests.
            poll.Cancel();
            poll.After(pardons.last_time);
        }

        refreshData();
    }

    /// <summary>
    /// The request goes out from the callback only, after the check and the confirmation. The key
    /// ends in the user's id, so each player has a separate choice about the question.
    /// </summary>
    private void rdsWanted() => IncClass.checkAndConfirmPay(
        priceNumLab.Amount, IncClass.Inter(Say.AskPardon, priceNumLab.Amount), "@Buy a pardon",
        () => Net.send(new send_del_wanted_num { is_money = true }), PrefsName.IsNoTipRdsWantedUseMoney_ + Common.userId);

    private void rdsWantedBack(recv_del_wanted_num reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            poll.Now();
            AskForList();
        }
    }

    /// <summary>
    /// Going into exile moves the player to another area, so OperationWin is closed along with this
    /// window.
    /// </summary>
    private void goExile() => IncClass.confirmWin(IncClass.Inter(Say.AskGoIntoExile), Deed.Loss("@Go into exile"), _ =>
    {
        Net.send(send_delivery_area.Id);
        closeWin();
        Windows.Close(WinName.OperationWin);
    });
}
