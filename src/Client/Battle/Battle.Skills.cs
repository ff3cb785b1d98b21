/*
 * Plays one skill action from the server as shots, films, sounds and changes to ships. useSkill
 * pairs the action's entries with the ships that still exist, and PlaySkill picks the case for the
 * skill. Damage is either applied at once through changeHp or handed to a shot as a HitRig. The
 * order of the entries matters: Pull and Chain give the first one a part of its own, and hasFirst
 * tells whether its ship is still there.
 */
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How each skill is played.</summary>
public sealed partial class Battle
{
    private const string Sound_Skill_8 = "sound_skill_8";
    private const int CastSteps = 90;
    /// <summary>
    /// Serves both as the life of the smoke and as the pause in Announce, so a change here alters
    /// both.
    /// </summary>
    private const int SmokeSteps = 180;
    private const int WaveSteps = 78;
    private const int CloakFadeMilliseconds = 1000;

    private void useSkill(proto_battle_action_info action)
    {
        var sender = selectRig(action.send_id);
        var own = action.target_list.FindAll(entry => IsOwnEntry(action, entry));
        // Entries whose ship is gone are dropped here, and the rest keep their order, so the cases
        // below can use Target without a check.
        List<SkillEntry> entries = [.. own.Where(entry => rigsById.ContainsKey(entry.target_id))
            .Select(entry => new SkillEntry(rigsById[entry.target_id], entry))];
        // These hits are applied directly, with no announcement, shot or film.
        if (action.weapon_type == WeaponType.DefAtk)
        {
            entries.ForEach(entry => entry.Hit.Apply(null));
            return;
        }

        // Without entries, closing ranks only calls the fighters out or back.
        if (action.skill_id != BattleSkill.CloseRanks || own.Count > 0)
        {
            Announce(sender, action.skill_id);
        }

        // If own is [A, B] and A's ship is gone, entries is [B] and hasFirst is false, so B is not
        // mistaken for the first target.
        PlaySkill(action, sender, entries, hasFirst: own.Count > 0 && entries.Count > 0 && entries[0].Action == own[0]);
    }

    /// <summary>The name of a ship's own skill stands over it for a moment.</summary>
    private void Announce(Rig? sender, int skill)
    {
        // A skill counts as the ship's own if it sits in entry 0 of _fireList. After an
        // announcement at step 500 the next can come at step 681. Casts in between do not update
        // LastSkill, so they do not prolong the pause.
        if (sender is not null && sender._fireList[0]._skillId == skill
            && (sender.LastSkill.Id == 0 || Now - sender.LastSkill.At > SmokeSteps))
        {
            sender.LastSkill = (skill, Now);
            Sparks.Add(SparkKind.Ring, sender.Position, sender.Velocity, sender.Size * 0.5f, sender.IsUnseen ? 1 : 24,
                sender.Light.Fade(0.6f), 2);
        }
    }

