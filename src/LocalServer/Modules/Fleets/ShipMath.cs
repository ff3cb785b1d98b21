using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A piece of equipment in its slot.</summary>
public readonly record struct Fitting(int Position, equip_config Row)
{
    /// <summary>What a design carries in the slots that its rank has opened.</summary>
    internal static List<Fitting> Of(rig_config design, Func<int, int> levelAt, equip_config? device)
    {
        List<Fitting> all = device is null ? [] : [new(rig_position_config.MainPlace, device)];
        foreach (var slot in rig_position_config.OfSort(design.RigSortId))
        {
            if (slot.Position != rig_position_config.MainPlace && slot.OpensAtRank <= design.Rank)
            {
                all.Add(new(slot.Position, equip_config.GetObj(slot.EquipId).AtLevel(levelAt(slot.Position))));
            }
        }

        return all;
    }
}

/// <summary>How a ship's numbers come about: first all that is plain is summed, then each number grows by the sum of its shares.</summary>
internal static class ShipMath
{
    /// <summary>However many shields there are, this share of the damage gets through.</summary>
    public const float LeastDamage = 0.25f;

    /// <summary>How well fighters dodge, whatever their wing.</summary>
    public const float FighterDodge = 1.5f;

    /// <summary>Hit and dodge of the opponent that power is measured against: those of an average commander's ship.</summary>
    private const float UsualHit = 2.4f, UsualDodge = 1.1f;

    private const float PowerScale = 1.8f;

    /// <summary>A tower can neither close in nor fall back, and is worth so much of a ship that deals and bears the same.</summary>
    private const float TowerShare = 0.8f;

    /// <summary>By this share of what a skill is worth each level of its device adds to it.</summary>
    private const float SkillGrowth = 0.1f;

    /// <summary>Cargo and gathering grow with the bare hull.</summary>
    private const float CargoPerHull = 1.2f, GatheringPerHull = 0.001f;

    /// <param name="design">None for a tower, which is nothing but its weapon.</param>
    public static ShipStats Resolve(rig_config? design, List<Fitting> equipment, magic_up_config? core, Bonuses bonuses)
    {
        bonuses = bonuses.Copy();
        foreach (var (skill, strength) in design?.SkillStrengths ?? [])
        {
            bonuses.AddSkill(skill, strength);
        }

        var (hull, dodge) = ((design?.MaxHp ?? 0) + (core?.Hp ?? 0), (design?.Dodge ?? 0) + (core?.Dodge ?? 0));
        var (speed, turn, less) = (design?.Speed ?? 0, design?.RotationSpeed ?? 0, bonuses[Stat.Reduction]);
        foreach (var (_, row) in equipment)
        {
            if (row.Type is not (EquipType.Army or EquipType.SkillDevice))
            {
                hull += row.Hp;
                dodge += row.Dodge;
                speed += row.Speed;
                turn += row.RotationSpeed;
                less += row.Less;
            }
        }

        var weapons = Arm(
            equipment.FindAll(one => one.Row.Type is EquipType.Weapon or EquipType.TowerWeapon), core, bonuses, areWings: false);
        var wings = Arm(equipment.FindAll(one => one.Row.Type == EquipType.Army), core, bonuses, areWings: true);
        var device = equipment.Find(one => one.Row is { Type: EquipType.SkillDevice, Lv: > 0 }).Row;
        var stats = new ShipStats
        {
            Type = RigType.Tower,
            Hull = Math.Max(1, (int)MathF.Round(hull * bonuses.Factor(Stat.Hull))),
            Dodge = dodge * bonuses.Factor(Stat.Dodge),
            Speed = speed * bonuses.Factor(Stat.Speed),
            TurnSpeed = turn,
            Attack = weapons.Sum(weapon => weapon.Attack) + wings.Sum(wing => wing.Attack),
            Weapons = weapons,
            Wings = wings,
            Skill = device is null ? null : SkillOf(device),
            Less = less,
        };
        stats = design is null ? stats : WithDesign(stats, design, core, bonuses);
        return stats with { Power = PowerOf(stats, device?.Lv ?? 0) };
    }

    /// <summary>Damage in a second, if every shot lands.</summary>
    public static float PerSecond(WeaponStats weapon) => weapon.Attack * 1000 / Math.Max(1, weapon.CoolTime);

