using Voidrim.LocalServer;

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
    protected void Choose(MapThing thing)
    {
        IncClass.gotoMoveToMap(thing.Area, thing.X, thing.Y);
        Driver.Run(6);
        Click(Map.Instance!.selectMapItem(thing.Id, thing.Sort)!.movieTexture.Node);
        Driver.Run(1);
    }

    protected void ClickOnOverlay(string name) => Click(Driver.Get("Main/SysWin").Search(name)!);
}
