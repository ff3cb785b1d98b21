using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Hands complaints and questions to the web back-end.</summary>
internal static class SupportDesk
{
    public const double Patience = 3;

    /// <summary>Sends once, and shows why if it is not taken. The button rests meanwhile, so that nothing is filed twice.</summary>
    public static IEnumerator<Wait> Send(Button button, Action accepted, string address, params object[] values)
    {
        if (button.Disabled)
        {
            yield break;
        }

        button.Disabled = true;
        var request = BackEnd.Ask(Patience, address, values);
        yield return Wait.For(request);
        button.Disabled = false;
        if (IncClass.getBackResult(BackEnd.NumberOf(request.Result) ?? SocialTexts.NoAnswer))
        {
            accepted();
        }
    }
}