    private static ShipStats WithDesign(ShipStats stats, rig_config design, magic_up_config? core, Bonuses bonuses) => stats with
    {
        RigId = design.Id,
        Type = design.RigTypeId,
        IsBoss = design.IsBoss,
        MapSpeed = (design.MapSpeed * bonuses.Factor(Stat.TravelSpeed)) + (core?.Speed ?? 0),
        Tow = core?.Speed ?? 0,
        BulletLess = design.BLess,
        MissileLess = design.MLess,
        BeamLess = design.LLess,
        FighterLess = design.ArmyLess,
        FighterBonus = design.ArmyHit,
        TypeBonus = [0, design.RigTypeHit1, design.RigTypeHit2, design.RigTypeHit3, design.RigTypeHit4, design.RigTypeHit5, 0,
            design.RigTypeHit7],
        Prey = rig_sort_config.GetObj(design.RigSortId).Prey,
        Exp = design.Exp,
        Cargo = (int)(design.MaxHp * CargoPerHull * bonuses.Factor(Stat.Cargo)),
        Gathering = design.MaxHp * GatheringPerHull * bonuses.Factor(Stat.Gathering),
    };

    /// <summary>What a core adds to the attack is shared among the weapons, the heavier ones getting more.</summary>
    private static WeaponStats[] Arm(List<Fitting> arms, magic_up_config? core, Bonuses bonuses, bool areWings)
    {
        var bare = arms.Sum(one => one.Row.Atk);
        var added = (areWings ? core?.Army_Atk : core?.Atk) ?? 0;
        var share = bonuses.Factor(Stat.Attack) + (areWings ? bonuses[Stat.FighterAttack] : 0);
        var reload = bonuses.Factor(Stat.Reload);
        return [.. arms.Select(one => new WeaponStats
        {
            Position = one.Position,
            EquipId = one.Row.Id,
            Sort = one.Row.EquipSortId,
            HitType = one.Row.HitType,
            Attack = one.Row.Atk * (1 + (added / Math.Max(1, bare))) * share,
            Hit = (one.Row.Hit + (core?.Hit ?? 0)) * bonuses.Factor(Stat.Hit),
            Range = (int)MathF.Round((one.Row.AtkRange + (core?.Range ?? 0) + bonuses.ExtraRange) * bonuses.Factor(Stat.Range)),
            CoolTime = (int)MathF.Round(one.Row.CoolTime / reload),
            FirstShot = (int)MathF.Round(one.Row.InitialCoolTime / reload),
            Slow = one.Row.LessSpeed,
            Count = areWings ? one.Row.ArmyNum : 0,
            Hull = areWings ? (int)MathF.Round((one.Row.Hp + (core?.Army_Hp ?? 0)) * bonuses.Factor(Stat.FighterHull)) : 0,
        })];
    }

    private static SkillStats SkillOf(equip_config device) => new()
    {
        SkillId = device.SkillId,
        EquipId = device.Id,
        HitType = device.HitType,
        Uses = device.SkillNum,
        Targets = device.TargertNum,
        Strength = device.Atk,
        Range = device.AtkRange,
        Scope = device.Scope,
        Duration = device.Continue_Time,
        CoolTime = device.CoolTime,
        FirstShot = device.InitialCoolTime,
        Slow = device.LessSpeed,
    };

    /// <summary>
    /// A fight is won by what a ship deals times what it bears. The root of that grows evenly with the number of ships, so that powers
    /// can be added.
    /// </summary>
    private static int PowerOf(ShipStats stats, int deviceLevel)
    {
        var dealt = stats.Weapons.Concat(stats.Wings).Sum(weapon => PerSecond(weapon) * weapon.Hit / (weapon.Hit + UsualDodge));
        var armour = 1 - ((stats.BulletLess + stats.MissileLess + stats.BeamLess + stats.FighterLess) / 4);
        var hull = stats.Hull + stats.Wings.Sum(wing => wing.Hull * wing.Count / 4f);
        var borne = hull * (UsualHit + stats.Dodge) / UsualHit / (armour * Math.Max(LeastDamage, 1 - stats.Less));
        var skill = stats.Skill is { SkillId: var id } ? 1 + (skill_config.GetObj(id).Power * (1 + (SkillGrowth * deviceLevel))) : 1;
        var share = stats.Type == RigType.Tower ? TowerShare : 1;
        return (int)MathF.Round(PowerScale * share * skill * MathF.Sqrt(dealt * borne));
    }
}
