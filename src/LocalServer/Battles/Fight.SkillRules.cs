/*
 * Maps a unit's skill to the units it may take and the action that is done to them. TryCast asks
 * RuleOf for the row, takes as many targets from the front as the skill allows, and runs the
 * action on them. The order of the targets thus decides who is left out. An empty list means that
 * the skill is not cast: no use is spent, and a player's order stays pending.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Each skill is a row: whom it takes, the main target first, and what it does to them.</summary>
public sealed partial class Fight
{
    private SkillRule RuleOf(Unit unit, SkillStats skill)
    {
        var isOrdered = unit.IsSkillOrdered;
        // Having a target is not enough, since ChooseTarget may pick one across the field; it must
        // be within reach.
        var isEngaged = unit.Target is { } target && unit.DistanceTo(target) <= unit.Reach;
        // A player's order repairs any ship that is damaged at all, as the share must be below 1.
        // By itself a ship waits for the lower limit.
        var hullToRepair = isOrdered ? 1 : BattleSkill.HullToRepair;
        // A ship that is already ramming cannot pick a second victim. Unless ordered, it rams only
        // when its hull is low.
        var maySacrifice = unit is { Kind: UnitKind.Ship, Victim: null } && (isOrdered || unit.HullShare < BattleSkill.HullToRam);
        return skill.SkillId switch
        {
            BattleSkill.MissileRain => new(Near(), Hit),
            BattleSkill.LongVolley => new(Near().OrderBy(enemy => enemy != unit.OrderedTarget).ThenByDescending(unit.DistanceTo), Hit),
            BattleSkill.FlakCurtain => new(Enemies(unit, skill.Range, withFighters: true), Hit),
            BattleSkill.ShockTorpedo => new(AroundFirst(unit, skill.Range, skill.Scope), Hit),
            BattleSkill.ArcChain => new(AroundFirst(unit, skill.Range, skill.Range), Chain),
            BattleSkill.ShatterWave => new(Enemies(unit, skill.Scope, withFighters: true), Shatter),
            BattleSkill.VoidPulse => new(Near(), Pulse),
            BattleSkill.MarkedTarget => new(Near().Where(enemy => enemy.Kind == UnitKind.Ship), Mark),
            BattleSkill.PatchRounds => new(Near(), cast => HitAndMend(cast, cast.Unit)),
            BattleSkill.ScrapShot => new(Near(), cast => HitAndMend(cast, MostDamagedOf(cast.Unit))),
            BattleSkill.RammingSpeed => new(maySacrifice ? Near() : [], BeginRam),
            BattleSkill.Minefield or BattleSkill.SleeperMine => new(Itself(), LayMines),

            BattleSkill.SlowBurn => new(Near(), cast => Lay(cast, EffectKind.Burn, cast.Damage)),
            BattleSkill.IonStorm => new(Near(), Ionise),
            BattleSkill.BreachCharge => new(Near(), Breach),
            BattleSkill.Jammer => new(Near(), cast => Lay(cast, EffectKind.Jammed, skill.Strength)),
            BattleSkill.TangleShot => new(Near(), Tangle),
            BattleSkill.GravityNet => new(AroundFirst(unit, skill.Range, skill.Scope), Net),
            BattleSkill.StasisDome or BattleSkill.Tether => new(Near(), Hold),

            BattleSkill.CloseRanks => new(Friends(float.MaxValue), cast => Lay(cast, EffectKind.Less, skill.Strength)),
            BattleSkill.WarHorn => new(Friends(float.MaxValue), cast => Lay(cast, EffectKind.Attack, skill.Strength)),
            BattleSkill.Overclock => new(Friends(skill.Scope), cast => Lay(cast, EffectKind.Reload, skill.Strength)),
            BattleSkill.RallyBeacon => new(Friends(skill.Scope), Rally),
            BattleSkill.NightCloak or BattleSkill.SmokeWave => new(Friends(float.MaxValue), Hide),
            BattleSkill.Ambush => new(Itself(), Hide),
            BattleSkill.Resonance => new(Itself(), Resonate),
            BattleSkill.SecondWind => new(unit.HullShare < hullToRepair ? [unit] : [], StartRepairs),
            BattleSkill.RepairDrones => new(
                Allies(unit, skill.Range).Where(ally => ally.HullShare < hullToRepair).OrderBy(ally => ally.HullShare), StartRepairs),
            BattleSkill.FreshCharge => new(Allies(unit, FieldSize).Where(CanTakeCharge).OrderBy(ally => ally.SkillUses), Charge),

            // A detector works without being cast.
            _ => new([], static _ => { }),
        };

        // Leaves out fighters and puts the unit's own target first; a row that sorts again, as
        // LongVolley does, replaces that order.
        IEnumerable<Unit> Near() => Enemies(unit, skill.Range);

        // These are wasted before the fight has begun.
        IEnumerable<Unit> Itself() => isEngaged ? [unit] : [];

        // Empty while the unit is not engaged, so that the skill is kept for the fight.
        IEnumerable<Unit> Friends(float range) => isEngaged ? Allies(unit, range) : [];
    }

    /// <summary>
    /// Targets is a query that runs when it is read. TryCast copies it to a list before Cast, so
    /// what the cast changes cannot alter the choice.
    /// </summary>
    private readonly record struct SkillRule(IEnumerable<Unit> Targets, Action<Casting> Cast);
}
