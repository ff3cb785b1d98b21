using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Fleets of one league gather at a city or a giant and attack it together: at the appointed time, or as soon as nobody more is to be
/// waited for. The league's commanders join one after the other, the nearest first.
/// </summary>
public sealed class Rallies : Module
{
    private const int CalledOff = 435, Full = 9210, TooLate = 9211, TakesPart = 9212, CalledAlready = 9213, OtherLeague = 9780;
    private const int SecondsBetweenLooks = 3;

    /// <summary>Commanders call their league to a giant so often, while somebody looks for rallies.</summary>
    private const int SecondsBetweenHunts = 20 * Calendar.Minute;

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    private Leagues Leagues => World.Module<Leagues>();

    private RallyBook Book => World.Get<RallyBook>();

    public override void Start() => Book.Open.ForEach(rally => World.PlanIfMissing(Clock.Now, new RallyLook(rally.Id)));

    /// <summary>Those of the player's league, and those against it.</summary>
    public recv_get_mass_list Handle(Player player, send_get_mass_list request)
    {
        if (Leagues.Of(player) is not { } league)
        {
            return new();
        }

        if (!Book.Open.Exists(rally => rally.League == league.Id) && Book.NextHunts.GetValueOrDefault(league.Id) <= Clock.Now)
        {
            Book.NextHunts[league.Id] = Clock.Now + SecondsBetweenHunts;
            CallHunt(league, player.Info.my_area_id);
        }

        var all = Book.Open.Select(rally => (Rally: rally, Target: TargetOf(rally))).Where(one => one.Target is not null);
        return new()
        {
            mass_list =
            [
                .. all.Where(one => one.Rally.League == league.Id || one.Target!.short_guild_info.guild_id == league.Id)
                    .Select(one => RecordOf(one.Rally, one.Target!)),
            ],
        };
    }

    /// <summary>One rally with its defenders, for either side. Those of a giant have no name.</summary>
    public recv_get_mass_mission_list Handle(Player player, send_get_mass_mission_list request)
    {
        if (Find(request.mission_id) is not { } rally || TargetOf(rally) is not { } target || Leagues.Of(player) is not { } league
            || (league.Id != rally.League && league.Id != target.short_guild_info.guild_id))
        {
            // The reply has no result, and the window waits for one.
            player.Tell(CalledOff);
            return new();
        }

        var record = RecordOf(rally, target);
        var owner = World.Find(target.user_id);
        var defender = new proto_user_atk_info
        {
            user_id = target.user_id, short_user_name = owner?.ShortName() ?? new(), user_pic = owner?.Info.user_pic ?? record.tpic,
            power = target.power,
        };
        record.guild_list.Add(new() { short_guild_info = target.short_guild_info, user_list = [defender] });
        return new() { mass_info = record };
    }

    public recv_team_atk_set_walk Handle(Player player, send_team_atk_set_walk request)
    {
        var order = request.atk_info ?? throw new Refusal(Refusals.WrongInput);
        var rally = Require(player, order.one2);
        var (target, members) = (TargetOf(rally) ?? throw new Refusal(CalledOff), MembersOf(rally));
        if (members.Exists(member => member.Player == player))
        {
            throw new Refusal(TakesPart);
        }

        Enrol(player, order, members.Count < rally.Size ? rally : throw new Refusal(Full), target);
        return new();
    }

    internal Rally? Find(long id) => Book.Open.Find(rally => rally.Id == id);

    /// <summary>A rally of the player's league, or a refusal.</summary>
    internal Rally Require(Player player, long id) =>
        Find(id) is not { } rally ? throw new Refusal(CalledOff)
        : rally.League == Leagues.Of(player)?.Id ? rally : throw new Refusal(OtherLeague);

    /// <param name="target">It may be attacked by the player.</param>
    internal void Call(Player player, proto_team_atk order, proto_map_info target)
    {
        var league = Leagues.Require(player);
        if (order.set_index < 1 || order.set_index > RallySize.All.Count || target.sort_id is not (MapItemSort.City or MapItemSort.Boss))
        {
            throw new Refusal(Refusals.WrongInput);
        }

        if (Book.Open.Exists(other => other.League == league.Id && TargetOf(other) == target))
        {
            throw new Refusal(CalledAlready);
        }

        if (!player.IsCommander)
        {
            player.Pay(GoodsSort.Item, GoodsIdEum.SupportItem, 1);
        }

        var size = RallySize.All[order.set_index - 1];
        var rally = new Rally
        {
            Id = Systems.NewId(), League = league.Id, Leader = player.Id, Size = size.Fleets, Start = Clock.Now + size.Seconds,
            Area = target.map_area_id, TargetId = target.id, TargetSort = target.sort_id,
        };
        Enrol(player, order, rally, target);
        Book.Open.Add(rally);
        World.Plan(Clock.Now + SecondsBetweenLooks, new RallyLook(rally.Id));
    }

    /// <summary>A commander's best ships, with the best booster: nobody should wait long for them.</summary>
    private static proto_team_atk OrderOf(Player commander, long one2)
    {
        var fleet = Fleets.Strongest(commander, commander.Get<Hangar>().IsReady);
        var booster = item_config.GetList().Where(row => row.Item_Sort_Id == ItemSort.AddMoveSpeed).MaxBy(row => row.Num)!;
        return new()
        {
            hero_id_list = fleet.Captains, formation_id = (sbyte)fleet.Formation, item_id = booster.Id, one2 = one2, set_index = 1,
        };
    }

