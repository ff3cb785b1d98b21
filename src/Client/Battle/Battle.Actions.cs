using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Playing the actions of a round. Moves and skills play at once; shots wait in a queue, so that a round's fire is spread over its time.
/// </summary>
public sealed partial class Battle
{
    private const int ShotsPerStep = 5;
    private const int MostWaits = 5;
    private const int FirstCheckSteps = 8 * Flight.StepsPerSecond;
    private const int CheckSteps = 6 * Flight.StepsPerSecond;
    private const int PulseSteps = 90;

    private readonly Queue<proto_battle_action_info> actionList = [];

    /// <summary>How often the queue has waited for a ship in this battle.</summary>
    private int __checkNum;

    /// <summary>The server has played a round.</summary>
    private bool hasBegun;

    private int waitsUntil;
    private int nextCheck;

    private static bool IsOwnEntry(proto_battle_action_info skill, proto_battle_action_info entry) =>
        entry.action_type == BattleActionType.Hit || (entry.send_id == skill.send_id && entry.weapon_type == WeaponType.AOE);

    private void battleAction(recv_battle_action round)
    {
        hasBegun = true;
        foreach (var action in round.action_list)
        {
            Foresee(action);
            switch (action.action_type)
            {
                case BattleActionType.Move:
                    selectRig(action.send_id)?.moveTo(new(action.move_x, action.move_y));
                    break;
                case BattleActionType.Fire:
                    actionList.Enqueue(action);
                    break;
                case BattleActionType.Skill:
                    PlayFollowUps(action);
                    useSkill(action);
                    break;
            }
        }
    }

    /// <summary>Takes in what the server has decided already, though it is still to be seen.</summary>
    private void Foresee(proto_battle_action_info action)
    {
        BookPlunder(action);
        if (action.is_kill)
        {
            selectRig(action.target_id)?.IsDoomed = true;
        }

        foreach (var entry in action.target_list)
        {
            Foresee(entry);
        }
    }

    private void PlayFollowUps(proto_battle_action_info skill)
    {
        foreach (var entry in skill.target_list.Where(entry => !IsOwnEntry(skill, entry)))
        {
            if (entry.action_type == BattleActionType.Fire)
            {
                doFireAction(entry);
            }
            else if (entry.action_type == BattleActionType.Skill)
            {
                useSkill(entry);
            }
        }
    }

    private void fireAction()
    {
        for (var i = 0; i < ShotsPerStep && Now >= waitsUntil && actionList.TryPeek(out var action); i++)
        {
            if (!doFireAction(action) && __checkNum < MostWaits && !goneIds.Contains(action.send_id) && !goneIds.Contains(action.target_id))
            {
                __checkNum += 1;
                waitsUntil = Now + Flight.StepsPerRound;
            }
            else
            {
                actionList.Dequeue();
            }
        }
    }

    /// <returns>False if a ship is missing; nothing has happened then.</returns>
    private bool doFireAction(proto_battle_action_info action)
    {
        var sender = selectRig(action.send_id);
        if (action.skill_id == BattleSkill.SleeperMine)
        {
            Burst(sender, action);
            return true;
        }

        if (selectRig(action.target_id) is not { } target)
        {
            return false;
        }

        var hit = new HitRig(target, action);
        switch (action.skill_id)
        {
            case BattleSkill.RammingSpeed:
                sender?.Ram(hit, HitsOf(action.target_list));
                return sender is not null;
            case BattleSkill.IonStorm:
                Announce(sender, action.skill_id);
                PlayOn("ItemSkillEff007", target, Steps(action.time));
                return true;
            case BattleSkill.VoidPulse:
                Announce(sender, action.skill_id);
                Sounds.Play(SoundName.Skill_10, target.Position, isGreat: true);
                PlayOn("ItemSkillEff022", target, PulseSteps);
                target.changeHp(action.hit_hp);
                return true;
        }

        if (action.weapon_type is WeaponType.Direct or WeaponType.DefAtk or WeaponType.AOE)
        {
            hit.Apply(null);
            return true;
        }

        if (sender is not null)
        {
            Launch(sender, action, hit);
        }
        else if (goneIds.Contains(action.send_id) && !action.is_need_miss && !action.is_be_hit)
        {
            // The server has booked the hit, so it lands even though nobody is left to fire it.
            hit.Apply(null);
        }

        return sender is not null;
    }

    private void Launch(Rig sender, proto_battle_action_info action, in HitRig hit)
    {
        var position = action.send_equip_id >= 1 ? FirePoint.Extra : action.send_position;
        if (action.send_equip_id >= 1 && !sender._fireList.ContainsKey(position))
        {
            sender._fireList[position] = new FirePoint(sender, Cache, position, action.send_equip_id);
        }

        switch (action.weapon_type)
        {
            case WeaponType.Bullet:
                sender.fireBullet(position, hit, action.is_need_miss, HitsOf(action.target_list));
                break;
            case WeaponType.Missile:
                sender.fireMissile(position, hit with { _effList = action.eff_list }, action.is_be_hit, HitsOf(action.target_list));
                break;
            case WeaponType.Laser:
                sender.fireLaser(position, hit, HitsOf(action.target_list));
                break;
        }
    }

    /// <summary>A mine blows itself up: all around it take the damage of its victim, but only that one can die of it.</summary>
    private void Burst(Rig? mine, proto_battle_action_info action)
    {
        if (mine is not null)
        {
            mine.readyDead(mine);
            Play("Bomb_105", mine.Position);
            Sparks.Blast(mine.Position, 110, isGreat: true);
        }

        if (selectRig(action.target_id) is { } target)
        {
            new HitRig(target, action).Apply(null);
        }

        HitsOf(action.target_list)?.ForEach(hit => (hit with { _hitHp = action.hit_hp, _isKill = false }).Apply(null));
    }

    /// <summary>The hits on those ships of a list that exist; null for an empty one, as most are.</summary>
    private List<HitRig>? HitsOf(List<proto_battle_action_info> entries) => entries.Count == 0 ? null :
        [.. entries.Where(entry => rigsById.ContainsKey(entry.target_id)).Select(entry => new HitRig(rigsById[entry.target_id], entry))];

    /// <summary>A ship whose death was missed would stand around for ever: the server is asked about those that do nothing.</summary>
    private void AskForQuietShips()
    {
        if (IsLive && Now >= nextCheck && allRigList.Exists(static rig => rig._checkIsDeadNum < 1))
        {
            nextCheck = Now + CheckSteps;
            Net.send(new send_ref_battle_rig
            {
                is_index = _isIndex, battle_id = _battleId,
                bid_list = [.. allRigList.Where(rig => rig._checkIsDeadNum < 1).Select(rig => rig._id)],
            });
        }
    }

    /// <summary>The first time a ship is named, its killing shot may still be on its way.</summary>
    private void checkIsDead(recv_ref_battle_rig reply)
    {
        foreach (var rig in reply.bid_list.Select(selectRig).OfType<Rig>())
        {
            if (rig._checkIsDead)
            {
                rig.readyDead(null);
            }

            rig._checkIsDead = true;
        }
    }
}
