using System.Numerics;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What a hit does to one ship when it lands.</summary>
/// <param name="_hitHp">Negative for damage.</param>
/// <param name="_plunder">Money, particles and metal that it knocks out.</param>
/// <param name="_effList">Buffs that it leaves unless it kills.</param>
internal readonly record struct HitRig(
    Rig _targetRig, int _targetPosition, float _hitHp, Vector3 _plunder, bool _isKill, List<proto_battle_army_eff_info>? _effList = null)
{
    public HitRig(Rig target, proto_battle_action_info action)
        : this(target, action.target_position, action.hit_hp, target.Battle.PlunderOf(action), action.is_kill)
    {
    }

    public Vector2 Place => _targetRig.getFirePoint(_targetPosition);

    /// <summary>One of so many equal parts; only the last may kill.</summary>
    public HitRig Share(int parts, bool isLast) =>
        this with { _hitHp = _hitHp / parts, _plunder = _plunder / parts, _isKill = _isKill && isLast };

    public static void ApplyAll(List<HitRig>? hits, Rig? sender)
    {
        for (var i = 0; i < hits?.Count; i++)
        {
            hits[i].Apply(sender);
        }
    }

    public void Apply(Rig? sender)
    {
        if (!_targetRig.Alive)
        {
            return;
        }

        _targetRig.changeHp(_hitHp);
        _targetRig.Battle.getRewardRes(_plunder.X, _plunder.Y, _plunder.Z, _targetRig);
        if (_isKill)
        {
            _targetRig.readyDead(sender);
        }
        else if (_effList is { Count: > 0 })
        {
            _targetRig.addBuff(_effList);
        }
    }
}
