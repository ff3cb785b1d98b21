using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What views and windows show first, the nearest first. The view before tells it to <see cref="Engine.PictureStore.PrepareAhead"/>,
/// so that nothing comes late.
/// </summary>
internal static class ComingPictures
{
    private const int SkyPlanes = 4;

    public static string Logo => AppKey.IsChinese ? "GameLogo-ZH-CN" : "GameLogo-EN-WW";

    public static IEnumerable<string> Title =>
        ["Dawn", Logo, .. new[] { "Rig_5_1_3", "Rig_4_1_3", "Rig_3_1_3", "Rig_1_1_3" }.Select(ship => $"{ship}@9")];

    public static IEnumerable<string> City =>
    [
        "CitySky", "CityPlatform", "Stargate_1_1", "TradeShip",
        .. build_up_config.GetList().Where(row => row.Lv == 1).Select(row => row.Pic),
        .. new[] { GoodsSort.GameMoney, GoodsSort.Metal, GoodsSort.Particle, GoodsSort.Money }.Select(sort => $"GoodsSort_{sort}"),
        "Wreck_1", "Wreck_2", "Wreck_6", "Vip_0",
    ];

    /// <summary>What lists and cards in the first hours show, from small to large.</summary>
    public static IEnumerable<string> Windows
    {
        get
        {
            var ships = rig_config.GetList().Where(ship => ship is { Rank: 1, IsBoss: false }).ToList();
            var captains = hero_config.GetList();
            return
            [
                .. item_config.GetList().Select(row => row.Icon), .. captains.Select(row => row.Pic), .. ships.Select(row => row.RigPic),
                .. material_config.GetList().Select(row => row.Icon), .. ships.Select(row => row.BigPic),
                .. captains.Select(row => $"Big{row.Pic}"),
            ];
        }
    }

    /// <summary>The skies of battles around a star system and over its home station.</summary>
    public static IEnumerable<string> BattlesIn(int area) =>
        from sky in new[] { map_battle_config.OfArea(area), map_battle_config.GetObj(map_battle_config.City) }
        from plane in Enumerable.Range(1, SkyPlanes)
        select $"{sky.Pic}_{plane}";
}
