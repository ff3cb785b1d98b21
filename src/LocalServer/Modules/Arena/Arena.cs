/*
 * Answers the arena window's requests and holds the entry rules that the matching and fighting
 * modules share. ArenaSeasons keeps the entries, scores and places, and ArenaFights knows whether
 * a battle is running. The day's fights and purchases are in the player's ArenaDay. A player joins
 * a bracket by setting a team, and must quit before joining another in the same mode. RequireMode,
 * RequireBracket and RequireFit refuse by throwing, so they run before anything is changed.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What the arena's window reads and sets: brackets, teams, rankings and the day's fights.</summary>
public sealed class Arena : Module
{
    private const int FightsPerDay = 5, MostBought = 5;

    /// <summary>By player: the mode whose standing was asked for last.</summary>
    private readonly Dictionary<long, sbyte> shown = [];

    /// <summary>After the playground's commander has ships and a league.</summary>
    public override ModuleOrder Order => ModuleOrder.LeagueLife;

    private ArenaSeasons Seasons => World.Module<ArenaSeasons>();

    private ArenaFights Fights => World.Module<ArenaFights>();

    public override void ShowRedPoints(Player player)
    {
        if (Features.Has(player, FunId.isOpenArena))
        {
            World.Module<RedPoints>().Show(player, RedPointId.Arena, FightsWaiting(player));
        }
    }

    /// <summary>
    /// The order matters: Join makes the entry that receives the team, and InventHistory reads that
    /// team's power for the invented fights. The filter admits only ships of a rank that the
    /// bracket allows, as RequireFit would.
    /// </summary>
    public override void FillPlayground(Player player)
    {
        var (hangar, bracket) = (player.Get<Hangar>(), arena_service_config.Of(ArenaMode.Champions, 3));
        var entry = Seasons.Join(player, ArenaMode.Champions, bracket.Interval);
        entry.Team = Fleets.Strongest(player, captain => bracket.AllowsRank(hangar.ShipOf(captain)!.Design.Rank));
        Fights.InventHistory(player, entry);
    }

    /// <summary>
    /// A bracket of 0 tells the client that the player has not joined that mode. The season's start
    /// is not stored but taken as one week before its end.
    /// </summary>
    public recv_get_arena_service_list Handle(Player player, send_get_arena_service_list request)
    {
        Features.Require(player, FunId.isOpenArena);
        ShowRedPoints(player);
        var (brackets, opening) = (arena_service_config.GetList(), World.Calendar.Next(ArenaMatches.HonorHours));
        return new()
        {
            arena_list =
            [
                .. brackets.Select(row => new proto_arena_service_info
                {
                    type = row.Type, interval = row.Interval, min_rank = row.MinRank, max_rank = row.MaxRank, power = row.Power,
                }),
            ],
            reward_rank_goods_list = [.. brackets.SelectMany(row => ArenaSeasons.PrizesOf(row.Type, row.Interval))],
            type_interval_1 = Seasons.Find(player.Id, ArenaMode.Champions)?.Bracket ?? 0,
            type_interval_2 = Seasons.Find(player.Id, ArenaMode.Honor)?.Bracket ?? 0,
            num = FightsWaiting(player), begin_time = opening.Begins, end_time = opening.Ends,
            season_begin_time = Seasons.Ends - Calendar.Week, season_end_time = Seasons.Ends,
        };
    }

    public recv_get_my_arena_service_info Handle(Player player, send_get_my_arena_service_info request)
    {
        RequireMode(player, request.type);
        // Set only after the mode has passed its check. OnNewDay pushes this mode's standing, and
        // a player who has not asked for one gets nothing.
        shown[player.Id] = request.type;
        return StandingOf(player, request.type);
    }

    /// <summary>The day brings new fights. A player who is in a battle gets the new standing after it.</summary>
    public override void OnNewDay(Player player)
    {
        if (shown.TryGetValue(player.Id, out var mode) && StandingOf(player, mode) is { battle_id: < 1 } standing)
        {
            player.Push(standing);
        }
    }

    public recv_get_arena_service_rank Handle(Player player, send_get_arena_service_rank request)
    {
        // Checks the mode, its feature and the bracket's range before the table is read.
        RequireBracket(player, request.type, request.interval);
        return new()
        {
            interval = request.interval,
            rank_list =
            [
                .. from place in Seasons.TableOf(request.type, request.interval).Index()
                   let who = World.Find(place.Item.UserId)!
                   select new proto_arena_rank_info
                   {
                       rank = place.Index + 1, integral = Seasons.ScoreOf(place.Item), user_id = who.Id, short_user_name = who.ShortName(),
                       pic = who.Info.user_pic, short_guild_info = who.Info.short_guild_info, server_id = World.Id,
                   },
            ],
        };
    }

    /// <summary>The first team of a season chooses the bracket.</summary>
    public recv_set_arena_server_team Handle(Player player, send_set_arena_server_team request)
    {
        var order = request.team_info ?? throw new Refusal(Say.WrongInput);
        var bracket = RequireBracket(player, request.type, order.one2);
        var entry = Seasons.Find(player.Id, request.type);
        // An entry stays in its bracket: the team may change freely within it, but another bracket
        // needs a quit first, which removes the entry.
        if (entry is not null && entry.Bracket != bracket.Interval)
        {
            throw new Refusal(Say.LeaveDivisionFirst);
        }

        // The team is picked and checked before Join, so a refused team leaves no new entry behind
        // and an existing entry keeps its old team.
        var team = Fleets.Pick(player, order.hero_id_list, order.formation_id, inAnyState: true);
        RequireFit(player, team, bracket);
        (entry ?? Seasons.Join(player, request.type, bracket.Interval)).Team = team;
        return new();
    }

    public recv_quit_arena_server Handle(Player player, send_quit_arena_server request)
    {
        RequireMode(player, request.type);
        // While a battle is open its result still has to be booked to the entry, so leaving has to
        // wait. Without an entry the request succeeds and changes nothing.
        Fights.RequireIdle(player);
        if (Seasons.Find(player.Id, request.type) is { } entry)
        {
            Seasons.Leave(entry);
        }

        return new();
    }

    public recv_buy_arena_server_num Handle(Player player, send_buy_arena_server_num request)
    {
        Features.Require(player, FunId.isOpenArena);
        // A price of 0 means that the day's purchases are used up, and the throw comes before Pay
        // is called. The price depends on Bought, so the count rises only after the payment.
        player.Pay(GoodsSort.Money, 0, PriceOfFight(player) is > 0 and var price ? price : throw new Refusal(Say.NoneLeftToBuyToday));
        player.Get<ArenaDay>().Bought++;
        ShowRedPoints(player);

        // The reply does not tell the next price.
        Clock.After(0, () => player.Push(StandingOf(player, ArenaMode.Champions)));
        return new() { max_atk_num = FightsAllowed(player, ArenaMode.Champions) };
    }

    /// <summary>
    /// Also validates the mode sent by the client: any number but the two known modes is refused as
    /// wrong input before a feature is looked up.
    /// </summary>
    internal static void RequireMode(Player player, sbyte mode) => Features.Require(player, mode switch
    {
        ArenaMode.Champions => FunId.isOpenArena,
        ArenaMode.Honor => FunId.isOpenRealTimeArena,
        _ => throw new Refusal(Say.WrongInput),
    });

    /// <summary>Asked again before each fight, since ships grow and captains change them.</summary>
    /// <returns>The power that the team's cards show.</returns>
    internal static int RequireFit(Player player, Fleet team, arena_service_config bracket)
    {
        var hangar = player.Get<Hangar>();
        // OfType drops the nulls, so a captain who is gone or has no ship is not counted and the
        // team falls short of Fleet.Size.
        var ships = team.Captains.Select(hangar.FindCaptain).OfType<Captain>().Select(hangar.ShipOf).OfType<Ship>().ToList();
        var power = Fleets.WholePowerOf(player, team);
        // The first rule broken gives the message, and 0 means that none was. A power equal to the
        // bracket's limit is still allowed.
        var obstacle = ships.Count < Fleet.Size ? Say.FiveShips
            : !ships.TrueForAll(ship => bracket.AllowsRank(ship.Design.Rank)) ? Say.StarsNotAllowedInDivision
            : power > bracket.Power ? Say.TeamTooStrongForDivision
            : 0;
        return obstacle == 0 ? power : throw new Refusal(obstacle);
    }

    /// <summary>In the honour mode these are the fights that bring coins; the others count for the score alone.</summary>
    internal static int FightsLeft(Player player, sbyte mode) =>
        Math.Max(0, FightsAllowed(player, mode) - player.Get<ArenaDay>().Fights.GetValueOrDefault(mode));

    /// <summary>What red points count.</summary>
    private static int FightsWaiting(Player player) =>
        player.Get<Hangar>().HasTeam() ? FightsLeft(player, ArenaMode.Champions) : 0;

    /// <summary>
    /// Also works for a player who has not joined: the score is 0 and the team is empty. num counts
    /// the fights already begun today, not those left. need_money is 0 in the honour mode, where no
    /// fights are sold, and in the other once the day's purchases are used up.
    /// </summary>
    internal recv_get_my_arena_service_info StandingOf(Player player, sbyte mode)
    {
        var entry = Seasons.Find(player.Id, mode);
        return new()
        {
            type = mode, battle_id = Fights.BattleOf(player), my_rank = Seasons.PlaceOf(entry),
            score = entry is null ? 0 : Seasons.ScoreOf(entry),
            num = player.Get<ArenaDay>().Fights.GetValueOrDefault(mode), max_num = FightsAllowed(player, mode),
            need_money = mode == ArenaMode.Champions ? PriceOfFight(player) : 0,
            hero_list = entry is null ? [] : new FleetRecords(player).WholeCaptainsOf(entry.Team),
        };
    }

    private static arena_service_config RequireBracket(Player player, sbyte mode, long bracket)
    {
        RequireMode(player, mode);
        // The range is tested while the number is still a long, so the cast to int cannot turn a
        // huge value into a valid bracket.
        return bracket is >= 1 and <= ArenaMode.Brackets ? arena_service_config.Of(mode, (int)bracket) : throw new Refusal(Say.WrongInput);
    }

    /// <summary>
    /// Privileges and purchases add to the champions' mode alone. With 2 from privileges and 1
    /// bought, a player has 5 + 2 + 1 = 8 fights there and still 5 in the honour mode.
    /// </summary>
    private static int FightsAllowed(Player player, sbyte mode) =>
        FightsPerDay + (mode == ArenaMode.Champions ? Privileges.Of(player, Privilege.ArenaFights) + player.Get<ArenaDay>().Bought : 0);

    /// <summary>0 when no more are for sale.</summary>
    private static int PriceOfFight(Player player) =>
        player.Get<ArenaDay>().Bought is < MostBought and var bought ? price_config.Of("ArenaFight", bought) : 0;
}
