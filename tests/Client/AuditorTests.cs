using System.Numerics;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class AuditorTests
{
    private static readonly Dictionary<string, Action<Player>> Faults = new()
    {
        ["My fleet has vanished"] = me => Systems(me).Remove(Guard(me), "a fault"),
        ["nobody can command"] = me => me.Get<Hangar>().Fleets.Clear(),
        ["No fleet waits beside my city"] = me =>
        {
            Systems(me).Remove(Guard(me), "a fault");
            me.Get<Hangar>().Fleets.Clear();
        },
        ["One of a kind, and somebody has two"] = me => me.Give(GoodsSort.Hero, me.Get<Hangar>().Captains[0].HeroId, 1),
    };

    private static readonly Dictionary<string, Action> Deals = new()
    {
        ["I paid for something that I was then refused"] = () =>
        {
            Net.send(new send_buy_shop { id = shop_config.InPassing(GoodsSort.Item, GoodsIdEum.RandomMoveCity)!.Id, num = 1 });
            Net.send(new send_use_goods { goods_id = GoodsIdEum.RandomMoveCity, num = 1 });
        },
        ["nothing had told me how much"] = () =>
            Net.send(new send_move_user_city_paymoney { is_money = true, map_area_id = Common.userVo.my_area_id, x = 9000, y = 7000 }),
        ["it said no without a reason"] = () => Net.send(new send_send_index_chat_info { room_id = 1, content = "Hello" }),
    };

    public static TheoryData<string> Complaints => [.. Faults.Keys, .. Deals.Keys];

    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_world_that_has_come_apart_fails_with_a_players_complaint(string complaint)
    {
        using var driver = GameDriver.InGame();
        driver.Run(2);
        if (Deals.TryGetValue(complaint, out var deal))
        {
            // As if a button did it.
            driver.ClickAt(Vector2.Zero);
            Main.Instance.Later(0, deal);
        }
        else
        {
            driver.Server.Do(world => Faults[complaint](world.Players.Single()));
        }

        Assert.Contains(complaint, Assert.Throws<DriverException>(() => driver.Run(2)).Message);
    }

    private static StarSystems Systems(Player me) => me.World.Module<StarSystems>();

    private static proto_map_info Guard(Player me) =>
        Systems(me).Things.First(thing => thing.user_id == me.Id && MapItemSort.IsFleet(thing.sort_id));
}
