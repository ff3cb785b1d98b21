/*
 * Opens the windows for science, orders, policies and trade, mostly by the buttons over their
 * buildings. Scenes of finished work build on the plain ones and feed the client a made-up message
 * through Pretend, so nothing has to be completed on the server.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Shots;

/// <summary>Science, the city's orders, policies and trade.</summary>
internal sealed class DevelopmentTour : Tour
{
    public void Science() => FromBuilding("scienceBox", "scienceBt");

    public void ScienceLocked()
    {
        // Must be set before Science opens the window, which is to come up on this entry.
        Show(() => Common.autoOpenScienceId = 608);
        Science();
    }

    public void Research()
    {
        Science();
        Click("Main/ScienceCivilizedWin/scienceInfoBox/upgradeBox/upgradeBt");
    }

    public void Orders() => FromBuilding("coreBox", "interiorBt");

    public void OrdersDone()
    {
        Orders();
        Pretend(new recv_get_build_task_list { ref_time = 4000, task_num = 7, line_num = 2, need_money = 20 });
    }

    public void LeagueOrders()
    {
        Orders();
        Click("Main/InteriorWin/leagueTaskBt");
    }

    public void Policies()
    {
        Enter();
        // A new state of the city, with buildings at level 6, is in place before the policy button
        // is looked for.
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 6));
        FromOverlay("policyBt");
    }

    public void PolicyFulfilled()
    {
        Policies();
        Pretend(new recv_get_policy_task_list { policy_list = [new() { type = 1 }] });
    }

    public void Trade()
    {
        Enter();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 6));
        FromBuilding("tradingBox", "tradingBt");
    }

    public void TradeRestocking()
    {
        Trade();
        // The rows are reached by type rather than by a fixed path, and the trade button of the
        // first planet is pressed. The talk that follows is clicked away below.
        Show(() =>
            Driver.Click(TradingWin.Instance!.Node.AllBelow<ItemTradingWinPlanetList>().First().Node.Find("infoBox/btList/goTradingBt")!));
        Click("Main/TalkWin/AnchorCenter/clickBox");
    }
}
