/*
 * Adds to CoinWareRow the currency and the order, which is for one piece per purchase.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ware for arena coins.</summary>
public sealed class ItemArenaWinShopList() : CoinWareRow(GoodsSort.ArenaMoney, "buyTipsLab")
{
    protected override void buyItem() => Net.send(new send_buy_arena_server_shop { id = dataVo.id, num = 1 });
}
