using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Hands an order to whatever takes the money on this build.</summary>
public sealed partial class SdkClass
{
    public static bool IsOwnChannel => Current is Service.OwnAndroid;

    public static bool IsAppStore => Common.PlatCode is PlatCode.AppStoreIOS_EN or PlatCode.AppStoreIOS_CN or PlatCode.AppStoreIOS_JP;

    /// <summary>The order is the one in <see cref="Common"/>. Whoever takes it clears <see cref="Common.isPaying"/> at its end.</summary>
    public static void pay()
    {
        Common.isPaying = true;
        switch (Current)
        {
            case Service.OwnAndroid:
                Common.isPaying = SDK_MyPay.readyPay();
                break;
            case Service.Android when Platform.Android is not null:
                Common.isPaying = SDK_Android.readyPay();
                break;
            case Service.Channel when SDK_Q.Instance is { } channel:
                channel.onPay();
                break;
            case Service.Apple when IsAppStore && Platform.AppStore is { } store:
                Main.Open<BuyRmbWin>().showPaying(store);
                break;
            default:
                Common.isPaying = false;
                IncClass.tipTextWin(Say.NoPaymentsHere);
                break;
        }
    }

    /// <summary>On a desktop there is no store to answer, only the wallets of the game's own channel.</summary>
    public static void setPrice(string __pIds)
    {
        SDK_Android.setPrice(__pIds);
        if (IsOwnChannel && !Platform.IsAndroid)
        {
            Array.ForEach(__pIds.Split(','), id => Main.Instance.setPrice($"{id}|{StandInCashier.PriceOf(id)}"));
        }
    }

    public static void paySuccess(string __payGameId, string __rmb) => SDK_Android.paySuccess(__payGameId, __rmb);
}