    private proto_map_info? TargetOf(Rally rally) => Systems.Find(rally.Area, rally.TargetId, rally.TargetSort);

    /// <summary>The leader first. A fleet that has got another order since is no member any more.</summary>
    private List<(Player Player, Fleet Fleet)> MembersOf(Rally rally) =>
    [
        .. rally.Players.Select(World.Find).OfType<Player>().SelectMany(
            player => player.Get<Hangar>().Fleets.Where(fleet => fleet.Journey.RallyId == rally.Id), (player, fleet) => (player, fleet)),
    ];

    /// <returns>False if the deed is refused to all who have no fleet out.</returns>
    private bool LetNearestCommander(League league, int area, Action<Player> deed) => Leagues.MembersOf(league)
        .Where(member => member.IsCommander && member.Get<Hangar>().Fleets.Count == 0)
        .OrderBy(member => Roads.Find(member.Info.my_area_id, area)?.Count ?? int.MaxValue)
        .Any(commander => World.Try(() => deed(commander)));

    private void Enrol(Player player, proto_team_atk order, Rally rally, proto_map_info target)
    {
        var journey = Journey.To(target, MissionType.Battle_Walk);
        journey.RallyId = rally.Id;
        var trip = World.Module<Trips>().Plan(player, order, journey);
        if (Clock.Now + trip.Seconds > rally.Start)
        {
            throw new Refusal(TooLate);
        }

        World.Module<MarchOrders>().Send(player, order, trip, target);
        rally.Players = [.. rally.Players.Append(player.Id).Distinct()];
        Tell(rally);
    }

    /// <summary>Against the giant that is nearest to a player's home.</summary>
    private void CallHunt(League league, int home)
    {
        var area = map_area_config.GetList()
            .Where(row => row.Resources.Any(kind => map_res_config.GetObj(kind).Map_Sort_Id == MapItemSort.Boss))
            .MinBy(row => Roads.Find(home, row.Id)?.Count ?? int.MaxValue)!.Id;
        if (Systems.Of(area).Find(thing => thing is { sort_id: MapItemSort.Boss, battle_id: 0 }
            && World.Module<MapBattles>().RestLeft(thing) == 0) is { } giant)
        {
            LetNearestCommander(league, area, commander => Call(commander, OrderOf(commander, giant.id), giant));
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

        // Commanders leave a place to each player of the league.
        var free = rally.Size - members.Count;
        var players = Leagues.MembersOf(league).Count(player => !player.IsCommander && !members.Exists(member => member.Player == player));
        var hasGrown = free > players && LetNearestCommander(
            league, rally.Area, commander => Handle(commander, new send_team_atk_set_walk { atk_info = OrderOf(commander, rally.Id) }));
        var waits = hasGrown || (free > 0 && players > 0) || members.Exists(member => member.Fleet.State != ArmyState.Support);
        if (waits && Clock.Now < rally.Start)
        {
            World.Plan(Math.Min(rally.Start, Clock.Now + SecondsBetweenLooks), timer);
        }
        else
        {
            End(rally, target);
        }
    }

    /// <summary>Those who are there attack; the others go home.</summary>
    /// <param name="target">Null if the rally is called off.</param>
    private void End(Rally rally, proto_map_info? target)
    {
        Book.Open.Remove(rally);
        foreach (var (player, fleet) in MembersOf(rally))
        {
            if (Systems.FindOwn(player, fleet.Id, MapItemSort.ArmyTeam) is not { } thing)
            {
                continue;
            }

            (fleet.Journey.RallyId, fleet.Journey.Mission) = (0, MissionType.Battle_Set);
            if (target is not null && thing.state == ArmyState.Support)
            {
                World.Module<FleetActions>().Begin(thing, target);
            }
            else if (thing.battle_id == 0)
            {
                Marches.Return(player, thing);
            }
        }

        World.Module<Dispatch>().TellRallyIsOver(rally.Id);
        Tell(rally);
    }

    private void Tell(Rally rally)
    {
        foreach (var player in World.Online.Where(player => player.Info.short_guild_info.guild_id == rally.League))
        {
            World.Module<Missions>().Changed(player);
        }
    }

    private proto_mass_info RecordOf(Rally rally, proto_map_info target) => new()
    {
        id = rally.Id, mission_type = MissionType.Battle_Set, atk_guild_id = rally.League, need_time = rally.Start - Clock.Now,
        ttool_id = target.id, tsort_id = target.sort_id, tmap_area_id = target.map_area_id, tx = target.x, ty = target.y,
        tshort_guild_info = target.short_guild_info, tpic = map_res_config.Find(target.res_id)?.Pic ?? target.pic,
        target_name = World.Find(target.user_id)?.Info.my_user_name ?? EnemyFleets.NameKeyOf(target.res_id),
        guild_list =
        [
            new()
            {
                short_guild_info = Leagues.Find(rally.League)?.Card() ?? new(),
                user_list = MembersOf(rally).ConvertAll(member => new proto_user_atk_info
                {
                    user_id = member.Player.Id, short_user_name = member.Player.ShortName(), user_pic = member.Player.Info.user_pic,
                    num = member.Fleet.Captains.Count, power = Fleets.PowerOf(member.Player, member.Fleet),
                }),
            },
        ],
    };
}
