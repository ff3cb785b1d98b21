using System.Collections.Concurrent;
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>
/// Collects what the server has refused after the player had already chosen something in a window: the window may have known before, and
/// have said so at its button.
/// </summary>
public sealed class LateRefusals
{
    private static readonly Dictionary<int, string> Names =
        typeof(Say).GetFields().DistinctBy(text => text.GetValue(null)).ToDictionary(text => (int)text.GetValue(null)!, text => text.Name);

    private readonly Dictionary<string, int> found = [], choices = [];

    /// <summary>Each with how often it was met.</summary>
    public IReadOnlyDictionary<string, int> Found => found;

    internal void Watch(GameDriver driver, string window, Action press)
    {
        foreach (var closed in choices.Keys.Where(open => !Windows.IsOpen(open)).ToList())
        {
            choices.Remove(closed);
        }

        var refusals = new ConcurrentQueue<Answer>();
        void Note(Answer answer)
        {
            if (answer.Refusal > 0 && answer.Player.Id == Common.userId)
            {
                refusals.Enqueue(answer);
            }
        }

        driver.Answered += Note;
        try
        {
            press();
        }
        finally
        {
            driver.Answered -= Note;
        }

        var made = choices.GetValueOrDefault(window);
        choices[window] = made + 1;
        foreach (var answer in refusals.Where(_ => made > 0))
        {
            var refusal = $"{window}, {answer.Request.GetType().Name}: {Names.GetValueOrDefault(answer.Refusal)}";
            found[refusal] = found.GetValueOrDefault(refusal) + 1;
        }
    }
}
