/*
 * Checks that the server refuses account changes and sales it cannot write to disk, and that the
 * old logins go on working. Each test lets the server save once, then puts a folder where the next
 * save needs a file, so that writing fails from there on. The account test tries its changes
 * against that obstacle, closes the server, removes the obstacle and starts a second server on the
 * same folder to see what was really stored. The order matters: whatever must survive has to be
 * saved before the obstacle is made.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What can't be saved is not confirmed, and the way in that a player had still works.</summary>
public sealed class UnsavedTests : IDisposable
{
    private const string Name = "visitor-1", Password = "first password", Phone = "13800138000", Mail = "ada@example.org";

    /// <summary>
    /// xUnit makes a new instance for every test case, so each case has a folder of its own,
    /// removed again in Dispose together with any obstacle left in it.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;
    /// <summary>
    /// Filled by the server's Tell callback in the order of the notices; the queue may be written
    /// from another thread than the test's.
    /// </summary>
    private readonly ConcurrentQueue<SaveNotice> notices = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <param name="obstacle">A folder in the place of a file fails like a full disk.</param>
    [Theory]
    [InlineData("accounts.json.new")]
    [InlineData("accounts.json.backup.new")]
    public async Task A_change_of_an_account_that_cannot_be_saved_is_refused_and_leaves_the_old_way_in(string obstacle)
    {
        // The block ends before the second server starts, so the two never use the folder at the
        // same time.
        using (var probe = new ServerProbe(new() { Folder = folder }))
        {
            await probe.EnterAsNewcomer(Name, Password);
            await probe.Get("register_account", "sid", "ada.stern", "pwd", Password, "is_user", "2");
            await SendCodes(probe);
            // The binding of the mail address succeeds because nothing blocks the disk yet. The
            // later change of password by mail needs this bound address.
            Assert.Equal(0, (await Bind(probe, new() { mail = Mail, code = int.Parse(probe.Codes[Mail]) })).result);
            probe.Server.Save();
            Directory.CreateDirectory(Path.Combine(folder, obstacle));

            // Sends new codes, as the one for the mail address has already been used for the
            // binding above.
            await SendCodes(probe);
            // Collects the answer of each change under a readable key. The comparison below pairs
            // key and value, so a failure names the change that got through.
            Dictionary<string, int> results = new()
            {
                ["name"] = (await Bind(probe, new() { new_acc_id = "new.name", new_pwd = "second password" })).result,
                ["phone"] = (await Bind(probe, new() { tel = Phone, code = int.Parse(probe.Codes[Phone]) })).result,
                ["platform"] = NumberOf(await probe.Get(
                    "bind_account", "plat", "5888", "sid", Name, "pwd", Password, "bind_sid", StandInToken.UserOf(StandInToken.New()))),
                ["new account"] = NumberOf(await probe.Get("register_account", "sid", "visitor-2", "pwd", Password, "is_user", "0")),
                ["password"] = NumberOf(await probe.Get(
                    "update_account_pwd", "mail", Mail, "code", probe.Codes[Mail], "tel", "", "new_pwd", "second password")),
            };
            await SendCodes(probe);
            results["phone's account"] = NumberOf(await probe.Get("get_account", "tel", Phone, "code", probe.Codes[Phone], "plat", "1111"));
            var token = StandInToken.New();
            var login = await probe.Get("login", "sid", "GP#" + StandInToken.UserOf(token), "pwd", token, "v", "1.0.0");
            // A login with an unknown platform token would have to create an account, so it is
            // refused as well. Its answer is an object, with the message as text rather than as a
            // number.
            Assert.Equal((LoginCode.Information, IncClass.Inter(Say.CannotBeSaved)),
                (login.GetProperty("code").GetInt32(), login.GetProperty("info").GetString()));
            Assert.All(results, result => Assert.Equal((result.Key, Say.CannotBeSaved), (result.Key, result.Value)));
            await CheckLogins(probe);

            // The disk is still full when the game is closed.
            probe.Server.Dispose();
            // The failed save on closing is expected here, so the faults it left are cleared
            // before the using block disposes of the probe.
            probe.Faults.Clear();
        }

        // Without the recursive flag this throws if the folder is not empty, so it also shows that
        // nothing was written into the obstacle.
        Directory.Delete(Path.Combine(folder, obstacle));
        using var later = new ServerProbe(new() { Folder = folder });
        await CheckLogins(later);
    }

    /// <summary>The world goes on, and its player knows how it stands with his progress.</summary>
    [Fact]
    public async Task Who_takes_a_name_or_buys_something_is_told_that_the_world_cannot_be_saved()
    {
        // With no delay a change is saved at once, so the failure shows during the test and not at
        // some later save.
        using var probe = new ServerProbe(new() { Folder = folder, Tell = notices.Enqueue, SaveDelay = TimeSpan.Zero });
        await probe.EnterAsNewcomer(Name, Password);
        probe.Server.Save();
        Directory.CreateDirectory(Path.Combine(folder, "world-1001.json.new"));

        var order = await probe.Ask<recv_pay_moeny>(send_pay_moeny.Id, new send_pay_moeny { pay_game_id = 1 });
        Assert.Equal((Say.NothingSoldUnsaved, 0), (order.result, order.pay_id));
        await probe.Ask<recv_update_user_name>(send_update_user_name.Id, new send_update_user_name { user_name = "Ada Stern" });
        // Two requests ran into the blocked disk, the order and the new name, but the player is
        // told once.
        Assert.Equal([SaveNotice.NotSaving], notices);
        probe.Server.Dispose();
        probe.Faults.Clear();
    }

    /// <summary>
    /// An answer that is not a number counts as 0, the value for success. A change that went
    /// through and returned an object therefore fails the comparison with CannotBeSaved.
    /// </summary>
    private static int NumberOf(JsonElement answer) => answer.ValueKind == JsonValueKind.Number ? answer.GetInt32() : 0;

    private static async Task SendCodes(ServerProbe probe)
    {
        await probe.Get("send_tel_code", "tel", Phone);
        await probe.Get("send_mail_code", "aid", "x", "mail", Mail, "inter", "en");
    }

    private static Task<recv_update_account> Bind(ServerProbe probe, send_update_account request) =>
        probe.Ask<recv_update_account>(send_update_account.Id, request);

    /// <summary>
    /// Logs in to both accounts, which share one password. Code 1 is a successful login, so an
    /// attempted change of name or password that had taken hold would show here.
    /// </summary>
    private static async Task CheckLogins(ServerProbe probe)
    {
        foreach (var name in new[] { Name, "ada.stern" })
        {
            Assert.Equal(1, (await probe.WebLogin(name, Password)).GetProperty("code").GetInt32());
        }
    }
}
