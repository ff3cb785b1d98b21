/*
 * Keeps each player's questions and complaints in his SupportFile. Asker first finds the player by
 * world, number and session token, then the page checks the input, changes the list and asks for a
 * save. Questions and complaints stand newest first and go through Filed, which holds them to
 * MostKept; the answers within a question are in order of time and are refused when full.
 */
using System.Collections.Specialized;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Questions to the support, which are answered at once, and complaints about players.</summary>
internal sealed class SupportPages : WebPages
{
    /// <summary>
    /// MostKept limits the questions, the complaints and the answers of one question, each by
    /// itself.
    /// </summary>
    private const int MostTitle = 60, MostMessage = 500, MostKept = 30;

    public object get_answer(NameValueCollection query) => Asker(query).Get<SupportFile>().Questions;

    public object add_problem(NameValueCollection query)
    {
        var player = Asker(query);
        var questions = player.Get<SupportFile>().Questions;
        // The newest question is at the front, so its id plus one is free even after old ones were
        // dropped; the first gets 1. Written throws before the insertion, so bad input leaves the
        // list as it was. The question starts with one answer, whose author 0 is the support.
        questions.Insert(0, new(
            (questions.FirstOrDefault()?.id ?? 0) + 1, Written(query, "title", MostTitle), Written(query, "message", MostMessage),
            Server.Clock.Now, [new(0, talk_config.On(TalkCue.Support)[0].In(player.Language))]));
        return Filed(questions);
    }

    public object add_answer(NameValueCollection query)
    {
        var (player, id) = (Asker(query), Number(query["id"]));
        var answers = player.Get<SupportFile>().Questions.Find(question => question.id == id)?.answer_list
            ?? throw new Refusal(Say.WrongInput);
        // Each call adds two answers to the one a question starts with, so the count stays odd: 27
        // may grow to 29, but 29 would become 31 and is refused.
        if (answers.Count + 2 > MostKept)
        {
            throw new Refusal(Say.ThreadFull);
        }

        // The player's message and the ready reply go in together, so the thread ends with the
        // support's word.
        answers.AddRange(
            new(player.Id, Written(query, "message", MostMessage)), new(0, talk_config.On(TalkCue.SupportAgain)[0].In(player.Language)));
        Server.SaveSoon();
        return 0;
    }

    public object add_usesr_report(NameValueCollection query)
    {
        // Here the complaining player's number comes under "player_id", not "user_id".
        var (player, reason) = (Asker(query, "player_id"), Number(query["report_type"]));
        var accused = player.World.Module<Friends>().Other(player, Number(query["report_player_id"]));
        var complaints = player.Get<SupportFile>().Complaints;
        if (reason is < 1 or > ComplaintReason.Other)
        {
            throw new Refusal(Say.ChooseReason);
        }

        // One complaint about the same player is taken per day, counted from midnight and whatever
        // the reason.
        if (complaints.Exists(earlier => earlier.About == accused.Id && earlier.Time >= Server.Clock.TodayBegan))
        {
            throw new Refusal(Say.ComplainedAlready);
        }

        // The message is read and required only for the reason Other; for the rest it is ignored
        // and kept empty.
        complaints.Insert(
            0, new(accused.Id, reason, reason == ComplaintReason.Other ? Written(query, "message", MostMessage) : "", Server.Clock.Now));
        return Filed(complaints);
    }

    /// <summary>
    /// The length is measured after trimming, and a text without visible characters is refused like
    /// an empty one.
    /// </summary>
    private static string Written(NameValueCollection query, string key, int most) =>
        Text(query, key).Trim() is var text && VisibleText.Of(text).Length > 0 && text.Length <= most
            ? text
            : throw new Refusal(Say.WrongInput);

    /// <summary>These requests carry no password, but the token of the player's running session.</summary>
    private Player Asker(NameValueCollection query, string key = "user_id")
    {
        // Numbers that are missing or unreadable are refused as wrong input, before the session is
        // looked at.
        var (serverId, id) = (Number(query["server_id"]), Number(query[key]));
        return Server.Worlds.FirstOrDefault(world => world.Id == serverId)?.Find(id) is { IsOnline: true } player
            && long.TryParse(query["time_rub"], out var token) && token == player.Info.timerub
            ? player
            : throw new Refusal(Say.SessionEnded);
    }

    /// <summary>
    /// Expects that the caller has just inserted one entry at the front, so dropping the single one
    /// at index 30 is enough to get from 31 back to 30.
    /// </summary>
    private int Filed<T>(List<T> newestFirst)
    {
        if (newestFirst.Count > MostKept)
        {
            newestFirst.RemoveAt(MostKept);
        }

        Server.SaveSoon();
        return 0;
    }
}
