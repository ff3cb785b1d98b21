using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The proof of the player's age, and the time that minors have played.</summary>
public sealed partial class Main
{
    private const double ReportSeconds = 10;

    private void checkIdBack(recv_user_code_attest reply)
    {
        if (!IncClass.getBackResult(reply.result) || !CheckIDCard.CheckCard(reply.user_code, out var birthDate))
        {
            return;
        }

        Common.userAge = CheckIDCard.AgeOn(DateTime.Today, birthDate);
        CheckIdWin.tipAge();
        CheckIdWin.Instance?.closeWin();
    }

    /// <summary>Asks how long the player has been online today, on whatever device, and reports it until the server has it.</summary>
    private IEnumerator<Wait> refreshUserCodeTime()
    {
        var request = BackEnd.Ask(Common.UserCodeTimeUrl, Common.openId);
        yield return Wait.For(request);
        if (BackEnd.Read(request.Result) is not { } user)
        {
            yield break;
        }

        if (int.TryParse(BackEnd.TextOf(user, "online_time"), out var seconds) && seconds > 0)
        {
            Common.checkIdOnlineTime = seconds;
        }

        if (!IsPending(sendRefreshOnlineTimer))
        {
            Repeat(ReportSeconds, sendRefreshOnlineTimer);
        }
    }

    private void sendRefreshOnlineTimer() =>
        Net.send(new send_update_user_code_info { age = Common.userAge, online_time = Common.checkIdOnlineTime });

    private void refreshOnlineTimeBack(recv_update_user_code_info reply)
    {
        if (reply.result == 0)
        {
            Cancel(sendRefreshOnlineTimer);
        }
    }
}