    /// <summary>Each skill is one case: all that is heard and seen of it.</summary>
    /// <param name="sender">Null for a skill that was bought, or once the ship is gone.</param>
    /// <param name="hasFirst">The target of the very first entry exists: the one that is pulled, or that passes a chain on.</param>
    private void PlaySkill(proto_battle_action_info action, Rig? sender, List<SkillEntry> entries, bool hasFirst)
    {
        // There is no default: a skill without a case, or one whose guard fails, plays nothing.
        switch (action.skill_id)
        {
            case BattleSkill.MissileRain or BattleSkill.LongVolley:
                entries.ForEach(entry => sender?.skillFireManyMissile(action.send_position, entry.Hit, entry.Action.is_be_hit));
                break;
            // Each entry names its own shooter and position, so the shots of one action may come
            // from several ships. An entry whose shooter is gone fires nothing.
            case BattleSkill.PatchRounds or BattleSkill.TangleShot or BattleSkill.FlakCurtain or BattleSkill.ScrapShot
                when sender is not null:
                entries.ForEach(entry =>
                    selectRig(entry.Action.send_id)?.fireBullet(entry.Action.send_position, entry.Hit, entry.Action.is_need_miss, null));
                break;
            // One torpedo flies at the action's target and carries the hits on the other ships
            // with it. If that target has no entry left, the case does not match.
            case BattleSkill.ShockTorpedo when entries.FindLast(entry => entry.Target._id == action.target_id) is { } main:
                sender?.fireMissile(
                    action.send_position, main.Hit, main.Action.is_be_hit,
                    [.. entries.Where(entry => entry.Target != main.Target).Select(entry => entry.HitWithBuffs)]);
                break;
            case BattleSkill.BreachCharge:
                // A charge that does no damage must not look like a miss.
                entries.ForEach(entry => sender?.fireMissile(
                    action.send_position, entry.HitWithBuffs with { _hitHp = entry.Action.hit_hp == 0 ? 1 : entry.Action.hit_hp },
                    entry.Action.is_be_hit, null));
                break;
            case BattleSkill.ArcChain when hasFirst && sender is not null:
                Chain(entries);
                break;
            case BattleSkill.MarkedTarget when sender is not null:
                Pull(sender, entries, hasFirst);
                break;
            case BattleSkill.Tether when sender is not null:
                Tether(sender, entries);
                break;
            case BattleSkill.RammingSpeed when sender is not null:
                Sounds.Play(Sound_Skill_8, sender.Position, isGreat: true);
                sender.holdFormation(false);
                entries.ForEach(entry => PlayOn("ItemSkillEff019", entry.Target, FrameMovie.Forever));
                break;
            // No shot carries this damage, so it is applied here; the wave is mere show.
            case BattleSkill.ShatterWave:
                entries.ForEach(entry => entry.Target.changeHp(entry.Action.hit_hp));
                Mark("ItemSkillEff022", SoundName.Skill_10);
                SpreadWave(sender);
                break;
            case BattleSkill.StasisDome:
                Sound(SoundName.Skill_6);
                entries.ForEach(entry => entry.Target.Freeze(entry.Action.time));
                ShowCaster();
                break;
            case BattleSkill.SlowBurn:
                Mark("ItemSkillEff007", SoundName.Skill_6);
                ShowCaster();
                break;
            case BattleSkill.Jammer:
                Mark("Skill_10", SoundName.Skill_10, onlyHeroes: true);
                break;
            case BattleSkill.GravityNet:
                Mark("ItemSkillEff016", SoundName.Skill_6);
                break;
            // The entries may be empty here. Mark then shows no film, but the formation still
            // changes as is_team says.
            case BattleSkill.CloseRanks:
                Mark("Skill_5", "");
                sender?.holdFormation(action.is_team);
                break;
            case BattleSkill.WarHorn:
                Mark("Skill_11", SoundName.Skill_11, onlyHeroes: true);
                break;
            case BattleSkill.RallyBeacon:
                Mark("ItemSkillEff016_1", SoundName.Skill_6);
                break;
            // Fire entries carry a change of hit points. They are applied and then removed before
            // Mark, which would otherwise put the film on their ships too.
            case BattleSkill.Overclock:
                entries.FindAll(entry => entry.Action.action_type == BattleActionType.Fire)
                    .ForEach(entry => entry.Target.changeHp(entry.Action.hit_hp));
                entries.RemoveAll(entry => entry.Action.action_type == BattleActionType.Fire);
                Mark("ItemSkillEff018", Sound_Skill_8);
                break;
            case BattleSkill.RepairDrones:
                Mark("ItemSkillEff015", SoundName.Skill_6);
                break;
            case BattleSkill.NightCloak:
                Sound(SoundName.Skill_13);
                // A time of 5000 is passed on as 4000, leaving the last second for the fade.
                // Vanish passes the whole time.
                entries.ForEach(entry => entry.Target.hideArmy(entry.Action.time - CloakFadeMilliseconds));
                sender?.holdFormation(action.is_team);
                break;
            case BattleSkill.Ambush or BattleSkill.SmokeWave:
                Sound(SoundName.Skill_13);
                entries.ForEach(Vanish);
                break;
            case BattleSkill.Resonance or BattleSkill.SecondWind:
                entries.ForEach(entry => entry.Target.addBuff(entry.Action.eff_list));
                break;
            // The target is looked up from the action itself, so this works without entries. Ships
            // that are not the player's own are passed over.
            case BattleSkill.FreshCharge when selectRig(action.target_id) is { IsOwn: true } charged:
                charged.heroHead?.initSkillNum(action.hit_num);
                break;
        }

        void ShowCaster()
        {
            if (sender is not null)
            {
                PlayOn($"Skill_{action.skill_id}", sender, CastSteps)?.Width = sender.Size * 2.6f;
            }
        }

        // The sound comes from the sender, or else from the first target, or else from the centre
        // of the battle, so a bought skill is heard too.
        void Sound(string name) => Sounds.Play(name, (sender ?? entries.FirstOrDefault()?.Target)?.Position ?? Centre, isGreat: true);

        // The sound is played once, the film once for each entry and for as long as that entry's
        // time lasts.
        void Mark(string film, string sound, bool onlyHeroes = false)
        {
            Sound(sound);
            entries.FindAll(entry => entry.Target._isHero || !onlyHeroes).ForEach(entry => PlayOn(film, entry.Target, entry.Steps));
        }
    }

