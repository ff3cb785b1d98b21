using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Every way of paying, and that each delivers exactly once.</summary>
public sealed class PaymentTests : IDisposable
{
    /// <summary>The smallest top-up, and what it brings the first time.</summary>
    private const int Handful = 1, FirstTime = 120;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<IRecord?> sent = [];
    private GameDriver driver = null!;
    private int before;

    private int Gained => Common.userVo.money - before;

    public void Dispose()
    {
        Quit();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("config.json", PlatCode.OurAndriod, "alipayBt")]
    [InlineData("config.android.json", PlatCode.OurAndriod, "wechatBt")]
    [InlineData("config.store.json", PlatCode.GooglePlay, "")]
    [InlineData("config.store.json", PlatCode.Huawei, "")]
    [InlineData("config.store.json", PlatCode.Samsung, "")]
    [InlineData("config.store.json", PlatCode.Amazon, "")]
    [InlineData("config.store.json", PlatCode.Vivo, "")]
    [InlineData("config.ios.json", PlatCode.AppStoreIOS_EN, "")]
    [InlineData("config.channel.json", PlatCode.SDK_Quick, "")]
    public void Only_a_paid_order_is_delivered_and_nothing_of_it_stays_kept(string build, int code, string wallet)
    {
        Start(build, code);
        foreach (var (answer, gain) in new[] { ("cancelBt", 0), ("failBt", 0), ("confirmBt", FirstTime) })
        {
            Order();
            driver.Pay(answer, wallet);
            Assert.Equal(gain, Gained);
            Assert.False(Windows.IsOpen(nameof(WaitWin)) || Windows.IsOpen(WinName.BuyRmbWin));
        }

        sent.Clear();
        ComeBack();
        Assert.Equal(FirstTime, Gained);

        // One store is never told that a purchase has arrived, and repeats it.
        Assert.Equal(code == PlatCode.Amazon, sent.Exists(IsReceipt));
    }

    [Theory]
    [InlineData("config.store.json", PlatCode.GooglePlay, false)]
    [InlineData("config.store.json", PlatCode.GooglePlay, true)]
    [InlineData("config.ios.json", PlatCode.AppStoreIOS_EN, false)]
    [InlineData("config.ios.json", PlatCode.AppStoreIOS_EN, true)]
    public void A_game_that_ends_before_the_confirmation_delivers_once(string build, int code, bool hasServerHeard)
    {
        Start(build, code);
        Order();
        if (!hasServerHeard)
        {
            Net.Leave();
        }

        driver.Get<TouchArea>($"{Shopper.Till}/confirmBt").Click!(driver.Get(Shopper.Till));
        var secret = driver.Stage.Secrets.Get(code == PlatCode.GooglePlay ? $"OurPayReceipt_{Common.orderId}" : $"PayReceipt_1001_{Common.userId}");
        var transaction = System.Text.RegularExpressions.Regex.Match(secret, "[0-9A-F]{32}").Value;
        Assert.NotEmpty(transaction);
        Assert.True(SpinWait.SpinUntil(() => IsPaidOnServer() == hasServerHeard, TimeSpan.FromSeconds(10)));
        var had = before;
        Quit();
        Assert.All(Directory.GetFiles(folder, "*", SearchOption.AllDirectories), file => Assert.DoesNotContain(transaction, File.ReadAllText(file)));

        Start(build, code);
        before = had;
        ComeBack();
        Assert.Equal(FirstTime, Gained);
        Assert.Contains(sent, IsReceipt);

        sent.Clear();
        ComeBack();
        Assert.DoesNotContain(sent, IsReceipt);
    }

    [Fact]
    public void A_receipt_pays_one_order_of_its_own_product()
    {
        Start("config.json", PlatCode.OurAndriod);
        driver.OnServer(me =>
        {
            var payments = me.World.Module<Payments>();
            long Place(int product) => payments.Handle(me, new send_pay_moeny { pay_game_id = product }).pay_id;
            var receipt = StandInReceipt.New($"voidrim.{Handful}").Token;
            bool Pays(long order, string token) => payments.Handle(me, new send_samsung_result { user_pay_id = order, purchaseid = token }).result == 0;
            var (first, second, dearer) = (Place(Handful), Place(Handful), Place(6));

            Assert.False(Pays(first, receipt + "0") || Pays(dearer, receipt) || Pays(dearer + 1, receipt));
            Assert.True(Pays(first, receipt) && Pays(first, receipt));
            Assert.False(Pays(second, receipt));
            Assert.Equal(before + FirstTime, me.Info.money);
        });
    }

    [Fact]
    public void What_cannot_be_paid_says_why_and_blocks_nothing()
    {
        Start("config.json", PlatCode.OurAndriod);
        IncClass.gotoPay(999, 0);
        Assert.Contains("No pay data", driver.Texts());

        IncClass.gotoPay(Handful, 0);
        IncClass.gotoPay(2, 0);
        driver.Run(0.5);
        Assert.Equal((Handful, "6.00"), (Common.payGameId, driver.Text("Main/PayChooseWin/moneyNumLab")));

        Platform.InstalledPackages = [Wallet.Alipay];
        driver.ClickAndWait("Main/PayChooseWin/wechatBt");
        Assert.Contains(IncClass.Inter(1647), driver.Texts());
        driver.ClickAndWait("Main/PayChooseWin/closeBt");
        Assert.False(Common.isPaying);

        Common.PlatCode = PlatCode.Test;
        Order();
        Assert.Contains(IncClass.Inter(10604), driver.Texts());
        Assert.False(Common.isPaying || Common.isOrdering);
    }

    private static bool IsReceipt(IRecord? message) =>
        message is send_client_result or send_other_pay or send_google_result or send_huawei_result or send_samsung_result or send_amazon_result;

    private bool IsPaidOnServer()
    {
        var isPaid = false;
        driver.OnServer(me => isPaid = Payments.HasBought(me, Handful));
        return isPaid;
    }

    private void Note(ushort id, IRecord? message) => sent.Add(message);

    private void Start(string build, int code)
    {
        driver = new GameDriver(Game.MakeStage(new Desktop(), Path.Combine(folder, "client")), new() { Folder = folder }, startUpFile: build);
        driver.WaitUntil(() => Common.productIdList.Count > 0, "the product list");
        driver.Enter();
        (Common.PlatCode, before) = (code, Common.userVo.money);
        sent.Clear();
        Net.Sent += Note;
        driver.OpenWindow<SysWin>();
    }

    private void Quit()
    {
        Net.Sent -= Note;
        driver.Dispose();
    }

    private void Order()
    {
        IncClass.gotoPay(Handful, 0);
        driver.Run(0.5);
    }

    /// <summary>The overlay starts as it does after a login.</summary>
    private void ComeBack()
    {
        SysWin.Instance!.Node.DestroyNow();
        Common.isInitSysWin = true;
        driver.OpenWindow<SysWin>();
    }
}
