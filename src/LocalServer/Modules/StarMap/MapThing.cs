using System.Text.Json.Serialization;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What stands or flies in a star system: a planet, a field, outlaws, a city, a fleet. It keeps only what nothing else tells;
/// <see cref="MapRecords"/> makes of it what a player sees.
/// </summary>
public sealed class MapThing
{
    /// <summary>Planets and stargates have the numbers of their tables, and a fleet that of its <see cref="LocalServer.Fleet"/>.</summary>
    public long Id { get; set; }

    /// <summary>A <see cref="MapItemSort"/>. That of a fleet says whether it flies.</summary>
    public short Sort
    {
        get => field == MapItemSort.StandArmy && Way is not null ? MapItemSort.ArmyTeam : field;
        set => field = value == MapItemSort.ArmyTeam ? MapItemSort.StandArmy : value;
    }

    /// <summary>Which outlaws, field, event or building it is: a row of <see cref="map_res_config"/>; 0 for all else.</summary>
    public int ResId { get; set; }

    public int Area { get; set; }

    /// <summary>Where it stands, or has set out.</summary>
    public int X { get; set; }

    public int Y { get; set; }

    /// <summary>Null for what stands.</summary>
    public Way? Way { get; set; }

    /// <summary>A city's is that of its command centre: <see cref="Cities.LevelOf"/>.</summary>
    public int Level { get; set; }

    /// <summary>Of an event or a fortress.</summary>
    public sbyte Camp { get; set; }

    /// <summary>What an event asks for.</summary>
    public int TaskId { get; set; }

    /// <summary>Whose city or fleet it is; 0 for the computer's.</summary>
    public long OwnerId { get; set; }

    /// <summary>The ships and their orders, for the fleet of a player or a commander.</summary>
    [JsonIgnore]
    public Fleet? Fleet { get; set; }

    /// <summary>The battle that is fought here; 0 for none.</summary>
    public long BattleId { get; set; }

    /// <summary>When a league's building is ready, or its portal closes; 0 for none.</summary>
    public int Until { get; set; }

    /// <summary>The league that has opened a portal.</summary>
    public long LeagueId { get; set; }

    /// <summary>Both ends of a portal, first that at its planet.</summary>
    public List<PortalEnd> PortalEnds { get; set; } = [];

    /// <summary>A fleet changes its sort when it stops or starts, and stays the same fleet.</summary>
    public bool Is(long id, short sort) =>
        Id == id && (Sort == sort || (MapItemSort.IsFleet(Sort) && MapItemSort.IsFleet(sort)));
}

/// <summary>A flight to a point, without a turn.</summary>
public sealed record Way(int Begins, int Ends, int X, int Y, float Speed)
{
    /// <summary>The thing that waits there; 0 for a bare point.</summary>
    public long TargetId { get; init; }

    public short TargetSort { get; init; }

    /// <summary>Of a city: no two of its moves are the same.</summary>
    public long MoveId { get; init; }
}

public sealed record PortalEnd(long Id, int Area, int X, int Y);
