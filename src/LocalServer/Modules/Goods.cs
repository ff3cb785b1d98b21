using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The bag, and what its things do when they are used there.</summary>
public sealed class Goods : Module
{
    public recv_get_bag_list Handle(Player player, send_get_bag_list request) => player.Bag.List();

    public recv_use_goods Handle(Player player, send_use_goods request)
    {
        var item = item_config.Find(request.goods_id) ?? throw new Refusal(Refusals.TargetGone);
        var open = Effect(item, request) ?? throw new Refusal(Refusals.NotNow);
        if (request.num < 1)
        {
            throw new Refusal(Refusals.GoodsShort);
        }

        player.Pay(GoodsSort.Item, item.Id, request.num);
        open(player);
        World.Module<Quests>().Done(player, TaskSort.UseItem, item.Id, request.num);
        return new();
    }

    public recv_sell_goods Handle(Player player, send_sell_goods request)
    {
        var entry = player.Bag.Entries.Find(entry => entry.Id == request.user_bag_id) ?? throw new Refusal(Refusals.TargetGone);
        var price = entry.Sort switch
        {
            GoodsSort.Item => item_config.GetObj(entry.GoodsId).SellPrice,
            GoodsSort.Material => material_config.GetObj(entry.GoodsId).SellPrice,
            _ => 0,
        };
        if (request.num < 1 || price == 0)
        {
            throw new Refusal(Refusals.NotNow);
        }

        player.Pay(entry.Sort, entry.GoodsId, request.num);
        player.Give(GoodsSort.GameMoney, 0, checked(price * request.num));
        return new();
    }

    /// <summary>What using an item does; none for items that are used elsewhere.</summary>
    private Action<Player>? Effect(item_config item, send_use_goods request) => item.Item_Sort_Id switch
    {
        ItemSort.GameMoneyBag => player => player.Give(GoodsSort.GameMoney, 0, checked(item.Num * request.num)),
        ItemSort.MetalBag => player => player.Give(GoodsSort.Metal, 0, checked(item.Num * request.num)),
        ItemSort.ParticleBag => player => player.Give(GoodsSort.Particle, 0, checked(item.Num * request.num)),
        ItemSort.Shield => player => World.Module<Cities>().Protect(World.Module<StarSystems>().CityOf(player) ?? throw new Refusal(Refusals.TargetGone), item.Num),
        ItemSort.Gift or ItemSort.GiftLimit or ItemSort.GiftRandom => player => Unpack(player, item, request.num),
        ItemSort.ChooseGift when Bag.ChoicesOf(item).Any(choice => choice.goods_sort_id == request.my_goods_sort_id && choice.goods_id == request.my_goods_id) =>
            player => player.Give(request.my_goods_sort_id, request.my_goods_id, request.num),
        _ => null,
    };

    /// <summary>Materials up to the rank of the crate.</summary>
    private void Unpack(Player player, item_config crate, int count)
    {
        const int Kinds = 3;
        var fitting = material_config.GetList().Where(row => row.Rank <= crate.Rank).ToArray();
        for (var i = 0; i < Kinds; i++)
        {
            player.Give(GoodsSort.Material, fitting[World.Random.Next(fitting.Length)].Id, count);
        }
    }
}
