using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The computer's fleets, from their table. Battles, scouts and powers all take them from here.</summary>
public static class EnemyFleets
{
    private const int SecondsBetweenWaves = 25;

    /// <summary>One defending fleet for each wave.</summary>
    public static List<FightFleet> Of(IEnumerable<enemy_fleet_config> ships, proto_short_user_info owner) =>
    [
        .. ships.GroupBy(ship => ship.Wave).OrderBy(wave => wave.Key).Select(wave =>
            new FightFleet(Side.Defenders, [.. wave.Select(ShipOf)]) { Owner = owner, ArrivesAt = (wave.Key - 1) * SecondsBetweenWaves }),
    ];

    /// <summary>Who holds a kind of map object; nobody, for most.</summary>
    public static List<FightFleet> OfMapObject(int resId) =>
        Of(enemy_fleet_config.OfMapObject(resId), FightFleets.Computer(NameKeyOf(resId)));

    public static string NameKeyOf(int resId) => $"map_res_config_name_{resId}";

    private static FightShip ShipOf(enemy_fleet_config row, int place) =>
        FightFleets.Unowned(rig_config.GetObj(row.RigId), row.EquipLv, equip_config.Find(row.DeviceId), place) with
        {
            ArmyId = row.Id, IsMain = row.IsMain, Drops = row.Goods,
        };
}
