using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A player's captains and ships, what is fitted to them, and the fleets made of them.</summary>
[Saved("hangar")]
public sealed class Hangar
{
    public List<Captain> Captains { get; set; } = [];

    public List<Ship> Ships { get; set; } = [];

    public List<Core> Cores { get; set; } = [];

    /// <summary>The formations that have been asked for so far: see <see cref="FormationOf"/>.</summary>
    public List<Formation> Formations { get; set; } = [];

    /// <summary>The fleets that are out, wherever.</summary>
    public List<Fleet> Fleets { get; set; } = [];

    /// <summary>Who defends the city; without captains, the strongest at home do.</summary>
    public Fleet Defence { get; set; } = new();

    public long LastId { get; set; }

    /// <summary>By the captain who was promised: who came the last time.</summary>
    public Dictionary<int, int> Substitutes { get; set; } = [];

    public Captain? FindCaptain(long id) => Captains.Find(captain => captain.Id == id);

    public Ship? FindShip(long id) => Ships.Find(ship => ship.Id == id);

    public Fleet? FindFleet(long id) => Fleets.Find(fleet => fleet.Id == id);

    public Ship? ShipOf(Captain captain) => FindShip(captain.ShipId);

    public Captain? CaptainOf(Ship ship) => ship.Id == 0 ? null : Captains.Find(captain => captain.ShipId == ship.Id);

    public Core? CoreOf(Ship ship) => Cores.Find(core => core.Id == ship.CoreId);

    public Fleet? FleetOf(Captain captain) => Fleets.Find(fleet => fleet.Captains.Contains(captain.Id));

    /// <summary>A <see cref="HeroState"/>. It follows from the fleet, so that no captain stays busy when the fleet is gone.</summary>
    public sbyte StateOf(Captain captain) => FleetOf(captain)?.CaptainState ?? HeroState.Free;

    /// <summary>At home, on a ship that can go out.</summary>
    public bool IsReady(Captain captain) => StateOf(captain) == HeroState.Free && ShipOf(captain) is { IsFit: true };

    /// <summary>Whether the player can man the five ships that arena and team raids ask for.</summary>
    public bool HasTeam() => Captains.Count(captain => captain.ShipId > 0) >= Fleet.Size;

    public Formation FormationOf(int id)
    {
        id = formation_config.GetObj(id).Id;
        if (Formations.Find(formation => formation.Id == id) is not { } formation)
        {
            Formations.Add(formation = Formation.Plain(id));
        }

        return formation;
    }

    /// <summary>One whom the client knows from an offer keeps the id.</summary>
    public Captain Add(Captain captain)
    {
        captain.Id = captain.Id > 0 ? captain.Id : ++LastId;
        Captains.Add(captain);
        return captain;
    }

    public Ship Add(Ship ship)
    {
        ship.Id = ++LastId;
        Ships.Add(ship);
        return ship;
    }
}

/// <summary>Up to five captains on their ships, in a formation.</summary>
public sealed class Fleet
{
    public const int Size = FleetSize.Most;

    /// <summary>On the star map, the id of the thing that stands for it.</summary>
    public long Id { get; set; }

    /// <summary>What the player knows it by, from 1.</summary>
    public int Number { get; set; }

    /// <summary>In the order of the formation's places.</summary>
    public List<long> Captains { get; set; } = [];

    public int Formation { get; set; } = 1;

    /// <summary>The <see cref="HeroState"/> of its captains.</summary>
    public sbyte CaptainState { get; set; } = HeroState.Out;

    /// <summary>What it is doing, an <see cref="ArmyState"/>.</summary>
    public sbyte State { get; set; }

    /// <summary>Where the fleet is going. It counts only on the star map.</summary>
    public Journey Journey { get; set; } = new();

    /// <summary>Null unless a trading ship flies with it. A fleet without captains is that ship alone.</summary>
    public TradeLoad? Load { get; set; }

    /// <summary>It waits beside the city when it is home, where other fleets break up.</summary>
    public bool IsGuard { get; set; }

    /// <summary>A guard that waits beside the city, and moves with it.</summary>
    internal bool IsAtPost => IsGuard && CaptainState == HeroState.Free;
}

/// <summary>A ship as it goes into battle.</summary>
/// <param name="Position">In the formation, from 0.</param>
public sealed record FleetShip(Captain Captain, Ship Ship, ShipStats Stats, int Position, int X, int Y)
{
    public int HullLeft => Ship.HullLeft(Stats.Hull);
}
