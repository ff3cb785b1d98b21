using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>A gift for each step of power. The player's record holds the next step, and 0 after the last.</summary>
public sealed class PowerGifts : Module
{
    private static readonly int[] Steps = [3_000, 6_000, 12_000, 25_000, 50_000, 100_000, 200_000, 400_000, 800_000];

    public override void OnFirstEnter(Player player) => player.Info.power_gift = Steps[0];

    public recv_get_lv_info Handle(Player player, send_get_lv_info request) =>
        new() { goods_list = player.Info.power_gift > 0 ? GiftOf(player).Records(player) : [] };

    public recv_re_lv_goods Handle(Player player, send_re_lv_goods request)
    {
        if (!Waits(player))
        {
            throw new Refusal(player.Info.power_gift > 0 ? Say.NotReachedYet : Say.Claimed);
        }

        GiftOf(player).Give(player);
        player.Info.power_gift = Array.Find(Steps, step => step > player.Info.power_gift);
        World.Module<ActivityNews>().Show(player);
        return new();
    }

    internal static bool Waits(Player player) => player.Info.power_gift > 0 && player.Info.fire_power >= player.Info.power_gift;

    private static Bundle GiftOf(Player player)
    {
        var size = Steps.Count(step => step <= player.Info.power_gift);
        return new(Crystals(20 * size), Item(54, size), Item(57, size), Item(200, 2 * size));
    }
}
