using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Scouting an object on the map.</summary>
public sealed class Scouts : Module
{
    private const sbyte Gone = -1;
    private const int FieldSize = 40_000;

    /// <summary>What pirates fly, from the weakest to the strongest.</summary>
    private static readonly int[] PirateShips = [101, 102, 201, 202, 301];

    private StarSystems Systems => World.Module<StarSystems>();

    public recv_map_ui_probe_map_info Handle(Player player, send_map_ui_probe_map_info request)
    {
        var reply = new recv_map_ui_probe_map_info { id = request.id, map_sort_id = request.map_sort_id };
        var found = Systems.Inhabited.ToList().Select(area => Systems.Find(area, request.id, request.map_sort_id));
        if (found.FirstOrDefault(thing => thing is not null) is not { } target)
        {
            reply.spy_lv = Gone;
            return reply;
        }

        reply.fire_power = target.power;
        reply.now_num = MapItemSort.IsField(target.sort_id) ? target.lv * FieldSize : 0;
        reply.goods_list = [.. FleetActions.LootOf(target)];
        if (target.team_info is not null || target.sort_id == MapItemSort.NPC)
        {
            reply.user_list =
            [
                new()
                {
                    user_id = target.user_id, short_user_name = target.short_user_name, fire_power = target.power, hero_list = [.. ShipsOf(target)],
                },
            ];
        }

        return reply;
    }

    private IEnumerable<proto_rig_info> ShipsOf(proto_map_info target)
    {
        if (World.Find(target.user_id) is { } owner && owner.Get<Hangar>().FindFleet(target.id) is { } fleet)
        {
            return new FleetRecords(owner).ShipsOf(fleet);
        }

        var ships = target.team_info?.rig_list.Select(ship => ship.rig_id)
            ?? Enumerable.Range(0, Math.Min(5, target.lv)).Select(i => Marches.ShipOf(PirateShips[(target.lv + i) % PirateShips.Length]));
        return ships.Select(rig_config.GetObj).Select(row => new proto_rig_info
        {
            rig_id = row.Id, rig_rank = row.Rank, rig_sort_id = (short)row.RigSortId, now_hp = row.MaxHp,
            base_info = new() { max_hp = row.MaxHp, fire = row.MaxHp / 20f, army_num = 0 },
        });
    }
}
