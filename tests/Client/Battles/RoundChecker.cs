/*
 * Replays a battle from its start record and its rounds, asserting the rules on the way. The
 * constructor builds the first units, then Play has to be called once for each round in order, as
 * readiness, cooling and hiding are all counted from the round number. Within a round, dismissed
 * copies go first, arrivals are built, actions are checked and applied by Skill and Shot, and the
 * flights move last. Hull changes pass through Apply, which calls Die at a kill. Units holds the
 * living, while Seen belongs to the caller and gathers what several battles have covered.
 */
using System.Numerics;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Reads a battle from its messages alone, as a screen does, and fails at whatever a screen could not play.</summary>
internal sealed class RoundChecker
{
    /// <summary>
    /// How far back damage is still held against a repair in Apply.
    /// </summary>
    private const int RepairBlindRounds = 6;

    /// <summary>Also of the dead.</summary>
    private readonly Dictionary<int, (long User, long Camps)> owners = [];
    /// <summary>
    /// Switches off the flights and with them the checks of range and hiding, and also the check of
    /// how often a skill is cast.
    /// </summary>
    private readonly bool isLate;
    private int round;

    /// <param name="isLate">A snapshot from the middle has no headings, so places cannot be known.</param>
    public RoundChecker(proto_battle_info start, HashSet<string> seen, bool isLate = false)
    {
        Seen = seen;
        this.isLate = isLate;
        // A late unit counts as built just long enough ago to act from round 1, while a unit of a
        // normal start first has to be built. Leaders must stand before their followers in the
        // list, because Build looks them up in Units.
        start.army_list.ForEach(record => Build(record, isLate ? -Fight.RoundsToBuild : 0));
    }

    /// <summary>The living.</summary>
    public Dictionary<int, Watched> Units { get; } = [];

    /// <summary>By player, as his own ships bring it or are lost with it.</summary>
    public Dictionary<long, Stock> Plunder { get; } = [];

    /// <summary>Every kind of thing that has been played.</summary>
    private HashSet<string> Seen { get; }

    public void Play(Round next)
    {
        round = next.Actions.atk_round;
        // Copies whose time is up leave before arrivals come, so that an id can be used again in
        // the same round. Units from the start have BuiltAt 0 or less and are passed over. The
        // list is copied because Die takes units out of Units.
        foreach (var mine in Units.Values.Where(unit => unit.BuiltAt > 0 && unit.IsDismissed(round)).ToList())
        {
            Die(mine);
        }

        next.Arrivals?.army_list.ForEach(record => Build(record, round));
        var actions = next.Actions.action_list;
        // Turns the actions into 0 for moves, 1 for skills and 2 for shots, which must not fall.
        // Move, skill, fire gives 0, 1, 2 and passes; move, fire, skill gives 0, 2, 1 and fails.
        var phases = actions.ConvertAll(action =>
            Array.IndexOf([BattleActionType.Move, BattleActionType.Skill, BattleActionType.Fire], action.action_type));
        Assert.Equal(phases.Order(), phases);
        Assert.InRange(actions.Count(action => action.action_type == BattleActionType.Fire), 0, Fight.MostShots);
        foreach (var action in actions)
        {
            if (action.action_type == BattleActionType.Move)
            {
                Ready(action.send_id).Flight.MoveTo(new(action.move_x, action.move_y));
            }
            else if (action.action_type == BattleActionType.Skill)
            {
                Skill(action);
            }
            else
            {
                Shot(action);
            }
        }

        // Flying comes after the actions, so the ranges in Shot are measured from where the last
        // round left the ships.
        for (var step = 0; step < Flight.StepsPerRound && !isLate; step++)
        {
            Fly();
        }
    }

    private void Build(proto_battle_army_info record, int builtAt)
    {
        var unit = new Watched(record, builtAt);
        owners[record.id] = (record.user_id, record.camps);
        Assert.True(Units.TryAdd(record.id, unit), $"{record.id} is built while it lives");
        Assert.InRange(record.now_hp, 1, record.max_hp);
        // PointAt looks for a single point by position and would throw on a double one.
        Assert.Equal(record.fire_list.Count, record.fire_list.DistinctBy(point => point.position).Count());
        unit.Flight.Face(new(Fight.FieldSize / 2));
        // A hero leads himself, a copy belongs to the unit that called it, and others belong to
        // their main unit. A leader that is not alive makes the lookup throw.
        unit.Leader = record.is_hero ? null : Units[record.is_copy ? record.call_team_id : record.main_id];
        AddEffects(unit, record.eff_list);
    }

