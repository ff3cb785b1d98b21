using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The camps' calls for help on the star map. Each carries a task from its camp's deck: an errand that keeps a fleet busy for a while,
/// or a battle. One that is done gives way to the next; the works at a fortress stay.
/// </summary>
public sealed class CampEvents : Module
{
    private const int WorkRestSeconds = 30 * Calendar.Minute;

    /// <summary>Of the power that the outlaws of its table have: an event asks for so much, and its enemies have it.</summary>
    private const float PowerShare = 0.8f;

    /// <summary>For each rank of the task: what a fortress gains, and the camp's marks, which grow with the event's level.</summary>
    private const int HullPerRank = 50, LeastMarksPerRank = 5;

    private StarSystems Systems => World.Module<StarSystems>();

    internal static bool IsEvent(short sort) => sort is MapItemSort.Event or MapItemSort.FortressEvent;

    /// <summary>How long a fleet works there; 0 for a battle, and for what is no event.</summary>
    internal static int SecondsAt(MapThing thing) => IsEvent(thing.Sort) ? TaskOf(thing).Time : 0;

    /// <summary>
    /// The star systems of older saves get their events and fortresses. Only once: later, an event that is missing is about to come back.
    /// </summary>
    public override void Start()
    {
        var decks = World.Get<CampEventDecks>();
        foreach (var area in decks.AreSystemsFilled ? [] : Systems.Inhabited.ToList())
        {
            new SystemMaker(World, area, Systems.Of(area), Systems.NewId).AddMissing(
                MapItemSort.Event, MapItemSort.Fortress, MapItemSort.FortressEvent);
        }

        decks.AreSystemsFilled = true;
        Systems.Things.Where(thing => IsEvent(thing.Sort) && thing.TaskId == 0).ToList().ForEach(Deal);
        foreach (var gone in decks.Quarries.Keys.Except(Systems.Things.Select(thing => thing.Id)).ToList())
        {
            decks.Quarries.Remove(gone);
        }
    }

    public recv_get_map_event_info Handle(Player player, send_get_map_event_info request)
    {
        var thing = Systems.Things.FirstOrDefault(thing => thing.Id == request.map_id && IsEvent(thing.Sort))
            ?? throw new Refusal(Say.TargetGone);
        Systems.Put(thing);
        var (task, work) = (TaskOf(thing), FortressWork.At(thing));
        var record = new proto_task_info
        {
            task_id = task.Id, task_sort_id = task.Task_SortId, task_type_id = task.Task_TypeId, rank = task.Rank,
            active_num = task.ActiveNum,
            need_num = work is null ? PowerOf(thing) : task.NeedNum, goods_list = Drop.Sum(RewardAt(thing)),
            is_accept = IsBoundFor(player, thing), last_time = Math.Max(0, RestEnds(player, thing) - Clock.Now),
        };
        if (work is not null)
        {
            record.loss_goods_list = Drop.Sum(work.Cost);
        }

        if (World.Module<Fortresses>().GainsBy(thing))
        {
            if (work is not null)
            {
                record.reward_world_camp_info = new() { camp_hp = work.Hull, camp_exp = work.Exp, camp_army_time = work.ArmySeconds };
            }
            else
            {
                record.goods_list.Add(new() { goods_sort_id = GoodsSort.FortressBuild, num = HullFor(thing) });
            }
        }

        if (QuarryOf(thing) is { Info: var info } quarry)
        {
            record.target_list =
            [
                new()
                {
                    user_id = quarry.Id, short_user_name = quarry.ShortName(), short_guild_info = info.short_guild_info,
                    map_area_id = info.my_area_id, x = info.my_x, y = info.my_y,
                },
            ];
        }

        return new() { map_id = thing.Id, task_info = record };
    }

    /// <summary>Gives a new event its task.</summary>
    internal void Deal(MapThing thing) => thing.TaskId = FortressWork.At(thing)?.Id ?? Deal(thing.Camp);

