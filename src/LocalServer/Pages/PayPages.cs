using System.Collections.Specialized;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The product list, and what wallets, channels and shared links tell the back-end.</summary>
internal sealed class PayPages : WebPages
{
    public object get_product_id(NameValueCollection query) =>
        pay_game_config.GetList().Select(row => new { pay_game_id = row.Id, product_id = Payments.StoreIdOf(row), need_rmb = row.NeedRMB });

    /// <summary>The order page of both wallets: what the wallet is to charge. The price in the address is not believed.</summary>
    public object get_pay_order(NameValueCollection query)
    {
        var passBack = query["attach"] ?? Text(query, "passback_params");
        return OrderOf(passBack) is var (player, id) && Payments.Find(player, id) is { PaidAt: 0 } order
            ? new { product_id = Payments.StoreIdOf(order.Product), pass_back = passBack }
            : throw new Refusal(Say.BoughtAlready);
    }

    /// <summary>
    /// A wallet or a channel has taken the money. It tells so again until it gets an answer, and none comes before the save.
    /// </summary>
    public object pay_notify(NameValueCollection query)
    {
        var (player, id) = OrderOf(Text(query, "pass_back"));
        var world = player.World;
        var verdict = world.Ledger.RefundOnFailure(() => world.Module<Payments>()
            .Settle(player, id, StandInReceipt.Of(Text(query, "receipt"))));
        world.PushChanges();
        var answer = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        Payments.Confirm(player, verdict);
        Server.AfterSave(isSaved => answer.SetResult(isSaved ? $"{verdict.result}" : null));
        return answer.Task;
    }

    /// <summary>Somebody has followed a player's link.</summary>
    public object share_notify(NameValueCollection query)
    {
        Shares.CountFriend(PlayerOf(Text(query, "server_id"), Text(query, "share_player_id")));
        Server.SaveSoon();
        return 0;
    }

    private (Player Player, long OrderId) OrderOf(string passBack) =>
        passBack.Split(',') is [var server, var number, var user, ..] && PlayerOf(server, user) is var player
            && long.TryParse(number, out var id)
            ? (player, id)
            : throw new Refusal(Say.WrongInput);

    /// <summary>A player who has ascended since is found in the higher world, under the same number.</summary>
    private Player PlayerOf(string server, string user) =>
        Number(server) is int id && Server.HasWorld(id)
            ? GameServers.All.Where(one => one.Id >= id && Server.HasWorld(one.Id))
                .SelectMany(one => Server.WorldOf(one.Id)?.Players ?? []).FirstOrDefault(one => $"{one.Id}" == user)
                ?? throw new Refusal(Say.PlayerNotFound)
            : throw new Refusal(Say.PlayerNotFound);
}
