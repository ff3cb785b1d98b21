/*
 * Answers the login and the query for a server's state. LogIn goes through the closed notice, the
 * client's version and the credentials in that order, and the first that fails decides the reply.
 * A newcomer then gets a commander, and the reply gathers the account, its players, the servers
 * and the news. For a newcomer Notices.AreDue is not even called: it marks the news as seen, so
 * they stay due for a later login.
 */
using System.Collections.Specialized;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

internal sealed class LoginPages : WebPages
{
    /// <summary>Clients take a mere number for an answer that has broken off, so a refusal goes out with its words.</summary>
    public object login(NameValueCollection query)
    {
        try
        {
            return LogIn(query);
        }
        catch (Refusal refusal)
        {
            // Catches what LogIn throws at any step, so the client gets the text in the form of a
            // notice.
            return new { code = LoginCode.Information, info = language_config.Text(refusal.Text) };
        }
    }

    public object getserverinfo(NameValueCollection query)
    {
        // Compared as text, so a missing or unreadable id finds no server and is answered as
        // closed instead of being refused.
        var server = GameServers.All.FirstOrDefault(server => server.Id.ToString() == query["service_id"]);
        return new { state = ((int)(server?.State ?? ServerState.Closed)).ToString() };
    }

    private object LogIn(NameValueCollection query)
    {
        if (Server.Settings.ClosedNotice.Length > 0)
        {
            return new { code = LoginCode.Information, info = Server.Settings.ClosedNotice };
        }

        // Versions compare number by number, so 1.0.9 is below 1.0.10. A version that is missing
        // or can't be parsed is let through.
        if (Version.TryParse(query["v"], out var version) && version < Server.Settings.LeastVersion)
        {
            return new { code = LoginCode.NewVersion };
        }

        var (sid, password) = (Text(query, "sid"), Text(query, "pwd"));
        var book = Server.Accounts;
        // The name is tried as one of the server's own accounts first, and as a platform's user
        // only if that fails.
        if ((book.Enter(PlatformUser.OwnName(sid), password)
            ?? book.EnterByPlatform(PlatformUser.OfLogin(sid), password)) is not { } account)
        {
            return new { code = 0 };
        }

        // Set anew at each login, so it tells which game used the account last.
        account.IsSecondPlayers = query[IsVisitor] is not null;

        // A newcomer finds his commander ready, and is in the game without another question. News can wait until he knows his way.
        var isNew = account.ServerId == 0;
        if (isNew)
        {
            // Must run before PlayersOf is read, or the newcomer would be missing from his own
            // user_list.
            Server.MakePlayer(account);
        }

        var (language, players) = (Text(query, "inter"), Server.PlayersOf(account).ToList());
        // True if the account has players but none in the world it names. With ServerId 1 and a
        // single player in world 2, the reply sends the client to service 2.
        var hasAscended = players.Count > 0 && !players.Exists(player => player.World.Id == account.ServerId);
        var reply = new
        {
            code = 1,
            notice_list = Notices.In(language),
            is_notice_read = isNew || !Notices.AreDue(account, players) ? 1 : 0,
            my_only_open_id = account.OpenId,
            open_id = account.OpenId,
            guid = account.PlatformKey.Length > 0 ? account.OpenId : null,
            is_user = ((int)account.Kind).ToString(),
            is_limit_acc = Server.Settings.ChecksAge ? "0" : "1",
            user_code = OrNull(account.AgeProof),
            online_time = Server.Settings.ChecksAge ? account.OnlineToday(Server.Clock) : (int?)null,
            mail_str = OrNull(account.Mail),
            tel = OrNull(account.Phone),
            plat = int.TryParse(query["plat"], out var platform) ? platform : 0,
            result = "",
            service_area_list = Array.Empty<object>(),
            service_list = GameServers.All.Select(server => Describe(server, language, Text(query, "v"))),
            user_list = players.Select(Describe),
            service_id = hasAscended ? players[^1].World.Id : account.ServerId,
        };

        // The account's file is written before the world's. Whoever has seen his commander finds the same one after a crash between them.
        return isNew ? Server.AfterSave(reply) : reply;
    }

    /// <summary>
    /// Accounts keep unset texts empty, while the reply gives them as null.
    /// </summary>
    private static string? OrNull(string text) => text.Length == 0 ? null : text;

    /// <summary>
    /// Both server ids are the world where the player is now, also after an ascent.
    /// </summary>
    private static object Describe(Player player) => new
    {
        player_id = player.Id,
        name = player.Info.my_user_name,
        init_serverid = player.World.Id,
        server_id = player.World.Id,
        head_pic = player.Info.user_pic,
        lv = user_up_config.LevelOf(player.Info.fire_power),
    };

    /// <summary>
    /// The list v begins with the client's own version, followed by those that have newer tables,
    /// as in "1.0.6,1.0.7". An open server began a week ago and any other begins a week from now,
    /// so begin_time agrees with the state.
    /// </summary>
    private object Describe(GameServer server, string language, string version) => new
    {
        my_server_area_id = 1,
        name = server.NameIn(language),
        ip = GameServers.Host,
        service_id = server.Id,
        service_port = Server.GamePort,
        state = (int)server.State,
        v = string.Join(',', [version, .. Server.Updates.Versions]),
        language = GameServers.Language,
        civilization_lv = server.Civilization,
        begin_time = Server.Clock.Now + (server.IsOpen ? -Calendar.Week : Calendar.Week),
    };
}
