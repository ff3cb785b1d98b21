using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What a battle changes on the map.</summary>
public sealed partial class MapBattles
{
    private const int PeaceSeconds = 600;

    private FleetActions Actions => World.Module<FleetActions>();

    /// <param name="tag">The id of the target.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        var things = Systems.EndBattle(battleId);
        var fleets = things.FindAll(thing => MapItemSort.IsFleet(thing.sort_id) && thing.user_id > 0);
        if (things.Find(thing => thing.id == tag) is { } target)
        {
            if (MapItemSort.IsField(target.sort_id))
            {
                SettleField(target, fleets, outcome);
            }
            else if (target.sort_id == MapItemSort.City)
            {
                SettleCity(target, outcome);
                Wanted.Blame(World.Find(target.user_id)!, outcome);
            }
            else if (target.user_id == 0)
            {
                SettleEnemy(target, outcome);
            }

            if (outcome.Winner == Side.Attackers)
            {
                CountVictory(target, outcome);
            }
        }

        fleets.ForEach(Marches.LeaveBattle);
        World.Module<GuardTeams>().OnBattleOver(battleId, outcome);
    }

    /// <summary>A band on patrol counts as the outlaws that it belongs to.</summary>
    internal void CountVictory(proto_map_info target, Outcome outcome)
    {
        var winners = outcome.Of(Side.Attackers).Select(fleet => World.Find(fleet.UserId)).OfType<Player>().Distinct().ToList();
        if (target.sort_id == MapItemSort.Boss && winners.Count > 0)
        {
            World.Module<Chat>().Announce(NoticeId.GiantDefeated, winners[0], more: new() { name = EnemyFleets.NameKeyOf(target.res_id) });
        }

        foreach (var player in winners)
        {
            player.Did(TaskSort.Win, map_res_config.Find(target.res_id)?.Map_Sort_Id ?? target.sort_id);
            if (target.res_id > 0)
            {
                player.Did(TaskSort.Defeat, target.res_id);
            }
        }
    }

    /// <summary>The first of the winners that still has a ship stays to gather.</summary>
    private void SettleField(proto_map_info field, List<proto_map_info> fleets, Outcome outcome)
    {
        var winner = outcome.Fleets.FirstOrDefault(fleet => fleet.Fleet.Side == outcome.Winner && fleet.Ships.Any(ship => ship.Hull > 0));
        if (fleets.Find(fleet => fleet.id == winner?.Fleet.Id) is { } gatherer)
        {
            fleets.Remove(gatherer);
            Actions.Begin(gatherer, field);
        }
        else
        {
            Systems.Put(field);
        }
    }

    /// <summary>The owner loses what was plundered. Of what has been spent meanwhile, the attackers get nothing.</summary>
    internal void SettleCity(proto_map_info city, Outcome outcome)
    {
        var (owner, robbers) = (World.Find(city.user_id)!, outcome.Of(Side.Attackers).ToList());

        // Ships may have been lost since their holds were filled.
        robbers.ForEach(fleet => fleet.Plunder = fleet.Plunder.AtMost(fleet.Cargo));
        var (there, taken) = (Exposed(owner), robbers.Aggregate(default(Stock), (sum, fleet) => sum + fleet.Plunder));
        float Share(Func<Stock, float> of) => Math.Min(1, of(there) / Math.Max(1, of(taken)));
        var (money, particles, metal) = (Share(stock => stock.GameMoney), Share(stock => stock.Particle), Share(stock => stock.Metal));
        var losses = outcome.Of(Side.Defenders).First().Loot;
        foreach (var fleet in robbers)
        {
            fleet.Plunder = new(fleet.Plunder.GameMoney * money, fleet.Plunder.Particle * particles, fleet.Plunder.Metal * metal);
            losses.AddRange(fleet.Plunder.ToDrops().Select(drop => drop with { Num = -drop.Num }));
        }

        World.Module<AttackNotices>().Note(owner, robbers);
        World.Module<CityRepairs>().Book(owner, outcome.Of(Side.Defenders).First());
        if (outcome.Winner == Side.Attackers)
        {
            // A hunter who has been paid no longer sees how strong the city is. Raising the shield tells the map so.
            World.Module<Wanted>().PayBounties(owner, outcome);
            World.Module<Shields>().Protect(city, PeaceSeconds);
            Raiders.GoEasyOn(owner);
        }
        else
        {
            Systems.Put(city);
        }
    }

    private void SettleEnemy(proto_map_info target, Outcome outcome)
    {
        var wounds = World.Get<Wounds>().Hulls;
        if (outcome.Winner == Side.Attackers)
        {
            wounds.Remove(target.id);
            World.Get<Wounds>().RestEnds.Remove(target.id);
            if (target.sort_id == MapItemSort.Event)
            {
                World.Module<CampEvents>().SettleVictory(target, outcome);
            }
            else if (target.sort_id == MapItemSort.Fortress)
            {
                World.Module<Fortresses>().SettleVictory(target, outcome);
            }

            Actions.TakeAway(target);
        }
        else if (MapItemSort.IsFleet(target.sort_id))
        {
            World.Module<Patrols>().GoOn(target);
        }
        else
        {
            if (target.sort_id == MapItemSort.Boss)
            {
                wounds[target.id] = outcome.Of(Side.Defenders).Where(fleet => fleet.UserId == 0).SelectMany(fleet => fleet.Ships)
                    .ToDictionary(ship => ship.Ship.ArmyId, ship => ship.Hull);
                World.Module<Rallies>().OnWounded(target);
            }

            Systems.Put(target);
        }
    }
}
