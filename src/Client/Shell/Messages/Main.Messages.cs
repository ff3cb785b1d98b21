using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The messages that belong to no single window, and refusals that nobody else hears.</summary>
public sealed partial class Main
{
    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_user_info message:
                getUserData(message);
                break;
            case recv_ref_user_info message:
                refreshUserData(message);
                break;
            case recv_get_bag_list message:
                Data.userBagGoodsVos = message.goods_list;
                break;
            case recv_ref_user_bag message:
                refreshUserBagInfo(message);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }
}
