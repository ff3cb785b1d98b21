namespace Voidrim.Client;

/// <summary>The map, as far as others take the player to a place on it: <c>Windows.Find&lt;IMapTravel&gt;(WinName.Map)</c></summary>
public interface IMapTravel
{
    /// <summary>Clears away the system in view, because <see cref="Common.mapAreaId"/> is another one now; its objects are asked for next.</summary>
    void leaveArea();

    /// <summary>Brings a point into view, in units of the map.</summary>
    void moveToXY(float x, float y);

    /// <summary>Brings an object into view.</summary>
    /// <param name="isLock">Choose it as well.</param>
    void moveToTarget(long mapId, int mapSortId, bool isLock);

    /// <summary>Brings the player's own city into view.</summary>
    void moveToCity();
}
