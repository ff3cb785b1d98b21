namespace Voidrim.Client;

/// <summary>The order that is under way; the platform takes the money for it.</summary>
public static partial class Common
{
    public static List<ProductVo> productIdList = [];

    /// <summary>An order has gone out, and the server has yet to give it its number.</summary>
    public static bool isOrdering;

    /// <summary>The platform has the order. The player may be away from the game for long, and keeps the connection.</summary>
    public static bool isPaying;

    /// <summary>The number that the server has given.</summary>
    [Lasting] public static long orderId;
    public static int payGameId;
    public static string productId = "";
    public static string productName = "";

    /// <summary>In yuan.</summary>
    public static float payPrice;
    [Lasting] public static string receipt = "";

    /// <summary>Goes with an order to wallets and channels, and comes back to the back-end with the payment.</summary>
    public static string PassBack => $"{serverId},{orderId},{userId},{AppKeyId}";
}
