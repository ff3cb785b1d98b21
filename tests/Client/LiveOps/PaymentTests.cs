using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Every way of paying, and that each delivers exactly once.</summary>
public sealed class PaymentTests : IDisposable
{
    /// <summary>The smallest top-up, and what it brings the first time.</summary>
    private const int Handful = 1, FirstTime = 120;

    /// <summary>
    /// What the client has sent since Start or the last Clear. Tests look here for receipts,
    /// because a repeated one changes no balance.
    /// </summary>
    private readonly List<IRecord?> sent = [];
    /// <summary>
    /// Replaced by KillAndStart, which deletes the earlier one, so Dispose has one folder left to
    /// remove.
    /// </summary>
    private string folder = Directory.CreateTempSubdirectory().FullName;
    private GameDriver driver = null!;
    /// <summary>
    /// The balance before the payment. Start sets it from the present balance, so a test that
    /// restarts after a payment has to put the old value back.
    /// </summary>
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
        // All three answers are given in one game: after cancelling and failing the gain is still
        // 0, and neither may block the order that follows.
        foreach (var (answer, gain) in new[] { ("cancelBt", 0), ("failBt", 0), ("confirmBt", FirstTime) })
        {
            Order();
            driver.Pay(answer, wallet);
            Assert.Equal(gain, Gained);
            Assert.False(Windows.IsOpen(nameof(WaitWin)) || Windows.IsOpen(WinName.BuyRmbWin));
        }

