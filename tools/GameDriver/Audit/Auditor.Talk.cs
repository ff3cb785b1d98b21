/*
 * Reports phrases that come again in the chat history in less than Voices.SecondsToRepeat.
 */
using Voidrim.LocalServer;

namespace Voidrim.Driver;

/// <summary>What the other commanders say.</summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Zip pairs each time with the next one only, so the lines must stand in order of time.
    /// </summary>
    [Complaint("The other commanders repeat themselves")]
    private static IEnumerable<string> No_line_is_said_twice_within_hours(Player me) =>
        from line in me.World.Get<ChatHistory>().Lines
        where line.Phrase is not null
        group line.Info.time by line.Phrase into said
        where said.Zip(said.Skip(1)).Any(pair => pair.Second - pair.First < Voices.SecondsToRepeat)
        select said.Key;
}
