using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The player's bag.</summary>
public sealed partial class Main
{
    private static void refreshUserBagInfo(recv_ref_user_bag message)
    {
        foreach (var change in message.goods_list)
        {
            Data.userBagGoodsVos.RemoveAll(entry => entry.user_bag_id == change.user_bag_id);
            if (change.num > 0)
            {
                Data.userBagGoodsVos.Add(change);
            }
        }
    }
}
