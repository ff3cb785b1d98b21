/*
 * Takes the stores' purchase reports as texts, finds the order number in each and sends the
 * matching message to the server. The verdict arrives in payServer for App Store receipts and in
 * ourAndroidPayBack for other orders, where a success is counted and, for some stores, the
 * purchase is consumed with the text kept in KeptReceipts. payTimer resends App Store receipts or
 * the own channel's pending order, and payTimerWait runs it after a delay.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What the stores report goes to the server, and is kept until the server has confirmed it. None of it is logged.</summary>
public sealed partial class Main
{
    private const double ResendSeconds = 15;

    /// <param name="__str">"product|price"</param>
    public void setPrice(string __str)
    {
        // Without a "|" the price becomes empty, and IncClass.getPrice then falls back to the
        // configured label. A product that isn't in the list is ignored.
        var parts = __str.Split('|');
        IncClass.FindProduct(parts[0])?.priceStr = parts.ElementAtOrDefault(1) ?? "";
    }

    public void googlePlayPaySuccess(string __payInfo)
    {
        if (__payInfo.Split('|') is not [var data, var token, var number, var signature, ..] || !long.TryParse(number, out var order))
        {
            DropReport();
            return;
        }

        // Kept under the order number because ourAndroidPayBack reads it there to consume the
        // purchase; storing it before sending means the verdict can't come first.
        KeptReceipts.Set(order, token);
        Net.send(new send_google_result { user_pay_id = order, inapp_purchase_data = data, inapp_data_signature = signature });
    }

    public void huaweiPaySuccess(string __payInfo)
    {
        // The payload has the order number second, as in Common.PassBack: "2,5001,77,1" gives
        // order 5001.
        if (KeptReceipts.Read(__payInfo, "developerPayload", "productId", "purchaseToken") is [var payload, var product, var token]
            && long.TryParse(payload.Split(',').ElementAtOrDefault(1), out var order))
        {
            // The whole report is kept, not just the token, since this text is what
            // consumePurchase receives later.
            KeptReceipts.Set(order, __payInfo);
            Net.send(new send_huawei_result { user_pay_id = order, purchase_token = token, product_id = product });
        }
    }

    public void amazonPaySuccess(string __payInfo)
    {
        if (__payInfo.Split('|') is not [var receipt, var number, var user, ..] || !long.TryParse(number, out var order))
        {
            DropReport();
            return;
        }

        Net.send(new send_amazon_result { user_pay_id = order, amazon_user_id = user, receiptid = receipt });
    }

    public void samsungPaySuccess(string __payInfo)
    {
        if (__payInfo.Split('|') is not [var purchase, var number, ..] || !long.TryParse(number, out var order))
        {
            DropReport();
            return;
        }

        KeptReceipts.Set(order, purchase);
        Net.send(new send_samsung_result { user_pay_id = order, purchaseid = purchase });
    }

    /// <summary>Sends again what the server has not confirmed. The Android stores repeat their reports themselves.</summary>
    public void payTimer()
    {
        // The kept entries are filed by server and player, so there is nothing to look up before
        // both are known.
        if (Common.serverId < 1 || Common.userId < 1)
        {
            return;
        }

        if (SdkClass.IsAppStore)
        {
            foreach (var (order, receipt) in KeptReceipts.OfAppStore())
            {
                if (KeptReceipts.MessageOf(order, receipt) is { } message)
                {
                    Net.send(message);
                }
                else
                {
                    Log.Warn($"The kept receipt of order {order} can't be read");
                }
            }
        }
        else if (SdkClass.IsOwnChannel && long.TryParse(KeptReceipts.Get(Common.userId), out var pending))
        {
            // SDK_MyPay.readyPay keeps the order number as text under the player's number. Once
            // the entry is cleared it no longer parses, and nothing is sent.
            Net.send(new send_other_pay { user_pay_id = pending });
        }
    }

    public void payTimerWait() => Later(ResendSeconds, payTimer);

    private static void DropReport() => Log.Warn("A store's report of a purchase is incomplete, and is dropped");

    /// <summary>The verdict on an App Store receipt.</summary>
    private static void payServer(recv_client_result reply)
    {
        // The removal succeeds only while the receipt is still kept, so a second verdict after a
        // resend isn't counted twice. It stands first so that a refused receipt is removed too.
        if (KeptReceipts.RemoveOfAppStore(reply.user_pay_id) && reply.result == 0 && Common.serverId >= Analytics.FirstCountedServer)
        {
            Analytics.ChargeSuccess(reply.user_pay_id);
            SdkClass.paySuccess($"{reply.pay_game_id}", $"{reply.rmb}");
        }
    }

    /// <summary>The verdict on an order of any other channel.</summary>
    private static void ourAndroidPayBack(recv_other_pay reply)
    {
        var order = reply.user_pay_id;
        if (Platform.Kind is PlatformKind.IOS)
        {
            KeptReceipts.RemoveOfAppStore(order);
        }

        if (reply.result != 0 || order < 1)
        {
            return;
        }

        Analytics.ChargeSuccess(order);
        Action<string>? consume = Common.PlatCode switch
        {
            PlatCode.Samsung or PlatCode.Samsung_JP => SDK_Android.samsungConsumePurchase,
            PlatCode.GooglePlay or PlatCode.GooglePlay_JP => SDK_Android.googlePlayConsumePurchase,
            PlatCode.Huawei or PlatCode.Huawei_CL or PlatCode.Huawei_JP => SDK_Android.consumePurchase,
            _ => null,
        };
        if (consume is not null)
        {
            // The text must be read before the next line clears it.
            consume(KeptReceipts.Get(order));
            KeptReceipts.Set(order, "");
            return;
        }

        // After a restart nobody remembers the product that the report would name.
        if (Common.ChanelIdAD.Length > 0 && order == Common.orderId)
        {
            SDK_Android.paySuccess();
        }

        // Clears the entry only if it names this order: a verdict on 5001 leaves a pending 5002 in
        // place.
        if (KeptReceipts.Get(Common.userId) == $"{order}")
        {
            KeptReceipts.Set(Common.userId, "");
        }
    }
}
