using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Runs all battles on the world's clock, watched or not. Features supply the sides and take the outcome.</summary>
public sealed partial class Battles : Module
{
    /// <summary>How long the first round waits for a player who has been called.</summary>
    public const int SecondsToEnter = 10;

    private readonly Dictionary<long, LiveBattle> live = [];

    private BattleBook Book => World.Get<BattleBook>();

    public override void Start()
    {
        foreach (var saved in Book.Running.ToList())
        {
            try
            {
                Plan(live[saved.Id] = new(saved));
            }
            catch (Exception error)
            {
                // The other battles go on, and Strays frees the fleets of this one.
                World.Log($"Battle {saved.Id} cannot be resumed: {error}");
                Book.Running.Remove(saved);
            }
        }
    }

    /// <summary>
    /// Who comes back while ships of his are fighting away from home is called as if it had just begun: to the latest battle, since his
    /// screen tells of one at a time.
    /// </summary>
    public override void Enter(Player player)
    {
        var fought = live.Values.Where(battle => CallsBack(battle, player)).OrderByDescending(battle => battle.Saved.Id).ToList();
        Clock.After(SecondsToArrive, () =>
        {
            if (fought.Find(battle => battle.Fight.Outcome is null) is { } battle && !IsWatching(player))
            {
                Call(battle, player, Battle.CallOf(battle.Fight.Setup.Kind) == BattleCall.Enter ? BattleCall.Enter : BattleCall.Warn);
            }
        });
    }

    /// <summary>Logs that come along name battles of the old world, which new battles must not be taken for.</summary>
    public override void OnArrive(Player player, Player before) =>
        Book.LastId = Math.Max(Book.LastId, before.World.Get<BattleBook>().LastId);

    /// <returns>The id of the battle.</returns>
    /// <param name="owner">A module, told at the end with the <paramref name="tag"/>.</param>
    /// <param name="title">What the report's title names; without it, the other side.</param>
    /// <param name="call">Without it, what is usual for the kind.</param>
    internal long Open(FightSetup setup, IBattleOwner? owner = null, long tag = 0, proto_parameter_info? title = null,
        BattleCall? call = null)
    {
        call ??= Battle.CallOf(setup.Kind);
        var isAwaited = PlayersOf(setup.Fleets).Any(player => player.IsOnline);
        var saved = new Battle
        {
            Id = ++Book.LastId, Setup = setup, Seed = World.Random.Next(), Begin = Clock.Time + (isAwaited ? SecondsToEnter : 0),
            Owner = (owner as Module)?.Key, Tag = tag, Title = title,
        };
        var battle = live[saved.Id] = new(saved);
        Book.Running.Add(saved);
        if (call == BattleCall.Instant)
        {
            while (battle.Fight.Outcome is null)
            {
                battle.Step();
            }

            Close(battle);
            return saved.Id;
        }

        foreach (var player in PlayersOf(setup.Fleets))
        {
            Call(battle, player, call.Value);
        }

        Plan(battle);
        return saved.Id;
    }

    /// <summary>A further fleet arrives, unless the battle is over or its owner fights on the other side.</summary>
    internal bool Join(long battleId, FightFleet fleet)
    {
        if (!Give(battleId, new(OrderKind.Join, fleet.Owner.user_id) { Fleet = fleet }))
        {
            return false;
        }

        var battle = live[battleId];
        foreach (var player in PlayersOf([fleet]).Except(battle.Watchers))
        {
            Call(battle, player, Battle.CallOf(battle.Fight.Setup.Kind));
        }

        return true;
    }

    /// <summary>Tells one who fights in a battle that it has begun, where its kind calls nobody.</summary>
    internal void Warn(long battleId, Player player) => Call(live[battleId], player, BattleCall.Warn);

    /// <summary>For the orders that a feature sells: revivals and the skills of its shop. False if nothing came of it.</summary>
    internal bool Give(long battleId, FightOrder order)
    {
        // No player clicks so often, and all of them are saved.
        const int MostOrders = 5000;
        return Find(battleId) is { Orders.Count: < MostOrders } fight && fight.Obey(order);
    }

    /// <summary>A battle that is being fought, to read from.</summary>
    internal Fight? Find(long battleId) => live.GetValueOrDefault(battleId)?.Fight;

    internal bool IsFighting(Player player) => live.Values.Any(battle => PlayersIn(battle.Fight).Contains(player));

    internal bool IsWatching(Player player) => live.Values.Any(battle => battle.Watchers.Contains(player));

    /// <summary>
    /// His record tells of his own city, and his room of an invasion. What belongs to the window of a raid or a story ends without him.
    /// </summary>
    private bool CallsBack(LiveBattle battle, Player player) => battle.Fight.Setup is var setup
        && !setup.Kind.Has(ServerBattleTrait.IsLeftForGood) && PlayersIn(battle.Fight).Contains(player) && !IsAtHome(player, setup);

    private IEnumerable<Player> PlayersIn(Fight fight) => PlayersOf(fight.Fleets.Select(fleet => fleet.Fleet));

    private IEnumerable<Player> PlayersOf(IEnumerable<FightFleet> fleets) =>
        fleets.Where(fleet => !fleet.IsLikeness).Select(fleet => World.Find(fleet.Owner.user_id)).OfType<Player>().Distinct();

