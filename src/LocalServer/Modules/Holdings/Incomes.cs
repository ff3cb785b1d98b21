using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A planet yields metal and particles, a gate money from traders and from the fleets that pass. Each day's income waits for the lord.
/// </summary>
public sealed class Incomes : Module
{
    private const int MostTax = 20, DaysKept = 3, MetalPerStar = 4_000;

    /// <summary>Traders shun high taxes, and would all stay away at this one: half of it earns the most.</summary>
    private const int RuinousTax = 30, TradersPerPercent = 100;

    private Holdings Holdings => World.Module<Holdings>();

    /// <summary>The button of a lord's own place calls while income waits there.</summary>
    public override void ShowRedPoints(Player player)
    {
        var own = World.Module<Leagues>().Of(player)?.Holdings.Where(holding => holding.Lord == player.Id) ?? [];
        var waiting = own.Count(holding => Holdings.Of(holding.Id).Wages.Values.Any(wage => wage > 0));
        World.Module<RedPoints>().Show(player, RedPointId.LeaguePlanet, waiting);
    }

    public override void OnLeave(Player player, League league)
    {
        if (player.IsOnline)
        {
            ShowRedPoints(player);
        }
    }

    public recv_receive_planet_day Handle(Player player, send_receive_planet_day request)
    {
        Draw(player, Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet), request.goods_sort_id);
        return new();
    }

    public recv_receive_stargate_day Handle(Player player, send_receive_stargate_day request)
    {
        Draw(player, Holdings.RequireLord(player, request.planet_id, MapItemSort.StarGate), request.goods_sort_id);
        return new();
    }

    /// <summary>The tax moves by one point a day. Records can't tell of a coming tax of 0, so that one holds at once.</summary>
    public recv_update_stargate_pro Handle(Player player, send_update_stargate_pro request)
    {
        var gate = Holdings.RequireLord(player, request.plant_id, MapItemSort.StarGate);
        if (gate.NextTax != 0)
        {
            throw new Refusal(Say.TollChangedToday);
        }

        if (request.pro is < 0 or > MostTax || Math.Abs(request.pro - gate.Tax) != 1)
        {
            throw new Refusal(Say.TollOutOfRange);
        }

        gate.Tax = request.pro == 0 ? default : gate.Tax;
        gate.NextTax = (short)request.pro;
        Holdings.Changed(gate);
        return new() { plant_info = Holdings.RecordOf(gate.Sort, gate.Id, player) };
    }

    public recv_update_stargate_pass Handle(Player player, send_update_stargate_pass request)
    {
        var gate = Holdings.RequireLord(player, request.plant_id, MapItemSort.StarGate);
        gate.IsClosed = request.is_no_pass;
        Holdings.Changed(gate);
        return new() { plant_info = Holdings.RecordOf(gate.Sort, gate.Id, player) };
    }

    /// <summary>What a whole day brings, without tolls.</summary>
    internal static Drop[] DailyOf(HoldingState state)
    {
        var factor = state.Holder == 0 || state.IsClosed ? 0 : state.IsWild ? 2 : 1;
        var metal = factor * MetalPerStar * state.Level;
        return state.IsGate
            ? [new(GoodsSort.GameMoney, 0, factor * TradersPerPercent * state.Tax * (RuinousTax - state.Tax))]
            : [new(GoodsSort.Metal, 0, metal), new(GoodsSort.Particle, 0, metal / 2)];
    }

    /// <summary>Beyond this the days add nothing.</summary>
    internal static int MostWaiting(HoldingState state, sbyte sort) => DaysKept * DailyOf(state).Single(goods => goods.Sort == sort).Num;

    /// <summary>Closes the days that have passed.</summary>
    internal static void CatchUp(HoldingState state, int today)
    {
        for (state.Day = Math.Max(state.Day, today - DaysKept); state.Day < today; state.Day++)
        {
            foreach (var goods in DailyOf(state))
            {
                var waiting = state.Wages.GetValueOrDefault(goods.Sort);
                state.Wages[goods.Sort] = Math.Max(waiting, Math.Min(waiting + goods.Num, MostWaiting(state, goods.Sort))) + state.Tolls;
            }

            state.EarnedYesterday = state.IsGate ? DailyOf(state).Single().Num + state.Tolls : 0;
            state.Tax = state.NextTax > 0 ? state.NextTax : state.Tax;
            state.NextTax = 0;
            state.Tolls = 0;
            state.Purchases = 0;
            state.SpentInShop = 0;
        }
    }

    internal static void Show(HoldingState state, proto_planet_info record, WorldClock clock)
    {
        record.goods_list_wage = Drop.Sum(state.Wages.Select(wage => new Drop(wage.Key, 0, wage.Value)));
        if (state.IsGate)
        {
            var fromTraders = (int)((long)DailyOf(state).Single().Num * (clock.Now - clock.TodayBegan) / Calendar.Day);
            record.goods_list_day = Drop.Sum([new(GoodsSort.GameMoney, 0, fromTraders + state.Tolls)]);
            record.goods_list_yesterday = Drop.Sum([new(GoodsSort.GameMoney, 0, state.EarnedYesterday)]);
        }
    }

    /// <summary>What so many ships pay at each gate of a road that another league holds.</summary>
    internal List<(HoldingState Gate, int Money)> TollsOf(Player player, int ships, int from, List<int> road) =>
    [
        .. road.Prepend(from).Zip(road, planet_line_config.Between).Select(route => Holdings.Of(route!.Id))
            .Where(gate => gate.Holder != player.Info.short_guild_info.guild_id
                && !World.Module<Leagues>().HaveAgreed(gate.Holder, player.Info.short_guild_info.guild_id, LeagueAgreements.FreePassage))
            .Select(gate => (gate, ships * gate.Tax * LeagueRules.TollPerPercent)),
    ];

    private void Draw(Player lord, HoldingState state, sbyte sort)
    {
        lord.Give(sort, 0, state.Wages.GetValueOrDefault(sort) is > 0 and var wage ? wage : throw new Refusal(Say.NothingToCollect));
        state.Wages.Remove(sort);
        Holdings.Changed(state);
    }
}
