using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Makes what a player sees of a thing on the map, whenever it is sent: from the thing, from whoever owns it, and from what this player
/// may know. Nothing of it is kept, so it never differs from what other windows show.
/// </summary>
public sealed class MapRecords : Module
{
    private Leagues Leagues => World.Module<Leagues>();

    public proto_map_info Of(Player viewer, MapThing thing)
    {
        var (owner, isFleet) = (World.Find(thing.OwnerId), MapItemSort.IsFleet(thing.Sort));
        var waves = isFleet ? WavesAt(thing) : [];
        var facts = FactsOf(viewer, thing, waves);
        var record = new proto_map_info
        {
            id = thing.Id, sort_id = thing.Sort, res_id = thing.ResId, map_area_id = thing.Area, x = thing.X, y = thing.Y,
            lv = facts.Level, power = facts.Power, state = facts.State,
            world_camp_id = thing.Camp, task_id = thing.TaskId, last_end_time = thing.Until,
            user_id = thing.OwnerId, user_pic = owner?.Info.user_pic ?? "",
            short_user_name = owner?.ShortName() ?? waves.FirstOrDefault()?.Owner.short_user_name ?? new(),
            short_guild_info = LeagueOf(thing), battle_id = thing.BattleId, battle_user_list = FightersAt(thing),
        };
        if (isFleet)
        {
            World.Module<Marches>().Show(thing, [.. waves.Take(1).SelectMany(wave => wave.Ships).Where(ship => ship.Hull > 0)], record);
        }
        else if (thing.Sort == MapItemSort.City)
        {
            World.Module<Cities>().Show(thing, record);
        }
        else if (Holdings.IsHolding(thing.Sort))
        {
            World.Module<Holdings>().Show(viewer, record);
        }
        else if (Works.IsWork(thing))
        {
            World.Module<Works>().Show(thing, record);
        }
        else if (MapItemSort.IsField(thing.Sort))
        {
            World.Module<Mines>().Show(thing, record);
        }
        else if (CampEvents.IsEvent(thing.Sort))
        {
            World.Module<CampEvents>().Show(thing, record);
        }
        else if (thing.Sort is MapItemSort.Fortress or MapItemSort.SafeFortress or MapItemSort.Tower)
        {
            World.Module<Fortresses>().Show(thing, record);
        }

        return record;
    }

    /// <summary>What of a city, a fleet or a holding changes by itself.</summary>
    internal MapFacts FactsOf(Player viewer, MapThing thing) =>
        FactsOf(viewer, thing, MapItemSort.IsFleet(thing.Sort) ? WavesAt(thing) : []);

    /// <summary>How strong a city is has to be found out, and not everybody knows it.</summary>
    internal int PowerKnownTo(Player player, MapThing thing) =>
        thing.Sort == MapItemSort.City && !World.Module<Spies>().Knows(player, thing) ? 0 : PowerOf(thing);

    /// <summary>What who comes to fight there has to reckon with.</summary>
    internal int PowerOf(MapThing thing) => thing.Sort switch
    {
        MapItemSort.City => FieldPower.Of(MapBattles.DefendersOfCity(World.Find(thing.OwnerId)!)),
        MapItemSort.Planet or MapItemSort.StarGate => World.Module<Sieges>().PowerOf(World.Module<Holdings>().Of(thing.Id)),
        MapItemSort.SmallPlanet => World.Module<Exploration>().PowerFor(planet_config.GetObj((int)thing.Id)),
        MapItemSort.Event or MapItemSort.FortressEvent => CampEvents.PowerOf(thing),
        _ => FieldPower.Of(WavesAt(thing)),
    };

    /// <summary>The league that owns a thing, or whose member does; an empty record for none.</summary>
    internal proto_short_guild_info LeagueOf(MapThing thing)
    {
        var league = thing.LeagueId > 0 ? Leagues.Find(thing.LeagueId)
            : Holdings.IsHolding(thing.Sort) ? Leagues.HolderOf(thing.Sort, thing.Id)
            : Works.IsWork(thing) || GuardPatrols.IsPatrol(thing) ? World.Module<Works>().HolderAt(thing.Area)
            : null;
        return league?.Card() ?? World.Find(thing.OwnerId)?.Info.short_guild_info ?? new();
    }

    /// <param name="waves">The ships of a fleet; not read for anything else.</param>
    private MapFacts FactsOf(Player viewer, MapThing thing, List<FightFleet> waves) => thing.Sort switch
    {
        MapItemSort.City => new(Cities.LevelOf(World.Find(thing.OwnerId)!), PowerKnownTo(viewer, thing), default),
        MapItemSort.Planet or MapItemSort.StarGate => new(thing.Level, PowerOf(thing), World.Module<Holdings>().StateOf(thing)),
        var sort when MapItemSort.IsFleet(sort) => new(thing.Level, FieldPower.Of(waves), Marches.StateOf(thing)),
        _ => new(thing.Level, PowerOf(thing), default),
    };

    /// <summary>A player's or a commander's fleet, or the computer's ships at any other thing; none for most.</summary>
    private List<FightFleet> WavesAt(MapThing thing) =>
        thing.OwnerId == 0 ? World.Module<MapBattles>().EnemiesAt(thing)
        : thing.Fleet is { } fleet ? [FightFleets.Of(World.Find(thing.OwnerId)!, fleet, default)]
        : [];

    private List<proto_user_ask_info> FightersAt(MapThing thing) =>
    [
        .. (World.Module<Battles>().Find(thing.BattleId)?.Fleets ?? []).Where(fleet => !fleet.Fleet.IsLikeness)
            .GroupBy(fleet => World.Find(fleet.UserId)).Where(fleets => fleets.Key is not null)
            .Select(fleets => (Player: fleets.Key!, Power: FieldPower.Of(fleets.Select(fleet => fleet.Fleet))))
            .Select(fighter => new proto_user_ask_info
            {
                user_id = fighter.Player.Id, short_user_name = fighter.Player.ShortName(), user_pic = fighter.Player.Info.user_pic,
                short_guild_info = fighter.Player.Info.short_guild_info, user_power = fighter.Power,
            }),
    ];
}

internal readonly record struct MapFacts(int Level, int Power, sbyte State);
