using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The trade port stocks a load of each of its goods. A trading ship takes it to a planet, alone within the home system and with an
/// escort beyond it, and the profit is the player's when the ship is back.
/// </summary>
public sealed class TradePort : Module
{
    private const int MostBought = 3, MostPlanets = 6, Crates = 4, PortLevelsPerGoods = 2;

    /// <summary>A planet wants the same goods again after the port has restocked so often.</summary>
    private const int RestocksUntilWanted = 2;

    /// <summary>What a planet pays on top: for each stargate on the way, and at the most by the mood of the day.</summary>
    private const float GateBonus = 0.2f, MoodBonus = 0.25f;

    /// <summary>The planets' moods change by the day.</summary>
    public override void OnNewDay(Player player) => Tell(player);

    public recv_get_cargo_info Handle(Player player, send_get_cargo_info request)
    {
        Features.Require(player, FunId.isOpenTrading);
        var (routes, bonus) = (RoutesOf(player), BonusOf(player));
        var goods = goods_config.GetList().Where(row => row.GoodsSortId == GoodsSort.TradeGoods).OrderBy(row => row.Position);
        return new()
        {
            plane_tlist = routes.ConvertAll(route =>
            {
                var trip = World.Module<Trips>().Plan(player, new(), JourneyTo(route.Planet), new Fleet());
                return new proto_planet_info
                {
                    id = route.Planet.Id, x = route.Planet.MapX, y = route.Planet.MapY,
                    time = trip.Seconds, need_par = trip.Particles, need_game_money = trip.Money,
                };
            }),
            cargo_list = [.. goods.Select(row => RecordOf(player, row, routes, bonus))],
            max_cargo_rig_num = ShipsOf(player), now_cargo_rig_num = ShipsOut(player), add_cargo_need_money = ShipPrice(player),
        };
    }

    public recv_buy_cargo Handle(Player player, send_buy_cargo request)
    {
        Features.Require(player, FunId.isOpenTrading);
        player.Pay(GoodsSort.Money, 0, ShipPrice(player) is > 0 and var price ? price : throw new Refusal(Say.NoTradingShipToBuy));
        player.Get<TradeState>().ShipsBought++;
        return new()
        {
            max_cargo_rig_num = ShipsOf(player), now_cargo_rig_num = ShipsOut(player), add_cargo_need_money = ShipPrice(player),
        };
    }

    public void Handle(Player player, send_team_atk_cargo request)
    {
        Features.Require(player, FunId.isOpenTrading);
        var order = request.atk_info ?? throw new Refusal(Say.WrongInput);
        var goods = goods_config.Find(order.one3) is { GoodsSortId: GoodsSort.TradeGoods } row ? row : throw new Refusal(Say.WrongInput);
        var stock = RecordOf(player, goods, RoutesOf(player), BonusOf(player));
        var offer = stock.planet_price_list.Find(offer => offer.planet_id == order.one2 && !offer.is_buy);
        var refusal = ShipsOut(player) >= ShipsOf(player) ? Say.AllTradingShipsOut : stock.need_lv > 0
            ? Say.TradeGoodsLocked
            : Clock.HasCome(player.Get<TradeState>().RestockedAt.GetValueOrDefault(goods.Id)) ? 0 : Say.TradeGoodsRestocking;
        if (refusal > 0 || offer is null)
        {
            throw new Refusal(refusal > 0 ? refusal : Say.NobodyBuysTradeGoods);
        }

        var (planet, isAlone) = (planet_config.GetObj(offer.planet_id), order is { team_id: 0, hero_id_list: [] });
        var trip = World.Module<Trips>().Plan(player, order, JourneyTo(planet), isAlone ? new Fleet() : null);
        if (trip.Fleet.Load is not null || (isAlone && trip.Journey.Road.Count > 0))
        {
            throw new Refusal(isAlone ? Say.TripNeedsEscort : Say.NotPossibleNow);
        }

        World.Module<MarchOrders>().Send(player, order, trip, null);
        trip.Fleet.Load = new() { Planet = planet.Id, Profit = offer.game_money };
        var state = player.Get<TradeState>();
        state.RestockedAt[goods.Id] = Clock.Now + (stock.ref_time = goods.Time);
        state.Sales.RemoveAll(sale => sale.Until <= Clock.Now);
        var wantedAgain = Clock.Now + (RestocksUntilWanted * goods.Time);
        state.Sales.Add(new(goods.Id, planet.Id, wantedAgain));
        Clock.At(wantedAgain, () => Tell(player));
        player.Did(TaskSort.Trade);
        player.Push(new recv_ref_cargo_info { goods_info = stock });
        Tell(player);
    }

