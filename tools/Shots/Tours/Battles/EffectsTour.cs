/*
 * Stages battles on the map and stops each at a moment when the wanted effects are on screen. A
 * public method first places ships and mines in the shared Field, mostly as pairs through Pair,
 * and sets their state. Begin then starts the battle, frames it and turns the ships to face each
 * other. After that come the actions, and the length of the last Driver.Run decides how far the
 * effects have got when the method ends.
 */
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.Driver.StagedBattle;
using static Voidrim.Tables.BattleSkill;

namespace Voidrim.Shots;

/// <summary>All that a battle can play, laid out in rows: who acts stands on the left of each pair.</summary>
internal sealed class EffectsTour : Tour
{
    /// <summary>
    /// The design of the left ship when Pair is given no other, and the design of the right ship in
    /// each pair.
    /// </summary>
    private const int OwnShip = 3013, Enemy = 3513;

    /// <summary>
    /// The first use enters the map and makes the battle, and later uses get the same one, so a
    /// ship placed by Pair is in the battle that Begin starts.
    /// </summary>
    private StagedBattle Field => field ??= Stage();

    /// <summary>Hits, misses, a beam, and a missile that is shot down.</summary>
    public void Shots()
    {
        // The four designs repeat over eight pairs: pair 5 takes designs[5 % 4], which is 2023.
        int[] designs = [1013, 2023, 3033, 5013];
        var pairs = Enumerable.Range(0, 8).Select(i => Pair(i, columns: 2, design: designs[i % 4])).ToList();
        pairs[1].To.now_hp = pairs[4].To.now_hp = 220;
        Begin();
        // Matched to the pairs by index, so there must be no more weapons than pairs. Index 6, a
        // Gatling, is the miss below, and index 7, a Torpedo, is the one shot down.
        sbyte[] weapons = [Cannon, Gatling, Missiles, Torpedo, Emitter, Rail, Gatling, Torpedo];
        var shots = weapons.Select((weapon, i) => Shot(pairs[i].From, weapon, pairs[i].To, -40)).ToList();
        shots[6].is_need_miss = true;
        shots[7].is_be_hit = true;
        // The same eight actions are played three times. The third volley gets only 0.35 seconds,
        // so the method ends with it younger than the earlier ones were at their end.
        for (var round = 0; round < 3; round++)
        {
            Play(shots);
            Driver.Run(round < 2 ? 0.5 : 0.35);
        }
    }

    /// <summary>
    /// ArcChain has to stay last, because Skills looks at the last entry to decide on a second
    /// target.
    /// </summary>
    public void Strikes() => Skills(0.62, MissileRain, LongVolley, PatchRounds, TangleShot, ShockTorpedo, FlakCurtain, ScrapShot, ArcChain);

    public void Snares() => Skills(1, StasisDome, SlowBurn, Jammer, GravityNet, MarkedTarget, Tether, ShatterWave, BreachCharge);

    /// <summary>
    /// CloseRanks has to stay first, because Skills takes it as the sign that the whole row is cast
    /// on the casters themselves.
    /// </summary>
    public void Boons() => Skills(1, CloseRanks, WarHorn, RepairDrones, RallyBeacon, Overclock, Resonance, SecondWind, RammingSpeed);

    /// <summary>Own and hostile ships in stealth, a detector, mines, and the skills that come as shots.</summary>
    public void Stealth()
    {
        // The order is relied on below by index: 0 to 2 are cast on the caster, 3 is the detector,
        // 4 and 7 get mines, 5 and 6 come as shots.
        short[] skills = [NightCloak, Ambush, SmokeWave, WatchfulEye, Minefield, IonStorm, VoidPulse, SleeperMine];
        var pairs = skills.Select((skill, i) => Pair(i, columns: 2, skill: skill)).ToList();
        pairs[3].From.eff_list = [new() { skill_id = WatchfulEye }];
        // The hostile ships of pairs 3 and 0 are both given this one list, so a change made
        // through one would show in the other.
        pairs[3].To.eff_list = pairs[0].To.eff_list = [new() { skill_id = Ambush, time = 9000 }];
        // Each mine lies 200 to the right of its pair's own ship. Pair 4 stands at 810, 1356,
        // which puts its mine at 1010, 1356.
        var mines = new[] { 4, 7 }.Select(i => Field.Mine(i == 4 ? Own : Hostile, pairs[i].From.x + 200, pairs[i].From.y)).ToList();
        mines[0].eff_list = [new() { skill_id = Minefield }];
        mines[0].atk_range = 110;
        // At 160 away this hostile mine lies outside the range of 110 just given to the own mine.
        Field.Mine(Hostile, mines[0].x + 160, mines[0].y);
        Begin();
        Play(pairs.Take(3).Select(pair => Skill(pair.From, 0, pair.From)));
        Driver.Run(1);
        Play(AsShot(pairs[5].From, pairs[5].To, IonStorm), AsShot(pairs[6].From, pairs[6].To, VoidPulse),
            AsShot(mines[1], pairs[7].From, SleeperMine));
        Driver.Run(0.4);
    }

