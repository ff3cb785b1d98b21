/*
 * Ties a simulated fight to its saved battle and to the players looking on. Construction replays
 * the saved orders; after that Battles calls Step for each round that is due, and Enter or Leave
 * as players open and close the screen. Step writes the progress back to the saved battle, then
 * hands the round to each watcher, which holds it or pushes it on.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A battle that is being fought, and the players who have it on their screens.</summary>
internal sealed class LiveBattle
{
    private const long NoCamp = -1;

    private readonly Dictionary<Player, Watcher> watchers = [];

    /// <summary>Plays a saved battle up to where it was. Nobody watches it any more.</summary>
    public LiveBattle(Battle saved)
    {
        Saved = saved;
        Fight = new(saved.Setup, saved.Seed);
        Fight.Run(saved.Orders, saved.Rounds);
        // Step copies back only rounds and hash, so orders obeyed from here on reach the saved
        // battle only through this collection.
        saved.Orders = Fight.Orders;
        foreach (var userId in Fight.Present.ToList())
        {
            Fight.Obey(new(OrderKind.Leave, userId));
        }
    }

    public Battle Saved { get; }

    public Fight Fight { get; }

    /// <summary>
    /// Counts from Begin, so moving Begin shifts every round still to come, which is how Battles
    /// delays a fight. The cast keeps fractions of a second.
    /// </summary>
    public double NextRoundAt => Saved.Begin + ((double)Fight.Rounds / Fight.RoundsPerSecond);

    public IEnumerable<Player> Watchers => watchers.Keys;

    public recv_get_battle_info Enter(Player player)
    {
        var side = Fight.SideOf(player.Id);
        Fight.Obey(new(OrderKind.Watch, player.Id));
        watchers[player] = new(player, Fight);
        var info = Fight.Snapshot();
        info.battle_id = Saved.Id;
        info.is_infinite = side is null;
        info.army_list = [.. info.army_list.Concat(Fight.Wrecks()).OrderBy(unit => unit.id)];
        return new()
        {
            battle_info = info, user_camps = side is null ? NoCamp : Fight.Setup.CampOf(side.Value),
            is_team = Fight.KeepsFormation(player.Id),
        };
    }

    public void Leave(Player player)
    {
        if (watchers.Remove(player))
        {
            Fight.Obey(new(OrderKind.Leave, player.Id));
        }
    }

    public void Step()
    {
        // Players who went offline leave before the round is played. The copy is walked because
        // Leave changes the dictionary.
        foreach (var player in watchers.Keys.Where(player => !player.IsOnline).ToList())
        {
            Leave(player);
        }

        var round = Fight.Step();
        Saved.Rounds = Fight.Rounds;
        Saved.Hash = Fight.Hash;
        foreach (var (player, watcher) in watchers)
        {
            watcher.Send(round);
            // Compares the number of drops, not their sums: a third drop after two sends the whole
            // list once, an unchanged count sends nothing.
            if (LootOf(player).Count() is var count && count > watcher.LootShown)
            {
                watcher.LootShown = count;
                player.Push(LootListOf(player));
            }
        }
    }

    public recv_get_battle_goods_list LootListOf(Player player) => new() { battle_id = Saved.Id, goods_list = Drop.Sum(LootOf(player)) };

    private IEnumerable<Drop> LootOf(Player player) =>
        Fight.Fleets.Where(fleet => fleet.UserId == player.Id).SelectMany(fleet => fleet.Loot);

    /// <summary>A player who comes late gets no round until the client has built the ships, and then first the ships' courses.</summary>
    private sealed class Watcher(Player player, Fight fight)
    {
        private readonly Queue<Round> held = new(fight.Rounds == 0 ? [] : [new(null, fight.Courses())]);
        /// <summary>
        /// Who enters after round 40 has rounds held through 40 + RoundsToBuild; the next one
        /// releases the courses and then all held rounds in order. From round 0 nothing waits,
        /// since Rounds is already 1 at the first Send. An outcome empties the queue at once.
        /// </summary>
        private readonly int heldUntil = fight.Rounds == 0 ? 0 : fight.Rounds + Fight.RoundsToBuild;

        public int LootShown { get; set; }

        public void Send(Round round)
        {
            held.Enqueue(round);
            while ((fight.Rounds > heldUntil || fight.Outcome is not null) && held.TryDequeue(out var next))
            {
                if (next.Arrivals is { } arrivals)
                {
                    player.Push(arrivals);
                }

                player.Push(next.Actions);
                var casts = next.OwnCasts.Where(cast => cast.UserId == player.Id)
                    .Select(cast => new proto_battle_fire_skill_num { id = cast.UnitId, skill_num = (short)cast.UsesLeft }).ToList();
                if (casts.Count > 0)
                {
                    player.Push(new recv_battle_skill_hit { skill_list = casts });
                }
            }
        }
    }
}
