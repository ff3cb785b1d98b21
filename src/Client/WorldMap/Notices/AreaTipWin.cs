using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Tells a newcomer about the first star system, and shows the welcome gift.</summary>
public sealed class AreaTipWin : BaseUI, IServerWindow
{
    [Child("giftListBox/giftCutBox/giftList")] private readonly Grid<ItemGoods> giftList = null!;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_new_gift_info reply:
                giftList.Fill(reply.goods_list);

                // A player who has beaten the warden and not chosen a camp is asked again.
                Net.send(send_check_new_convey.Id);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_new_gift_info.Id);
    }
}
