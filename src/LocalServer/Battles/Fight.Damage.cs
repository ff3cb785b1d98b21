using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Damage, repairs, lasting effects and deaths. All is booked when it is launched, not when it lands.</summary>
public sealed partial class Fight
{
    /// <summary>In the last seconds damage grows, so that few fights end by the clock.</summary>
    private const int OvertimeSeconds = 120;
    private const float OvertimeGrowth = 0.04f;

    private readonly int buildingsHull;

    /// <summary>Sides that have lost their main ship.</summary>
    private readonly List<Side> fallen = [];

    private static proto_battle_action_info AsShot(proto_battle_action_info hit, sbyte weaponType, short skill = 0)
    {
        hit.action_type = BattleActionType.Fire;
        hit.weapon_type = weaponType;
        hit.skill_id = skill;
        return hit;
    }

    /// <summary>What gets through a target's shields.</summary>
    private int DamageTo(Unit target, float damage)
    {
        var shields = Math.Max(ShipMath.LeastDamage, 1 - target.Stats.Less - target.Amount(EffectKind.Less));
        var overtime = 1 + (OvertimeGrowth * Math.Max(0, Math.Min(OvertimeSeconds, Setup.Seconds * 2 / 3) - SecondsLeft));
        return Math.Max(1, (int)MathF.Round(damage * shields * overtime * (1 + target.Amount(EffectKind.Breached))));
    }

    private proto_battle_action_info Strike(Unit source, Unit target, float damage) => Book(source, target, DamageTo(target, damage));

    /// <summary>Takes hull from a target, at most what is left, and returns the record of that hit.</summary>
    private proto_battle_action_info Book(Unit source, Unit target, int damage)
    {
        damage = Math.Min(damage, target.Hull);
        target.Hull -= damage;
        target.NoteHit(Rounds, damage);
        source.Tally.Dealt += damage;
        var hit = new proto_battle_action_info { send_id = source.Id, target_id = target.Id, hit_hp = -damage, is_kill = !target.IsAlive };
        if (target.IsHero)
        {
            target.Tally.Hull = target.Hull;
            target.Tally.Taken += damage;
            target.DamageBy[source.Fleet] = target.DamageBy.GetValueOrDefault(source.Fleet) + damage;
        }

        // A fire outlives the ship that laid it, and then nobody is there to take anything.
        if (target is { Kind: UnitKind.Building, Side: Side.Defenders } && source.IsAlive)
        {
            var plunder = (Setup.Plunder * ((float)damage / buildingsHull)).AtMost(source.Fleet.Cargo - source.Fleet.Plunder.Total);
            source.Fleet.Plunder += plunder;
            (hit.build_game_money, hit.build_particle, hit.build_metal) = plunder;
        }

        if (hit.is_kill)
        {
            Destroy(target, source);
            EmptyHold(target, hit);
        }

        return hit;
    }

    /// <summary>
    /// What the other ships of its fleet cannot take is lost with a ship. Clients are told, so that their count stays right.
    /// </summary>
    private static void EmptyHold(Unit fallen, proto_battle_action_info hit)
    {
        var fleet = fallen.Fleet;
        var kept = fleet.Plunder.AtMost(fleet.Cargo);
        var lost = fleet.Plunder + (kept * -1);
        fleet.Plunder = kept;
        hit.build_game_money -= lost.GameMoney;
        hit.build_particle -= lost.Particle;
        hit.build_metal -= lost.Metal;
    }

    /// <summary>Clients let fighters and mines die with their ship, and a side with its main ship, without being told.</summary>
    private void Destroy(Unit unit, Unit destroyer)
    {
        unit.Hull = 0;
        unit.GoneAt = Rounds;
        if (!unit.IsHero)
        {
            unit.Mother!.Fighters.Remove(unit);
            return;
        }

        unit.Tally.Hull = 0;
        destroyer.Tally.Kills.Add(unit.Tally.Ship);
        ShareSpoils(unit, destroyer.Fleet);
        if (unit.Tally.Ship.IsMain)
        {
            fallen.Add(unit.Side);
        }

        foreach (var other in units)
        {
            if (other.IsAlive && (other.Mother == unit || (unit.Tally.Ship.IsMain && other.Side == unit.Side)))
            {
                Destroy(other, destroyer);
            }
        }
    }

    /// <summary>
    /// The shot that repairs a ship, if there is anything to repair. Buildings are not repaired: they could be plundered twice.
    /// </summary>
    private proto_battle_action_info? Repair(Unit ship, float hull)
    {
        var mended = Math.Min((int)hull, ship.Repairable(Rounds));
        if (mended <= 0 || ship.Kind != UnitKind.Ship)
        {
            return null;
        }

        ship.Tally.Hull = ship.Hull += mended;
        return AsShot(new() { send_id = ship.Id, target_id = ship.Id, hit_hp = mended }, WeaponType.Direct);
    }

    private void Affect(Unit unit, EffectKind kind, short skill, float amount, int milliseconds, Unit? source) =>
        unit.Effects.Add(new(kind, skill, amount, Rounds + RoundsOf(milliseconds), source));

    /// <summary>Clients know no slowing: a slow ship dodges worse, and keeps its course for a while.</summary>
    private void Slow(Unit unit, float share, int milliseconds, Unit source)
    {
        Affect(unit, EffectKind.Slow, BattleSkill.GravityNet, share, milliseconds, source);
        KeepCourse(unit, (int)(share * milliseconds));
    }

    private void KeepCourse(Unit unit, int milliseconds) =>
        unit.SteersAgainAt = Math.Max(unit.SteersAgainAt, Rounds + RoundsOf(milliseconds) + 1);

    private void RunOutEffects()
    {
        foreach (var unit in units)
        {
            if (unit.Effects.Count > 0)
            {
                unit.Effects.RemoveAll(effect => effect.Until <= Rounds);
            }

            if (unit.Kind == UnitKind.Mine && unit.GoneAt <= Rounds)
            {
                unit.Hull = 0;
            }
        }
    }

    /// <summary>Once a second.</summary>
    private void BurnAndRepair(Unit unit)
    {
        foreach (var effect in unit.Effects)
        {
            if ((effect.Until - Rounds) % RoundsPerSecond == 0 || IsRoundFull || !unit.IsAlive)
            {
                continue;
            }

            if (effect.Kind == EffectKind.Burn && unit.SparedUntil <= Rounds)
            {
                // Clients look for the sender.
                var source = effect.Source!;
                shots.Add(AsShot(Strike(source, unit, effect.Amount), WeaponType.AOE));
                shots[^1].send_id = source.IsAlive ? source.Id : unit.Id;
            }
            else if (effect.Kind == EffectKind.Repair && Repair(unit, effect.Amount) is { } repair)
            {
                shots.Add(repair);
            }
        }
    }
}