        // Forgets the receipts of the payment itself, so that those found below were sent by the
        // overlay's new start.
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
            // With the line gone before the payment, the receipt can be kept but not reach the
            // server.
            Net.Leave();
        }

        // Picks the transaction's number out of the kept receipt, to search the files for it
        // later.
        var transaction = System.Text.RegularExpressions.Regex.Match(ClickPay(), "[0-9A-F]{32}").Value;
        Assert.NotEmpty(transaction);
        // Waits without running a frame: the server may book the payment meanwhile, but the client
        // does not get to handle its confirmation.
        Assert.True(SpinWait.SpinUntil(() => IsPaidOnServer() == hasServerHeard, TimeSpan.FromSeconds(10)));
        var had = before;
        Quit();
        // The receipt has to survive the end of the game, yet its transaction number may not stand
        // readable in any file.
        Assert.All(Directory.GetFiles(folder, "*", SearchOption.AllDirectories),
            file => Assert.DoesNotContain(transaction, File.ReadAllText(file)));

        Start(build, code);
        before = had;
        ComeBack();
        Assert.Equal(FirstTime, Gained);
        // The receipt is sent again even if the server had booked it, since the client never saw
        // that. The gain stays the same because the server recognises it.
        Assert.Contains(sent, IsReceipt);

        // By now the confirmation has come, so another start has nothing left to send.
        sent.Clear();
        ComeBack();
        Assert.DoesNotContain(sent, IsReceipt);
    }

    [Theory]
    [InlineData("config.json", PlatCode.OurAndriod)]
    [InlineData("config.store.json", PlatCode.GooglePlay)]
    [InlineData("config.ios.json", PlatCode.AppStoreIOS_EN)]
    public void At_the_confirmation_the_files_hold_the_delivery(string build, int code)
    {
        Start(build, code);
        OpenTill();
        Assert.NotEmpty(ClickPay());
        // Brackets and braces are trimmed from what is kept, so an empty list has length zero too.
        // The kill follows at this very moment, when the receipt is gone and only the saved world
        // can still hold the delivery.
        driver.WaitUntil(() => KeptReceipt().Length == 0, "the confirmation");

        KillAndStart(build, code);
        Assert.Equal(FirstTime, Gained);
        ComeBack();
        Assert.Equal(FirstTime, Gained);
    }

    [Theory]
    [InlineData("config.json", PlatCode.OurAndriod)]
    [InlineData("config.store.json", PlatCode.GooglePlay)]
    [InlineData("config.ios.json", PlatCode.AppStoreIOS_EN)]
    public void A_delivery_that_is_not_in_the_files_is_not_confirmed_and_comes_again_after_a_kill(string build, int code)
    {
        Start(build, code);
        OpenTill();
        // Saved while this is still possible, so the files hold a world with the order but without
        // its delivery.
        driver.Server.Save();
        driver.ExpectedFault = "world-1001 is not saved";
        // A directory under the name of the file that a save writes first makes each save of the
        // world fail.
        Directory.CreateDirectory(Path.Combine(folder, "world-1001.json.new"));
        ClickPay();
        driver.Run(1);
        Assert.Equal(FirstTime, Gained);
        // The money is there in memory, but the receipt must stay: after a kill it is all that can
        // bring the delivery back.
        Assert.NotEmpty(KeptReceipt());
        Order();
        Assert.Contains("Nothing is sold while the game cannot be saved.", driver.Texts());

        // The blocking directory is not copied along, so the new game can save, deliver and at
        // last confirm.
        KillAndStart(build, code);
        ComeBack();
        Assert.Equal((FirstTime, ""), (Gained, KeptReceipt()));
    }

    [Fact]
    public void A_receipt_without_a_verdict_is_sent_again_after_fifteen_seconds()
    {
        Start("config.ios.json", PlatCode.AppStoreIOS_EN);
        OpenTill();
        driver.ExpectedFault = "world-1001 is not saved";
        driver.Server.Save();
        var obstacle = Directory.CreateDirectory(Path.Combine(folder, "world-1001.json.new"));
        ClickPay();
        // One second short of the repeat: one receipt has gone out, and with the save blocked no
        // verdict has come back.
        driver.Run(14);
        Assert.Single(sent, IsReceipt);

        obstacle.Delete();
        // Passes the fifteenth second with the way to the file clear. The second receipt is
        // confirmed, and the gain shows that it was not paid twice.
        driver.Run(2);
        Assert.Equal((2, FirstTime, ""), (sent.Count(IsReceipt), Gained, KeptReceipt()));
    }

    [Fact]
    public void A_store_that_answers_at_the_login_leaves_the_receipt_to_who_ordered()
    {
        Start("config.ios.json", PlatCode.AppStoreIOS_EN);
        Order();
        var buyer = Common.userId;
        // The player goes back to the login between order and answer, so the store's reply arrives
        // when Common.userId no longer names the buyer.
        IncClass.returnLoginWin(false);
        driver.Run(1);
        Common.receipt = """{"TransactionID":"late","Payload":"a"}""";
        BuyRmbWin.paySuccessBack();
        Assert.NotEqual(buyer, Common.userId);
        // Kept under the buyer's id, so that it is sent when that player returns and not for
        // whoever logs in next.
        Assert.Contains("late", driver.Stage.Secrets.Get($"PayReceipt_1001_{buyer}"));
    }

    [Fact]
    public void Broken_reports_of_stores_are_neither_kept_nor_sent()
    {
        Start("config.ios.json", PlatCode.AppStoreIOS_EN);
        var main = GameDriver.Main;
        // The reports that follow lack a part, have a word where a number belongs, or cannot be
        // parsed. None may throw, for a store's callback has nobody to catch it.
        main.googlePlayPaySuccess("data|token|7");
        main.googlePlayPaySuccess("data|token|seven|signature");
        main.amazonPaySuccess("receipt|7");
        main.samsungPaySuccess("purchase");
        main.huaweiPaySuccess("[");
        main.huaweiPaySuccess("""{"developerPayload":"7","productId":"a","purchaseToken":"b"}""");
        Common.orderId = 7;
        // Unlike a usable receipt this one has no TransactionID, so the order is reported as not
        // completed instead of being sent.
        Common.receipt = """{"Payload":"a"}""";
        BuyRmbWin.paySuccessBack();
        driver.Run(0.5);

        Assert.Contains(IncClass.Inter(Say.PurchaseNotCompleted, "7"), driver.Texts());
        Assert.DoesNotContain(sent, IsReceipt);
        // Both places are joined, so one comparison shows that nothing is kept in either.
        Assert.Equal("", driver.Stage.Secrets.Get("OurPayReceipt_7") + KeptReceipt());
    }

    [Fact]
    public void The_product_list_is_asked_for_with_growing_pauses_until_it_comes()
    {
        Start("config.json", PlatCode.OurAndriod);
        var address = Common.GetProductListUrl;
        Common.GetProductListUrl = "";
        Common.productIdList.Clear();

        // It tries at once, and after 1, 3 and 7 seconds.
        IncClass.getProductList();
        // The first three tries, at 0, 1 and 3 seconds, meet the empty address. It is restored at
        // 4, yet at 6.5 the list is still empty, and the try at 7 has filled it by 7.5.
        driver.Run(4);
        Common.GetProductListUrl = address;
        driver.Run(2.5);
        Assert.Empty(Common.productIdList);
        driver.Run(1);
        Assert.NotEmpty(IncClass.getPrice(Handful));
    }

    /// <summary>
    /// Without an attested identity nothing is sold. For the same person and product, 170 already
    /// paid this month leaves room for the purchase and 171 does not.
    /// </summary>
    [Theory]
    [InlineData("", Handful, 0, false)]
    [InlineData("11010520220101001X", Handful, 0, false)]
    [InlineData("110105201501010017", 2, 170, true)]
    [InlineData("110105201501010017", 2, 171, false)]
    [InlineData("110105201501010017", 3, 0, false)]
    [InlineData("110105201001010010", 3, 0, true)]
    [InlineData("11010519491231002X", 6, 1000, true)]
    public void The_server_keeps_to_the_limits_of_minors_itself(string identity, int product, int paidThisMonth, bool isSold)
    {
        driver = new GameDriver(settings: new() { ChecksAge = true });
        driver.Enter();
        driver.OnServer(me =>
        {
            if (identity.Length > 0)
            {
                me.World.Module<AgeRules>().Handle(me, new send_user_code_attest { user_code = identity });
            }

            me.Info.pay_all_money = paidThisMonth;
            // Puts the order to the server's module itself, so no check in the client can answer
            // for it. A sale gives no exception, and a refusal must carry the text about age.
            var refusal = Record.Exception(() => me.World.Module<Payments>().Handle(me, new send_pay_moeny { pay_game_id = product }));
            Assert.Equal(isSold ? null : Say.AgeForbidsPurchase, (refusal as Refusal)?.Text);
        });
    }

    [Fact]
    public void A_receipt_pays_one_order_of_its_own_product()
    {
        Start("config.json", PlatCode.OurAndriod);
        driver.OnServer(me =>
        {
            var payments = me.World.Module<Payments>();
            var receipt = StandInReceipt.New($"voidrim.{Handful}").Token;
            // Orders are numbered from the clock's seconds times 1000. The three below are made
            // within one second, so their numbers follow each other, and the fourth belongs to no
            // order.
            var first = me.World.Clock.Now * 1000L;
            var (second, dearer, unknown) = (first + 1, first + 2, first + 3);
            Array.ForEach([Handful, Handful, 6], product => payments.Handle(me, new send_pay_moeny { pay_game_id = product }));

            // Refused are a token that was altered, a receipt for a cheaper product than the one
            // ordered, and an altered token for an unknown order.
            Assert.False(Pays(first, receipt + "0") || Pays(dearer, receipt) || Pays(unknown, receipt + "0"));
            // The same receipt for the same order counts as paid both times, which a client that
            // repeats it relies on; the balance below shows a single delivery.
            Assert.True(Pays(first, receipt) && Pays(first, receipt));
            // A receipt that is used up cannot pay another order, even one for the same product.
            Assert.False(Pays(second, receipt));
            Assert.Equal(before + FirstTime, me.Info.money);

            // Its order was lost with a damaged file.
            Assert.True(Pays(unknown, StandInReceipt.New($"voidrim.{Handful}").Token));
            Assert.True(me.Info.money > before + FirstTime);

            // Judges by whether the order stands among the paid ones afterwards, so an order paid
            // earlier gives true as well.
            bool Pays(long order, string token)
            {
                payments.Handle(me, new send_samsung_result { user_pay_id = order, purchaseid = token });
                return Payments.PaidBy(me).Any(paid => paid.Id == order);
            }
        });
    }

    [Fact]
    public void What_cannot_be_paid_says_why_and_blocks_nothing()
    {
        Start("config.json", PlatCode.OurAndriod);
        IncClass.gotoPay(999, 0);
        Assert.Contains("No pay data", driver.Texts());

        IncClass.gotoPay(Handful, 0);
        // A second order while the first is open is ignored: product and price in the window
        // remain those of the first.
        IncClass.gotoPay(2, 0);
        driver.Run(0.5);
        Assert.Equal((Handful, "6.00"), (Common.payGameId, driver.Text("Main/PayChooseWin/moneyNumLab")));

        // With one wallet installed, choosing the other must end in a message and leave the window
        // usable.
        Platform.InstalledPackages = [Wallet.Alipay];
        driver.ClickAndWait("Main/PayChooseWin/wechatBt");
        Assert.Contains(IncClass.Inter(Say.FirstWalletMissing), driver.Texts());
        driver.ClickAndWait("Main/PayChooseWin/closeBt");
        // Closing the window has to release the payment, or every later order would be ignored
        // like the second one above.
        Assert.False(Common.isPaying);

        Common.PlatCode = PlatCode.Test;
        Order();
        Assert.Contains(IncClass.Inter(Say.NoPaymentsHere), driver.Texts());
        Assert.False(Common.isPaying || Common.isOrdering);
    }

    /// <summary>
    /// The messages by which the different stores' payments are reported to the server; null counts
    /// as none.
    /// </summary>
    private static bool IsReceipt(IRecord? message) =>
        message is send_client_result or send_other_pay or send_google_result or send_huawei_result or send_samsung_result
            or send_amazon_result;

    private bool IsPaidOnServer()
    {
        var isPaid = false;
        driver.OnServer(me => isPaid = Payments.HasBought(me, Handful));
        return isPaid;
    }

    /// <summary>
    /// A method of its own, so that Quit can take the same handler off Net.Sent, which outlives the
    /// single game.
    /// </summary>
    private void Note(ushort id, IRecord? message) => sent.Add(message);

    /// <summary>
    /// The product list must be there before anything can be ordered. Recording starts before
    /// SysWin opens, because the overlay sends kept receipts as it starts and those have to be
    /// noted.
    /// </summary>
    private void Start(string build, int code)
    {
        driver = new GameDriver(
            Game.MakeStage(new Desktop(), Path.Combine(folder, "client")), new() { Folder = folder }, startUpFile: build);
        driver.WaitUntil(() => Common.productIdList.Count > 0, "the product list");
        driver.Enter();
        Common.PlatCode = code;
        StandInDialog.ForDevelopers = true;
        before = Common.userVo.money;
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

    /// <summary>
    /// Some builds ask for a wallet first and others go straight to the till; afterwards both stand
    /// before the same dialog.
    /// </summary>
    private void OpenTill()
    {
        Order();
        if (Windows.IsOpen(WinName.PayChooseWin))
        {
            driver.ClickAndWait("Main/PayChooseWin/alipayBt");
        }
    }

    /// <summary>No frame passes. Returns what is kept of the payment.</summary>
    private string ClickPay()
    {
        // Calls the handler itself, since a click by the driver would run frames and might let the
        // confirmation in.
        driver.Get<TouchArea>($"{Shopper.Till}/confirmBt").Click!(driver.Get(Shopper.Till));
        return KeptReceipt();
    }

    /// <summary>Whatever would pay the order again after a restart.</summary>
    private string KeptReceipt() => driver.Stage.Secrets.Get(Common.PlatCode switch
    {
        PlatCode.OurAndriod => "StandIn_Notices",
        PlatCode.GooglePlay => $"StandIn_Purchases_{Common.PlatCode}_{Common.userId}",
        _ => $"PayReceipt_1001_{Common.userId}",
    }).Trim('[', ']', '{', '}');

    /// <summary>The game goes on from the files as they lie at this moment: what an orderly end writes is thrown away.</summary>
    private void KillAndStart(string build, int code)
    {
        // The old folder and balance are held here, as folder changes now and Start will overwrite
        // before.
        var (old, had) = (folder, before);
        folder = Directory.CreateTempSubdirectory().FullName;
        // Unfinished saves and the marks of a running game are left behind; copied marks would
        // make the new folder look taken.
        foreach (var file in Directory.GetFiles(old, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) != ".new" && !file.EndsWith("in-use")))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(old, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        // Quit comes after the copying. It may still write to the old folder, which is deleted
        // unread, so the new game sees the files as a kill would leave them.
        Quit();
        Directory.Delete(old, recursive: true);
        Start(build, code);
        before = had;
    }

    /// <summary>The overlay starts as it does after a login.</summary>
    private void ComeBack()
    {
        // Destroyed at once and flagged for its first start; an overlay that is merely reopened
        // would not look for kept receipts.
        SysWin.Instance!.Node.DestroyNow();
        Common.isInitSysWin = true;
        driver.OpenWindow<SysWin>();
    }
}
