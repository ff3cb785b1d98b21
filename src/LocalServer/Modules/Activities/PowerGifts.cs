/*
 * Hands out gifts in order of power, one step at a time. The id of a step is also the fire power
 * it needs, so power_gift serves both as the key of the next gift and as the threshold in Waits.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A gift for each step of power. The player's record holds the next step, and 0 after the last.</summary>
public sealed class PowerGifts : Module
{
    /// <summary>
    /// The table must begin with its lowest step, or the ones below it are never offered.
    /// </summary>
    public override void OnFirstEnter(Player player) => player.Info.power_gift = power_gift_config.GetList()[0].Id;

    public recv_get_lv_info Handle(Player player, send_get_lv_info request) =>
        new() { goods_list = player.Info.power_gift > 0 ? GiftOf(player).Records(player) : [] };

    public recv_re_lv_goods Handle(Player player, send_re_lv_goods request)
    {
        if (!Waits(player))
        {
            throw new Refusal(player.Info.power_gift > 0 ? Say.NotReachedYet : Say.Claimed);
        }

        GiftOf(player).Give(player);
        // Moves on only after the gift is given, since GiftOf reads this field. The first larger
        // id is taken, so the rows must ascend.
        player.Info.power_gift = power_gift_config.GetList().FirstOrDefault(row => row.Id > player.Info.power_gift)?.Id ?? 0;
        World.Module<ActivityNews>().Show(player);
        return new();
    }

    internal static bool Waits(Player player) => player.Info.power_gift > 0 && player.Info.fire_power >= player.Info.power_gift;

    private static Bundle GiftOf(Player player) => new(power_gift_config.GetObj(player.Info.power_gift).Goods);
}
