/*
 * Turns resolved ship numbers and table rows into the protocol records that clients read. A record
 * starts from ShipStats as an undamaged ship: the stats give the fighting numbers, the row behind
 * their RigId gives costs, materials and specials. For a ship in a fight, SetHull then lowers hull
 * and power on that finished record. Slots are built separately from a Ship, since they need its
 * equipment levels, which ShipStats does not hold.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A ship's numbers and equipment as clients read them, whoever owns it. <see cref="FleetRecords"/> adds what is a player's.
/// </summary>
public static class ShipRecords
{
    /// <summary>A ship with the hull that it has left.</summary>
    public static proto_rig_info Of(FightShip ship)
    {
        var record = Of(ship.Stats);
        // The record comes with a full hull, so hull, wreck flag and power have to be overwritten
        // afterwards.
        SetHull(record, ship.Hull);
        return record;
    }

    /// <summary>What is left of a ship, and the power that goes with it.</summary>
    public static void SetHull(proto_rig_info ship, int hull)
    {
        // Needs a record whose base_info is filled. Full hull and full power are read from there
        // and stay untouched, so a second call starts from the full values again and losses do not
        // compound.
        var numbers = ship.base_info!;
        ship.now_hp = hull;
        ship.is_kill = hull == 0;
        ship.power = FleetPower.Left(numbers.power, hull, numbers.max_hp);
    }

    /// <summary>An undamaged ship.</summary>
    public static proto_rig_info Of(ShipStats stats)
    {
        // A tower's stats carry RigId 0, so this is meant for ships that have a design.
        var design = rig_config.GetObj(stats.RigId);
        (int Id, int Num)[] materials = [(design.MakeMatId1, design.MakeMatNum1), (design.MakeMatId2, design.MakeMatNum2)];
        return new()
        {
            rig_id = design.Id,
            rig_sort_id = (short)design.RigSortId,
            rig_type_id = (sbyte)design.RigTypeId,
            rig_rank = design.Rank,
            power = stats.Power,
            now_hp = stats.Hull,
            base_info = NumbersOf(stats),
            army_base_info = FightersOf(stats),
            passive_skill_list = FleetRecords.Of(design.SkillStrengths.Select(skill => new SkillLine(skill.Skill, skill.Strength))),
            special_list = SpecialsOf(design),
            build_lv = (short)design.BuildLv,
            make_game_money = design.MakeGameMoney,
            make_metal = design.MakeMetal,
            make_particle = design.MakeParticle,
            up_game_money = design.UpGameMoney,
            mat_list =
            [
                .. materials.Where(material => material.Id > 0).Select(material =>
                    new proto_drop_goods_info { goods_sort_id = GoodsSort.Material, goods_id = (short)material.Id, num = material.Num }),
            ],
        };
    }

    /// <summary>Fire is damage in a second, the fighters' too; of hit and range the best counts, as the client has it.</summary>
    public static proto_rig_base_info NumbersOf(ShipStats stats)
    {
        // A wing's Attack already covers all its fighters, so wings can be summed like weapons
        // without multiplying by Count.
        WeaponStats[] arms = [.. stats.Weapons, .. stats.Wings];
        // DefaultIfEmpty makes hit and range 0 for a ship without arms, where Max alone would
        // throw. Both speeds come from MapSpeed, not from the speed in battle.
        return new()
        {
            fire = arms.Sum(ShipMath.PerSecond),
            hit = arms.Select(weapon => weapon.Hit).DefaultIfEmpty().Max(),
            range = arms.Select(weapon => weapon.Range).DefaultIfEmpty().Max(),
            army_num = stats.Wings.Sum(wing => wing.Count),
            max_hp = stats.Hull,
            dodge = stats.Dodge,
            speed = (int)MathF.Round(stats.MapSpeed),
            map_speed = stats.MapSpeed,
            pick_num = stats.Cargo,
            pick_speed = stats.Gathering,
            power = stats.Power,
        };
    }

    /// <summary>All slots of a ship, the locked ones too, with what the next level costs and gives.</summary>
    public static List<proto_goods_info> SlotsOf(Ship ship) =>
    [
        .. rig_position_config.OfSort(ship.Design.RigSortId).Select(slot =>
        {
            // Levels is indexed by slot position, so the costs below are those of the row at the
            // current level. Without a next level, next_equip_info stays null.
            var row = equip_config.GetObj(slot.EquipId).AtLevel(ship.Levels[slot.Position]);
            var now = row.ToRecord();
            now.next_equip_info = row.NextLevel?.ToRecord();
            return new proto_goods_info
            {
                goods_sort_id = GoodsSort.Equip, goods_id = (short)row.Id, num = 1, equip_type_id = (sbyte)row.Type, rank = (sbyte)row.Rank,
                skill_id = row.SkillId, lv = row.Lv, position = (short)slot.Position, rig_rank = (sbyte)slot.OpensAtRank,
                now_equip_info = now,
                up_game_money = row.UpGameMoney,
                up_mat_info = row.UpMatNum > 0 ? new() { goods_id = row.UpMatId, need_num = row.UpMatNum } : null,
            };
        }),
    ];

    /// <summary>
    /// Null without wings, which also keeps Max from running on an empty array. The equipment id is
    /// the first wing's, even if others differ, and army_hp is the hull of one fighter.
    /// </summary>
    private static proto_army_base_info? FightersOf(ShipStats stats) => stats.Wings is not [var first, ..] wings ? null : new()
    {
        army_equip_id = first.EquipId,
        army_atk = wings.Sum(ShipMath.PerSecond),
        army_hp = wings.Max(wing => wing.Hull),
        army_hit = wings.Max(wing => wing.Hit),
        army_range = wings.Max(wing => wing.Range),
        army_dodge = ShipMath.FighterDodge,
    };

    /// <summary>What the design is best at.</summary>
    private static List<proto_rig_special_info> SpecialsOf(rig_config design)
    {
        // At the highest rank the design is compared with itself, so the next value equals the
        // present one.
        var next = Specials(design.NextRank ?? design);
        // Index runs before filtering and sorting, so each special keeps its place in the array:
        // ArmyHit, at 5, gets text FirstExtraDamage + 5 and is paired with next[5].
        return
        [
            .. Specials(design).Index().Where(special => special.Item > 0).OrderByDescending(special => special.Item)
                .Take(rig_config.MostSpecials)
                .Select(special => new proto_rig_special_info
                {
                    language_id = Say.FirstExtraDamage + special.Index, special_num = special.Item, special_num_next = next[special.Index],
                }),
        ];
    }

    /// <summary>
    /// The order is fixed by the client texts counted from Say.FirstExtraDamage; moving an entry
    /// would label it with another's text.
    /// </summary>
    private static float[] Specials(rig_config design) =>
    [
        design.RigTypeHit1, design.RigTypeHit2, design.RigTypeHit3, design.RigTypeHit4, design.RigTypeHit5, design.ArmyHit,
        design.BLess, design.MLess, design.LLess, design.ArmyLess,
    ];
}
