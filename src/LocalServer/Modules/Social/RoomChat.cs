using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The chats of team rooms. The owner of a room says who is in it; only those read and write there. Nothing is saved.</summary>
public sealed class RoomChat : Module
{
    private readonly Dictionary<long, (HashSet<long> Members, List<proto_chat_info> Lines)> rooms = [];

    /// <summary>Call it whenever a room's members change. With the last one its lines are gone.</summary>
    internal void Seat(long roomId, IEnumerable<Player> members)
    {
        rooms[roomId] = ([.. members.Select(member => member.Id)], rooms.GetValueOrDefault(roomId).Lines ?? []);
        if (rooms[roomId].Members.Count == 0)
        {
            rooms.Remove(roomId);
        }
    }

    public recv_get_index_chat_list Handle(Player player, send_get_index_chat_list request) =>
        new() { chat_list = IsIn(player, request.room_id) ? rooms[request.room_id].Lines : [] };

    public void Handle(Player player, send_send_index_chat_info request)
    {
        var (members, lines) = IsIn(player, request.room_id) ? rooms[request.room_id] : throw new Refusal(Say.NotPossibleNow);
        lines.Add(World.Module<Chat>().Signed(player, new() { content = Chat.Checked(request.content), chat_sort = ChatChannel.Team }));
        lines.RemoveRange(0, Math.Max(0, lines.Count - Chat.LinesKept));
        World.Push(new recv_index_world_chat { content_list = [lines[^1]] }, reader => members.Contains(reader.Id));

        // For the latest line on the overlay, which shows all channels.
        World.Push(new recv_world_chat { content_list = [lines[^1]] }, reader => members.Contains(reader.Id));
    }

    private bool IsIn(Player player, long roomId) => rooms.TryGetValue(roomId, out var room) && room.Members.Contains(player.Id);
}
