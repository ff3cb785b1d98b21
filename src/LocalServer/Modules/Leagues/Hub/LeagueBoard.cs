/*
 * Keeps one discussion topic per league in the saved Boards state and pushes changes to members
 * who are online. A request first passes Leagues.Require for membership or the needed right, then
 * Require for the topic's id, so an order that names a replaced topic is refused. Open and the
 * reply handler both build posts through Write, which checks the text and numbers it. Records are
 * made anew for each reader, because a commander's text depends on the reader's language.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The league's discussion: one topic at a time, with pages of replies, the newest first.</summary>
public sealed class LeagueBoard : Module
{
    public const int RepliesPerPage = 10, SecondsOpen = 3 * Calendar.Day;

    private const int RepliesKept = 200;

    private Leagues Leagues => World.Module<Leagues>();

    private Boards Boards => World.Get<Boards>();

    public recv_get_discuss_message Handle(Player player, send_get_discuss_message request) =>
        RecordOf(TopicOf(Leagues.Require(player)), player);

    public recv_get_discuss_user_list Handle(Player player, send_get_discuss_user_list request)
    {
        // Pages is at least 1, so the clamp's bounds stay in order even without replies. With 23
        // replies there are 3 pages: a request for page 9 gets page 3, which skips 20 and returns
        // the last 3.
        var topic = Require(Leagues.Require(player), request.id);
        var page = Math.Clamp(request.page, 1, topic.Pages);
        var replies = topic.Replies.Skip((page - 1) * RepliesPerPage).Take(RepliesPerPage).ToList();
        return new()
        {
            page = page, max_page = topic.Pages,
            info_list = replies.ConvertAll(reply => RecordOf(reply, player)),
            member_list = [.. replies.DistinctBy(reply => reply.Author).Select(AuthorOf)],
        };
    }

    public recv_discuss_message Handle(Player player, send_discuss_message request)
    {
        var league = Leagues.Require(player, LeaguePower.Talk_Notice);
        // A topic whose time has run out still counts here, so it must be deleted before a player
        // can open another through this request.
        if (TopicOf(league) is not null)
        {
            throw new Refusal(Say.TopicExists);
        }

        Open(league, player, request.message);
        World.Module<Fellows>().AnswerSoon(league);
        return new();
    }

    public recv_delete_discuss Handle(Player player, send_delete_discuss request)
    {
        var league = Leagues.Require(player, LeaguePower.Talk_Notice);
        Require(league, request.id);
        Boards.ByLeague.Remove(league.Id);
        // For one day from now IsLeftToPlayers is true for this league.
        Boards.LeftToPlayersUntil[league.Id] = Clock.Now + Calendar.Day;
        World.Push(new recv_get_discuss_message { is_del = true }, reader => league.Find(reader.Id) is not null);
        return new();
    }

    public recv_discuss_user_info Handle(Player player, send_discuss_user_info request)
    {
        var league = Leagues.Require(player);
        var topic = Require(league, request.id);
        // Only new replies are refused after closing; the topic and its pages can still be read.
        if (SecondsLeft(topic) == 0)
        {
            throw new Refusal(Say.TopicClosed);
        }

        var reply = Write(player, request.info);
        // The new reply goes in front, which keeps the list newest first as paging expects. At 200
        // replies, 199 are kept and the oldest drops out.
        topic.Replies = [reply, .. topic.Replies.Take(RepliesKept - 1)];
        foreach (var reader in Readers(league))
        {
            reader.Push(new recv_ref_discuss_user_list
            {
                max_page = topic.Pages, info = RecordOf(reply, reader), member = AuthorOf(reply),
            });
        }

        // A commander's own reply does not call for another answer; only a player's does.
        if (!player.IsCommander)
        {
            World.Module<Fellows>().AnswerSoon(league);
        }

        return new();
    }

    public recv_delete_discuss_info Handle(Player player, send_delete_discuss_info request)
    {
        // Ids that match no reply are passed over, so a repeated request does no harm.
        Require(
            Leagues.Require(player, LeaguePower.Talk_Notice), request.id).Replies.RemoveAll(reply => request.id_list.Contains(reply.Id));
        return new();
    }

    /// <summary>The board has been left. Replies go to all members anyway.</summary>
    public void Handle(Player player, send_out_discuss_message request)
    {
    }

    public override void OnLeave(Player player, League league)
    {
        // Only when nobody is left are the league's topic and waiting time dropped, or both would
        // stay in the saved state. LastId is kept, since all leagues share it.
        if (league.Members.Count == 0)
        {
            Boards.ByLeague.Remove(league.Id);
            Boards.LeftToPlayersUntil.Remove(league.Id);
        }
    }

    /// <summary>Who deletes a topic may be about to write his own.</summary>
    internal bool IsLeftToPlayers(League league) => !Clock.HasCome(Boards.LeftToPlayersUntil.GetValueOrDefault(league.Id));

    internal Topic? TopicOf(League league) => Boards.ByLeague.GetValueOrDefault(league.Id);

    /// <summary>
    /// Counts from the opening post, so replies do not prolong a topic: after two days one day is
    /// left, and from the third day on it is 0.
    /// </summary>
    internal int SecondsLeft(Topic topic) => Math.Max(0, topic.First.Time + SecondsOpen - Clock.Now);

    /// <summary>Takes the place of the topic before it.</summary>
    internal void Open(League league, Player author, string text)
    {
        // Write runs before the new topic is stored, so if it throws, the old topic and its
        // replies remain.
        var topic = Boards.ByLeague[league.Id] = new() { First = Write(author, text) };
        foreach (var reader in Readers(league))
        {
            reader.Push(RecordOf(topic, reader));
        }
    }

    private BoardPost Write(Player author, string text)
    {
        // Line breaks become a single form and are stored, while the check sees them as spaces, on
        // one line. The id is raised only after the check, so a text that fails there uses up no
        // number.
        var lines = text.Trim().ReplaceLineEndings("\n");
        Chat.Checked(lines.Replace('\n', ' '));
        return new(++Boards.LastId, author.Id, lines, Clock.Now);
    }

    private Topic Require(League league, int id) =>
        TopicOf(league) is { } topic && topic.First.Id == id ? topic : throw new Refusal(Say.TopicDeleted);

    private IEnumerable<Player> Readers(League league) => Leagues.MembersOf(league).Where(member => member.IsOnline);

    private recv_get_discuss_message RecordOf(Topic? topic, Player reader) => topic is null ? new() : new()
    {
        discuss_message = new()
        {
            id = topic.First.Id, message = TextOf(topic.First, reader), last_time = SecondsLeft(topic), member_info = AuthorOf(topic.First),
        },
    };

    private proto_discuss_user_info RecordOf(BoardPost reply, Player reader) =>
        new() { id = reply.Id, info = TextOf(reply, reader), user_id = reply.Author, time = reply.Time };

    /// <summary>Commanders write in the language of whoever reads.</summary>
    private string TextOf(BoardPost post, Player reader) =>
        World.Find(post.Author) is { IsCommander: true } && Chat.FindLine(post.Text) is { } phrase
            ? phrase.In(reader.Language)
            : post.Text;

    /// <summary>The author may have left the league since.</summary>
    private proto_guild_member_info AuthorOf(BoardPost post) => World.Find(post.Author) is { } author
        ? new() { user_id = author.Id, short_user_name = author.ShortName(), user_pic = author.Info.user_pic }
        : new() { user_id = post.Author };
}

/// <summary>
/// Serves as a topic's opening post and as a reply; a topic is known by the id of its opening post.
/// </summary>
internal sealed record BoardPost(int Id, long Author, string Text, int Time);

internal sealed class Topic
{
    public required BoardPost First { get; set; }

    public List<BoardPost> Replies { get; set; } = [];

    /// <summary>
    /// Rounds up, with one page at least: 0 and 10 replies give 1 page, 11 give 2.
    /// </summary>
    internal int Pages => Math.Max(1, (Replies.Count + LeagueBoard.RepliesPerPage - 1) / LeagueBoard.RepliesPerPage);
}

[Saved("league-boards")]
internal sealed class Boards
{
    public Dictionary<long, Topic> ByLeague { get; set; } = [];

    /// <summary>By league whose topic has been deleted.</summary>
    public Dictionary<long, int> LeftToPlayersUntil { get; set; } = [];

    /// <summary>
    /// The last id given, counted across all leagues, topics and replies. It must not go back, or
    /// an old request could match a newer post.
    /// </summary>
    public int LastId { get; set; }
}
