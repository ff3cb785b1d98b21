using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What is put into a planet or a stargate: the league's money, money that the lord buys, and the seeds that raise a planet.
/// </summary>
public sealed class Treasuries : Module
{
    private const int PurchasesPerDay = 3, MoneyPerPurchase = 5_000, ExpPerSeed = 100;

    private Holdings Holdings => World.Module<Holdings>();

    /// <summary>Takes from the money that is stored at a planet or a gate, or refuses. A later refusal does not give it back.</summary>
    internal static void Spend(HoldingState state, int money) =>
        state.Money -= money <= state.Money ? money : throw new Refusal(Say.StoredMoneyShort);

    public void Handle(Player player, send_send_planet_money request)
    {
        var state = Holdings.RequireOwn(player, request.planet_id, permission: LeaguePower.Manor_Money);
        var league = World.Module<Leagues>().Require(player);
        if (Holdings.LordOf(state) is null)
        {
            throw new Refusal(Say.AppointLordFirst);
        }

        if (request.money < 1 || request.money > league.Money)
        {
            throw new Refusal(request.money < 1 ? Say.WrongInput : Say.LeagueLacksMoney);
        }

        league.Money -= request.money;
        state.Money += request.money;
        World.Module<LeagueHall>().ShowFunds(league, player);
        Holdings.Changed(state);
    }

    public void Handle(Player player, send_buy_planet_money request)
    {
        var state = Holdings.RequireLord(player, request.planet_id);
        player.Pay(
            GoodsSort.Money, 0, state.Purchases < PurchasesPerDay ? OfferOf(state).need_money : throw new Refusal(Say.NoPurchaseLeft));
        state.Purchases++;
        state.Money += MoneyPerPurchase;
        Holdings.Changed(state);
    }

    /// <summary>Seeds beyond the top level stay in the bag.</summary>
    public recv_planet_use_item Handle(Player player, send_planet_use_item request)
    {
        var planet = Holdings.RequireOwn(player, request.planet_id, MapItemSort.Planet, LeaguePower.Manor_App);
        if (request.num < 1 || planet.IsAtTopLevel)
        {
            throw new Refusal(request.num < 1 ? Say.WrongInput : Say.PlanetAtTop);
        }

        var steps = planet_shop_up_config.GetList().Where(row => row.Lv > planet.Level);
        var seeds = Math.Min(request.num, (steps.Sum(row => HoldingState.ExpAt(row.Lv - 1)) - planet.Exp + ExpPerSeed - 1) / ExpPerSeed);
        player.Pay(GoodsSort.Item, GoodsIdEum.ManorExp, seeds);
        planet.Grow(seeds * ExpPerSeed);
        Holdings.Changed(planet);
        return new();
    }

    internal static proto_planet_buy_league_money_info OfferOf(HoldingState state) => new()
    {
        need_money = price_config.Of("PlanetMoney", state.Purchases), have_league_money = MoneyPerPurchase,
        now_num = state.Purchases, max_num = PurchasesPerDay,
    };
}
