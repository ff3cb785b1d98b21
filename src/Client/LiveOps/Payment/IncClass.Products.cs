using System.Globalization;
using System.Text.Json;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A product that this build sells.</summary>
/// <param name="price">In yuan.</param>
public sealed record ProductVo(int payGameId, string productId, float price)
{
    public string productName => pay_game_config.GetObj(payGameId).Name;

    /// <summary>The price as the store words it; empty until it has told.</summary>
    public string priceStr { get; set; } = "";
}

/// <summary>The products for real money, their prices, and ordering one.</summary>
public static partial class IncClass
{
    /// <summary>Starts the download, and keeps trying with growing pauses while it fails.</summary>
    public static void getProductList() => Main.Instance.Run(doGetProductList());

    /// <summary>What a buy button says; empty for a product that this build does not sell.</summary>
    public static string getPrice(int __payGameId) => FindProduct(__payGameId) is { } product ? getPrice(product.productId) : "";

    public static string getPrice(string __productId) => FindProduct(__productId) switch
    {
        null => "",
        { priceStr.Length: > 0 } product => product.priceStr,
        var product => pay_game_config.Find(product.payGameId)?.PriceLabel ?? "",
    };

    /// <summary>Orders a product. What it holds comes with the server's pushes, once it is paid.</summary>
    /// <param name="__toolId">The offer's <c>tool_id</c> where it has one, else 0.</param>
    public static void gotoPay(int __payGameId, int __toolId, int activityId = 0, int entryId = 0)
    {
        if (Common.isOrdering)
        {
            tipTextWin(Say.OrderPending);
        }
        else if (FindProduct(__payGameId) is not { } product)
        {
            tipTextWin("No pay data");
        }
        else if (CheckIdWin.checkPayIsAllow(product.price))
        {
            Common.productId = product.productId;
            Common.payGameId = __payGameId;
            Common.payPrice = product.price;
            Common.productName = product.productName;
            Common.isOrdering = true;
            Net.send(new send_pay_moeny
            {
                pay_game_id = __payGameId, tool_id = __toolId, activity_id = activityId, activity_list_id = entryId,
            });
            showWaitWin();
            Windows.Find<PromotionWin>()?.recordMoveY();
        }
    }

    public static void showBuyRmbWin() => SdkClass.pay();

    public static ProductVo? FindProduct(int payGameId) => Common.productIdList.Find(product => product.payGameId == payGameId);

    public static ProductVo? FindProduct(string productId) => Common.productIdList.Find(product => product.productId == productId);

    /// <summary>The product of the order under way. If the list has lost it, the player is told.</summary>
    public static ProductVo? OrderedProduct()
    {
        var product = FindProduct(Common.productId);
        if (product is null)
        {
            tipTextWin("ProductId error");
        }

        return product;
    }

    private static IEnumerator<Wait> doGetProductList()
    {
        const double FirstPause = 1, LongestPause = 60;
        for (var pause = FirstPause; ; pause = Math.Min(2 * pause, LongestPause))
        {
            var request = BackEnd.Ask(Common.GetProductListUrl, Common.AppKeyId, Common.PlatCode);
            yield return Wait.For(request);
            if (request.Result.Error is null && ReadProducts(request.Result.Body))
            {
                break;
            }

            yield return Wait.Seconds(pause);
        }

        if (Common.productIdList.Count > 0)
        {
            SdkClass.setPrice(string.Join(',', Common.productIdList.Select(product => product.productId)));
        }
    }

    /// <summary>False if the answer is broken before its first product. An empty one means that nothing is sold.</summary>
    private static bool ReadProducts(string answer)
    {
        Common.productIdList.Clear();
        try
        {
            if (string.IsNullOrWhiteSpace(answer) || JsonElement.Parse(answer) is not { ValueKind: not JsonValueKind.Null } list)
            {
                return true;
            }

            foreach (var entry in list.EnumerateArray())
            {
                string Text(string key) => entry.GetProperty(key).ToString();
                Common.productIdList.Add(new(
                    int.Parse(Text("pay_game_id"), CultureInfo.InvariantCulture), Text("product_id"),
                    float.Parse(Text("need_rmb"), CultureInfo.InvariantCulture)));
            }

            return true;
        }
        catch (Exception error)
            when (error is JsonException or InvalidOperationException or KeyNotFoundException or FormatException or OverflowException)
        {
            Log.Warn($"The product list can't be read to its end ({error.GetType().Name})");
            return Common.productIdList.Count > 0;
        }
    }
}
