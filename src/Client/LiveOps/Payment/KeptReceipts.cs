using System.Text.Json;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What the server has not confirmed yet. It outlives the game, among the secrets and never in the clear.</summary>
internal static class KeptReceipts
{
    private static SecretStore Secrets => Main.Instance.Stage.Secrets;

    private static string AppStoreKey => AppStoreKeyOn(Common.serverId);

    /// <summary>Whose purchase the App Store is taking.</summary>
    private static string buyer = "";

    /// <summary>A store's purchase by the number of its order, or the own channel's pending order by the player's.</summary>
    public static string Get(long number) => Secrets.Get($"{PrefsName.OurPayReceipt_}{number}");

    public static void Set(long number, string text) => Secrets.Set($"{PrefsName.OurPayReceipt_}{number}", text);

    /// <summary>This player's App Store receipts, by their orders.</summary>
    public static Dictionary<long, string> OfAppStore() => ReadAll(AppStoreKey);

    /// <summary>
    /// Who ascends takes orders and number along to another server, so the App Store receipts must follow. Each login looks for them: the
    /// game may have been closed at any moment of the move.
    /// </summary>
    public static void FollowPlayer()
    {
        foreach (var old in Common.allServerVos.Select(server => AppStoreKeyOn(server.serverId)).Where(key => key != AppStoreKey))
        {
            foreach (var (order, receipt) in ReadAll(old))
            {
                AddOfAppStore(order, receipt);
            }

            Secrets.Set(old, "");
        }
    }

    /// <summary>The store may answer when the player has left, or when somebody else plays.</summary>
    public static void RememberBuyer() => buyer = AppStoreKey;

    /// <summary>Keeps the receipt of the purchase that has just ended, for the player who ordered it.</summary>
    /// <returns>Whether that player is still here.</returns>
    public static bool AddForBuyer(long orderId, string receipt)
    {
        Change(buyer, receipts => receipts.TryAdd(orderId, receipt));
        return buyer == AppStoreKey;
    }

    /// <summary>An order keeps its first receipt.</summary>
    public static void AddOfAppStore(long orderId, string receipt) => Change(AppStoreKey, receipts => receipts.TryAdd(orderId, receipt));

    public static bool RemoveOfAppStore(long orderId) => Change(AppStoreKey, receipts => receipts.Remove(orderId));

    /// <summary>The message for an App Store receipt; null if it can't be read.</summary>
    public static send_client_result? MessageOf(long orderId, string receipt) =>
        Read(receipt, "TransactionID", "Payload") is [var transaction, var payload]
        ? new() { user_pay_id = orderId, transaction_id = transaction, payload = payload }
        : null;

    /// <summary>Members of a JSON object as texts; none if one is missing.</summary>
    public static string[] Read(string json, params string[] keys)
    {
        try
        {
            var whole = JsonElement.Parse(json);
            return [.. keys.Select(key => whole.GetProperty(key).ToString())];
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return [];
        }
    }

    private static string AppStoreKeyOn(int server) => $"{PrefsName.PayReceipt_}{server}_{Common.userId}";

    private static Dictionary<long, string> ReadAll(string key) =>
        Secrets.Get(key) is { Length: > 0 } kept ? JsonSerializer.Deserialize<Dictionary<long, string>>(kept) ?? [] : [];

    private static bool Change(string key, Func<Dictionary<long, string>, bool> change)
    {
        var receipts = ReadAll(key);
        var isChanged = change(receipts);
        if (isChanged)
        {
            Secrets.Set(key, JsonSerializer.Serialize(receipts));
        }

        return isChanged;
    }
}
