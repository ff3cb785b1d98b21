/*
 * Orders one piece of the row's ware by its id; CoinWareRow does the rest.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ware for raid coins.</summary>
public sealed class ItemRaidTeamWinShopList() : CoinWareRow(GoodsSort.RaidMoney, "tipsLab")
{
    protected override void buyItem() => Net.send(new send_buy_room_shop { id = dataVo.id, num = 1 });
}
