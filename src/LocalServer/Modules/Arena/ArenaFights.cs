using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The arena's fights: whom a player meets, what a result is worth, and the log. No ship is harmed.</summary>
public sealed class ArenaFights : Module, IBattleOwner
{
    private const int Considered = 40, Neighbours = 6, MostLogged = 20, CoinsForWin = 30, CoinsForTrying = 10;

    /// <summary>Between equals. A win over a better opponent brings more, and a defeat costs less, by up to the swing.</summary>
    private const int ScoreForWin = 25, ScoreForDefeat = -14, MostSwing = 10, LeadPerSwing = 15;

    /// <summary>
    /// An opponent's power, in shares of the player's: never a walkover, and held back for a beginner. The limit rises with the
    /// player's score, so that the top of the table is met at its real strength.
    /// </summary>
    private const double LeastShare = 0.6, FirstShare = 0.8, SharePerScore = 0.001;

    private ArenaSeasons Seasons => World.Module<ArenaSeasons>();

    public recv_get_my_arena_log_list Handle(Player player, send_get_my_arena_log_list request)
    {
        Arena.RequireMode(player, request.type);
        var log = player.Get<ArenaHistory>().Logs.GetValueOrDefault(request.type, []);
        foreach (var line in log)
        {
            line.atk_user_short_name = player.ShortName();
            line.pic = player.Info.user_pic;
            line.is_video = World.Module<Reports>().Find(line.battle_id) is not null;
        }

        return new() { log_list = log };
    }

    /// <param name="tag">The player.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        var player = World.Find(tag)!;
        var (bout, loot) = (player.Get<ArenaHistory>().Bout!, outcome.Of(Side.Attackers).Single().Loot);
        if (bout.IsPaid)
        {
            loot.Add(new(GoodsSort.ArenaMoney, 0,
                ArenaSeasons.Scaled(outcome.Winner == Side.Attackers ? CoinsForWin : CoinsForTrying, bout.Bracket)));
        }

        if (Book(player, bout, outcome.Winner, Clock.Now) is > 0 and var gain)
        {
            loot.Add(new(GoodsSort.ArenaScore, 0, gain));
        }

