using System.Globalization;
using System.Text.Json;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The back-end's answer to a login. It is read as a whole before anything of it counts: an answer that breaks off changes nothing.
/// </summary>
internal sealed class LoginReply
{
    private LoginReply(JsonElement reply)
    {
        Code = Number(reply, "code");
        Info = Text(reply, "info");
        if (Code != LoginCode.Success)
        {
            return;
        }

        Notices = Find(reply, "notice_list")?.Clone();
        IsNoticeRead = Text(reply, "is_notice_read") == "1";
        ShareUrl = Text(reply, "share_url");
        ShareInfo = Text(reply, "share_url_info");
        OnlyOpenId = Needed(reply, "my_only_open_id");
        Kind = Needed(reply, "is_user");
        UserCode = Text(reply, "user_code");
        IsLimited = Needed(reply, "is_limit_acc") == "0";
        OnlineTime = Find(reply, "online_time") is null ? null : Number(reply, "online_time");
        HasMail = Text(reply, "mail_str").Length > 0;
        Phone = Text(reply, "tel");
        PlatformUser = BackEnd.TextOf(reply, "guid");
        OpenId = Needed(reply, "open_id");
        Platform = Number(reply, "plat");
        Servers = [.. Rows(reply, "service_list").Select(ReadServer)];
        Roles = [.. Rows(reply, "user_list").Select(ReadRole)];
        LastServer = Number(reply, "service_id");
    }

    public int Code { get; }

    public bool IsRefusal => Code is not (LoginCode.Success or LoginCode.NewVersion or LoginCode.Information);

    /// <summary>An error message that the back-end sends instead of a login.</summary>
    public string Info { get; }

    public JsonElement? Notices { get; }

    /// <summary>The player has seen them, or has no time for them now. Not every back-end says so.</summary>
    public bool IsNoticeRead { get; }

    public string ShareUrl { get; } = "";

    public string ShareInfo { get; } = "";

    public string OnlyOpenId { get; } = "";

    /// <summary>"0" is a guest, "2" somebody who has chosen a name.</summary>
    public string Kind { get; } = "";

    /// <summary>The identity number that proves the age.</summary>
    public string UserCode { get; } = "";

    /// <summary>The age must be proved, and minors play for a limited time.</summary>
    public bool IsLimited { get; }

    public int? OnlineTime { get; }

    public bool HasMail { get; }

    public string Phone { get; } = "";

    /// <summary>Null if the back-end does not speak of it.</summary>
    public string? PlatformUser { get; }

    public string OpenId { get; } = "";

    public int Platform { get; }

    public List<ServerVo> Servers { get; } = [];

    public List<RoleVo> Roles { get; } = [];

    /// <summary>Where the account was last; 0 or less if nowhere.</summary>
    public int LastServer { get; }

    /// <exception cref="FormatException">Something is missing or unreadable.</exception>
    public static LoginReply Read(string body)
    {
        try
        {
            using var document = JsonDocument.Parse(body);
            return new(document.RootElement);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or KeyNotFoundException or OverflowException)
        {
            // The text may hold secrets; the kind of mistake does not.
            throw new FormatException($"The answer to the login can't be read ({error.GetType().Name})");
        }
    }

    private static ServerVo ReadServer(JsonElement row) => new()
    {
        areaId = Number(row, "my_server_area_id"),
        serverName = Text(row, "name"),
        serverIp = Needed(row, "ip"),
        serverId = Number(row, "service_id"),
        serverPort = Number(row, "service_port"),
        state = Number(row, "state"),
        serverVer = Needed(row, "v"),
        serverLanguage = Needed(row, "language"),
        civilizationLv = Number(row, "civilization_lv"),
        serverOpenTime = Number(row, "begin_time"),
    };

    private static RoleVo ReadRole(JsonElement row) => new()
    {
        userId = long.Parse(Needed(row, "player_id"), CultureInfo.InvariantCulture),
        userName = Text(row, "name"),
        initServerId = Find(row, "init_serverid") is null ? 0 : Number(row, "init_serverid"),
        serverId = Find(row, "server_id") is null ? 0 : Number(row, "server_id"),
        headPic = Text(row, "head_pic"),
        exp = Number(row, "lv"),
    };

    private static IEnumerable<JsonElement> Rows(JsonElement from, string key) => from.GetProperty(key).EnumerateArray();

    private static JsonElement? Find(JsonElement from, string key) =>
        from.TryGetProperty(key, out var value) && value.ValueKind is not JsonValueKind.Null ? value : null;

    private static string Text(JsonElement from, string key) => BackEnd.TextOf(from, key) ?? "";

    private static string Needed(JsonElement from, string key) => from.GetProperty(key).ToString();

    /// <summary>The back-end writes numbers with or without quotes.</summary>
    private static int Number(JsonElement from, string key) => int.Parse(Needed(from, key), CultureInfo.InvariantCulture);
}
