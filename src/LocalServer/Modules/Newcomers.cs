/*
 * Sets up a player's basic record on entering a world: the id and the list of functions are
 * written on each call, but name, picture, city and starting stock only while reg_time is not yet
 * positive.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What everybody has who enters a world for the first time.</summary>
public sealed class Newcomers : Module
{
    public override void Enter(Player player)
    {
        var info = player.Info;
        info.user_id = player.Id;
        info.fun_list = [.. unlock_fun_config.GetList().Select(row => new proto_fun_info { fun_id = (short)row.FunId, state = 1 })];
        // Without this return, a later entry would invent another name and reset the player's
        // stock to the starting amounts.
        if (info.reg_time > 0)
        {
            return;
        }

        // From here on the check above treats the player as known.
        info.reg_time = Clock.Now;
        info.my_user_name = World.Module<PlayerNames>().Invent();
        info.user_pic = user_head_pic_config.GetObj(0).HeadPic.ToString();
        World.Module<Cities>().Settle(player, map_area_config.GetObj(1).Id);
        (info.money, info.game_money) = (2_000, 200_000);
        (info.metal, info.particle, info.metal_max, info.particle_max) = (50_000, 50_000, 200_000, 200_000);
        (info.exp_max, info.fire_power, info.max_build_line) = (100, 100, 2);
        (info.trade_good, info.free_good, info.holy_good) = (3_000, 3_000, 3_000);
        info.set_info = new proto_set_info { push_building_completed = true, push_ship_atk = true, push_city = true };
    }
}
