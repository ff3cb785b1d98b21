/*
 * Flies one shot from a fire point to a ship, to a missile, or past its target. A launch by moveTo
 * or moveToMissile fills the fields, then Step moves the bullet until it returns false, having
 * called walkEnd for the explosion and the damage. Because the object is pooled, both launches
 * must set every field that tells the kinds of flight apart, above all _targetMissile, _isMiss and
 * _targetList.
 */
using System.Numerics;

namespace Voidrim.Client;

/// <summary>A bullet that follows its ship or its missile, or one that goes wide.</summary>
internal sealed class Bullet(Battle battle) : IPooled
{
    private const int MissSteps = 80;
    private const float FadeSteps = 30;
    private const float SkillWidth = 96;

    private Rig _sendHero = null!;
    private FirePoint weapon = null!;
    private HitRig hit;
    private List<HitRig>? _targetList;
    private Missile? _targetMissile;
    private int missileFlight;
    private Vector2 _myPointVec;
    private Vector2 _targetVec;
    private Vector2 way;
    private float turn;
    private bool _isMiss;
    private int _maxTime;

    /// <param name="targetList">Further hits, which are applied at its end whether it hits or not.</param>
    public void moveTo(Rig sender, FirePoint from, in HitRig share, bool isMiss, List<HitRig>? targetList)
    {
        hit = share;
        _isMiss = isMiss;
        _targetList = targetList;
        _targetMissile = null;
        Launch(sender, from, share.Place);
        if (isMiss)
        {
            // Has to follow Launch, whose Aim sets the true course that is bent here by about 4.6
            // to 11.5 degrees to either side. Step does not aim a miss again, so the bend lasts.
            turn += float.RadiansToDegrees(Sparks.Between(0.08f, 0.2f)) * (Common.random.Next(2) == 0 ? 1 : -1);
            way = Painter.Way(turn);
        }
    }

    public void moveToMissile(Rig sender, FirePoint from, Missile targetMissile, bool isKill)
    {
        // This hit has no target ship, so its Place and Apply must not be used; Step and walkEnd
        // go by _targetMissile instead.
        hit = new() { _isKill = isKill };
        _isMiss = false;
        _targetList = null;
        _targetMissile = targetMissile;
        missileFlight = targetMissile.FlightNumber;
        Launch(sender, from, targetMissile.Position);
    }

    public bool Step()
    {
        _maxTime++;
        if (!_isMiss)
        {
            // A ship or a missile is followed as it moves. If the missile's flight has ended, the
            // bullet flies on to the last point it aimed at.
            _targetVec = _targetMissile is null ? hit.Place : HasMissile ? _targetMissile.Position : _targetVec;
            Aim();
        }

        // Ends when one more step would reach or pass the target: at speed 10 a distance of 9
        // gives 81 <= 100. A miss has no target to reach and ends by time.
        if (_isMiss ? _maxTime > MissSteps : Vector2.DistanceSquared(_myPointVec, _targetVec) <= weapon._fireSpeed * weapon._fireSpeed)
        {
            walkEnd();
            return false;
        }

        _myPointVec += way * weapon._fireSpeed;
        return true;
    }

    public void Draw(in Painter painter)
    {
        var reel = weapon._effect!;
        var width = weapon._skillId > 0 ? SkillWidth : reel.Width * (_sendHero.IsSmall ? 0.8f : 1.4f);
        // A miss is at full strength until step 50, at half by step 65 and gone at step 80.
        reel.Draw(painter, _maxTime, _myPointVec, turn, width, _isMiss ? (MissSteps - _maxTime) / FadeSteps : 1);
    }

    /// <summary>The missile may have ended, and be on its way for somebody else by now.</summary>
    private bool HasMissile => _targetMissile?.FlightNumber == missileFlight;

    private void Launch(Rig sender, FirePoint from, Vector2 target)
    {
        _sendHero = sender;
        weapon = from;
        _myPointVec = sender.getFirePoint(from);
        _targetVec = target;
        _maxTime = 0;
        Aim();
        sender.ShowMuzzle(_myPointVec, turn);
    }

    private void Aim()
    {
        // Normalizing a zero vector would give NaN, so at zero distance the last course is kept.
        if (_targetVec != _myPointVec)
        {
            way = Vector2.Normalize(_targetVec - _myPointVec);
            turn = Painter.Degrees(way);
        }
    }

    private void walkEnd()
    {
        // A bullet whose missile is already gone ends without an explosion, and takes neither
        // branch.
        if (_targetMissile is not null && HasMissile)
        {
            battle.Explode(weapon, _targetVec, volume: 0.25f)?.Width = 36;
            if (hit._isKill)
            {
                _targetMissile.ShootDown();
            }
        }
        else if (_targetMissile is null && !_isMiss)
        {
            battle.Explode(weapon, hit, way, _sendHero.IsSmall);
            hit.Apply(_sendHero);
        }

        HitRig.ApplyAll(_targetList, _sendHero);
    }
}
