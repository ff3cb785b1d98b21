using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Goods that are shown before they are given: a captain among them arrives with the very numbers that the offer showed.</summary>
public sealed class Bundle(params IReadOnlyList<Drop> goods)
{
    public List<proto_goods_info> Records(Player player)
    {
        var records = Drop.Sum(goods);
        foreach (var (index, record) in records.Index())
        {
            record.id = index;
            switch (record.goods_sort_id)
            {
                case GoodsSort.Hero:
                    record.hero_info = new FleetRecords(player).Of(CaptainOf(record.goods_id));
                    break;
                case GoodsSort.Rig:
                    record.rig_info = ShipRecords.Of(ShipStats.Of(rig_config.GetObj(record.goods_id), equipLevel: 1));
                    break;
                case GoodsSort.Material:
                    record.sort_id = (sbyte)material_config.GetObj(record.goods_id).MaterialSortId;
                    break;
            }
        }

        return records;
    }

    /// <summary>These goods as the content of a product.</summary>
    public proto_pay_info Offer(Player player, pay_game_config product, bool isBought) => new()
    {
        pay_game_id = product.Id, need_rmb = product.NeedRMB, get_money = product.GetMoney, isbuy = isBought,
        goods_info = new() { goods_list = Records(player) },
    };

    /// <summary>Call it when nothing can refuse any more: captains are not refunded.</summary>
    public void Give(Player player)
    {
        foreach (var (sort, id, num) in goods)
        {
            if (sort == GoodsSort.Hero)
            {
                player.Get<Hangar>().Add(CaptainOf(id));
                player.World.Module<Quarters>().ShowRedPoints(player);
            }
            else
            {
                player.Give(sort, id, num);
            }
        }

        if (Records(player).FindAll(record => record.goods_sort_id is GoodsSort.Hero or GoodsSort.Rig) is { Count: > 0 } arrivals)
        {
            player.Push(new recv_goods_list_message { goods_list = arrivals });
        }
    }

    private static Captain CaptainOf(int heroId) => Captain.Roll(hero_config.GetObj(heroId), new Random(heroId));
}
