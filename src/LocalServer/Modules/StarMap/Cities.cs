using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The players' cities on the map: where they stand, and how they move.</summary>
public sealed class Cities : Module
{
    private const float Speed = 40;

    /// <summary>Particles for moving within a star system, at the least and for each cell, and for leaving it.</summary>
    private const int LeastPrice = 10, PricePerCell = 10, PriceBeyond = 2_000;

    /// <summary>The weakest pirates.</summary>
    private const int Lookout = 201, ThinField = 401;

    /// <summary>Two that are nearer to each other lie over one another on the map.</summary>
    private const float Width = 200;

    /// <summary>Around a new city nothing but its sun, the planets and what is put there for the newcomer is to be seen.</summary>
    private const float FirstSight = 600;

    /// <summary>How far from the best place near the sun players settle, and how far other commanders, who leave it to them.</summary>
    private static readonly Vector2 Centre = new(300, 160), Outskirts = new(1800, 1100);

    private static int JumpPrice => price_config.Of("CityJump");

    private StarSystems Systems => World.Module<StarSystems>();

    /// <summary>The map and the players' records both tell where the cities are. If one could not be read, the other mends it.</summary>
    public override void Start()
    {
        foreach (var city in Systems.Things.Where(thing => thing is { Sort: MapItemSort.City, Way: not null }))
        {
            PlanArrival(city);
        }

        foreach (var player in World.Players)
        {
            if (Systems.Things.FirstOrDefault(thing => thing.Sort == MapItemSort.City && thing.OwnerId == player.Id) is { } city)
            {
                player.Info.my_area_id = city.Area;
                player.Info.my_x = city.X;
                player.Info.my_y = city.Y;
            }
            else if (player.Info.my_area_id > 0)
            {
                Systems.Put(Build(player));
            }
        }
    }

    /// <summary>
    /// In older saves commanders lie over each other and over the player's own city, which can hardly be pressed there: they make room.
    /// </summary>
    public override void OnFirstEnter(Player player)
    {
        if (Systems.CityOf(player) is not { } own)
        {
            return;
        }

        var cities = Systems.Of(own.Area).FindAll(thing => thing.Sort == MapItemSort.City);
        foreach (var city in cities)
        {
            var place = new Vector2(city.X, city.Y);
            if (cities.Exists(other => other != city && Vector2.Distance(new(other.X, other.Y), place) < Width)
                && World.Find(city.OwnerId) is { IsCommander: true } owner && IsLeftAlone(owner))
            {
                World.Try(() => Resettle(owner, own.Area));
            }
        }
    }

    /// <summary>In the system of the same name, and near those who have come along.</summary>
    public override void OnArrive(Player player, Player before)
    {
        if (Systems.CityOf(player) is null)
        {
            Systems.Put(Build(player));
        }

        Resettle(player, player.Info.my_area_id);
    }

    public override void OnDepart(Player player) =>
        Systems.Things.Where(thing => thing.OwnerId == player.Id)
            .ToList().ForEach(thing => Systems.Remove(thing, "its owner has ascended"));

    /// <summary>Founds the player's city, unless it is on the map already.</summary>
    public void Settle(Player player, int area)
    {
        if (Systems.CityOf(player) is not null)
        {
            return;
        }

        var things = Systems.Of(area);
        var maker = new SystemMaker(World, area, things, Systems.NewId);

        // Later players have to go farther out, or their cities would overlap.
        var place = maker.FindPlace(maker.Home, new Vector2(50, 30) * World.Players.Count * World.Players.Count);
        player.Info.my_area_id = area;
        player.Info.my_x = (int)place.X;
        player.Info.my_y = (int)place.Y;
        maker.Clear(place, FirstSight);
        things.Add(Build(player));

        // Somebody to try the guard on, and something to gather, both in one view with it: tasks lead to the first field of a kind.
        maker.Add(map_res_config.GetObj(Lookout), maker.FindPlace(place - new Vector2(600, 190), new(60, 30)));
        maker.Add(map_res_config.GetObj(Lookout), maker.FindPlace(place + new Vector2(440, -340), new(40, 20)));
        var field = maker.Add(map_res_config.GetObj(ThinField), maker.FindPlace(place + new Vector2(60, -370), new(60, 20)));
        things.Remove(field);
        things.Insert(0, field);

        // Neighbours who look see who has come, and what has made room.
        Systems.ShowAll(area);
    }

