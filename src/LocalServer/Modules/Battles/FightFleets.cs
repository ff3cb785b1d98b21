using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The world's fleets and cities as they go into a fight, and what comes back from it.</summary>
public static class FightFleets
{
    /// <summary>The city's ground is a wide oval; on the field of battle its towers stand in a ring.</summary>
    private const float TowerScaleX = 0.42f, TowerScaleY = 0.84f;

    /// <summary>The row of the formation in which the computer flies.</summary>
    private const int Wedge = 2;

    /// <summary>A player's fleet, with the damage that it has, to keep the damage that it takes.</summary>
    /// <param name="local">What the place of the battle adds.</param>
    public static FightFleet Of(Player player, Fleet fleet, Side side, Bonuses? local = null) =>
        new(side, [.. Fleets.LineUp(player, fleet, local).Select(ship => Of(ship) with { Hull = ship.HullLeft })])
        {
            Owner = player.Card(), Id = fleet.Id, KeepsDamage = true,
        };

    /// <summary>A player's fleet with whole ships, which the battle does not harm.</summary>
    public static FightFleet Whole(Player player, Fleet fleet, Side side, Bonuses? local = null) =>
        new(side, [.. Fleets.LineUp(player, fleet, local, withWrecks: true).Select(Of)]) { Owner = player.Card(), Id = fleet.Id };

    /// <summary>A commander's whole ships, made as strong as asked.</summary>
    public static List<FightShip> Matched(Player commander, Fleet fleet, double power) =>
        OfPower(power, Whole(commander, fleet, Side.Defenders).Ships);

    /// <summary>The station, with which the side falls, and the towers.</summary>
    public static FightFleet CityOf(Player owner)
    {
        FightShip Damaged(FightShip ship, Structure structure) =>
            ship with { Hull = CityRepairs.HullLeft(ship.Stats.Hull, structure.RepairEnds, owner.World.Clock.Now) };
        var places = owner.Get<CityState>().Buildings.SelectMany(kind => kind.Towers).ToDictionary(tower => tower.Place);
        var towers = CityDefence.TowersOf(owner).Select(tower => Damaged(Tower(tower.Stats, tower.Place), places[tower.Place]));
        var station = Damaged(Station(CityDefence.StationOf(owner)), CityRepairs.StationOf(owner));
        return new(Side.Defenders, [station, .. towers]) { Owner = owner.Card() };
    }

    /// <summary>A ship that nobody owns, at a place of a wedge; beyond the fifth, further wedges follow behind.</summary>
    public static FightShip Unowned(rig_config design, int equipLevel, equip_config? device, int place, Bonuses? bonuses = null)
    {
        const int WedgesApart = 130;
        var spot = Formation.Plain(Wedge).Places[place % Fleet.Size];
        return new(ShipStats.Of(design, equipLevel, device, bonuses))
        {
            Rank = design.Rank, X = spot.X - (place / Fleet.Size * WedgesApart), Y = spot.Y,
        };
    }

    /// <summary>Whole ships made as strong as is asked, a veteran's weaker and a beginner's stronger than they are.</summary>
    public static List<FightShip> OfPower(double power, IEnumerable<FightShip> ships)
    {
        var all = ships.ToList();
        var factor = (float)power / Math.Max(1, all.Sum(ship => ship.Stats.Power));
        return all.ConvertAll(ship => ship.Stats.Times(factor) is var stats ? ship with { Stats = stats, Hull = stats.Hull } : ship);
    }

    /// <summary>
    /// Ships of some power for a fight that is offered to a player who has as much. Equals win only every other time, so these are taken by
    /// surprise and come in two groups.
    /// </summary>
    public static List<FightFleet> Surprised(double power, FightFleet fleet)
    {
        const int SecondsApart = 40;
        var ships = OfPower(power, fleet.Ships);
        var first = Math.Max(1, ships.Count / 2);
        return [fleet with { Ships = ships[..first] }, fleet with { Ships = ships[first..], ArrivesAt = SecondsApart }];
    }

    /// <summary>The computer as the owner of a fleet. Lists of reports take its name from its league.</summary>
    /// <param name="nameKey">The key of a text, which each client has in its own language.</param>
    public static proto_short_user_info Computer(string nameKey) => new()
    {
        short_user_name = new() { user_name = nameKey, user_nickname = nameKey },
        short_guild_info = new() { guild_name = nameKey, guild_nickname = nameKey },
    };

    internal static FightShip Station(ShipStats stats) => new(stats) { IsMain = true };

    internal static FightShip Tower(ShipStats stats, int place)
    {
        var row = build_posi_config.GetObj((short)place);
        return new(stats) { X = (int)(row.X * TowerScaleX), Y = (int)(row.Y * TowerScaleY) };
    }

    /// <summary>Leaves the ships as the battle has, and lets the captains share what their fleet has learned.</summary>
    internal static List<proto_report_hero_info> BookLosses(Player player, FleetOutcome fleet)
    {
        var hangar = player.Get<Hangar>();
        foreach (var tally in fleet.Ships.Where(_ => fleet.Fleet.KeepsDamage))
        {
            hangar.FindShip(tally.Ship.ShipId)?.SetHull(tally.Hull, tally.Ship.Stats.Hull);
        }

        var captains = fleet.Ships.Select(tally => hangar.FindCaptain(tally.Ship.CaptainId)).OfType<Captain>().ToList();
        var exp = (int)(fleet.Exp * (1 + Effects.Of(player)[EffectId.CaptainExp]));
        var lines = captains.ConvertAll(captain => Teach(captain, exp / captains.Count));
        Fleets.Refresh(player);
        return lines;
    }

    private static proto_report_hero_info Teach(Captain captain, int exp)
    {
        var line = new proto_report_hero_info
        {
            hero_pic = captain.Row.Pic, rank = captain.Row.Rank, old_lv = captain.Level, old_exp = captain.Exp, exp = exp,
        };
        captain.Learn(exp);
        line.new_lv = captain.Level;
        line.new_exp = captain.Exp;
        return line;
    }

    private static FightShip Of(FleetShip ship) => new(ship.Stats)
    {
        X = ship.X, Y = ship.Y, ShipId = ship.Ship.Id, CaptainId = ship.Captain.Id, ArmyId = (int)ship.Ship.Id,
        Rank = ship.Ship.Design.Rank,
        HeroId = ship.Captain.HeroId, HeroRank = ship.Captain.Row.Rank,
        DeviceId = rig_position_config.MainWeaponOf(ship.Ship.Design.RigSortId)?.Id ?? 0,
    };
}
