using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What fleets do at their targets: they gather at fields, open boxes, explore, and fight whoever else is there.</summary>
public sealed class FleetActions : Module
{
    private const int OpenSeconds = 4;

    /// <summary>Other commanders take their time, so that a field is sometimes found occupied.</summary>
    private const int CommanderGatherSeconds = 180;

    private const int RespawnSeconds = 90;

    /// <summary>A giant that has come back can be seen a while before it can be fought.</summary>
    private const int GiantRestSeconds = 5 * Calendar.Minute;

    private StarSystems Systems => World.Module<StarSystems>();

    private Mines Mines => World.Module<Mines>();

    private List<FleetAction> Open => World.Get<Galaxy>().FleetActions;

    public override void Start() => Open.ForEach(action => World.PlanIfMissing(action.End, new FleetActionEnds(action.Fleet.id)));

    /// <summary>A fleet has arrived. One that finds nothing to do goes home.</summary>
    public void Begin(proto_map_info fleet, proto_map_info target)
    {
        var player = World.Find(fleet.user_id)!;
        var journey = player.Get<Hangar>().FindFleet(fleet.id)!.Journey;
        if (!(MapItemSort.IsField(target.sort_id) ? BeginAtField(player, fleet, journey, target) : BeginElsewhere(player, fleet, target)))
        {
            World.Module<Marches>().Return(player, fleet);
        }
    }

    /// <summary>Outlaws, giants, events and boxes give way to new ones elsewhere; what the camps have built stays.</summary>
    internal void TakeAway(proto_map_info thing)
    {
        if (MapItemSort.IsFleet(thing.sort_id))
        {
            Systems.Remove(thing, "it is beaten");
        }
        else if (Works.IsWork(thing))
        {
            World.Module<Works>().Destroy(thing);
        }
        else if (thing.sort_id is MapItemSort.NPC or MapItemSort.Box or MapItemSort.Boss or MapItemSort.Event)
        {
            Systems.Remove(thing, "it is beaten or taken");
            World.Plan(Clock.Now + RespawnSeconds, new Respawn(thing.map_area_id, thing.res_id, thing.x, thing.y));
        }
        else
        {
            Systems.Put(thing);
        }
    }

    /// <summary>What a field or a box yields.</summary>
    internal static IEnumerable<Drop> YieldOf(proto_map_info target)
    {
        const int Much = 400;
        var amount = Much * Math.Max(1, target.lv);
        return target.sort_id switch
        {
            MapItemSort.Metal => [new(GoodsSort.Metal, 0, amount)],
            MapItemSort.Particle => [new(GoodsSort.Particle, 0, amount)],
            MapItemSort.Money => [new(GoodsSort.GameMoney, 0, amount)],
            MapItemSort.Box => [new(GoodsSort.Metal, 0, amount), new(GoodsSort.Item, GoodsIdEum.Repair, 1 + (target.lv / 3))],
            _ => [],
        };
    }

    /// <summary>What a fleet would take from a field: as much as its holds carry, at the speed of all its ships together.</summary>
    internal static (int Amount, float Speed) HarvestOf(Player player, Fleet fleet, proto_map_info field)
    {
        var ships = Fleets.LineUp(player, fleet);
        return (Math.Min(YieldOf(field).Single().Num, ships.Sum(ship => ship.Stats.Cargo)), ships.Sum(ship => ship.Stats.Gathering));
    }

    internal FleetAction? Find(long fleetId) => Open.Find(action => action.Fleet.id == fleetId);

    /// <summary>Stops a player's fleet at its work.</summary>
    /// <returns>Null if it is not at work.</returns>
    internal proto_map_info? Interrupt(Player player, long fleetId)
    {
        if (Find(fleetId) is not { } action || action.Fleet.user_id != player.Id)
        {
            return null;
        }

        Stop(action);
        return action.Fleet;
    }

    /// <summary>Whether it is called home or attacked, a fleet keeps what it has gathered so far.</summary>
    private void Stop(FleetAction action)
    {
        Open.Remove(action);
        if (MapItemSort.IsField(action.TargetSort) && Systems.Find(action.Area, action.TargetId, action.TargetSort) is { } field)
        {
            World.Find(action.Fleet.user_id)!.Give(YieldOf(field).Single().Sort, 0, action.GatheredBy(Clock.Now));
            Mines.Take(field, action.GatheredBy(Clock.Now));
            ShowWork(field);
        }
    }

    /// <summary>A field has room for one battle at a time. A fleet that can't have the fight that it came for takes a free slot.</summary>
    private bool BeginAtField(Player player, proto_map_info fleet, Journey journey, proto_map_info field)
    {
        var (battles, rival) = (World.Module<MapBattles>(), Mines.WorkAt(field).FirstOrDefault(work => work.Fleet.id == journey.Ousts));
        if (field.battle_id == 0 && rival is not null && battles.Attack(fleet, field, rival.Fleet))
        {
            Stop(rival);
            return true;
        }

        if (field.battle_id > 0 && rival is null && journey.IsForBattle)
        {
            return battles.Attack(fleet, field);
        }

        if (Mines.FreeSlot(field, journey.Slot) is not { } slot)
        {
            return false;
        }

        journey.Slot = slot;
        journey.Ousts = 0;
        var work = Work(player, fleet, field);
        work.Slot = slot;
        ShowWork(field);
        World.Module<Prospectors>().Notice(player, work);
        return true;
    }

