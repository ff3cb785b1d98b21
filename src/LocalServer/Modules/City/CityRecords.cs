using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Makes the protocol's records of a city's buildings.</summary>
internal static class CityRecords
{
    /// <summary>How many rounds of production a building stores.</summary>
    private const int RoundsHeld = 8;

    /// <param name="mayStand">The building that it depends on has the required level.</param>
    /// <param name="seconds">How long a step to a level takes in this city.</param>
    /// <param name="modules">What the city's modules add to its towers.</param>
    /// <param name="yield">What sciences make of its production.</param>
    public static proto_build_info Of(
        BuildingState building, bool mayStand, Func<build_up_config, int> seconds, Bonuses modules, float yield, int now)
    {
        var row = build_config.GetObj(building.Id);
        var shown = Math.Max(1, building.Level);
        var level = build_up_config.Of(row.BuildSortId, shown);
        var next = build_up_config.Of(row.BuildSortId, building.Level + 1);
        var top = build_up_config.GetList().LastOrDefault(up => up.Build_Sort_Id == row.BuildSortId);
        var record = new proto_build_info
        {
            // An unbuilt site has a negative id if it may be built on, else 0.
            id = building.Level > 0 || building.Work is not null ? building.Id : mayStand ? -building.Id : 0,
            build_id = building.Id,
            build_sort_id = row.BuildSortId,
            lv = building.Level,
            max_hp = level?.Hp ?? 0,
            next_max_hp = next?.Hp ?? 0,
            make_time = level?.MakeTime ?? 0,
            make_game_money = level?.MakeGameMoney ?? 0,
            make_met = level?.MakeMetal ?? 0,
            make_par = level?.MakeParticle ?? 0,
            eff_id1 = level?.EffId1 ?? 0,
            eff_id2 = level?.EffId2 ?? 0,
            eff_num1 = Scaled(level, yield),
            eff_num2 = level?.EffNum2 ?? 0,
            eff_next_num1 = Scaled(next, yield),
            eff_next_num2 = next?.EffNum2 ?? 0,
            eff_num_max1 = Scaled(top, yield),
            eff_num_max2 = top?.EffNum2 ?? 0,
            store_num = StoreOf(level),
            ref_time = building.Since,
            need_game_money = next?.NeedGameMoney ?? 0,
            need_met = next?.NeedMetal ?? 0,
            need_par = next?.NeedParticle ?? 0,
            next_need_time = building.Work?.Seconds ?? (next is null ? 0 : seconds(next)),
            mission_id = building.Work?.Id ?? 0,
            need_time = Math.Max(0, (building.Work?.Ends ?? now) - now),
            is_help_push = building.Work?.IsHelpAsked ?? false,
            front_list = [.. Conditions(next)
                .Select(need => new proto_build_front_info { build_sort_id = need.Kind, need_lv = need.Level })],
            posi_list = [Ground(building, row, level?.Hp ?? 0, now)],
        };
        if (record.id == 0)
        {
            // The client leads a free builder to the lowest building that has a price.
            record.need_game_money = 0;
        }

        if (row.BuildSortId == BuildSort.Fortress)
        {
            AddTowers(record, building, equip_config.GetObj(row.EquipId).AtLevel(shown), modules, now);
        }
        else if (equip_config.Of(building.Module, building.Level) is { } module)
        {
            record.equip_id_list = [module.Id];
            record.inherit_need_money = Sockets.ReplacementPrice;
        }

        return record;
    }

    /// <summary>The prerequisites of a level: kinds of buildings and their levels.</summary>
    public static IEnumerable<(short Kind, int Level)> Conditions(build_up_config? level) =>
        (level?.FrontBuildLv ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(need => need.Split(',')).Select(need => (short.Parse(need[0]), int.Parse(need[1])));

    /// <summary>The first effect of a level, which for a producing building is its output of an hour.</summary>
    public static int Scaled(build_up_config? level, float factor) => (int)Math.Round((double)(level?.EffNum1 ?? 0) * factor);

    public static int StoreOf(build_up_config? level) =>
        level is null ? 0 : RoundsHeld * (level.MakeGameMoney + level.MakeMetal + level.MakeParticle);

    private static proto_build_posi_info Ground(BuildingState building, build_config row, int hp, int now) => new()
    {
        id = building.Id,
        x = row.X,
        y = row.Y,
        now_hp = CityRepairs.HullLeft(hp, building.RepairEnds, now),
        last_time = Math.Max(0, building.RepairEnds - now),
    };

    private static proto_build_posi_info Place(TowerState tower, int hp, int now) => new()
    {
        id = tower.Place,
        now_hp = CityRepairs.HullLeft(hp, tower.RepairEnds, now),
        mission_id = tower.Work?.Id ?? 0,
        last_time = Math.Max(0, (tower.Work?.Ends ?? tower.RepairEnds) - now),
        is_help_push = tower.Work?.IsHelpAsked ?? false,
    };

    /// <summary>A kind of tower shows the numbers that it has in battle.</summary>
    private static void AddTowers(proto_build_info record, BuildingState kind, equip_config weapon, Bonuses modules, int now)
    {
        var (stats, next) = (ShipStats.OfTower(weapon, modules),
            weapon.NextLevel is { } better ? ShipStats.OfTower(better, modules) : null);
        record.equip_id_list = [weapon.Id];
        record.equip_num = 1;
        record.max_hp = stats.Hull;
        record.next_max_hp = next?.Hull ?? 0;
        record.now_equip_info = WeaponOf(stats);
        record.now_equip_info.next_equip_info = next is null ? null : WeaponOf(next);
        record.posi_list = [.. kind.Towers.Select(tower => Place(tower, stats.Hull, now))];
    }

    private static proto_equip_info WeaponOf(ShipStats tower)
    {
        var weapon = tower.Weapons[0];
        return new()
        {
            atk = weapon.Attack, hit = weapon.Hit, atk_range = weapon.Range, cool_time = weapon.CoolTime, less_speed = weapon.Slow,
        };
    }
}
