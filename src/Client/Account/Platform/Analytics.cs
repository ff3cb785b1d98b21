using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What phone builds report of the game. The reports are lines in the game's log; nothing is sent anywhere.</summary>
public static class Analytics
{
    /// <summary>Servers with smaller numbers are for tests: nothing that happens there is business.</summary>
    public const int FirstCountedServer = 1000;

    private const int ServerNameLength = 16;
    private const int RewardAmount = 5;
    private const int PurchaseReason = GetItemWayType.Activity_Pay;
    private const int CrystalsPerYuan = 10;

    public static void Start() => Report("start");

    /// <summary>After the web login, when the channel is known. The key stays out of the log.</summary>
    public static void StartInChannel()
    {
        var channel = Common.ChanelIdAD.Length > 0 ? Common.ChanelIdAD : $"{Common.CPSCode}";
        Report($"start, channel {channel}, {(Settings.Current.AnalyticsAppKeyId.Length > 0 ? "with" : "without")} a key");
    }

    public static void SetAccount() => Report($"account {Common.openId}");

    public static void EnterGame()
    {
        var server = $"[{Common.serverId}]{Common.serverName}";
        Report($"account {Common.openId}, registered, level {IncClass.getUserLv()}, name {Common.userName}, "
            + $"server {server[..Math.Min(server.Length, ServerNameLength)]}");
    }

    public static void MissionBegin(long storyId) => Report($"mission {storyId}");

    public static void MissionEnd(long storyId, bool isWon) => Report($"mission {storyId} {(isWon ? "completed" : "failed, cause Loss")}");

    public static void SetLevel(int level) => Report($"account {Common.openId}, level {level}");

    /// <summary>The player has got crystals. Bought ones are reported as a charge.</summary>
    public static void Reward(int logType)
    {
        if (logType != PurchaseReason)
        {
            Report($"reward {RewardAmount}, reason {logType}");
        }
    }

    /// <summary>The player has got goods. The service's place for a price carries the reason.</summary>
    public static void ItemPurchase(proto_goods_info change, int gain)
    {
        if (Platform.IsPhone && change.log_type > 0 && Common.serverId >= FirstCountedServer)
        {
            var (name, reason) = (item_config.GetObj(change.goods_id).ItemName, log_type_config.GetObj(change.log_type).Id);
            Report($"purchase {name}, count {gain}, price {reason}");
        }
    }

    public static void ChargeRequest(long orderId, string productId, int yuan) =>
        Report($"charge request, order {orderId}, product {productId}, {yuan} CNY, {CrystalsPerYuan * yuan} crystals, type Pay");

    public static void ChargeSuccess(long orderId)
    {
        if (Common.serverId >= FirstCountedServer)
        {
            Report($"charge success, order {orderId}");
        }
    }

    private static void Report(string what)
    {
        if (Platform.IsPhone)
        {
            Log.Info($"Analytics: {what}");
        }
    }
}

/// <summary>The analytics service's key for each edition of the game.</summary>
public sealed record UMAppKey(
    string Edition1 = "", string Edition2 = "", string Edition3 = "", string Edition4 = "", string Edition5 = "", string Edition6 = "",
    string Edition7 = "");
