using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Wanted points: who attacks the peaceful gets them, time and crystals take them off, and the camps put a price on the worst.
/// </summary>
public sealed class Wanted : Module
{
    public const int PointsPerAttack = 20;

    /// <summary>From here on a commander is fair game: attacks on him bring no points.</summary>
    internal const int OutlawPoints = 50;

    private const int PointsPerDay = 10, PointsPerPardon = 20, PardonsPerDay = 3, MostListed = 50;

    /// <summary>Stands in place of the commander whose bounty the player has got.</summary>
    private const long Paid = 0;

    private const int BountyMarks = 150, BountyFame = 200;

    private static int Camps => world_camp_config.GetList().Length;

    private static int PardonPrice => price_config.Of("Pardon");

    /// <summary>After the commanders have come.</summary>
    public override ModuleOrder Order => ModuleOrder.News;

    internal IEnumerable<Player> Outlaws =>
        World.Commanders.Where(commander => commander.Info.wanted_num >= OutlawPoints && !Exile.Holds(commander));

    /// <summary>Some commanders have a past, also among beginners, or nobody could earn the first bounties.</summary>
    public override void Start()
    {
        foreach (var commander in World.Commanders.Where(commander => commander.Info.wanted_num >= Exile.Points))
        {
            commander.Info.wanted_num = Exile.Points - 1;
        }

        foreach (var commander in World.Commanders.Where(commander => (commander.Id % 3 == 0 || Exile.Holds(commander))
            && commander.Info.wanted_num == 0 && !map_area_config.GetObj(commander.Info.my_area_id).IsSafe))
        {
            commander.Info.wanted_num = 20 + (int)(commander.Id * 37 % 180);
        }
    }

    public override void FillPlayground(Player player) => player.Give(GoodsSort.Wanted, 0, 2 * PointsPerAttack);

    public override void Enter(Player player) => Forgive(player);

    /// <summary>The camps of the new world name others.</summary>
    public override void OnArrive(Player player, Player before) => player.Get<WantedToday>().Bounties = null;

    public override void OnNewDay(Player player)
    {
        Forgive(player);
        player.Refetch(send_get_wanted_info.Id);
    }

    public override bool Keep(Player player, sbyte sort, int id, int num)
    {
        if (sort != GoodsSort.Wanted)
        {
            return false;
        }

        var most = player.IsCommander ? Exile.Points - 1 : int.MaxValue;
        var points = player.Info.wanted_num = Math.Clamp(player.Info.wanted_num + num, 0, most);
        var systems = World.Module<StarSystems>();
        if (systems.CityOf(player) is { } city)
        {
            World.Push(
                new recv_ref_city_wanted_num { id = city.Id, sort_id = city.Sort, wanted_num = points },
                viewer => systems.IsWatching(viewer, city.Area));
        }

        World.Module<Exile>().Judge(player);
        return true;
    }

    public override int? Count(Player player, sbyte sort, int id) => sort == GoodsSort.Wanted ? player.Info.wanted_num : null;

    public recv_get_wanted_info Handle(Player player, send_get_wanted_info request)
    {
        Forgive(player);
        return new() { counter_info = PardonsOf(player), need_money = PardonPrice, del_money = PointsPerPardon, del_day = PointsPerDay };
    }

    public recv_del_wanted_num Handle(Player player, send_del_wanted_num request)
    {
        if (player.Info.wanted_num < 1 || player.Get<WantedToday>().Pardons >= PardonsPerDay)
        {
            throw new Refusal(player.Info.wanted_num < 1 ? Say.NoWantedPoints : Say.NoPardonLeft);
        }

        player.Pay(GoodsSort.Money, 0, request.is_money ? PardonPrice : throw new Refusal(Say.WrongInput));
        player.Give(GoodsSort.Wanted, 0, -PointsPerPardon);
        player.Get<WantedToday>().Pardons++;
        return new() { counter_info = PardonsOf(player) };
    }

    public recv_get_wanted_user_list Handle(Player player, send_get_wanted_user_list request) => new()
    {
        user_list =
        [
            .. World.Everybody.Where(other => request.is_index ? Exile.Holds(other) : other.Info.wanted_num > 0 && !Exile.Holds(other))
                .OrderByDescending(other => other.Info.wanted_num).Take(MostListed)
                .Select(other => RecordOf(other, other.Info.fire_power)),
        ],
    };

