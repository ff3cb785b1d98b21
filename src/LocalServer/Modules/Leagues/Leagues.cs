using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Who is in which league, in what post, and what leagues hold and have agreed. Whatever changes here reaches the players' records, their
/// clients and the map.
/// </summary>
public sealed class Leagues : Module
{
    internal IReadOnlyList<League> All => Book.Leagues;

    /// <summary>Offers, and agreements in force.</summary>
    internal List<Agreement> Agreements
    {
        get
        {
            Book.Agreements.RemoveAll(agreement => agreement.Ends > 0 && agreement.Ends <= Clock.Now);
            return Book.Agreements;
        }
    }

    private LeagueBook Book => World.Get<LeagueBook>();

    internal League? Find(long id) => Book.Leagues.Find(league => league.Id == id);

    internal League? Of(Player player) => Find(player.Info.short_guild_info.guild_id);

    internal IEnumerable<Player> MembersOf(League league) => league.Members.Select(member => World.Find(member.Id)!);

    /// <summary>The player's league, or a refusal when there is none or the post lacks the right.</summary>
    /// <param name="permission">As <see cref="guild_post_config.Allows"/> numbers them; none for what every member may do.</param>
    internal League Require(Player player, int? permission = null) =>
        Of(player) is not { } league ? throw new Refusal(Say.InNoLeague)
        : permission is { } right && !guild_post_config.GetObj(league.Find(player.Id)!.Post).Allows(right)
        ? throw new Refusal(Say.PostHasNoRight)
        : league;

    /// <param name="league">With its name, code name and emblem.</param>
    internal League Found(Player head, League league)
    {
        if (Of(head) is not null)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        if (Book.Leagues.Exists(other => other.Name.Equals(league.Name, StringComparison.OrdinalIgnoreCase)))
        {
            throw new Refusal(Say.NameTaken);
        }

        league.Id = ++Book.LastId;
        Book.Leagues.Add(league);
        Join(head, league);
        return league;
    }

    /// <summary>Whether the league would have the player is for the caller to ask. The first member is the head.</summary>
    internal void Join(Player player, League league)
    {
        if (Of(player) is not null || league.IsFull)
        {
            throw new Refusal(league.IsFull ? Say.LeagueFull : Say.NotPossibleNow);
        }

        Withdraw(player);
        league.Members.Add(new() { Id = player.Id, Post = league.Members.Count == 0 ? LeaguePost.Head : LeaguePost.Member });
        Tell(player, league);
        World.Each(module => module.OnJoin(player, league));
    }

    /// <summary>A head who goes is followed by the highest in rank, and the last member takes the league along.</summary>
    internal void Leave(Player player)
    {
        var league = Require(player);
        var gone = league.Find(player.Id)!;
        World.Module<LeagueWages>().SendLast(player, league);
        league.Members.Remove(gone);
        league.Holdings.FindAll(holding => holding.Lord == player.Id).ForEach(holding => Hold(league, holding with { Lord = 0 }));
        Tell(player, null);
        if (league.Members.Count == 0)
        {
            league.Holdings.ToList().ForEach(holding => Hold(null, holding));
            Book.Agreements.RemoveAll(agreement => agreement.IsOf(league));
            Book.Leagues.Remove(league);
        }
        else if (gone.Post == LeaguePost.Head)
        {
            var next = league.Members.MaxBy(member => (guild_post_config.GetObj(member.Post).Order, member.Honour))!;
            Appoint(World.Find(next.Id)!, LeaguePost.Head);
        }

        World.Each(module => module.OnLeave(player, league));
    }

    /// <summary>Gives a member a post that has a free seat. The head steps down only by making another the head.</summary>
    internal void Appoint(Player player, sbyte post)
    {
        var league = Require(player);
        var member = league.Find(player.Id)!;
        var row = guild_post_config.Find(post) ?? throw new Refusal(Say.WrongInput);
        if (member.Post == LeaguePost.Head
            || league.Members.Count(other => other != member && other.Post == post) >= row.SeatsAt(league.Level))
        {
            throw new Refusal(Say.NotReachedYet);
        }

        if (post == LeaguePost.Head && league.Members.Find(other => other.Post == post) is { } former)
        {
            former.Post = LeaguePost.Member;
            Tell(World.Find(former.Id)!, league);
        }

        member.Post = post;
        Tell(player, league);
    }

    /// <summary>Call it when name, code name, emblem or effects have changed.</summary>
    internal void Changed(League league)
    {
        foreach (var member in MembersOf(league))
        {
            Tell(member, league);
        }

        World.Module<StarSystems>().Refresh(
            thing => thing.OwnerId == 0 && World.Module<MapRecords>().LeagueOf(thing).guild_id == league.Id);
    }

