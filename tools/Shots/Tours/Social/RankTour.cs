/*
 * Opens the ranking window by way of the user image; Fleets leaves it as it first appears, and
 * Choose clicks a tab from there.
 */
using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class RankTour : Tour
{
    public void Fleets()
    {
        FromOverlay("userImg");
        Click(Control(WinName.OperationWin, "operation4"));
    }

    public void Power() => Choose("personalPowerBt");

    public void Leagues() => Choose("leaguePowerBt");

    public void Kills() => Choose("battleBt");

    private void Choose(string tab)
    {
        Fleets();
        Click($"Main/UserRankWin/{tab}");
    }
}
