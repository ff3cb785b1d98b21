/*
 * Runs the pond on one saved state per player, holding the current gift and the time of the next
 * free keys. Opening pays for a gift and fixes its ring; each take then pays keys, draws among the
 * places not yet taken and notes the prize in the log. Handlers reach the gift through OpenGift or
 * Require, which treat an expired or emptied one as absent. Free keys run on a separate timer that
 * refreshes the merchant's red points. Commanders go through the same handlers by way of Visit.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The ether pond: an opened gift holds eight goods, which are taken one by one, by chance, for more and more keys.</summary>
public sealed class Pond : Module
{
    private const int GiftLasts = 3 * Calendar.Day, KeysEvery = 8 * Calendar.Hour, FreeKeys = 2;

    /// <summary>
    /// Indexed by the number of goods already taken: the first take costs 1 key, the third 2, and
    /// all eight together 20. A ring with more goods than entries here would run past the end.
    /// </summary>
    private static readonly int[] KeysOfTake = [1, 1, 2, 2, 3, 3, 4, 4];

    public recv_get_pond_goods Handle(Player player, send_get_pond_goods request) => new()
    {
        open_list = OpenList(player),
        log_list = World.Module<PondLog>().Watch(player),
        last_time = Math.Max(0, player.Get<PondState>().KeysAt - Clock.Now),
    };

    public recv_open_pond_goods Handle(Player player, send_open_pond_goods request)
    {
        if (request.item_id != GoodsIdEum.EtherGift || OpenGift(player) is not null)
        {
            throw new Refusal(request.item_id != GoodsIdEum.EtherGift ? Say.WrongInput : Say.EmptyOpenGiftFirst);
        }

        player.Pay(GoodsSort.Item, GoodsIdEum.EtherGift, 1);
        var state = player.Get<PondState>();
        // The id rises with each gift, so a request that still names an earlier one is refused by
        // Require.
        state.Gift = new(++state.Opened, Clock.Now + GiftLasts, Ring(), []);
        return new() { open_list = OpenList(player) };
    }

    public recv_open_pond_item Handle(Player player, send_open_pond_item request)
    {
        var gift = Require(player, request.id);
        player.Pay(GoodsSort.Item, GoodsIdEum.EtherGiftKey, KeysOfTake[gift.Taken.Count]);
        // Only the places not yet taken take part, so the chances of the remaining goods grow with
        // each take.
        var prize = Prize.Draw([.. gift.Ring.Where((_, slot) => !gift.Taken.Contains(slot))], World.Random);
        // Prizes compare by value, so this finds the right place only while no two in the ring are
        // equal.
        var slot = gift.Ring.IndexOf(prize);
        gift.Taken.Add(slot);
        prize.Give(player);
        World.Module<PondLog>().Note(player, prize);
        return new() { id = slot + 1 };
    }

    public recv_quit_pond_item Handle(Player player, send_quit_pond_item request)
    {
        Require(player, request.id);
        // What is left in the ring is lost. Opened stays as it is, so the next gift still gets a
        // new id.
        player.Get<PondState>().Gift = null;
        return new() { id = request.id };
    }

    public recv_receive_pond_goods Handle(Player player, send_receive_pond_goods request)
    {
        var state = player.Get<PondState>();
        if (!Clock.HasCome(state.KeysAt))
        {
            throw new Refusal(Say.FreeKeysNotReady);
        }

        // Must be set before the red points are shown, since HasKeysWaiting reads it.
        state.KeysAt = Clock.Now + KeysEvery;
        player.Give(GoodsSort.Item, GoodsIdEum.EtherGiftKey, FreeKeys);
        World.Plan(state.KeysAt, new FreeKeysReturn(player.Id));
        World.Module<Merchant>().ShowRedPoints(player);
        return new() { last_time = KeysEvery };
    }

    public override void OnFeatureOpened(Player player, int feature) => World.Module<Merchant>().ShowRedPoints(player);

    internal void OnTime(FreeKeysReturn timer)
    {
        if (World.Find(timer.PlayerId) is { } player)
        {
            World.Module<Merchant>().ShowRedPoints(player);
        }
    }

    /// <summary>The pond's button comes with the team raids.</summary>
    internal bool HasKeysWaiting(Player player) =>
        Features.Has(player, FunId.isOpenRaidTeam) && player.Get<PondState>().KeysAt <= Clock.Now;

    /// <summary>A commander takes once, from a gift and with keys that he is taken to have earned.</summary>
    internal void Visit(Player commander) => World.Try(() =>
    {
        if (OpenGift(commander) is null)
        {
            commander.Give(GoodsSort.Item, GoodsIdEum.EtherGift, 1);
            Handle(commander, new send_open_pond_goods { item_id = GoodsIdEum.EtherGift });
        }

        // Looked up again, because the gift may have been opened just above. The keys given match
        // the price of the coming take: with three goods gone, 2 keys.
        var gift = OpenGift(commander)!;
        commander.Give(GoodsSort.Item, GoodsIdEum.EtherGiftKey, KeysOfTake[gift.Taken.Count]);
        Handle(commander, new send_open_pond_item { id = gift.Id });
    });

    /// <summary>No two of its goods are the same.</summary>
    private List<Prize> Ring() => Prize.In("Pond", World.Random.Next);

    /// <summary>The gift that the player has opened. Null also when it is empty, or its time has run out.</summary>
    private OpenedGift? OpenGift(Player player) =>
        player.Get<PondState>().Gift is { } gift && gift.EndsAt > Clock.Now && gift.Taken.Count < gift.Ring.Count ? gift : null;

    private OpenedGift Require(Player player, int id) =>
        OpenGift(player) is { } gift && gift.Id == id ? gift : throw new Refusal(Say.GiftGone);

    private List<proto_user_pond_goods_info> OpenList(Player player) => OpenGift(player) is { } gift ? [Record(gift)] : [];

    private proto_user_pond_goods_info Record(OpenedGift gift) => new()
    {
        id = gift.Id,
        last_time = gift.EndsAt - Clock.Now,
        loss_list = [.. KeysOfTake.Select((keys, take) => new proto_pond_goods_loss { open_num = take + 1, need_num = keys })],
        goods_list =
        [
            .. gift.Ring.Select((prize, slot) => new proto_pond_goods_info
            {
                id = slot + 1, goods_sort_id = prize.Sort, goods_id = (short)prize.GoodsId, num = prize.Num, weights = prize.Weight,
                is_use = gift.Taken.Contains(slot),
            }),
        ],
    };
}

[Saved("pond")]
internal sealed class PondState
{
    /// <summary>How many gifts the player has opened; it numbers them.</summary>
    public int Opened { get; set; }

    /// <summary>
    /// May still hold a gift that is empty or out of time, so read it through OpenGift.
    /// </summary>
    public OpenedGift? Gift { get; set; }

    /// <summary>When the next free keys are ready.</summary>
    public int KeysAt { get; set; }
}

[Saved("free-keys-return")]
internal sealed record FreeKeysReturn(long PlayerId);

/// <param name="Taken">Places in the ring.</param>
internal sealed record OpenedGift(int Id, int EndsAt, List<Prize> Ring, List<int> Taken);