    internal League? HolderOf(short sort, long id) =>
        Book.Leagues.Find(league => league.Holdings.Exists(holding => holding.Sort == sort && holding.Id == id));

    /// <summary>Hands a planet or a stargate to a league, or to nobody; or gives it another lord.</summary>
    internal void Hold(League? league, Holding holding)
    {
        bool IsIt(Holding other) => (other.Sort, other.Id) == (holding.Sort, holding.Id);
        var former = HolderOf(holding.Sort, holding.Id);
        if (former is not null)
        {
            Seat(former.Holdings.Find(IsIt)!, isLord: false);
            former.Holdings.RemoveAll(IsIt);
        }

        if (league is not null)
        {
            league.Holdings.Add(holding);
            Seat(holding, isLord: true);
        }

        var state = World.Module<Holdings>().Of(holding.Id);
        if (former == league)
        {
            World.Module<Holdings>().Changed(state);
        }
        else
        {
            World.Module<Holdings>().ChangedHands(state);
            (former is null ? [] : MembersOf(former).ToList()).ForEach(World.Module<Escorts>().PayOff);
        }

        // What a league holds stands in its hall, and counts for its wages.
        foreach (var member in World.Online.Where(player => Of(player) is { } own && (own == league || own == former)))
        {
            member.Refetch(send_get_guild_info.Id);
            World.Module<Incomes>().ShowRedPoints(member);
        }
    }

    /// <summary>Two leagues have one agreement or offer at most.</summary>
    internal Agreement Offer(League from, League to, IEnumerable<int> clauses)
    {
        var agreement = new Agreement { From = from.Id, To = to.Id, Clauses = [.. clauses.Distinct()] };
        if (from == to || agreement.Clauses.Count == 0 || agreement.Clauses.Exists(clause => guild_agreement_config.Find(clause) is null)
            || Agreements.Exists(other => other.IsBetween(from.Id, to.Id)))
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        agreement.Id = ++Book.LastId;
        Agreements.Add(agreement);
        return agreement;
    }

    internal void Accept(Agreement offer)
    {
        offer.Begins = Clock.Now;
        offer.Ends = Clock.Now + Calendar.Week;
        World.Module<LeagueAgreements>().CallOffAttacks(offer);
        World.Module<Holdings>().ShowClosedGates();
        World.Plan(offer.Ends, new AgreementEnds(offer.Id));
    }

    internal bool HaveAgreed(long one, long other, int clause) =>
        Agreements.Exists(agreement => agreement.Ends > 0 && agreement.IsBetween(one, other) && agreement.Clauses.Contains(clause));

    public override void OnDepart(Player player)
    {
        Withdraw(player);
        if (Of(player) is not null)
        {
            Leave(player);
        }
    }

    public recv_get_guild_eff_list Handle(Player player, send_get_guild_eff_list request)
    {
        var running = Of(player)?.Effects.FindAll(effect => effect.Until > Clock.Now) ?? [];
        return new()
        {
            eff_id_list = running.ConvertAll(effect => effect.Effect),
            guild_eff_list = running.ConvertAll(effect => new proto_goods_info
            {
                goods_sort_id = GoodsSort.Eff, goods_id = (short)effect.Effect, last_time = effect.Until - Clock.Now,
                num = (int)MathF.Round(effect.Strength * 100),
            }),
        };
    }

    /// <summary>Takes back all of a player's applications.</summary>
    private void Withdraw(Player player)
    {
        foreach (var league in Book.Leagues.FindAll(league => league.Applicants.Remove(player.Id)))
        {
            World.Module<LeagueSearch>().ShowApplicants(league);
        }
    }

    /// <summary>A lord's record names what the lord is in charge of.</summary>
    private void Seat(Holding holding, bool isLord)
    {
        if (World.Find(holding.Lord) is not { Info: var info } lord)
        {
            return;
        }

        if (holding.Sort == MapItemSort.Planet)
        {
            info.map_area_id = isLord ? planet_config.GetObj(holding.Id).Map_Area_Id : 0;
        }
        else
        {
            info.planet_line_id = isLord ? holding.Id : 0;
        }

        if (Of(lord) is { } league && league.Find(lord.Id) is not null)
        {
            World.Module<LeagueMembers>().Show(league, lord);
        }
    }

    private void Tell(Player player, League? league)
    {
        var info = player.Info;
        info.short_guild_info = league?.Card() ?? new();
        info.guild_post = league?.Find(player.Id)!.Post ?? 0;
        player.Push(new recv_ref_proto_short_guild_info { short_guild_info = info.short_guild_info, guild_post = info.guild_post });
        Fleets.Refresh(player);
        World.Module<StarSystems>().Refresh(thing => thing.OwnerId == player.Id);
    }
}
