/*
 * Sends account and password to the back-end and acts on its reply. loginGetServerList waits for
 * the answer and hands a readable one to Take, which lets the player in through Enter or goes back
 * to the form and says why. Enter stores account, login, servers and roles, mostly in Common, and
 * then opens the choice of a server. If the service fails or its reply can't be read, OfferRetry
 * asks the player, and either answer moves on to the next address through reLoadHttp.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The web login: it proves who the player is, and lists servers and roles.</summary>
public sealed partial class LoginWin
{
    private string onlyOpenId = "";
    /// <summary>
    /// Counts the changes of address and is taken modulo the number of hosts. It rises before it is
    /// used, so with three hosts the retries go to 1, 2 and then 0.
    /// </summary>
    private int _domainIndex;

    /// <summary>A back-end on this machine is sure to answer, but may have to make a whole world first.</summary>
    private static double LoginPatience => Common.IsLocal ? 120 : 10;

    /// <summary>The back-end tells accounts of different platforms apart by their prefix.</summary>
    private string Prefix => Common.IsTest ? "" : !_isSdkLogin ? "CQ#" : Common.PlatCode switch
    {
        PlatCode.AppStoreIOS_EN or PlatCode.AppStoreIOS_CN or PlatCode.AppStoreIOS_JP => "IOS#",
        PlatCode.Samsung or PlatCode.Samsung_JP => "SM#",
        PlatCode.Amazon or PlatCode.Amazon_JP => "AZ#",
        PlatCode.GooglePlay or PlatCode.GooglePlay_JP => "GP#",
        _ => "",
    };

    private IEnumerator<Wait> loginGetServerList(string password)
    {
        Main.FindWorld();
        var request = BackEnd.Ask(
            LoginPatience, Common.LoginUrl, Prefix + accountStr, password, Common.PlatCode, Common.Ver, Common.AppKeyId, Common.ChanelId,
            Common.pushClientId, Common.languageKey);
        yield return Wait.For(request);
        var answer = request.Result;
        if (answer.Error is not null)
        {
            IncClass.hideWaitWin();
            Log.Warn($"The login service: {answer.Error}");
            OfferRetry(BackEnd.FailureOf(answer, Say.LoginServiceSilent));
            yield break;
        }

        try
        {
            var reply = LoginReply.Read(answer.Body);
            // "ab cd" is tried again as "abcd". That has no blanks left, so a second refusal goes
            // on to Take and there is no third try.
            if (reply.IsRefusal && password.Contains(' '))
            {
                // Whoever linked his guest to a password, or replaced a forgotten one, had its blanks taken out.
                Run(loginGetServerList(password.Replace(" ", "")));
                // The wait window stays open here: the second run deals with it, as well as with
                // the reply.
                yield break;
            }

            // After a refusal passwordStr keeps its blanks, because Refused looks for exactly the
            // tried pair in visitorsToTry. Otherwise the form that the server took is kept, and
            // SaveLogin saves that one.
            if (!reply.IsRefusal)
            {
                passwordStr = password;
            }

            Take(reply);
        }
        catch (FormatException error)
        {
            Log.Warn(error.Message);
            backLogin();
            OfferRetry();
            IncClass.tipTextWin("Server list error");
        }

        // Whoever goes straight on to the game sees one wait, not two with a flash between them. An update closes its notice itself.
        if (!isConnecting && Windows.Find<WaitWin>() is not { _isReadyLogin: true })
        {
            IncClass.hideWaitWin();
        }
    }

    private void OfferRetry(int reason = Say.LoginServiceSilent)
    {
        // Without this, Enter would start the timer of the automatic login after a successful
        // retry, and OnFrame would keep the servers out of sight.
        Common.isAutoLogin = false;
        IncClass.confirmWin(IncClass.Inter(reason), "@Try again", reLoadLogin, reloadHttpAndbackLogin);
    }

    private void reLoadLogin(object? obj)
    {
        reLoadHttp();
        onLogin();
    }

    private void reloadHttpAndbackLogin(object? obj)
    {
        reLoadHttp();
        backLogin();
    }

    /// <summary>Goes on to the next address of the back-end.</summary>
    private void reLoadHttp()
    {
        var hosts = Common.DomainNameArr.Split('|', StringSplitOptions.RemoveEmptyEntries);
        _domainIndex++;
        if (hosts.Length > 0)
        {
            Common.URLHead = hosts[_domainIndex % hosts.Length];
            Common.setHttp();
        }

        // Asked again even if the list of hosts is empty and the address stays the same.
        loadData();
    }

    private void Take(LoginReply reply)
    {
        if (reply.Code == LoginCode.Success)
        {
            Enter(reply);
            return;
        }

        // Every reply but a success passes here. The form comes back before the switch, because
        // Refused may start the next login at once.
        Common.isAutoLogin = false;
        backLogin();
        switch (reply.Code)
        {
            case LoginCode.NewVersion:
                var offer = Platform.IsAndroid
                    ? IncClass.Inter(Say.AskDownloadVersion, Common.Connect_Info)
                    : IncClass.Inter(Say.AskGetNewVersion);
                IncClass.confirmWin(offer, "@Download", gotoDownload, _ => backLogin());
                break;
            case LoginCode.Information:
                IncClass.confirmWin(reply.Info, Deed.Notice, _ => backLogin(), _ => backLogin());
                break;
            default:
                // A name that the player has chosen himself stays, so that he is asked for its password the next time, too.
                if (Stage.Preferences.GetInt(PrefsName.IsPreMyAccount) != 0)
                {
                    Credentials.Set(PrefsName.PrePassword, "");
                }
                else
                {
                    ForgetLogin();
                }

                Refused();
                KeepForm();
                break;
        }
    }

    private void Enter(LoginReply reply)
    {
        Common.noticeVos = reply.Notices ?? Common.noticeVos;
        noteBt.Node.Active = Common.noticeVos is not null;
        // Opens by itself only if this reply brought notices, they are unread and nobody is being
        // logged in automatically. Older notices stay within reach of the button.
        if (reply.Notices is not null && !reply.IsNoticeRead && !Common.isAutoLogin)
        {
            openNoticeWin(null);
        }

        if (reply.ShareUrl.Length > 0)
        {
            Common.ShareUrl = reply.ShareUrl;
            Common.shareInfo = reply.ShareInfo;
        }

        onlyOpenId = reply.OnlyOpenId;
        // The order matters: SaveLogin decides by the isAcccount and isMyAccount that TakeAccount
        // sets, and showChooseServerBox builds its list from what TakeServers stores.
        TakeAccount(reply);
        SaveLogin(reply.Phone);
        if (reply.PlatformUser is { } user)
        {
            SdkClass.setUID(user);
        }

        Analytics.StartInChannel();
        TakeServers(reply);
        enterGameBox.Active = true;
        showChooseServerBox();
        // A timer that is still pending is not started a second time.
        if (Common.isAutoLogin && !IsPending(autoLoginTimer))
        {
            Repeat(AutoLoginSeconds, autoLoginTimer);
        }
    }

    private void TakeAccount(LoginReply reply)
    {
        // Kind "0" is a guest, whom SaveLogin puts among the visitors. Kind "2" is remembered in
        // the preferences, and Take then keeps the name after a refusal.
        Common.isAcccount = reply.Kind != "0";
        Common.isMyAccount = reply.Kind == "2";

        // Another account must not inherit the age of the one before, nor its time.
        var isSame = Common.openId == reply.OpenId;
        // Without a valid code the same account keeps its age, say 20, while another one starts at
        // 0. The comparison must be made before Common.openId is overwritten below.
        Common.userAge = CheckIDCard.CheckCard(reply.UserCode, out var birthDate) ? CheckIDCard.AgeOn(DateTime.Today, birthDate)
            : isSame ? Common.userAge
            : (short)0;
        Common.isNeedCheckId = reply.IsLimited;
        Common.checkIdOnlineTime = reply.OnlineTime ?? (isSame ? Common.checkIdOnlineTime : 0);
        if (SdkClass.IsChannel)
        {
            SDK_Q.Instance?.callCheckId();
        }

        Common.isBindMail = reply.HasMail;
        Common.isBindPhone = reply.Phone.Length > 0;
        Common.openId = reply.OpenId;
        Common.accountStr = accountStr;
        Common.password = passwordStr;
        Common.CPSCode = reply.Platform;
    }

    private void SaveLogin(string phone)
    {
        ownName = "";
        Stage.Preferences.Set(PrefsName.PreAccount, accountStr);
        Stage.Preferences.Set(PrefsName.IsPreSdkLogin, _isSdkLogin ? 1 : 0);
        Stage.Preferences.Set(PrefsName.IsPreMyAccount, Common.isMyAccount ? 1 : 0);
        Credentials.Set(PrefsName.PrePassword, passwordStr);
        // The new name that a guest was about to take has now been accepted, so the visitor's
        // entry is emptied. This has to be checked before NewAccount is cleared below.
        if (Credentials.GetPair(PrefsName.NewAccount) == (accountStr, passwordStr))
        {
            Credentials.Set(Credentials.VisitorKey, "");
        }

        Credentials.Set(PrefsName.NewAccount, "");
        // Each login is filed in one place only: by phone number, as a registered account, or as a
        // visitor. A number of any other length, an empty one included, counts as none.
        if (phone.Length == AccountRules.PhoneLength)
        {
            _isSendPhoneCodeYet = false;
            Stage.Preferences.Set(PrefsName.PrePhoneNum, phone);
            Credentials.SetPair(Credentials.PhoneKey(phone), accountStr, passwordStr);
        }
        else if (Common.isAcccount)
        {
            Credentials.SetPair(PrefsName.MyRegAccount, accountStr, passwordStr);
        }
        else
        {
            Credentials.SetVisitor(accountStr, passwordStr);
        }
    }

    private static void TakeServers(LoginReply reply)
    {
        Common.allServerVos = reply.Servers;
        Common.allRoleVos = reply.Roles;
        if (reply.Roles is [var first, ..])
        {
            Common.userId = first.userId;
        }

        // Stored even if that server is missing from the list. Then, or if the number is 0,
        // nothing is adopted, and the server data in Common stays as it was until one is chosen.
        Common.preServerId = reply.LastServer;
        if (reply.LastServer > 0 && reply.Servers.Find(server => server.serverId == reply.LastServer) is { } last)
        {
            Adopt(last);
        }
    }

    /// <summary>The server that the game will connect to.</summary>
    private static void Adopt(ServerVo server)
    {
        // Both the login and chooseServer come through here, so these fields describe one and the
        // same server. showVer reads serverVerStr afterwards.
        Common.serverId = server.serverId;
        Common.serverName = server.serverName;
        Common.serverIp = server.serverIp;
        Common.serverPort = server.serverPort;
        Common.serverState = server.state;
        Common.serverVerStr = server.serverVer;
        Common.serverLanguage = server.serverLanguage;
        Common.civilizationLv = server.civilizationLv;
    }
}
