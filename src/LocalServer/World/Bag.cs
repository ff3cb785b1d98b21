/*
 * Keeps a player's goods as stacks, one entry for each pair of sort and goods id. Add is where
 * stacks are created, changed and dropped, and it notes each touched entry in Changed for a later
 * push. List and ToRecord turn entries into protocol records, filling in details from the item and
 * material tables.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Everything a player has that is no currency, hero or ship. It changes through <see cref="Player.Give"/> and <see cref="Player.Pay"/>.
/// </summary>
[Saved("bag")]
internal sealed class Bag
{
    public List<BagEntry> Entries { get; set; } = [];

    public long LastId { get; set; }

    /// <summary>Entries whose changes have not been pushed yet.</summary>
    internal HashSet<BagEntry> Changed { get; } = [];

    public int Count(sbyte sort, int id) => Find(sort, id)?.Num ?? 0;

    public void Add(sbyte sort, int id, int num)
    {
        var entry = Find(sort, id);
        if (entry is null)
        {
            // Ids only count up, so a stack that was emptied and is gained again gets a new one.
            entry = new BagEntry { Id = ++LastId, Sort = sort, GoodsId = id };
            Entries.Add(entry);
        }

        // The sum is made in long so that it cannot overflow. Taking 8 from 5 leaves 0, not -3,
        // and reports no shortage, so whoever takes goods must check Count first.
        entry.Num = (int)Math.Clamp((long)entry.Num + num, 0, int.MaxValue);
        // An emptied entry leaves Entries below but stays here, so that its count of 0 can still
        // be pushed.
        Changed.Add(entry);
        if (entry.Num == 0)
        {
            Entries.Remove(entry);
        }
    }

    /// <summary>What a crate lets its owner choose from: the blueprints of one ship, of any type and rank.</summary>
    public static IEnumerable<proto_goods_info> ChoicesOf(item_config crate) => crate.Item_Sort_Id != ItemSort.ChooseGift ? [] :
        material_config.GetList()
            .Where(row => row.MaterialSortId == MaterialSort.RigPaper && row.Rank < crate.Rank)
            .Select(row => new proto_goods_info { goods_sort_id = GoodsSort.Material, goods_id = (short)row.Id, num = crate.Num });

    public recv_get_bag_list List() => new() { goods_list = [.. Entries.Select(entry => entry.ToRecord())] };

    private BagEntry? Find(sbyte sort, int id) => Entries.Find(entry => entry.Sort == sort && entry.GoodsId == id);
}

internal sealed class BagEntry
{
    public long Id { get; set; }

    public sbyte Sort { get; set; }

    public int GoodsId { get; set; }

    public int Num { get; set; }

    /// <summary>
    /// Sorts other than Item and Material get zeros and no choices. For a choice crate of rank 4,
    /// goods_list holds blueprints of ranks below 4, each with the crate's Num.
    /// </summary>
    public proto_goods_info ToRecord(int logType = 0) => new()
    {
        user_bag_id = Id,
        goods_sort_id = Sort,
        goods_id = (short)GoodsId,
        num = Num,
        log_type = logType,
        lv = Sort == GoodsSort.Material ? material_config.GetObj(GoodsId).Lv : 0,
        order = Sort switch
        {
            GoodsSort.Item => item_config.GetObj(GoodsId).Order,
            GoodsSort.Material => material_config.GetObj(GoodsId).Order,
            _ => 0,
        },
        goods_list = Sort == GoodsSort.Item ? [.. Bag.ChoicesOf(item_config.GetObj(GoodsId))] : [],
        sort_id = (sbyte)(Sort switch
        {
            GoodsSort.Item => item_config.Find(GoodsId)?.Item_Sort_Id ?? 0,
            GoodsSort.Material => material_config.Find(GoodsId)?.MaterialSortId ?? 0,
            _ => 0,
        }),
    };
}
