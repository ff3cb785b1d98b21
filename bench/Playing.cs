/*
 * Draws one list of 400 fights and plays it three times, changing only what the player does, then
 * compares the shares won. Draw makes both fleets from a seed, and IsWon steps a fight to its
 * outcome, calling the player's action before each step. The same seed also goes to the fight, so
 * all three runs begin alike.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Bench;

/// <summary>
/// What it is worth to play: the same battles for a player who stays away, one who only looks on, and one who commands. Fleets of
/// three and of five meet others of equal power, and of a sixth less.
/// </summary>
internal static class Playing
{
    private const int FightsEach = 100;
    private const long Player = 7;

    public static string Measure()
    {
        var fights = (from ships in new[] { 3, 5 } from advantage in new[] { 1, 1.2 } from seed in Enumerable.Range(0, FightsEach)
            select (Setup: Draw(new Random(seed), ships, advantage), Seed: seed)).ToList();
        var away = Won(_ => { });
        var looking = Won(LookOn);
        var commanding = Won(fight => FieldCommander.Command(fight, Player));
        return FormattableString.Invariant(
            $"{away - looking:0} more of 100 battles lost by looking on; ")
            + FormattableString.Invariant($"won {away:0} % staying away, {looking:0} % looking on, {commanding:0} % commanding");

        // Gives a percentage: 220 wins in 400 fights make 55. Setups are shared between the three
        // runs, which stay comparable only while playing a fight leaves its setup unchanged.
        double Won(Action<Fight> play) =>
            100.0 * fights.AsParallel().Count(fight => IsWon(fight.Setup, fight.Seed, play)) / fights.Count;
    }

    /// <summary>Ships of any sort with any skills, all of one rank.</summary>
    internal static FightSetup Draw(Random random, int ships, double advantage)
    {
        const double PowerOfRank = 400;
        int[] sorts = [.. rig_sort_config.GetList().Where(sort => !sort.IsNoRig).Select(sort => sort.Id)];
        int[] devices = [.. equip_config.GetList().Where(row => row.SkillId > 0).Select(row => row.ParentEquipId).Distinct()];
        // From 1 to 9, as the upper bound is exclusive. The order of draws decides what a seed
        // yields, so an added draw changes the battles.
        var rank = random.Next(1, 10);
        return new()
        {
            Fleets =
            [
                new(Side.Attackers, FleetOf(advantage)) { Owner = new() { user_id = Player } },
                new(Side.Defenders, FleetOf(1)) { Owner = FightFleets.Computer("") },
            ],
        };

        List<FightShip> FleetOf(double share)
        {
            var designs = Enumerable.Range(0, ships).Select(_ => rig_config.Of(random.GetItems(sorts, 1)[0], rank)!).ToList();
            var skills = designs.ConvertAll(_ => equip_config.Of(random.GetItems(devices, 1)[0], rank));
            // At rank 3, five ships get 400 * 3 * 5 = 6000, or 7200 with an advantage of 1.2. The
            // level is the first of the rank, so rank 1 gives 1.
            return FightFleets.OfPower(PowerOfRank * rank * ships * share, designs.Select((design, place) =>
                FightFleets.Unowned(design, (rig_config.EquipLevelsPerRank * (rank - 1)) + 1, skills[place], place)));
        }
    }

    private static void LookOn(Fight fight)
    {
        // This is called before each step, but the order is needed only until a round has been
        // counted.
        if (fight.Rounds == 0)
        {
            fight.Obey(new(OrderKind.Watch, Player));
        }
    }

    private static bool IsWon(FightSetup setup, int seed, Action<Fight> play)
    {
        var fight = new Fight(setup, seed);
        while (fight.Outcome is null)
        {
            play(fight);
            fight.Step();
        }

        // Any outcome but a win of the attackers, the player's side, counts as not won.
        return fight.Outcome.Winner == Side.Attackers;
    }
}
