/*
 * Turns the effects reported for a ship into pictures, sounds, speed changes and stealth. addBuff
 * takes a list and passes each effect to Show, which picks the reaction by skill. Times arrive in
 * milliseconds and are turned into battle steps, so that StepBuffs can end resonance and timed
 * stealth by comparing them with Battle.Now. While a ship is hidden, StepBuffs also looks for
 * enemy detectors at intervals, and every change of visibility goes through FadeHull.
 */
using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Effects that last on a ship, and stealth.</summary>
public sealed partial class Rig
{
    /// <summary>How much is seen of a hidden ship by those who know where it is.</summary>
    private const float Glimpse = 0.4f;

    private const int DetectorSteps = 30;

    /// <summary>
    /// Timed stealth, which friends see through. The lasting kind is isLurking.
    /// </summary>
    public bool _isHide;

    /// <summary>When each stack of resonance ends.</summary>
    private readonly List<int> resonance = [];

    /// <summary>
    /// A step of the battle, not a duration.
    /// </summary>
    private int hideEnd;
    /// <summary>
    /// Set by a sleeper mine. It goes before _isHide in IsUnseen and is stricter: even friends of
    /// the owner see nothing.
    /// </summary>
    private bool isLurking;

    /// <summary>The skill whose range it shows for good: a minefield's or a detector's; 0 for none.</summary>
    internal int RangeSkill { get; private set; }

    /// <summary>A detector reveals it.</summary>
    internal bool _isBeCheckHide { get; private set; }

    /// <summary>
    /// Its reach is the ship's _atkRange, as checkHideArmy measures it.
    /// </summary>
    internal bool IsDetector { get; private set; }

    internal int _Skill26EffNum => resonance.Count;

    /// <summary>Nothing gives it away to the player: neither bar nor name nor engines.</summary>
    internal bool IsUnseen => isLurking ? !IsOwn : _isHide && !IsFriend;

    public void addBuff(List<proto_battle_army_eff_info> __effList)
    {
        // A list with resonance replaces all stacks: two held and three reported make three, not
        // five. A list without any leaves the stacks to run out by themselves.
        if (__effList.Exists(static effect => effect.skill_id == BattleSkill.Resonance))
        {
            resonance.Clear();
        }

        // Speed effects, in contrast, are cleared for every list, so one that is not reported
        // again ends here.
        flight.ClearSpeedEffects();
        foreach (var effect in __effList)
        {
            Show(effect);
        }
    }

    /// <param name="__time">In milliseconds.</param>
    public void hideArmy(int __time)
    {
        _isHide = true;
        _isBeCheckHide = false;
        // Hiding again counts from now and does not add to the time that was left.
        hideEnd = Battle.Now + Battle.Steps(__time);
        FadeHull(IsFriend ? Glimpse : 0, 1.5f);
    }

    /// <summary>It can turn, but not move.</summary>
    internal void Freeze(int milliseconds)
    {
        flight.Freeze(milliseconds);
        Battle.PlayOn("ItemSkillEff006", this, Battle.Steps(milliseconds));
    }

    private void Show(proto_battle_army_eff_info effect)
    {
        var steps = Battle.Steps(effect.time);
        var stepsOrForever = effect.time > 0 ? steps : FrameMovie.Forever;
        switch (effect.skill_id)
        {
            case BattleSkill.StasisDome:
                Freeze(effect.time);
                break;
            case BattleSkill.Jammer:
                Battle.PlayOn("Skill_10", this, steps);
                break;
            case BattleSkill.NightCloak or BattleSkill.Ambush:
                hideArmy(effect.time);
                break;
            case BattleSkill.RammingSpeed:
                Battle.PlayOn("ItemSkillEff019", this, FrameMovie.Forever);
                break;
            case BattleSkill.Tether:
                Battle.PlayOn("ItemSkillEff024_3", this, steps);
                break;
            case BattleSkill.BreachCharge:
                Battle.PlayOn("ItemSkillEff025", this, stepsOrForever);
                break;
            case BattleSkill.Resonance:
                // A stack without a time gets a step that the battle's clock does not reach, so
                // StepBuffs leaves it in place.
                resonance.Add(effect.time > 0 ? Battle.Now + steps : int.MaxValue);
                // The picture is asked to last as long as the longest stack: with ends at 300 and
                // 500 and the clock at 200, that is 300 steps.
                Battle.PlayOn("ItemSkillEff026", this,
                    resonance.Contains(int.MaxValue) ? FrameMovie.Forever : resonance.Max() - Battle.Now);
                break;
            case BattleSkill.SecondWind:
                Battle.Sounds.Play(SoundName.Skill_27, Position, isGreat: true);
                Battle.PlayOn("Skill_27", this, steps);
                break;
            case BattleSkill.SleeperMine:
                isLurking = true;
                FadeHull(IsOwn ? Glimpse : 0, 0);
                break;
            case BattleSkill.Minefield or BattleSkill.WatchfulEye:
                // The first such skill keeps its range on show; a later one does not replace it.
                RangeSkill = RangeSkill == 0 ? effect.skill_id : RangeSkill;
                // Only ever adds, so a minefield reported after the detector skill does not take
                // the detector away.
                IsDetector |= effect.skill_id == BattleSkill.WatchfulEye;
                break;
            default:
                flight.AddSpeedEffect(effect.speed_pro, effect.time);
                break;
        }
    }

    private void StepBuffs()
    {
        // Backwards, because RemoveAt moves the later entries down and a forward loop would skip
        // one.
        for (var i = resonance.Count - 1; i >= 0; i--)
        {
            if (resonance[i] <= Battle.Now)
            {
                resonance.RemoveAt(i);
            }
        }

        // Comes before the search for detectors, so that a ship whose stealth has just ended is
        // not faded again in the same step.
        if (_isHide && Battle.Now >= hideEnd)
        {
            _isHide = false;
            _isBeCheckHide = false;
            FadeHull(1, 1);
        }

        if (_isHide && Battle.Now % DetectorSteps == 0)
        {
            checkHideArmy();
        }
    }

    /// <summary>Any detector of another camp reveals it, for as long as that is near.</summary>
    private void checkHideArmy()
    {
        var isNear = false;
        foreach (var other in Battle.allRigList)
        {
            isNear |= other.IsDetector && other._camps != _camps && Vector2.Distance(Position, other.Position) <= other._atkRange;
        }

        // Acts on a change only, or each check would start the fade anew.
        if (_isBeCheckHide != isNear)
        {
            _isBeCheckHide = isNear;
            // A revealed enemy is seen faintly, but IsUnseen still holds for it, so it gets no bar
            // or name.
            FadeHull(isNear || IsFriend ? Glimpse : 0, 0.5f);
        }
    }
}