    /// <summary>Moves the city and its fleets to a free place in a system, for nothing: a player's near the sun.</summary>
    public void Resettle(Player player, int area)
    {
        var city = CityFor(player);
        var maker = new SystemMaker(World, area, Systems.Of(area), Systems.NewId);
        var place = maker.FindPlace(maker.Home, player.IsCommander ? Outskirts : Centre);
        Jump(player, city, area, (int)place.X, (int)place.Y);
    }

    /// <summary>A commander has no fleet out, and nobody is on the way to attack him: his city may go elsewhere.</summary>
    internal bool IsLeftAlone(Player commander) => commander.Get<Hangar>().Fleets.Count == 0
        && !Systems.Things.Any(thing => thing.Sort == MapItemSort.City && thing.OwnerId == commander.Id
            && World.Module<Marches>().AttackersOf(thing).Count > 0);

    /// <summary>Refuses a move that the owner may not order: see <see cref="map_area_config.BarTo"/>.</summary>
    internal static void CheckMove(Player player, int area)
    {
        if (map_area_config.GetObj(player.Info.my_area_id).BarTo(map_area_config.GetObj(area)) is > 0 and var reason)
        {
            throw new Refusal(reason);
        }
    }

    /// <summary>The price of a move, in particles.</summary>
    public recv_map_ui_move_user_city_res Handle(Player player, send_map_ui_move_user_city_res request) =>
        new() { particle = PriceOf(CityFor(player), request.map_area_id, request.x, request.y) };

    public recv_map_ui_move_user_city Handle(Player player, send_map_ui_move_user_city request)
    {
        var city = CityFor(player);
        StarSystems.CheckPlace(request.map_area_id, request.x, request.y);
        CheckFlight(player, request.map_area_id, isFar: false);
        player.Pay(GoodsSort.Particle, 0, PriceOf(city, request.map_area_id, request.x, request.y));
        if (request.map_area_id != city.Area)
        {
            Jump(player, city, request.map_area_id, request.x, request.y);
            return new();
        }

        var start = World.Module<Marches>().PlaceOf(city);
        var seconds = (int)MathF.Ceiling(Vector2.Distance(start, new(request.x, request.y)) / Speed) + 1;
        city.X = (int)start.X;
        city.Y = (int)start.Y;
        city.Way = new(Clock.Now, Clock.Now + seconds, request.x, request.y, Speed) { MoveId = Systems.NewId() };
        Systems.Put(city);
        PlanArrival(city);

        // On a second order it sets out anew from where the city is.
        World.Module<Guards>().Muster(player);
        return new();
    }

    public recv_move_user_city_paymoney Handle(Player player, send_move_user_city_paymoney request)
    {
        StarSystems.CheckPlace(request.map_area_id, request.x, request.y);
        CheckFlight(player, request.map_area_id, isFar: true);
        if (!request.is_money)
        {
            return new() { need_money = JumpPrice };
        }

        player.Pay(GoodsSort.Money, 0, JumpPrice);
        Jump(player, CityFor(player), request.map_area_id, request.x, request.y);
        return new();
    }

    public void Handle(Player player, send_user_city_move_stop request) => Halt(CityFor(player));

    /// <summary>A city on its way stays where it is.</summary>
    internal void Halt(MapThing city)
    {
        if (city.Way is not null)
        {
            var place = World.Module<Marches>().PlaceOf(city);
            Arrive(city, (int)place.X, (int)place.Y);
        }
    }

    /// <summary>It is drawn by the level of its command centre.</summary>
    internal static string PictureOf(Player owner) => $"Station_{LevelOf(owner)}";