    /// <summary>It tells whose fleets are coming.</summary>
    internal void Show(MapThing thing, proto_map_info record) =>
        record.atk_user_list = [.. World.Players.Where(player => IsBoundFor(player, thing)).Select(player => player.Id)];

    /// <summary>What it asks of a fleet, and what its enemies have.</summary>
    internal static int PowerOf(MapThing thing) => (int)(FieldPower.Of(EnemyFleets.OfMapObject(thing.ResId)) * PowerShare);

    /// <summary>The commander whom an event hunts, or the outlaws there; nobody at the works of a fortress.</summary>
    internal List<FightFleet> EnemiesAt(MapThing thing)
    {
        var fleet = QuarryOf(thing) is { } quarry
            ? FightFleets.Whole(quarry, Fleets.Strongest(quarry), Side.Defenders) with { IsLikeness = true }
            : EnemyFleets.OfMapObject(thing.ResId).FirstOrDefault();
        return fleet is null ? [] : FightFleets.Surprised(PowerOf(thing), fleet);
    }

    internal void Send(Player player, proto_team_atk order, MapThing thing)
    {
        CheckTarget(player, thing);
        var trip = World.Module<Trips>()
            .Plan(player, order, Journey.To(thing, SecondsAt(thing) > 0 ? MissionType.Event : MissionType.Atk_Event));
        if (FortressWork.At(thing) is null && Fleets.PowerOf(player, trip.Fleet) < PowerOf(thing))
        {
            throw new Refusal(Say.FleetTooWeakForEvent);
        }

        if (FortressWork.At(thing) is not null && trip.Fleet.Captains.Count < TaskOf(thing).NeedNum)
        {
            throw new Refusal(Say.FiveShips);
        }

        trip.Journey.Stays = order.is_garrison;
        World.Module<MarchOrders>().Send(player, order, trip, null);
        Systems.Put(thing);
    }

    /// <summary>Refuses a player who can't send any fleet there now.</summary>
    internal void CheckTarget(Player player, MapThing thing)
    {
        var refusal = IsBoundFor(player, thing) ? Say.FleetOnEventAlready
            : FortressWork.At(thing) is not { } work ? 0
            : World.Module<Fortresses>().HasFallen(thing.Area) ? Say.FortressInRuins
            : !Clock.HasCome(RestEnds(player, thing)) ? Say.WorkDoneLately
            : FortressWork.ShortageOf(player, work);
        if (refusal != 0)
        {
            throw new Refusal(refusal);
        }
    }

    /// <summary>A fleet has done its errand. Freight is paid only now, so that a fleet that is called back costs nothing.</summary>
    internal void Finish(Player player, MapThing thing)
    {
        if (FortressWork.At(thing) is { } work)
        {
            var obstacle = World.Module<Fortresses>().HasFallen(thing.Area) ? Say.FortressInRuins
                : FortressWork.ShortageOf(player, work);
            if (obstacle > 0)
            {
                player.Tell(obstacle);
                return;
            }

            player.Pay(work.Cost[0].Sort, 0, work.Cost[0].Num);
            player.Get<CampEventState>().RestEnds[thing.Id] = Clock.Now + WorkRestSeconds;
            World.Module<Fortresses>().Help(player, thing.Area, work.Hull, work.Exp, work.ArmySeconds);
            if (World.Module<Fortresses>().EnemyIn(thing.Area) is > 0 and var enemy)
            {
                player.Give(GoodsSort.Fame, enemy, -TaskOf(thing).ActiveNum);
            }
        }

        GainsAt(thing).ForEach(goods => player.Give(goods.Sort, goods.Id, goods.Num));
        Thank(player, thing);
        World.Module<FleetActions>().TakeAway(thing);
    }

    /// <summary>Each of the winners is paid once.</summary>
    internal void SettleVictory(MapThing thing, Outcome outcome)
    {
        foreach (var fleet in outcome.Of(Side.Attackers).DistinctBy(fleet => fleet.UserId))
        {
            var player = World.Find(fleet.UserId)!;
            fleet.Loot.AddRange(GainsAt(thing));
            Thank(player, thing);
            player.Did(TaskSort.WinBattle, (int)ServerBattleType.Server_Event);
        }
    }

