using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The captains' window is used while a fleet is being put together below it.</summary>
public sealed class CaptainsOverDispatchTests : DispatchErrands
{
    [Fact]
    public void Who_has_left_the_ship_can_no_longer_be_sent()
    {
        StartOnMap(GameDriver.InGame());
        Aim(OnServer(player => Nearest(player, MapItemSort.NPC)));
        var count = Ships.Count;

        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + WinName.HeroWin, 1);
        Driver.OpenWindow<HeroWin>();
        Driver.Run(0.5);
        Click("Main/HeroWin/AnchorCenter/infoBox/downRigBt", "Main/HeroWin/AnchorCenter/closeBt");
        Assert.Equal(count - 1, Ships.Count);
    }
}
