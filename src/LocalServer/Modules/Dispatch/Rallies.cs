using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Fleets of one league gather at a city, a giant, a planet or a stargate and attack it together: at the appointed time, or as soon as
/// nobody more is to be waited for. The league's commanders join one after the other, the nearest first.
/// </summary>
public sealed partial class Rallies : Module
{
    /// <summary>In these hours a player may send several fleets to one rally against a city.</summary>
    internal static readonly OpeningHours WarHours =
        new(every: 2 * Calendar.Hour, lasts: 30 * Calendar.Minute, offset: 90 * Calendar.Minute);

    private const int SecondsBetweenLooks = 3;

    /// <summary>Commanders call their league to a giant so often, while somebody looks for rallies.</summary>
    private const int SecondsBetweenHunts = 20 * Calendar.Minute;

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    private Leagues Leagues => World.Module<Leagues>();

    private RallyBook Book => World.Get<RallyBook>();

    public override void Start() => Book.Open.ForEach(rally => World.PlanIfMissing(Clock.Now, new RallyLook(rally.Id)));

    /// <summary>A player who leaves the league takes his fleets along, and the rallies that he has called end.</summary>
    public override void OnLeave(Player player, League league)
    {
        foreach (var rally in Book.Open.FindAll(rally => rally.League == league.Id && rally.Players.Contains(player.Id)))
        {
            MembersOf(rally).FindAll(member => member.Player == player).ForEach(member => Dismiss(player, member.Fleet));
            if (rally.Leader == player.Id)
            {
                End(rally, null);
            }
            else
            {
                Tell(rally);
            }
        }
    }

    public recv_team_atk_set_walk Handle(Player player, send_team_atk_set_walk request)
    {
        var order = request.atk_info ?? throw new Refusal(Say.WrongInput);
        var rally = Require(player, order.one2);
        var target = TargetOf(rally) ?? throw new Refusal(Say.RallyGone);

        // Each comes to the end of a stargate that the order names.
        target = rally.TargetSort == MapItemSort.StarGate
            && planet_line_config.GetObj((int)target.Id).PositionIn(order.map_area_id) is not null
            ? Systems.Find(order.map_area_id, target.Id, target.Sort)! : target;
        if (Leagues.Of(player)!.Id != rally.League)
        {
            World.Module<Garrisons>().Send(player, order, target, joinsDefence: true);
            return new();
        }

        CheckPlace(player, rally);
        Enrol(player, order, rally, target);
        Tell(rally);
        return new();
    }

    internal Rally? Find(long id) => Book.Open.Find(rally => rally.Id == id);

    internal Rally? Against(HoldingState state) => Book.Open.Find(rally => (rally.TargetSort, rally.TargetId) == (state.Sort, state.Id));

    /// <summary>A rally of the player's league or against what it holds, or a refusal.</summary>
    internal Rally Require(Player player, long id) =>
        Find(id) is not { } rally ? throw new Refusal(Say.RallyGone)
        : Leagues.Of(player) is { } league && (league.Id == rally.League || league == HolderOf(rally))
        ? rally
        : throw new Refusal(Say.RallyOfOtherLeague);

    /// <param name="target">It may be attacked by the player.</param>
    internal void Call(Player player, proto_team_atk order, MapThing target)
    {
        var league = Leagues.Require(player);
        var isHolding = Holdings.IsHolding(target.Sort);
        if (order.set_index < 1 || order.set_index > RallySize.All.Count
            || !(isHolding || target.Sort is MapItemSort.City or MapItemSort.Boss))
        {
            throw new Refusal(Say.WrongInput);
        }

        CheckCall(league, target);
        var isFree = isHolding && World.Module<RunningEffects>().IsRunning(league, GoodsIdEum.FreeGather);
        var isPaid = !player.IsCommander && !isFree;
        if (isPaid)
        {
            player.Pay(GoodsSort.Item, GoodsIdEum.SupportItem, 1);
        }

        var size = RallySize.All[order.set_index - 1];
        var rally = new Rally
        {
            Id = Systems.NewId(), League = league.Id, Leader = player.Id, Size = size.Fleets, Start = Clock.Now + size.Seconds,
            Area = target.Area, TargetId = target.Id, TargetSort = target.Sort, IsPaid = isPaid,
        };
        Enrol(player, order, rally, target);
        Book.Open.Add(rally);
        Tell(rally);
        World.Module<Chat>().Announce(NoticeId.RallyCalled, player, league, World.Module<Missions>().NameOf(target));
        World.Plan(Clock.Now + SecondsBetweenLooks, new RallyLook(rally.Id));
    }

