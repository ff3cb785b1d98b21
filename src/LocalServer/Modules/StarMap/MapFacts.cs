using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What the map shows of players and leagues is copied from them whenever a thing goes out to a client, so that it never differs from
/// what other windows show.
/// </summary>
internal static class MapFacts
{
    public static void Update(World world, proto_map_info thing)
    {
        world.Module<Shields>().UpdateTimeLeft(thing);
        world.Module<Marches>().BringUpToDate(thing);
        if (thing.sort_id == MapItemSort.Fortress)
        {
            world.Module<Fortresses>().Show(thing);
        }

        if (Holdings.IsHolding(thing.sort_id))
        {
            world.Module<Holdings>().Show(thing);
        }
        else if (Works.IsWork(thing))
        {
            world.Module<Works>().Show(thing);
        }
        else if ((thing.sort_id == MapItemSort.City || MapItemSort.IsFleet(thing.sort_id)) && world.Find(thing.user_id) is { } owner)
        {
            thing.short_user_name = owner.ShortName();
            thing.user_pic = owner.Info.user_pic;
            thing.short_guild_info = owner.Info.short_guild_info;
            if (thing.city_info is { } city)
            {
                thing.lv = Math.Max(1, Buildings.LevelOf(owner, BuildSort.Core));
                thing.pic = $"Station_{thing.lv}";

                // What a player's spies have found out is told to him alone: see StarSystems.
                thing.power = 0;
                city.wanted_num = owner.Info.wanted_num;
            }
            else if (owner.Get<Hangar>().FindFleet(thing.id) is { } fleet)
            {
                var fit = FightFleets.Of(owner, fleet, default);
                thing.power = FieldPower.Of(fit);
                thing.team_info!.rig_list = ShipsOf(fit.Ships.Count > 0 ? fit.Ships : WrecksOf(owner, fleet));
            }
        }
        else if (CampEvents.IsEvent(thing.sort_id))
        {
            world.Module<CampEvents>().Show(thing);
        }
        else if (thing.sort_id == MapItemSort.SmallPlanet)
        {
            thing.power = ExplorationRules.PowerFor(planet_config.GetObj((int)thing.id));
        }
        else if (world.Module<MapBattles>().EnemiesAt(thing) is [var first, ..] waves)
        {
            thing.power = FieldPower.Of(waves);
            thing.team_info?.rig_list = ShipsOf([.. first.Ships.Where(ship => ship.Hull > 0)]);
        }
    }

    /// <summary>They are seen only where nothing else is left. A fleet that is all in the dock goes by its sign.</summary>
    private static List<FightShip> WrecksOf(Player owner, Fleet fleet) =>
    [
        .. FightFleets.Whole(owner, fleet, default).Ships
            .Where(ship => owner.Get<Hangar>().FindShip(ship.ShipId) is { RepairEnds: 0 }),
    ];

    /// <summary>In their formation, around its middle; a little further apart, or their wings would overlap.</summary>
    private static List<proto_rig_posi_info> ShipsOf(IReadOnlyList<FightShip> ships) =>
    [
        .. ships.Select((ship, place) => new proto_rig_posi_info
        {
            rig_id = ship.Stats.RigId, posi = (sbyte)(place + 1),
            x = ship.X - (int)ships.Average(other => other.X), y = (int)(1.2 * (ship.Y - ships.Average(other => other.Y))),
        }),
    ];
}
