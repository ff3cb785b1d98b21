using System.Numerics;
using System.Runtime.CompilerServices;

namespace Voidrim.Protocol;

/// <summary>
/// How one unit of a battle moves. The server only names destinations and never corrects a position, so both sides must fly
/// their units with this one step. y is up; headings are degrees counter-clockwise from +x; speeds count per step.
/// </summary>
public struct Flight(Vector2 position, float cruiseSpeed, float turnSpeed, bool isHero)
{
    public const int StepsPerSecond = 60;
    public const int StepsPerRound = 30;
    public const int RoundMilliseconds = 1000 * StepsPerRound / StepsPerSecond;

    /// <summary>Within this distance of its destination a unit brakes, and a ram strikes.</summary>
    public const float BrakingDistance = 40;

    /// <summary>How long the tractor beam pulls.</summary>
    public const int PullMilliseconds = 3800;

    private const float HeroAcceleration = 0.008f, EscortAcceleration = 0.015f, Braking = 0.016f;
    private const float SlowestInTurn = 0.6f, RamBoost = 1.5f, SlotReach = 5, ClosestPull = 100;
    private const int BeamFadeMilliseconds = 200, MostSpeedEffects = 4;

    private int turnDirection, frozenSteps, tetheredSteps, stepsToSpeedTick, speedEffectCount;
    private float pullSpeed;
    private SpeedEffects speedEffects;

    public Vector2 Position { get; set; } = position;
    public Vector2 Destination { get; private set; } = position;
    public float Heading { get; set; }
    public float CruiseSpeed { get; private set; } = cruiseSpeed;
    public float TurnSpeed { get; } = turnSpeed;

    /// <summary>Rises to the cruise speed, and is kept from one move to the next.</summary>
    public float Throttle { get; private set; }

    /// <summary>1 and the bonuses of the speed effects that run.</summary>
    public float SpeedFactor { get; private set; } = 1;

    /// <summary>Which way the last step turned the hull: 1 left, -1 right, 0 not at all.</summary>
    public int Turning { get; private set; }

    public bool IsMoving { get; private set; }
    public bool IsRamming { get; private set; }

    /// <summary>An escort that was released must fly back to its slot before it sticks there again.</summary>
    public bool IsAwayFromSlot { get; set; }

    public readonly bool IsFrozen => frozenSteps > 0;
    public readonly bool IsTethered => tetheredSteps > 0;

    /// <summary>Turns the hull at once: the first heading, and the gun of a tower.</summary>
    public void Face(Vector2 point)
    {
        if (TurnSpeed > 0)
        {
            Heading = BearingTo(point);
        }
    }

    public void MoveTo(Vector2 destination)
    {
        Destination = destination;
        turnDirection = 0;
        IsMoving = true;
    }

    public void Stop()
    {
        IsMoving = false;
        turnDirection = 0;
    }

    /// <summary>Charges at a victim. Call <see cref="Chase"/> before each step for as long as the victim exists.</summary>
    public void Ram(Vector2 victim)
    {
        if (!IsRamming)
        {
            CruiseSpeed *= RamBoost;
        }

        IsRamming = true;
        MoveTo(victim);
    }

    public void Chase(Vector2 victim) => Destination = victim;

    /// <summary>The hull still turns, but the unit stays where it is; afterwards it flies on.</summary>
    public void Freeze(int milliseconds) => frozenSteps = Math.Max(frozenSteps, Steps(milliseconds));

    /// <summary>A beam holds the unit: every move ends at once until the beam has faded.</summary>
    public void Tether(int milliseconds)
    {
        Stop();
        tetheredSteps = Steps(milliseconds + BeamFadeMilliseconds);
        pullSpeed = 0;
    }

    /// <summary>A tether that draws the unit half the way to the puller. Call <see cref="PullTowards"/> after each step.</summary>
    public void StartPull(Vector2 puller)
    {
        Tether(PullMilliseconds);
        pullSpeed = Vector2.Distance(puller, Position) / 2 / Steps(PullMilliseconds);
    }

    public void PullTowards(Vector2 puller)
    {
        var distance = Vector2.Distance(puller, Position);
        if (IsTethered && (int)distance > ClosestPull)
        {
            Position += (puller - Position) * (pullSpeed / distance);
        }
    }

