/*
 * Measures the balance of the game by fighting many battles and holding the share of wins, the
 * length and the power ratios to ranges. At turns a pattern of ships into a fleet of one rank,
 * Skirmish makes two of them into a setup, Play fights it once for each seed from 0 up, and
 * PerCentWon gives the attackers' share. The seeds are fixed, so a result moves only when the
 * rules or the tables do. After such a change, the percentages written to the output show by how
 * much.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The rules and the tables together: who wins how often, and how long it takes.</summary>
public sealed class BalanceTests(ITestOutputHelper output)
{
    /// <summary>
    /// The user id of the side that gets orders; the setup and the orders must carry the same one.
    /// </summary>
    private const long Commander = 7;

    /// <summary>A ship of each type; # stands for the rank.</summary>
    private const string Mixed = "101# 201# 301# 401# 501#";

    private const string MixedWithoutSkills = "101#:0 201#:0 301#:0 401#:0 501#:0";

    /// <summary>
    /// A row gives both fleets with their ranks, the number of fights, the range for the attackers'
    /// wins in per cent and the range for the median length in seconds. The fourth, for example,
    /// sets rank 2 against rank 1 in 50 fights and wants 90 to 100 % won, in 20 to 90 seconds.
    /// </summary>
    [Theory]
    [InlineData(Mixed, 1, Mixed, 1, 400, 43, 57, 40, 90)]
    [InlineData(Mixed, 5, Mixed, 5, 400, 43, 57, 40, 90)]
    [InlineData(Mixed, 9, Mixed, 9, 400, 43, 57, 40, 90)]
    [InlineData(Mixed, 2, Mixed, 1, 50, 90, 100, 20, 90)]
    [InlineData(Mixed, 9, Mixed, 8, 50, 90, 100, 20, 90)]
    [InlineData(Mixed, 5, MixedWithoutSkills, 5, 50, 70, 100, 20, 90)]
    [InlineData("301# 101# 101#", 1, "151#", 1, 50, 100, 100, 12, 30)]
    public void Attackers_win_as_often_and_as_fast_as_they_should(
        string attackers, int rank, string defenders, int theirRank, int seeds, int least, int most, int shortest, int longest)
    {
        var outcomes = Play(Skirmish.Of(At(attackers, rank), At(defenders, theirRank)), seeds);
        Assert.InRange(PerCentWon(outcomes), least, most);
        // The median, so a few very long fights do not matter: of 400 sorted lengths it takes the
        // one at index 200.
        Assert.InRange(outcomes.Select(outcome => outcome.Seconds).Order().ElementAt(seeds / 2), shortest, longest);
        // Fights that last until the time runs out. The division is whole: 400 fights may have 4
        // of them, 50 may have none.
        Assert.InRange(outcomes.Count(outcome => outcome.Seconds >= new FightSetup().Seconds), 0, seeds / 100);
    }

    /// <summary>
    /// The first of each pair attacks and should win; the five pairs form a ring. At rank 5 the
    /// first pair reads "1015:0*5" against "5015:0*5", and 18 wins of 30 just reach the 60 %.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(9)]
    public void Each_type_beats_its_prey(int rank) =>
        Assert.All([(101, 501), (201, 101), (301, 201), (401, 301), (501, 401)], pair =>
            Assert.InRange(PerCentWon(Play(Skirmish.Of($"{pair.Item1}{rank}:0*5", $"{pair.Item2}{rank}:0*5"), seeds: 30)), 60, 100));

    [Fact]
    public void A_field_too_small_for_all_favours_no_side()
    {
        // Ten times the five mixed ships makes 50 a side. The setup's usual MostUnits is put back,
        // so that not all can be on the field at once; equal armies should then still win about
        // equally often.
        var army = string.Join(' ', Enumerable.Repeat(At(Mixed, 5), 10));
        Assert.InRange(PerCentWon(Play(Skirmish.Of(army, army) with { MostUnits = new FightSetup().MostUnits }, seeds: 100)), 35, 65);
    }

    /// <summary>Of mixed fleets of equal power, the one with more ships of some design wins no more often than the other.</summary>
    [Fact]
    public void A_ship_is_worth_its_power_whatever_its_design_and_skill()
    {
        const int Fights = 2000, Power = 2000;
        int[] sorts = [.. rig_sort_config.GetList().Where(sort => sort.IsAllowMake).Select(sort => sort.Id)];
        // The fights run side by side, but each has its own Random made from its seed, so the
        // order in which they finish changes nothing.
        var fights = Enumerable.Range(0, Fights).AsParallel().Select(seed =>
        {
            var random = new Random(seed);
            var rank = random.Next(1, 10);
            int[][] sides = [random.GetItems(sorts, Fleet.Size), random.GetItems(sorts, Fleet.Size)];
            // Both fleets are brought to the same power, 6000 at rank 3 for example, so only the
            // mixture differs. The "1011" merely fills the other side of the skirmish; Fleets[0]
            // alone is used. Adding the number to Side.Attackers makes the second fleet the
            // defenders.
            var fleets = sides.Select((side, number) => new FightFleet(Side.Attackers + number, FightFleets.OfPower(
                Power * rank, Skirmish.Of(string.Join(' ', side.Select(sort => $"{sort}{rank}")), "1011").Fleets[0].Ships)));
            var fight = new Fight(new FightSetup { Fleets = [.. fleets] }, seed);
            fight.Run([]);
            return (sides, fight.Outcome!.Winner);
        }).ToList();
        Assert.All(sorts, sort =>
        {
            // Three ships of a design against one is a lead of 2 for the attackers. Fights with
            // equal numbers say nothing about the design and are left out.
            var uneven = fights.Select(fight => (Lead: fight.sides[0].Count(sort.Equals) - fight.sides[1].Count(sort.Equals), fight.Winner))
                .Where(fight => fight.Lead != 0).ToList();
            // A fight without a winner counts against the side that leads.
            var won = 100 * uneven.Count(fight => fight.Winner == (fight.Lead > 0 ? Side.Attackers : Side.Defenders)) / uneven.Count;
            output.WriteLine($"{sort}: {won} %");
            Assert.InRange(won, 35, 65);
        });
    }

    /// <summary>The last design of a type costs eighty times as many blueprints as the first.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(9)]
    public void A_dearer_design_is_clearly_better(int rank)
    {
        // Takes the design at the rank under test, whatever rank the given row has, with equipment
        // levels that grow with the rank.
        int PowerOf(rig_config design) =>
            ShipStats.Of(rig_config.Of(design.RigSortId, rank)!, rig_config.EquipLevelsPerRank * rank).Power;

        var designs = rig_config.GetList().Where(design => design.MakeMatNum1 > 0).ToLookup(design => design.RigTypeId);
        // Each type must have at least one design with a price, or it would drop out of the checks
        // below unnoticed.
        Assert.Equal(Ship.Types, designs.Count);
        Assert.All(designs, type =>
        {
            // From one price to the next the power must rise by 4 to 12 %: after 1000 come 1040 to
            // 1120. The dearest must then also beat the cheapest in at least 27 of 30 fights.
            var byPrice = type.OrderBy(design => design.MakeMatNum1).ToList();
            Assert.All(
                byPrice.Zip(byPrice.Skip(1)), pair => Assert.InRange((double)PowerOf(pair.Second) / PowerOf(pair.First), 1.04, 1.12));
            var best = Skirmish.Of($"{byPrice[^1].RigSortId}{rank}:0*5", $"{byPrice[0].RigSortId}{rank}:0*5");
            Assert.InRange(PerCentWon(Play(best, seeds: 30)), 90, 100);
        });
    }

    [Fact]
    public void Twenty_levels_of_a_captain_are_worth_half_a_step_of_equipment()
    {
        // Builds the same ship and captain each time, so the level alone makes the difference. The
        // ship is added first because the captain refers to its Id.
        int PowerAt(int level)
        {
            var hangar = new Hangar();
            var ship = hangar.Add(new Ship { RigId = rig_config.Of(101, 3)!.Id });
            hangar.Add(new Captain { HeroId = 1, Growth = 4, Command = 14, Control = 14, Insight = 14, Level = level, ShipId = ship.Id });
            return ShipStats.Of(hangar, ship, new()).Power;
        }

        Assert.InRange((double)PowerAt(20) / PowerAt(1), 1.08, 1.16);
    }

    [Fact]
    public void The_first_hit_does_not_keep_the_player_waiting()
    {
        var fight = new Fight(Skirmish.Of(At(Mixed, 1), At(Mixed, 1)), seed: 1);
        fight.Run([], rounds: 8 * Fight.RoundsPerSecond);
        Assert.Contains(fight.Fleets.SelectMany(fleet => fleet.Ships), ship => ship.Taken > 0);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(9)]
    public void A_player_who_commands_beats_the_same_fleet_on_auto(int rank)
    {
        // The fleets are equal, so the margin above one half comes from the orders, which are
        // given before each step.
        var setup = Skirmish.Of(At(Mixed, rank), At(Mixed, rank), new() { user_id = Commander });
        Assert.InRange(PerCentWon(Play(setup, seeds: 100, fight => FieldCommander.Command(fight, Commander))), 70, 100);
    }

    [Theory]
    [InlineData("101# 201# 301#")]
    [InlineData(Mixed)]
    public void Neither_looking_on_nor_a_single_order_costs_a_battle(string ships)
    {
        const int Seeds = 100, Few = 7;
        var setup = Skirmish.Of(At(ships, 5), At(ships, 5), new() { user_id = Commander });
        var away = PerCentWon(Play(setup, Seeds));
        // The same seeds must give exactly the same share: watching may not disturb the course of
        // a fight.
        Assert.Equal(away, PerCentWon(Play(setup, Seeds, LookOn)));
        Assert.InRange(PerCentWon(Play(setup, Seeds, AttackOnce)), away - Few, 100);

        static void LookOn(Fight fight)
        {
            // Play calls this before each step, but the order to watch is given only once, before
            // the first.
            if (fight.Rounds == 0)
            {
                fight.Obey(new(OrderKind.Watch, Commander));
            }
        }

        static void AttackOnce(Fight fight)
        {
            LookOn(fight);
            if (fight.Rounds == Fight.RoundsToBuild)
            {
                // Units are told apart by user id alone. With one commander on the other side, the
                // first hero unit that is not his own is an enemy.
                var units = fight.Snapshot().army_list.FindAll(unit => unit.is_hero);
                int[] own = [.. units.Where(unit => unit.user_id == Commander).Select(unit => unit.id)];
                fight.Obey(new(OrderKind.Target, Commander) { Units = own, TargetId = units.First(unit => !own.Contains(unit.id)).id });
            }
        }
    }

    /// <summary>
    /// At("101# 201#", 5) gives "1015 2015".
    /// </summary>
    private static string At(string ships, int rank) => ships.Replace("#", $"{rank}");

    /// <summary>
    /// Whole division drops the rest: 2 wins of 3 are 66. There must be at least one outcome.
    /// </summary>
    private static int PerCentWon(List<Outcome> outcomes) =>
        100 * outcomes.Count(outcome => outcome.Winner == Side.Attackers) / outcomes.Count;

    /// <summary>
    /// Fights to the end without a limit of its own, so the setup's time must bring an outcome. The
    /// command sees the fight before each step, the first time at round 0.
    /// </summary>
    private List<Outcome> Play(FightSetup setup, int seeds, Action<Fight>? command = null)
    {
        var outcomes = Enumerable.Range(0, seeds).Select(seed =>
        {
            var fight = new Fight(setup, seed);
            while (fight.Outcome is null)
            {
                command?.Invoke(fight);
                fight.Step();
            }

            return fight.Outcome;
        }).ToList();
        output.WriteLine($"{PerCentWon(outcomes)} % won, in {outcomes.Average(outcome => outcome.Seconds):0} s");
        return outcomes;
    }
}