    private bool BeginElsewhere(Player player, proto_map_info fleet, proto_map_info target)
    {
        if (Holdings.IsHolding(target.sort_id))
        {
            return World.Module<Sieges>().Arrive(player, fleet, target);
        }

        // The building may have come to the fleet's league since it set out.
        if (Works.IsWork(target) && target.battle_id == 0 && MapBattles.IsOfLeague(player, target))
        {
            return World.Module<Portals>().Pass(fleet, target);
        }

        var isFreeBox = target is { sort_id: MapItemSort.Box, battle_id: 0 } && !Open.Exists(action => action.TargetId == target.id);
        if (!isFreeBox && target.sort_id != MapItemSort.SmallPlanet && CampEvents.SecondsAt(target) == 0)
        {
            return World.Module<MapBattles>().Attack(fleet, target);
        }

        Work(player, fleet, target);
        return true;
    }

    /// <summary>The fleet leaves the map until it is done.</summary>
    private FleetAction Work(Player player, proto_map_info fleet, proto_map_info target)
    {
        var (ships, seconds) = (player.Get<Hangar>().FindFleet(fleet.id)!, OpenSeconds);
        var (amount, speed) = MapItemSort.IsField(target.sort_id) ? HarvestOf(player, ships, target) : default;
        Systems.Remove(fleet, "it is at work at its target");
        fleet.x = target.x;
        fleet.y = target.y;
        fleet.sort_id = MapItemSort.StandArmy;
        ships.State = ArmyState.Mine;
        if (MapItemSort.IsField(target.sort_id))
        {
            seconds = Math.Max(player.IsCommander ? CommanderGatherSeconds : 1, (int)MathF.Ceiling(amount / Math.Max(1, speed)));
        }
        else if (target.sort_id == MapItemSort.SmallPlanet)
        {
            ships.State = ArmyState.Discover;
            seconds = Exploration.Begin(player, ships, (int)target.id);
        }
        else if (CampEvents.IsEvent(target.sort_id))
        {
            ships.State = ArmyState.EventTask;
            seconds = CampEvents.SecondsAt(target);
        }

        Open.Add(new()
        {
            Fleet = fleet, Area = target.map_area_id, TargetId = target.id, TargetSort = target.sort_id, End = Clock.Now + seconds,
            Amount = amount, Speed = (float)amount / seconds,
        });
        World.Plan(Clock.Now + seconds, new FleetActionEnds(fleet.id));
        World.Module<Missions>().Changed(player);
        return Open[^1];
    }

    /// <summary>On the map a field belongs to whoever has been gathering there longest.</summary>
    private void ShowWork(proto_map_info field)
    {
        field.atk_user_list = [.. Mines.WorkAt(field).Select(work => work.Fleet.user_id)];
        field.user_id = field.atk_user_list.FirstOrDefault();
        field.state = field.user_id == 0 ? default : ArmyState.Mine;
        Systems.Put(field);
    }

    /// <summary>A fleet that was attacked meanwhile has been driven off, or has begun anew.</summary>
    private void OnTime(FleetActionEnds timer)
    {
        if (Open.Find(action => action.Fleet.id == timer.FleetId && action.End <= Clock.Now) is not { } action)
        {
            return;
        }

        Open.Remove(action);
        var (fleet, player) = (action.Fleet, World.Find(action.Fleet.user_id)!);
        if (Systems.Find(action.Area, action.TargetId, action.TargetSort) is { } target)
        {
            // Older saves have fights here, and fleets that still stand where they set out.
            fleet.x = target.x;
            fleet.y = target.y;
            fleet.sort_id = MapItemSort.StandArmy;
            if (World.Module<Battles>().Find(target.battle_id) is null)
            {
                target.battle_id = 0;
                target.battle_user_list = [];
            }

            Finish(player, target, action.Amount);
        }

        World.Module<Marches>().Return(player, fleet);
    }

    private void Finish(Player player, proto_map_info target, int gathered)
    {
        foreach (var goods in YieldOf(target))
        {
            player.Give(goods.Sort, goods.Id, gathered > 0 ? gathered : goods.Num);
        }

        if (MapItemSort.IsField(target.sort_id))
        {
            Mines.Take(target, gathered);
            ShowWork(target);
            player.Did(TaskSort.Gather, target.res_id);
            World.Module<ActivityScores>().Add(player, ActivityKind.GatherRank, gathered);
        }
        else if (target.sort_id == MapItemSort.SmallPlanet)
        {
            World.Module<Exploration>().Finish(player, (int)target.id);
        }
        else if (CampEvents.IsEvent(target.sort_id))
        {
            World.Module<CampEvents>().Finish(player, target);
        }
        else if (target.sort_id == MapItemSort.Box)
        {
            TakeAway(target);
            player.Did(TaskSort.Win, target.sort_id);
            player.Did(TaskSort.Defeat, target.res_id);
        }
        else
        {
            Systems.Put(target);
        }
    }

    private void OnTime(Respawn gone)
    {
        var maker = new SystemMaker(World, gone.Area, Systems.Of(gone.Area), Systems.NewId);
        var thing = maker.Add(map_res_config.GetObj(gone.ResId), maker.FindPlace(new(gone.X, gone.Y), new(900, 600)));
        if (thing.sort_id == MapItemSort.Boss)
        {
            World.Get<Wounds>().RestEnds[thing.id] = Clock.Now + GiantRestSeconds;
            var place = BattleReport.Plain(Chat.PlaceOf(gone.Area, thing.x, thing.y));
            World.Module<Chat>().Announce(
                NoticeId.GiantLoose, [new() { name = EnemyFleets.NameKeyOf(thing.res_id) }, place], isQuiet: true);
        }

        Systems.Put(thing);
    }
}

[Saved("fleet-action-ends")]
internal sealed record FleetActionEnds(long FleetId);

/// <summary>A new pirate or box appears near the place of one that is gone.</summary>
[Saved("respawn")]
internal sealed record Respawn(int Area, int ResId, int X, int Y);
