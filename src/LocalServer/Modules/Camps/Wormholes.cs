/*
 * Runs attacks through the wormhole in three requests: choosing a fleet, searching for a target,
 * which may be repeated for money, and opening the battle. Until the last step the choice stands
 * only in matches, in memory. Opening checks the target again, sends the fleet out and saves its
 * id and the battle's in WormholeState, from which the mission list and the battle info are built.
 * Settle then brings the fleet home and hands the outcome on to the city's side.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A few times a day a fleet attacks a commander's city without a journey. Each search for a target costs money.</summary>
public sealed class Wormholes : Module, IBattleOwner, IFleetHost
{
    public const int AttacksPerDay = 5, PauseSeconds = 10 * Calendar.Minute;
    private const int MoneyPerLevel = 100, Considered = 80, Offered = 6, DegreesApart = 45;

    /// <summary>By player: the fleet that waits at the wormhole, and its target. Nothing is bound until it attacks.</summary>
    private readonly Dictionary<long, (Fleet Fleet, long Target)> matches = [];

    private static int SkipPrice => price_config.Of("WormholePause");

    private StarSystems Systems => World.Module<StarSystems>();

    /// <summary>
    /// Whoever enters has to choose his fleet again, as an earlier match is dropped.
    /// </summary>
    public override void Enter(Player player)
    {
        matches.Remove(player.Id);

        // A save may have lost the battle.
        if (RunningBattle(player) == 0)
        {
            BringHome(player);
        }
    }

    public override void OnNewDay(Player player) => player.Refetch(send_get_convey_battle_info.Id);

    /// <summary>The search for a target has become dearer.</summary>
    public override void OnDeed(Player player, Deed deed)
    {
        if (deed is { Sort: TaskSort.RaiseBuilding, Thing: BuildSort.Core })
        {
            player.Refetch(send_get_convey_battle_info.Id);
        }
    }

    /// <summary>
    /// The saved fleet id alone proves nothing, as it can outlast a lost battle until the player
    /// enters again.
    /// </summary>
    public bool HasFleet(Player player, Fleet fleet) => player.Get<WormholeState>().Fleet == fleet.Id && RunningBattle(player) > 0;

    /// <summary>The fleet that fights at the other end, for the list of missions. From there its player finds back to the battle.</summary>
    internal IEnumerable<proto_mission_info> MissionsOf(Player player) =>
        from fleet in player.Get<Hangar>().Fleets
        where HasFleet(player, fleet)
        select new proto_mission_info
        {
            id = fleet.Id, team_num = fleet.Number, state = fleet.State, battle_id = RunningBattle(player), user_id = player.Id,
            atk_short_user_name = player.ShortName(), hero_list = new FleetRecords(player).CaptainsOf(fleet),
            target_name = new() { name = $"battle_type_config_name_{(int)ServerBattleType.Server_Sneak}" },
        };

    public recv_get_convey_battle_info Handle(Player player, send_get_convey_battle_info request) => new()
    {
        now_num = player.Get<WormholesToday>().Attacks, max_num = AttacksPerDay, last_time = PauseLeft(player), need_money = SkipPrice,
        need_game_money = SearchPrice(player), battle_id = RunningBattle(player),
    };

    /// <summary>
    /// Leaving drops the match. Money spent on searches isn't given back.
    /// </summary>
    public void Handle(Player player, send_out_convey request) => matches.Remove(player.Id);

    /// <summary>
    /// Stores the fleet with target 0, which means that none has been found yet. The price is only
    /// compared here; the search takes it.
    /// </summary>
    public recv_edit_convey_team Handle(Player player, send_edit_convey_team request)
    {
        CheckOpen(player);
        var order = request.atk_info ?? throw new Refusal(Say.WrongInput);
        var fleet = Fleets.Pick(player, order.hero_id_list, order.formation_id);

        // The search that follows has no way to be refused in.
        matches[player.Id] = player.Info.game_money >= SearchPrice(player) ? (fleet, 0) : throw new Refusal(Say.NotEnoughMoney);
        return new();
    }

    public recv_collect_convey_info Handle(Player player, send_collect_convey_info request)
    {
        // The last target is left out, so a repeated search brings another city, or a refusal if
        // no other is open.
        var (fleet, last) = MatchOf(player);
        // Measured anew for each search. With a power of 3000, rivals are asked for with 2000 and
        // may take up to 3300 to beat.
        var power = Fleets.PowerOf(player, fleet);

        // Towers come on top of a commander's own power. A match may also be lost: the fleet is only a little stronger.
        var offered = MapBattles.Beatable(World.Module<Commanders>().Rivals(player, power * 2 / 3).Take(Considered), power * 11 / 10)
            .Where(rival => rival.Id != last && IsOpenTo(player, rival)).Take(Offered).ToList();
        // Chosen before the payment, so a search that finds nobody costs nothing.
        var target = offered.Count > 0 ? offered[World.Random.Next(offered.Count)] : throw new Refusal(Say.WormholeFindsNoCity);
        player.PayResources(SearchPrice(player), 0, 0);
        matches[player.Id] = (fleet, target.Id);
        // Only a preview: the plunder is measured again when the battle opens.
        var stock = MapBattles.Exposed(target);
        return new()
        {
            need_game_money = SearchPrice(player),
            user_info = new()
            {
                user_id = target.Id, short_user_name = target.ShortName(), user_pic = target.Info.user_pic,
                short_guild_info = target.Info.short_guild_info, build_list = Spies.TowersOf(target),
                game_money = (int)stock.GameMoney, metal = (int)stock.Metal, particle = (int)stock.Particle,
            },
        };
    }

    public recv_open_convey_battle Handle(Player player, send_open_convey_battle request)
    {
        CheckOpen(player);
        var match = MatchOf(player);
        // Since the search the city may have come under a shield or into another battle, or its
        // owner may have become an ally.
        var target = World.Find(match.Target) is { } found && IsOpenTo(player, found) ? found : throw new Refusal(Say.TargetGone);
        // Picked again from the captains and formation of the stored fleet, which has bound nobody
        // so far.
        var fleet = Fleets.Pick(player, match.Fleet.Captains, match.Fleet.Formation);
        // Allows -180, -135 and so on up to 180. An angle of 100 is refused, as 100 % 45 leaves
        // 10.
        if (request.angle_num is < -180 or > 180 || request.angle_num % DegreesApart != 0)
        {
            throw new Refusal(Say.WrongInput);
        }

        // Stands after the other checks, so that a request refused by them costs nothing. Without
        // is_money the refusal is thrown before Pay is called.
        if (PauseLeft(player) > 0)
        {
            player.Pay(GoodsSort.Money, 0, request.is_money ? SkipPrice : throw new Refusal(Say.WormholeNotOpenYet));
        }

        fleet.State = ArmyState.Battle;
        World.Module<Fleets>().SendOut(player, fleet);
        var setup = new FightSetup
        {
            Kind = ServerBattleType.Server_Sneak, Backdrop = map_battle_config.City, Angle = request.angle_num,
            Plunder = MapBattles.Exposed(target),
            Fleets =
            [
                FightFleets.Of(player, fleet, Side.Attackers, CityDefence.ForAttackers(target)),
                .. MapBattles.DefendersOfCity(target),
            ],
        };
        // The match is used up, so the next attack needs a new choice of fleet and a new search.
        matches.Remove(player.Id);
        // Counts as soon as the battle opens, whoever wins it.
        player.Get<WormholesToday>().Attacks++;
        var state = player.Get<WormholeState>();
        state.Fleet = fleet.Id;
        // The pause runs from the start of the battle, not from its end.
        state.PauseEnds = Clock.Now + PauseSeconds;
        // The target's id goes along as the tag, by which Settle finds the city's owner.
        state.Battle = World.Module<Battles>().Open(setup, this, target.Id);
        // Comes after the state is filled, because MissionsOf reads the fleet and battle from it.
        World.Module<Missions>().Changed(player);
        return new();
    }

    /// <param name="tag">The owner of the city.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        // The setup holds one fleet of attackers, so the first one names the player.
        var player = World.Find(outcome.Of(Side.Attackers).First().UserId)!;
        // Clears the saved fleet before the missions are reported as changed, so that MissionsOf
        // no longer lists it.
        BringHome(player);
        World.Module<Missions>().Changed(player);
        World.Module<MapBattles>().SettleCity(Systems.CityOf(World.Find(tag)!)!, outcome);
        if (outcome.Winner == Side.Attackers)
        {
            player.Did(TaskSort.WinBattle, (int)ServerBattleType.Server_Sneak);
        }
    }

    /// <summary>
    /// May be called with no fleet out: nothing is disbanded then, and the id is just set to 0.
    /// </summary>
    private static void BringHome(Player player)
    {
        var state = player.Get<WormholeState>();
        if (player.Get<Hangar>().FindFleet(state.Fleet) is { } fleet)
        {
            Fleets.Disband(player, fleet);
        }

        state.Fleet = 0;
    }

    /// <summary>
    /// A core of level 12 makes a search cost 1200; level 0 is charged like level 1.
    /// </summary>
    private static int SearchPrice(Player player) => MoneyPerLevel * Math.Max(1, Buildings.LevelOf(player, BuildSort.Core));

    /// <summary>
    /// Gives 0 when the pause is over, and also before the first attack, when PauseEnds is still 0.
    /// </summary>
    private int PauseLeft(Player player) => Math.Max(0, player.Get<WormholeState>().PauseEnds - Clock.Now);

    /// <summary>
    /// The saved id stays after a battle has ended, so it counts only while Battles still finds it.
    /// 0 means that none is running.
    /// </summary>
    private long RunningBattle(Player player) =>
        player.Get<WormholeState>().Battle is var battle && World.Module<Battles>().Find(battle) is not null ? battle : 0;

    private (Fleet Fleet, long Target) MatchOf(Player player) =>
        matches.TryGetValue(player.Id, out var match) ? match : throw new Refusal(Say.NotPossibleNow);

    /// <summary>
    /// Used both for the search and for the opening, so a city offered under these rules is held to
    /// the same ones later.
    /// </summary>
    private bool IsOpenTo(Player player, Player rival) => Systems.CityOf(rival) is { BattleId: 0 } city
        && !World.Module<Shields>().Protects(city)
        && !MapBattles.AreAllies(player, rival) && !World.Module<LeagueAgreements>().Binds(player, rival, LeagueAgreements.SpareCities);

    /// <summary>
    /// Guards the choice of a fleet as well as the opening. A running battle is named as the reason
    /// before the daily limit is.
    /// </summary>
    private void CheckOpen(Player player)
    {
        Features.Require(player, FunId.isOpenWormholeBattle);
        if (RunningBattle(player) > 0 || player.Get<WormholesToday>().Attacks >= AttacksPerDay)
        {
            throw new Refusal(RunningBattle(player) > 0 ? Say.NotDuringBattle : Say.WormholeDoneToday);
        }
    }
}

[Saved("wormhole")]
internal sealed class WormholeState
{
    /// <summary>
    /// On the scale of Clock.Now.
    /// </summary>
    public int PauseEnds { get; set; }

    /// <summary>The last one, which may still be running.</summary>
    public long Battle { get; set; }

    /// <summary>The fleet whose captains are busy in that battle; 0 once they are back.</summary>
    public long Fleet { get; set; }
}

[Saved("wormholes-today")]
internal sealed class WormholesToday : DailyState
{
    public int Attacks { get; set; }
}