    /// <summary>The ship at the other end of the beam is gone.</summary>
    public void CutTether() => tetheredSteps = 0;

    /// <summary>New effects replace the old ones; the factor keeps its value until the next full second.</summary>
    public void ClearSpeedEffects() => speedEffectCount = 0;

    public void AddSpeedEffect(float bonus, int milliseconds)
    {
        if (bonus <= 0 || speedEffectCount == MostSpeedEffects)
        {
            return;
        }

        speedEffects[speedEffectCount++] = (bonus, milliseconds);
        if (stepsToSpeedTick == 0)
        {
            stepsToSpeedTick = 1;
        }
    }

    /// <summary>For each escort after the step of a leader that holds formation.</summary>
    public void KeepSlot(Vector2 slot, float leaderHeading)
    {
        if (!IsAwayFromSlot)
        {
            IsMoving = false;
            Position = slot;
            Heading = leaderHeading;
        }
        else if (Vector2.Distance(Position, slot) < SlotReach)
        {
            IsAwayFromSlot = false;
        }
        else
        {
            MoveTo(slot);
        }
    }

    /// <summary>One sixtieth of a second.</summary>
    /// <returns>Whether a ram struck in this step.</returns>
    public bool Step()
    {
        var frozen = IsFrozen;
        RunTimers();
        Turning = 0;
        if (!IsMoving)
        {
            return false;
        }

        var speed = Turn(out var course);
        if (frozen)
        {
            return false;
        }

        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(course));
        Position += new Vector2(cos, sin) * (speed * SpeedFactor);

        if (Vector2.DistanceSquared(Position, Destination) >= BrakingDistance * BrakingDistance)
        {
            if (Throttle < CruiseSpeed)
            {
                Throttle += CruiseSpeed * (isHero ? HeroAcceleration : EscortAcceleration);
            }

            return false;
        }

        if (!IsRamming)
        {
            Throttle -= CruiseSpeed * Braking;
        }

        if (IsRamming || Throttle < 0)
        {
            Stop();
        }

        Throttle = Math.Max(Throttle, 0);
        return IsRamming;
    }

    /// <summary>Turns the hull towards the destination, and returns the speed that the turn leaves.</summary>
    private float Turn(out float course)
    {
        int bearing = BearingTo(Destination), hull = WholeDegrees(Heading);
        var apart = Math.Abs(bearing - hull);
        if (turnDirection == 0)
        {
            turnDirection = bearing - hull is > 180 or (< 0 and > -180) ? -1 : 1;
        }

        if (apart < TurnSpeed + 1)
        {
            if (apart > 1)
            {
                Heading = bearing;
            }

            course = hull;
            return Throttle;
        }

        Turning = TurnSpeed > 0 ? turnDirection : 0;
        course = Heading = (hull + TurnSpeed * turnDirection + 360) % 360;
        return Math.Clamp((180 - apart) / 180f, SlowestInTurn, 1) * Throttle;
    }

    private void RunTimers()
    {
        if (frozenSteps > 0)
        {
            frozenSteps--;
        }

        if (tetheredSteps > 0)
        {
            tetheredSteps--;
            Stop();
        }

        if (stepsToSpeedTick == 0 || --stepsToSpeedTick > 0)
        {
            return;
        }

        var running = 0;
        SpeedFactor = 1;
        for (var i = 0; i < speedEffectCount; i++)
        {
            var (bonus, left) = speedEffects[i];
            if ((left -= 1000) <= 0)
            {
                continue;
            }

            SpeedFactor += bonus;
            speedEffects[running++] = (bonus, left);
        }

        speedEffectCount = running;
        if (running > 0)
        {
            stepsToSpeedTick = StepsPerSecond;
        }
    }

    private readonly int BearingTo(Vector2 point) =>
        WholeDegrees(float.RadiansToDegrees(MathF.Atan2(point.Y - Position.Y, point.X - Position.X)));

    private static int WholeDegrees(float degrees) => (int)MathF.Round(degrees + 360) % 360;

    private static int Steps(int milliseconds) => milliseconds * StepsPerSecond / 1000;

    [InlineArray(MostSpeedEffects)]
    private struct SpeedEffects
    {
        private (float Bonus, int Milliseconds) first;
    }
}
