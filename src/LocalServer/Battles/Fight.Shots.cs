/*
 * Counts down the guns of a unit, aims those that are ready and works out each shot. Fire asks
 * AimOf for a target, and Shoot decides by chance between Hit, which deals the damage through
 * Strike, and Miss, which only builds a record. The records gather in shots, whose limit holds for
 * skills played as shots too. A fighter has its own guns, position and bonuses, but takes its
 * target and its reload, attack and jamming effects from its mother ship.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Weapons: whom they fire at, and whether they hit.</summary>
public sealed partial class Fight
{
    /// <summary>The equipment sort of guns that go for fighters first.</summary>
    private const int AntiFighterSort = 12;

    private const int WeaponSlowMilliseconds = 2000, MostStacks = 10;

    private bool IsRoundFull => shots.Count >= MostShots;

    /// <summary>
    /// Effects scale the ship's own dodge: 40 with a dodge effect of 0.5 and a slow of 0.25 gives
    /// 40 * 1.5 * 0.75 = 45. A held unit has none.
    /// </summary>
    private static float DodgeOf(Unit unit) => unit.Has(EffectKind.Held) ? 0
        : unit.Stats.Dodge * (1 + unit.Amount(EffectKind.Dodge)) * Math.Max(0, 1 - unit.Amount(EffectKind.Slow));

    /// <summary>
    /// A fighter's shot meets FighterLess whatever its weapon; the hit type matters only for other
    /// shooters.
    /// </summary>
    private static float ArmourOf(Unit target, Unit shooter, int hitType) => shooter.Kind == UnitKind.Fighter ? target.Stats.FighterLess
        : hitType switch
        {
            WeaponType.Bullet => target.Stats.BulletLess,
            WeaponType.Missile => target.Stats.MissileLess,
            _ => target.Stats.BeamLess,
        };

    /// <summary>What a ship's effects add to its own attack and to that of its fighters.</summary>
    private static float AttackFactorOf(Unit unit)
    {
        var ship = unit.Mother ?? unit;
        return 1 + ship.Amount(EffectKind.Attack) + ship.Amount(EffectKind.Resonance);
    }

    private void Fire(Unit unit)
    {
        if (unit.Kind == UnitKind.Mine)
        {
            Lurk(unit);
            return;
        }

        var ship = unit.Mother ?? unit;
        foreach (var gun in unit.Guns)
        {
            gun.Wait -= Flight.RoundMilliseconds * (1 + ship.Amount(EffectKind.Reload));
            if (gun.Wait > 0)
            {
                continue;
            }

            if ((unit.IsHero || ship.AreFightersOut) && !IsRoundFull && AimOf(unit, gun.Stats) is { } target)
            {
                // Added, not set, so that time beyond zero counts towards the next shot: a wait of
                // -50 and a cool time of 1000 leave 950.
                gun.Wait += gun.Stats.CoolTime;
                shots.Add(Shoot(unit, gun.Stats, target));
            }
            else
            {
                // Without a target, or in a full round, the gun stays ready but saves up no time
                // for a burst later.
                gun.Wait = 0;
            }
        }
    }

    private Unit? AimOf(Unit unit, WeaponStats weapon)
    {
        var ship = unit.Mother ?? unit;
        // Measured from the unit itself, so a fighter may reach a target that its mother cannot,
        // or the reverse.
        var isInRange = ship.Target is { } target && unit.DistanceTo(target) <= weapon.Range && IsExposed(target);
        // An ordered target within range overrides this gun's preference for fighters.
        if (weapon.Sort == AntiFighterSort && !(isInRange && ship.OrderedTarget == ship.Target)
            && Nearest(unit, weapon.Range, isFighterMeant: true) is { } fighter)
        {
            return fighter;
        }

        return isInRange ? ship.Target
            : Nearest(unit, weapon.Range, isFighterMeant: false) ?? Nearest(unit, weapon.Range, isFighterMeant: true);
    }

    private proto_battle_action_info Shoot(Unit unit, WeaponStats weapon, Unit target)
    {
        var ship = unit.Mother ?? unit;
        var hit = weapon.Hit * Math.Max(0, 1 - ship.Amount(EffectKind.Jammed));
        var ambush = unit.Find(EffectKind.Ambush);
        // The chance is hit / (hit + dodge): 80 against 20 lands four shots in five. A hit value
        // of zero never lands, except from an ambush.
        var isHit = ambush is not null || random.NextSingle() * (hit + DodgeOf(target)) < hit;
        var shot = isHit ? Hit(unit, target, weapon, ambush) : Miss(unit, target, weapon);
        shot.action_type = BattleActionType.Fire;
        shot.weapon_type = (sbyte)weapon.HitType;
        shot.send_position = (sbyte)weapon.Position;
        return shot;
    }

    private proto_battle_action_info Hit(Unit unit, Unit target, WeaponStats weapon, Effect? ambush)
    {
        const float Spread = 0.1f;
        var bonus = target.Kind == UnitKind.Fighter ? unit.Stats.FighterBonus : unit.Stats.BonusAgainst(target.Stats.Type);
        // For example 100 * 1.2 * (1 + 0.5) * (1 - 0.25) = 135, which the spread turns into 121.5
        // to 148.5.
        var damage = weapon.Attack * AttackFactorOf(unit) * (1 + bonus) * (1 - ArmourOf(target, unit, weapon.HitType));
        if (ambush is not null)
        {
            // Added after armour and bonus, so neither changes it. The effect is then removed, and
            // the unit's next gun fires normally.
            damage += ambush.Amount * unit.Stats.Attack;
            unit.Effects.Remove(ambush);
        }

        if (unit.Find(EffectKind.Resonance) is { Stacks: < MostStacks } resonance)
        {
            // Raised after the damage is worked out, so a stack cannot strengthen the shot that
            // earned it.
            resonance.Stacks++;
        }

        if (weapon.Slow > 0)
        {
            Slow(target, weapon.Slow, WeaponSlowMilliseconds, unit);
        }

        var shot = Strike(unit, target, damage * Between(1 - Spread, 1 + Spread));
        // Zero stands for no gun, and n for the gun at n - 1; a target without guns therefore
        // gives 0.
        shot.target_position = (sbyte)(random.Next(target.Guns.Length + 1) is > 0 and var gun ? target.Guns[gun - 1].Stats.Position : 0);
        return shot;
    }

    /// <summary>Bullets fly wide, and a missile is shot down by a gun of the target. Anything else glances off.</summary>
    private static proto_battle_action_info Miss(Unit unit, Unit target, WeaponStats weapon)
    {
        var shot = new proto_battle_action_info
        {
            send_id = unit.Id, target_id = target.Id, is_need_miss = weapon.HitType == WeaponType.Bullet,
        };
        // The first bullet gun found gets the credit; without one, the missile simply misses.
        if (weapon.HitType == WeaponType.Missile && Array.Find(target.Guns, gun => gun.Stats.HitType == WeaponType.Bullet) is { } flak)
        {
            shot.is_be_hit = true;
            shot.target_position = (sbyte)flak.Stats.Position;
        }

        return shot;
    }
}
