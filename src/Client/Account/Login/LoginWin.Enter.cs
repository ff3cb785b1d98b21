using System.Security.Cryptography;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Logging in to the game server.</summary>
public sealed partial class LoginWin
{
    private const double AutoLoginSeconds = 0.02;
    private const int DeviceCodeLength = 30;
    private const string CodeLetters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    private bool isConnecting;

    /// <summary>A slow machine may need long for a world of its own, and is not better served by another attempt.</summary>
    private static double AnswerSeconds => Common.IsLocal ? 60 : 5;

    /// <summary>The login is on its way: should the server fall silent, the player is told here.</summary>
    public bool _isFirstSendLogin { get; set; }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_login reply:
                enterGame(reply);
                break;
            case null:
                IncClass.hideWaitWin();
                Main.Instance.cancelCloseSocketTimer();
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    public void doEnterGame()
    {
        if (Common.serverIp.Length == 0)
        {
            IncClass.tipTextWin(Say.ChooseServer);
            return;
        }

        if (SdkClass.IsChannel && !Common.isAllowEnterGame && Common.isNeedCheckId)
        {
            IncClass.tipWin("请先对您的账号进行实名认证才可登陆游戏！");
            return;
        }

        // The automatic login and the player's own may meet in one frame: both would send on the same line.
        if (!isConnecting)
        {
            Common.preUserId = roleList.Chosen?.dataVo.userId ?? 0;
            IncClass.showWaitWin();
            Run(Connect());
        }
    }

    private static send_login MakeLogin(string device, string onlyOpenId) => new()
    {
        open_id = Common.openId,
        pwd = Common.password,
        plat = Common.CPSCode,
        server_id = Common.initServerId > 0 ? Common.initServerId : Common.serverId,
        push_id = Common.pushClientId,
        is_test = Common.IsTest,
        my_only_open_id = onlyOpenId,
        device_code = device,
        language = Common.languageKey,
        age = Common.userAge,
        online_time = Common.checkIdOnlineTime,
    };

    private IEnumerator<Wait> Connect()
    {
        var connecting = Net.Connect(Common.serverIp, Common.serverPort);
        isConnecting = true;
        yield return Wait.For(connecting);
        isConnecting = false;
        if (!connecting.Result)
        {
            IncClass.hideWaitWin();
            IncClass.tipWin(Say.GameServerUnreachable);
            yield break;
        }

        Net.send(MakeLogin(DeviceCode(), onlyOpenId));
        _isFirstSendLogin = true;

        // The login has its full time, whatever check was under way.
        Main.Instance.cancelCloseSocketTimer();
        Main.Instance.readyCloseSocketTimer(AnswerSeconds);
    }

    /// <summary>A device id: it tells installations apart and reveals nothing else.</summary>
    private string DeviceCode()
    {
        var code = Stage.Preferences.GetText(PrefsName.DeviceCode);
        if (code.Length == 0)
        {
            code = RandomNumberGenerator.GetString(CodeLetters, DeviceCodeLength) + DateTime.Now.Millisecond;
            Stage.Preferences.Set(PrefsName.DeviceCode, code);
        }

        return code;
    }

    private void enterGame(recv_login reply)
    {
        IncClass.hideWaitWin();
        Main.Instance.cancelCloseSocketTimer();
        _isFirstSendLogin = false;
        if (reply.result > 0)
        {
            IncClass.tipWin(reply.result);
            return;
        }

        // The server has sent the player's record before this answer.
        Main.Instance.openScene(Common.userVo.new_step_sortid == 1 ? WinName.Map : WinName.City);
        if (Stage.Preferences.GetText(PrefsName.OpenId).Length == 0)
        {
            EnterFirstTime();
        }

        closeWin();
        var receipts = $"{PrefsName.PayReceipt_}{Common.serverId}_{Common.userId}";
        if (!Stage.Preferences.Has(receipts))
        {
            Stage.Preferences.Set(receipts, "{}");
        }

        KeptReceipts.FollowPlayer();
    }

    private void EnterFirstTime()
    {
        if (Platform.IsPhone)
        {
            // In Game Center the account is the password too, which the preferences must not hold.
            Stage.Preferences.Set(PrefsName.OpenId, accountStr == passwordStr ? Common.openId : accountStr);
        }

        if (Common.userVo is { new_step: 1, new_step_sortid: 1 })
        {
            SdkClass.onCreateRole();
        }
    }

    /// <summary>Goes on where the player was before a change of language or server.</summary>
    private void autoLoginTimer()
    {
        if (!Common.isAutoLogin || Windows.Find<LoadingWin>() is { IsShown: true })
        {
            return;
        }

        Common.isAutoLogin = false;
        if (Common.autoLoginServerIp.Length > 0)
        {
            Common.serverIp = Common.autoLoginServerIp;
            Common.autoLoginServerIp = "";
        }

        if (Common.autoLoginServerPort > 0)
        {
            Common.serverPort = Common.autoLoginServerPort;
            Common.autoLoginServerPort = 0;
        }

        Cancel(autoLoginTimer);
        doEnterGame();
    }
}
