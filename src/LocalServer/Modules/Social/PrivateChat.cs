/*
 * Stores, delivers and marks as read the messages between two players, or a player and a
 * commander. Whoever speaks, a message goes through Write, which hands each side's copy to Keep
 * and pushes it to the reader. A message to a commander also plans a CommanderAnswers timer, and
 * OnTime then decides whether an answer is written. Conversations are saved with their owner,
 * while the record of who is watching whom lives only in memory.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Private conversations. Each side keeps its own copy, so that one may delete it; commanders keep none.</summary>
public sealed class PrivateChat : Module
{
    private const int MostConversations = 30;
    private const int SecondsToAnswer = 4;

    /// <summary>By player: whose conversation is on the screen.</summary>
    private readonly Dictionary<long, long> watching = [];

    /// <summary>
    /// A view left over from an earlier visit would mark new messages as read unseen.
    /// </summary>
    public override void Enter(Player player) => watching.Remove(player.Id);

    public recv_get_private_chat_info Handle(Player player, send_get_private_chat_info request)
    {
        var talk = TalksOf(player).GetValueOrDefault(request.user_id) ?? [];
        watching[player.Id] = request.user_id;
        // Comes before ShowUnread, which counts what is still unread.
        talk.ForEach(message => message.is_read = true);
        ShowUnread(player);
        return new() { chat_info_list = talk.ConvertAll(message => AsReadBy(player, message)) };
    }

    public void Handle(Player player, send_out_private_chat request) => watching.Remove(player.Id);

    public recv_private_chat Handle(Player player, send_private_chat request)
    {
        var (other, content) = (World.Module<Friends>().Other(player, request.user_id), Chat.Checked(request.content));
        Friends.CheckWelcome(player, other);
        Write(player, other, content);
        if (other.IsCommander)
        {
            // Each message plans its own timer. The first to find the player's message last may
            // answer; later ones then find the commander's line last and do nothing.
            World.Plan(Clock.Now + SecondsToAnswer, new CommanderAnswers(other.Id, player.Id));
        }

        return new() { content = content };
    }

    /// <param name="content">What a player has typed, or the English of what a commander says.</param>
    internal void Write(Player sender, Player reader, string content)
    {
        // Being online counts too, because an entry in watching can outlast the visit.
        var isSeen = reader.IsOnline && watching.GetValueOrDefault(reader.Id) == sender.Id;
        var message = new proto_private_chat_info { user_id = sender.Id, time = Clock.Now, content = content, is_read = isSeen };
        // The two sides need separate objects: the sender's copy is read from the start, the
        // reader's perhaps not.
        Keep(sender, reader, new() { user_id = sender.Id, time = Clock.Now, content = content, is_read = true });
        Keep(reader, sender, message);
        reader.Push(new recv_ref_private_chat_info { chat_info = AsReadBy(reader, message) });
    }

    internal void Forget(Player player, Player other)
    {
        // Only this player's copy goes; the other side keeps its own.
        TalksOf(player).Remove(other.Id);
        ShowUnread(player);
    }

    /// <summary>
    /// Several messages in a row get one answer, and a conversation that was deleted gets none. A commander who has said everything is
    /// silent for some hours.
    /// </summary>
    internal void OnTime(CommanderAnswers timer)
    {
        var player = World.Find(timer.Player)!;
        // Looks in the player's copy, since a commander has none. A deleted conversation gives
        // null, which does not match the pattern.
        if (TalksOf(player).GetValueOrDefault(timer.Commander) is [.., var last] && last.user_id == player.Id)
        {
            var (commander, voices) = (World.Find(timer.Commander)!, World.Module<Voices>());
            // Tries the cue of the player's words first, then the general answer. If the voice has
            // no fresh line for either, nothing is written.
            if ((voices.LineOf(commander, talk_cue_config.CueOf(last.content)) ?? voices.LineOf(commander, TalkCue.Answer)) is { } line)
            {
                Write(commander, player, line.En);
            }
        }
    }

    /// <summary>Commanders speak the reader's language, whatever it is by then.</summary>
    private proto_private_chat_info AsReadBy(Player reader, proto_private_chat_info message) =>
        World.Find(message.user_id) is not { IsCommander: true } ? message : new()
        {
            user_id = message.user_id, time = message.time, is_read = message.is_read,
            content = ChatLine.Fill(LeagueRecords.AsReadBy(reader, message.content), reader.Info.my_user_name),
        };

    private static Dictionary<long, List<proto_private_chat_info>> TalksOf(Player player) => player.Get<Conversations>().With;

    private void Keep(Player owner, Player other, proto_private_chat_info message)
    {
        if (owner.IsCommander)
        {
            return;
        }

        var talks = TalksOf(owner);
        // Only a new partner can push out a conversation, the one whose last message is oldest.
        // Reading the last message relies on no stored list being empty, which holds because lists
        // are stored just below with a message appended.
        if (!talks.ContainsKey(other.Id) && talks.Count >= MostConversations)
        {
            talks.Remove(talks.MinBy(talk => talk.Value[^1].time).Key);
        }

        talks[other.Id] = [.. (talks.GetValueOrDefault(other.Id) ?? []).Append(message).TakeLast(Chat.LinesKept)];
        ShowUnread(owner);
    }

    private void ShowUnread(Player player)
    {
        // Counts conversations, not messages: three unread messages from one player add 1.
        var unread = TalksOf(player).Values.Count(talk => talk.Exists(message => !message.is_read));
        World.Module<RedPoints>().Show(player, RedPointId.Friends, unread);
    }
}

[Saved("conversations")]
internal sealed class Conversations
{
    /// <summary>By the other player; the oldest message first.</summary>
    public Dictionary<long, List<proto_private_chat_info>> With { get; set; } = [];
}

[Saved("commander-answers")]
internal sealed record CommanderAnswers(long Commander, long Player);