        player.Did(TaskSort.FightInArena);
    }

    /// <summary>The score that a report lists among the gains is in the table already.</summary>
    public override bool Keep(Player player, sbyte sort, int id, int num) => sort == GoodsSort.ArenaScore;

    /// <summary>0 unless the player is in a fight.</summary>
    internal long BattleOf(Player player) =>
        player.Get<ArenaHistory>().Bout is { } bout && World.Module<Battles>().Find(bout.BattleId) is not null ? bout.BattleId : 0;

    internal void RequireIdle(Player player)
    {
        if (BattleOf(player) > 0)
        {
            throw new Refusal(Say.ArenaFightNotOver);
        }
    }

    /// <returns>The opponent.</returns>
    internal Player Begin(Player player, ArenaEntry entry, int power)
    {
        var (mode, history) = (entry.Mode, player.Get<ArenaHistory>());
        var most = Math.Min(
            power * (FirstShare + (Math.Max(0, entry.Won) * SharePerScore)), arena_service_config.Of(mode, entry.Bracket).Power);
        var (rival, ships) = FindPlayer(player, entry) ?? FindCommander(player, entry, power * LeastShare, most);
        var setup = new FightSetup
        {
            Kind = mode == ArenaMode.Honor ? ServerBattleType.Server_RealTimeArena : ServerBattleType.Server_Arena,
            Fleets =
            [
                FightFleets.Whole(player, entry.Team, Side.Attackers),
                new(Side.Defenders, ships) { Owner = rival.Card(), IsLikeness = true },
            ],
        };
        history.Bout = new(mode, entry.Bracket, rival.Id, power, FieldPower.Of(ships), Arena.FightsLeft(player, mode) > 0)
        {
            BattleId = World.Module<Battles>().Open(setup, this, player.Id, call: BattleCall.None),
        };
        var fights = player.Get<ArenaDay>().Fights;
        fights[mode] = fights.GetValueOrDefault(mode) + 1;
        World.Module<Arena>().ShowRedPoints(player);
        return rival;
    }

    /// <summary>For the playground: fights of the last hours, whose replays are gone.</summary>
    internal void InventHistory(Player player, ArenaEntry entry)
    {
        Side?[] winners = [Side.Attackers, Side.Defenders, Side.Attackers, null, Side.Attackers];
        foreach (var (index, winner) in winners.Index())
        {
            var rival = RivalsOf(player, entry).ElementAt(index);
            var power = Fleets.WholePowerOf(player, entry.Team);
            var bout = new ArenaBout(
                entry.Mode, entry.Bracket, rival.Id, power, (int)(power * (LeastShare + (index * 0.04))), IsPaid: false);
            Book(player, bout, winner, Clock.Now - ((winners.Length - index) * Calendar.Hour));
        }
    }

    /// <summary>Another player among the nearest in score, whose team fights as it is. The last opponent is not met again.</summary>
    private (Player Rival, IReadOnlyList<FightShip> Ships)? FindPlayer(Player player, ArenaEntry entry)
    {
        var (score, bracket) = (Seasons.ScoreOf(entry), arena_service_config.Of(entry.Mode, entry.Bracket));
        var last = player.Get<ArenaHistory>().Bout?.RivalId;
        foreach (var other in Seasons.TableOf(entry.Mode, entry.Bracket).Where(other => other != entry)
            .OrderBy(other => Math.Abs(Seasons.ScoreOf(other) - score)).Take(Neighbours))
        {
            if (World.Find(other.UserId) is { IsCommander: false } rival && rival.Id != last
                && World.Try(() => Arena.RequireFit(rival, other.Team, bracket)))
            {
                return (rival, FightFleets.Whole(rival, other.Team, Side.Defenders).Ships);
            }
        }

        return null;
    }

    /// <summary>
    /// One of the nearest in score, if possible of those whose own ships are a match. The last opponent is not met again.
    /// </summary>
    private (Player Rival, IReadOnlyList<FightShip> Ships) FindCommander(Player player, ArenaEntry entry, double least, double most)
    {
        var last = player.Get<ArenaHistory>().Bout?.RivalId;
        var all = RivalsOf(player, entry).Where(rival => rival.Id != last).Take(Considered)
            .Select(rival => (Rival: rival, Fleet: Fleets.Strongest(rival)))
            .Select(one => (one.Rival, one.Fleet, Power: Fleets.WholePowerOf(one.Rival, one.Fleet))).ToList();
        var matches = all.FindAll(one => one.Power >= least && one.Power <= most);
        var near = (matches.Count > 0 ? matches : all).Take(Neighbours).ToList();
        var (rival, fleet, power) = near[World.Random.Next(near.Count)];
        return (rival, FightFleets.Matched(rival, fleet, Math.Clamp(power, least, most)));
    }

    /// <summary>The commanders of the bracket, the nearest in score first; after them any others, should it be nearly empty.</summary>
    private IEnumerable<Player> RivalsOf(Player player, ArenaEntry entry)
    {
        var score = Seasons.ScoreOf(entry);
        return Seasons.TableOf(entry.Mode, entry.Bracket).OrderBy(other => Math.Abs(Seasons.ScoreOf(other) - score))
            .Select(other => World.Find(other.UserId)!).Where(other => other.IsCommander)
            .Union(World.Module<Commanders>().Rivals(player, player.Info.fire_power));
    }

    /// <summary>
    /// Changes the scores and writes the log. A fight that outlasts its season changes no score, and no player loses any by a fight that
    /// another has begun.
    /// </summary>
    /// <returns>What the player has gained.</returns>
    private int Book(Player player, ArenaBout bout, Side? winner, int time)
    {
        var rival = World.Find(bout.RivalId)!;
        var (own, other) = (Seasons.Find(player.Id, bout.Mode), Seasons.Find(rival.Id, bout.Mode));
        var (place, rivalPlace, gain) = (Seasons.PlaceOf(own), Seasons.PlaceOf(other), 0);
        if (own is not null)
        {
            var swing = Math.Clamp((Seasons.ScoreOf(other ?? own) - Seasons.ScoreOf(own)) / LeadPerSwing, -MostSwing, MostSwing);
            gain = winner is null ? 0 : swing + (winner == Side.Attackers ? ScoreForWin : ScoreForDefeat);
            own.Won = Math.Max(-ArenaEntry.FirstScore, own.Won + gain);
            own.Fights += 1;
            other?.Won -= rival.IsCommander ? gain / 2 : 0;
        }

        var logs = player.Get<ArenaHistory>().Logs;
        var line = new proto_arena_log_info
        {
            battle_id = bout.BattleId, time = time, is_win = winner == Side.Attackers, tis_win = winner == Side.Defenders,
            is_draw = winner is null,
            atk_short_guild_info = player.Card().short_guild_info,
            power = bout.Power, server_id = World.Id, rank = Seasons.PlaceOf(own), loss_rank = Seasons.PlaceOf(own) - place,
            def_user_short_name = rival.ShortName(), tpic = rival.Info.user_pic, tshort_guild_info = rival.Card().short_guild_info,
            tpower = bout.RivalPower, tserver_id = World.Id, trank = Seasons.PlaceOf(other),
            tloss_rank = Seasons.PlaceOf(other) - rivalPlace,
        };
        logs[bout.Mode] = [.. logs.GetValueOrDefault(bout.Mode, []).TakeLast(MostLogged - 1), line];
        return gain;
    }
}
