using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The channels of the world, the leagues and the system. Each keeps its last lines.</summary>
public sealed class Chat : Module
{
    public const int LinesKept = 50;

    /// <summary>More than clients let anybody type: a shared place takes more room than the name that its sender sees.</summary>
    private const int MostLength = 240;

    private const string Command = "/push ";

    private List<ChatLine> Lines => World.Get<ChatHistory>().Lines;

    internal bool IsEmpty => Lines.Count == 0;

    public recv_get_chat_list Handle(Player player, send_get_chat_list request) =>
        new() { chat_list = [.. Lines.Where(line => line.IsFor(player)).Select(line => line.As(player))] };

    public void Handle(Player player, send_send_chat_info request)
    {
        if (World.Server.Settings.IsPlayground && request.content.StartsWith(Command, StringComparison.Ordinal))
        {
            var answer = PushCommand.Run(player, request.content[Command.Length..]);
            player.Push(new recv_world_chat { content_list = [new() { content = answer, time = Clock.Now }] });
            return;
        }

        Keep(new(LeagueFor(player, request.chat_sort), Signed(player, new()
        {
            content = Checked(request.content), chat_sort = request.chat_sort,
            map_sort_id = request.map_sort_id, res_id = request.res_id, tool_id = request.id,
        })));
        World.Module<SmallTalk>().Answer(player, request.chat_sort, request.content);
    }

    public void Handle(Player player, send_report_share_battle request)
    {
        var channel = request.chat_sort is ChatChannel.World or ChatChannel.League
            ? (sbyte)request.chat_sort
            : throw new Refusal(Say.WrongInput);
        var league = LeagueFor(player, channel);
        var line = World.Module<Reports>().ToShare(player, request.battle_id);
        line.chat_sort = channel;
        Keep(new(league, Signed(player, line)));
        player.Tell(Say.ReportShared);
    }

    /// <summary>There is no translation service here, but what the other commanders say is known in every language.</summary>
    public recv_chat_translate Handle(Player player, send_chat_translate request) => new()
    {
        to = request.to, key = request.key, type = request.type,
        info = Lines.Find(line => line.Reads(player) == request.info.Trim())?.In(request.to)
            ?? FindLine(request.info.Trim())?.In(request.to) ?? throw new Refusal(Say.NoTranslator),
    };

    /// <summary>Lets the system tell a row of the table of notices to everybody, or to a league.</summary>
    /// <param name="more">The notice's second value.</param>
    internal void Announce(int notice, Player about, League? league = null, proto_parameter_info? more = null)
    {
        var name = BattleReport.NameOf(about.ShortName());
        Announce(notice, more is null ? [name] : [name, more], league, isQuiet: about.IsCommander);
    }

    /// <summary>News for everybody also runs across the screen, unless it is quiet.</summary>
    /// <param name="fort">Where the button of a fort battle's notice leads.</param>
    internal void Announce(int notice, List<proto_parameter_info> names, League? league = null, int fort = 0, bool isQuiet = false)
    {
        Keep(new(league?.Id ?? 0, new()
        {
            notice_id = notice, time = Clock.Now, chat_sort = league is null ? ChatChannel.World : ChatChannel.League,
            parameter_list = names, tool_id = fort,
        }));
        if (league is null && notice != NoticeId.Welcome && !isQuiet)
        {
            World.Push(new recv_cctv_move { notice_id = notice, parameter_list = names });
        }

        World.Module<SmallTalk>().Hear(notice, names.Count > 0 ? names[0].name : "", league);
    }

    public override void OnFirstEnter(Player player) => Announce(NoticeId.Welcome, player);

    /// <summary>What a player may say in any channel: one line, not blank and not too long.</summary>
    internal static string Checked(string content) =>
        content.Trim() is { Length: <= MostLength } text && VisibleText.Of(text).Length > 0 && !text.Any(char.IsControl)
            ? text
            : throw new Refusal(Say.WrongInput);

