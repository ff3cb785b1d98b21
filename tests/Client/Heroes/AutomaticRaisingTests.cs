/*
 * Checks in one long session that the button for raising equipment to its limit is hidden in the
 * starter system, appears after a move, and changes both the power on the map and the level read
 * after a restart. OpenEquipment is used three times: before the move, after it and after the
 * restart. MoveToNeighbour brings about the state in which the button shows, and it also opens the
 * map, whose data GuardsPower reads.
 */
using System.Numerics;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player of the ordinary world moves out of the starter system, and may then raise equipment to its limit at once.</summary>
public sealed class AutomaticRaisingTests() : FleetErrand(WinName.StrengthenWin)
{
    private const int Mothlight = 10;
    private const string Work = "AnchorCenter/strengthenBox", ToTheLimit = $"{Work}/equipInfoBox/quickStrengthenBt";

    [Fact]
    public void The_button_comes_with_the_move_and_the_levels_show_on_the_map_and_last()
    {
        OpenEquipment();
        Assert.False(IsShown(ToTheLimit));
        Click("AnchorCenter/closeBt");

        MoveToNeighbour();
        // Taken after the move and before the raise, so that a higher value below can come only
        // from the raise.
        var power = GuardsPower();
        OpenEquipment();
        Click(ToTheLimit);
        Confirm();
        Assert.True(GuardsPower() > power);

        Restart();
        OpenEquipment();
        Assert.Equal("Lv.5", Text($"{Work}/equipInfoBox/equipBox/equipList/ItemEquipStrengthenList2/lvNumLab"));
    }

    /// <summary>
    /// Single throws unless the client's map data holds exactly one fleet of this player, so the
    /// map must have its data before this is called.
    /// </summary>
    private static int GuardsPower() =>
        Common.mapDataVo!.map_list.Single(thing => thing.user_id == Common.userId && MapItemSort.IsFleet(thing.sort_id)).power;

    private void OpenEquipment()
    {
        Driver.OpenWindow<StrengthenWin>();
        Driver.Run(0.6);
        Click("AnchorCenter/rigListPanel/rigListBox/rigGridBox/rigStrengthenList/ItemRigStrengthenList1", $"{Work}/openStrengthenBt");
    }

    /// <summary>The way out of the starter system leads past its warden, so the first step is made for the player.</summary>
    private void MoveToNeighbour()
    {
        OnServer(me =>
        {
            me.World.Module<Cities>().Resettle(me, Mothlight);
            SavedStates.Set(me, "camp", "Camp", (sbyte)1);
        });
        Main.Instance.openScene(WinName.Map);
        Driver.WaitFor($"Main/{WinName.Map}");
        // Takes the first fighting area with a line from Mothlight; First throws if the tables
        // hold none.
        IncClass.jumpMapAreaById(map_area_config.GetList().First(area =>
            area.Area_Sort == AreaSort.Fight && planet_line_config.Between(Mothlight, area.Id) is not null).Id);
        Driver.Run(3);
        Windows.Close(WinName.TalkWin, WinName.TipWin);

        // Leagues are announced to whoever has left the starter system.
        Driver.WaitFor("Main/UnlockFunWin");
        // The wait before this one proves that the announcement has opened. Without it this
        // condition would hold at once, and the window could come up later over the click on the
        // map.
        Driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin), "the end of the announcement");
        Driver.Run(0.5);
        ChooseOnMap(new(300, 120), "flyBt");
        Confirm();
        Confirm();
        Driver.Run(3);
        // Stops here if the flight did not happen, instead of failing later over a missing button.
        Assert.NotEqual(Mothlight, Common.userVo.my_area_id);
        IncClass.closeAllWin();
    }

    private void ChooseOnMap(Vector2 point, string button)
    {
        // Press and release are a frame apart, and the second afterwards gives the box of buttons
        // time to appear. Single then requires exactly one such box on the map.
        Driver.Stage.Input.PointerDown(0, point);
        Driver.Frame();
        Driver.Stage.Input.PointerUp(0, point);
        Driver.Run(1);
        Driver.Click(Map.Instance!.Node.AllBelow<MapItemActBox>().Single().Node.Find(button)!);
        Driver.Run(0.5);
    }
}