    /// <summary>
    /// A list that is not empty replaces the speed effects the unit had; an empty one leaves them
    /// as they are.
    /// </summary>
    private void AddEffects(Watched unit, List<proto_battle_army_eff_info> effects)
    {
        if (effects.Count > 0)
        {
            unit.Flight.ClearSpeedEffects();
        }

        foreach (var effect in effects)
        {
            Seen.Add($"effect {effect.skill_id}");
            unit.Flight.AddSpeedEffect(effect.speed_pro, effect.time);
        }
    }

    /// <summary>
    /// Finds a unit that may act or be hit. With BuiltAt 10 and a building time of N rounds, round
    /// 10 + N is still too early and 11 + N is the first that passes.
    /// </summary>
    private Watched Ready(int id)
    {
        Assert.True(Units.TryGetValue(id, out var unit), $"Round {round} names {id}, which is not there");
        Assert.True(round > unit.BuiltAt + Fight.RoundsToBuild, $"Round {round} names {id}, which is still being built");
        return unit;
    }

    private void Shot(proto_battle_action_info shot)
    {
        var (from, target) = (Ready(shot.send_id), Ready(shot.target_id));
        Seen.Add(shot.skill_id > 0 ? $"skill {shot.skill_id}" : $"weapon {shot.weapon_type}");
        // Plain weapons hit one target and must fit the gun at the sending point. Other shots,
        // such as skills, skip these checks and may carry a list of splashes.
        if (shot.weapon_type is WeaponType.Bullet or WeaponType.Missile or WeaponType.Laser)
        {
            Assert.Equal(shot.weapon_type, equip_config.GetObj(from.PointAt(shot.send_position).equip_id).HitType);
            Assert.Empty(shot.target_list);
            Assert.NotEqual(from.Record.camps, target.Record.camps);
            // One unit of length is allowed beyond the range, so that small differences in the
            // flown places do not fail the check.
            Assert.True(isLate || from.DistanceTo(target) <= from.Record.atk_range + 1, $"Round {round}: {from.Id} shoots too far");
            var isSeen = target.HiddenUntil <= round || Units.Values.Any(eye => eye.Reveals(target));
            Assert.True(isLate || isSeen, $"Round {round}: {target.Id} is hidden");
            // A shot that goes wide or is shot down must not change the hull; the one that is shot
            // down names the target's bullet gun that stopped it.
            Assert.True(shot.hit_hp == 0 || !(shot.is_need_miss || shot.is_be_hit));
            Assert.True(!shot.is_be_hit || equip_config.GetObj(target.PointAt(shot.target_position).equip_id).HitType == WeaponType.Bullet);
            CountShot(from, shot.send_position);
            Seen.Add(shot.is_need_miss ? "wide" : shot.is_be_hit ? "shot down" : shot.hit_hp == 0 ? "glancing" : "hit");
        }

        // These two skills arrive as shots and not as skill actions, so their use is counted here.
        if (shot.skill_id is BattleSkill.IonStorm or BattleSkill.VoidPulse)
        {
            CountUse(from);
        }

        Assert.False(shot is { is_kill: true, skill_id: BattleSkill.IonStorm or BattleSkill.VoidPulse });
        // A splash does the same damage as the main hit but must not kill. Since Apply wants a
        // kill at a hull of 0, each splash has to leave at least one point.
        foreach (var splash in shot.target_list)
        {
            Assert.Equal((shot.hit_hp, false), (splash.hit_hp, splash.is_kill));
            Apply(splash);
        }

        Apply(shot);
        // With these skills the sender is lost with its own shot, after the hit has been applied.
        if (shot.skill_id is BattleSkill.RammingSpeed or BattleSkill.SleeperMine)
        {
            Die(from);
        }
    }

