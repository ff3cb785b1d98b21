using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A place on a hull where shots start and land, with the looks and the timing of the weapon that is mounted there.</summary>
internal sealed class FirePoint
{
    /// <summary>The position of a weapon that an action brings along.</summary>
    public const sbyte Extra = 99;

    public readonly int _position;
    public readonly int _equipId;
    public readonly string _soundEffect = "";
    public readonly string _bombSound = "";
    public readonly string _holdSound = "";
    public readonly string _skillPic = "";
    public readonly int _fireNum = 1;
    public readonly int _fireTime;
    public readonly int _holdTime;
    public readonly float _fireSpeed = 10;

    /// <summary>What flies; null where nothing can be shown.</summary>
    public readonly Reel? _effect;

    public readonly Reel? _bombEffect;

    /// <summary>The explosion stays where it began; smaller ones follow the ship.</summary>
    public readonly bool IsGreatBomb;

    public Vector2 _point;
    public int _skillId;
    public int _skillNum;
    public int _coolTime;
    public int _nowCoolTime;

    /// <param name="effectName">What flies, if not what the equipment names.</param>
    public FirePoint(Rig ship, Cache cache, int position, int equipId, string? effectName = null)
    {
        _position = position;
        _equipId = equipId;
        if (equipId < 1)
        {
            return;
        }

        var equip = equip_config.GetObj(equipId);
        _soundEffect = equip.SoundEffect;
        _bombSound = equip.BombSound;
        _holdSound = equip.HoldSound;
        _skillPic = equip.SkillPic;
        _fireNum = Math.Max(1, equip.FireNum);
        _fireTime = equip.FireTime;
        _holdTime = equip.HoldTime;
        _fireSpeed = equip.FireSpeed > 0 ? equip.FireSpeed : _fireSpeed;

        // Guns fire in the colours of their side, skills in their own.
        _effect = cache.Find(effectName ?? (equip.SkillId > 0 ? equip.EffectName : ship.InOwnLight(equip.EffectName)));
        _bombEffect = cache.Find(equip.HitType == WeaponType.Laser ? ship.InOwnLight(equip.BombEffect) : equip.BombEffect);
        IsGreatBomb = equip.BombEffect.Split('_') is [_, var number, ..] && int.TryParse(number, out var size) && size > 100;
    }

    public FirePoint(Rig ship, Cache cache, proto_battle_fire_info record)
        : this(ship, cache, record.position, record.equip_id)
    {
        _point = new(record.x, record.y);
        _skillId = record.skill_id;
        _skillNum = record.skill_num;
        _coolTime = record.cool_time;
        _nowCoolTime = record.now_cool_time;
    }
}
