/*
 * Answers a player's request to scout one map object, found by id and sort across the systems made
 * so far. Cities are passed on to Spies, which limits the answer to what was probed, and works to
 * Works. For the rest, Handle itself gathers strength, stock, remaining time, loot and ships from
 * the map modules.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Scouting an object on the map.</summary>
public sealed class Scouts : Module
{
    private const sbyte Gone = -1;

    private StarSystems Systems => World.Module<StarSystems>();

    public recv_map_ui_probe_map_info Handle(Player player, send_map_ui_probe_map_info request)
    {
        var reply = new recv_map_ui_probe_map_info { id = request.id, map_sort_id = request.map_sort_id };
        // The request names no system, so they are searched in turn. The query is lazy:
        // FirstOrDefault stops it at the first hit.
        var found = Systems.Inhabited.ToList().Select(area => Systems.Find(area, request.id, request.map_sort_id));
        if (found.FirstOrDefault(thing => thing is not null) is not { } target)
        {
            reply.spy_lv = Gone;
            return reply;
        }

        if (target.Sort == MapItemSort.City)
        {
            return World.Module<Spies>().Look(player, target);
        }

        if (Works.IsWork(target))
        {
            return World.Module<Works>().Probe(target);
        }

        reply.fire_power = World.Module<MapRecords>().PowerOf(target);
        reply.now_num = MapItemSort.IsField(target.Sort) ? World.Module<Mines>().StockOf(target) : 0;
        reply.last_time = World.Module<MapBattles>().RestLeft(target);
        var enemies = World.Module<MapBattles>().EnemiesAt(target).SelectMany(wave => wave.Ships).Where(ship => ship.Hull > 0).ToList();
        // What the target yields is summed with the drops of enemy ships that still have hull;
        // ships already shot down add nothing.
        reply.goods_list = Drop.Sum(FleetActions.YieldOf(target).Concat(enemies.SelectMany(ship => ship.Drops)));
        reply.goods_list.ForEach(goods => goods.rank = (sbyte)RankOf(goods));
        // A thing with a fleet shows its owner's ships, so that owner must exist; other things
        // show the enemies that wait there.
        var ships = target.Fleet is { } fleet
            ? new FleetRecords(World.Find(target.OwnerId)!).ShipsOf(fleet)
            : enemies.ConvertAll(ShipRecords.Of);
        // Without ships, user_list is left as the reply was created.
        if (ships.Count > 0)
        {
            var shown = World.Module<MapRecords>().Of(player, target);
            reply.user_list =
            [
                new()
                {
                    user_id = shown.user_id, user_pic = shown.user_pic, short_user_name = shown.short_user_name,
                    fire_power = shown.power, hero_list = ships,
                },
            ];
        }

        return reply;
    }

    private static int RankOf(proto_goods_info goods) => goods.goods_sort_id switch
    {
        GoodsSort.Item => item_config.GetObj(goods.goods_id).Rank,
        GoodsSort.Material => material_config.GetObj(goods.goods_id).Rank,
        _ => 0,
    };
}