    private static void Call(LiveBattle battle, Player player, BattleCall call)
    {
        var (fight, side) = (battle.Fight, battle.Fight.SideOf(player.Id)!.Value);
        if (call == BattleCall.Enter)
        {
            player.Push(new recv_battle_id { battle_id = battle.Saved.Id });
        }
        else if (call == BattleCall.Warn)
        {
            // In the starter system the client makes nothing of its record's battle, so the owner is called like anybody else first.
            var isAtHome = IsAtHome(player, fight.Setup);
            if (!isAtHome || map_area_config.GetObj(player.Info.my_area_id).Area_Sort == AreaSort.NewGuide)
            {
                player.Push(new recv_battle_open
                {
                    battle_id = battle.Saved.Id, battle_type_id = (short)fight.Setup.Kind, camps = fight.Setup.CampOf(side),
                    parameter_info = BattleReport.EnemyOf(fight.Setup, side),
                });
            }

            if (isAtHome)
            {
                player.Info.battle_id = battle.Saved.Id;
            }
        }
    }

    /// <summary>The owner of a city is called by the player's record, which also tells whoever logs in during the battle.</summary>
    private static bool IsAtHome(Player player, FightSetup setup) => setup.Kind == ServerBattleType.Server_MapCity
        && setup.Fleets.Any(fleet =>
            fleet.Side == Side.Defenders && fleet.Owner.user_id == player.Id && fleet.Ships.Any(ship => ship.IsMain));

    private void Plan(LiveBattle battle)
    {
        var due = battle.NextRoundAt;
        Clock.At(due, () =>
        {
            // The beginning may have been brought forward, with a plan of its own.
            if (battle.NextRoundAt == due && live.ContainsKey(battle.Saved.Id))
            {
                PlayDueRounds(battle);
            }
        });
    }

    private void PlayDueRounds(LiveBattle battle)
    {
        try
        {
            while (battle.Fight.Outcome is null && battle.NextRoundAt <= Clock.Time)
            {
                if (WaitsForGuide(battle) || WaitsForOwner(battle))
                {
                    battle.Saved.Begin += 1.0 / Fight.RoundsPerSecond;
                }
                else
                {
                    battle.Step();
                }
            }
        }
        catch (Exception error)
        {
            // The fleets must get out of a battle that cannot go on.
            World.Log($"Battle {battle.Saved.Id}: {error}");
            battle.Fight.CallOff();
        }

        if (battle.Fight.Outcome is null)
        {
            Plan(battle);
        }
        else
        {
            TellAbsent(battle);
            Close(battle);
        }
    }

    /// <summary>Who fought without looking on learns how it ended. Raids of several players have windows for that.</summary>
    private void TellAbsent(LiveBattle battle)
    {
        var setup = battle.Fight.Setup;
        if (battle.Fight.Outcome!.Winner is not { } winner || setup.Kind.Has(ServerBattleTrait.EndsUntold))
        {
            return;
        }

        foreach (var player in PlayersIn(battle.Fight).Where(player => player.IsOnline).Except(battle.Watchers))
        {
            var side = battle.Fight.SideOf(player.Id)!.Value;
            var enemy = BattleReport.EnemyOf(setup, side).name;
            player.Tell(side == winner ? Say.WonUnwatched : Say.LostUnwatched, enemy, $"{battle.Saved.Id}");
        }
    }

    private bool WaitsForOwner(LiveBattle battle) => battle.Fight.Rounds == 0 && World.FindModule(battle.Saved.Owner) is IBattleOwner owner
        && battle.Watchers.Any(player => owner.Holds(battle.Saved.Id, battle.Saved.Tag, player));

    private static bool WaitsForGuide(LiveBattle battle) => battle.Fight.Setup.Kind == ServerBattleType.Server_NewGuide
        && battle.Watchers.Any(player => player.IsOnline && new_guide_config.GetList().Any(step =>
            step.IsStopBattle && step.Step == player.Info.new_step && step.NewGuideSortId == player.Info.new_step_sortid));

    /// <summary>All in one piece of work, so that no save lies between its parts and rewards come once.</summary>
    private void Close(LiveBattle battle)
    {
        var (saved, outcome) = (battle.Saved, battle.Fight.Outcome!);
        outcome.Watchers = [.. battle.Watchers];
        live.Remove(saved.Id);
        Book.Running.Remove(saved);
        var fleets = outcome.Fleets.Where(fleet => !fleet.Fleet.IsLikeness && World.Find(fleet.UserId) is not null).ToList();
        var captains = fleets.ToDictionary(fleet => fleet, fleet => FightFleets.BookLosses(World.Find(fleet.UserId)!, fleet));
        try
        {
            (World.FindModule(saved.Owner) as IBattleOwner)?.Settle(saved.Id, saved.Tag, outcome);
        }
        catch (Exception error)
        {
            World.Log($"{saved.Owner} settling battle {saved.Id}: {error}");
        }

        foreach (var fleet in fleets)
        {
            var player = World.Find(fleet.UserId)!;
            Drop.Sum(fleet.Gains).ForEach(goods => player.Give(goods.goods_sort_id, goods.goods_id, goods.num));
            if (player.Info.battle_id == saved.Id)
            {
                player.Info.battle_id = 0;
            }

            World.Module<RepairDock>().Update(player);
        }

        foreach (var winner in fleets.Where(fleet => fleet.Fleet.Side == outcome.Winner).Select(fleet => fleet.UserId).Distinct())
        {
            World.Module<ActivityScores>().Add(World.Find(winner)!, ActivityKind.Win, 1);
        }

        var report = BattleReport.Of(saved, outcome, captains, Clock.Now, World.Module<Leagues>().Find);
        World.Module<Replays>().File(saved, report, PlayersOf(fleets.Select(fleet => fleet.Fleet)), outcome.IsRecord);
        foreach (var player in battle.Watchers)
        {
            player.Push(new recv_battle_over { battle_id = saved.Id });
        }
    }
}