    /// <summary>
    /// A sender of 0 means that no ship casts the skill, so no use is counted and nothing is shown
    /// from a caster.
    /// </summary>
    private void Skill(proto_battle_action_info skill)
    {
        var from = skill.send_id == 0 ? null : Ready(skill.send_id);
        var (entries, isPlain) = (skill.target_list, skill.weapon_type == WeaponType.DefAtk);
        Seen.Add(isPlain ? $"weapon {skill.weapon_type}" : skill.skill_id == BattleSkill.CloseRanks && entries.Count == 0
            ? $"fighters {(skill.is_team ? "in" : "out")}" : $"skill {skill.skill_id}");
        if (from is not null && !isPlain)
        {
            // Two forms go on without costing a use: closing ranks without targets, and a single
            // target with more than one effect. One target with one effect is an ordinary cast and
            // costs one.
            var isUpkeep = skill is { skill_id: BattleSkill.CloseRanks, target_list: [] } or { target_list: [{ eff_list.Count: > 1 }] };
            if (!isUpkeep)
            {
                CountUse(from);
            }

            // Show has to come before the entries are applied, as it finds its targets through
            // Ready, which fails for one that an entry has killed.
            Show(skill, from);
        }

        foreach (var entry in entries)
        {
            // A broadside from the shop reloads all guns at once.
            if (from is null && skill.skill_id == BattleSkill.Overclock)
            {
                Ready(entry.target_id).LastShots.Clear();
            }

            // Damage or repair is allowed for plain hits, fire entries and the listed skill ids;
            // any other skill must carry 0.
            var changesHull = isPlain || entry.action_type == BattleActionType.Fire
                || skill.skill_id is (>= 1 and <= 4) or 8 or 14 or (>= 20 and <= 22) or 25 or 28;
            Assert.True(changesHull || entry.hit_hp == 0, $"Skill {skill.skill_id} shows no damage");
            Assert.False(entry.is_kill && !isPlain && skill.skill_id == BattleSkill.ShatterWave);
            AddEffects(Ready(entry.target_id), entry.eff_list);
            Apply(entry);
        }
    }

    private void Show(proto_battle_action_info skill, Watched from)
    {
        var targets = skill.target_list.Select(entry => (Unit: Ready(entry.target_id), Time: entry.time)).ToList();
        if (skill.skill_id is BattleSkill.CloseRanks or BattleSkill.NightCloak or BattleSkill.RammingSpeed)
        {
            // Ramming breaks the formation whatever is_team says. Once it is broken, the escorts
            // are marked as away from their slots, so they no longer sit beside the leader.
            from.HoldsFormation = skill.is_team && skill.skill_id != BattleSkill.RammingSpeed;
            foreach (var escort in Units.Values.Where(unit => unit.Leader == from && !from.HoldsFormation))
            {
                escort.Flight.IsAwayFromSlot = true;
            }
        }

        switch (skill.skill_id)
        {
            case BattleSkill.StasisDome:
                targets.ForEach(target => target.Unit.Flight.Freeze(target.Time));
                break;
            case BattleSkill.Tether:
                from.Flight.Stop();
                targets.ForEach(target => target.Unit.Flight.Tether(target.Time));
                break;
            case BattleSkill.MarkedTarget:
                targets[0].Unit.Flight.StartPull(from.Flight.Position);
                // The puller is remembered because it moves on: Fly aims the pull at its new place
                // in every step.
                targets[0].Unit.Puller = from;
                break;
            case BattleSkill.NightCloak or BattleSkill.Ambush or BattleSkill.SmokeWave:
                var shortfall = skill.skill_id == BattleSkill.NightCloak ? 1000 : 0;
                // Whole division drops a part of a round. For NightCloak a time of 5000 counts as
                // 4000. In the round HiddenUntil itself the unit can be shot at again.
                targets.ForEach(target => target.Unit.HiddenUntil = round + ((target.Time - shortfall) / Flight.RoundMilliseconds));
                break;
            case BattleSkill.FreshCharge:
                Ready(skill.target_id).Uses++;
                break;
        }
    }

    /// <summary>
    /// An ordered skill is paid for before it is cast, so a late snapshot may show one use less than are still to be seen.
    /// </summary>
    private void CountUse(Watched caster)
    {
        Assert.True(--caster.Uses >= (isLate ? -1 : 0), $"Round {round}: {caster.Id} has no use left");
        var cooling = (caster.PointAt(0).cool_time / Flight.RoundMilliseconds) - 1;
        // The limit is on the casts since building, not on the pause between two. With a cooling
        // time of 10 rounds, cooling is 9, so the third cast needs at least 18 rounds since
        // building.
        Assert.True(isLate || round - caster.BuiltAt >= caster.Casts++ * cooling, $"Round {round}: {caster.Id} casts too often");
    }

    /// <summary>Skills that speed the reloading up do not double it.</summary>
    private void CountShot(Watched shooter, int position)
    {
        var reloading = shooter.PointAt(position).cool_time / 2;
        // A gun that has not fired yet gets a very early round; short.MinValue does this without
        // the overflow that int.MinValue would bring. With a cool_time of 4 rounds and a shot in
        // round 10, round 11 gives a pause of 2, which is not more than half the time, and round
        // 12 gives 3 and passes. Two shots in one round always fail.
        var pause = (round - shooter.LastShots.GetValueOrDefault(position, short.MinValue) + 1) * Flight.RoundMilliseconds;
        Assert.True(pause > Math.Max(reloading, Flight.RoundMilliseconds), $"Round {round}: {shooter.Id} fires too often");
        shooter.LastShots[position] = round;
    }

