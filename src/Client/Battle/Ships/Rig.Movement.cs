using System.Numerics;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Flying, ramming and keeping formation, and the marks of the player's orders.</summary>
public sealed partial class Rig
{
    /// <summary>The same step flies the ship on the server.</summary>
    internal Flight flight;

    /// <summary>The ship that the player has told it to attack.</summary>
    internal Rig? _moveTarget;

    /// <summary>Where the player has sent it.</summary>
    internal Vector2? targetMovie;

    /// <summary>Its place beside its leader.</summary>
    private Vector2 _pxVec;

    private bool _isHoldFormation = true;
    private HitRig? _hitRig;
    private List<HitRig>? _hitRigList;

    /// <summary>Where its picture stands.</summary>
    public Vector2 Position => flight.Position + Aside;

    /// <summary>Where it is: ranges and the small map go by this.</summary>
    public Vector2 Place => flight.Position;

    public float Heading => flight.Heading;

    /// <summary>How far from its place it is shown, to leave others in sight; see <see cref="Spacing"/>.</summary>
    public Vector2 Aside { get; internal set; }

    /// <summary>How far the last step has taken it.</summary>
    internal Vector2 Velocity { get; private set; }

    /// <summary>When it was chosen for orders; null while it is not.</summary>
    internal int? ChosenAt { get; private set; }

    /// <summary>It speaks in a dialogue.</summary>
    internal bool IsTalking { get; private set; }

    public void moveTo(Vector2 vec2)
    {
        flight.MoveTo(vec2);
        _checkIsDeadNum = QuietSteps;
    }

    public void stopMove(bool __isClearLine)
    {
        flight.Stop();
        if (__isClearLine)
        {
            clearLine();
        }
    }

    /// <summary>Released escorts fly on their own, and come back to their slots when formation is held again.</summary>
    public void holdFormation(bool __isHoldFormation)
    {
        _isHoldFormation = __isHoldFormation;
        foreach (var escort in _formationArmyList)
        {
            escort.flight.IsAwayFromSlot |= !__isHoldFormation;
        }
    }

    public void clearLine()
    {
        _moveTarget = null;
        targetMovie = null;
    }

    public void chooseTeam()
    {
        ChosenAt = Battle.Now;
        _formationArmyList.ForEach(static escort => escort.chooseTeam());
    }

    public void cancelChoose()
    {
        ChosenAt = null;
        _formationArmyList.ForEach(static escort => escort.cancelChoose());
    }

    public void chooseAndTalk()
    {
        IsTalking = true;
        Battle.mapMoveTo(Position, 1.3f);
    }

    public void cancelTalk() => IsTalking = false;

    /// <summary>Charges at a ship; the hits land, and the rammer dies, when it gets there.</summary>
    internal void Ram(in HitRig hit, List<HitRig>? further)
    {
        _hitRig = hit;
        _hitRigList = further;
        _checkIsDeadNum = QuietSteps;
        flight.Ram(hit._targetRig.flight.Position);
    }

    private void rotationZero() => flight.Face(new Vector2(Battle.mapWidth, Battle.mapHeight) / 2);

    private void onMove()
    {
        if (_isTower)
        {
            if (_target is { Alive: true })
            {
                flight.Face(_target.flight.Position);
            }

            return;
        }

        if (_hitRig is { _targetRig: { Alive: true } victim })
        {
            flight.Chase(victim.flight.Position);
        }

        var before = Position;
        if (flight.Step() && _hitRig is { } ram)
        {
            Strike(ram);
        }

        Velocity = Position - before;
        if (_isHero && _isHoldFormation)
        {
            formationMove();
        }

        if (_moveTarget is { Alive: false }
            || (targetMovie is { } goal && Vector2.Distance(goal, flight.Position) < Flight.BrakingDistance))
        {
            clearLine();
        }
    }

    private void Strike(in HitRig ram)
    {
        if (ram._targetRig.Alive)
        {
            ram.Apply(null);
            HitRig.ApplyAll(_hitRigList, null);
        }

        readyDead(null);
    }

    private void formationMove()
    {
        foreach (var escort in _formationArmyList)
        {
            escort.flight.KeepSlot(flight.Position + escort._pxVec, Heading);
            escort._checkIsDeadNum = QuietSteps;
        }
    }
}
