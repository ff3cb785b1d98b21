using Voidrim.Driver;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Which service does what for which build. A desktop hears of none.</summary>
public sealed class PlatformTests : IDisposable
{
    private readonly GameDriver driver = GameDriver.InGame();
    private readonly List<string> calls = [];

    public PlatformTests() => SDK_Android.Bridge = (target, method, arguments) => calls.Add($"{target} {method} {arguments.FirstOrDefault()}".Trim());

    public void Dispose()
    {
        SDK_Android.Bridge = null;
        SDK_Q.Service = null;
        (Common.PlatCode, Common.ChanelIdAD) = (PlatCode.OurAndriod, "");
        driver.Dispose();
    }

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
        (Common.PlatCode, Common.ChanelIdAD) = (platform, channel);
        SDK_Q.Service = new Channel(calls);
        Main.Instance.Node.GetOrAdd<SDK_Q>();

        SdkClass.login();
        SdkClass.onEnterGame();
        SdkClass.setUID("x");
        SdkClass.loginOut();

        Assert.Equal(expected, string.Join(", ", calls));
    }

    [Theory]
    [InlineData("""{"FunctionType":104,"age":9}""", 5, true)]
    [InlineData("""{"FunctionType":105,"age":20}""", 20, true)]
    [InlineData("""{"FunctionType":105,"age":-1,"realName":"true"}""", 18, true)]
    [InlineData("""{"FunctionType":105,"age":-1,"realName":"False"}""", 5, false)]
    [InlineData("nonsense", 5, true)]
    public void A_shop_tells_the_players_age(string answer, short age, bool isAllowed)
    {
        (Common.userAge, Common.isAllowEnterGame) = (5, true);
        Main.Instance.Node.GetOrAdd<SDK_Q>().onSuccess(answer);
        Assert.Equal((age, isAllowed), (Common.userAge, Common.isAllowEnterGame));
        Common.isAllowEnterGame = true;
    }

    private sealed class Channel(List<string> calls) : IChannelService
    {
        public int ChannelType => 27;

        public void Login() => calls.Add("login");

        public void Logout() => calls.Add("logout");

        public void CallFunction(int code) => calls.Add($"function {code}");

        public void Report(int what, IReadOnlyList<string> role) => calls.Add($"report {what}");
    }
}