    /// <summary>A fleet is home, and with it its trading ship. One that has not reached its planet brings nothing.</summary>
    internal void Unload(Player player, Fleet fleet)
    {
        if (fleet.Load is not { } load)
        {
            return;
        }

        fleet.Load = null;
        if (load.IsSold)
        {
            var profit = Goals.GoodsOf(GoodsSort.GameMoney, 0, load.Profit);
            World.Module<Mails>().Send(player, MailKind.TradeShipBack, [profit], $"planet_config_name_{load.Planet}");
        }
        else
        {
            player.Tell(Say.TraderBackUnsold);
        }

        Tell(player);
    }

    private static int ShipsOf(Player player) => (int)Effects.Of(player)[EffectId.TradeShips] + player.Get<TradeState>().ShipsBought;

    private static int ShipsOut(Player player) => player.Get<Hangar>().Fleets.Count(fleet => fleet.Load is not null);

    /// <summary>0 if no more can be bought.</summary>
    private static int ShipPrice(Player player) =>
        player.Get<TradeState>().ShipsBought is < MostBought and var bought ? price_config.Of("TradeShip", bought) : 0;

    private static float BonusOf(Player player) =>
        Effects.Of(player) is var effects ? effects[EffectId.TradeProfit] + effects[EffectId.Cargo] : 0;

    /// <summary>The nearest planets that the player's fleets can reach.</summary>
    private static List<(planet_config Planet, int Gates)> RoutesOf(Player player)
    {
        var home = map_area_config.GetObj(player.Info.my_area_id);
        return
        [
            .. planet_config.GetList()
                .Where(row => row.Map_Sort_Id == MapItemSort.Planet && map_area_config.GetObj(row.Map_Area_Id).IsSafe == home.IsSafe)
                .Select(row => (Planet: row, Gates: Roads.Find(home.Id, row.Map_Area_Id)?.Count ?? -1))
                .Where(route => route.Gates >= 0).OrderBy(route => route.Gates).Take(MostPlanets),
        ];
    }

    private Journey JourneyTo(planet_config planet) =>
        Journey.To(World.Module<StarSystems>().Find(planet.Map_Area_Id, planet.Id, MapItemSort.Planet)!, MissionType.Battle_Cargo);

    /// <summary>The planet at home buys everything; each of the others does without some goods, which change by the day.</summary>
    private proto_goods_info RecordOf(Player player, goods_config goods, List<(planet_config Planet, int Gates)> routes, float bonus)
    {
        const float LeastMoodToBuy = 0.25f;
        var (state, level) = (player.Get<TradeState>(), 1 + ((goods.Position - 1) * PortLevelsPerGoods));
        var isLocked = Buildings.LevelOf(player, BuildSort.Trading) < level;
        var offers =
            from route in routes
            let mood = new Random(unchecked(((Clock.Today * 7919) + route.Planet.Id) * 104_729 * goods.Id)).NextSingle()
            where !isLocked && (route.Gates == 0 || mood >= LeastMoodToBuy)
            let margin = (goods.SellPrice * (1 + (GateBonus * route.Gates) + (MoodBonus * mood))) - goods.NeedGameMoney
            select new proto_planet_price
            {
                planet_id = route.Planet.Id, game_money = (int)(Crates * margin * (1 + bonus)),
                is_buy = state.Sales.Exists(sale => sale.Goods == goods.Id && sale.Planet == route.Planet.Id && sale.Until > Clock.Now),
            };
        return new()
        {
            goods_sort_id = GoodsSort.TradeGoods, goods_id = (short)goods.Id, need_lv = (short)(isLocked ? level : 0),
            ref_time = Math.Max(0, state.RestockedAt.GetValueOrDefault(goods.Id) - Clock.Now),
            planet_price_list = [.. offers.OrderByDescending(offer => offer.game_money)],
        };
    }

    /// <summary>Keeps an open window true.</summary>
    private void Tell(Player player)
    {
        if (player.IsOnline && Features.Has(player, FunId.isOpenTrading))
        {
            player.Push(Handle(player, new send_get_cargo_info()));
        }
    }
}

/// <summary>What the trading ship of a fleet carries.</summary>
public sealed class TradeLoad
{
    public int Planet { get; set; }

    public int Profit { get; set; }

    public bool IsSold { get; set; }
}

[Saved("trade")]
internal sealed class TradeState
{
    public int ShipsBought { get; set; }

    /// <summary>By goods.</summary>
    public Dictionary<int, int> RestockedAt { get; set; } = [];

    public List<TradeSale> Sales { get; set; } = [];
}

/// <summary>A planet has enough of some goods for a while.</summary>
internal sealed record TradeSale(int Goods, int Planet, int Until);
