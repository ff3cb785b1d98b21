using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Where a fleet is bound, and what for. Each order gives it a new one.</summary>
public sealed record Journey
{
    /// <summary>A <see cref="MissionType"/>.</summary>
    public int Mission { get; set; } = MissionType.Battle_Stand;

    public int Area { get; set; }

    public int X { get; set; }

    public int Y { get; set; }

    /// <summary>The thing that it flies to; 0 for a bare point.</summary>
    public long TargetId { get; set; }

    public short TargetSort { get; set; }

    /// <summary>The star systems that it has still to enter, <see cref="Area"/> last.</summary>
    public List<int> Road { get; set; } = [];

    /// <summary>The share of the travel time that a booster saves.</summary>
    public float Boost { get; set; }

    /// <summary>After a battle it stays where it is, instead of going home.</summary>
    public bool Stays { get; set; }

    /// <summary>The city has jumped while it fought: after the battle it is there at once.</summary>
    public bool FollowsCity { get; set; }

    /// <summary>The rally that it waits for at the target; 0 for none.</summary>
    public long RallyId { get; set; }

    /// <summary>The slot of a field that it wants or has, from 1.</summary>
    public int Slot { get; set; }

    /// <summary>The fleet that it is to drive out of that slot; 0 for none.</summary>
    public long Ousts { get; set; }

    /// <summary>The treasure that it is to lift at its end; 0 for none.</summary>
    public int TreasureId { get; set; }

    /// <summary>The contract of the target planet that it carries out; 0 for none.</summary>
    public int ContractId { get; set; }

    /// <summary>Where an escort has still to fly from its target, within that star system.</summary>
    public List<proto_area_x_y_info> Onward { get; set; } = [];

    /// <summary>At a field it will fight, not just gather.</summary>
    internal bool IsForBattle => Ousts != 0 || Mission == MissionType.Battle_AddBattle;

    public static Journey To(MapThing target, int mission) => new()
    {
        Mission = mission, Area = target.Area, X = target.X, Y = target.Y, TargetId = target.Id, TargetSort = target.Sort,
    };

    /// <summary>To a point, where the fleet will be stationed.</summary>
    public static Journey To(int area, Vector2 point) => new() { Area = area, X = (int)point.X, Y = (int)point.Y, Stays = true };
}
