using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>How the newcomer lets time pass.</summary>
public sealed partial class WeekTests
{
    /// <summary>Lets the server's time run ahead until the battle is over and the fleets are home.</summary>
    private void WaitForFleets()
    {
        Settle();
        for (var steps = 0; IsInBattle || Ask(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.CaptainState != HeroState.Free)); steps++)
        {
            Require(steps < 1000, "The fleet does not come back.");
            if (ReadOn())
            {
                continue;
            }

            // Raiders may have called the newcomer away from a team that waits for its host.
            if (!CloseReport() && (!Windows.IsOpen(WinName.RaidEndWin) || !Tap("confirmBt")) && !Tap("startBt"))
            {
                Skip(10);
            }
        }

        Settle();
    }

    private bool CloseReport()
    {
        if (BattleReportWin.Instance is not { } report)
        {
            return false;
        }

        Driver.Run(0.4);
        Tap("closeBt", report.Node);
        return true;
    }

    private void SkipUntil(Func<Player, bool> isSo, string what, int step = 10)
    {
        for (var steps = 0; !Ask(isSo); steps++)
        {
            Require(steps < 200, $"Waited in vain for {what}.");
            Skip(step);
        }
    }

    /// <summary>The client takes one message a frame, and needs some to catch up.</summary>
    private void Skip(int seconds)
    {
        Driver.WaitForServer();
        Driver.Server.Advance(seconds);

        // Its clock counts frames, and would learn of the jump only with the next heartbeat.
        Common.userVo.system_time = Now;
        Driver.Run(0.1);
        Driver.WaitUntil(() => !Net.HasWaiting, "the client to catch up", 120);
        if (Battle.Instance is { TakesOrders: true, UsesSkillsAlone: false })
        {
            Tap("autoSkillBt");
        }

        // Raiders may attack at any moment; the newcomer declines to watch, and leaves them to the towers.
        if (IsCalledHome())
        {
            interruptions++;
            Driver.Run(0.4);
        }

        // The question goes by itself when the raid is over.
        if (IsCalledHome())
        {
            Driver.Press(Key.Escape);
            Driver.Run(0.4);
        }
    }

    private bool IsCalledHome() => Windows.IsOpen(nameof(ConfirmWin)) || Windows.IsOpen(WinName.UnderAttackWin);
}
