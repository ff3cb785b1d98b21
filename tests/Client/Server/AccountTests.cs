/*
 * Takes accounts through registration, login, renaming, recovery and proof of age, and checks what
 * is let in and what is refused. Requests go to a ServerProbe either as web calls (Get, WebLogin)
 * or, once a player has entered, as game messages (Ask). A web call answers with an object, whose
 * code is 1 for success and 0 for refusal, or with a bare number, 0 or one of the Say values.
 * Tests about a restart give two probes the same folder and close the first before they open the
 * second.
 */
using System.Text.Json;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The roads into the game and around it, as a player walks them.</summary>
public sealed class AccountTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task A_visitor_takes_a_name_and_finds_the_world_again_tomorrow()
    {
        // The block closes the first server before the second opens the same folder.
        using (var today = new ServerProbe(new() { Folder = folder }))
        {
            var info = await today.EnterAsNewcomer("visitor-1", "first password");
            var naming = new send_update_user_name { user_name = "Ada Stern" };
            Assert.Equal(0, (await today.Ask<recv_update_user_name>(send_update_user_name.Id, naming)).result);
            // Three pieces of one item are the mark by which tomorrow's player is known to be the
            // same.
            today.Server.Do(world => world.Find(info.user_id)!.Give(Tables.GoodsSort.Item, 13, 3));

            var bound = await today.Ask<recv_update_account>(
                send_update_account.Id, new send_update_account { new_acc_id = "ada.stern", new_pwd = today.Secret("second password") });
            Assert.Equal((0, "ada.stern"), (bound.result, bound.new_acc_id));

            // The old password is forgotten now: a crash must not bring it back.
            Assert.Contains("ada.stern", File.ReadAllText(Path.Combine(folder, "accounts.json")));
        }

        using var tomorrow = new ServerProbe(new() { Folder = folder });
        // The old name is gone, and the new name does not open with the old password. Only the new
        // pair does.
        Assert.Equal(0, Code(await tomorrow.WebLogin("visitor-1", "first password")));
        Assert.Equal(0, Code(await tomorrow.WebLogin("ada.stern", "first password")));
        var login = await tomorrow.WebLogin("ada.stern", "second password");
        // The "2" tells an account with a chosen name; guests are registered with "0".
        Assert.Equal((1, "2", 1001), (Code(login), login.GetProperty("is_user").GetString(), login.GetProperty("service_id").GetInt32()));
        Assert.Equal("Ada Stern", login.GetProperty("user_list")[0].GetProperty("name").GetString());

        Assert.Equal("Ada Stern", (await tomorrow.Enter("ada.stern", "second password")).my_user_name);
        Assert.Equal(3, (await tomorrow.Ask<recv_get_bag_list>(send_get_bag_list.Id)).goods_list.Single().num);
    }

    [Fact]
    public async Task The_news_waits_for_the_end_of_a_battle_and_then_opens_once()
    {
        using var probe = new ServerProbe();
        await probe.EnterAsNewcomer("visitor-1", "password");
        probe.Server.Advance(2 * Calendar.Minute);
        probe.Server.Do(world => Skirmish.Open(world.Players.Single(), "4019*3", "1511*2"));
        Assert.Equal(1, await IsRead());

        // The battle is over by now. The first login is told that the news is unread, and that
        // same login marks it as read for the next.
        probe.Server.Advance(10 * Calendar.Minute);
        Assert.Equal(0, await IsRead());
        Assert.Equal(1, await IsRead());

        // Not a mere question: each call is a login and can change what the next one answers.
        async Task<int> IsRead() => (await probe.WebLogin("visitor-1", "password")).GetProperty("is_notice_read").GetInt32();
    }

    /// <summary>His password may only be out of reach today, so it stays good however often he is let in without it.</summary>
    [Fact]
    public async Task A_guest_is_let_in_by_his_name_and_keeps_his_password_but_a_chosen_name_needs_its_own()
    {
        using var probe = new ServerProbe();
        await probe.Get("register_account", "sid", "visitor-1", "pwd", "password", "is_user", "0");
        await probe.Get("register_account", "sid", "ada.stern", "pwd", "password", "is_user", "2");
        // Each round asks for a password by name alone and logs in with the one it is given. After
        // six rounds the guest's first password must still work.
        for (var start = 0; start < 6; start++)
        {
            var given = await probe.Get("readmit_guest", "sid", "visitor-1");
            Assert.Equal(1, Code(await probe.WebLogin("visitor-1", given.GetProperty("pwd").GetString()!)));
        }

        Assert.Equal(1, Code(await probe.WebLogin("visitor-1", "password")));
        // A chosen name, an unknown one and an empty one get the same answer, so it does not tell
        // which names exist.
        foreach (var name in new[] { "ada.stern", "nobody", "" })
        {
            Assert.Equal(Say.WrongAccountOrPassword, (await probe.Get("readmit_guest", "sid", name)).GetInt32());
        }
    }

    /// <summary>
    /// The first name has a no-break space in it, the second ends in a zero-width space. On the
    /// screen they look like names with a plain space or with nothing at the end.
    /// </summary>
    [Theory]
    [InlineData("ada\u00A0stern")]
    [InlineData("ada.stern\u200B")]
    public async Task No_second_account_has_a_name_that_looks_the_same(string name)
    {
        using var probe = new ServerProbe();
        Assert.Equal(
            Say.NameNotAllowed, (await probe.Get("register_account", "sid", name, "pwd", "password", "is_user", "2")).GetInt32());
    }

    [Fact]
    public async Task Lost_accounts_come_back_from_the_worlds_and_each_still_needs_its_own_password()
    {
        (string Name, string Password, long Id)[] players = [("visitor-1", "first password", 0), ("second-player", "second password", 0)];
        using (var today = new ServerProbe(new() { Folder = folder }))
        {
            for (var i = 0; i < players.Length; i++)
            {
                // Written through the index, since a foreach variable would be a copy and the id
                // would be lost.
                players[i].Id = (await today.EnterAsNewcomer(players[i].Name, players[i].Password)).user_id;
            }
        }

        // The pattern also takes files whose names go on after accounts.json, so the worlds' own
        // files are all that is left to recover from.
        Array.ForEach(Directory.GetFiles(folder, "accounts.json*"), File.Delete);
        using var tomorrow = new ServerProbe(new() { Folder = folder });
        // A recovered account must not open with another player's password.
        Assert.Equal(0, Code(await tomorrow.WebLogin("second-player", "first password")));
        foreach (var (name, password, id) in players)
        {
            Assert.Equal(id, (await tomorrow.Enter(name, password)).user_id);
        }
    }

    /// <param name="isMarked">Not if the account is older than the marks.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_has_never_played_here_does_not_become_the_guest_of_a_second_player(bool isMarked)
    {
        using var probe = new ServerProbe();
        // An account registered through the visitor's address gets the mark, one registered
        // through the plain address does not. Neither may be handed out as this visitor's guest.
        var address = isMarked ? probe.Server.VisitorAddress : probe.Server.Address;
        await Engine.Web.Get($"{address}register_account?sid=second-player&pwd=password&is_user=0");
        // %23 is an encoded #, so the name arrives with the prefix CQ# before it. A login alone
        // does not count as having played.
        await Engine.Web.Get($"{probe.Server.VisitorAddress}login?sid=CQ%23second-player&pwd=password");
        Assert.Null(probe.Server.ReadmitGuest(""));

        // An empty name asks for whichever guest belongs here. Now there is one, and it must be
        // this account and not the earlier one.
        await probe.Get("register_account", "sid", "visitor-1", "pwd", "password", "is_user", "0");
        Assert.Equal("visitor-1", probe.Server.ReadmitGuest("")?.Name);
    }

    [Fact]
    public async Task A_platforms_user_needs_his_token_and_has_one_account()
    {
        using var probe = new ServerProbe();
        var token = StandInToken.New();
        // The user's id is derived from the token, so another new token does not fit this user and
        // is refused.
        var user = StandInToken.UserOf(token);
        await probe.Get("register_account", "sid", "visitor-1", "pwd", "password", "is_user", "0");

        Assert.Equal(1, Code(await Enter("GP#", token)));
        Assert.Equal(0, Code(await Enter("GP#", StandInToken.New())));

        // Where an id is its own password, it opens no account of another platform.
        Assert.NotEqual(OpenId(await Enter("GP#", token)), OpenId(await Enter("IOS#", user)));
        // The password is checked first: a wrong one gets the general refusal, and only the right
        // one learns that the platform's user already has an account.
        Assert.Equal(Say.WrongAccountOrPassword, (await Bind("wrong one")).GetInt32());
        Assert.Equal(Say.AccountExists, (await Bind("password")).GetInt32());

        static string? OpenId(JsonElement login) => login.GetProperty("open_id").GetString();
        // The prefix before the user's id chooses the platform, so the same id can stand for
        // different accounts.
        Task<JsonElement> Enter(string prefix, string password) => probe.Get("login", "sid", prefix + user, "pwd", password, "v", "1.0.0");
        Task<JsonElement> Bind(string password) =>
            probe.Get("bind_account", "plat", "5888", "sid", "visitor-1", "pwd", password, "bind_sid", user);
    }

    [Fact]
    public async Task A_phone_code_opens_the_account_once_and_in_time()
    {
        const string Phone = "13800138000";
        using var probe = new ServerProbe();
        await probe.Get("send_tel_code", "tel", Phone);
        // One second more than five minutes, after which the right code is refused too.
        probe.Server.Advance(301);
        Assert.Equal(Say.CodeExpired, (await Enter()).GetInt32());

        await probe.Get("send_tel_code", "tel", Phone);
        // A single wrong code does not use up the right one, for the next call still succeeds with
        // it. Once it has succeeded, the code is spent.
        Assert.Equal(Say.WrongInput, (await probe.Get("get_account", "tel", Phone, "code", "1", "plat", "1111")).GetInt32());
        var first = await Enter();
        Assert.Equal(Say.CodeExpired, (await Enter()).GetInt32());

        // A second device gets a password of its own, and the first one keeps working.
        await probe.Get("send_tel_code", "tel", Phone);
        var second = await Enter();
        foreach (var device in new[] { first, second })
        {
            var login = await probe.WebLogin(device.GetProperty("my_acc").GetString()!, device.GetProperty("pwd").GetString()!);
            Assert.Equal((1, Phone), (Code(login), login.GetProperty("tel").GetString()));
        }

        // Who guesses has a few tries, and then not even the right code is of use.
        await probe.Get("send_tel_code", "tel", Phone);
        // Five wrong tries use up the code, so the right one is then answered as if it had
        // expired.
        for (var tries = 0; tries < 5; tries++)
        {
            await probe.Get("get_account", "tel", Phone, "code", "1", "plat", "1111");
        }

        Assert.Equal(Say.CodeExpired, (await Enter()).GetInt32());

        // Reads the code at the moment of the call, so it is the one sent last.
        Task<JsonElement> Enter() => probe.Get("get_account", "tel", Phone, "code", probe.Codes[Phone], "plat", "1111");
    }

    [Fact]
    public async Task A_forgotten_password_is_replaced_by_mail()
    {
        const string Mail = "ada@example.org";
        using var probe = new ServerProbe();
        await probe.EnterAsNewcomer("ada.stern", "forgotten");
        await probe.Get("send_mail_code", "aid", "x", "mail", Mail, "inter", "en");
        // The game message carries the code as a number, while the web calls take it as text.
        var binding = new send_update_account { mail = Mail, code = int.Parse(probe.Codes[Mail]) };
        Assert.Equal(0, (await probe.Ask<recv_update_account>(send_update_account.Id, binding)).result);

        // The first code went into binding the address; changing the password takes one of its
        // own.
        await probe.Get("send_mail_code", "aid", "x", "mail", Mail, "inter", "en");
        var code = probe.Codes[Mail];
        // Checking a code does not spend it: the same one is used again for the change that
        // follows.
        Assert.Equal(0, (await probe.Get("check_code", "mail", Mail, "code", code, "tel", "")).GetInt32());
        var changed = await probe.Get("update_account_pwd", "mail", Mail, "code", code, "tel", "", "new_pwd", probe.Secret("remembered"));
        Assert.Equal(0, changed.GetInt32());

        // The change must shut out the old password as well as let in the new one.
        Assert.Equal(0, Code(await probe.WebLogin("ada.stern", "forgotten")));
        Assert.Equal(1, Code(await probe.WebLogin("ada.stern", "remembered")));
    }

    [Fact]
    public async Task An_identity_number_proves_the_age_and_is_not_kept()
    {
        // The long form has the full birth date and ends in a check character. The short form has
        // no such character and a year of two digits, so 451231 has to be read as 1945-12-31.
        const string Number = "11010519491231002X", OldNumber = "110105451231002";
        using var probe = new ServerProbe(new() { Folder = folder, ChecksAge = true });
        probe.Secret(Number);
        Assert.True((await probe.EnterAsNewcomer()).last_user_code_time > 0);

        // The third number is the second with its last character changed from X to 1, which breaks
        // the check. It is refused, and the birth date proved before stays 19491231.
        foreach (var (number, result, birth) in new[]
        {
            (OldNumber, 0, "19451231"), (Number, 0, "19491231"), (Number[..17] + "1", Say.WrongInput, "19491231"),
        })
        {
            var request = new send_user_code_attest { user_code = number };
            Assert.Equal(result, (await probe.Ask<recv_user_code_attest>(send_user_code_attest.Id, request)).result);
            var proof = (await probe.WebLogin("commander", "correct horse")).GetProperty("user_code").GetString()!;
            // The proof holds the birth date as eight digits from position 6, even for the short
            // number, which has only six.
            Assert.Equal(birth, proof.Substring(6, 8));
        }

        // Closes the server before its files are read, so that what it writes on the way out is
        // searched too.
        probe.Server.Dispose();
        var files = string.Concat(Directory.GetFiles(folder).Select(File.ReadAllText));
        // Shows that the account did reach the files; without it the two checks below would also
        // pass on an empty folder.
        Assert.Contains("commander", files);
        Assert.DoesNotContain(Number, files);
        Assert.DoesNotContain("correct horse", files);
    }

    [Fact]
    public void A_message_that_cannot_be_read_does_not_show_its_password()
    {
        using var probe = new ServerProbe();
        var body = new List<byte>();
        proto_config.AddBuf(new recv_update_account { new_pwd = probe.Secret("unreadable") }, body);

        // The last byte is cut off, so the message ends too early and must come back as null, with
        // a line in the log.
        Assert.Null(Net.recv(recv_update_account.Id, [.. body.SkipLast(1)]));
        Assert.Contains(probe.Log, line => line.Contains("14602"));
    }

    [Fact]
    public async Task New_tables_are_offered_from_their_folder_and_nothing_else_is()
    {
        // The folders below updates make up the version: 1.0 and 7 are offered as 1.0.7, after the
        // 1.0.0 that the list begins with.
        var tables = Directory.CreateDirectory(Path.Combine(folder, "updates", "1.0", "7"));
        File.WriteAllText(Path.Combine(tables.FullName, "item_config.json"), "[]");
        using var probe = new ServerProbe(new() { Folder = folder });
        await probe.EnterAsNewcomer();

        var login = await probe.WebLogin("commander", "correct horse");
        Assert.Equal("1.0.0,1.0.7", login.GetProperty("service_list")[0].GetProperty("v").GetString());
        // A folder is answered with links to what it holds, with a slash after the name of a
        // subfolder.
        Assert.Equal("<a href=\"7/\">7/</a>\n", await Read("1.0"));
        Assert.Equal("<a href=\"item_config.json\">item_config.json</a>\n", await Read("1.0/7/"));
        Assert.Equal("[]", await Read("1.0/7/item_config.json"));
        // %2f is an encoded slash. Three steps up from updates/1.0/7 lead to the folder with the
        // accounts, and the answer must be empty.
        Assert.Equal("", await Read("1.0/7/..%2f..%2f..%2faccounts.json"));

        async Task<string> Read(string path) => (await Engine.Web.Get(probe.Server.Address + "data/vq_rpg/" + path)).Body;
    }

    /// <summary>
    /// Only for answers that are objects; a bare number is read with GetInt32 directly.
    /// </summary>
    private static int Code(JsonElement login) => login.GetProperty("code").GetInt32();
}
