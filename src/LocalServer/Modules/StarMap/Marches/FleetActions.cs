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

    private List<FleetAction> Open => Systems.FleetActions;

    public override void Start() => Open.ForEach(action => World.PlanIfMissing(action.End, new FleetActionEnds(action.Fleet.Id)));

    /// <summary>A fleet has arrived. One that can't do what it came for goes home.</summary>
    public void Begin(MapThing fleet, MapThing target)
    {
        var player = World.Find(fleet.OwnerId)!;
        var journey = fleet.Fleet!.Journey;
        if (!(MapItemSort.IsField(target.Sort) ? BeginAtField(player, fleet, journey, target) : BeginElsewhere(player, fleet, target)))
        {
            World.Module<Marches>().TurnBack(fleet, WhyNothingToDo(player, target));
        }
    }

    /// <summary>Outlaws, giants, events and boxes give way to new ones elsewhere; what the camps have built stays.</summary>
    internal void TakeAway(MapThing thing)
    {
        if (MapItemSort.IsFleet(thing.Sort))
        {
            Systems.Remove(thing, "it is beaten");
        }
        else if (Works.IsWork(thing))
        {
            World.Module<Works>().Destroy(thing);
        }
        else if (thing.Sort is MapItemSort.NPC or MapItemSort.Box or MapItemSort.Boss or MapItemSort.Event)
        {
            Systems.Remove(thing, "it is beaten or taken");
            World.Plan(Clock.Now + RespawnSeconds, new Respawn(thing.Area, thing.ResId, thing.X, thing.Y));
        }
        else
        {
            Systems.Put(thing);
        }
    }

    /// <summary>What a field or a box yields.</summary>
    internal static IEnumerable<Drop> YieldOf(MapThing target)
    {
        const int Much = 400;
        var amount = Much * Math.Max(1, target.Level);
        return target.Sort switch
        {
            MapItemSort.Metal => [new(GoodsSort.Metal, 0, amount)],
            MapItemSort.Particle => [new(GoodsSort.Particle, 0, amount)],
            MapItemSort.Money => [new(GoodsSort.GameMoney, 0, amount)],
            MapItemSort.Box => [new(GoodsSort.Metal, 0, amount), new(GoodsSort.Item, GoodsIdEum.Repair, 1 + (target.Level / 3))],
            _ => [],
        };
    }

    /// <summary>What a fleet would take from a field: as much as its holds carry, at the speed of all its ships together.</summary>
    internal static (int Amount, float Speed) HarvestOf(Player player, Fleet fleet, MapThing field)
    {
        var ships = Fleets.LineUp(player, fleet);
        return (Math.Min(YieldOf(field).Single().Num, ships.Sum(ship => ship.Stats.Cargo)), ships.Sum(ship => ship.Stats.Gathering));
    }

    internal FleetAction? Find(long fleetId) => Open.Find(action => action.Fleet.Id == fleetId);

    /// <summary>Stops a player's fleet at its work.</summary>
    /// <returns>Null if it is not at work.</returns>
    internal MapThing? Interrupt(Player player, long fleetId)
    {
        if (Find(fleetId) is not { } action || action.Fleet.OwnerId != player.Id)
        {
            return null;
        }

        Stop(action);
        return action.Fleet;
    }

    private int WhyNothingToDo(Player player, MapThing target) =>
        World.Module<Shields>().Protects(target) ? Say.FleetMeetsShield
        : MapItemSort.IsField(target.Sort) ? Say.FleetFindsNoRoom
        : World.Module<LeagueAgreements>().Spares(player, target) ? Say.AgreementForbidsIt
        : MapBattles.IsOfLeague(player, target) ? Say.FleetMeetsLeague
        : Say.FleetNotNeeded;

    /// <summary>Whether it is called home or attacked, a fleet keeps what it has gathered so far.</summary>
    private void Stop(FleetAction action)
    {
        Open.Remove(action);
        if (MapItemSort.IsField(action.TargetSort) && Systems.Find(action.Area, action.TargetId, action.TargetSort) is { } field)
        {
            World.Find(action.Fleet.OwnerId)!.Give(YieldOf(field).Single().Sort, 0, action.GatheredBy(Clock.Now));
            Mines.Take(field, action.GatheredBy(Clock.Now));
            Systems.Put(field);
        }
    }

    /// <summary>A field has room for one battle at a time. A fleet that can't have the fight that it came for takes a free slot.</summary>
    private bool BeginAtField(Player player, MapThing fleet, Journey journey, MapThing field)
    {
        var (battles, rival) = (World.Module<MapBattles>(), Mines.WorkAt(field).FirstOrDefault(work => work.Fleet.Id == journey.Ousts));
        if (field.BattleId == 0 && rival is not null && battles.Attack(fleet, field, rival.Fleet))
        {
            Stop(rival);
            return true;
        }

        if (field.BattleId > 0 && rival is null && journey.IsForBattle && battles.Attack(fleet, field))
        {
            return true;
        }

        if (Mines.FreeSlot(field, journey.Slot) is not { } slot)
        {
            return false;
        }

        journey.Slot = slot;
        journey.Ousts = 0;
        var work = Work(player, fleet, field);
        work.Slot = slot;
        Systems.Put(field);
        World.Module<Prospectors>().Notice(player, work);
        return true;
    }

    private bool BeginElsewhere(Player player, MapThing fleet, MapThing target)
    {
        if (Holdings.IsHolding(target.Sort))
        {
            return World.Module<Sieges>().Arrive(player, fleet, target);
        }

        // The building may have come to the fleet's league since it set out.
        if (Works.IsWork(target) && target.BattleId == 0 && MapBattles.IsOfLeague(player, target))
        {
            return World.Module<Portals>().Pass(fleet, target);
        }

        var isFreeBox = target is { Sort: MapItemSort.Box, BattleId: 0 } && !Open.Exists(action => action.TargetId == target.Id);
        if (!isFreeBox && target.Sort != MapItemSort.SmallPlanet && CampEvents.SecondsAt(target) == 0)
        {
            return World.Module<MapBattles>().Attack(fleet, target);
        }

        Work(player, fleet, target);
        return true;
    }

    /// <summary>The fleet leaves the map until it is done.</summary>
    private FleetAction Work(Player player, MapThing fleet, MapThing target)
    {
        var (ships, seconds) = (fleet.Fleet!, OpenSeconds);
        var (amount, speed) = MapItemSort.IsField(target.Sort) ? HarvestOf(player, ships, target) : default;
        Systems.Remove(fleet, "it is at work at its target");
        fleet.X = target.X;
        fleet.Y = target.Y;
        fleet.Way = null;
        ships.State = ArmyState.Mine;
        if (MapItemSort.IsField(target.Sort))
        {
            seconds = Math.Max(player.IsCommander ? CommanderGatherSeconds : 1, (int)MathF.Ceiling(amount / Math.Max(1, speed)));
        }
        else if (target.Sort == MapItemSort.SmallPlanet)
        {
            ships.State = ArmyState.Discover;
            seconds = Exploration.Begin(player, ships, (int)target.Id);
        }
        else if (CampEvents.IsEvent(target.Sort))
        {
            ships.State = ArmyState.EventTask;
            seconds = CampEvents.SecondsAt(target);
        }

        Open.Add(new()
        {
            Fleet = fleet, Area = target.Area, TargetId = target.Id, TargetSort = target.Sort, End = Clock.Now + seconds,
            Amount = amount, Speed = (float)amount / seconds,
        });
        World.Plan(Clock.Now + seconds, new FleetActionEnds(fleet.Id));
        World.Module<Missions>().Changed(player);
        return Open[^1];
    }

    /// <summary>A fleet that was attacked meanwhile has been driven off, or has begun anew.</summary>
    private void OnTime(FleetActionEnds timer)
    {
        if (Open.Find(action => action.Fleet.Id == timer.FleetId && action.End <= Clock.Now) is not { } action)
        {
            return;
        }

        Open.Remove(action);
        var (fleet, player) = (action.Fleet, World.Find(action.Fleet.OwnerId)!);
        if (Systems.Find(action.Area, action.TargetId, action.TargetSort) is { } target)
        {
            Finish(player, target, action.Amount);
        }

        World.Module<Marches>().Return(player, fleet);
    }

    private void Finish(Player player, MapThing target, int gathered)
    {
        foreach (var goods in YieldOf(target))
        {
            player.Give(goods.Sort, goods.Id, gathered > 0 ? gathered : goods.Num);
        }

        if (MapItemSort.IsField(target.Sort))
        {
            Mines.Take(target, gathered);
            Systems.Put(target);
            player.Did(TaskSort.Gather, target.ResId);
            World.Module<ActivityScores>().Add(player, ActivityKind.GatherRank, gathered);
        }
        else if (target.Sort == MapItemSort.SmallPlanet)
        {
            World.Module<Exploration>().Finish(player, (int)target.Id);
        }
        else if (CampEvents.IsEvent(target.Sort))
        {
            World.Module<CampEvents>().Finish(player, target);
        }
        else if (target.Sort == MapItemSort.Box)
        {
            TakeAway(target);
            player.Did(TaskSort.Win, target.Sort);
            player.Did(TaskSort.Defeat, target.ResId);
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
        if (thing.Sort == MapItemSort.Boss)
        {
            World.Get<Wounds>().RestEnds[thing.Id] = Clock.Now + GiantRestSeconds;
            var place = BattleReport.Plain(Chat.PlaceOf(gone.Area, thing.X, thing.Y));
            World.Module<Chat>().Announce(
                NoticeId.GiantLoose, [new() { name = EnemyFleets.NameKeyOf(thing.ResId) }, place], isQuiet: true);
        }

        Systems.Put(thing);
    }
}

[Saved("fleet-action-ends")]
internal sealed record FleetActionEnds(long FleetId);

/// <summary>A new pirate or box appears near the place of one that is gone.</summary>
[Saved("respawn")]
internal sealed record Respawn(int Area, int ResId, int X, int Y);
