/*
 * Sells two kinds of rows from shop_config, told apart by their state. Rows for honour are sold to
 * one member through his ShopStock of the day, while rows for league money start an effect for the
 * whole league. Effects have no stored stock: RecordOf reports 1 or 0 by asking RunningEffects, so
 * the answer to a purchase must be built after the effect has started.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Goods for a member's own honour, so many a day; and for the league's money, effects for all members.</summary>
public sealed class LeagueShop : Module
{
    public const int EffectSeconds = 8 * Calendar.Hour;

    /// <summary>A day's stock of each ware is worth about so much honour.</summary>
    private const int DailyWorth = 500;

    private Leagues Leagues => World.Module<Leagues>();

    private RunningEffects RunningEffects => World.Module<RunningEffects>();

    public recv_get_exchange_list Handle(Player player, send_get_exchange_list request)
    {
        var (league, stock) = (Leagues.Require(player), StockOf(player));
        return new()
        {
            shop_list =
            [
                .. Rows(ShopState.LeagueMoney).Select(row => RecordOf(row, league)),
                .. Rows(ShopState.LeagueHonour).Select(row => stock.Record(WareOf(row))),
            ],
        };
    }

    public recv_guild_exchange_goods Handle(Player player, send_guild_exchange_goods request)
    {
        // Called only for its refusal of players without a league; the goods and their limit
        // depend on the player alone.
        Leagues.Require(player);
        return new() { shop_info = StockOf(player).Sell(WareOf(Require(request.id, ShopState.LeagueHonour)), request.num) };
    }

    /// <summary>An effect is sold out for as long as it runs.</summary>
    public recv_guild_buy_shop Handle(Player player, send_guild_buy_shop request)
    {
        var league = Leagues.Require(player, LeaguePower.Shop_Buff);
        var row = Require(request.id, ShopState.LeagueMoney);
        // One purchase starts one effect, so any other number is refused, as is an effect that
        // still runs.
        if (request.num != 1 || RunningEffects.IsRunning(league, row.GoodsId))
        {
            throw new Refusal(Say.StockShort);
        }

        if (league.Money < row.Price)
        {
            throw new Refusal(Say.LeagueMoneyShort);
        }

        // Every check is behind us here, so a refusal costs nothing. A league with exactly the
        // price is left with 0.
        league.Money -= row.Price;
        World.Module<LeagueHall>().ShowFunds(league, player);
        // The table holds hundredths: a TimerNum of 15 gives a strength of 0.15.
        StartEffect(league, player, row.GoodsId, row.TimerNum / 100f);
        return new() { shop_info = RecordOf(row, league) };
    }

    /// <summary>
    /// Neither takes money nor checks whether the effect already runs; that is up to the caller.
    /// </summary>
    internal void StartEffect(League league, Player buyer, int effect, float strength)
    {
        RunningEffects.Start(league, effect, strength, EffectSeconds);
        World.Module<LeagueLog>().Note(league, Say.RecordBought, buyer.Info.my_user_name, $"eff_config_name_{effect}", "1");
    }

    private static IEnumerable<shop_config> Rows(int state) =>
        shop_config.GetList().Where(row => row.State == state).OrderBy(row => row.Order);

    /// <summary>
    /// The state must match too, so that a row sold for honour cannot be bought with the league's
    /// money, or the other way round.
    /// </summary>
    private static shop_config Require(int id, int state) =>
        shop_config.Find(id) is { } row && row.State == state ? row : throw new Refusal(Say.TargetGone);

    /// <summary>
    /// The division is in whole numbers: a price of 120 allows 4 a day, and a price of 800 gives 0,
    /// which is raised to 1. The price must not be 0, even for effects.
    /// </summary>
    private static Ware WareOf(shop_config row) =>
        new(row.Id, new(row.GoodsSortId, row.GoodsId, 1), row.PriceGoodsSortId, row.Price, Limit: Math.Max(1, DailyWorth / row.Price));

    private ShopStock StockOf(Player player) => new(player, "league", Clock.Today);

    /// <summary>An effect's number is its strength.</summary>
    private proto_shop_info RecordOf(shop_config row, League league) =>
        (WareOf(row) with { Goods = new(row.GoodsSortId, row.GoodsId, row.TimerNum) })
            .Record(RunningEffects.IsRunning(league, row.GoodsId) ? 0 : 1);
}