    /// <summary>A commander's best ships, with the best booster: nobody should wait long for them.</summary>
    internal static proto_team_atk OrderOf(Player commander, long one2)
    {
        var fleet = Fleets.Strongest(commander, commander.Get<Hangar>().IsReady);
        var booster = item_config.GetList().Where(row => row.Item_Sort_Id == ItemSort.AddMoveSpeed).MaxBy(row => row.Num)!;
        return new()
        {
            hero_id_list = fleet.Captains, formation_id = (sbyte)fleet.Formation, item_id = booster.Id, one2 = one2, set_index = 1,
        };
    }

    /// <summary>Others have fought a giant to which a rally still gathers: its windows tell how strong it is.</summary>
    internal void OnWounded(MapThing giant) => Book.Open.FindAll(rally => TargetOf(rally) == giant).ForEach(Tell);

    /// <summary>A leader who is expelled gets back what he has paid.</summary>
    internal void CallOff(Player leader) => Book.Open.FindAll(rally => rally.Leader == leader.Id).ForEach(rally => End(rally, null));

    /// <summary>A city is about to jump away from those who gather at it.</summary>
    internal void OnJump(MapThing city) => Book.Open.FindAll(rally => TargetOf(rally) == city).ForEach(rally => End(rally, null));

    internal MapThing? TargetOf(Rally rally) => Systems.Find(rally.Area, rally.TargetId, rally.TargetSort);

    private League? HolderOf(Rally rally) => Leagues.HolderOf(rally.TargetSort, rally.TargetId);

    /// <summary>The leader first. A fleet that has got another order since is no member any more.</summary>
    private List<(Player Player, Fleet Fleet)> MembersOf(Rally rally) =>
    [
        .. rally.Players.Select(World.Find).OfType<Player>().SelectMany(
            player => player.Get<Hangar>().Fleets.Where(fleet => fleet.Journey.RallyId == rally.Id), (player, fleet) => (player, fleet)),
    ];

    /// <returns>False if the deed is refused to all who have no fleet out.</returns>
    internal bool LetNearestCommander(League league, int area, Action<Player> deed) =>
        Volunteers(league, area).Any(commander => World.Try(() => deed(commander)));

    /// <summary>The league's commanders who have no fleet out, in the order in which they come.</summary>
    internal IEnumerable<Player> Volunteers(League league, int area) => Leagues.MembersOf(league)
        .Where(member => member.IsCommander && member.Get<Hangar>().Fleets.Count == 0)
        .OrderBy(member => Roads.Find(member.Info.my_area_id, area)?.Count ?? int.MaxValue);

    private void Enrol(Player player, proto_team_atk order, Rally rally, MapThing target)
    {
        var journey = Journey.To(target, MissionType.Battle_Walk);
        journey.RallyId = rally.Id;
        var trip = World.Module<Trips>().Plan(player, order, journey);
        if (Clock.Now + trip.Seconds > rally.Start)
        {
            throw new Refusal(Say.TooLateForRally);
        }

        World.Module<MarchOrders>().Send(player, order, trip, target);
        rally.Players = [.. rally.Players.Append(player.Id).Distinct()];
    }

    /// <summary>Against the giant that is nearest to a player's home.</summary>
    private void CallHunt(League league, int home)
    {
        var area = map_area_config.GetList()
            .Where(row => row.Resources.Any(kind => map_res_config.GetObj(kind).Map_Sort_Id == MapItemSort.Boss))
            .MinBy(row => Roads.Find(home, row.Id)?.Count ?? int.MaxValue)!.Id;
        if (Systems.Of(area).Find(thing => thing is { Sort: MapItemSort.Boss, BattleId: 0 }
            && World.Module<MapBattles>().RestLeft(thing) == 0) is { } giant)
        {
            LetNearestCommander(league, area, commander => Call(commander, OrderOf(commander, giant.Id), giant));
        }
    }

