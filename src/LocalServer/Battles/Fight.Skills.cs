using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>When skills are cast, and at whom. They never miss.</summary>
public sealed partial class Fight
{
    /// <summary>
    /// How many milliseconds a ship under orders leaves it to its player to cast a skill that is ready. The first time it does not wait:
    /// the side that casts first has half won.
    /// </summary>
    private const int Patience = 3000;

    /// <summary>These are played as shots, so they are cast when the shots of the round are.</summary>
    private static bool IsShot(SkillStats skill) => skill.SkillId is BattleSkill.IonStorm or BattleSkill.VoidPulse;

    private static void SpendUse(Unit unit)
    {
        unit.SkillUses -= 1;
        unit.SkillWait = unit.Stats.Skill!.CoolTime;
    }

    private void UseSkill(Unit unit)
    {
        if (unit.Stats.Skill is not { } skill)
        {
            return;
        }

        unit.SkillWait = Math.Max(-Patience, unit.SkillWait - Flight.RoundMilliseconds);
        ShowResonance(unit);
        if (!IsShot(skill))
        {
            TryCast(unit, skill);
        }
    }

    private void FireSkillShot(Unit unit)
    {
        if (IsRoundFull || unit.Stats.Skill is not { } skill)
        {
            return;
        }

        if (IsShot(skill))
        {
            TryCast(unit, skill);
        }
        else if (unit.Victim is not null)
        {
            Ram(unit, skill);
        }
    }

    private void TryCast(Unit unit, SkillStats skill)
    {
        var patience = unit.IsAuto || unit.SkillUses == skill.Uses ? 0 : Patience;
        var isOwnWish = unit is { CastsAlone: true, SkillUses: > 0 } && unit.SkillWait <= -patience;
        if (!unit.IsSkillOrdered && !isOwnWish)
        {
            return;
        }

        var rule = RuleOf(unit, skill);
        var isForAll = skill.Targets == 0 || skill.SkillId == BattleSkill.ShockTorpedo;
        List<Unit> targets = [.. rule.Targets.Take(isForAll ? int.MaxValue : skill.Targets)];
        if (targets.Count == 0)
        {
            // This is not the moment.
            return;
        }

        if (!unit.IsSkillOrdered)
        {
            SpendUse(unit);
            ownCasts.Add(new(unit.UserId, unit.Id, unit.SkillUses));
        }

        unit.IsSkillOrdered = false;
        rule.Cast(new(unit, skill, targets));
    }

    /// <summary>Two such ships would charge each other for ever.</summary>
    private static bool CanTakeCharge(Unit ally) =>
        ally.Stats.Skill is { SkillId: not (BattleSkill.FreshCharge or BattleSkill.WatchfulEye) };

    /// <summary>The ship's own target first, then the nearest, ships before fighters.</summary>
    private IEnumerable<Unit> Enemies(Unit unit, float range, bool withFighters = false) => inSight[(int)unit.Side]
        .Where(enemy => (enemy.IsHero || withFighters) && unit.DistanceTo(enemy) <= range && IsExposed(enemy))
        .OrderBy(enemy => enemy == unit.Target ? 0 : enemy.IsHero ? 1 : 2).ThenBy(unit.DistanceTo);

    private IEnumerable<Unit> AroundFirst(Unit unit, float range, float scope) =>
        Enemies(unit, range).FirstOrDefault() is not { } first ? []
        : Enemies(unit, float.MaxValue, withFighters: true).Where(enemy => enemy != first && enemy.DistanceTo(first) <= scope)
            .Prepend(first);

    /// <summary>The ships of its side, the nearest first and so itself.</summary>
    private IEnumerable<Unit> Allies(Unit unit, float range) => inSight[(int)Other(unit.Side)]
        .Where(ally => ally is { IsAlive: true, Kind: UnitKind.Ship } && unit.DistanceTo(ally) <= range).OrderBy(unit.DistanceTo);

    /// <summary>Clients count the stacks anew with every list.</summary>
    private void ShowResonance(Unit unit)
    {
        if (unit.Find(EffectKind.Resonance) is { } effect && effect.Stacks != effect.StacksShown)
        {
            effect.StacksShown = effect.Stacks;
            unit.Flight.ClearSpeedEffects();
            skills.Add(new()
            {
                action_type = BattleActionType.Skill, skill_id = BattleSkill.Resonance, send_id = unit.Id, target_id = unit.Id,
                target_list = [new() { send_id = unit.Id, target_id = unit.Id, eff_list = [.. RecordsOf(effect, Rounds)] }],
            });
        }
    }
}
