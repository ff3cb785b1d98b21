/*
 * Checks which outside service SdkClass and SDK_Q address for each platform code. A Recorder takes
 * the place of both the Android side and the channel and writes each call as text into one list,
 * so tests compare plain strings, order included. The platform code and the services are static,
 * so they are set before the calls under test.
 */
using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Which service does what for which build.</summary>
public sealed class PlatformTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance for each case, so every case has a fresh game and an empty list.
    /// </summary>
    private readonly GameDriver driver = GameDriver.InGame();
    private readonly List<string> calls = [];

    public void Dispose()
    {
        // Both values are static and would otherwise decide the platform of later tests.
        Common.PlatCode = PlatCode.OurAndriod;
        Common.ChanelIdAD = "";
        driver.Dispose();
    }

    /// <summary>
    /// The last argument lists what login, entering the game, setting the id and logging out bring
    /// about, in that order. An empty text means that no service is called. With OurAndriod,
    /// channel "7" adds the report of a login that the same platform lacks without a channel.
    /// </summary>
    [Theory]
    [InlineData(PlatCode.Test, "", "")]
    [InlineData(PlatCode.OurAndriod, "", "")]
    [InlineData(PlatCode.OurAndriod, "7", "activity sendLoginSuccess 2")]
    [InlineData(PlatCode.AppStoreIOS_CN, "", "")]
    [InlineData(PlatCode.GooglePlay, "", "activity doLogin, activity sendLoginSuccess 2, activity setGUId x, activity doLoginOut")]
    [InlineData(10_000, "", "activity setGUId x")]
    [InlineData(PlatCode.SDK_Quick, "", "login, report 2, activity setGUId x, logout")]
    public void Each_platform_has_its_service(int platform, string channel, string expected)
    {
        Common.PlatCode = platform;
        Common.ChanelIdAD = channel;
        var recorder = new Recorder(calls);
        Platform.Android = recorder;
        Platform.Channel = recorder;
        // The calls to the channel pass through this component, so it must be on the main node
        // before login.
        Main.Instance.Node.GetOrAdd<SDK_Q>();

        SdkClass.login();
        SdkClass.onEnterGame();
        SdkClass.setUID("x");
        SdkClass.loginOut();

        Assert.Equal(expected, string.Join(", ", calls));
    }

    [Theory]
    [InlineData(PlatCode.GooglePlay, "activity setGUId x, ")]
    [InlineData(PlatCode.SDK_Quick, "")]
    public void Events_and_the_group_reach_every_Android_build_and_the_special_id_only_a_shops(int platform, string special)
    {
        Common.PlatCode = platform;
        Common.QQGroup = "42";
        Common.QQGroupKey = "key";
        Platform.Android = new Recorder(calls);

        SdkClass.setUID_Spicial("x");
        SdkClass.sendRecordEvent("BagWin");
        SdkClass.joinQQGroup();

        // The key is used to join, while the number 42 is what gets copied and shown to the
        // player.
        Assert.Equal(
            $"{special}activity sendRecordEvent BagWin, activity joinQQGroup key, application copyText 42", string.Join(", ", calls));
        Assert.Contains(IncClass.Inter(Say.GroupNumberCopied, "42"), driver.Texts("Main/TipWin"));
    }

    [Theory]
    [InlineData("""{"FunctionType":104,"age":9}""", 5, true)]
    [InlineData("""{"FunctionType":105,"age":20}""", 20, true)]
    [InlineData("""{"FunctionType":105,"age":-1,"realName":"true"}""", 18, true)]
    [InlineData("""{"FunctionType":105,"age":-1,"realName":"False"}""", 5, false)]
    [InlineData("nonsense", 5, true)]
    public void A_shop_tells_the_players_age(string answer, short age, bool isAllowed)
    {
        Common.userAge = 5;
        Common.isAllowEnterGame = true;
        // A given age of 20 is taken over. With -1, a realName of "true" makes the player 18,
        // while "False" leaves the age at 5 and bars him. Another FunctionType or unreadable text
        // changes nothing.
        Main.Instance.Node.GetOrAdd<SDK_Q>().onSuccess(answer);
        Assert.Equal((age, isAllowed), (Common.userAge, Common.isAllowEnterGame));
        Common.isAllowEnterGame = true;
    }

    [Fact]
    public void A_shop_without_a_dialog_leaves_the_last_question_to_the_game()
    {
        Platform.Channel = new Recorder(calls);
        // The recorder reports no exit dialog, so the game asks by itself. Nothing may be called
        // before the player confirms.
        Main.Instance.Node.GetOrAdd<SDK_Q>().onExit();
        driver.Run(0.5);
        Assert.Empty(calls);

        driver.Confirm();
        Assert.Equal(["exit"], calls);
    }

    /// <summary>
    /// Shares the list of the test through its constructor. Queries return fixed values, and the
    /// methods with empty bodies leave no trace in the comparison.
    /// </summary>
    private sealed class Recorder(List<string> calls) : IAndroidSide, IChannelService
    {
        public int ChannelType => 27;

        public string UserId => "";

        public bool HasExitDialog => false;

        /// <summary>
        /// Only the first argument is written. Without arguments Trim removes the blank left at the
        /// end, giving "activity doLogin".
        /// </summary>
        public void Call(AndroidTarget target, string method, IReadOnlyList<string> arguments) =>
            calls.Add($"{target.ToString().ToLowerInvariant()} {method} {(arguments is [var first, ..] ? first : "")}".Trim());

        public void Login() => calls.Add("login");

        public void Logout() => calls.Add("logout");

        public void CallFunction(ChannelFunction code) => calls.Add($"function {code}");

        /// <summary>
        /// Written as a number, so the expected texts read "report 2".
        /// </summary>
        public void Report(RoleReport what, IReadOnlyList<string> role) => calls.Add($"report {(int)what}");

        public void Exit() => calls.Add("exit");

        public void Pay(ChannelOrder order, IReadOnlyList<string> role) => calls.Add($"pay {order.CpOrderId}");

        public bool IsSupported(ChannelFunction code) => false;

        public string GetConfigValue(string key) => "";

        public void SetListener(SDK_Q listener) { }

        public void ShowToolbar(ToolbarPlace place) { }

        public void HideToolbar() { }

        public void EndGame() { }
    }
}
