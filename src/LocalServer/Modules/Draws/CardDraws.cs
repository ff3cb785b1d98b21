/*
 * Serves the supply draws: free, paid with cards, or from a gift box, plus the shop where draw
 * points are spent. A draw request is matched to one of three private methods, each of which
 * checks or charges its own cost before it picks prizes; the request handler then hands out the
 * prizes and counts points and gauge. The time of the next free draw is kept in CardDrawState,
 * while the gauge lives in the player's Info. Show derives the countdown and the red point from
 * both, so it has to run after either changes, and a planned timer runs it again when the free
 * draw returns.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Supply draws, free or for cards. Each brings points for the score shop, and fills the gauge that ends in a ship.</summary>
public sealed class CardDraws : Module
{
    private const int PointsPerDraw = 10, FullGauge = 40, FreeEvery = 8 * Calendar.Hour;

    public recv_get_prize_info Handle(Player player, send_get_prize_info request)
    {
        // A reconnection repeats the seconds that were last told.
        Show(player);
        return new() { max_speed = FullGauge };
    }

    public recv_lottery_prize Handle(Player player, send_lottery_prize request)
    {
        Features.Require(player, FunId.isOpenCard);
        // Sort and number are matched together, so a free draw or gift box with a number other
        // than 1 is refused before anything is paid.
        var prizes = (request.state, request.num) switch
        {
            (SupplyDraw.Free, 1) => DrawFree(player),
            (SupplyDraw.Paid, 1 or SupplyDraw.Many) => DrawPaid(player, request.num),
            (SupplyDraw.GiftBox, 1) => OpenGiftBox(player),
            _ => throw new Refusal(Say.WrongInput),
        };
        prizes.ForEach(prize => prize.Give(player));
        // A gift box earns neither points nor gauge. Other draws add 10 points and 1 gauge step
        // each, so 40 of them fill it.
        if (request.state != SupplyDraw.GiftBox)
        {
            player.Give(GoodsSort.Score, 0, PointsPerDraw * request.num);
            player.Info.prize_speed += request.num;
            player.Did(TaskSort.DrawCards, times: request.num);
        }

        Show(player);
        return new() { state = request.state, goods_list = prizes.ConvertAll(prize => prize.Record()) };
    }

    public recv_get_score_goos_list Handle(Player player, send_get_score_goos_list request) => new()
    {
        shop_list =
        [
            .. from row in shop_config.GetList()
               where row.State == ShopState.DrawPoints
               orderby row.Order
               select new proto_shop_info
               {
                   id = row.Id, price_goods_sort = row.PriceGoodsSortId, price = row.Price,
                   goods_info = new() { goods_sort_id = row.GoodsSortId, goods_id = (short)row.GoodsId, num = 1 },
               },
        ],
    };

    public void Handle(Player player, send_convert_goods request)
    {
        // The number must be positive, and rows of other shops are refused even if their id
        // exists.
        if (request.num < 1 || shop_config.Find(request.id) is not { State: ShopState.DrawPoints } row)
        {
            throw new Refusal(Say.TargetGone);
        }

        Shops.Charge(player, row, request.num);
        player.Give(row.GoodsSortId, row.GoodsId, request.num);
    }

    public override void Enter(Player player) => Show(player);

    public override void FillPlayground(Player player)
    {
        // The gauge stops just short, so that a single draw of SupplyDraw.Many fills it exactly.
        player.Give(GoodsSort.Score, 0, 2500);
        player.Info.prize_speed = FullGauge - SupplyDraw.Many;
    }

    internal void OnTime(FreeCardReturns timer)
    {
        if (World.Find(timer.PlayerId) is { } player)
        {
            Show(player);
        }
    }

    private static List<Prize> PrizesIn(string draw) => Prize.In(draw, _ => 0);

    private List<Prize> DrawFree(Player player)
    {
        var state = player.Get<CardDrawState>();
        if (!Clock.HasCome(state.FreeAt))
        {
            throw new Refusal(Say.FreeDrawNotReady);
        }

        // The wait counts from this draw, not from when it became ready, so missed free draws do
        // not pile up.
        state.FreeAt = Clock.Now + FreeEvery;
        World.Plan(state.FreeAt, new FreeCardReturns(player.Id));
        return [Prize.Draw([.. PrizesIn("Supplies"), .. PrizesIn("RareSupplies")], World.Random)];
    }

    /// <summary>Among ten cards one is always rare.</summary>
    private List<Prize> DrawPaid(Player player, int num)
    {
        player.Pay(GoodsSort.Item, GoodsIdEum.Card, num);
        // The lucky index falls on one card of a large draw; -1 matches no card, so a single draw
        // has no guarantee. The other cards can still be rare, since their pool includes the rare
        // prizes.
        var lucky = num == SupplyDraw.Many ? World.Random.Next(SupplyDraw.Many) : -1;
        var rare = PrizesIn("RareSupplies");
        Prize[] all = [.. PrizesIn("Supplies"), .. rare];
        return [.. Enumerable.Range(0, num).Select(card => Prize.Draw(card == lucky ? rare : all, World.Random))];
    }

    private List<Prize> OpenGiftBox(Player player)
    {
        if (player.Info.prize_speed < FullGauge)
        {
            throw new Refusal(Say.GiftBarNotFull);
        }

        // Subtracting keeps the surplus, as the gauge has no cap: 43 leaves 3.
        player.Info.prize_speed -= FullGauge;
        return [Prize.Draw(PrizesIn("SupplyGift"), World.Random)];
    }

    /// <summary>The record holds the seconds that are left, and the client counts them down itself.</summary>
    private void Show(Player player)
    {
        var info = player.Info;
        info.card_ref_time = Math.Max(0, player.Get<CardDrawState>().FreeAt - Clock.Now);
        World.Module<RedPoints>().Show(player, RedPointId.Draws, info.card_ref_time == 0 || info.prize_speed >= FullGauge ? 1 : 0);
    }
}

[Saved("card-draws")]
internal sealed class CardDrawState
{
    public int FreeAt { get; set; }
}

[Saved("free-card-returns")]
internal sealed record FreeCardReturns(long PlayerId);