    private void SpreadWave(Rig? sender)
    {
        if (sender is not null && PlayOn("Skill_22", sender, WaveSteps) is { } wave)
        {
            wave.Life = WaveSteps;
            wave.Growth = 5;
            wave.Fades = true;
        }
    }

    /// <summary>The smoke stays where the ship was: it would give it away if it followed.</summary>
    private void Vanish(SkillEntry entry)
    {
        entry.Target.hideArmy(entry.Action.time);
        if (Play("Skill_13", entry.Target.Position) is { } smoke)
        {
            smoke.Life = SmokeSteps;
            smoke.Width = entry.Target.Size * 1.4f;
            smoke.Growth = 1.8f;
            smoke.Fades = true;
        }
    }

    /// <summary>
    /// The first entry is the ship being pulled: it gets the beam if it is a hero, and no missile
    /// in either case. With hasFirst false, no ship is pulled and all entries are fired as
    /// missiles.
    /// </summary>
    private void Pull(Rig sender, List<SkillEntry> entries, bool hasFirst)
    {
        Sounds.Play(entries.Count > 0 ? SoundName.Skill_6 : "", sender.Position, isGreat: true);
        if (hasFirst && entries[0].Target._isHero)
        {
            Cache.laserMovieList.Take()
                .initData(Cache.Find("ItemSkillEff014"), sender, entries[0].Target, Flight.PullMilliseconds, isDropTarget: true);
        }

        foreach (var entry in entries.Skip(hasFirst ? 1 : 0))
        {
            // This overwrites the message itself, and must come before doFireAction gets it.
            entry.Action.weapon_type = WeaponType.Missile;
            doFireAction(entry.Action);
        }
    }

    /// <summary>
    /// Binds the films both ways: the sender's anchor knows all targets, and each target's anchor
    /// knows the sender. The sender's anchor lasts as long as the first entry, or gets 0 steps if
    /// there is none.
    /// </summary>
    private void Tether(Rig sender, List<SkillEntry> entries)
    {
        const string Anchor = "ItemSkillEff024_3";
        Sounds.Play("SpecialSkills_002", sender.Position, isGreat: true);
        sender.stopMove(true);
        PlayOn(Anchor, sender, entries.FirstOrDefault()?.Steps ?? 0)?._bindTargetVos = entries.ConvertAll(entry => entry.Target);
        foreach (var entry in entries)
        {
            Cache.laserMovieList.Take()
                .initData(Cache.Find("ItemSkillEff024_2"), sender, entry.Target, entry.Action.time, isDropTarget: false);
            PlayOn(Anchor, entry.Target, entry.Steps)?._bindTargetVos = [sender];
        }
    }

    /// <summary>The first beam strikes a ship, and all others leap on from there.</summary>
    private void Chain(List<SkillEntry> entries)
    {
        // Needs at least one entry, with the first target still present; the hasFirst guard in
        // PlaySkill ensures both.
        var (first, relay) = (entries[0], entries[0].Target);
        selectRig(first.Action.send_id)?.fireLaser(first.Action.send_position, first.Hit, null);
        foreach (var entry in entries.Skip(1))
        {
            // Below 0 lies no position of the ship's own.
            var position = -entry.Action.send_equip_id - 1;
            // Equipment 0 gets position -1 and equipment 7 gets -8, so the ids do not clash with
            // each other. The fire point stays on the relay ship and is used again by later
            // chains.
            if (!relay._fireList.ContainsKey(position))
            {
                relay._fireList[position] = new FirePoint(relay, Cache, position, entry.Action.send_equip_id, "ItemSkillEff028_1");
            }

            relay.fireLaser(position, entry.Hit, null);
        }
    }

    private void getSkillNum(recv_battle_skill_hit reply)
    {
        foreach (var entry in reply.skill_list)
        {
            selectRig(entry.id)?.heroHead?.ShowAnswer(reply.result == 0, entry.skill_num);
            // A result of 0 means success. Each head is told the answer, but the tip is left out
            // when UsesSkillsAlone is set.
            if (reply.result != 0 && !UsesSkillsAlone)
            {
                IncClass.tipTextWin(reply.result);
            }
        }
    }

    /// <summary>What a skill does to one ship.</summary>
    private sealed record SkillEntry(Rig Target, proto_battle_action_info Action)
    {
        public HitRig Hit => new(Target, Action);

        /// <summary>
        /// The copy made by with leaves Hit as it is; cases that use plain Hit pass no buffs from
        /// the entry.
        /// </summary>
        public HitRig HitWithBuffs => Hit with { _effList = Action.eff_list };

        public int Steps => Battle.Steps(Action.time);
    }
}
