using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Hands complaints and questions to the web back-end.</summary>
internal static class SupportDesk
{
    private const double Patience = 3;

    /// <summary>A player's id is known to everybody, so the session's token goes along as proof.</summary>
    public static Task<WebAnswer> Ask(string address, params object[] values) =>
        BackEnd.Ask(Patience, FormattableString.Invariant($"{address}&time_rub={Common.userVo.timerub}"), values);

    /// <summary>Sends once, and shows why if it is not taken. The button rests meanwhile, so that nothing is filed twice.</summary>
    public static IEnumerator<Wait> Send(Button button, Action accepted, string address, params object[] values)
    {
        if (button.Disabled)
        {
            yield break;
        }

        button.Disabled = true;
        var request = Ask(address, values);
        yield return Wait.For(request);
        button.Disabled = false;
        if (IncClass.getBackResult(BackEnd.NumberOf(request.Result) ?? Say.SupportUnreachable))
        {
            accepted();
        }
    }
}
