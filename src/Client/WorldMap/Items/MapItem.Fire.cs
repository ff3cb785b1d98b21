using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A battery that fires, and the ships that it hits.</summary>
public sealed partial class MapItem
{
    /// <summary>Launches a missile, if the fleet is on the map.</summary>
    public void sendFire(recv_planet_build_atk_team __rVo)
    {
        if (Map.Instance?.selectMapItem(__rVo.def_id, MapItemSort.ArmyTeam) is { } target)
        {
            new Node("MapBuild_Missile_1", Node.Parent!) { Position = Node.Position }.Add<MapMissile>().moveTo(target, __rVo);
            SoundAction.PlayAudio("missile_4", Node);
        }
    }

    /// <summary>Where a ship of the fleet is on the map; the fleet's own place if it has no such ship.</summary>
    public Vector2 getRigLocation(int position)
    {
        var heading = Matrix3x2.CreateRotation(float.DegreesToRadians(movieTexture.Node.Turn));
        return Node.Position + Vector2.Transform(FindRig(position)?.Position ?? default, heading);
    }

    public void destroyRig(int position)
    {
        if (FindRig(position) is { } ship)
        {
            ships.Remove(ship);
            ship.Destroy();
        }
    }

    private Node? FindRig(int position) => movieTexture.Node.Find($"TeamRig_{position}");
}
