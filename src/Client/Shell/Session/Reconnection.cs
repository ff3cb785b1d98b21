using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Takes a lost session up again. One piece of work does it all, from the first attempt to the way back to the login, so that nothing
/// ever runs twice: <see cref="Begin"/> may be called at any time.
/// </summary>
public sealed class Reconnection : Component
{
    private const int MostAttempts = 6;
    private const double BeforeAttempt = 1;
    private const double AnswerPatience = 3;

    /// <summary>For what earlier lines have left, and the answer behind it.</summary>
    private const double MostPatience = 30;

    private Routine? work;
    private int? answer;
    private bool isTrying;

    public void Begin()
    {
        if (work is not { IsRunning: true })
        {
            work = Run(TakeUpAgain());
        }
        else if (isTrying)
        {
            // The wait window may have been closed by the reply to another request.
            IncClass.showWaitWin();
        }
    }

    public void Answered(int result) => answer = result;

    protected override void OnFixedStep()
    {
        if (isTrying)
        {
            Net.HandleMany();
        }
    }

    private IEnumerator<Wait> TakeUpAgain()
    {
        var lost = Net.socketVo;
        answer = null;
        isTrying = true;
        IncClass.showWaitWin();
        for (var attempts = 0; answer is null && attempts < MostAttempts; attempts++)
        {
            yield return Wait.Seconds(BeforeAttempt);
            var connecting = Net.Connect(Common.serverIp, Common.serverPort);
            yield return Wait.For(connecting);
            if (!connecting.Result)
            {
                continue;
            }

            SendReturn();
            var sentAt = Stage.Clock.Now;

            // The answer may be among the messages that wait for their turn, but no flood keeps the player waiting for ever.
            yield return Wait.Until(() => answer is not null || Stage.Clock.Now > sentAt + MostPatience
                || (!Net.HasWaiting && (!Net.IsConnected || Stage.Clock.Now > sentAt + AnswerPatience)));
            if (answer is null)
            {
                // A late answer on this line must not be taken for that of the next attempt, nor may the same flood hold that up.
                Net.Leave();
                Net.DropWaiting();
            }
        }

        isTrying = false;
        IncClass.hideWaitWin();
        if (answer == 0)
        {
            Main.Instance.Resume(lost?.Unanswered ?? []);
            yield break;
        }

        // A connection without a session is of no use.
        Net.Leave();
        IncClass.getBackResult(answer ?? 0);
        while (true)
        {
            IncClass.confirmWin(
                IncClass.Inter(answer == Say.SessionEnded ? Say.SessionEnded : Say.ConnectionLost), Deed.Notice,
                IncClass.returnLoginWin, IncClass.returnLoginWin);

            // Another question may take its place; without a way back the player would be stuck.
            yield return Wait.Until(() => !Windows.IsOpen(nameof(ConfirmWin)));
        }
    }

    private static void SendReturn() => Net.send(new send_reconnection
    {
        user_id = Common.userId,
        server_id = Common.serverId,
        open_id = Common.openId,
        time_rub = Common.userVo.timerub,
        map_area_id = Common.mapAreaId,
        language = Common.languageKey,
        online_time = Common.checkIdOnlineTime,
    });
}
