/*
 * Flies a homing missile from launch to explosion. Each Step first checks whether the flight is
 * over, then steers, moves and leaves a trail, in that order, until walkEnd explodes it and
 * applies the hits. If it is to be intercepted, it asks its target once to fire at it, and the
 * bullet sent back calls ShootDown. FlightNumber lets such a bullet notice that this pooled object
 * has since ended its flight.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// A missile leaves its ship sideways, turns ever faster until it has locked on, and then speeds up. Its target may shoot it down.
/// </summary>
internal sealed class Missile(Battle battle) : IPooled
{
    private const float FirstTurn = 5;
    private const float TurnGrowth = 0.2f;
    private const float Acceleration = 0.5f;
    private const float TopSpeed = 28;
    private const float InterceptReach = 500;
    private const float TrailGap = 22;

    private Rig _sendHero = null!;
    private FirePoint weapon = null!;
    private HitRig hit;
    private List<HitRig>? _targetList;
    private float course;
    private float _omega;
    private float _speedAdd;
    /// <summary>
    /// Distance flown since the last spark of the trail, carried over between steps.
    /// </summary>
    private float untrailed;
    private int _maxTime;
    private bool _isBeHit;
    private bool _isBeSight;
    private bool _isMustHit;
    private bool _isWalk;

    public Vector2 Position { get; private set; }

    /// <summary>Another one after each flight.</summary>
    public int FlightNumber { get; private set; }

    /// <param name="isBeHit">The target shoots it down: it does no harm.</param>
    public void moveTo(Rig sender, FirePoint from, in HitRig carried, bool isBeHit, List<HitRig>? targetList)
    {
        _sendHero = sender;
        weapon = from;
        hit = carried;
        _targetList = targetList;
        Position = sender.getFirePoint(from);
        _omega = FirstTurn;
        _speedAdd = from._fireSpeed;
        _maxTime = 0;
        untrailed = 0;
        _isBeHit = isBeHit;
        _isBeSight = false;
        _isMustHit = false;
        _isWalk = true;
        // Starts 50 to 130 degrees off the bearing, to either side, and leaves the rest to Steer.
        course = Painter.Degrees(hit.Place - Position) + (Sparks.Between(50, 130) * (Common.random.Next(2) == 0 ? 1 : -1));
    }

    /// <summary>
    /// Only marks the flight as over; the explosion comes with the next Step.
    /// </summary>
    public void ShootDown() => _isWalk = false;

    public bool Step()
    {
        var (target, aim) = (hit._targetRig, hit.Place);
        if (!_isWalk || !target.Alive)
        {
            return walkEnd();
        }

        _maxTime++;
        // _isBeSight keeps this to one call per flight, made when the missile comes within reach
        // of the target's middle.
        if (_isBeHit && !_isBeSight && Vector2.Distance(Position, target.Position) < InterceptReach)
        {
            _isBeSight = true;
            target.fireBeBullet(hit._targetPosition, this);
        }

        Steer(Painter.Degrees(aim - Position));
        var way = Painter.Way(course);
        Position += way * _speedAdd;
        LeaveTrail(way);
        // Arrival means less than about 1.05 steps away (the root of 1.1), so a fast missile does
        // not jump past its aim. walkEnd returns false, which ends the flight.
        return Vector2.DistanceSquared(Position, aim) >= _speedAdd * _speedAdd * 1.1f || walkEnd();
    }

    public void Draw(in Painter painter) =>
        weapon._effect!.Draw(painter, _maxTime, Position, course, weapon._effect.Width * (weapon._skillId > 0 ? 1.1f : 0.8f), 1);

    private void Steer(float bearing)
    {
        _omega += TurnGrowth;
        // Read before the lock is tested below, so speed starts to grow one step after locking on.
        _speedAdd = _isMustHit ? MathF.Min(TopSpeed, _speedAdd + Acceleration) : _speedAdd;
        // Brings the difference into -180 to 180, so the missile turns the shorter way: bearing 10
        // and course 350 give -340, which becomes 20.
        var apart = MathF.IEEERemainder(bearing - course, 360);
        // Once the gap is smaller than one turn the lock holds for the rest of the flight, and the
        // course equals the bearing from then on.
        _isMustHit |= MathF.Abs(apart) < _omega;
        course = _isMustHit ? bearing : course + (_omega * MathF.Sign(apart));
    }

    private void LeaveTrail(Vector2 way)
    {
        var sparks = battle.Sparks;
        // With 10 carried over and a speed of 28, the sum of 38 makes one spark and leaves 16. The
        // gap is used up even when there is no room for a spark.
        for (untrailed += _speedAdd; untrailed >= TrailGap; untrailed -= TrailGap)
        {
            var place = Position - (way * untrailed);
            if (sparks.HasRoom)
            {
                sparks.Add(SparkKind.Streak, place, default, 64, 44, _sendHero.Light.Mix(SKColors.White, 0.25f).Fade(0.6f), 1.6f, course);
            }
        }
    }

    private bool walkEnd()
    {
        // Raised before anything else, so that bullets still under way no longer match this
        // flight.
        FlightNumber++;
        if (_isBeHit || !hit._targetRig.Alive)
        {
            battle.Explode(weapon, Position);
        }
        else
        {
            battle.Explode(weapon, hit, Painter.Way(course), isSmall: false);
            hit.Apply(_sendHero);
        }

        // The further hits land even if the main target has died, but not when the missile was
        // shot down.
        if (!_isBeHit && _targetList is not null)
        {
            battle.Sparks.Add(SparkKind.Ring, Position, default, 80, 30, Sparks.Heat, 7);
            HitRig.ApplyAll(_targetList, _sendHero);
        }

        return false;
    }
}