    /// <summary>A place on the map as links name it, between "&lt;ls&gt;[" and "]&lt;le&gt;".</summary>
    internal static string PlaceOf(int area, int x, int y) => $"{area},{CellOf(x)},{CellOf(y)}";

    /// <summary>What was said by the table of talk, in whatever language.</summary>
    internal static talk_config? FindLine(string text) => talk_config.GetList()
        .FirstOrDefault(line => Array.Exists(talk_config.Languages, language => line.In(language) == text));

    /// <summary>
    /// A commander's line. Most are read in the reader's language; a few commanders write in their own, unless they answer somebody.
    /// </summary>
    /// <param name="about">The name that the line may mention.</param>
    internal void Speak(Player commander, sbyte channel, talk_config said, string about, string place = "", int secondsAgo = 0)
    {
        const int OneForeignerIn = 7;
        var language = commander.Id % OneForeignerIn == 0 && about.Length == 0
            ? talk_config.Languages[commander.Id % talk_config.Languages.Length]
            : null;
        var line = Signed(commander, new() { chat_sort = channel, content = place });
        line.time -= secondsAgo;
        Keep(new(LeagueFor(commander, channel), line, said.En, language, about));
    }

    internal proto_chat_info Signed(Player sender, proto_chat_info line)
    {
        var info = sender.Info;
        line.user_id = sender.Id;
        line.time = Clock.Now;
        line.language = sender.Language;
        line.user_info = new()
        {
            vip_lv = info.vip_lv, short_user_info = sender.Card(), map_area_id = info.my_area_id, planet_line_id = info.planet_line_id,
            post = (sbyte)info.guild_post,
        };
        return line;
    }

    private static int CellOf(int units) => (int)Math.Ceiling(units / (double)map_area_config.CellSize);

    private static long LeagueFor(Player sender, sbyte channel) => channel switch
    {
        ChatChannel.World => 0,
        ChatChannel.League => sender.Info.short_guild_info.guild_id is > 0 and var league ? league : throw new Refusal(Say.JoinLeagueFirst),
        _ => throw new Refusal(Say.WrongInput),
    };

    private void Keep(ChatLine line)
    {
        Lines.Insert(Lines.FindLastIndex(other => other.Info.time <= line.Info.time) + 1, line);
        if (Lines.FindAll(line.SharesChannelWith) is { Count: > LinesKept } channel)
        {
            Lines.Remove(channel[0]);
        }

        foreach (var reader in World.Online.Where(line.IsFor))
        {
            reader.Push(new recv_world_chat { content_list = [line.As(reader)] });
        }
    }
}

/// <param name="League">Whose channel it is in; 0 for everybody's.</param>
/// <param name="Phrase">The English of what a commander says; it stands before the content.</param>
/// <param name="Language">In which that is written; null for the reader's own.</param>
/// <param name="About">Whom it mentions.</param>
internal sealed record ChatLine(long League, proto_chat_info Info, string? Phrase = null, string? Language = null, string About = "")
{
    public bool IsFor(Player reader) => League == 0 || League == reader.Info.short_guild_info.guild_id;

    /// <summary>The system's lines are not pushed out by the world's.</summary>
    public bool SharesChannelWith(ChatLine other) =>
        League == other.League && (League > 0 || (Info.user_id > 0) == (other.Info.user_id > 0));

    public proto_chat_info As(Player reader) => Phrase is null ? Info : new()
    {
        content = Reads(reader) + Info.content, language = Language ?? reader.Language,
        chat_sort = Info.chat_sort, time = Info.time, user_id = Info.user_id, user_info = Info.user_info,
    };

    /// <summary>What a commander has said; null for players and notices.</summary>
    public string? Reads(Player reader) => In(Language ?? reader.Language);

    public string? In(string language) => Phrase is null ? null : Fill(talk_config.Saying(Phrase)?.In(language) ?? Phrase, About);

    internal static string Fill(string text, string about) => Sentences.For(about, text).Replace("{0}", about);
}

[Saved("chat")]
internal sealed class ChatHistory
{
    public List<ChatLine> Lines { get; set; } = [];
}
