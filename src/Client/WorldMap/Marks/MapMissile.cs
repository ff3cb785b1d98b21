/*
 * Flies a missile to its target and plays out the server's result there. moveTo has to come before
 * the first fixed step, on a node already in place, since it stores the target and measures the
 * distance. Each step then calls Fly while the target is alive, and Explode on arrival or once the
 * target is gone. Trail and blasts hang on the missile's parent, so they outlive it.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// A battery's missile. It turns ever more sharply until it points at its ship, then flies straight and ever faster. What it does there
/// the server has decided before.
/// </summary>
public sealed class MapMissile : Component
{
    /// <summary>In map units a step.</summary>
    private const float FirstSpeed = 6, Acceleration = 0.5f, MostSpeed = 28;

    /// <summary>In degrees a step.</summary>
    private const float FirstTurn = 0.001f, TurnGain = 0.13f, MostTurn = FirstTurn + (199 * TurnGain);

    /// <summary>To a target that is nearer than this it flies straight from the start.</summary>
    private const float PointBlank = 200;

    private const double TrailSeconds = 0.6, BlastSeconds = 2;

    private MapItem _target = null!;
    private recv_planet_build_atk_team shot = null!;
    private Vector2 _targetVec;
    private float _speedAdd = FirstSpeed;
    private float _omega = FirstTurn;
    private int _flyDir;
    private bool _isMustHit;

    public void moveTo(MapItem target, recv_planet_build_atk_team outcome)
    {
        _target = target;
        shot = outcome;
        _targetVec = target.getRigLocation(outcome.def_posi);
        _isMustHit = Vector2.Distance(Node.Position, _targetVec) < PointBlank;
    }

    protected override void OnCreate() => Play(Node, "MapBuild_Missile_1");

    protected override void OnFixedStep()
    {
        if (!Enabled)
        {
            return;
        }

        if (_target.Alive)
        {
            Fly();
        }

        // One step's length is the hit radius, as a missile this near could overshoot. With the
        // target gone, Fly is skipped and the blast falls on the last _targetVec.
        if (!_target.Alive || Vector2.Distance(Node.Position, _targetVec) < _speedAdd)
        {
            Explode();
        }
    }

    private static void Play(Node node, string film)
    {
        node.Add<FilmPlayer>().Play(film);
        node.Get<Sprite>()!.MakeNativeSize();
        node.Get<Sprite>()!.Depth = MapDepth.Plate;
    }

    private void Fly()
    {
        _omega = MathF.Min(MostTurn, _omega + TurnGain);
        // The flag is still that of the step before, so speed grows from the step after the lock:
        // 6 to 28 takes 44 steps.
        _speedAdd = _isMustHit ? MathF.Min(MostSpeed, _speedAdd + Acceleration) : _speedAdd;
        _targetVec = _target.getRigLocation(shot.def_posi);
        var direct = Painter.Degrees(_targetVec - Node.Position);
        // Wraps the difference to at most 180 degrees either way: 170 against -170 gives -20, not
        // 340.
        var rest = MathF.IEEERemainder(direct - Node.Turn, 360);
        // The side is chosen once and kept, even if rest changes its sign later.
        _flyDir = _flyDir != 0 ? _flyDir : rest < 0 ? -1 : 1;
        // Locks for good once a single turn exceeds the rest: 5 degrees need an _omega of 5.071,
        // reached in step 39.
        _isMustHit |= _omega > MathF.Abs(rest);
        Node.Turn = _isMustHit ? direct : Node.Turn + (_omega * _flyDir);
        LeaveTrail();
        Node.Position += Painter.Way(Node.Turn) * _speedAdd;
    }

    private void LeaveTrail()
    {
        var streak = new Node("trail", Node.Parent!) { Position = Node.Position, Turn = Node.Turn, Alpha = 0.7f }.Add<Sprite>();
        streak.PictureName = "Spark_Glow";
        streak.Size = new(_speedAdd * 4, 16);
        streak.Glows = true;
        streak.Depth = MapDepth.Fleet;
        streak.Colour = Colours.Amber;
        streak.Node.FadeTo(0, TrailSeconds);
        streak.Node.Destroy(TrailSeconds);
    }

    private void Explode()
    {
        Enabled = false;
        Blast("UiBomb_102", "sound_bomb_3", _targetVec, 0.4f);
        // The death of the whole target is tested first, so its rig is then left alone; with
        // neither flag this blast is all.
        if (_target.Alive && shot.is_team_death)
        {
            Blast("UiBomb_101", "sound_bomb_100", _target.Node.Position, 1);
            _target.destroy();
        }
        else if (_target.Alive && shot.is_rig_death)
        {
            Blast("UiBomb_101", "sound_bomb_100", Node.Position, 0.7f);
            _target.destroyRig(shot.def_posi);
        }

        Node.Destroy();
    }

    private void Blast(string film, string sound, Vector2 place, float scale)
    {
        var blast = new Node(film, Node.Parent!) { Position = place, Scale = new(scale) };
        Play(blast, film);
        blast.Destroy(BlastSeconds);
        SoundAction.PlayAudio(sound, blast);
    }
}
