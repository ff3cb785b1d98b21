using System.Numerics;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// What a fleet is sent out for. <see cref="WarWin.Open"/> shows it; the window and its rows read it from <see cref="Common"/>.
/// </summary>
/// <param name="Thing">What it is on the map; without any, the kind of battle tells what to do.</param>
/// <param name="Name">How the window calls it.</param>
public sealed record WarTarget(BattleType Type, proto_map_info Thing, string Name)
{
    public WarTarget(BattleType type, string name = "")
        : this(type, new(), name)
    {
    }

    /// <summary>The fort, the town, the captain, the level of the story, the raid, the cargo, the treasure or the contract.</summary>
    public int Subject { get; init; }

    /// <summary>The point of the map that the fleet flies to.</summary>
    public Vector2 Place { get; init; } = new(Thing.x, Thing.y);

    /// <summary>The star system that the fleet flies to.</summary>
    public int Area { get; init; } = Thing.map_area_id;

    /// <summary>The battle that is fought there already.</summary>
    public long BattleId { get; init; }

    /// <summary>The rally that the fleet joins.</summary>
    public long MissionId { get; init; }

    /// <summary>Whose it is, or who gathers there.</summary>
    public long Owner { get; init; } = Thing.user_id;

    /// <summary>That the fleet must have.</summary>
    public int LeastPower { get; init; }

    /// <summary>The power that waits there. 0 for nobody or friends, and where it is a secret.</summary>
    public int EnemyPower { get; init; } = PowerOf(Thing);

    public int MinePosition { get; init; }

    /// <summary>Places to fly to one after the other.</summary>
    public List<proto_area_x_y_info> Stops { get; init; } = [];

    internal static int PowerOf(proto_map_info thing) => thing.user_id == Common.userId || thing.short_guild_info.IsOwn ? 0 : thing.power;
}
