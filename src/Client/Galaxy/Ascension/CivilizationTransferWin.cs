/*
 * Bridges the time between the wish to ascend and the login on the new server, with two countdowns
 * that tick once a second. The first, timer, begins in OnStart and runs down
 * Common.userVo.estimate_time while the server's reply is awaited. A successful reply reaches
 * upBack, through requestData or straight from CivilizationWin; it stores the address in Common
 * and starts closeTimer, which ends in ReturnToLogin.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Covers the move to another game server, and logs in there when the server has named its address.</summary>
public sealed class CivilizationTransferWin : BaseUI, IServerWindow
{
    private const int SecondsToLogin = 15, LastSeconds = 3;

    [Child("AnchorCenter/numLab")] private readonly Label numLab = null!;
    [Child("AnchorCenter/barImg")] private readonly ProgressBar barImg = null!;
    [Child("AnchorCenter/stateLab")] private readonly Label stateLab = null!;
    [Child("AnchorCenter/clickBox")] private readonly TouchArea clickBox = null!;
    [Child("AnchorBottom/gameTipLab")] private readonly Label gameTipLab = null!;
    [Child("AnchorBottom/reLoginBt")] private readonly Button reLoginBt = null!;

    private int _timeNum;
    private int _needTimeNum;
    private int _tipIndex;

    public override bool IsLocked => true;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_up_civilization reply:
                upBack(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public void upBack(recv_up_civilization reply)
    {
        // On a failed result nothing is stored and no login follows; a wait that is already
        // running goes on.
        if (!IncClass.getBackResult(reply.result))
        {
            return;
        }

        Common.autoLoginServerIp = reply.ip;
        Common.autoLoginServerPort = reply.service_port;
        Common.initServerId = Common.serverId;
        Common.isAutoLogin = true;
        // One assignment sets both countdowns and the bar's total to 15, so timer cannot run out
        // before closeTimer cancels it.
        _timeNum = _needTimeNum = Common.userVo.estimate_time = SecondsToLogin;
        barImg.RunTo(1, SecondsToLogin);
        // Cancelled first so that a second reply starts the countdown afresh, not beside the old
        // one.
        Cancel(closeTimer);
        Repeat(1, closeTimer);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Click = showGameTip;
        reLoginBt.Click = _ => ReturnToLogin();
        stateLab.Text = IncClass.Inter(Say.CityCrossing);
    }

    protected override void OnStart()
    {
        base.OnStart();

        // The reply that a league's leader waits for now comes here.
        IncClass.hideWaitWin();
        _needTimeNum = Common.userVo.estimate_time;
        Repeat(1, timer);
    }

    private void timer()
    {
        // The test sees the value before it is lowered: from 2 the label shows 1, then 0, and the
        // third tick gives up and offers reLoginBt.
        if (Common.userVo.estimate_time-- < 1)
        {
            Cancel(timer);
            IncClass.tipWin(Say.TransferTooLong);
            reLoginBt.Node.Active = true;
            return;
        }

        numLab.Text = $"{Common.userVo.estimate_time}";

        // Once the address is known the bar runs by itself.
        if (!IsPending(closeTimer))
        {
            barImg.Value = Ratio.Of(_needTimeNum - Common.userVo.estimate_time, _needTimeNum);
        }
    }

    private void closeTimer()
    {
        // From 15, the twelfth tick leaves 3 and shows the arrival text, and the sixteenth finds 0
        // and goes to the login.
        if (_timeNum-- < 1)
        {
            ReturnToLogin();
        }
        else if (_timeNum <= LastSeconds)
        {
            Cancel(timer);
            numLab.Text = "-";
            stateLab.Text = $"{ColorType.Yellow}{IncClass.Inter(Say.Arriving)}({_timeNum})[-]";
        }
    }

    private void ReturnToLogin()
    {
        CancelAll();
        IncClass.returnLoginWin(false);
        closeWin();
    }

    /// <summary>Each entry is "number,tip".</summary>
    private void showGameTip(Node go)
    {
        var tips = IncClass.Inter(Say.TransferTips).Split('|');
        // The index wraps around the list; an entry that does not split into exactly two parts
        // leaves the former tip standing.
        if (tips[_tipIndex++ % tips.Length].Split(',') is [_, var tip])
        {
            gameTipLab.Text = tip;
        }
    }
}
