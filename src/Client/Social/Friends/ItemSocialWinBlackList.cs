/*
 * Shows one blocked player through the row's ContactCard and leaves the unblocking itself to the
 * callback given to initData.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

public sealed class ItemSocialWinBlackList : Component
{
    [Child("")] private readonly ContactCard card = null!;
    [Child("deleteBt")] private readonly Button deleteBt = null!;

    public void initData(proto_friend_info player, Action unblock)
    {
        card.Show(player);
        deleteBt.Click = _ => unblock();
    }
}
