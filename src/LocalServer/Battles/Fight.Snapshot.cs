/*
 * Turns the running fight into protocol messages for a client that starts watching midway.
 * Snapshot gives the camps, the wave count and the units still in the fight, while Wrecks and
 * Courses supply what it has no place for. Snapshot and Wrecks both build their unit records with
 * RecordOf, which gathers marks, effects and fire points from the small helpers. They pass Rounds
 * + 1, the round to be played next, so remaining times count from there. Camps also serves
 * EndRound when fleets arrive.
 */
using System.Globalization;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The fight as it stands, for a client that begins to watch.</summary>
public sealed partial class Fight
{
    /// <summary>The client asks for the report when its clock runs out, which must not be before the last round has reached it.</summary>
    private const int ClockGraceSeconds = 2;

    /// <summary>Where the slots of a hull lie, the bow pointing right.</summary>
    private static readonly (int X, int Y)[] FirePoints = [(0, 0), (18, 10), (18, -10), (4, 14), (4, -14), (-10, 10), (30, 0), (-22, 0)];

    /// <summary>The wave that is fought, from 1, how many there are, and the most seconds until the next one; 0 in the last.</summary>
    public (int Now, int Count, int SecondsLeft) Waves()
    {
        // Fleets that share an ArrivesAt are one wave, so distinct times are counted, not fleets.
        var count = Setup.Fleets.Select(fleet => fleet.ArrivesAt).Distinct().Count();
        var coming = waiting.Select(fleet => fleet.Fleet.ArrivesAt).Distinct().ToList();
        // With arrivals at 0, 30 and 60 and only the last still waiting after 40 seconds, this
        // gives wave 2 of 3 with 20 seconds left. The lower bounds keep the wave at 1 before
        // anyone has arrived, and the seconds at 0 when a fleet waits past its time.
        return (Math.Max(1, count - coming.Count), count, coming.Count == 0 ? 0 : Math.Max(0, coming.Min() - (Rounds / RoundsPerSecond)));
    }

    /// <summary>
    /// The rules name living main ships only. The test for UnitKind.Ship matters because fighters
    /// and mines share their mother's Tally, and would list her again.
    /// </summary>
    public proto_battle_info Snapshot()
    {
        var waves = Waves();
        return new()
        {
            battle_type = (sbyte)Setup.Kind, width = FieldSize, height = FieldSize, map_battle_id = Setup.Backdrop,
            end_time = SecondsLeft + ClockGraceSeconds, camps_list = Camps(),
            army_list = units.ConvertAll(unit => RecordOf(unit, Rounds + 1)),
            max_round = waves.Count, now_round = waves.Now, last_cool_time = waves.SecondsLeft,
            rule_list =
            [
                .. units.Where(unit => unit is { Kind: UnitKind.Ship, Tally.Ship: { IsMain: true, ArmyId: > 0 } }).Select(unit =>
                    new proto_battle_rule_info
                    {
                        rule_id = BattleRule.DestroyShip, tool = unit.Tally.Ship.ArmyId.ToString(CultureInfo.InvariantCulture),
                    }),
            ],
        };
    }

    /// <summary>What a snapshot leaves out: the ships and buildings that have been lost, which screens count and can bring back.</summary>
    public IEnumerable<proto_battle_army_info> Wrecks() => known.Values.Where(unit => unit is { IsHero: true, IsAlive: false })
        .Select(unit =>
        {
            var record = RecordOf(unit, Rounds + 1);
            // RecordOf does not look at the hull, so a wreck with a skill such as Minefield would
            // still come back with its mark.
            record.eff_list.Clear();
            return record;
        });

    /// <summary>What a snapshot cannot carry: whose fighters are out, and where everybody flies.</summary>
    public recv_battle_action Courses() => new()
    {
        atk_round = (short)Rounds,
        action_list =
        [
            .. units.Where(unit => unit.AreFightersOut).Select(FighterOrderOf),
            .. units.Where(unit => unit.Flight.IsMoving && unit.Mother?.AreFightersOut != false).Select(MoveOf),
        ],
    };

    /// <summary>
    /// Gives one record for each stack shown, or none if the effect is over or has no skill to
    /// show.
    /// </summary>
    private static IEnumerable<proto_battle_army_eff_info> RecordsOf(Effect effect, int round)
    {
        // Hidden is shown as Ambush whatever skill caused it. Kinds not named here appear only if
        // SecondWind or Haste brought them.
        var skill = effect switch
        {
            { Kind: EffectKind.Hidden } => BattleSkill.Ambush,
            { Kind: EffectKind.Held or EffectKind.Jammed or EffectKind.Breached or EffectKind.Resonance } => effect.Skill,
            { Skill: BattleSkill.SecondWind or BattleSkill.Haste } => effect.Skill,
            _ => (short?)null,
        };
        // Until is the first round without the effect: with Until 12, round 10 leaves two rounds
        // to show and round 12 nothing.
        var count = skill is null || effect.Until <= round ? 0 : effect.StacksShown;
        // The lambda runs only for a count above 0, which requires a skill, so skill!.Value cannot
        // fail.
        return Enumerable.Range(0, count).Select(_ => new proto_battle_army_eff_info
        {
            skill_id = skill!.Value, num = effect.Amount, time = (effect.Until - round) * Flight.RoundMilliseconds,
            speed_pro = effect.Kind == EffectKind.Haste ? effect.Amount : 0,
        });
    }

