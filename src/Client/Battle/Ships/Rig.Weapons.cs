/*
 * Turns an order to fire into projectiles that leave over several steps. Apart from fireBeBullet,
 * the fire methods get their point through Arm, which lands the hits at once when there is nothing
 * to show; all but fireMissile then queue a Volley through Begin. Step calls StepFire, which
 * counts the volleys down and has Fire launch one projectile for each that is due. The hits in
 * TargetList must land only once, so they go with the last projectile or are applied when the
 * volley is removed. A dying ship stays on the field until the queue is empty.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Firing: the server's totals are shared among projectiles, which carry them to the target.</summary>
public sealed partial class Rig
{
    /// <summary>From so many bullets on, up to two of a volley go wide.</summary>
    private const int ScatteringVolley = 4;

    private const int InterceptorSteps = 6;

    /// <summary>
    /// Keyed by the position that the server sends. The constructor fills it with TryAdd, so the
    /// first weapon at a position wins and position 0 is there in any case.
    /// </summary>
    internal readonly Dictionary<int, FirePoint> _fireList = [];

    private readonly List<Volley> volleys = [];

    /// <summary>The ship that it last fired at.</summary>
    private Rig? _target;

    private enum VolleyKind
    {
        Bullets,
        Interceptors,
        Missiles,
        Beam,
    }

    /// <summary>
    /// Step holds back rigDead until this is 0, so a volley left in the list would keep a dying
    /// ship alive.
    /// </summary>
    private int _fireWaitNum => volleys.Count;

    /// <summary>Where a fire point is on the field; the middle of the ship for one that it doesn't have.</summary>
    internal Vector2 getFirePoint(int __position) => _fireList.TryGetValue(__position, out var point) ? getFirePoint(point) : Position;

    /// <summary>
    /// X runs along the bow, Y at a right angle to it: with forward (0, 1) the point (10, 5) lies
    /// at (-5, 10) from Position. StepLooks renews forward only after StepFire, so shots use the
    /// direction of the step before.
    /// </summary>
    internal Vector2 getFirePoint(FirePoint point) =>
        Position + (forward * point._point.X) + (new Vector2(-forward.Y, forward.X) * point._point.Y);

    internal void fireBullet(int __sendPosition, in HitRig hit, bool __isNeedMiss, List<HitRig>? targetList)
    {
        if (Arm(__sendPosition, hit, targetList, isHarmless: __isNeedMiss) is { } point)
        {
            // Six bullets and a draw of 2 give four hits, and the damage is shared among those
            // four, so bullets that go wide take none of it away.
            var hits = point._fireNum < ScatteringVolley ? point._fireNum : point._fireNum - Common.random.Next(3);
            Begin(new(VolleyKind.Bullets, point, hit, point._fireNum, Battle.Steps((int)(point._fireTime * Sparks.Between(0.5f, 1))))
            {
                Parts = hits, HitsLeft = __isNeedMiss ? 0 : hits, TargetList = targetList, Charge = ChargeSteps(point),
            });
        }
    }

    /// <summary>Shoots a missile down.</summary>
    internal void fireBeBullet(int sendPosition, Missile targetMissile)
    {
        // Arm is passed by here: there is no hit to land if the point has no effect, and _target
        // stays as it was.
        if (_fireList.GetValueOrDefault(sendPosition) is { _effect: not null } point)
        {
            Begin(new(VolleyKind.Interceptors, point, default, point._fireNum + Common.random.Next(2), InterceptorSteps)
            {
                Missile = targetMissile, MissileFlight = targetMissile.FlightNumber,
            });
        }
    }

    internal void fireMissile(int sendPosition, in HitRig hit, bool isBeHit, List<HitRig>? targetList)
    {
        if (Arm(sendPosition, hit, targetList, isHarmless: isBeHit) is { } point)
        {
            Battle.Sounds.Play(point._soundEffect, Position);
            // Launched at once without a volley, so a dying ship doesn't wait for it.
            Battle.Cache.missileList.Take().moveTo(this, point, hit, isBeHit, targetList);
        }
    }

    internal void skillFireManyMissile(int __sendPosition, in HitRig hit, bool __isBeHit)
    {
        if (Arm(__sendPosition, hit, null, isHarmless: __isBeHit) is { } point)
        {
            Begin(new(VolleyKind.Missiles, point, hit, point._fireNum, Battle.Steps((int)(point._fireTime * Sparks.Between(1, 1.5f))))
            {
                Parts = point._fireNum, IsBeHit = __isBeHit,
            });
        }
    }

    internal void fireLaser(int sendPosition, in HitRig hit, List<HitRig>? targetList)
    {
        if (Arm(sendPosition, hit, targetList, isHarmless: false) is { } point)
        {
            Begin(new(VolleyKind.Beam, point, hit, 1, 0) { TargetList = targetList, Charge = ChargeSteps(point) });
        }
    }

    private static int ChargeSteps(FirePoint point) => point._skillId > 0 ? Battle.Steps(point._holdTime) : 0;

    /// <summary>The fire point of a shot. If it has nothing to show there is none, and the hit lands at once.</summary>
    private FirePoint? Arm(int position, in HitRig hit, List<HitRig>? targetList, bool isHarmless)
    {
        _checkIsDeadNum = QuietSteps;
        _target = hit._targetRig;
        var point = _fireList.GetValueOrDefault(position);
        if (point is { _effect: not null })
        {
            return point;
        }

        Log.WarnOnce($"Nothing to fire: RigId={_rigId},SendPosition={position},EquipId={point?._equipId}");
        if (!isHarmless)
        {
            hit.Apply(this);
        }

        HitRig.ApplyAll(targetList, this);
        return null;
    }

    private void Begin(Volley volley)
    {
        // Arm has done this for the other volleys, but interceptors come here without it.
        _checkIsDeadNum = QuietSteps;
        volleys.Add(volley);
        if (volley.Charge > 0)
        {
            Battle.Sounds.Play(volley.Point._holdSound, Position, isGreat: true);
            Battle.PlayOn(InOwnLight("holdMovie"), this, volley.Charge);
        }
    }

    private void StepFire()
    {
        for (var i = volleys.Count - 1; i >= 0; i--)
        {
            // Volley is a struct, so the countdown must work on the list's own element through a
            // ref. Nothing may be added to volleys while the ref is in use, as growth would leave
            // it pointing at the old array.
            ref var volley = ref CollectionsMarshal.AsSpan(volleys)[i];
            // Wait rests while Charge runs: a charge of 3 skips three steps and the fourth fires,
            // as Wait starts at 0. An interval of 6 then fires again six steps later; 0 and 1 both
            // fire on each step.
            if (volley.Charge-- > 0 || --volley.Wait > 0)
            {
                continue;
            }

            if (volley.Left > 0 && volley.HasTarget)
            {
                Fire(ref volley);
                volley.Left -= 1;
                volley.Wait = volley.Interval;
                volley.HasBegun = true;
            }
            else
            {
                // Further hits that no projectile has taken along must not be lost with the main target.
                var further = volley.TargetList;
                // The list was read before this, because after the removal the ref no longer
                // stands for this volley. Going backwards keeps the indexes still to come valid.
                volleys.RemoveAt(i);
                HitRig.ApplyAll(further, this);
            }
        }
    }

    private void Fire(ref Volley volley)
    {
        var (point, isLast) = (volley.Point, volley.Left == 1);
        if (!volley.HasBegun || volley.Kind == VolleyKind.Missiles)
        {
            Battle.Sounds.Play(point._soundEffect, Position, volume: IsSmall ? 0.5f : 1);
        }

        var further = isLast ? volley.TargetList : null;
        // Cleared once handed over, or StepFire would apply the same hits again on removal.
        volley.TargetList = isLast ? null : volley.TargetList;
        switch (volley.Kind)
        {
            case VolleyKind.Bullets:
                // A coin decides only while more bullets than hits are left. With 3 left and 3
                // hits to land each must hit, so the planned number is reached; once HitsLeft is 0
                // the rest miss.
                var isMiss = volley.HitsLeft == 0 || (volley.HitsLeft < volley.Left && Common.random.Next(2) == 0);
                volley.HitsLeft -= isMiss ? 0 : 1;
                Battle.Cache.bulletList.Take().moveTo(this, point, volley.Hit.Share(volley.Parts, volley.HitsLeft == 0), isMiss, further);
                break;
            case VolleyKind.Interceptors:
                Battle.Cache.bulletList.Take().moveToMissile(this, point, volley.Missile!, isLast);
                break;
            case VolleyKind.Missiles:
                Battle.Cache.missileList.Take().moveTo(this, point, volley.Hit.Share(volley.Parts, isLast), volley.IsBeHit, null);
                break;
            default:
                Battle.Cache.laserList.Take().moveTo(this, point, volley.Hit, further);
                break;
        }
    }

    /// <summary>Projectiles that leave one fire point one after the other.</summary>
    private struct Volley(VolleyKind kind, FirePoint point, HitRig hit, int count, int interval)
    {
        public readonly VolleyKind Kind = kind;
        public readonly FirePoint Point = point;
        public readonly HitRig Hit = hit;
        public readonly int Interval = interval;
        public int Left = count;

        /// <summary>Among how many projectiles the hit is shared.</summary>
        public int Parts;

        public int HitsLeft;
        public int Charge;
        public int Wait;
        public bool HasBegun;
        public bool IsBeHit;
        public List<HitRig>? TargetList;
        public Missile? Missile;
        public int MissileFlight;

        /// <summary>
        /// Interceptors carry an empty Hit, so Missile is tested first. Missiles are taken from a
        /// cache list, and a changed flight number means that this one is no longer on the flight
        /// aimed at.
        /// </summary>
        public readonly bool HasTarget => Missile is null ? Hit._targetRig.Alive : Missile.FlightNumber == MissileFlight;
    }
}
