using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Orders and their receipts. However often and by whichever way a receipt comes, its order is delivered once.</summary>
public sealed class Payments : Module
{
    private const int MostUnpaid = 50, IdsPerSecond = 1000;

    /// <summary>What the stores call a product.</summary>
    internal static string StoreIdOf(pay_game_config product) => $"voidrim.{product.Id}";

    /// <summary>The orders that a player has paid, the oldest first. One that is being delivered is not yet among them.</summary>
    internal static IEnumerable<Order> PaidBy(Player player) => player.Get<PlayerOrders>().All.Where(order => order.PaidAt > 0);

    internal static bool HasBought(Player player, int product) => PaidBy(player).Any(order => order.ProductId == product);

    /// <summary>The order's number goes out when the files hold it: whoever has a number may pay.</summary>
    public recv_pay_moeny? Handle(Player player, send_pay_moeny request)
    {
        var product = pay_game_config.Find(request.pay_game_id) ?? throw new Refusal(Say.NotForSaleNow);
        var order = new Order { ProductId = product.Id, ToolId = request.tool_id };
        SellerOf(product).CheckOrder(player, order);
        World.Module<AgeRules>().CheckPayment(player, product.NeedRMB);
        if (World.Server.CannotSave)
        {
            throw new Refusal(Say.NothingSoldUnsaved);
        }

        // Numbers follow the clock, so that a world which has lost its last seconds gives none twice.
        var book = World.Get<OrderBook>();
        order.Id = book.LastId = Math.Max(book.LastId + 1, (long)Clock.Now * IdsPerSecond);
        var orders = player.Get<PlayerOrders>().All;
        orders.Add(order);
        if (orders.Count(one => one.PaidAt == 0) > MostUnpaid)
        {
            orders.Remove(orders.First(one => one.PaidAt == 0));
        }

        World.Server.AfterSave(isSaved =>
            player.Push(isSaved ? new recv_pay_moeny { pay_id = order.Id } : new() { result = Say.NothingSoldUnsaved }));
        return null;
    }

    public void Handle(Player player, send_client_result request)
    {
        var verdict = Settle(player, request.user_pay_id, new(request.transaction_id, request.payload));
        Confirm(player, new recv_client_result
        {
            result = verdict.result, user_pay_id = verdict.user_pay_id, user_id = verdict.user_id, rmb = verdict.rmb,
            pay_game_id = verdict.pay_game_id,
        });
    }

    /// <summary>Asks whether a wallet has paid an order.</summary>
    public void Handle(Player player, send_other_pay request) => Confirm(player, VerdictOn(player, request.user_pay_id));

    public void Handle(Player player, send_google_result request) =>
        Take(player, request.user_pay_id, new(request.inapp_purchase_data, request.inapp_data_signature));

    public void Handle(Player player, send_amazon_result request) =>
        Take(player, request.user_pay_id, StandInReceipt.Of(request.receiptid));

    public void Handle(Player player, send_samsung_result request) =>
        Take(player, request.user_pay_id, StandInReceipt.Of(request.purchaseid));

    public void Handle(Player player, send_huawei_result request) =>
        Take(player, request.user_pay_id, StandInReceipt.Of(request.purchase_token));

    public recv_get_pay_money Handle(Player player, send_get_pay_money request)
    {
        var bought = Math.Min(player.Get<PlayerOrders>().BoughtCrystals, player.Info.money);
        return new() { pay_money = bought, gift_money = player.Info.money - bought };
    }

    public override void Enter(Player player) => CountMonth(player);

    public override void OnNewDay(Player player) => CountMonth(player);

    /// <summary>A receipt that has paid in the old world must not pay again here.</summary>
    public override void OnArrive(Player player, Player before) =>
        World.Get<OrderBook>().Spent.UnionWith(before.World.Get<OrderBook>().Spent);

    public override void OnCrystalsSpent(Player player, int crystals)
    {
        if (!player.IsCommander)
        {
            var orders = player.Get<PlayerOrders>();
            orders.BoughtCrystals = Math.Min(orders.BoughtCrystals, player.Info.money);
        }
    }

    internal static Order? Find(Player player, long orderId) => player.Get<PlayerOrders>().All.Find(order => order.Id == orderId);

    /// <summary>At its verdict the client throws a receipt away, so the verdict waits until the delivery is in the files.</summary>
    internal static void Confirm<T>(Player player, T verdict)
        where T : IMessage => player.World.Server.AfterSave(isSaved =>
    {
        if (isSaved)
        {
            player.Push(verdict);
        }
    });

    /// <summary>Delivers an unpaid order if the receipt is for its product and has paid no other.</summary>
    internal recv_other_pay Settle(Player player, long orderId, StandInReceipt receipt)
    {
        var (spent, hash) = (World.Get<OrderBook>().Spent, StandInToken.UserOf(receipt.Transaction));
        if (!spent.Contains(hash) && (Find(player, orderId) ?? Recover(player, orderId, receipt)) is { PaidAt: 0 } order
            && receipt.Proves(StoreIdOf(order.Product)))
        {
            Deliver(player, order);
            spent.Add(hash);
        }

        return VerdictOn(player, orderId);
    }

    private static recv_other_pay VerdictOn(Player player, long orderId) => Find(player, orderId) is { PaidAt: > 0 } order
        ? new() { user_pay_id = orderId, user_id = player.Id, rmb = order.Product.NeedRMB, pay_game_id = order.ProductId }
        : new() { user_pay_id = orderId, user_id = player.Id, result = Say.OrderNotPaid };

    /// <summary>
    /// Money has been taken for an order that is no longer known: it was one of too many, or is lost with a damaged file.
    /// </summary>
    private Order? Recover(Player player, long orderId, StandInReceipt receipt)
    {
        if (orderId < 1 || orderId / IdsPerSecond > Clock.Now
            || pay_game_config.GetList().FirstOrDefault(row => receipt.Proves(StoreIdOf(row))) is not { } product)
        {
            return null;
        }

        var order = new Order { Id = orderId, ProductId = product.Id };
        player.Get<PlayerOrders>().All.Add(order);
        return order;
    }

    private void Take(Player player, long orderId, StandInReceipt receipt) => Confirm(player, Settle(player, orderId, receipt));

    private IProductSeller SellerOf(pay_game_config product) =>
        World.Modules.OfType<IProductSeller>().FirstOrDefault(seller => seller.Sells(product)) ?? throw new Refusal(Say.NotForSaleNow);

    private void Deliver(Player player, Order order)
    {
        var (product, crystals) = (order.Product, player.Info.money);
        SellerOf(product).Deliver(player, order);
        order.PaidAt = Clock.Now;
        player.Get<PlayerOrders>().BoughtCrystals += player.Info.money - crystals;
        player.Give(GoodsSort.VipExp, 0, product.VipExp);
        player.LogType = Reason.Purchase;
        CountMonth(player);
        World.Each(module => module.OnTopUp(player, product));
        player.Tell(Say.PurchaseArrived);
    }

    /// <summary>Minors may spend only so much in a month.</summary>
    private void CountMonth(Player player)
    {
        static (int, int) MonthOf(int time) => WorldClock.DateOf(time) is var date ? (date.Year, date.Month) : default;
        player.Info.pay_all_money = PaidBy(player).Where(order => MonthOf(order.PaidAt) == MonthOf(Clock.Now))
            .Sum(order => order.Product.NeedRMB);
    }
}