    private static task_config TaskOf(MapThing thing) => task_config.GetObj(thing.TaskId);

    private static bool IsBoundFor(Player player, MapThing thing) =>
        player.Get<Hangar>().Fleets.Exists(fleet => fleet.Journey.TargetId == thing.Id && fleet.Journey.TargetSort == thing.Sort);

    private static int HullFor(MapThing thing) => HullPerRank * TaskOf(thing).Rank;

    /// <summary>A task's resources are for each level of the event.</summary>
    private static List<Drop> RewardAt(MapThing thing)
    {
        var task = TaskOf(thing);
        List<Drop> goods =
        [
            new(Reputation.MarksOf(thing.Camp), 0, (LeastMarksPerRank + thing.Level) * task.Rank),
            new(GoodsSort.Metal, 0, task.Metal * thing.Level), new(GoodsSort.Particle, 0, task.Particle * thing.Level),
            new(GoodsSort.GameMoney, 0, task.GameMoney * thing.Level),
        ];
        return goods.FindAll(drop => drop.Num > 0);
    }

    private static List<Drop> GainsAt(MapThing thing) =>
        [.. RewardAt(thing), new(GoodsSort.Fame, thing.Camp, TaskOf(thing).ActiveNum)];

    private void Thank(Player player, MapThing thing)
    {
        TellNext(player, Say.CampThanksYou, $"{TaskOf(thing).ActiveNum}");
        player.Did(TaskSort.ClaimTask, TaskType.Event);
        if (thing.Sort == MapItemSort.Event && World.Module<Fortresses>().GainsBy(thing))
        {
            World.Module<Fortresses>().Help(player, thing.Area, HullFor(thing), 0, 0);
        }
    }

    private static int RestEnds(Player player, MapThing thing) => player.Get<CampEventState>().RestEnds.GetValueOrDefault(thing.Id);

    /// <summary>A camp goes through all its tasks before one comes again.</summary>
    private int Deal(sbyte camp)
    {
        var deck = task_config.OfType(TaskType.Event)
            .Where(task => task.Task_SortId != TaskSort.FortressWork && (task.Tool == 0 || task.Tool == camp)).OrderBy(task => task.Order)
            .ToList();
        var dealt = World.Get<CampEventDecks>().Dealt;
        dealt[camp] = dealt.GetValueOrDefault(camp) + 1;
        return deck[(dealt[camp] - 1) % deck.Count].Id;
    }

    /// <summary>
    /// The same one for as long as he is an outlaw, since a fleet sets out against whom the window names; and never one of a player's
    /// league: nobody may hunt a fellow.
    /// </summary>
    private Player? QuarryOf(MapThing thing)
    {
        if (thing.Sort != MapItemSort.Event || TaskOf(thing).Task_SortId != TaskSort.Hunt)
        {
            return null;
        }

        var quarries = World.Get<CampEventDecks>().Quarries;
        var outlaws = World.Module<Wanted>().Outlaws
            .Where(outlaw => !World.Players.Any(player => MapBattles.AreAllies(player, outlaw))).ToList();
        var quarry = outlaws.Find(outlaw => outlaw.Id == quarries.GetValueOrDefault(thing.Id))
            ?? outlaws.ElementAtOrDefault((int)(thing.Id % Math.Max(1, outlaws.Count)));
        quarries[thing.Id] = quarry?.Id ?? 0;
        return quarry;
    }
}

[Saved("camp-event-decks")]
internal sealed class CampEventDecks
{
    /// <summary>By camp: how many tasks it has dealt.</summary>
    public Dictionary<int, int> Dealt { get; set; } = [];

    /// <summary>By event: the commander whom it hunts.</summary>
    public Dictionary<long, long> Quarries { get; set; } = [];

    public bool AreSystemsFilled { get; set; }
}

[Saved("camp-events")]
internal sealed class CampEventState
{
    /// <summary>By work at a fortress: from when on the player may do it again.</summary>
    public Dictionary<long, int> RestEnds { get; set; } = [];
}