    private void Apply(proto_battle_action_info hit)
    {
        var target = Ready(hit.target_id);
        // The result is not needed: the call fails if the message names a point that the target
        // does not have.
        target.PointAt(hit.target_position);
        target.Hull += hit.hit_hp;
        if (hit.hit_hp < 0)
        {
            target.Hits.Add((round, -hit.hit_hp));
        }

        // A repair must not fill damage so recent that a screen may not have shown it. With a
        // maximum of 1000 and a hull of 700, of which 200 was lost two rounds ago, at most 100 can
        // be repaired: 800 + 200 = 1000.
        var underWay = hit.hit_hp > 0 ? target.Hits.Where(each => each.Round >= round - RepairBlindRounds).Sum(each => each.Damage) : 0;
        Assert.InRange(target.Hull + underWay, 0, target.Record.max_hp);
        Assert.Equal(target.Hull == 0, hit.is_kill);
        var plunder = new Stock(hit.build_game_money, hit.build_particle, hit.build_metal);
        if (plunder != default)
        {
            // Plunder is booked to the attacking side, whether its ship sends the hit or takes it.
            // The owners are read here and not Units, because they still know the dead.
            var robber = owners[hit.send_id].Camps == (int)Side.Attackers ? hit.send_id : hit.target_id;
            Plunder[owners[robber].User] = Plunder.GetValueOrDefault(owners[robber].User) + plunder;
        }

        if (hit.is_kill)
        {
            Die(target);
        }
    }

    /// <summary>
    /// Takes a unit out together with all that hangs on it: its followers, and its whole camp if it
    /// was the main rig. It is removed before the others are visited, so the recursion ends, and a
    /// second call for the same unit does nothing.
    /// </summary>
    private void Die(Watched dead)
    {
        if (!Units.Remove(dead.Id))
        {
            return;
        }

        foreach (var unit in Units.Values.ToList())
        {
            if (unit.Leader == dead || (dead.Record.is_mian_rig && unit.Record.camps == dead.Record.camps))
            {
                Die(unit);
            }

            if (unit.Puller == dead)
            {
                unit.Puller = null;
            }
        }
    }

    private void Fly()
    {
        // The order is fixed because a pull or a slot reads the place of another unit, which may
        // or may not have taken this step yet.
        foreach (var unit in Units.Values.OrderBy(unit => unit.BuiltAt).ThenBy(unit => unit.Id))
        {
            unit.Flight.Step();
            if (unit.Puller is { } puller)
            {
                unit.Flight.PullTowards(puller.Flight.Position);
            }

            if (unit is { Leader: { HoldsFormation: true } leader, Record.is_copy: false })
            {
                unit.Flight.KeepSlot(leader.Flight.Position + new Vector2(unit.Record.fly_px, unit.Record.fly_py), leader.Flight.Heading);
            }
        }
    }

    internal sealed class Watched(proto_battle_army_info record, int builtAt)
    {
        public Flight Flight = new(new(record.x, record.y), record.speed, record.rotation_speed, record.is_hero);
        /// <summary>
        /// Uses starts from the first fire point and is counted down by CountUse. HiddenUntil stays
        /// 0 for a unit in plain sight.
        /// </summary>
        public int Hull = record.now_hp, Uses = record.fire_list[0].skill_num, Casts, HiddenUntil;
        public bool HoldsFormation = true;
        public Watched? Leader, Puller;

        public proto_battle_army_info Record { get; } = record;

        public int BuiltAt { get; } = builtAt;

        public List<(int Round, int Damage)> Hits { get; } = [];

        /// <summary>The round, by fire point.</summary>
        public Dictionary<int, int> LastShots { get; } = [];

        public int Id => Record.id;

        public proto_battle_fire_info PointAt(int position) => Record.fire_list.Single(point => point.position == position);

        /// <summary>
        /// A copy built in round 10 whose time is worth 4 rounds goes in round 14.
        /// </summary>
        public bool IsDismissed(int round) => Record.is_copy && (round - BuiltAt) * Flight.RoundMilliseconds >= Record.last_delete_time;

        public float DistanceTo(Watched other) => Vector2.Distance(Flight.Position, other.Flight.Position);

        /// <summary>
        /// The effect is read from the record with which the unit was built, and the reach has the
        /// same allowance of 1 as a shot.
        /// </summary>
        public bool Reveals(Watched hidden) => Record.eff_list.Exists(effect => effect.skill_id == BattleSkill.WatchfulEye)
            && Record.camps != hidden.Record.camps && DistanceTo(hidden) <= Record.atk_range + 1;
    }
}
