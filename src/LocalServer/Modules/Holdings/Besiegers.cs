using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Every few hours a league of commanders rallies against something that a player's league holds, and commanders of the player's league
/// against something that others hold, so that every member finds an attack to join: by the rules that bind players, while the player is
/// there to see it, and only where both sides have a chance.
/// </summary>
public sealed class Besiegers : Module
{
    private const int PeaceAfterEntering = 20 * Calendar.Minute, LeastPause = 3 * Calendar.Hour, MostPause = 6 * Calendar.Hour;
    private const int SecondsBetweenLooks = 5 * Calendar.Minute;

    /// <summary>
    /// They come with at most such a share of the defence that a place should have, so that one that is looked after holds: guards are many
    /// and small, and lose against an equal power in few ships.
    /// </summary>
    private const double MostOdds = 0.75;

    private Leagues Leagues => World.Module<Leagues>();

    private Dictionary<long, int> NextAttacks => World.Get<HoldingBook>().NextAttacks;

    private Dictionary<long, int> NextConquests => World.Get<HoldingBook>().NextConquests;

    public override void Start()
    {
        // Older saves do not tell since when a place is held.
        foreach (var state in World.Get<HoldingBook>().States.Values.Where(state => state.Since == 0))
        {
            state.Since = Clock.Now;
        }

        Clock.Every(SecondsBetweenLooks, Look);
    }

    public override void Enter(Player player)
    {
        if (Leagues.Of(player) is { } league)
        {
            NextAttacks[league.Id] = Math.Max(NextAttacks.GetValueOrDefault(league.Id), Clock.Now + PeaceAfterEntering);
        }
    }

    /// <summary>Lets one of the league's commanders call a rally: the nearest whose post it is, or else the nearest of all.</summary>
    /// <param name="mostPower">Commanders do not come with more than this together.</param>
    /// <returns>False if none of them can.</returns>
    internal bool Attack(League league, HoldingState state, double mostPower = double.MaxValue) => state.Areas.Any(area =>
    {
        var target = TargetOf(state, area);
        var right = state.IsGate ? LeaguePower.Stargate_Gather : LeaguePower.Manor_Gather;
        return World.Module<Rallies>().Volunteers(league, area)
            .OrderByDescending(commander => guild_post_config.GetObj(commander.Info.guild_post).Allows(right))
            .Any(commander => World.Try(() =>
            {
                Rallies.CheckPower(commander, 0, mostPower);
                World.Module<Sieges>().Send(commander, Rallies.OrderOf(commander, target.Id), target);
                World.Module<Rallies>().Against(state)!.MostPower = mostPower;
            }));
    });

    private void Look()
    {
        foreach (var league in World.Online.Select(Leagues.Of).OfType<League>().Distinct().ToList())
        {
            NextAttacks.TryAdd(league.Id, Clock.Now + PeaceAfterEntering);
            if (NextAttacks[league.Id] <= Clock.Now && PlansAgainst(league).Any(plan => Attack(plan.Rival, plan.State, plan.MostPower)))
            {
                NextAttacks[league.Id] = Clock.Now + World.Random.Next(LeastPause, MostPause);
            }

            if (NextConquests.GetValueOrDefault(league.Id) <= Clock.Now && TargetsOf(league).Any(state => Attack(league, state)))
            {
                NextConquests[league.Id] = Clock.Now + World.Random.Next(LeastPause, MostPause);
            }
        }
    }

    private IEnumerable<(League Rival, HoldingState State, double MostPower)> PlansAgainst(League league) =>
        from holding in league.Holdings
        let state = World.Module<Holdings>().Of(holding.Id)
        let mostPower = DefenceOf(league, state) * MostOdds
        from rival in Leagues.All
        where !HasPlayers(rival) && World.Module<Sieges>().ObstacleFor(rival, state) is null
        orderby World.Random.Next()
        select (rival, state, mostPower);

    /// <summary>
    /// Of all who would fight for it without the players: guards and towers, the garrison, and who comes to help. Where that is less than
    /// guards that are looked after would be, the attackers are made for those.
    /// </summary>
    private double DefenceOf(League league, HoldingState state)
    {
        var own = FieldPower.Of([.. GuardShips.LineUp(state, _ => true), .. PlanetDefences.TowersOf(state)])
            + World.Module<Garrisons>().Of(state).Sum(member => Fleets.PowerOf(member.Player, member.Fleet));
        var target = TargetOf(state, state.Areas[0]);
        return Math.Max(own, World.Module<GuardShips>().PowerDue(state))
            + World.Module<Rallies>().Volunteers(league, target.Area)
                .Where(member => World.Module<Garrisons>().CanHelp(member, target)).Take(Sieges.Helpers)
                .Sum(member => Fleets.PowerOf(member, Raiders.FleetOf(member)));
    }

    /// <summary>What a league can take, in any order. It may hold as many gates as planets.</summary>
    private IEnumerable<HoldingState> TargetsOf(League league) =>
        from state in World.Module<Holdings>().All.ToList()
        where World.Module<Sieges>().ObstacleFor(league, state) is null
        let holder = Leagues.Find(state.Holder)
        where holder is null || !HasPlayers(holder)
        where !state.IsGate || league.Holdings.Count(held => held.Sort == state.Sort) < League.MostPlanetsAt(league.Level)
        let defence = GuardShips.PowerOf(state) + (holder is null ? 0 : PowerOf(holder, Sieges.Helpers))
        where defence <= PowerOf(league, RallySize.All[0].Fleets)
        orderby World.Random.Next()
        select state;

    private MapThing TargetOf(HoldingState state, int area) => World.Module<StarSystems>().Find(area, state.Id, state.Sort)!;

    private bool HasPlayers(League league) => Leagues.MembersOf(league).Any(member => !member.IsCommander);

    /// <summary>The power of so many average fleets of a league, which has no more than one for each member.</summary>
    private double PowerOf(League league, int fleets) => Math.Min(fleets, league.Members.Count)
        * Leagues.MembersOf(league).Average(member => Fleets.PowerOf(member, Fleets.Strongest(member)));
}