    /// <summary>The effect that a unit has for as long as it lives.</summary>
    private static IEnumerable<proto_battle_army_eff_info> MarksOf(Unit unit) => unit switch
    {
        { Kind: UnitKind.Mine } => [new() { skill_id = BattleSkill.SleeperMine }],
        { Victim: not null } => [new() { skill_id = BattleSkill.RammingSpeed }],
        { Stats.Skill: { SkillId: BattleSkill.Minefield or BattleSkill.WatchfulEye } skill } => [new() { skill_id = skill.SkillId }],
        _ => [],
    };

    private static proto_battle_fire_info FirePointOf(Unit unit, Gun gun)
    {
        // Positions past the table wrap around: with eight points, position 9 takes index 1, (18,
        // 10). Anything but a ship fires from (0, 0).
        var (x, y) = unit.Kind == UnitKind.Ship ? FirePoints[gun.Stats.Position % FirePoints.Length] : default;
        return new() { position = gun.Stats.Position, equip_id = gun.Stats.EquipId, x = x, y = y, cool_time = gun.Stats.CoolTime };
    }

    /// <summary>
    /// A unit without a skill gets an empty record, not none, because RecordOf relies on the skill
    /// standing first in fire_list.
    /// </summary>
    private static proto_battle_fire_info SkillPointOf(Unit unit) => unit.Stats.Skill is not { } skill ? new() : new()
    {
        equip_id = skill.EquipId, skill_id = skill.SkillId, skill_num = unit.SkillUses, cool_time = skill.CoolTime,
        now_cool_time = Math.Max(0, unit.SkillWait),
    };

    /// <param name="round">The round that the client will play next.</param>
    private proto_battle_army_info RecordOf(Unit unit, int round)
    {
        // For a fighter or mine, ship is its mother's while stats are its own.
        var (ship, stats) = (unit.Tally.Ship, unit.Stats);
        var record = new proto_battle_army_info
        {
            id = unit.Id, is_hero = unit.IsHero, camps = Setup.CampOf(unit.Side), user_id = unit.UserId,
            x = (int)MathF.Round(unit.Position.X), y = (int)MathF.Round(unit.Position.Y), now_hp = unit.Hull, max_hp = stats.Hull,
            speed = stats.Speed, rotation_speed = stats.TurnSpeed, atk_range = unit.Reach, is_auto = unit.Kind != UnitKind.Ship,
            rig_id = stats.RigId, rig_type_id = stats.IsBoss ? RigType.Giant : (sbyte)stats.Type,
            equip_id = stats.RigId > 0 ? 0 : unit.Guns is [var gun, ..] ? gun.Stats.EquipId : MineEquipId,
            fire_list = [SkillPointOf(unit), .. unit.Guns.Select(each => FirePointOf(unit, each))],
            eff_list = [.. MarksOf(unit), .. unit.Effects.SelectMany(effect => RecordsOf(effect, round))],
        };
        // Step lets no unit act before its ReadyAt has passed, so that time comes on top of the
        // skill's own wait: ReadyAt 14 seen from round 11 adds three rounds.
        record.fire_list[0].now_cool_time += Math.Max(0, unit.ReadyAt - round) * Flight.RoundMilliseconds;
        switch (unit.Kind)
        {
            case UnitKind.Fighter:
                // Mother must be set for fighters and mines; IsHero rests on the same rule.
                record.main_id = unit.Mother!.Id;
                record.fly_px = unit.Slot.X;
                record.fly_py = unit.Slot.Y;
                break;
            case UnitKind.Mine:
                record.call_team_id = unit.Mother!.Id;
                record.is_copy = true;
                // Stays at least 1, even when GoneAt has been reached.
                record.last_delete_time = Math.Max(1, (unit.GoneAt - round) * Flight.RoundMilliseconds);
                break;
            // Ships and buildings. Only they take captain, rank and army from ship, which for the
            // other kinds would describe the mother.
            default:
                record.main_id = unit.Id;
                record.army_id = ship.ArmyId;
                record.is_mian_rig = ship.IsMain;
                record.hero_id = ship.HeroId;
                record.hero_rank = (short)ship.HeroRank;
                record.rig_rank = (sbyte)ship.Rank;
                record.skill_equip_id = stats.Skill?.EquipId ?? ship.DeviceId;
                break;
        }

        return record;
    }

    /// <summary>
    /// Each side gets an entry, with an empty user_list if it has no fleets.
    /// </summary>
    private List<proto_battle_camps_info> Camps() =>
    [
        .. Enum.GetValues<Side>().Select(side => new proto_battle_camps_info
        {
            camps = Setup.CampOf(side),
            user_list = [.. fleets.Where(fleet => fleet.Fleet.Side == side).GroupBy(fleet => fleet.UserId).Select(UserOf)],
        }),
    ];

    /// <summary>
    /// Fleets of one user on a side become one entry with their plunder summed; the computer's
    /// fleets all fall together under id 0. A group has at least one fleet, so First finds a name.
    /// </summary>
    private static proto_battle_user_info UserOf(IGrouping<long, FleetOutcome> fleets)
    {
        var user = new proto_battle_user_info { user_id = fleets.Key, short_user_name = fleets.First().Fleet.Owner.short_user_name };
        (user.build_game_money, user.build_particle, user.build_metal) =
            fleets.Aggregate(default(Stock), (sum, fleet) => sum + fleet.Plunder);
        return user;
    }
}