    internal void Show(MapThing city, proto_map_info record)
    {
        var (owner, way) = (World.Find(city.OwnerId)!, city.Way);
        record.pic = PictureOf(owner);
        record.mission_id = way?.MoveId ?? 0;
        record.city_info = new()
        {
            begin_time = way?.Begins ?? 0, end_time = way?.Ends ?? 0, tx = way?.X ?? 0, ty = way?.Y ?? 0, speed = way?.Speed ?? 0,
            shield_time = World.Module<Shields>().TimeLeft(city), wanted_num = owner.Info.wanted_num,
        };
    }

    /// <summary>A player's city, at the place that the player's record names.</summary>
    internal static MapThing Build(Player player) => new()
    {
        Id = player.World.Module<StarSystems>().NewId(), Sort = MapItemSort.City, OwnerId = player.Id,
        Area = player.Info.my_area_id, X = player.Info.my_x, Y = player.Info.my_y,
    };

    /// <summary>The city may have been stopped or sent elsewhere meanwhile.</summary>
    internal void OnTime(CityArrives timer)
    {
        if (Systems.FindCity(timer.CityId) is { Way: { } way } city && way.MoveId == timer.MissionId)
        {
            Arrive(city, way.X, way.Y);
        }
    }

    internal static int LevelOf(Player owner) => Math.Max(1, Buildings.LevelOf(owner, BuildSort.Core));

    /// <summary>Only the items for a jump take a city across the border of the safe systems, or past closed stargates.</summary>
    /// <param name="isFar">To any system that a stargate opens; else only to a neighbour.</param>
    private static void CheckFlight(Player player, int area, bool isFar)
    {
        CheckMove(player, area);
        var home = player.Info.my_area_id;
        if (area == home)
        {
            return;
        }

        var ways = planet_line_config.GetList()
            .Where(route => isFar ? route.PositionIn(area) is not null : route == planet_line_config.Between(home, area)).ToList();
        var refusal = ways.Count == 0 ? Say.SystemTooFar
            : map_area_config.GetObj(home).IsSafe != map_area_config.GetObj(area).IsSafe ? Say.NoMoveAcrossSafeBorder
            : !ways.Exists(route => Roads.IsOpenTo(player, route)) ? Say.GateOnRouteClosed
            : 0;
        if (refusal > 0)
        {
            throw new Refusal(refusal);
        }
    }

    private static int PriceOf(MapThing city, int area, int x, int y) =>
        area == city.Area
            ? LeastPrice + (int)(Vector2.Distance(new(city.X, city.Y), new(x, y)) * PricePerCell / map_area_config.CellSize)
            : PriceBeyond;

    /// <summary>A city cannot run from a battle.</summary>
    private MapThing CityFor(Player player)
    {
        var city = Systems.CityOf(player) ?? throw new Refusal(Say.TargetGone);
        return city.BattleId == 0 ? city : throw new Refusal(Say.NotDuringBattle);
    }

    private void PlanArrival(MapThing city) =>
        World.PlanIfMissing(city.Way!.Ends, new CityArrives(city.Id, city.Way.MoveId));

    private void Arrive(MapThing city, int x, int y)
    {
        city.X = x;
        city.Y = y;
        city.Way = null;
        var player = World.Find(city.OwnerId)!;
        player.Info.my_area_id = city.Area;
        player.Info.my_x = x;
        player.Info.my_y = y;
        Systems.Put(city);
        World.Module<Guards>().Muster(player);
        if (!player.IsCommander)
        {
            World.Module<Features>().Open(player);

            // Some tasks are for those who live beyond the starter system.
            World.Module<TaskLists>().ShowRedPoints(player);
        }
    }

    private void Jump(Player player, MapThing city, int area, int x, int y)
    {
        World.Module<Marches>().LoseSight(city);
        if (area != city.Area)
        {
            Systems.Transfer(city, area);
        }

        Arrive(city, x, y);
        World.Module<LeagueHall>().OnMoved(player);
        World.Module<Marches>().Follow(player);
        World.Module<Missions>().TellOwner(player);
    }
}

[Saved("city-arrives")]
internal sealed record CityArrives(long CityId, long MissionId);
