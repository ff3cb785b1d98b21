using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Each commander has a voice of his own, and nobody says what anybody has said within hours.</summary>
public sealed class Voices : Module
{
    public const int SecondsToRepeat = 4 * Calendar.Hour;

    /// <summary>A line for an occasion; null if all that this voice could say has been heard lately.</summary>
    /// <param name="notice">The notice that it is a word on.</param>
    internal talk_config? LineOf(Player commander, string cue, int notice = 0)
    {
        var (said, voice) = (World.Get<SaidLines>().Times, 1 + (commander.Id % talk_config.Voices));
        var fresh = talk_config.On(cue).FindAll(line => line.Notice == notice && (line.Voice == 0 || line.Voice == voice)
            && (!said.TryGetValue(line.En, out var time) || time + SecondsToRepeat <= Clock.Now));
        if (fresh.Count == 0)
        {
            return null;
        }

        var chosen = fresh[Dice.Next(fresh.Count)];
        said[chosen.En] = Clock.Now;
        return chosen;
    }
}

[Saved("said-lines")]
internal sealed class SaidLines
{
    /// <summary>When each line was last heard, by its English.</summary>
    public Dictionary<string, int> Times { get; set; } = [];
}
