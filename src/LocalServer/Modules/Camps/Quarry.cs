using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Whom the camps set a player on: outlaws who are a match for his fleet, and not half a galaxy away.</summary>
internal sealed class Quarry(Player player)
{
    private const int SecondsToReach = 10 * Calendar.Minute;

    /// <summary>So many commanders of about the right strength are looked at for a new outlaw.</summary>
    private const int Considered = 60;

    /// <summary>With fewer matches in the whole world the next weaker ones count, too.</summary>
    private const int FewMatches = 6;

    private readonly Fleet fleet = Fleets.Strongest(player);
    private readonly int power = Towns.MeasureOf(player);

    private World World => player.World;

    /// <summary>Whoever is easier to beat isn't worth a fight.</summary>
    private int? LeastPower => field ??= Math.Min(power / 2, MapBattles.Beatable(World.Commanders.Where(MayHunt), power)
        .Take(FewMatches).Select(MapBattles.PowerToTake).LastOrDefault());

    private List<Player> Near => [.. World.Module<Wanted>().Outlaws.Where(outlaw => IsMatch(outlaw) && IsNear(outlaw))];

    /// <summary>In any order, so that each day has others. The nearest of the rest stand in for matches that are missing.</summary>
    public Player[] Draw(int least)
    {
        var near = Near;
        var others = MapBattles.Beatable(World.Module<Wanted>().Outlaws.Where(MayHunt).Except(near), power)
            .OrderBy(outlaw => !IsMatch(outlaw)).ThenBy(outlaw => RoadTo(outlaw)?.Count ?? int.MaxValue);
        Player[] drawn = [.. near, .. others.Take(least - near.Count)];
        World.Random.Shuffle(drawn);
        return drawn;
    }

    /// <summary>
    /// Where too few matches live, commanders from elsewhere go into hiding: enough for other bounties on the next day. Nobody loses one
    /// whom he hunts already.
    /// </summary>
    public void Attract(int least)
    {
        var near = Near;
        if (near.Count >= least)
        {
            return;
        }

        foreach (var outlaw in World.Module<Commanders>().Rivals(player, power / 2).Take(Considered).Except(near)
            .Where(other => IsMatch(other) && !Exile.Holds(other) && World.Module<Cities>().IsLeftAlone(other)
                && !World.Players.Any(hunter => Wanted.IsHunting(hunter, other)))
            .OrderByDescending(other => other.Info.wanted_num).Take((2 * least) - near.Count).ToList())
        {
            World.Try(() =>
            {
                World.Module<Cities>().Resettle(outlaw, player.Info.my_area_id);
                outlaw.Give(GoodsSort.Wanted, 0, Math.Max(0, Wanted.OutlawPoints - outlaw.Info.wanted_num));
            });
        }
    }

    private bool MayHunt(Player other) => !MapBattles.AreAllies(player, other)
        && !World.Module<LeagueAgreements>().Binds(player, other, LeagueAgreements.SpareCities);

    private bool IsMatch(Player other) => MayHunt(other) && MapBattles.PowerToTake(other) is var needed
        && needed <= power && needed >= LeastPower;

    private bool IsNear(Player other)
    {
        var (here, there) = (player.Info, other.Info);
        return RoadTo(other) is { } road && World.Module<Marches>().Measure(
            player, fleet, here.my_area_id, new Vector2(here.my_x, here.my_y),
            new() { Area = there.my_area_id, X = there.my_x, Y = there.my_y, Road = road }).Seconds <= SecondsToReach;
    }

    private List<int>? RoadTo(Player other) => Roads.FindFor(player, player.Info.my_area_id, other.Info.my_area_id);
}
