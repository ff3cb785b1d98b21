/*
 * Checks that the team being put together for a dispatch follows what happens in the captains'
 * window above it. Both tests add a captain without a ship, aim at the nearest NPC, click that
 * captain's row and accept the question that leads to the captains' window. There the newcomer
 * either takes over a ship or is dismissed, and after closing it Ships and Team are read again.
 */
using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The captains' window is used while a fleet is being put together below it.</summary>
public sealed class CaptainsOverDispatchTests : DispatchErrand
{
    private const string Win = "Main/HeroWin/AnchorCenter";
    private const int FrigateCaptain = 19;

    [Fact]
    public void Who_takes_over_a_ship_can_be_sent_and_its_former_captain_cannot()
    {
        StartOnMap(GameDriver.InGame());
        Aim(OnServer(player =>
        {
            player.Give(GoodsSort.Hero, FrigateCaptain, 1);
            return Nearest(player, MapItemSort.NPC);
        }));
        Click($"{War}/autoRigBt");
        var newcomer = Ships.Single(row => row._userRigId == 0);
        Click(newcomer);
        Click(GameDriver.Yes);
        Driver.Run(1);
        Click($"{Win}/infoBox/upRigBt/ClickFrame/clickFrame", $"{Win}/chooseRigBox/rigListBox/rigListGridBox/rigList/ItemRigHeroList1",
            $"{Win}/closeBt");

        // The row without a ship now belongs to the captain whom the newcomer replaced, and
        // autoRigBt had filled the team before that happened.
        Assert.DoesNotContain(Ships.Single(row => row._userRigId == 0)._id, Team);
        Click(newcomer);
        Assert.Contains(newcomer._id, Team);
    }

    [Fact]
    public void Who_is_dismissed_meanwhile_is_no_longer_offered()
    {
        StartOnMap(GameDriver.InGame());
        Aim(OnServer(player =>
        {
            player.Give(GoodsSort.Hero, FrigateCaptain, 1);
            return Nearest(player, MapItemSort.NPC);
        }));
        var newcomer = Ships.Single(row => row._userRigId == 0);
        Click(newcomer);
        Click(GameDriver.Yes);
        Driver.Run(1);
        Click($"{Win}/infoBox/fireBt", GameDriver.Yes, $"{Win}/closeBt");
        // Three captains and the newcomer made four rows, so three are left.
        Assert.Equal(3, Ships.Count);
        Assert.DoesNotContain(newcomer, Ships);
    }
}
