using System.Collections;
using System.Collections.Concurrent;
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>
/// Finds what the server has refused only after the player had put it together: a fleet, a line-up, a list. The window may have known
/// before, and have said so at its button. What one press asks for is refused at that press, which is soon enough.
/// </summary>
internal sealed class LateRefusals
{
    private static readonly Dictionary<int, string> Names =
        typeof(Say).GetFields().DistinctBy(text => text.GetValue(null)).ToDictionary(text => (int)text.GetValue(null)!, text => text.Name);

    /// <summary>In longer the world may have changed, which nobody knew before.</summary>
    private const double MostSeconds = 10;

    /// <summary>Others may be quicker even so, and the window says it to whoever comes after them.</summary>
    private static readonly int[] OthersDeeds = [Say.OtherLeagueAttacksFort];

    /// <summary>By window: when the choices began that nothing has been ordered with.</summary>
    private readonly Dictionary<string, double> choices = [];

    internal void Watch(GameDriver driver, string window, Action<string> complain, Action press)
    {
        foreach (var closed in choices.Keys.Where(open => !Windows.IsOpen(open)).ToList())
        {
            choices.Remove(closed);
        }

        var answers = new ConcurrentQueue<Answer>();
        void Note(Answer answer)
        {
            if (answer.Player.Id == Common.userId && IsPutTogether(answer.Request))
            {
                answers.Enqueue(answer);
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

        var isLate = choices.TryGetValue(window, out var began) && driver.Stage.Clock.Now - began < MostSeconds;
        if (answers.IsEmpty)
        {
            choices.TryAdd(window, driver.Stage.Clock.Now);
        }
        else
        {
            choices.Remove(window);
        }

        foreach (var answer in answers.Where(answer => answer.Refusal > 0 && isLate && !OthersDeeds.Contains(answer.Refusal)))
        {
            complain($"{window} let the player choose before {answer.Request.GetType().Name} was refused: "
                + Names.GetValueOrDefault(answer.Refusal));
        }
    }

    /// <summary>An order with parts. A question, what a trip would cost, say, is answered at the choice that it is about.</summary>
    private static bool IsPutTogether(IRecord request) => !request.GetType().Name.Contains("_get_")
        && request.GetType().GetProperties().Any(part => part.GetValue(request) is IRecord or IList { Count: > 0 });
}
