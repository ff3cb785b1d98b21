/*
 * Forwards the game's wishes to Platform.Channel and turns the service's answers into changes of
 * the game. The component registers itself as listener in OnStart, and the service then answers
 * through methods such as LoginSucceeded, ExitSucceeded and onSuccess. Those drive the login
 * window, the return to the login, or the age and entry flags in Common. Without a service the
 * forwarding calls do nothing.
 */
using System.Text.Json;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Speaks to the channel service and listens to it. The login's token never goes into the log.</summary>
public sealed partial class SDK_Q : Component
{
    /// <summary>
    /// Compared with the shop's number in callCheckId: for this shop no real-name check is
    /// requested.
    /// </summary>
    private const int WithoutRealName = 27;
    /// <summary>
    /// An age that onSuccess reads as a mark, not as a number of years.
    /// </summary>
    private const short ProvenAdult = -1;

    /// <summary>
    /// Set from OnCreate until OnDestroy and null otherwise, so callers such as SdkClass.pay test
    /// it first.
    /// </summary>
    public static SDK_Q? Instance { get; private set; }

    private static IChannelService? Service => Platform.Channel;

    public void onLogin() => Service?.Login();

    public void onLogout() => Service?.Logout();

    public void onChannelType()
    {
        if (Service is not null)
        {
            // Both codes take the shop's number. callCheckId reads QuickPlatCode, so this has to
            // run before it for the shop to be recognised.
            Common.CPSCode = Common.QuickPlatCode = Service.ChannelType;
            showLog("onChannelType", $"{Service.ChannelType}");
        }
    }

    /// <summary>Has the shop ask for the player's real name; it answers through <see cref="onSuccess"/>.</summary>
    public void callCheckId()
    {
        if (Common.QuickPlatCode != WithoutRealName)
        {
            Service?.CallFunction(ChannelFunction.RealName);
        }
    }

    public void onCreatRole() => Report(RoleReport.Created);

    public void onEnterGame() => Report(RoleReport.Entered);

    public void onUpdateRoleInfo() => Report(RoleReport.LevelledUp);

    /// <summary>The answer to the back key.</summary>
    public void onExit()
    {
        // A shop with its own dialog asks the player itself; otherwise the game asks, and
        // onExitConfirm makes the same Exit call. The game ends only when the service answers with
        // ExitSucceeded.
        if (Service is { HasExitDialog: true })
        {
            Service.Exit();
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskQuit), "@Quit the game", onExitConfirm);
        }
    }

    public void onExitConfirm(object? obj) => Service?.Exit();

    public void onShowToolbar() => Service?.ShowToolbar(ToolbarPlace.BottomLeft);

    public void onHideToolbar() => Service?.HideToolbar();

    public void onEnterUserCenter() => Service?.CallFunction(ChannelFunction.UserCenter);

    public void onEnterBBS() => Service?.CallFunction(ChannelFunction.Forum);

    public void onEnterCustomer() => Service?.CallFunction(ChannelFunction.CustomerCenter);

    public void onUserId() => showLog("onUserId", Service?.UserId ?? "");

    /// <summary>
    /// A missing service yields null, which is not true, so the log says "no".
    /// </summary>
    public void onFuctionSupport(int type) =>
        showLog("onFuctionSupport", Service?.IsSupported((ChannelFunction)type) is true ? "yes" : "no");

    public void onGetConfigValue(string key) => showLog("onGetConfigValue", $"{key}: {Service?.GetConfigValue(key)}");

    public void onPauseGame()
    {
        // Stops the game's clock before the shop is told. It stays at 0 until onResumeGame, which
        // sets 1 and not whatever scale was in force before.
        Stage.Clock.Scale = 0;
        Service?.CallFunction(ChannelFunction.GamePaused);
    }

    public void onResumeGame() => Stage.Clock.Scale = 1;

    public void InitSucceeded() => showLog(nameof(InitSucceeded), "");

    public void InitFailed(string message) => showLog(nameof(InitFailed), $"msg: {message}");

    public void LoginSucceeded(string userId, string userName, string token, string message)
    {
        showLog(nameof(LoginSucceeded), $"uid: {userId}, userName: {userName}, msg: {message}");
        // Joins three parts with bars: user 42 with token abc in shop 5 gives "42|abc|5". The log
        // line above leaves the token out.
        LoginWin.Instance?.SDKLogin($"{userId}|{token}|{Service?.ChannelType}");
    }

    public void AccountSwitched(string userId, string userName, string message)
    {
        showLog(nameof(AccountSwitched), $"uid: {userId}, userName: {userName}, msg: {message}");
        IncClass.returnLoginWin(false);
    }

    public void LoginFailed(string message)
    {
        showLog(nameof(LoginFailed), $"msg: {message}");
        // The login window is told of a failure by an empty text in place of the three parts.
        LoginWin.Instance?.SDKLogin("");
    }

    public void LogoutSucceeded()
    {
        showLog(nameof(LogoutSucceeded), "");
        IncClass.returnLoginWin(true);
    }

    public void ExitSucceeded()
    {
        showLog(nameof(ExitSucceeded), "");
        Service?.EndGame();
    }

    /// <summary>The answer of a function of the shop.</summary>
    public void onSuccess(string infos)
    {
        try
        {
            var answer = JsonElement.Parse(infos);
            // Answers of other functions, and real-name answers without an age, are ignored and
            // change nothing.
            if (BackEnd.TextOf(answer, "FunctionType") != $"{(int)ChannelFunction.RealName}"
                || BackEnd.TextOf(answer, "age") is not { } text)
            {
                return;
            }

            var age = short.Parse(text);
            // Only a positive age is stored: 15 becomes the user's age, while 0 and -1 leave the
            // old one.
            Common.userAge = age > 0 ? age : Common.userAge;
            if (BackEnd.TextOf(answer, "realName") is { } isKnown)
            {
                Common.isAllowEnterGame = bool.Parse(isKnown);
            }

            // Must follow the reading of realName, since it uses the flag set there. Age -1 with
            // realName "true" gives AccountRules.Adult; with "false" the old age stays. If
            // realName is absent, the flag's earlier value decides.
            Common.userAge = age == ProvenAdult && Common.isAllowEnterGame ? AccountRules.Adult : Common.userAge;
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException or InvalidOperationException)
        {
            Log.Warn("The channel service's answer can't be read");
        }
    }

    protected override void OnCreate() => Instance = this;

    protected override void OnStart() => Service?.SetListener(this);

    protected override void OnDestroy() => Instance = null;

    private static void showLog(string title, string message) => Log.Info($"title: {title}, message: {message}");

    /// <summary>The service wants seventeen texts, also of things that this game does not have.</summary>
    private static void Report(RoleReport what)
    {
        var user = Common.userVo;
        // Both arrays need exactly five texts: with eleven before them and one after, they make up
        // the seventeen. Only a level-up sends the second set, whose first text is the guild's id,
        // or 0 without a guild.
        string[] begun = ["1100", "11", "法师", "1", "帮主"];
        string[] changed = [$"{user.short_guild_info?.guild_id ?? 0}", "1", "无", "1", "无"];
        Service?.Report(what,
        [
            Common.serverName, $"{Common.serverId}", Common.userName, $"{Common.userId}", $"{user.money}", $"{user.vip_lv}",
            $"{IncClass.getUserLv()}", "无", $"{user.reg_time}", "男", "38", .. what is RoleReport.LevelledUp ? changed : begun, "无",
        ]);
    }
}
