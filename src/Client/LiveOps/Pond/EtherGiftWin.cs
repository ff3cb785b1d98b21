/*
 * Runs the pond window: it shows either the box for opening a gift or the opened gift, with key
 * counts, a log and the timer of the free keys. Replies arrive in requestData; those that change
 * the open gift go through loadGoodsList, which swaps nowOpenVo and calls refreshData to redraw
 * from the stored state. While _isMovieing is set, refreshData updates just the counts and the
 * boxes, so the ring and the log do not give the prize away. Code that replaces the gift or leaves
 * the window calls EndMovie first, so that a running take is settled against the old data.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The ether pond: gifts are opened here, and their goods taken with keys.</summary>
public sealed partial class EtherGiftWin : BaseUI, IServerWindow, IRefreshable, IResumable
{
    private const int MostLogLines = 50;

    /// <summary>The newest first. While a take is under way they are not shown: one of them tells its prize.</summary>
    private readonly List<proto_guild_log_info> logVos = [];

    [Child("AnchorCenter/showBox/showListBox/showListGridBox/showInfoLab")] private readonly Label showInfoLab = null!;
    [Child("AnchorCenter/readyBox")] private readonly Node readyBox = null!;
    [Child("AnchorCenter/readyBox/haveLab")] private readonly Label giftsLab = null!;
    [Child("AnchorCenter/readyBox/noTipsLab")] private readonly Node noTipsLab = null!;
    [Child("AnchorCenter/readyBox/lookBt")] private readonly Button lookBt = null!;
    [Child("AnchorCenter/readyBox/getWayBt")] private readonly Button getWayBt = null!;
    [Child("AnchorCenter/openBox")] private readonly Node openBox = null!;
    [Child("AnchorCenter/openBox/needGoodsNumLab")] private readonly Label needGoodsNumLab = null!;
    [Child("AnchorCenter/openBox/openBt")] private readonly Button openBt = null!;
    [Child("AnchorCenter/openBox/giveUpBt")] private readonly Button giveUpBt = null!;
    [Child("AnchorCenter/openBox/doneBt")] private readonly Button doneBt = null!;
    [Child("AnchorCenter/openBox/timeLab")] private readonly Countdown timeLab = null!;
    [Child("AnchorCenter/haveLab")] private readonly Label keysLab = null!;
    [Child("AnchorCenter/giftBt")] private readonly Button giftBt = null!;
    [Child("AnchorCenter/giftBt/timeLab")] private readonly Countdown giftTimeLab = null!;
    [Child("AnchorCenter/giftBt/redPoint")] private readonly Node redPoint = null!;

    private Poll poll = null!;
    /// <summary>
    /// Null when no gift is open. ShowPrize changes the is_use flags in its goods_list, so between
    /// replies this record holds the current state of the ring.
    /// </summary>
    private proto_user_pond_goods_info? nowOpenVo;
    /// <summary>
    /// Price of the next take, worked out in refreshData and handed to the payment in sendGetItem.
    /// </summary>
    private int _needKeyNum;

    /// <summary>Before the first reply nobody knows whether a gift is open.</summary>
    private bool isLoaded;

    public Shown Shows => Shown.Bag;

    protected override bool PaysAtOnce => true;

    private static Goods Gift => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.EtherGift);

    private static Goods Key => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.EtherGiftKey);

    public void refreshData()
    {
        var (gifts, keys) = (Gift._nowNum, Key._nowNum);
        giftsLab.Text = IncClass.Inter(Say.Owned, Figures.Whole(gifts));
        keysLab.Text = IncClass.Inter(Say.Owned, Figures.Whole(keys));
        lookBt.Node.Active = gifts > 0;
        getWayBt.Node.Active = gifts == 0;
        noTipsLab.Active = gifts == 0;
        openBox.Active = nowOpenVo is not null;
        // Until the first reply both boxes stay hidden, as neither can be known to be right.
        readyBox.Active = nowOpenVo is null && isLoaded;
        // The rest waits for AfterMovie, which clears the flag and calls this method again.
        if (_isMovieing)
        {
            return;
        }

        if (nowOpenVo is { goods_list: var goods, loss_list: var prices })
        {
            var taken = goods.Count(one => one.is_use);
            // Prices go by the number of the take: with two goods taken, the entry whose open_num
            // is 3 applies. Without such an entry the price is 0.
            _needKeyNum = prices.Find(price => price.open_num == taken + 1)?.need_num ?? 0;
            needGoodsNumLab.Text = $"{_needKeyNum}";
            needGoodsNumLab.Colour = keys < _needKeyNum ? ColorType.RedColor : ColorType.NoColor;
            // Looks at the goods that have a slot on the ring, so records past the eighth do not
            // keep the gift open here. An empty list counts as emptied too and shows doneBt.
            var isEmpty = goods.Take(slots.Length).All(one => one.is_use);
            openBt.Node.Active = giveUpBt.Node.Active = needGoodsNumLab.Node.Active = !isEmpty;
            doneBt.Node.Active = isEmpty;
            FillRing(goods);
        }

        showInfoLab.Text = string.Join(
            '\n', logVos.Select(line => IncClass.addSystemTip(IncClass.Inter(line.key_id), line.parameter_list)));
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_pond_goods reply:
                getInfo(reply);
                break;
            case recv_open_pond_goods reply:
                openBoxInfo(reply);
                break;
            case recv_open_pond_item reply:
                getItemBack(reply);
                break;
            case recv_ref_pond_goods_log { log_info: { } line }:
                refreshLog(line);
                break;
            // Just a result of 0 closes the gift; another result drops through to getResult, and
            // the gift stays as it is. The empty list makes nowOpenVo null, which brings readyBox
            // back.
            case recv_quit_pond_item { result: 0 }:
                loadGoodsList([]);
                break;
            case recv_receive_pond_goods { result: 0 } reply:
                giftTimer(reply.last_time);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>A reply may have been lost with the line, and the server has forgotten who watches the log.</summary>
    public void Resume()
    {
        // Finishes a light that is running. The next line is for a take still waiting for its
        // reply: no movie runs then, so EndMovie would leave the flag up and block further takes.
        // The poll then fetches the true state.
        EndMovie();
        _isMovieing = lookBt.Disabled = false;
        poll.Now();
    }

    public override void closeWin()
    {
        // Settles the take while the slots are still there, so its goods reach getGoodsMovieList
        // even if the window closes in mid-run.
        EndMovie();
        base.closeWin();
        Net.send(send_out_pond_item.Id);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        poll = new Poll(this, () => Net.send(send_get_pond_goods.Id));
        timeLab.Write = seconds => IncClass.Inter(Say.EndsIn, IncClass.secondToTime(seconds));
        // When the gift's time runs out the window asks the server again, whereas the free keys'
        // timer below just unlocks its button locally.
        timeLab.Ended = poll.Again;
        giftTimeLab.Ended = () => giftTimer(0);
        openBt.Click = _ => sendGetItem();
        skipBt.Click = _ => EndMovie();
        giveUpBt.Click = _ => GiveUp();
        doneBt.Click = _ => poll.Now();
        lookBt.Click = _ => OpenGift();
        getWayBt.Click = _ => IncClass.showItemInfo(Gift, isShowGetWar: true);
        giftBt.Click = _ => Net.send(send_receive_pond_goods.Id);
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Shows the counts at once; the gift and the log follow with the reply to the poll.
        refreshData();
        poll.Now();
    }

    private void getInfo(recv_get_pond_goods reply)
    {
        giftTimer(reply.last_time);
        logVos.Clear();
        // refreshLog puts new lines at the front, so the list has to start newest first. It is
        // filled before loadGoodsList, whose refreshData writes it out.
        logVos.AddRange(reply.log_list.OrderByDescending(line => line.time));
        loadGoodsList(reply.open_list);
    }

    private void OpenGift()
    {
        Net.send(new send_open_pond_goods { item_id = GoodsIdEum.EtherGift });
        // Stops a second gift from being opened while the first request is out. openBoxInfo
        // unlocks the button whatever the result, and Resume does so if the reply was lost.
        lookBt.Disabled = true;
    }

    private void openBoxInfo(recv_open_pond_goods reply)
    {
        lookBt.Disabled = false;
        if (IncClass.getBackResult(reply.result))
        {
            loadGoodsList(reply.open_list);
        }
    }

    private void loadGoodsList(List<proto_user_pond_goods_info> list)
    {
        // Comes before nowOpenVo changes, because ShowPrize marks the goods in the old record.
        // ClearMarks then removes the prize that this may have just shown.
        EndMovie();
        ClearMarks();
        // The last entry counts as the open gift; an empty list gives null, meaning none.
        nowOpenVo = list.LastOrDefault();
        isLoaded = true;
        // last_time is a number of seconds from now, while the countdown wants a moment on the
        // server's clock: at 1000 with 60 left it runs until 1060. A negative last_time, or no
        // gift, gives 0.
        timeLab.Until(nowOpenVo is { last_time: >= 0 and var left } ? Common.userVo.system_time + left : 0);
        refreshData();
    }

    private void GiveUp()
    {
        if (!_isMovieing && nowOpenVo is { id: var id })
        {
            // The id is held from the click, so the question becomes moot if the gift runs out or
            // is replaced while it is on screen.
            IncClass.confirmWin(
                IncClass.Inter(Say.AskLeaveGift), Deed.Loss("@Give up"), _ => Net.send(new send_quit_pond_item { id = id }))
                .IsMoot = () => nowOpenVo?.id != id;
        }
    }

    /// <param name="seconds">Until the free keys are ready.</param>
    private void giftTimer(int seconds)
    {
        // Zero or less means ready: the button works and the red point shows. With 30 seconds left
        // it is locked, and the countdown calls this again with 0 at its end.
        giftBt.Disabled = seconds > 0;
        redPoint.Active = seconds < 1;
        giftTimeLab.Until(seconds > 0 ? Common.userVo.system_time + seconds : 0);
    }

    private void refreshLog(proto_guild_log_info line)
    {
        logVos.Insert(0, line);
        // One line comes in at a time, so dropping one is enough: a 51st line pushes out the one
        // at index 50, the oldest.
        if (logVos.Count > MostLogLines)
        {
            logVos.RemoveAt(MostLogLines);
        }

        refreshData();
    }
}
