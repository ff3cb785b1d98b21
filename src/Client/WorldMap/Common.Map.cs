namespace Voidrim.Client;

/// <summary>What the map shows.</summary>
public static partial class Common
{
    /// <summary>Everything on the map that has been made visible. To find one thing, ask <see cref="Map.selectMapItem"/>.</summary>
    public static readonly List<MapItem> allMapItemVos = [];

    /// <summary>What the player has chosen; windows that tell about it read this.</summary>
    public static MapItem? nowMapItem;
}
