using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Officers appoint and recall the lords of planets and stargates; the head may give up a planet that has none.</summary>
public sealed class Lords : Module
{
    /// <summary>How long a new lord has to stay, and a recalled one has to rest.</summary>
    private const int SecondsBetweenChanges = 10 * Calendar.Minute;

    private Holdings Holdings => World.Module<Holdings>();

    private Leagues Leagues => World.Module<Leagues>();

    public override void Start() => Clock.Every(SecondsBetweenChanges, FillSeats);

    /// <summary>Players of older saves may be called lord of something that their league does not hold.</summary>
    public override void Enter(Player player)
    {
        bool IsLordOf(short sort) => Leagues.Of(player)?.Holdings.Exists(held => held.Sort == sort && held.Lord == player.Id) is true;
        player.Info.map_area_id = IsLordOf(MapItemSort.Planet) ? player.Info.map_area_id : 0;
        player.Info.planet_line_id = IsLordOf(MapItemSort.StarGate) ? player.Info.planet_line_id : 0;
    }

    public override void OnLeave(Player player, League league) =>
        league.Holdings.ForEach(holding => World.Module<PlanetArmy>().BeginRepairs(Holdings.Of(holding.Id)));

    public recv_get_planet_member_list Handle(Player player, send_get_planet_member_list request) =>
        new() { member_list = MembersFor(player) };

    public recv_get_stargate_member_list Handle(Player player, send_get_stargate_member_list request) =>
        new() { member_list = MembersFor(player) };

    public void Handle(Player player, send_set_planet_chief request) =>
        Change(Holdings.RequireOwn(player, request.planet_id, MapItemSort.Planet, LeaguePower.Manor_App), request.tuser_id);

    public void Handle(Player player, send_set_stargate_chief request) =>
        Change(Holdings.RequireOwn(player, request.planet_id, MapItemSort.StarGate, LeaguePower.Stargate_App), request.tuser_id);

    public recv_give_up_planet Handle(Player player, send_give_up_planet request)
    {
        var (planet, league) = (Holdings.RequireOwn(player, request.planet_id, MapItemSort.Planet), Leagues.Require(player));
        if (league.Head.Id != player.Id)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        if (Holdings.LordOf(planet) is not null)
        {
            throw new Refusal(Say.PlanetHasLord);
        }

        if (World.Module<Sieges>().IsAttacked(planet))
        {
            throw new Refusal(Say.PlanetUnderAttack);
        }

        // The league takes along all that it has stored there, also if its treasury is full.
        World.Module<Garrisons>().SendHome(planet, _ => true);
        league.Money += planet.Money;
        Leagues.Hold(null, new(planet.Sort, planet.Id));
        World.Module<LeagueLog>().Note(league, Say.RecordGaveUpPlanet, planet.NameKey);
        return new();
    }

    /// <summary>Whether a member can become a lord: nobody is lord of two things.</summary>
    internal static bool IsFree(Player member) => member.Info is { map_area_id: 0, planet_line_id: 0 };

    /// <summary>Guard ships that a player has left damaged mend by themselves once he is gone.</summary>
    /// <param name="lord">0 for none.</param>
    internal void Seat(HoldingState state, long lord)
    {
        Leagues.Hold(Leagues.Find(state.Holder), new(state.Sort, state.Id, lord));
        World.Module<PlanetArmy>().BeginRepairs(state);
    }

    /// <summary>A commander who heads a league leaves nothing without a lord while another commander is free.</summary>
    private void FillSeats()
    {
        foreach (var league in Leagues.All.Where(league => World.Find(league.Head.Id)!.IsCommander))
        {
            foreach (var holding in league.Holdings.FindAll(holding => holding.Lord == 0))
            {
                if (Leagues.MembersOf(league).FirstOrDefault(member => member.IsCommander && IsFree(member)) is { } lord)
                {
                    Seat(Holdings.Of(holding.Id), lord.Id);
                }
            }
        }
    }

    private int NextChangeOf(long player) =>
        World.Get<HoldingBook>().LordChanges.TryGetValue(player, out var last) ? last + SecondsBetweenChanges : 0;

    /// <summary>Players first, then by this week's honour.</summary>
    private List<proto_guild_member_info> MembersFor(Player player) =>
    [
        .. Leagues.Require(player).Members.Select(member =>
        {
            var (record, next) = (LeagueRecords.Of(member, World), NextChangeOf(member.Id));
            var isFree = IsFree(World.Find(member.Id)!);
            record.set_planet_cool_time = isFree ? next : 0;
            record.recall_time = isFree ? 0 : next;
            return record;
        }).OrderBy(record => World.Find(record.user_id)!.IsCommander).ThenByDescending(record => record.week_honor),
    ];

    /// <param name="next">0 recalls the lord.</param>
    private void Change(HoldingState state, long next)
    {
        var (league, lord) = (Leagues.Find(state.Holder)!, Holdings.LordOf(state));
        var member = next == 0 ? lord : lord is null && league.Find(next) is not null ? World.Find(next) : null;
        if (member is null || (next != 0 && !IsFree(member)))
        {
            throw new Refusal(Say.MemberCannotServe);
        }

        World.Get<HoldingBook>().LordChanges[member.Id] = NextChangeOf(member.Id) <= Clock.Now
            ? Clock.Now
            : throw new Refusal(Say.LordChangedLately);
        Seat(state, next);
    }
}
