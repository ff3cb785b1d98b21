/*
 * Tests the rules of Fight directly, without server, clock or screen. Skirmish.Of turns two lines
 * of text into a setup, Obey takes orders and tells whether they were accepted, and Run or Step
 * plays rounds until Outcome is set. The broadest test plays 200 fights made from random numbers:
 * Check lets RoundChecker follow them as a screen would, then runs them again from their saved
 * setup and orders and expects the same bytes. The others use small fixed fleets, one rule at a
 * time.
 */
using System.Numerics;
using System.Text.Json;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class FightTests
{
    private const long Commander = 7, Helper = 8;

    /// <summary>In units: five carriers with two wings each.</summary>
    private const int LargestFleet = 45;

    /// <summary>
    /// System.Text.Json leaves out public fields by default, those of tuples included, and a setup
    /// saved that way would not come back whole.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    /// <summary>
    /// Several rows can belong to the same piece, so it is listed once, by its parent id.
    /// </summary>
    private static readonly int[] Devices =
        [.. equip_config.GetList().Where(row => row.SkillId > 0).Select(row => row.ParentEquipId).Distinct()];

    private static readonly int[] Sorts = [.. rig_sort_config.GetList().Where(sort => !sort.IsNoRig).Select(sort => sort.Id)];

    [Fact]
    public void Any_fight_with_any_orders_can_be_played_by_a_screen_and_is_the_same_when_run_again()
    {
        // Shared by all seeds: no single fight shows everything, but together they must.
        HashSet<string> seen = [];
        for (var seed = 0; seed < 200; seed++)
        {
            try
            {
                Check(seed, seen);
            }
            catch (Exception error)
            {
                // Setup and orders both come from the seed, so its number in the message is enough
                // to repeat the failing fight.
                Assert.Fail($"Seed {seed}: {error}");
            }
        }

        int[] effects = [BattleSkill.Haste, 6, 10, 13, 19, 24, 25, 26, 27, 2223, 2224, 2225];
        // The two skills taken out here are not demanded of the fights; any other skill found on a
        // device has to turn up at least once.
        var skills = Devices.Select(piece => equip_config.Of(piece, 1)!.SkillId).Except([BattleSkill.Minefield, BattleSkill.WatchfulEye]);
        string[] all =
        [
            "hit", "wide", "shot down", "glancing", "fighters out", "fighters in",
            .. new[] { 0, 1, 2, 3, 98, 99 }.Select(type => $"weapon {type}"),
            .. skills.Select(skill => $"skill {skill}"), .. effects.Select(effect => $"effect {effect}"),
        ];
        // Names what never happened in any fight. Things seen beyond the list do no harm.
        Assert.Empty(all.Except(seen));
    }

    /// <summary>
    /// The Commander has unit 1 and the enemy is unit 2. The refusals go through an enemy's ship,
    /// an order from nobody, one from a stranger and an own ship as target.
    /// </summary>
    [Fact]
    public void Orders_reach_only_the_own_living_ships_and_a_skill_is_paid_once()
    {
        var setup = Skirmish.Of("2011", "1511", new() { user_id = Commander }) with { Kind = ServerBattleType.Server_NewGuide };
        var fight = new Fight(setup, seed: 1);
        fight.Obey(new(OrderKind.Watch, Commander));
        // At the very start the skill is not ready; after the 14 rounds below the same order is
        // accepted.
        Assert.False(fight.Obey(new(OrderKind.Skill, Commander) { Units = [1] }));
        fight.Run([], rounds: 14);
        Assert.False(fight.Obey(new(OrderKind.Move, Commander) { Units = [2] }));
        Assert.False(fight.Obey(new(OrderKind.Move, 0) { Units = [1] }));
        Assert.False(fight.Obey(new(OrderKind.Move, Helper) { Units = [1] }));
        Assert.False(fight.Obey(new(OrderKind.Target, Commander) { Units = [1], TargetId = 1 }));
        Assert.Equal(3, fight.SkillUsesOf(1));
        Assert.True(fight.Obey(new(OrderKind.Skill, Commander) { Units = [1] }));
        // Refused right after the first cast, and a refused order must not cost a use: the count
        // goes from 3 to 2, not to 1.
        Assert.False(fight.Obey(new(OrderKind.Skill, Commander) { Units = [1] }));
        Assert.Equal(2, fight.SkillUsesOf(1));

        // Nobody's own ships come to help the other side.
        var traitor = setup.Fleets[1] with { Owner = setup.Fleets[0].Owner };
        Assert.False(fight.Obey(new(OrderKind.Join, Commander) { Fleet = traitor }));
    }

    /// <summary>
    /// Tried for every kind of battle. Watching is the sole order given, and three ships against
    /// one must still win by themselves.
    /// </summary>
    [Fact]
    public void Ships_fight_alone_for_a_player_who_only_looks_on()
    {
        Assert.All(Enum.GetValues<ServerBattleType>(), kind =>
        {
            var fight = new Fight(Skirmish.Of("2011*3", "1511", new() { user_id = Commander }) with { Kind = kind }, seed: 1);
            fight.Obey(new(OrderKind.Watch, Commander));
            fight.Run([]);
            Assert.Equal(Side.Attackers, fight.Outcome!.Winner);
        });
    }

    /// <summary>
    /// The two ships cannot finish each other within 10 seconds, so the clock decides. Null stands
    /// for a draw.
    /// </summary>
    [Theory]
    [InlineData(ServerBattleType.Server_MapArmy, Side.Defenders)]
    [InlineData(ServerBattleType.Server_Arena, null)]
    public void When_time_is_up_the_defender_has_won_except_in_the_arena(ServerBattleType kind, Side? winner)
    {
        var fight = new Fight(Skirmish.Of("5019", "5919") with { Kind = kind, Seconds = 10 }, seed: 1);
        fight.Run([]);
        Assert.Equal((winner, 10), (fight.Outcome!.Winner, fight.Outcome.Seconds));
    }

    [Fact]
    public void When_nobody_can_do_harm_any_more_the_sturdier_side_has_won_at_once()
    {
        var setup = Skirmish.Of("4011:0*2", "4011:0");
        // Takes away the wings as well; together with the device 0 in the setup, nothing is left
        // that could do harm.
        FightFleet Disarmed(FightFleet fleet) =>
            fleet with { Ships = [.. fleet.Ships.Select(ship => ship with { Stats = ship.Stats with { Wings = [] } })] };
        var fight = new Fight(setup with { Fleets = [.. setup.Fleets.Select(Disarmed)] }, seed: 1);
        fight.Run([]);
        // Two equal ships are sturdier than one, and the decision falls at second 0 rather than
        // when time runs out.
        Assert.Equal((Side.Attackers, 0), (fight.Outcome!.Winner, fight.Outcome.Seconds));
    }

    [Fact]
    public void Who_was_sent_to_an_empty_place_fights_on_after_a_while()
    {
        var fight = new Fight(Skirmish.Of("1015*3", "1000", new() { user_id = Commander }), seed: 1);
        fight.Run([], rounds: Fight.RoundsToBuild);
        // The goal lies away from the enemy, so the ships get there without anybody to fight.
        Assert.True(fight.Obey(new(OrderKind.Move, Commander) { Units = [1, 2, 3], X = 300, Y = 300 }));
        fight.Run([], rounds: 15 * Fight.RoundsPerSecond);
        // The radius of 200 leaves room for three ships that cannot all stand on one point.
        Assert.All(fight.Snapshot().army_list.Where(unit => unit.user_id == Commander),
            ship => Assert.InRange(Vector2.Distance(new(ship.x, ship.y), new(300)), 0, 200));
        // No further order is given: the ships must leave the empty place by themselves, or the
        // fight would not be won.
        fight.Run([]);
        Assert.Equal(Side.Attackers, fight.Outcome!.Winner);
    }

    [Theory]
    [InlineData("1000")]
    [InlineData("2511*60")]
    public void The_fleets_of_an_army_begin_apart_and_off_the_edge_of_the_field(string enemies)
    {
        const int Edge = 70, Apart = 100;
        var all = new Fight(Skirmish.Of("2011*45", enemies), seed: 1).Snapshot().army_list;
        var army = all.FindAll(unit => unit.camps == (long)Side.Attackers);
        // Ships that follow one another in the list form a fleet. The sum is divided by the full
        // size, so the 45 ships must be a multiple of Fleet.Size, or the last middle would be
        // wrong.
        var middles = army.Chunk(Fleet.Size)
            .Select(ships => ships.Aggregate(Vector2.Zero, (sum, ship) => sum + new Vector2(ship.x, ship.y)) / Fleet.Size).ToList();
        Assert.All(army, ship => Assert.InRange(ship.x, Edge, Fight.FieldSize / 2));
        // Each middle finds itself at distance 0, so exactly one match means that no other fleet
        // is nearer than 100.
        Assert.All(middles, middle => Assert.Single(middles, other => Vector2.Distance(middle, other) < Apart));
    }

    [Fact]
    public void Who_comes_along_has_a_share_of_what_strong_friends_win()
    {
        const int Metal = 1000;
        var setup = Skirmish.Of("1011", "1511*2", new() { user_id = Helper });
        var strong = Skirmish.Of("3019*5", "", new() { user_id = Commander }).Fleets[0];
        var enemy = setup.Fleets[1];
        List<Drop> drops = [new(GoodsSort.Metal, 0, Metal), new(GoodsSort.Item, 1, 1)];
        // Both enemies hold the same drops, so there are 2000 metal and two items to be won.
        enemy = enemy with { Ships = [.. enemy.Ships.Select(ship => ship with { Drops = drops })] };
        // The order counts: the weak fleet is read as number 0 and the strong one as number 1
        // below.
        var fight = new Fight(setup with { Fleets = [setup.Fleets[0], strong, enemy] }, seed: 1);
        fight.Run([]);
        var (weak, mighty) = (fight.Fleets[0], fight.Fleets[1]);
        int MetalOf(FleetOutcome fleet) => fleet.Loot.Where(drop => drop.Sort == GoodsSort.Metal).Sum(drop => drop.Num);
        // However little it did, the weak fleet gets at least a quarter, here 500 of 2000, but not
        // more than the strong one.
        Assert.InRange(MetalOf(weak), 2 * Metal / 4, MetalOf(mighty));
        Assert.Equal(2 * Metal, MetalOf(weak) + MetalOf(mighty));
        // Items cannot be divided like metal, so the check is that both are handed out and neither
        // is doubled.
        Assert.Equal(2, fight.Fleets.Sum(fleet => fleet.Loot.Count(drop => drop.Sort == GoodsSort.Item)));
        Assert.InRange(weak.Exp, 1, mighty.Exp);
    }

    /// <summary>
    /// Plays one fight round by round with screens following it, compares the outcome with what
    /// they show, and then repeats the fight. The draws from random happen in a fixed order, so an
    /// added draw changes the fights of all seeds.
    /// </summary>
    private static void Check(int seed, HashSet<string> seen)
    {
        var random = new Random(seed);
        var fight = new Fight(AnySetup(random), seed);
        var (screen, bytes) = (new RoundChecker(fight.Snapshot(), seen), new List<byte[]>());
        List<RoundChecker> screens = [screen];
        while (fight.Outcome is null)
        {
            if (random.Next(4) == 0)
            {
                // Targets come from the units on the screen. Whether the order is accepted does
                // not matter here; the fight has to cope either way.
                fight.Obey(AnyOrder(random, [.. screen.Units.Keys]));
            }

            // On average one round in 40 brings a late screen, which starts from a snapshot.
            // Before the first round it would be no different from the first screen.
            if (fight.Rounds > 0 && random.Next(40) == 0)
            {
                screens.Add(new(fight.Snapshot(), seen, isLate: true));
                Assert.All(fight.Courses().action_list, course => Assert.Contains(course.send_id, screens[^1].Units.Keys));
            }

            var round = fight.Step();
            bytes.Add(BytesOf(round));
            // The late screens play on as well, so an error in a snapshot shows up in any later
            // round.
            screens.ForEach(each => each.Play(round));
            Assert.InRange(round.Actions.action_list.Count(action => action.action_type == BattleActionType.Fire), 0, Fight.MostShots);

            // A side that has nobody left on a full field may still bring one fleet.
            Assert.InRange(screen.Units.Count, 0, fight.Setup.MostUnits + LargestFleet);
        }

        Assert.InRange(fight.Outcome.Seconds, 0, fight.Setup.Seconds);
        var ships = fight.Outcome.Fleets.SelectMany(fleet => fleet.Ships).Where(ship => ship.UnitId > 0).ToList();
        // A lost ship has a hull of 0 in the outcome and must be gone from the screens, where a
        // missing unit counts as 0 too.
        Assert.All(screens, each =>
            Assert.All(ships, ship => Assert.Equal(ship.Hull, each.Units.GetValueOrDefault(ship.UnitId)?.Hull ?? 0)));
        // The checker works out the flights itself from the rounds, and may be off by no more than
        // 2 at the end.
        Assert.All(fight.Snapshot().army_list, unit =>
            Assert.InRange(Vector2.Distance(screen.Units[unit.id].Flight.Position, new(unit.x, unit.y)), 0, 2));
        // Plunder is counted by user on the screen but by fleet in the outcome, so the fleets of
        // one user are added up first.
        Assert.All(fight.Outcome.Fleets.GroupBy(fleet => fleet.UserId), own =>
            Assert.Equal(screen.Plunder.GetValueOrDefault(own.Key).Metal, own.Sum(fleet => fleet.Plunder.Metal), tolerance: 1));
        Assert.InRange(screen.Plunder.Values.Sum(taken => taken.Metal), 0, fight.Setup.Plunder.Metal + 1);

        // With a main ship all others fall, and what they hold is not counted; nobody who robs a city has one.
        Assert.All(fight.Outcome.Fleets.Where(_ => !fight.Setup.Fleets[0].Ships[0].IsMain), fleet =>
            Assert.InRange(fleet.Plunder.GameMoney + fleet.Plunder.Particle + fleet.Plunder.Metal, 0, fleet.Cargo + 1));
        var kills = ships.SelectMany(ship => ship.Kills).ToList();
        // What the shot ships were worth, in goods and experience, must have been handed out in
        // full, with nothing lost or doubled by the sharing.
        Assert.Equal(kills.Sum(kill => kill.Drops.Sum(drop => drop.Num) + kill.Stats.Exp),
            fight.Outcome.Fleets.Sum(fleet => fleet.Loot.Sum(drop => drop.Num) + fleet.Exp));

        // As after a restart at some round: from what is saved, and in two runs.
        var (again, orders, stop) = (new Fight(Saved(fight.Setup), seed), Saved(fight.Orders), random.Next(fight.Rounds));
        var replayed = new List<byte[]>();
        again.Run(orders, stop, round => replayed.Add(BytesOf(round)));
        // Orders up to the stop belong to the first run. With a stop at 30, one of round 30 is
        // left out here and one of round 31 is kept; given twice or not at all, it could change
        // the bytes.
        again.Run(orders.Where(order => order.Round > stop), played: round => replayed.Add(BytesOf(round)));
        Assert.Equal(bytes, replayed, (one, other) => one.AsSpan().SequenceEqual(other));
    }

    /// <summary>
    /// There and back through JSON, so whatever the saving loses shows up as a different fight.
    /// </summary>
    private static T Saved<T>(T value) => JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(value, Json), Json)!;

    /// <summary>
    /// A round without arrivals is written with an empty list, so each round gives the same two
    /// frames and can be compared one to one.
    /// </summary>
    private static byte[] BytesOf(Round round) =>
    [
        .. Frames.Write(recv_battle_ref_team_info.Id, new recv_battle_ref_team_info { army_list = round.Arrivals?.army_list ?? [] }),
        .. Frames.Write(recv_battle_action.Id, round.Actions),
    ];

    /// <summary>
    /// One to most ships, as the upper bound of Next is exclusive. Each is written as its id and a
    /// device, in the form of "3015:114".
    /// </summary>
    private static string AnyShips(Random random, int rank, int most) => string.Join(' ', Enumerable.Range(0, random.Next(1, most + 1))
        .Select(_ => $"{rig_config.Of(Sorts[random.Next(Sorts.Length)], rank)!.Id}:{Devices[random.Next(Devices.Length)]}"));

    /// <summary>
    /// Ranks go from 1 to 9. One fight in 25 may have up to 60 ships a side, to fill the field; the
    /// others have at most 7. Two in five give the defenders something extra.
    /// </summary>
    private static FightSetup AnySetup(Random random)
    {
        var (rank, most) = (random.Next(1, 10), random.Next(25) == 0 ? 60 : 7);
        var extra = random.Next(5) switch { 0 => "1000 t61 t63 t64 t66", 1 => $"@20 {AnyShips(random, rank, 4)}", _ => "" };
        var setup = Skirmish.Of(AnyShips(random, rank, most), $"{AnyShips(random, rank, most)} {extra}", new() { user_id = Commander });
        var leader = setup.Fleets[0];
        // One leader in five becomes a main ship, and the rest of the fleet stays as drawn.
        // MostUnits is the limit that Check holds the screen to.
        return setup with
        {
            MostUnits = 160, Angle = random.Next(360),
            Fleets = [leader with { Ships = [leader.Ships[0] with { IsMain = random.Next(5) == 0 }, .. leader.Ships.Skip(1)] },
                .. setup.Fleets.Skip(1)],
        };
    }

    /// <summary>
    /// Draws orders that may well be senseless: unit numbers from 1 to 11 that can be repeated,
    /// foreign or missing, and goals up to 500 outside zero.
    /// </summary>
    private static FightOrder AnyOrder(Random random, int[] ids)
    {
        var kind = (OrderKind)random.Next((int)OrderKind.ShopSkill + 1);
        // Four out of five draws of Join or ShopSkill become a Skill order, which keeps those two
        // rare and casts frequent.
        return new(kind is OrderKind.Join or OrderKind.ShopSkill && random.Next(5) > 0 ? OrderKind.Skill : kind, Commander)
        {
            Units = [.. Enumerable.Range(0, random.Next(1, 3)).Select(_ => random.Next(1, 12))],
            X = random.Next(-500, 3500), Y = random.Next(-500, 3500), TargetId = ids.Length > 0 ? ids[random.Next(ids.Length)] : 0,
            Fleet = kind == OrderKind.Join ? Skirmish.Of(AnyShips(random, 2, 3), "", new() { user_id = Helper }).Fleets[0] : null,
            Bought = ShopSkill.Of(random.GetItems(fb_invade_skill_config.GetList().ToArray(), 1)[0]),
        };
    }
}
