namespace Voidrim.Client;

/// <summary>The packages of the wallet apps.</summary>
public static class Wallet
{
    public const string WeChat = "com.tencent.mm", Alipay = "com.eg.android.AlipayGphone";
}

/// <summary>An order as the channel service takes it.</summary>
/// <param name="Amount">In yuan.</param>
public sealed record ChannelOrder(string GoodsId, string GoodsName, int Count, double Amount, string PassBack, string CpOrderId);

/// <summary>Sells the game's products on an iPhone.</summary>
public interface IAppStore
{
    /// <param name="ended">Called at any end. After a success <see cref="Common.receipt"/> holds the receipt.</param>
    void Buy(string productId, Action ended);
}

public interface IWebView
{
    /// <summary>Loads a page off the screen, in place of the last one. An order page starts its wallet from there.</summary>
    void LoadHidden(string address);
}

/// <summary>Hands a link to another app. Nothing comes back.</summary>
public interface ISharing
{
    /// <param name="type">Which app: "1" to "4".</param>
    void Share(string type, string url, string info);
}
