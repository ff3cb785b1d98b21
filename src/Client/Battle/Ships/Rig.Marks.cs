using System.Numerics;

namespace Voidrim.Client;

/// <summary>What shots do to the looks of a ship, and the numbers that rise from it.</summary>
public sealed partial class Rig
{
    /// <summary>Above this share of the hull hits flare on the shield; below it they strike sparks from the plates.</summary>
    private const float ShieldedShare = 0.6f;

    private const float PlatePace = 1 / 8f;
    private const int ShieldSteps = 26;
    private const int NoDamageSteps = 90;
    private const int RepairSteps = 45;

    internal readonly List<RigCostHp> rigCostHpList = [];

    private int nextShield;
    private int nextNoDamage;
    private int nextRepair;

    /// <summary>The hull as its bar showed it a moment ago: the difference is what has just been lost.</summary>
    internal float trailingHp { get; private set; }

    /// <summary>The skill that it has last used, and when.</summary>
    internal (int Id, int At) LastSkill { get; set; }

    /// <summary>Where its bar and name stand, and where they should: they fade on their way.</summary>
    internal PlatePlace Plate { get; private set; }

    internal PlatePlace PlateGoal { get; set; }

    internal float PlateOpacity { get; private set; } = 1;

    /// <summary>How many lines of text have room at its bar: 1 for its name, 2 also for the skill that it uses.</summary>
    internal int Lines { get; set; }

    internal float NameOpacity { get; private set; }

    internal float SkillOpacity { get; private set; }

    internal void ShowMuzzle(Vector2 place, float turn)
    {
        if (!IsSmall && !IsUnseen && Battle.Sparks.HasRoom)
        {
            Battle.Sparks.Add(SparkKind.Flash, place + (Painter.Way(turn) * 24), Velocity, 64, 6, Light, turn: turn);
        }
    }

    /// <param name="way">Where the shot was flying.</param>
    internal void ShowImpact(Vector2 place, Vector2 way, int splinters)
    {
        if (IsSmall || !Alive)
        {
            return;
        }

        if (_nowHp < _maxHp * ShieldedShare || _isBuild)
        {
            Battle.Sparks.Burst(place, Battle.Sparks.HasRoom ? splinters : 0, 5, Sparks.Fire);
        }
        else if (Battle.Now >= nextShield && Battle.Play(IsFriend ? "ShieldHit@Own" : "ShieldHit@Hostile", Position) is { } shield)
        {
            nextShield = Battle.Now + ShieldSteps;
            shield._target = this;
            shield.Width = Size * 1.15f;
            shield.Turn = MathF.Round(Painter.Degrees(-way) / 22.5f) * 22.5f;
        }
    }

    private void ShowNoDamage()
    {
        if (Battle.Now >= nextNoDamage && Battle.Play("Skill_10", Position) is { } mark)
        {
            nextNoDamage = Battle.Now + NoDamageSteps;
            mark._target = this;
            mark.Width = Size;
            mark.Life = NoDamageSteps;
            mark.Fades = true;
        }
    }

    private void ShowRepair()
    {
        if (Battle.Now >= nextRepair && Battle.Play("BattleRepair", Position) is { } mark)
        {
            nextRepair = Battle.Now + RepairSteps;
            mark._target = this;
            mark.Width = Size * 0.9f;
            mark.Life = RepairSteps;
        }
    }

    /// <summary>Changes of the same sign that follow each other closely add up in one number.</summary>
    private void ShowNumber(float change)
    {
        RigCostHp? idle = null;
        foreach (var number in rigCostHpList)
        {
            if (number.Takes(change))
            {
                number.initData(change);
                return;
            }

            idle ??= number.IsIdle ? number : null;
        }

        if (idle is null)
        {
            rigCostHpList.Add(idle = new RigCostHp());
        }

        idle.initData(change);
    }

    private void StepMarks()
    {
        trailingHp = MathF.Max(_nowHp, trailingHp - (_maxHp * 0.0015f) - ((trailingHp - _nowHp) * 0.01f));
        PlateOpacity = Math.Clamp(PlateOpacity + (Plate == PlateGoal ? PlatePace : -PlatePace), 0, 1);
        Plate = PlateOpacity == 0 ? PlateGoal : Plate;
        NameOpacity = Math.Clamp(NameOpacity + (Lines > 0 ? PlatePace : -PlatePace), 0, 1);
        SkillOpacity = Math.Clamp(SkillOpacity + (Lines > 1 ? PlatePace : -PlatePace), 0, 1);
        foreach (var number in rigCostHpList)
        {
            number.Step();
        }
    }

    private void BlowUp()
    {
        var bomb = !_isHero ? "Bomb_102" : (_rigId % 3) switch { 2 => "Bomb_107", 1 => "Bomb_106", 0 => "Bomb_101", _ => "Bomb_102" };
        Battle.Play(bomb, Position)?.Width = Size * 1.8f;
        Battle.Sparks.Blast(Position, Size, isGreat: !IsSmall);
        Battle.Sounds.Play("sound_bomb_100", Position, isGreat: !IsSmall, IsSmall ? 0.3f : 1);
        Battle.ShakeCamera(Position, _isHero);
        if (IsOwn && _isHero && Battle.IsOn(PrefsName.IsPhoneShock))
        {
            Platform.Vibrate?.Invoke();
        }

        if (!IsSmall)
        {
            Battle.Cache.wreckList.Take().initData(this);
        }
    }
}
