/*
 * Holds a support question and builds a list of them from the back-end's JSON. ReadAll passes each
 * element to Read, which fetches fields through Text and Number; one unreadable entry makes the
 * whole list null.
 */
using System.Globalization;
using System.Text.Json;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A question to the support, with all that both sides have added.</summary>
public sealed record SupportQuestion(long id, string title, string message, int time, List<(bool IsOwn, string Message)> answerList)
{
    /// <summary>
    /// True from the first answer that is not the player's own, so a question with only own
    /// additions stays unanswered.
    /// </summary>
    public bool isReply => answerList.Exists(answer => !answer.IsOwn);

    /// <summary>Reads the back-end's list; null if it is none.</summary>
    public static List<SupportQuestion>? ReadAll(string body)
    {
        try
        {
            // The spread runs the lazy Select here, inside the try, so errors thrown by Read reach
            // the catch.
            return [.. JsonElement.Parse(body).EnumerateArray().Select(Read)];
        }
        catch (Exception error)
            when (error is JsonException or InvalidOperationException or KeyNotFoundException or FormatException or OverflowException)
        {
            Log.WarnOnce($"The list of questions cannot be read: {error.Message}");
            return null;
        }
    }

    private static SupportQuestion Read(JsonElement question) => new(
        Number(question, "id"), Text(question, "title"), Text(question, "message"), (int)Number(question, "time"),
        [.. question.GetProperty("answer_list").EnumerateArray()
            .Select(answer => (Number(answer, "player_id") == Common.userId, Text(answer, "message")))]);

    private static string Text(JsonElement element, string key) => BackEnd.TextOf(element, key) ?? "";

    private static long Number(JsonElement element, string key) => long.Parse(Text(element, key), CultureInfo.InvariantCulture);
}
