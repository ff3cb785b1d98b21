using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The planets and stargates that leagues can hold: their states, their records, and who looks at them.</summary>
public sealed class Holdings : Module
{
    private const short UsualTax = 5;

    /// <summary>By player: what the open window shows.</summary>
    private readonly Dictionary<long, int> views = [];

    /// <summary>After the playground's commander has a league.</summary>
    public override ModuleOrder Order => ModuleOrder.Holdings;

    private Leagues Leagues => World.Module<Leagues>();

    public IEnumerable<HoldingState> All => planet_config.GetList().Where(planet => planet.Map_Sort_Id == MapItemSort.Planet)
        .Select(planet => planet.Id).Concat(planet_line_config.GetList().Select(route => route.Id)).Select(id => Of(id));

    public static bool IsHolding(short sort) => sort is MapItemSort.Planet or MapItemSort.StarGate;

    public override void Enter(Player player) => views.Remove(player.Id);

    public override void OnJoin(Player player, League league) => ShowClosedGates();

    public override void OnLeave(Player player, League league) => ShowClosedGates();

    public override void OnNewDay(Player player)
    {
        if (views.TryGetValue(player.Id, out var id))
        {
            Show(Of(id));
        }
    }

    public override void FillPlayground(Player player)
    {
        if (Leagues.Of(player) is { } league && league.Holdings.Find(holding => holding.Sort == MapItemSort.Planet) is { } planet)
        {
            Leagues.Hold(league, planet with { Lord = player.Id });
        }
    }

    public recv_map_planet_info Handle(Player player, send_map_planet_info request)
    {
        var state = Of(request.map_goods_id);
        views[player.Id] = state.Id;
        World.Module<Missions>().Follow(player);
        return new() { planet_info = RecordOf(state.Sort, state.Id, player), league_money = Leagues.Of(player)?.Money ?? 0 };
    }

    public void Handle(Player player, send_close_map_planet_info request) => views.Remove(player.Id);

    /// <summary>The state of a planet or a gate as of today, or a refusal.</summary>
    public HoldingState Of(long id)
    {
        var number = (int)Math.Clamp(id, 0, int.MaxValue);
        var sort = planet_line_config.Find(number) is not null ? MapItemSort.StarGate
            : planet_config.Find(number)?.Map_Sort_Id == MapItemSort.Planet ? MapItemSort.Planet
            : throw new Refusal(Say.WrongInput);
        var (states, holder) = (World.Get<HoldingBook>().States, Leagues.HolderOf(sort, number));
        if (!states.TryGetValue(number, out var state) || state.Holder != (holder?.Id ?? 0))
        {
            state = states[number] = Begin(number, holder, state);
        }

        Incomes.CatchUp(state, Clock.Today);
        return state;
    }

    /// <summary>One that the player's league holds, or a refusal.</summary>
    /// <param name="sort">For requests that only planets or only gates know.</param>
    public HoldingState RequireOwn(Player player, long id, short? sort = null, int? permission = null)
    {
        var state = Of(id);
        return state.Sort != (sort ?? state.Sort) ? throw new Refusal(Say.WrongInput)
            : Leagues.Require(player, permission).Id == state.Holder ? state : throw new Refusal(Say.LeagueDoesNotHoldThis);
    }

    /// <summary>One of which the player is the lord, or a refusal.</summary>
    public HoldingState RequireLord(Player player, long id, short? sort = null)
    {
        var state = RequireOwn(player, id, sort);
        return LordOf(state) == player ? state : throw new Refusal(Say.OnlyTheLord);
    }

    public Player? LordOf(HoldingState state) =>
        World.Find(Leagues.Find(state.Holder)?.Holdings.Find(holding => holding.Id == state.Id)?.Lord ?? 0);

    /// <summary>Call it after any change: the map and the open windows show it.</summary>
    public void Changed(HoldingState state)
    {
        if (LordOf(state) is { IsOnline: true } lord)
        {
            World.Module<Incomes>().ShowRedPoints(lord);
        }

        World.Online.ToList().ForEach(World.Module<Sieges>().ShowRedPoints);
        World.Module<StarSystems>().Refresh(thing => (thing.Sort, thing.Id) == (state.Sort, state.Id));
        World.Module<GalaxyChart>().Show(state.Areas[0]);
        Show(state);
    }

    /// <summary>Another league holds it now, or none. That also decides who may attack the planets and stargates beside it.</summary>
    internal void ChangedHands(HoldingState state)
    {
        state.Areas.SelectMany(In).Distinct().ToList().ForEach(Changed);
        if (!state.IsGate)
        {
            World.Module<Works>().ShowAll(state.Areas[0]);
        }
    }

    /// <summary>An agreement has begun or ended, or a player has another league: closed gates stop others than before.</summary>
    internal void ShowClosedGates() => World.Get<HoldingBook>().States.Values.Where(state => state.IsClosed).ToList().ForEach(Changed);

    /// <summary>The league's money has changed, which can be sent to what it holds.</summary>
    internal void ShowFunds(League league) =>
        views.Values.Distinct().Select(id => Of(id)).Where(state => state.Holder == league.Id).ToList().ForEach(Show);

