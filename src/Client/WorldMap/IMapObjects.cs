using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The map, as far as the server's news about its objects reach it: <c>Windows.Find&lt;IMapObjects&gt;(WinName.Map)</c></summary>
public interface IMapObjects
{
    /// <summary>Shows all objects of an area, or those that have changed. <see cref="Common.mapDataVo"/> holds them by then.</summary>
    /// <param name="isChangeArea">An answer for another area than the one in view; null if only some objects have changed.</param>
    void showObjects(recv_map_ui_get_city_list list, bool? isChangeArea = null);

    /// <summary>Takes an object off the map.</summary>
    void removeObject(long id, short sort);

    /// <summary>The player's standing with a camp has changed, and with it whose side its objects are on.</summary>
    void refreshColor();
}
