/*
 * Carries out skills. Each takes a Casting, changes hulls, effects and flights at once, and leaves
 * records from which clients play it. StrikeAll and AffectAll do the work on the targets and
 * return the entries for such a record; Play sends them as a skill, while Ionise and Pulse add
 * shots instead. The order of steps matters, because a strike already feels the effects laid
 * before it, and a death can take later targets along.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What each skill does, in the form in which clients can play it.</summary>
public sealed partial class Fight
{
    /// <summary>
    /// DamageTo adds this to its factor, so a breached target takes a quarter more damage.
    /// </summary>
    private const float BreachWeakness = 0.25f;

    /// <summary>Clients hide the ships of a cloak this much shorter than they are told.</summary>
    private const int CloakShortfall = 1000;

    /// <summary>Some skills also set whether the fighters are out, so every one tells how that stands.</summary>
    private proto_battle_action_info Play(Casting cast, List<proto_battle_action_info> entries)
    {
        // Names the first target, so a cast needs at least one even if it has no entries. The
        // record is returned for callers that still have to set its weapon type or hit number.
        skills.Add(new()
        {
            action_type = BattleActionType.Skill, skill_id = cast.Id, send_id = cast.Unit.Id, target_id = cast.Targets[0].Id,
            is_team = !cast.Unit.AreFightersOut, target_list = entries,
        });
        return skills[^1];
    }

    /// <summary>For skills that clients only show.</summary>
    private void ChangeHulls(Casting cast, List<proto_battle_action_info> hits)
    {
        // Without hits, as when all targets are already dead, no second record is sent.
        if (hits.Count > 0)
        {
            Play(cast, hits).weapon_type = WeaponType.DefAtk;
        }
    }

    /// <summary>A target may fall with an earlier one: a fighter with its ship, anybody with the main ship.</summary>
    private List<proto_battle_action_info> StrikeAll(Casting cast, float? damage = null) =>
        [.. cast.Targets.Where(target => target.IsAlive).Select(target => Strike(cast.Unit, target, damage ?? cast.Damage))];

    /// <summary>
    /// Entries without damage, which tell clients whom the skill touches and for how long.
    /// </summary>
    private static List<proto_battle_action_info> Marks(Casting cast) =>
        cast.Targets.ConvertAll(target => new proto_battle_action_info
        {
            send_id = cast.Unit.Id, target_id = target.Id, time = cast.Skill.Duration,
        });

    private List<proto_battle_action_info> AffectAll(Casting cast, EffectKind kind, float amount)
    {
        cast.Targets.ForEach(target => Affect(target, kind, cast.Id, amount, cast.Skill.Duration, cast.Unit));
        return Marks(cast);
    }

    /// <summary>On clients a list of effects ends the speed effects of its target.</summary>
    private static List<proto_battle_action_info> WithEffect(Casting cast, List<proto_battle_action_info> entries)
    {
        cast.Targets.ForEach(target => target.Flight.ClearSpeedEffects());
        entries.ForEach(entry => entry.eff_list = [new() { skill_id = cast.Id, num = cast.Skill.Strength, time = cast.Skill.Duration }]);
        return entries;
    }

    private void Hit(Casting cast) => Play(cast, StrikeAll(cast));

    private void HitAndMend(Casting cast, Unit patient)
    {
        var entries = StrikeAll(cast);
        // Damage is booked as negative hull, so the sum is turned round: hits of -30 and -50 offer
        // 80 points of repair. Repair gives less if less can be mended, and nothing for an
        // undamaged ship.
        if (Repair(patient, -entries.Sum(hit => hit.hit_hp)) is { } repair)
        {
            entries.Insert(0, repair);
        }

        Play(cast, entries);
    }

    /// <summary>
    /// Without allies MinBy gives null, and the unit itself is chosen.
    /// </summary>
    private Unit MostDamagedOf(Unit unit) => Allies(unit, float.MaxValue).MinBy(ally => ally.HullShare) ?? unit;

    private void Chain(Casting cast)
    {
        var arcs = StrikeAll(cast);
        arcs.ForEach(arc =>
        {
            arc.send_equip_id = cast.Skill.EquipId;
            arc.skill_id = cast.Id;
        });
        Play(cast, arcs);
    }

    private void Lay(Casting cast, EffectKind kind, float amount) => Play(cast, AffectAll(cast, kind, amount));

    /// <summary>
    /// Lays a burn that BurnAndRepair turns into a strike of this damage once a second. The record
    /// goes among the shots and is made from the first target's mark alone.
    /// </summary>
    private void Ionise(Casting cast) =>
        shots.Add(AsShot(AffectAll(cast, EffectKind.Burn, cast.Damage)[0], WeaponType.AOE, cast.Id));

    private void Breach(Casting cast)
    {
        // The strike comes before the weakness, or it would be raised by its own breach. It uses
        // the plain strength, not a multiple of the ship's attack.
        var breaches = StrikeAll(cast, cast.Skill.Strength);
        AffectAll(cast, EffectKind.Breached, BreachWeakness);
        Play(cast, WithEffect(cast, breaches));
    }

    private void Tangle(Casting cast)
    {
        SlowAll(cast);
        Hit(cast);
    }

    /// <summary>
    /// Slowing and marks go out as the skill itself, and the damage follows in a record of its own.
    /// </summary>
    private void Net(Casting cast)
    {
        SlowAll(cast);
        Play(cast, Marks(cast));
        ChangeHulls(cast, StrikeAll(cast));
    }

    /// <summary>
    /// Slow also holds the course for its share of the time: 0.5 over 4000 ms keeps a target from
    /// steering for 2000 ms.
    /// </summary>
    private void SlowAll(Casting cast) => cast.Targets.ForEach(target => Slow(target, cast.Skill.Slow, cast.Skill.Duration, cast.Unit));

    private void Rally(Casting cast)
    {
        // The marks of this first effect are dropped, since one record for both is enough; Lay
        // sends it.
        AffectAll(cast, EffectKind.Dodge, cast.Skill.Strength);
        Lay(cast, EffectKind.Attack, cast.Skill.Strength);
    }

    private void Resonate(Casting cast)
    {
        // The old resonance goes first, so that a ship casting on itself renews the effect instead
        // of adding to it.
        cast.Unit.Effects.RemoveAll(effect => effect.Kind == EffectKind.Resonance);
        Play(cast, WithEffect(cast, AffectAll(cast, EffectKind.Resonance, cast.Skill.Strength)));
    }

    /// <summary>
    /// Raises the count before sending it, so the first use is told as 1. The count is kept by the
    /// target.
    /// </summary>
    private void Charge(Casting cast) => Play(cast, []).hit_num = (short)++cast.Targets[0].SkillUses;

    private void Hold(Casting cast)
    {
        foreach (var target in cast.Targets)
        {
            if (cast.Id == BattleSkill.StasisDome)
            {
                target.Flight.Freeze(cast.Skill.Duration);
            }
            else
            {
                // A tether binds both ends: the target is no longer pulled by anybody, and the
                // caster stops and keeps its course just as long.
                target.Flight.Tether(cast.Skill.Duration);
                target.Puller = null;
                cast.Unit.Flight.Stop();
                KeepCourse(cast.Unit, cast.Skill.Duration);
            }
        }

        Play(cast, AffectAll(cast, EffectKind.Held, 1));
        ChangeHulls(cast, StrikeAll(cast));
    }

    private void Hide(Casting cast)
    {
        AffectAll(cast, cast.Id == BattleSkill.Ambush ? EffectKind.Ambush : EffectKind.Dodge, cast.Skill.Strength);
        // An earlier cloak is taken off before the new one is laid, so that a unit has one Hidden
        // effect from here and not several.
        cast.Targets.ForEach(target => target.Effects.RemoveAll(effect => effect.Kind == EffectKind.Hidden));
        var entries = AffectAll(cast, EffectKind.Hidden, 1);
        // Lengthens what clients are told, not the effect, which ends after the skill's own
        // duration.
        entries.ForEach(entry => entry.time += cast.Id == BattleSkill.NightCloak ? CloakShortfall : 0);
        Play(cast, entries);
    }

    private void StartRepairs(Casting cast)
    {
        // The strength is the share of hull mended over the whole duration. A strength of 0.2 over
        // 10000 ms gives 0.02 a second, which is 100 points for a hull of 5000.
        var sharePerSecond = cast.Skill.Strength * 1000 / cast.Skill.Duration;
        foreach (var target in cast.Targets)
        {
            Affect(target, EffectKind.Repair, cast.Id, sharePerSecond * target.Stats.Hull, cast.Skill.Duration, cast.Unit);
        }

        Play(cast, cast.Id == BattleSkill.SecondWind ? WithEffect(cast, Marks(cast)) : Marks(cast));
    }

    /// <summary>Clients let nobody die of the wave itself: it leaves one point of hull, which a plain hit then takes.</summary>
    private void Shatter(Casting cast)
    {
        // All damage is worked out before any is booked, so that the doomed are judged by the hull
        // they had when the wave began.
        var blows = cast.Targets.ConvertAll(target => (Target: target, Damage: DamageTo(target, cast.Skill.Strength)));
        var doomed = blows.FindAll(blow => blow.Damage >= blow.Target.Hull).ConvertAll(blow => blow.Target);
        // With 300 hull and 450 damage the wave takes 299 and the hit after it the last point.
        var entries = blows.ConvertAll(blow => Book(cast.Unit, blow.Target, Math.Min(blow.Damage, blow.Target.Hull - 1)));
        entries.ForEach(entry => entry.time = cast.Skill.Duration);
        Play(cast, entries);
        // Looks again who is alive, because one of these hits may sink a main ship and its whole
        // side with it.
        ChangeHulls(cast, [.. doomed.Where(target => target.IsAlive).Select(target => Book(cast.Unit, target, 1))]);
    }

    /// <summary>Like the wave, the pulse does not kill by itself.</summary>
    private void Pulse(Casting cast)
    {
        var target = cast.Targets[0];
        var damage = DamageTo(target, cast.Damage);
        // A kill needs two shots. If there is room for just one, the target survives with its last
        // point of hull.
        var isDoomed = damage >= target.Hull && shots.Count + 1 < MostShots;
        shots.Add(AsShot(Book(cast.Unit, target, Math.Min(damage, target.Hull - 1)), WeaponType.AOE, cast.Id));
        if (isDoomed)
        {
            shots.Add(AsShot(Book(cast.Unit, target, 1), WeaponType.Direct));
        }
    }

    /// <summary>The first entry is the ship that is pulled; the others are the missiles of the fleet.</summary>
    private void Mark(Casting cast)
    {
        var target = cast.Targets[0];
        target.Flight.StartPull(cast.Unit.Position);
        target.Puller = cast.Unit;
        var entries = Marks(cast);
        // The target is checked anew before each ship fires, so no missiles follow once it is
        // dead. Each ship strikes with its own attack, not the caster's.
        foreach (var ship in Allies(cast.Unit, float.MaxValue).Where(ship => ship.Fleet == cast.Unit.Fleet && target.IsAlive))
        {
            entries.Add(Strike(ship, target, cast.Skill.Strength * ship.Stats.Attack * AttackFactorOf(ship)));
            entries[^1].send_equip_id = cast.Skill.EquipId;
        }

        Play(cast, entries);
    }

    /// <summary>
    /// Damage is worked out on each read, so a change in the caster's attack factor counts from the
    /// next strike on.
    /// </summary>
    private sealed record Casting(Unit Unit, SkillStats Skill, List<Unit> Targets)
    {
        public short Id => (short)Skill.SkillId;

        /// <summary>For skills whose strength is a multiple of the ship's attack.</summary>
        public float Damage => Skill.Strength * Unit.Stats.Attack * AttackFactorOf(Unit);
    }
}