    private void Show(HoldingState state)
    {
        foreach (var viewer in ViewersOf(state))
        {
            List<proto_planet_info> records = [RecordOf(state.Sort, state.Id, viewer)];
            var money = Leagues.Of(viewer) is { } league && league.Id == state.Holder ? league.Money : -1;
            if (state.IsGate)
            {
                viewer.Push(new recv_ref_guild_stargate_list { planet_list = records, league_money = money, guild_id = state.Holder });
            }
            else
            {
                viewer.Push(new recv_ref_guild_planet_list { planet_list = records, league_money = money, guild_id = state.Holder });
            }
        }
    }

    public List<Player> ViewersOf(HoldingState state) => [.. World.Online.Where(player => views.GetValueOrDefault(player.Id) == state.Id)];

    /// <summary>A planet or a gate as windows and the galaxy map show it.</summary>
    public proto_planet_info RecordOf(short sort, int id, Player viewer)
    {
        var state = Of(id);
        var lord = LordOf(state);
        var places = state.Areas.Select(area => PlaceIn(state, area)).ToList();
        var record = new proto_planet_info
        {
            id = id, x = places[0].x, y = places[0].y, area_x_y_list = sort == MapItemSort.StarGate ? places : [],
            short_guild_info = Leagues.Find(state.Holder)?.Card() ?? new(), guild_id_list = Sieges.LeaguesWithAccess(World, state),
            user_id = lord?.Id ?? 0, short_user_name = lord?.ShortName() ?? new(), user_pic = lord?.Info.user_pic ?? "",
            trading_pro = state.Tax, next_trading_pro = state.NextTax, is_no_pass = state.IsClosed, league_money = state.Money,
            team_power = World.Module<Sieges>().PowerOf(state), team_num = state.Guards.Count,
            shop_task_num = World.Module<Escorts>().CountFor(viewer, state),
            star_lv = state.Level, now_exp = state.Exp, max_exp = HoldingState.ExpAt(state.Level),
            cool_time = state.TruceEnds, battle_id = World.Module<Sieges>().Running(state)?.BattleId ?? 0,
            mission_id = World.Module<Sieges>().Running(state)?.RallyId ?? World.Module<Rallies>().Against(state)?.Id ?? 0,
            buy_league_money_info = lord == viewer ? Treasuries.OfferOf(state) : null,
        };
        Incomes.Show(state, record, Clock);
        return record;
    }

    /// <summary>Maps know nothing of agreements: to an ally who may pass, a closed stargate is shown as open.</summary>
    internal bool IsShownClosed(HoldingState state, Player viewer) =>
        state.IsClosed && (Leagues.Of(viewer)?.Id == state.Holder || !Roads.IsOpenTo(viewer, state.Route!));

    /// <summary>Who may attack it or pass, and who does.</summary>
    internal void Show(Player viewer, proto_map_info record)
    {
        var state = Of(record.id);
        var rally = World.Module<Rallies>().Against(state);
        record.guild_id_list = Sieges.LeaguesWithAccess(World, state);
        record.is_no_pass = IsShownClosed(state, viewer);
        record.pro = state.Tax;
        record.mission_id = rally?.Id ?? 0;
        record.atk_guild_id = rally?.League ?? 0;
        record.last_end_time = state.TruceEnds;
    }

    internal sbyte StateOf(MapThing thing) => Of(thing.Id) is var state && World.Module<Rallies>().Against(state) is not null
        ? ArmyState.ReadyBattle
        : state.TruceEnds > Clock.Now ? ArmyState.StopBattle : default;

    /// <summary>The planet and the stargates of a star system.</summary>
    private IEnumerable<HoldingState> In(int area)
    {
        var gates = planet_line_config.GetList().Where(route => route.PositionIn(area) is not null).Select(route => route.Id);
        return (planet_config.OfArea(area) is { } planet ? gates.Prepend(planet.Id) : gates).Select(id => Of(id));
    }

    private static proto_area_x_y_info PlaceIn(HoldingState state, int area)
    {
        var (x, y) = state.Route?.PositionIn(area) ?? (planet_config.GetObj(state.Id).MapX, planet_config.GetObj(state.Id).MapY);
        return new() { map_area_id = area, x = x, y = y, id = state.Id };
    }

    /// <summary>
    /// A planet keeps its stars. The first day's income waits for the new lord; commanders' leagues have invested already.
    /// </summary>
    private HoldingState Begin(int id, League? holder, HoldingState? former)
    {
        const int CommandersSavings = 20_000;
        var isCommanders = holder is not null && World.Find(holder.Head.Id)!.IsCommander;
        var state = new HoldingState
        {
            Id = id, Holder = holder?.Id ?? 0, Since = Clock.Now, Day = Clock.Today, Money = isCommanders ? CommandersSavings : 0,
            Level = former?.Level ?? 1, Exp = former?.Exp ?? 0, TruceEnds = former?.TruceEnds ?? 0, Siege = former?.Siege,
        };
        state.Guards = GuardShips.Deal(state, isCommanders);
        state.Tax = state.IsGate && holder is not null ? UsualTax : default;
        state.Wages = Incomes.DailyOf(state).ToDictionary(goods => goods.Sort, goods => goods.Num);

        // The oldest league keeps the gates in the heart of the galaxy to itself.
        state.IsClosed = state.IsGate && isCommanders && holder == Leagues.All[0]
            && state.Areas.All(area => map_area_config.GetObj(area).Area_Sort == AreaSort.Danger);
        return state;
    }
}
