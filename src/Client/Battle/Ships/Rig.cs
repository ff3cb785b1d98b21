using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// One ship, fighter, tower or building of a battle. The server tells what it does; it flies, fires and dies accordingly.
/// </summary>
public sealed partial class Rig
{
    /// <summary>A ship that has done nothing for so many steps is quiet: the server is asked whether it still exists.</summary>
    private const int QuietSteps = 300;

    public readonly int _id;
    public long _armyId;
    public long _userId;
    public long _camps;
    public int _rigId;
    public int _rigTypeId;
    public int _rigRank;
    public string _rigName = "";
    public string _rigPic;
    public string heroPic = "";

    /// <summary>The hero ship that leads its team.</summary>
    public int _teamId;

    /// <summary>The ship that summoned it.</summary>
    public int _callTeamId;

    /// <summary>Ships that share one other than 0 die together.</summary>
    public int _teamLeaderId;

    public float _nowHp;
    public int _maxHp;
    public float _atkRange;
    public bool _isHero;
    public bool _isBuild;
    public bool _isTower;
    public bool _isMainRig;
    public bool _isAuto;

    internal readonly List<Rig> _formationArmyList = [];
    internal readonly List<Rig> _callArmyList = [];
    internal ItemBattleHeroHead? heroHead;
    internal int _checkIsDeadNum;

    /// <summary>The server has once said that it is gone.</summary>
    internal bool _checkIsDead;

    private Rig? killer;
    private int dismissAt = int.MaxValue;

    internal Rig(Battle battle, proto_battle_army_info record, string picture)
    {
        Battle = battle;
        _id = record.id;
        _rigPic = picture;
        bornAt = record.is_reinforcements ? battle.Now : -GrowSteps;
        Take(record);
        rotationZero();
        foreach (var weapon in record.fire_list)
        {
            _fireList.TryAdd(weapon.position, new FirePoint(this, battle.Cache, weapon));
        }

        _fireList.TryAdd(0, new FirePoint(this, battle.Cache, 0, 0));
    }

    /// <summary>False once it has left the field.</summary>
    public bool Alive { get; private set; } = true;

    public bool IsOwn => _userId == Common.userId;

    /// <summary>It fights on the side from which the battle is seen.</summary>
    public bool IsFriend => _camps == Battle.FriendCamps;

    internal Battle Battle { get; }

    /// <summary>The shot that kills it is on its way; for the server it is gone already.</summary>
    internal bool IsDoomed { get; set; }

    /// <summary>It has been killed, and only fires what it had begun to.</summary>
    internal bool IsDying { get; private set; }

    /// <param name="__hp">Negative for damage.</param>
    public void changeHp(float __hp)
    {
        if (__hp == 0)
        {
            ShowNoDamage();
            return;
        }

        if (Battle.IsLive && _rigTypeId != RigType.CityBuilding)
        {
            ShowNumber(__hp);
        }

        if (__hp > 0)
        {
            ShowRepair();
        }

        _nowHp = MathF.Min(_nowHp + __hp, _maxHp);
        heroHead?.changeHp(_nowHp);
    }

    /// <summary>It blows up as soon as it has fired all that it had begun to.</summary>
    public void readyDead(Rig? __sendRig)
    {
        if (Alive && !IsDying)
        {
            IsDying = true;
            killer = __sendRig;
        }
    }

    /// <summary>A summoned copy leaves after so many milliseconds.</summary>
    public void autoDismiss(int __time)
    {
        dismissAt = Battle.Now + Battle.Steps(__time);
        isBlinking = IsOwn;
    }

    /// <summary>Takes what a record says, be it the first or a later one.</summary>
    internal void Take(proto_battle_army_info record)
    {
        _armyId = record.army_id;
        _userId = record.user_id;
        _camps = record.camps;
        _rigId = record.rig_id;
        _rigTypeId = record.rig_type_id;
        _teamId = record.main_id;
        _callTeamId = record.call_team_id;
        _teamLeaderId = record.call_round_id;
        _rigRank = record.rig_rank;
        _nowHp = record.now_hp;
        _maxHp = record.max_hp;
        _atkRange = record.atk_range;
        _isHero = record.is_hero;
        _isMainRig = record.is_mian_rig;
        _isAuto = record.is_auto;
        _isBuild = RigType.IsBuilding(_rigTypeId);
        _isTower = _rigTypeId == RigType.Tower;
        flight = new Flight(new Vector2(record.x, record.y), record.speed, record.rotation_speed, _isHero) { Heading = flight.Heading };
        _pxVec = new(record.fly_px, record.fly_py);
        trailingHp = _nowHp;
    }

    internal void Step()
    {
        _checkIsDeadNum = Math.Max(0, _checkIsDeadNum - 1);
        onMove();
        StepFire();
        StepBuffs();
        StepLooks();
        if (IsDying && _fireWaitNum == 0)
        {
            rigDead();
        }
        else if (Battle.Now >= dismissAt)
        {
            dismissTimer();
        }
    }

    private void rigDead()
    {
        // What was lost before the player came blew up long ago.
        if (Battle.Now > 0)
        {
            BlowUp();
        }

        _nowHp = 0;
        heroHead?.ShowDeath();
        if (_isHero)
        {
            foreach (var follower in _formationArmyList)
            {
                follower.readyDead(killer);
            }

            foreach (var follower in _callArmyList)
            {
                follower.readyDead(killer);
            }
        }
        else if (_teamLeaderId > 0)
        {
            foreach (var mate in Battle.selectRigListByTeamId(_teamLeaderId))
            {
                mate.readyDead(killer);
            }
        }

        Leave();
        Battle.checkIsBattleOver(this, killer);
    }

    private void dismissTimer()
    {
        Battle.Play("Eff_Send1", Position)?.Width = Size * 2;
        Battle.Sounds.Play(SoundName.Disappear, Position);
        Battle.Cache.dismissalList.Take().initData(this);
        Leave();
    }

    private void Leave()
    {
        Alive = false;
        clearLine();
        cancelChoose();
        Battle.selectRig(_teamId)?._formationArmyList.Remove(this);
        Battle.selectRig(_callTeamId)?._callArmyList.Remove(this);
        Battle.Forget(this);
    }
}
