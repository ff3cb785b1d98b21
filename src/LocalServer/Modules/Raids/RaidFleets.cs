using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The outlaws who hold a raid.</summary>
internal static class RaidFleets
{
    /// <summary>The skill devices of frigates to battleships, before their level is added.</summary>
    private static readonly int[] Devices = [10100, 12500, 10200, 11600, 10800];

    public static proto_parameter_info TitleOf(fb_config raid) => new() { name = $"fb_type_config_name_{raid.Fb_Type_Id}" };

    /// <summary>One fleet for each wave. On the first difficulty the ships have no skills.</summary>
    /// <param name="growth">Levels of equipment that each wave has more than the one before.</param>
    public static List<FightFleet> Of(fb_config raid, Side side, int secondsApart, int growth = 0) =>
    [
        .. raid.ShipTypes.Select((types, wave) =>
            new FightFleet(side, [.. types.Select((type, place) => ShipOf(raid, type, raid.EquipLv + (wave * growth), place))])
            {
                Owner = FightFleets.Computer(TitleOf(raid).name), ArrivesAt = wave * secondsApart,
            }),
    ];

    public static FightShip ShipOf(fb_config raid, int type, int equipLevel, int place) => FightFleets.Unowned(
        rig_config.Of(rig_sort_config.OutlawsOf(type), raid.EnemyRank)!, equipLevel,
        raid.Hard > 1 ? equip_config.Find(Devices[type - 1] + raid.EnemyRank) : null, place);
}
