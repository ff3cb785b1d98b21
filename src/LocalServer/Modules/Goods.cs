/*
 * Lists the bag, lets players use and sell what is in it, and clears out goods that the tables no
 * longer know. Using an item is shared work: the handler checks the amount, offers the use to the
 * modules until one returns true, and only then takes the items and reports the deed. This class
 * is itself one of those modules, for resource packs and crates. On entering the game, unknown
 * goods are turned into money sent by mail.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The bag: listing, using and selling items.</summary>
public sealed class Goods : Module
{
    private const int MoneyForRetired = 500, MostForRetired = 100_000;

    public recv_get_bag_list Handle(Player player, send_get_bag_list request) => player.Bag.List();

    public recv_use_goods Handle(Player player, send_use_goods request)
    {
        var item = item_config.Find(request.goods_id) ?? throw new Refusal(Say.TargetGone);
        // Zero and negative amounts stop here, before they can reach Pay. Exactly 0 asks the
        // player to choose an amount, while -1 is reported as a shortage.
        if (request.num < 1 || player.Count(GoodsSort.Item, item.Id) < request.num)
        {
            throw new Refusal(request.num == 0 ? Say.ChooseHowMany : Say.GoodsShort);
        }

        var use = new ItemUse(item, request.num, request);
        // Any stops at the first module that returns true, so a use has one taker. A module should
        // change nothing before it returns false, or its effect would stay while the next is
        // asked. One that throws ends the use before the items are paid.
        if (!World.Modules.Any(module => module.Use(player, use)))
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        player.Pay(GoodsSort.Item, item.Id, request.num);
        player.Did(TaskSort.UseItem, item.Id, request.num);
        player.Did(TaskSort.UseItemOfSort, item.Item_Sort_Id, request.num);
        return new();
    }

    public recv_sell_goods Handle(Player player, send_sell_goods request)
    {
        var entry = player.Bag.Entries.Find(entry => entry.Id == request.user_bag_id) ?? throw new Refusal(Say.TargetGone);
        // The price of one piece. Other sorts get 0, which the check below refuses, as it does an
        // item or material whose table price is 0.
        var price = entry.Sort switch
        {
            GoodsSort.Item => item_config.GetObj(entry.GoodsId).SellPrice,
            GoodsSort.Material => material_config.GetObj(entry.GoodsId).SellPrice,
            _ => 0,
        };
        if (request.num < 1 || price == 0)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        // Checked before Pay, so that a refusal leaves the bag as it was.
        if (entry.Sort == GoodsSort.Material)
        {
            Formations.RequireFree(player, entry.GoodsId, request.num);
        }

        player.Pay(entry.Sort, entry.GoodsId, request.num);
        player.Give(GoodsSort.GameMoney, 0, checked(price * request.num));
        return new();
    }

    /// <summary>An update may have taken goods out of the game. Nobody knows their price any more, so each brings the same.</summary>
    public override void Enter(Player player)
    {
        var retired = Unknown(player);
        player.Bag.Entries.RemoveAll(retired.Contains);
        if (retired.Sum(entry => (long)entry.Num) is > 0 and var count)
        {
            // The count is a long, so the cap is applied before the cast to int. 3 pieces bring
            // 1,500, and from 200 pieces on it is 100,000.
            var money = (int)Math.Min(count * MoneyForRetired, MostForRetired);
            World.Module<Mails>().Send(player, MailKind.Compensation, Drop.Sum([new(GoodsSort.GameMoney, 0, money)]));
        }
    }

    /// <summary>Packs of resources, and crates.</summary>
    public override bool Use(Player player, ItemUse use)
    {
        var (sort, id) = (use.Request.my_goods_sort_id, use.Request.my_goods_id);
        switch (use.Item.Item_Sort_Id)
        {
            case ItemSort.GameMoneyBag:
                player.Give(GoodsSort.GameMoney, 0, use.Amount);
                return true;
            case ItemSort.MetalBag:
                player.Give(GoodsSort.Metal, 0, use.Amount);
                return true;
            case ItemSort.ParticleBag:
                player.Give(GoodsSort.Particle, 0, use.Amount);
                return true;
            case ItemSort.Gift or ItemSort.GiftLimit or ItemSort.GiftRandom:
                Unpack(player, use.Item, use.Num);
                return true;
            // The choice comes from the client, so it must be among those the crate offers.
            // Otherwise the use falls to the default and, unless another module takes it, is
            // refused with the item unspent.
            case ItemSort.ChooseGift when Bag.ChoicesOf(use.Item).Any(choice => choice.goods_sort_id == sort && choice.goods_id == id):
                player.Give(sort, id, use.Amount);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Plenty of every currency, item and material.</summary>
    public override void FillPlayground(Player player)
    {
        const int Coins = 100_000, Money = 20_000_000, Items = 20, Materials = 200;
        foreach (var sort in (sbyte[])[GoodsSort.Money, GoodsSort.ArenaMoney, GoodsSort.RaidMoney, GoodsSort.LeagueHonor])
        {
            player.Give(sort, 0, Coins);
        }

        player.Give(GoodsSort.GameMoney, 0, Money);
        foreach (var item in item_config.GetList())
        {
            player.Give(GoodsSort.Item, item.Id, Items);
        }

        foreach (var material in material_config.GetList())
        {
            player.Give(GoodsSort.Material, material.Id, Materials);
        }
    }

    /// <summary>Opens crates: gives random goods up to the crate's rank.</summary>
    private void Unpack(Player player, item_config crate, int count)
    {
        const int Kinds = 3;
        var fitting = ContentsOf(crate).ToArray();
        // The number of draws doesn't depend on the number of crates: 5 crates bring three draws
        // of 5 pieces each, not 15 draws. The same goods can be drawn more than once, and at least
        // one row must fit the crate.
        for (var i = 0; i < Kinds; i++)
        {
            var (sort, id) = fitting[World.Random.Next(fitting.Length)];
            player.Give(sort, id, count);
        }
    }

    /// <summary>What he has that isn't in the game, or no longer.</summary>
    internal static List<BagEntry> Unknown(Player player) => player.Bag.Entries.FindAll(entry =>
        (entry.Sort == GoodsSort.Item && item_config.Find(entry.GoodsId) is null)
        || (entry.Sort == GoodsSort.Material && material_config.Find(entry.GoodsId) is null));

    /// <summary>What a crate's description promises; the others hold any material.</summary>
    private static IEnumerable<(sbyte Sort, int Id)> ContentsOf(item_config crate)
    {
        // The captain's crate draws on items, the yard crate on two sorts of material, and others
        // on every material within their rank. The rank is an upper limit, so lower ranks are as
        // likely to be drawn, row for row, as the crate's own.
        return crate.Id == GoodsIdEum.CaptainsCrate
            ? item_config.GetList()
                .Where(row => row.Rank <= crate.Rank && row.Item_Sort_Id is ItemSort.ExpBook or ItemSort.HeroWash)
                .Select(row => (GoodsSort.Item, row.Id))
            : material_config.GetList()
                .Where(row => row.Rank <= crate.Rank
                && (crate.Id != GoodsIdEum.YardCrate || row.MaterialSortId is MaterialSort.RigStrengthen or MaterialSort.RigPaper))
                .Select(row => (GoodsSort.Material, row.Id));
    }
}
