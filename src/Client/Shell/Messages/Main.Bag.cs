/*
 * Brings the held bag in line with the server's changes and picks the gains to be shown. Each
 * entry of a message goes through Change, which measures the gain against the held count, tells of
 * gifts, reports the gain to the analytics and queues it in getGoodsMovieList unless its reason is
 * quiet or an open window shows it already. The bag is altered only after that, because the gain
 * needs the old count. Windows that show the bag are refreshed once, after the last entry.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Changes of the player's bag, and which of them are shown as gains.</summary>
public sealed partial class Main
{
    /// <summary>The server's change reasons for which no gain is shown.</summary>
    private static readonly int[] QuietReasons =
    [
        GetItemWayType.Battle, GetItemWayType.Card, GetItemWayType.Decompose, GetItemWayType.BarRefresh, GetItemWayType.AutoShop,
    ];

    /// <summary>Windows that show some items themselves, by the sort of the item: no gain is shown while they are open.</summary>
    private static readonly (int ItemSort, string Window)[] WindowsOfItems =
    [
        (ItemSort.HeroGift, WinName.GeneralWin), (ItemSort.AddBuildSpeed, WinName.BuildingSpeedUpWin),
        (ItemSort.AddBuildSpeed, WinName.RepairSpeedUpWin), (ItemSort.CallBackQuick, WinName.BattleListWin),
        (ItemSort.FlyCity, WinName.CivilizationMapWin), (ItemSort.ExpBook, WinName.HeroWin), (ItemSort.HeroWash, WinName.HeroWin),
        (ItemSort.Detect, WinName.UserInfoWin), (ItemSort.LeagueTogether, WinName.LeagueWin),
    ];

    /// <summary>The same by the number of the item.</summary>
    private static readonly (int Id, string Window)[] WindowsOfSingleItems =
    [
        (GoodsIdEum.Card, WinName.BoxWin), (GoodsIdEum.ChangeUserName, WinName.ChangeUserNameWin),
        (GoodsIdEum.ChangeLeagueName, WinName.LeagueWin),
    ];

    private static readonly (int MaterialSort, string Window)[] WindowsOfMaterials =
    [
        (MaterialSort.Formation, WinName.FormationWin), (MaterialSort.Science, WinName.ScienceCivilizedWin),
        (MaterialSort.Core, WinName.CoreDeviceWin),
    ];

    /// <summary>
    /// An open gift window silences materials altogether, and items other than its own gifts and
    /// keys. A box window that hides its cards does not count as showing them, so their gain is
    /// still queued.
    /// </summary>
    private static bool IsSeenElsewhere(proto_goods_info change)
    {
        var isGiftOpen = Windows.IsOpen(WinName.EtherGiftWin);
        return change.goods_sort_id switch
        {
            GoodsSort.Item => IsOpen(WindowsOfItems, change.sort_id)
                || (IsOpen(WindowsOfSingleItems, change.goods_id) && Windows.Find<BoxWin>() is not { HidesCards: true })
                || (isGiftOpen && change.sort_id is not (ItemSort.EtherGift or ItemSort.EtherGiftKey)),
            GoodsSort.Material => isGiftOpen || IsOpen(WindowsOfMaterials, change.sort_id)
                || (change.goods_id == GoodsIdEum.WashCore && Windows.IsOpen(WinName.CoreDeviceWin)),
            _ => false,
        };
    }

    private static bool IsOpen((int Key, string Window)[] windows, int key) =>
        Array.Exists(windows, entry => entry.Key == key && Windows.IsOpen(entry.Window));

    private static void TellOfGift(proto_goods_info change)
    {
        if (change is { goods_sort_id: GoodsSort.Item, sort_id: ItemSort.Gift or ItemSort.GiftLimit or ItemSort.GiftRandom }
            && !Windows.IsOpen(WinName.EtherGiftWin))
        {
            IncClass.tipTextWin(Say.GiftArrived, TipKind.News);
        }
    }

    private void refreshUserBagInfo(recv_ref_user_bag message)
    {
        foreach (var change in message.goods_list)
        {
            Change(change);
        }

        IncClass.refreshWinItem();
    }

    private void Change(proto_goods_info change)
    {
        // Two entries may hold the same goods: a number that the bag knows tells them apart.
        var same = IncClass.getBagGoodsInfo(change.goods_sort_id, change.goods_id);
        var bag = Data.userBagGoodsVos;
        // Zero is no bag number and matches nothing; such a change, or one with a number not held
        // yet, falls back to the entry with the same goods.
        var entry = bag.Find(held => held.user_bag_id != 0 && held.user_bag_id == change.user_bag_id) ?? same;
        // The server sends the new total, not the difference: with 5 held and 8 sent, the gain is
        // 3. A loss comes out negative and is not announced.
        var gain = change.num - (entry?.num ?? 0);
        if (gain > 0)
        {
            TellOfGift(change);
            Analytics.ItemPurchase(change, gain);
            if (!QuietReasons.Contains(change.log_type) && change.sort_id != ItemSort.LeagueGift && !IsSeenElsewhere(change))
            {
                // The queued goods carry the gain and the count before it, in the example 3 and 5.
                // Both must be set before the entry below takes the new total.
                var goods = IncClass.getGoodsVo(change);
                goods._num = gain;
                goods._nowNum = entry?.num ?? 0;
                getGoodsMovieList.Add(goods);
            }
        }

        // A total of zero for goods that are not held falls through all three branches and leaves
        // the bag as it is.
        if (entry is null && change.num > 0)
        {
            bag.Add(change);
        }
        else if (entry is not null && change.num <= 0)
        {
            bag.Remove(entry);
        }
        else if (entry is not null)
        {
            entry.num = change.num;
            entry.del_time = change.del_time;
        }
    }
}
