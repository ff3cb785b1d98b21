/*
 * Takes chat lines and shared battle reports, keeps the latest of them in one list and pushes each
 * to the players who may read it. Both kinds go through Post, which stamps the sender's details,
 * stores the line and sends it out. Line.IsFor decides who reads, both for that push and for the
 * list a player asks for later.
 */
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class Chat : Module
{
    /// <summary>
    /// Counted over both channels together, so busy world chat also pushes out league lines.
    /// </summary>
    private const int LinesKept = 50;
    private const int MostLength = 200;
    private const string Command = "/push ";

    private readonly List<Line> lines = [];

    /// <summary>
    /// The values are those of chat_sort in the messages.
    /// </summary>
    private enum Channel : sbyte
    {
        World = 0,
        League = 1,
    }

    public recv_get_chat_list Handle(Player player, send_get_chat_list request) =>
        new() { chat_list = [.. lines.Where(line => line.IsFor(player)).Select(line => line.Info)] };

    public void Handle(Player player, send_send_chat_info request)
    {
        // Checked first, so a command is neither stored nor held to the length limit, and its
        // answer goes to the sender alone. The trailing space is part of the match.
        if (request.content.StartsWith(Command, StringComparison.Ordinal))
        {
            var answer = PushCommand.Run(player, request.content[Command.Length..]);
            player.Push(new recv_world_chat { content_list = [new() { content = answer, time = Clock.Now }] });
            return;
        }

        if (request.content.Length is 0 or > MostLength || !Enum.IsDefined((Channel)request.chat_sort))
        {
            throw new Refusal(Refusals.WrongInput);
        }

        Post(player, new()
        {
            content = request.content, chat_sort = request.chat_sort, map_sort_id = request.map_sort_id, res_id = request.res_id,
            tool_id = request.id,
        });
    }

    public void Handle(Player player, send_report_share_battle request)
    {
        // Compared before the cast to sbyte below, which could turn 256 into 0, the world channel.
        if (request.chat_sort is not ((short)Channel.World or (short)Channel.League))
        {
            throw new Refusal(Refusals.WrongInput);
        }

        if (request.chat_sort == (short)Channel.League)
        {
            World.Module<Leagues>().Require(player);
        }

        var info = World.Module<Reports>().ToShare(player, request.battle_id);
        info.chat_sort = (sbyte)request.chat_sort;
        Post(player, info);
    }

    /// <summary>The local server has no translation service.</summary>
    public recv_chat_translate Handle(Player player, send_chat_translate request) => throw new Refusal(Refusals.NotNow);

    private void Post(Player player, proto_chat_info info)
    {
        (info.time, info.language, info.user_id) = (Clock.Now, player.Language, player.Id);
        info.user_info = new()
        {
            vip_lv = player.Info.vip_lv, short_user_info = player.Card(), map_area_id = player.Info.my_area_id,
            planet_line_id = player.Info.planet_line_id, post = (sbyte)player.Info.guild_post,
        };
        // The league is fixed at sending, so a sender who changes leagues later doesn't move old
        // lines along.
        var line = new Line(player.Info.short_guild_info.guild_id, info);
        lines.Add(line);
        // Drops the oldest lines: at 51 one goes, at 50 or fewer none.
        lines.RemoveRange(0, Math.Max(0, lines.Count - LinesKept));
        World.Push(new recv_world_chat { content_list = [info] }, line.IsFor);
    }

    /// <param name="League">The sender's league when the line was sent.</param>
    private sealed record Line(long League, proto_chat_info Info)
    {
        /// <summary>
        /// Senders see their own lines even after leaving the league. League 0 matches nobody, or
        /// players without a league would read each other's lines.
        /// </summary>
        public bool IsFor(Player reader) =>
            (Channel)Info.chat_sort == Channel.World || Info.user_id == reader.Id
            || (League > 0 && League == reader.Info.short_guild_info.guild_id);
    }
}
