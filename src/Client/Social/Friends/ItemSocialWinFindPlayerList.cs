/*
 * Shows one player found by the search: a friend gets the tip, anyone else the button, which
 * passes the click on to the callback given to initData.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

public sealed class ItemSocialWinFindPlayerList : Component
{
    [Child("")] private readonly ContactCard card = null!;
    [Child("addBt")] private readonly Button addBt = null!;
    [Child("tipsLab")] private readonly Node tipsLab = null!;

    public void initData(proto_friend_info player, Action add)
    {
        card.Show(player);
        tipsLab.Active = player.is_my_friend;
        addBt.Node.Active = !player.is_my_friend;
        addBt.Click = _ =>
        {
            add();
            Stage.Input.PauseSeries();
        };
    }
}
