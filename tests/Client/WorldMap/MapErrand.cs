using Voidrim.Protocol;

namespace Voidrim.Client.Tests;

/// <summary>What the tests of the windows over the star map all do.</summary>
public abstract class MapErrand : DispatchErrand
{
    protected const string Ring = "Main/Map/mainLayer/mapItemActBox";
    protected const string Functions = "Main/SysWin/AnchorBottomLeft/leftFunctionList";
    protected const int OpenSystem = 8;

    protected List<ItemNearMapWinNearList> NearRows => [.. Driver.Get("Main/NearMapWin").AllBelow<ItemNearMapWinNearList>()];

    protected void OpenNear(int tab) =>
        Click($"{Functions}/nearMapBt", $"Main/NearMapWin/nearTypeListBox/nearTypeGridBox/nearTypeList/nearSortBt{tab}");

    /// <summary>Brings a thing into view, in whatever system, and clicks it.</summary>
    protected void Choose(proto_map_info thing)
    {
        IncClass.gotoMoveToMap(thing.map_area_id, thing.x, thing.y);
        Driver.Run(6);
        Click(Map.Instance!.selectMapItem(thing.id, thing.sort_id)!.movieTexture.Node);
        Driver.Run(1);
    }

    protected void ClickOnOverlay(string name) => Click(Driver.Get("Main/SysWin").Search(name)!);
}
