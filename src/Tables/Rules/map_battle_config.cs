namespace Voidrim.Tables;

public sealed partial class map_battle_config
{
    /// <summary>The sky over a home station.</summary>
    public const int City = 10;

    /// <summary>Each star system has its sky.</summary>
    public static map_battle_config OfArea(int area)
    {
        var skies = GetList().Where(row => row.Id != City).ToList();
        return skies[area % skies.Count];
    }
}
