using System.Text.Json;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// How wallets and channels tell the back-end of a payment. Like real ones they repeat the notice until it is answered, also after the
/// game has ended in between.
/// </summary>
internal sealed class StandInNotices(StandInPlatform platform)
{
    private const string Key = "StandIn_Notices";
    private const double PauseSeconds = 15;

    private sealed record Notice(string PassBack, string Token);

    private List<Notice> Unanswered
    {
        get => platform.Stage.Secrets.Get(Key) is { Length: > 0 } kept ? JsonSerializer.Deserialize<List<Notice>>(kept)! : [];
        set => platform.Stage.Secrets.Set(Key, value.Count > 0 ? JsonSerializer.Serialize(value) : "");
    }

    /// <param name="ended">Called after the first try, with false if the back-end has refused the payment.</param>
    public void Send(string passBack, StandInReceipt receipt, Action<bool> ended)
    {
        var notice = new Notice(passBack, receipt.Token);
        Unanswered = [.. Unanswered, notice];
        platform.Run(Repeat(notice, ended));
    }

    public void SendUnanswered() => Unanswered.ForEach(notice => platform.Run(Repeat(notice, ended: null)));

    private IEnumerator<Wait> Repeat(Notice notice, Action<bool>? ended)
    {
        while (true)
        {
            var request = BackEnd.Ask(Common.PayNotifyUrl, notice.PassBack, notice.Token);
            yield return Wait.For(request);
            var result = BackEnd.NumberOf(request.Result);
            ended?.Invoke(result is null or 0);
            if (result is not null)
            {
                Unanswered = Unanswered.FindAll(other => other != notice);
                yield break;
            }

            ended = null;
            yield return Wait.Seconds(PauseSeconds);
        }
    }
}
