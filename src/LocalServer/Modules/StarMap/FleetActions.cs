/*
 * Carries a fleet's stay at its target from arrival to departure. Begin takes the fleet off the
 * map, marks the target as busy and stores an action with its end time; a timer then brings back
 * the fleet's id, by which the action is found again. When it ends, a field always pays out, while
 * anything else must first be beaten by a roll on the two powers. A beaten target stays, or is
 * removed and may be followed by another after a delay. Whatever the result, the fleet is handed
 * to Marches for its return.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What fleets do at their targets: they fight pirates and players, open boxes, and gather at fields.</summary>
public sealed class FleetActions : Module
{
    private const int FightSeconds = 8;
    private const int GatherSeconds = 20;
    private const int RespawnSeconds = 90;

    private StarSystems Systems => World.Module<StarSystems>();

    private List<FleetAction> Open => World.Get<Galaxy>().FleetActions;

    /// <summary>Version 1 saved no timers.</summary>
    public override void Upgrade(int version)
    {
        // Each stored action still has its end time, so its timer can be planned from that alone.
        if (version == 1)
        {
            Open.ForEach(Plan);
        }
    }

    /// <summary>A fleet has arrived: it leaves the map until it is done.</summary>
    public void Begin(proto_map_info fleet, proto_map_info target)
    {
        var isField = MapItemSort.IsField(target.sort_id);
        Systems.Remove(fleet);
        if (isField)
        {
            (target.state, target.user_id) = (ArmyState.Mine, fleet.user_id);
        }
        else
        {
            // A fight needs a battle id of its own and the fighter's name on the target; a field
            // only shows its state and who holds it.
            target.battle_id = Systems.NewId();
            target.battle_user_list = [Fighter(fleet)];
        }

        Systems.Put(target);
        var action = new FleetAction
        {
            Fleet = fleet, Area = target.map_area_id, TargetId = target.id, TargetSort = target.sort_id,
            End = Clock.Now + (isField ? GatherSeconds : FightSeconds),
        };
        Open.Add(action);
        Plan(action);
    }

    private static proto_user_ask_info Fighter(proto_map_info fleet) => new()
    {
        user_id = fleet.user_id, short_user_name = fleet.short_user_name, short_guild_info = fleet.short_guild_info, user_power = fleet.power,
    };

    private void Plan(FleetAction action) => World.Plan(action.End, new FleetActionEnds(action.Fleet.id));

    /// <summary>
    /// The action is closed before anything else happens. If the target has left the map meanwhile,
    /// the fleet returns without a reward and keeps the position it had.
    /// </summary>
    private void OnTime(FleetActionEnds timer)
    {
        // First throws when no action has this fleet's id, so an action must stay in the list
        // until its timer comes, and a fleet may have only one.
        var action = Open.First(action => action.Fleet.id == timer.FleetId);
        Open.Remove(action);
        var (fleet, player) = (action.Fleet, World.Find(action.Fleet.user_id)!);
        if (Systems.Find(action.Area, action.TargetId, action.TargetSort) is { } target)
        {
            (fleet.x, fleet.y, fleet.sort_id) = (target.x, target.y, MapItemSort.StandArmy);
            (target.battle_id, target.battle_user_list) = (0, []);
            // The marks of the fight are cleared above for every target, but state and user only
            // for a field, where Begin had set them.
            if (MapItemSort.IsField(target.sort_id))
            {
                (target.state, target.user_id) = (0, 0);
                Systems.Put(target);
                Reward(player, target);
            }
            else if (fleet.power * (0.8f + (World.Random.NextSingle() * 0.4f)) >= target.power)
            {
                Defeat(target);
                Reward(player, target);
            }
            else
            {
                Systems.Put(target);
            }
        }

        World.Module<Marches>().Return(player, fleet);
    }

    /// <summary>Cities and what is built stay; a city is left alone for a while. The others give way to new ones elsewhere.</summary>
    private void Defeat(proto_map_info target)
    {
        const int PeaceSeconds = 600;
        if (target.city_info is not null)
        {
            World.Module<Shields>().Protect(target, PeaceSeconds);
            return;
        }

        // Whatever is neither pirate, box, boss nor fleet goes back on the map with its battle
        // marks cleared.
        if (target.sort_id is not (MapItemSort.NPC or MapItemSort.Box or MapItemSort.Boss) && !MapItemSort.IsFleet(target.sort_id))
        {
            Systems.Put(target);
            return;
        }

        Systems.Remove(target);
        // Only things with a row in the resource table can be made anew; with 0 nothing follows.
        if (target.res_id > 0)
        {
            World.Plan(Clock.Now + RespawnSeconds, new Respawn(target.map_area_id, target.res_id, target.x, target.y));
        }
    }

    private void OnTime(Respawn gone)
    {
        var maker = new SystemMaker(World, gone.Area, Systems.Of(gone.Area), Systems.NewId);
        // The new thing gets a new id and a free place sought around the old one.
        Systems.Put(maker.Add(map_res_config.GetObj(gone.ResId), maker.FindPlace(new(gone.X, gone.Y), new(900, 600))));
    }

    /// <summary>What there is to be had.</summary>
    internal static IEnumerable<proto_goods_info> LootOf(proto_map_info target)
    {
        const int Much = 400;
        if (MapItemSort.IsFleet(target.sort_id) && target.user_id > 0)
        {
            yield break;
        }

        var sort = target.sort_id switch
        {
            MapItemSort.Particle => GoodsSort.Particle,
            MapItemSort.Money => GoodsSort.GameMoney,
            _ => GoodsSort.Metal,
        };
        // Level 0 counts as 1 here, so the least is 400. A pirate of level 5 yields 2000 metal
        // and, by whole division, 1 + 5 / 3 = 2 repair items.
        yield return new() { goods_sort_id = sort, num = Much * Math.Max(1, target.lv) };
        if (target.sort_id is MapItemSort.NPC or MapItemSort.Box or MapItemSort.Boss)
        {
            yield return new() { goods_sort_id = GoodsSort.Item, goods_id = GoodsIdEum.Repair, num = 1 + (target.lv / 3) };
        }
    }

    /// <summary>
    /// It reads only the target's own values, so it also works after Defeat has taken the target
    /// off the map.
    /// </summary>
    private static void Reward(Player player, proto_map_info target)
    {
        if (MapItemSort.IsField(target.sort_id))
        {
            player.Did(TaskSort.Gather, target.res_id);
        }
        else
        {
            player.Did(TaskSort.Win, target.sort_id);
            player.Did(TaskSort.Defeat, target.res_id);
        }

        foreach (var goods in LootOf(target))
        {
            player.Give(goods.goods_sort_id, goods.goods_id, goods.num);
        }
    }
}

/// <summary>
/// Holds the id and not the action, which is saved with the galaxy and looked up when the time
/// comes.
/// </summary>
[Saved("fleet-action-ends")]
internal sealed record FleetActionEnds(long FleetId);

/// <summary>A new pirate or box appears near the place of one that is gone.</summary>
[Saved("respawn")]
internal sealed record Respawn(int Area, int ResId, int X, int Y);
