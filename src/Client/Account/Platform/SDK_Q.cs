using System.Text.Json;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A service that speaks for many shops. There is none on a desktop.</summary>
public interface IChannelService
{
    int ChannelType { get; }

    void Login();

    void Logout();

    /// <summary>Has a function of the shop run by its number.</summary>
    void CallFunction(int code);

    /// <param name="what">1 a role was created, 2 it entered the game, 3 it has changed.</param>
    void Report(int what, IReadOnlyList<string> role);
}

/// <summary>Speaks to the channel service and listens to it. Its answers arrive on the main thread.</summary>
public sealed class SDK_Q : Component
{
    private const int RealName = 105;
    private const int WithoutRealName = 27;
    private const short ProvenAdult = -1;

    public static SDK_Q? Instance { get; private set; }

    public static IChannelService? Service { get; set; }

    public void onLogin() => Service?.Login();

    public void onLogout() => Service?.Logout();

    public void onChannelType()
    {
        if (Service is not null)
        {
            Common.CPSCode = Common.QuickPlatCode = Service.ChannelType;
        }
    }

    /// <summary>Has the shop ask for the player's real name; it answers through <see cref="onSuccess"/>.</summary>
    public void callCheckId()
    {
        if (Common.QuickPlatCode != WithoutRealName)
        {
            Service?.CallFunction(RealName);
        }
    }

    public void Report(int what)
    {
        var user = Common.userVo;
        string[] begun = ["1100", "11", "法师", "1", "帮主"];
        string[] changed = [$"{user.short_guild_info?.guild_id ?? 0}", "1", "无", "1", "无"];
        Service?.Report(what,
        [
            Common.serverName, $"{Common.serverId}", Common.userName, $"{Common.userId}", $"{user.money}", $"{user.vip_lv}",
            $"{IncClass.getUserLv()}", "无", $"{user.reg_time}", "男", "38", .. what == SdkClass.LevelledUp ? changed : begun, "无",
        ]);
    }

    public void LoginSucceeded(string userId, string token) =>
        LoginWin.Instance?.SDKLogin($"{userId}|{token}|{Service?.ChannelType}");

    public void LoginFailed() => LoginWin.Instance?.SDKLogin("");

    public void AccountSwitched() => IncClass.returnLoginWin(false);

    public void LogoutSucceeded() => IncClass.returnLoginWin(true);

    /// <summary>The answer of a function of the shop.</summary>
    public void onSuccess(string infos)
    {
        try
        {
            var answer = JsonElement.Parse(infos);
            if (!answer.TryGetProperty("FunctionType", out var function) || function.ToString() != $"{RealName}" || !answer.TryGetProperty("age", out var text))
            {
                return;
            }

            var age = short.Parse(text.ToString());
            Common.userAge = age > 0 ? age : Common.userAge;
            if (answer.TryGetProperty("realName", out var isKnown))
            {
                Common.isAllowEnterGame = bool.Parse(isKnown.ToString());
                Common.userAge = age == ProvenAdult && Common.isAllowEnterGame ? CheckIdWin.Adult : Common.userAge;
            }
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException)
        {
            Log.Warn("The channel service's answer can't be read");
        }
    }

    protected override void OnCreate() => Instance = this;

    protected override void OnDestroy() => Instance = null;
}