    /// <summary>Ships that died at different times, reinforcements, and the marks of rules and dialogues.</summary>
    public void Deaths()
    {
        var pairs = Enumerable.Range(0, 4).Select(i => Pair(i * 2, columns: 2, design: 5013)).ToList();
        var others = Enumerable.Range(0, 4).Select(i => Pair((i * 2) + 1, columns: 2)).ToList();
        // The places are written as text from the ships' coordinates. others[1] is at place 3, its
        // hostile ship at 2170, 1588, so rule 6 gets "0,1950,1588".
        Field.Info.rule_list =
        [
            new() { rule_id = 6, tool = $"0,{others[1].To.x - 220},{others[1].To.y}" },
            new() { rule_id = 10, tool = $"{others[0].To.army_id}" },
        ];
        // Taken out before Begin so that the battle starts without it. The message after the
        // deaths brings it in as a reinforcement.
        Field.Info.army_list.Remove(others[3].To);
        Begin();
        // Each wait also ages the earlier wrecks. With the closing 0.2 seconds the four deaths are
        // 3.55, 1.05, 0.55 and 0.2 seconds old at the end.
        foreach (var (pair, seconds) in pairs.Zip([2.5, 0.5, 0.35, 0]))
        {
            Play(new proto_battle_action_info
            {
                action_type = BattleActionType.Fire, target_id = pair.To.id, hit_hp = -1000, is_kill = true,
            });
            Driver.Run(seconds);
        }

        Tell(new recv_battle_ref_team_info { army_list = [others[3].To] });
        Screen.selectRig(others[2].From.id)!.chooseAndTalk();
        Screen.LookAt(new(1500, 1500));
        Driver.Run(0.2);
    }

    /// <summary>
    /// A ram under way and one that has struck, a ship that gains a use of its skill, two mines in wait (the hostile one is unseen), and a
    /// copy that leaves.
    /// </summary>
    public void Charges()
    {
        var pairs = Enumerable.Range(0, 5)
            .Select(i => Pair(i + 2, columns: 2, design: 2013, skill: i < 2 ? RammingSpeed : FreshCharge)).ToList();
        var charged = Field.Ship(Own, OwnShip, pairs[2].From.x + 220, pairs[2].From.y, MissileRain);
        // Cuts the gap of this pair from 500 to 220, so its ram arrives while that of the first
        // pair still has a way to go.
        pairs[1].From.x += 280;
        foreach (var (camp, x) in new[] { (Own, 170), (Hostile, 330) })
        {
            Field.Mine(camp, pairs[3].From.x + x, pairs[3].From.y).eff_list = [new() { skill_id = SleeperMine }];
        }

        pairs[4].To.is_copy = true;
        pairs[4].To.last_delete_time = 2700;
        Begin();
        // Begin has switched this window off, and this scene needs it on.
        Driver.Get("Main/Battle/BattleWin").Active = true;
        foreach (var (from, to) in pairs.Take(2))
        {
            Play(Skill(from, 0, from), AsShot(from, to, RammingSpeed));
        }

        Driver.Run(2);
        Play(new proto_battle_action_info
        {
            action_type = BattleActionType.Skill, skill_id = FreshCharge, send_id = pairs[2].From.id, target_id = charged.id, hit_num = 4,
        });
        Driver.Run(0.6);
    }

    /// <summary>
    /// A skill that travels from sender to target as a shot; the negative hit_hp is damage. The
    /// sender may be a mine as well as a ship.
    /// </summary>
    private static proto_battle_action_info AsShot(proto_battle_army_info from, proto_battle_army_info to, short skill) =>
        new() { action_type = BattleActionType.Fire, skill_id = skill, send_id = from.id, target_id = to.id, hit_hp = -120, time = 5000 };

    /// <summary>
    /// Casts one skill per pair, all at the same moment, and runs for the given seconds. The list
    /// must not be empty, since its first and last entries choose the targets.
    /// </summary>
    private void Skills(double seconds, params short[] skills)
    {
        var pairs = skills.Select((skill, i) => Pair(i, columns: 2, skill: skill)).ToList();
        var isKind = skills[0] == CloseRanks;
        // The second target of the chain, 200 left of and 110 above the last hostile ship in
        // coordinates. It is null for other lists, and then the last pair is treated like the
        // rest.
        var chained = skills[^1] == ArcChain ? Field.Ship(Hostile, 1511, pairs[^1].To.x - 200, pairs[^1].To.y + 110) : null;
        Begin();
        Play(pairs.Select(pair =>
            Skill(pair.From, -90, isKind ? [pair.From] : pair == pairs[^1] && chained is not null ? [pair.To, chained] : [pair.To])));
        Driver.Run(seconds);
    }

    /// <summary>
    /// Fills rows from the left, each row 232 lower in y than the one before. Place 5 with two
    /// columns gives column 1 and row 2, so the own ship is at 1670, 1356 and the enemy at 2170,
    /// 1356.
    /// </summary>
    private (proto_battle_army_info From, proto_battle_army_info To) Pair(int place, int columns, int design = OwnShip, short skill = 0)
    {
        var (x, y) = (810 + (place % columns * 860), 1820 - (place / columns * 232));
        var pair = (Field.Ship(Own, design, x, y, skill), Field.Ship(Hostile, Enemy, x + 500, y));
        pair.Item1.is_auto = true;
        return pair;
    }

    private StagedBattle Stage()
    {
        Enter(WinName.Map);
        return new(Driver);
    }

    /// <summary>
    /// Call it once the opening ships are placed. Headings are set in a single pass over the ships
    /// present, so a ship that joins later is not turned here.
    /// </summary>
    private void Begin()
    {
        Field.Begin();
        Screen.LookAt(new(1500, 1500));
        Driver.Get("Main/Battle/BattleWin").Active = false;
        Screen.allRigList.ForEach(rig => rig.flight.Heading = rig.IsFriend ? 0 : 180);
        Driver.Run(0.5);
    }
}
