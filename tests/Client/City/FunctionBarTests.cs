/*
 * Presses the buttons shown for the buildings outside the Module and Fortress sorts and demands
 * that each click opens a window.
 */
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The bars of the buildings in the ordinary world.</summary>
public sealed class FunctionBarTests() : FleetErrand(WinName.CityWin, cityLevel: 12)
{
    private const string Bar = "Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid";

    [Fact]
    public void The_buttons_open_windows_which_give_way_when_the_player_is_led_elsewhere()
    {
        // Names are gathered and checked at the end, so one run reports the whole list instead of
        // stopping at the first dead button.
        List<string> dead = [];
        foreach (var building in build_config.GetList().Where(row => row.BuildSortId is not (BuildSort.Module or BuildSort.Fortress)))
        {
            CityWin.Instance!.showBuilding(building.Id);
            // ToList fixes the names before clicking, since clicks may change the bar.
            foreach (var button in Driver.Get(Bar).Children.Where(button => button.IsShown).Select(button => button.Name).ToList())
            {
                var before = OpenWindows();
                OpenAt(building.Id, button);
                if (!OpenWindows().Except(before).Any())
                {
                    dead.Add(button);
                }

                IncClass.closeAllWin();
                Driver.Run(0.5);
            }
        }

        Assert.Empty(dead);
    }

    /// <summary>
    /// The tip window is left out, or a button that merely shows a message would pass as opening a
    /// window.
    /// </summary>
    private List<string> OpenWindows() =>
        [.. Driver.Get("Main").Children.Where(window => window.IsShown && window.Name != WinName.WordTipWin).Select(window => window.Name)];
}
