/*
 * Drives world chat on a local server through the messages a client sends, and reads back what the
 * server pushes or lists. The server tests each open a ServerProbe of their own and enter as a
 * newcomer. Most talk through Write, which waits for the recv_world_chat that follows; All then
 * gives the pushes collected so far, while Ask fetches a fresh reply. The restart test runs two
 * probes in turn on one folder. The last theory needs no server and checks how a name is set into
 * a sentence.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ChatTests
{
    [Fact]
    public async Task A_line_comes_back_to_all_and_stays_in_the_list()
    {
        using var probe = new ServerProbe();
        var info = await probe.EnterAsNewcomer();

        await Write(probe, "Is anybody out there?");

        // Both Single calls count: a second push, or a second line within the push, would throw
        // here, so the line has to come back exactly once.
        var line = probe.All<recv_world_chat>().Single().content_list.Single();
        Assert.Equal((info.user_id, info.my_user_name), (line.user_id, line.user_info.short_user_info.short_user_name.user_name));
        Assert.Equal(line.content, (await probe.Ask<recv_get_chat_list>(send_get_chat_list.Id)).chat_list[^1].content);
    }

    [Fact]
    public async Task Lines_talks_questions_a_spys_report_and_a_request_under_way_survive_a_restart()
    {
        var folder = Directory.CreateTempSubdirectory();
        var settings = new ServerSettings { Folder = folder.FullName };
        List<proto_chat_info> before;
        long city = 0;
        // The end of this block closes the first server before the second one opens the same
        // folder, so what is found afterwards has come through the files.
        using (var probe = new ServerProbe(settings, ["UserInfoWin"]))
        {
            var me = await probe.EnterAsNewcomer();
            await Write(probe, "Until tomorrow");
            // The author of the first line becomes the partner for both the private message and
            // the friend request, so the second half expects one friend with this user_id and one
            // talk marked is_red.
            before = (await probe.Ask<recv_get_chat_list>(send_get_chat_list.Id)).chat_list;
            await probe.Ask<recv_private_chat>(
                send_private_chat.Id, new send_private_chat { user_id = before[0].user_id, content = "Hello" });
            await probe.Ask<recv_add_friend>(send_add_friend.Id, new send_add_friend { user_id = before[0].user_id });
            await probe.Get("add_problem", "server_id", "1001", "user_id", $"{me.user_id}", "time_rub", $"{me.timerub}", "title", "Why?",
                "message", "Just so.");
            // The id is kept outside the block because the second server must still report one spy
            // at this same city.
            probe.Server.Do(world =>
                city = world.Module<StarSystems>().Things.First(thing => thing.Sort == MapItemSort.City
                    && thing.OwnerId != me.user_id).Id);
            await probe.Ask<recv_map_ui_probe>(
                send_map_ui_probe.Id, new send_map_ui_probe { id = city, map_sort_id = MapItemSort.City, is_money = true });
        }

        using (var probe = new ServerProbe(settings with { StartTime = ServerProbe.Noon + 10 }, ["UserInfoWin"]))
        {
            var me = await probe.Enter("commander", "correct horse");
            var after = (await probe.Ask<recv_get_chat_list>(send_get_chat_list.Id)).chat_list;
            var lists = await probe.Ask<recv_get_friend_list>(send_get_friend_list.Id);
            var questions = await probe.Get("get_answer", "server_id", "1001", "user_id", $"{me.user_id}", "time_rub", $"{me.timerub}");

            Assert.Equal(before.Select(line => (line.user_id, line.content)), after.Select(line => (line.user_id, line.content)));
            Assert.Equal((before[0].user_id, true), (lists.friend_list.Single().user_id, lists.chat_list.Single().is_red));
            Assert.Equal("Why?", questions[0].GetProperty("title").GetString());
            var look = new send_map_ui_probe_map_info { id = city, map_sort_id = MapItemSort.City };
            Assert.Equal(1, (await probe.Ask<recv_map_ui_probe_map_info>(send_map_ui_probe_map_info.Id, look)).spy_num);
        }

        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task The_commanders_answer_and_go_on_talking_but_nobody_repeats_a_line_within_hours()
    {
        using var probe = new ServerProbe();
        var me = await probe.EnterAsNewcomer();
        await Write(probe, "Hello!");
        // Six hours pass in 360 steps of a minute, with a round trip to the server after each step
        // before the clock moves on.
        for (var minute = 0; minute < 6 * 60; minute++)
        {
            probe.Server.Advance(Calendar.Minute);
            await probe.Ask<recv_get_chat_list>(send_get_chat_list.Id);
        }

        var heard = probe.All<recv_world_chat>().SelectMany(push => push.content_list)
            .Where(line => line.user_id > 0 && line.user_id != me.user_id).Select(line => (Time: line.time, Text: line.content)).ToList();
        Assert.Contains(heard, line => line.Time < ServerProbe.Noon + Calendar.Minute && line.Text.Contains(me.my_user_name));
        Assert.Contains(heard, line => line.Time > ServerProbe.Noon + (5 * Calendar.Hour));
        Assert.Contains(probe.All<recv_world_chat>().SelectMany(push => push.content_list), line => line.notice_id > NoticeId.Welcome);
        // Each text's lines are paired with their successors: three times give two pairs to
        // compare, a text heard once gives none and passes. A gap of exactly SecondsToRepeat is
        // allowed.
        Assert.DoesNotContain(heard.GroupBy(line => line.Text), line =>
            line.Zip(line.Skip(1)).Any(pair => pair.Second.Time - pair.First.Time < Voices.SecondsToRepeat));
    }

    [Theory]
    [InlineData("""/push ref_user_info {"ref_list":[{"key":"money","value":"150"}],"log_type":2}""", "Pushed ref_user_info.")]
    [InlineData("/push nonsense", "There is no push \"nonsense\".")]
    [InlineData("""/push ref_user_info {"log_type":"two"}""", "The JSON value could not be converted")]
    public async Task Any_message_can_be_pushed_from_the_chat(string command, string answer)
    {
        using var probe = new ServerProbe();
        await probe.EnterAsNewcomer();

        await Write(probe, command);

        // Only the beginning is compared, because the text of a JSON error goes on after it.
        // Single also shows that the command itself is not repeated as a line.
        Assert.StartsWith(answer, probe.All<recv_world_chat>().Single().content_list.Single().content);
        var pushed = probe.All<recv_ref_user_info>().SelectMany(push => push.ref_list).Select(change => $"{change.key} {change.value}");
        Assert.Equal(answer.StartsWith("Pushed") ? ["money 150"] : [], pushed);
    }

    /// <summary>The second has as much around its place as can be typed.</summary>
    [Fact]
    public async Task A_line_is_refused_if_nothing_of_it_can_be_seen_but_not_for_the_place_that_it_names()
    {
        using var probe = new ServerProbe();
        await probe.EnterAsNewcomer();
        // A zero-width space, a plain space and a Hangul filler: .NET does not count the first and
        // the last as white space, so a mere IsNullOrWhiteSpace would let this line through.
        var refusal = await probe.Ask<recv_show_message>(send_send_chat_info.Id, new send_send_chat_info { content = "\u200b \u3164" });
        Assert.Equal(Say.WrongInput, refusal.result);

        // 190 letters and 24 characters of place make 214. There is nothing to assert, since the
        // awaited recv_world_chat is itself the proof that the line was taken.
        await Write(probe, new string('a', 190) + "<ls>[1001,1234,1234]<le>");
    }

    /// <summary>
    /// A name that ends in a full stop replaces the sentence's own, and a name with «» inside makes
    /// the sentence drop its pair; a plain name leaves both as they are.
    /// </summary>
    [Theory]
    [InlineData("Welcome, {0}. Begin.", "Sana M.", "Welcome, Sana M. Begin.")]
    [InlineData("Welcome, {0}. Begin.", "Ada", "Welcome, Ada. Begin.")]
    [InlineData("Купить «{0}»?", "Чертёж «Норд»", "Купить Чертёж «Норд»?")]
    [InlineData("Купить «{0}»?", "Карта", "Купить «Карта»?")]
    public void A_sentence_does_not_repeat_the_marks_that_a_name_brings_along(string text, string name, string told) =>
        Assert.Equal(told, IncClass.stringFormat(text, name));

    /// <summary>
    /// A refused line is answered by recv_show_message instead, which is why the refusal above is
    /// asked for directly and not through here.
    /// </summary>
    private static Task<recv_world_chat> Write(ServerProbe probe, string content) =>
        probe.Ask<recv_world_chat>(send_send_chat_info.Id, new send_send_chat_info { content = content });
}
