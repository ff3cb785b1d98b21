using System.Numerics;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player of the ordinary world moves out of the starter system, and may then raise equipment to its limit at once.</summary>
public sealed class AutomaticRaisingTests() : FleetErrand(WinName.StrengthenWin)
{
    private const string Work = "AnchorCenter/strengthenBox", ToTheLimit = $"{Work}/equipInfoBox/quickStrengthenBt";

    [Fact]
    public void The_button_comes_with_the_move_and_the_levels_show_on_the_map_and_last()
    {
        OpenEquipment();
        Assert.False(IsShown(ToTheLimit));
        Click("AnchorCenter/closeBt");

        MoveThroughStargate();
        var power = GuardsPower();
        OpenEquipment();
        Click(ToTheLimit);
        Confirm();
        Assert.True(GuardsPower() > power);

        Restart();
        OpenEquipment();
        Assert.Equal("Lv.5", Text($"{Work}/equipInfoBox/equipBox/equipList/ItemEquipStrengthenList2/lvNumLab"));
    }

    private static int GuardsPower() =>
        Common.mapDataVo!.map_list.Single(thing => thing.user_id == Common.userId && MapItemSort.IsFleet(thing.sort_id)).power;

    private void OpenEquipment()
    {
        Driver.OpenWindow<StrengthenWin>();
        Driver.Run(0.6);
        Click("AnchorCenter/rigListPanel/rigListBox/rigGridBox/rigStrengthenList/ItemRigStrengthenList1", $"{Work}/openStrengthenBt");
    }

    private void MoveThroughStargate()
    {
        var home = Common.userVo.my_area_id;
        Main.Instance.openScene(WinName.Map);
        Driver.WaitUntil(() => Map.Instance?.myCity is not null, "the own city to be on the map");
        Driver.Run(1);
        var gate = Common.nowAreaGateVos[0];
        Map.Instance!.moveToXY(gate.x, gate.y);
        Driver.Run(3);
        ChooseOnMap(Vector2.Zero, "gotoBt");
        Driver.Run(3);
        ChooseOnMap(new(300, 120), "flyBt");
        Confirm();
        Confirm();
        Driver.Run(3);
        Assert.NotEqual(home, Common.userVo.my_area_id);
        IncClass.closeAllWin();
    }

    private void ChooseOnMap(Vector2 point, string button)
    {
        Driver.Stage.Input.PointerDown(0, point);
        Driver.Frame();
        Driver.Stage.Input.PointerUp(0, point);
        Driver.Run(1);
        Driver.Click(Map.Instance!.Node.AllBelow<MapItemActBox>().Single().Node.Find(button)!);
        Driver.Run(0.5);
    }
}
