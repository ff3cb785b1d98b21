using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Goods that are shown before they are given: a captain among them arrives with the very numbers that the offer showed.</summary>
public sealed class Bundle(params IReadOnlyList<Drop> goods)
{
    /// <param name="isPast">They have been given already, so that a captain among them stays who it was.</param>
    public List<proto_goods_info> Records(Player player, bool isPast = false)
    {
        var records = Drop.Sum(goods);
        foreach (var (index, record) in records.Index())
        {
            record.id = index;
            switch (record.goods_sort_id)
            {
                case GoodsSort.Hero:
                    var substitutes = player.Get<Hangar>().Substitutes;
                    var captain = isPast
                        ? Roll(hero_config.GetObj(substitutes.GetValueOrDefault(record.goods_id, record.goods_id)))
                        : WhoComes(player, record.goods_id);
                    record.goods_id = (short)captain.HeroId;
                    record.hero_info = new FleetRecords(player).Of(captain);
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
        goods_info = new() { goods_list = Records(player, isBought) },
    };

    /// <summary>Call it when nothing can refuse any more: captains are not refunded.</summary>
    public void Give(Player player)
    {
        var arrivals = Records(player).FindAll(record => record.goods_sort_id is GoodsSort.Hero or GoodsSort.Rig);
        foreach (var (sort, id, num) in goods)
        {
            if (sort == GoodsSort.Hero)
            {
                var captain = WhoComes(player, id);
                player.Get<Hangar>().Substitutes[id] = captain.HeroId;
                player.World.Module<Quarters>().Welcome(player, captain);
            }
            else
            {
                player.Give(sort, id, num);
            }
        }

        if (arrivals.Count > 0)
        {
            player.Push(new recv_goods_list_message { goods_list = arrivals });
        }
    }

    private static Captain WhoComes(Player player, int hero) => Roll(Quarters.WhoComes(player.Get<Hangar>(), hero));

    private static Captain Roll(hero_config row) => Captain.Roll(row, new Random(row.Id));
}
