using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The session goes on after the line was lost: what was pushed meanwhile is asked for, and what waited for an answer is closed.
/// </summary>
public sealed partial class Main
{
    /// <param name="unanswered">The requests that the lost line has left without a reply.</param>
    internal void Resume(IReadOnlyList<ushort> unanswered)
    {
        // Such a window would wait for ever, with its button disabled. Opened anew, it shows what has really happened.
        IncClass.closeFeatureWindows(unanswered.Select(id => Array.Find(Routes.Of(id), Windows.IsOpen)).OfType<string>()
            .Where(window => Windows.Find<IResumable>(window) is null));
        Analytics.SetAccount();
        if (Common.isOrdering)
        {
            // The order's number was lost with the line.
            Common.isOrdering = false;
            IncClass.hideWaitWin();
        }

        payTimer();
        Net.send(send_heart_beat.Id);
        Run(getServerStateTip());
        if (Common.userVo.new_step < 1)
        {
            ResumeScene();
        }
        else
        {
            ResumeGuide();
        }

        Windows.Close(WinName.LeagueWin, WinName.BattleListWin, WinName.ManorWin, WinName.StargateWin);
        foreach (var window in Windows.All<IResumable>())
        {
            window.Resume();
        }
    }

    private void ResumeScene()
    {
        // A result stays, and closes its battle itself.
        if (Battle.Instance is { IsShown: true, IsOver: false } && !Windows.IsOpen(WinName.RaidEndWin))
        {
            var (isIndex, kind, comeBack) = (Common.isIndex, Common.battleType, AfterBattle);
            AfterBattle = null;
            Windows.Close(WinName.Battle);
            if (Common.openBattleType == Battle.Live)
            {
                Common.isIndex = isIndex;
                Common.battleType = kind;
                if (kind == BattleType.Sigle)
                {
                    // Leaving the old screen has brought back what was open before.
                    InterruptForBattle();
                }

                goBattle(Common.battleId);
                AfterBattle = comeBack;
            }
        }

        RenewMap();
        if (Windows.IsOpen(WinName.Map))
        {
            Windows.Close(WinName.Map);
            openScene(WinName.Map);
        }
    }

    private static void RenewMap()
    {
        if (Common.mapDataVo is { } map)
        {
            map.map_list.Clear();
            map.task_map_list.Clear();
            IncClass.getMapResList();
        }
    }

    /// <summary>A step of the tutorial begins in the city. The server has just said which, and it is shown anew.</summary>
    private void ResumeGuide()
    {
        if (NewGuideWin.Instance is { } guide)
        {
            Common.userVo.new_step = guide.newGuideConfigVo?.Step ?? Common.userVo.new_step;
            guide.Remove(keepsPlace: true);
        }

        IncClass.closeAllWin();
        Windows.Close(WinName.NewHeroWin);
        if (IncClass.isShown(WinName.Battle))
        {
            Windows.Close(WinName.Battle);
        }
        else if (Windows.IsOpen(WinName.Map))
        {
            Windows.Close(WinName.Map);
            openScene(WinName.City);
        }

        RenewMap();
        IncClass.openNewGuideWin();
    }

    /// <summary>Tells the player if the server is closing.</summary>
    private IEnumerator<Wait> getServerStateTip()
    {
        const string Closed = "4";
        var request = BackEnd.Ask(Common.GetServerStateUrl, Common.serverId, Common.Ver);
        yield return Wait.For(request);
        if (BackEnd.Read(request.Result) is { } server && BackEnd.TextOf(server, "state") == Closed)
        {
            IncClass.confirmWin(
                IncClass.Inter(Say.ServerUnderMaintenance), Deed.Notice, IncClass.returnLoginWin, IncClass.returnLoginWin);
        }
    }
}
