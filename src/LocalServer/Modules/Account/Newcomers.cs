using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A new player's name, city, resources and starter items.</summary>
public sealed class Newcomers : Module
{
    /// <summary>The fame that a new player has with each of the camps.</summary>
    internal const int FirstFame = 3_000;

    /// <summary>Before all others, which may need the name and the city.</summary>
    public override ModuleOrder Order => ModuleOrder.Newcomers;

    public override void OnFirstEnter(Player player)
    {
        var info = player.Info;
        info.user_id = player.Id;

        // Saves of the first version do not tell whom the modules have welcomed.
        if (info.reg_time > 0)
        {
            return;
        }

        info.reg_time = Clock.Now;
        var portrait = user_head_pic_config.GetObj(0).HeadPic;
        info.my_user_name = World.Module<PlayerNames>().Invent(portrait);
        info.user_pic = portrait.ToString();
        World.Module<Cities>().Settle(player, map_area_config.GetObj(1).Id);
        new Bundle(gift_config.Of(World.Server.Settings.IsPlayground ? "PlaygroundStores" : "NewcomerStores")).Give(player);
        info.trade_good = FirstFame;
        info.free_good = FirstFame;
        info.holy_good = FirstFame;
        info.set_info = new proto_set_info { push_building_completed = true, push_ship_atk = true, push_city = true };
        if (!World.Server.Settings.IsPlayground)
        {
            new Bundle([.. gift_config.Of("Newcomer"), .. gift_config.Of("FirstTasks")]).Give(player);
        }
    }

    public recv_get_new_gift_info Handle(Player player, send_get_new_gift_info request)
    {
        Camps.OfferAgain(player);
        return new() { goods_list = Drop.Sum(gift_config.Of("Newcomer")) };
    }
}
