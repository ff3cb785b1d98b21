/*
 * Applies the result of a finished battle to the star map. Settle ends the battle on the map,
 * picks the target out of the things that were in it, and passes it on by kind: field, city, or
 * something without an owner. Victories are counted after that, and last the players' fleets leave
 * the battle. The steps share the outcome and change it: plunder is cut down and the city's losses
 * are written into it, so they must run before anyone reads those figures.
 */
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
        // Only players' fleets are sent off at the end. A player's fleet that was itself the
        // target is among them and needs no branch below.
        var fleets = things.FindAll(thing => MapItemSort.IsFleet(thing.Sort) && thing.OwnerId > 0);
        if (things.Find(thing => thing.Id == tag) is { } target)
        {
            if (MapItemSort.IsField(target.Sort))
            {
                SettleField(target, fleets, outcome);
            }
            else if (target.Sort == MapItemSort.City)
            {
                SettleCity(target, outcome);
                Wanted.Blame(World.Find(target.OwnerId)!, outcome);
            }
            else if (target.OwnerId == 0)
            {
                SettleEnemy(target, outcome);
            }

            if (outcome.Winner == Side.Attackers)
            {
                CountVictory(target, outcome);
            }
        }

        // A fleet that stays to gather has been taken out of this list by SettleField, or it would
        // be sent off as well.
        fleets.ForEach(Marches.LeaveBattle);
        World.Module<GuardTeams>().OnBattleOver(battleId, outcome);
    }

    /// <summary>A band on patrol counts as the outlaws that it belongs to.</summary>
    internal void CountVictory(MapThing target, Outcome outcome)
    {
        // OfType drops the computer's fleets, for which no player is found, and Distinct counts a
        // player with several fleets once.
        var winners = outcome.Of(Side.Attackers).Select(fleet => World.Find(fleet.UserId)).OfType<Player>().Distinct().ToList();
        if (target.Sort == MapItemSort.Boss && winners.Count > 0)
        {
            World.Module<Chat>().Announce(NoticeId.GiantDefeated, winners[0], more: new() { name = EnemyFleets.NameKeyOf(target.ResId) });
        }

        foreach (var player in winners)
        {
            player.Did(TaskSort.Win, map_res_config.Find(target.ResId)?.Map_Sort_Id ?? target.Sort);
            if (target.ResId > 0)
            {
                player.Did(TaskSort.Defeat, target.ResId);
            }
        }
    }

    /// <summary>The first of the winners that still has a ship stays to gather.</summary>
    private void SettleField(MapThing field, List<MapThing> fleets, Outcome outcome)
    {
        // Only this one fleet is considered. If it belongs to the computer or follows its city, no
        // other takes its place and the field goes back on the map free.
        var winner = outcome.Fleets.FirstOrDefault(fleet => fleet.Fleet.Side == outcome.Winner && fleet.Ships.Any(ship => ship.Hull > 0));
        if (fleets.Find(fleet => fleet.Id == winner?.Fleet.Id) is { Fleet.Journey.FollowsCity: false } gatherer)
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
    internal void SettleCity(MapThing city, Outcome outcome)
    {
        var (owner, robbers) = (World.Find(city.OwnerId)!, outcome.Of(Side.Attackers).ToList());

        // Ships may have been lost since their holds were filled.
        robbers.ForEach(fleet => fleet.Plunder = fleet.Plunder.AtMost(fleet.Cargo));
        // Both totals are taken before the loop below changes any plunder, and after the holds
        // have set their limits.
        var (there, taken) = (Exposed(owner), robbers.Aggregate(default(Stock), (sum, fleet) => sum + fleet.Plunder));
        // The part of the plunder that can still be paid, for each kind of goods by itself. If two
        // fleets took 300 and 100 metal but 200 is left, the share is 0.5 and they get 150 and 50.
        // The 1 below the line prevents a division by zero when nothing was taken.
        float Share(Func<Stock, float> of) => Math.Min(1, of(there) / Math.Max(1, of(taken)));
        var (money, particles, metal) = (Share(stock => stock.GameMoney), Share(stock => stock.Particle), Share(stock => stock.Metal));
        var losses = outcome.Of(Side.Defenders).First().Loot;
        foreach (var fleet in robbers)
        {
            fleet.Plunder = new(fleet.Plunder.GameMoney * money, fleet.Plunder.Particle * particles, fleet.Plunder.Metal * metal);
            // The owner's losses stand as negative drops in the loot of the first defender, so
            // they match what the robbers keep.
            losses.AddRange(fleet.Plunder.ToDrops().Select(drop => drop with { Num = -drop.Num }));
        }

        if (!outcome.Watchers.Contains(owner))
        {
            World.Module<AttackNotices>().Note(owner, robbers);
        }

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

    private void SettleEnemy(MapThing target, Outcome outcome)
    {
        var wounds = World.Get<Wounds>().Hulls;
        if (outcome.Winner == Side.Attackers)
        {
            // A beaten enemy's id must leave both tables, or its entries would stay for a thing
            // that is gone.
            wounds.Remove(target.Id);
            World.Get<Wounds>().RestEnds.Remove(target.Id);
            // These two settle their victory while the target is still in place; TakeAway comes
            // after them.
            if (target.Sort == MapItemSort.Event)
            {
                World.Module<CampEvents>().SettleVictory(target, outcome);
            }
            else if (target.Sort == MapItemSort.Fortress)
            {
                World.Module<Fortresses>().SettleVictory(target, outcome);
            }

            Actions.TakeAway(target);
        }
        else if (MapItemSort.IsFleet(target.Sort))
        {
            World.Module<Patrols>().GoOn(target);
        }
        else
        {
            if (target.Sort == MapItemSort.Boss)
            {
                // Replaces the earlier wounds with the hulls left now, by row of the enemy fleet;
                // ships of players who helped the giant don't count. EnemiesAt takes the lower of
                // full and stored hull, so a ship of 500 left with 120 starts the next battle with
                // 120. Two ships of the same row would make ToDictionary throw.
                wounds[target.Id] = outcome.Of(Side.Defenders).Where(fleet => fleet.UserId == 0).SelectMany(fleet => fleet.Ships)
                    .ToDictionary(ship => ship.Ship.ArmyId, ship => ship.Hull);
                World.Module<Rallies>().OnWounded(target);
            }

            Systems.Put(target);
        }
    }
}