    /// <summary>No fleet leaves the safe systems or the exile to hunt anybody, so the camps ask nobody who lives there.</summary>
    public recv_get_world_camp_user_reward Handle(Player player, send_get_world_camp_user_reward request)
    {
        if (map_area_config.GetObj(player.Info.my_area_id) is { IsSafe: true } or { IsExile: true })
        {
            return new();
        }

        if (player.Get<WantedToday>().Bounties is not { } bounties)
        {
            var quarry = new Quarry(player);
            quarry.Attract(Camps);
            bounties = quarry.Draw(Camps).Zip(Reputation.CampIds).ToDictionary(pair => (int)pair.Second, pair => pair.First.Id);
            player.Get<WantedToday>().Bounties = bounties;
            var wanted = bounties.Values.ToHashSet();
            void Refresh() =>
                World.Module<StarSystems>().Refresh(thing => thing.Sort == MapItemSort.City && wanted.Contains(thing.OwnerId));
            Refresh();
            Clock.At(Clock.TodayEnds + 1, Refresh);
        }

        return new()
        {
            user_list =
            [
                .. from bounty in bounties
                   let outlaw = World.Find(bounty.Value)
                   where outlaw is not null || bounty.Value == Paid
                   select outlaw is null ? new proto_world_camp_user_info { world_camp_id = (sbyte)bounty.Key } : new()
                   {
                       world_camp_id = (sbyte)bounty.Key,
                       user_info = RecordOf(outlaw, FieldPower.Of(MapBattles.DefendersOfCity(outlaw))),
                       world_camp_money = BountyMarks, world_camp_good_num = BountyFame,
                   },
            ],
        };
    }

    /// <summary>Whether a camp has set a player on somebody. It then tells him what it knows of him.</summary>
    internal static bool IsHunting(Player hunter, Player outlaw) =>
        hunter.Get<WantedToday>().Bounties?.ContainsValue(outlaw.Id) is true;

    /// <summary>A city has been attacked from the star map, with whatever outcome.</summary>
    internal static void Blame(Player owner, Outcome outcome)
    {
        foreach (var attacker in outcome.Of(Side.Attackers).Select(fleet => owner.World.Find(fleet.UserId)).OfType<Player>().Distinct())
        {
            if (owner.Info.wanted_num < OutlawPoints)
            {
                owner.World.Module<Wanted>().Blame(attacker, Say.WantedForAttack);
            }
        }
    }

    /// <summary>Gives an attacker wanted points, and says so once the outcome has been read.</summary>
    /// <param name="values">What fills the text. The points follow as its last value.</param>
    internal void Blame(Player attacker, int text, params string[] values)
    {
        attacker.Give(GoodsSort.Wanted, 0, PointsPerAttack);
        TellNext(attacker, text, [.. values, $"{PointsPerAttack}"]);
    }

    /// <summary>A city has fallen: the camps pay those whom they have set on its owner.</summary>
    internal void PayBounties(Player owner, Outcome outcome)
    {
        foreach (var fleet in outcome.Of(Side.Attackers))
        {
            if (World.Find(fleet.UserId) is { IsCommander: false } hunter && hunter.Get<WantedToday>().Bounties is { } bounties
                && bounties.FirstOrDefault(bounty => bounty.Value == owner.Id).Key is > 0 and var camp)
            {
                bounties[camp] = Paid;
                fleet.Loot.AddRange([new(Reputation.MarksOf(camp), 0, BountyMarks), new(GoodsSort.Fame, camp, BountyFame)]);
                TellNext(hunter, Say.BountyPaid);
            }
        }
    }

    private static proto_user_wanted_info RecordOf(Player player, int power) => new()
    {
        user_id = player.Id, short_user_name = player.ShortName(), user_pic = player.Info.user_pic,
        short_guild_info = player.Info.short_guild_info,
        area_id = player.Info.my_area_id, x = player.Info.my_x, y = player.Info.my_y, power = power,
        wanted_num = player.Info.wanted_num,
    };

    private proto_counter_info PardonsOf(Player player) =>
        new() { now_num = player.Get<WantedToday>().Pardons, max_num = PardonsPerDay, last_time = Clock.TodayEnds - Clock.Now };

    private void Forgive(Player player)
    {
        var state = player.Get<WantedState>();
        if (state.ForgivenOn > 0 && state.ForgivenOn < Clock.Today && player.Info.wanted_num > 0)
        {
            player.Give(GoodsSort.Wanted, 0, -PointsPerDay * (Clock.Today - state.ForgivenOn));
        }

        state.ForgivenOn = Clock.Today;
    }
}

[Saved("wanted")]
internal sealed class WantedState
{
    /// <summary>The day up to which time has taken its points off.</summary>
    public int ForgivenOn { get; set; }
}

[Saved("wanted-today")]
internal sealed class WantedToday : DailyState
{
    public int Pardons { get; set; }

    /// <summary>By camp: the commander whom it wants beaten, or 0 once it has paid. Null until they are named.</summary>
    public Dictionary<int, long>? Bounties { get; set; }
}
