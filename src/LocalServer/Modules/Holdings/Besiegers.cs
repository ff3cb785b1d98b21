using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Every few hours a league of commanders rallies against something that a player's league holds: by the rules that bind players, while
/// the player is there to see it, and only where the defence has a chance.
/// </summary>
public sealed class Besiegers : Module
{
    private const int PeaceAfterEntering = 20 * Calendar.Minute, LeastPause = 3 * Calendar.Hour, MostPause = 6 * Calendar.Hour;
    private const int SecondsBetweenLooks = 5 * Calendar.Minute;

    private Leagues Leagues => World.Module<Leagues>();

    private Dictionary<long, int> NextAttacks => World.Get<HoldingBook>().NextAttacks;

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    public override void Enter(Player player)
    {
        if (Leagues.Of(player) is { } league)
        {
            NextAttacks[league.Id] = Math.Max(NextAttacks.GetValueOrDefault(league.Id), Clock.Now + PeaceAfterEntering);
        }
    }

    /// <summary>Lets the league's nearest commander call a rally.</summary>
    /// <returns>False if none of them can.</returns>
    public bool Attack(League league, HoldingState state) => state.Areas.Any(area =>
    {
        var target = World.Module<StarSystems>().Find(area, state.Id, state.Sort)!;
        return World.Module<Rallies>().LetNearestCommander(
            league, area, commander => World.Module<Sieges>().Send(commander, Rallies.OrderOf(commander, target.id), target));
    });

    private void Look()
    {
        foreach (var league in World.Online.Select(Leagues.Of).OfType<League>().Distinct().ToList())
        {
            NextAttacks.TryAdd(league.Id, Clock.Now + PeaceAfterEntering);
            if (NextAttacks[league.Id] <= Clock.Now && PlansAgainst(league).Any(plan => Attack(plan.Rival, plan.State)))
            {
                NextAttacks[league.Id] = Clock.Now + World.Random.Next(LeastPause, MostPause);
            }
        }
    }

    private IEnumerable<(League Rival, HoldingState State)> PlansAgainst(League league) =>
        from holding in league.Holdings
        let state = World.Module<Holdings>().Of(holding.Id)
        from rival in Leagues.All
        where Leagues.MembersOf(rival).All(member => member.IsCommander) && World.Module<Sieges>().ObstacleFor(rival, state) is null
        let defence = GuardShips.PowerOf(state) + PowerOf(league, 1 + Sieges.Helpers)
        where PowerOf(rival, RallySize.All[0].Fleets) <= defence * Raiders.MostOdds
        orderby World.Random.Next()
        select (rival, state);

    /// <summary>Of so many usual fleets of a league, as far as it has members.</summary>
    private double PowerOf(League league, int fleets) => Math.Min(fleets, league.Members.Count)
        * Leagues.MembersOf(league).Average(member => Fleets.PowerOf(member, Fleets.Strongest(member)));
}