    private void OnTime(RallyLook timer)
    {
        if (Find(timer.RallyId) is not { } rally)
        {
            return;
        }

        var (members, target) = (MembersOf(rally), TargetOf(rally));
        if (target is null || Leagues.Find(rally.League) is not { } league || !members.Exists(member => member.Player.Id == rally.Leader))
        {
            End(rally, null);
            return;
        }

        // Commanders leave a place to each player of the league who may still come.
        var free = rally.Size - members.Count;
        var players = Leagues.MembersOf(league).Count(player => !player.IsCommander && !members.Exists(member => member.Player == player)
            && World.Module<Commanders>().IsAbout(player));
        var gathered = members.Sum(member => (double)Fleets.PowerOf(member.Player, member.Fleet));
        var hasGrown = free > players && LetNearestCommander(league, rally.Area, commander =>
        {
            CheckPower(commander, gathered, rally.MostPower);
            Handle(commander, new send_team_atk_set_walk { atk_info = OrderOf(commander, rally.Id) });
        });
        var waits = hasGrown || (free > 0 && players > 0) || members.Exists(member => member.Fleet.State != ArmyState.Support);

        // A player whose league is attacked gets all the time that was announced.
        waits |= HolderOf(rally) is { } holder && Leagues.MembersOf(holder).Any(member => !member.IsCommander);
        if (waits && Clock.Now < rally.Start)
        {
            World.Plan(Math.Min(rally.Start, Clock.Now + SecondsBetweenLooks), timer);
        }
        else
        {
            End(rally, target);
        }
    }

    /// <summary>Ends a rally: the fleets that have arrived attack the target, the others go home.</summary>
    /// <param name="target">Null if the rally is called off.</param>
    internal void End(Rally rally, MapThing? target)
    {
        Book.Open.Remove(rally);
        var (members, arrived) = (MembersOf(rally), new List<MapThing>());
        foreach (var (player, fleet) in members)
        {
            if (target is not null && World.Module<FleetFinder>().OnMap(player, fleet.Id) is { Fleet.State: ArmyState.Support } thing)
            {
                Release(fleet);
                arrived.Add(thing);
            }
            else
            {
                player.Tell(Say.RallyGone);
                Dismiss(player, fleet);
            }
        }

        if (Holdings.IsHolding(rally.TargetSort))
        {
            World.Module<Sieges>().Begin(rally, arrived);
        }
        else
        {
            arrived.ForEach(fleet => World.Module<FleetActions>().Begin(fleet, target!));
            arrived.RemoveAll(fleet => fleet.BattleId == 0);
        }

        // Who has turned back or left the league has given it up himself.
        if (rally.IsPaid && arrived.Count == 0
            && (TargetOf(rally) is null || members.Exists(member => member.Player.Id == rally.Leader)))
        {
            List<Drop> price = [new(GoodsSort.Item, GoodsIdEum.SupportItem, 1)];
            World.Module<Mails>().Send(World.Find(rally.Leader)!, MailKind.RallyInVain, Drop.Sum(price));
        }

        World.Module<GuardTeams>().OnRallyOver(rally, arrived.Count > 0 ? arrived[0].BattleId : 0);
        World.Module<Dispatch>().TellRallyIsOver(rally.Id);
        Tell(rally);
    }

    private static void Release(Fleet fleet)
    {
        fleet.Journey.RallyId = 0;
        fleet.Journey.Mission = MissionType.Battle_Set;
    }

    /// <summary>Sends a fleet home, unless it fights on its way.</summary>
    private void Dismiss(Player player, Fleet fleet)
    {
        if (World.Module<FleetFinder>().OnMap(player, fleet.Id) is { } thing)
        {
            Release(fleet);
            if (thing.BattleId == 0)
            {
                Marches.Return(player, thing);
            }
        }
    }

    /// <summary>Both leagues have it in their lists.</summary>
    private void Tell(Rally rally)
    {
        long?[] leagues = [rally.League, TargetOf(rally) is { } target ? LeagueOf(target).guild_id : null];
        foreach (var player in World.Online.Where(player => Leagues.Of(player) is { } league && leagues.Contains(league.Id)))
        {
            World.Module<Missions>().Changed(player);
        }

        foreach (var player in World.Online.Where(player => viewed.GetValueOrDefault(player.Id) == rally.Id))
        {
            if (ViewOf(player, rally.Id) is { } view)
            {
                player.Push(view);
            }
        }

        if (Holdings.IsHolding(rally.TargetSort))
        {
            World.Module<Holdings>().Changed(World.Module<Holdings>().Of(rally.TargetId));
        }
    }
}
