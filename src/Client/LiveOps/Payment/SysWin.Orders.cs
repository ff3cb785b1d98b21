using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

public sealed partial class SysWin
{
    /// <summary>The server has given an order its number: the platform takes the money now.</summary>
    public static void createOrder(recv_pay_moeny reply)
    {
        Common.isOrdering = false;
        IncClass.hideWaitWin();
        if (!IncClass.getBackResult(reply.result) || reply.pay_id < 1)
        {
            return;
        }

        Common.orderId = reply.pay_id;
        Analytics.ChargeRequest(reply.pay_id, Common.productId, pay_game_config.GetObj(Common.payGameId).NeedRMB);
        if (SdkClass.IsAppStore)
        {
            IncClass.showBuyRmbWin();
        }
        else
        {
            SdkClass.pay();
        }
    }
}
