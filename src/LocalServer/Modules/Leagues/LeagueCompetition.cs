/*
 * Deals league tasks to players, counts their deeds towards the one taken, and settles each round
 * when its time is up. CompetitionState carries a player through it: accepting sets the task,
 * OnDeed advances it, End turns a finished one into points, and OnTime turns the league's total
 * into prizes and clears the scores. Commanders take no tasks here; ScoreOf works out their points
 * from dice and the clock whenever it is asked. Handlers that alter the state finish with Changed,
 * so that the client sees the result.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The leagues' competition: in each round members take tasks one at a time and score with them. At its end whoever has scored gets the
/// rewards of all tiers that the league has reached.
/// </summary>
public sealed partial class LeagueCompetition : Module
{
    public const int MostScore = 1000, SecondsAfterGivingUp = 3 * Calendar.Minute;

    /// <summary>
    /// This leaves ten minutes closed between rounds, which the client gets as next_need_time.
    /// </summary>
    internal static readonly OpeningHours Hours = new(every: 2 * Calendar.Hour, lasts: 110 * Calendar.Minute);

    /// <summary>
    /// The commanders' limit exceeds the 110 minutes of a round, so the first throw alone can use
    /// up the round and leave a commander without points.
    /// </summary>
    private const int TasksOffered = 6, LongestCommanderTask = 190 * Calendar.Minute;

    private Leagues Leagues => World.Module<Leagues>();

    /// <summary>
    /// Looked up afresh at each use, and not necessarily open yet, which is why OffersTo checks
    /// IsOpen.
    /// </summary>
    private Opening Round => World.Calendar.Next(Hours);

    public recv_get_user_guild_task_list Handle(Player player, send_get_user_guild_task_list request)
    {
        var (league, round, state) = (Leagues.Require(player), Round, player.Get<CompetitionState>());
        ShowPrize(player);
        // Storing the score also puts the player on the watch list of ShowScores, which compares
        // the league's total with this number.
        shownScores[player] = ScoreOf(league, round);
        // A running task takes the place of the offers. Each offer shows the time that it would
        // have if taken now.
        return new()
        {
            task_list = state.Task > 0 ? [Current(player)] : OffersTo(player).ConvertAll(row => RecordOf(player, row, 0, DeadlineOf(row))),
            begin_time = round.Begins, end_time = round.Ends, next_need_time = Hours.Every - Hours.Lasts,
            my_score = state.Score, my_max_score = MostScore, guild_score = shownScores[player],
            guild_max_score = competition_prize_config.GetList().Length * LeagueRules.PointsPerPrize,
            cool_time = Math.Max(0, state.CoolsUntil - Clock.Now),
        };
    }

    public recv_get_guild_task_reward Handle(Player player, send_get_guild_task_reward request) => new()
    {
        guild_score = ScoreOf(Leagues.Require(player), Round),
        reward_list =
        [
            .. competition_prize_config.GetList().Select(tier =>
                new proto_guild_task_reward_info { need_score = tier.Id * LeagueRules.PointsPerPrize, goods_list = Drop.Sum(tier.Goods) }),
        ],
    };

    /// <summary>
    /// Members without points are left out. Equal scores still get different ranks, in the order of
    /// the member list, because the sort is stable.
    /// </summary>
    public recv_get_user_score_list Handle(Player player, send_get_user_score_list request) => new()
    {
        score_list =
        [
            .. Leagues.MembersOf(Leagues.Require(player)).Select(member => (Member: member, Score: ScoreOf(member, Round)))
                .Where(entry => entry.Score > 0).OrderByDescending(entry => entry.Score)
                .Select((entry, index) => new proto_guild_task_user_score_info
                {
                    user_id = entry.Member.Id, short_user_name = entry.Member.ShortName(), score = entry.Score, rank = index + 1,
                }),
        ],
    };

    public void Handle(Player player, send_accept_guild_task request)
    {
        Features.Require(player, FunId.isOpenLeagueTask);
        Leagues.Require(player);
        var state = player.Get<CompetitionState>();
        if (!Clock.HasCome(state.CoolsUntil))
        {
            throw new Refusal(Say.CompetitionTaskTooSoon);
        }

        // The offers are dealt again here and come out as the client saw them, because the dice
        // depend only on player, round and deals. Outside a round there are none, so nothing can
        // be accepted.
        if (state.Task > 0 || OffersTo(player).Find(offer => offer.Id == request.task_id) is not { } row)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        state.Task = row.Id;
        state.Done = 0;
        state.Deadline = DeadlineOf(row);
        // Points need an accepted task, so planning the round's end here is enough: a round in
        // which nobody takes one has nothing to settle.
        World.PlanIfMissing(Round.Ends, new CompetitionEnds(Round.Number));
        Changed(player);
    }

    /// <summary>Collects a finished task, or drops one whose time is up.</summary>
    public void Handle(Player player, send_receive_guild_task request)
    {
        var state = player.Get<CompetitionState>();
        // The test for a task above 0 keeps a request with id 0 from matching a player who has
        // none, for whom Current has no row to read.
        if (state.Task == request.task_id && state.Task > 0)
        {
            if (!Current(player).is_finish && !Clock.HasCome(state.Deadline))
            {
                throw new Refusal(Say.NotReachedYet);
            }

            End(player);
        }

        // Sent even if the ids did not match, which corrects a client that shows a task already
        // ended.
        Changed(player);
    }

    public recv_cancel_guild_task Handle(Player player, send_cancel_guild_task request)
    {
        var state = player.Get<CompetitionState>();
        if (state.Task == 0 || state.Task != request.task_id)
        {
            throw new Refusal(Say.TargetGone);
        }

        state.Task = 0;
        state.CoolsUntil = Clock.Now + SecondsAfterGivingUp;
        // One more deal changes the dice, so the next offers are shuffled anew.
        state.Deals++;
        Changed(player);
        return new();
    }

    public void Handle(Player player, send_receive_guild_goods request)
    {
        var state = player.Get<CompetitionState>();
        if (state.Prize.Count == 0)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        Goals.Give(player, state.Prize);
        state.Prize = [];
        Changed(player);
    }

    /// <summary>
    /// A finished task stops counting, so the message about it comes once, with the deed that
    /// completes it.
    /// </summary>
    public override void OnDeed(Player player, Deed deed)
    {
        if (!player.IsCommander && player.Get<CompetitionState>() is { Task: > 0 } state && state.Deadline > Clock.Now
            && Goals.Counts(task_config.GetObj(state.Task), deed) && !Current(player).is_finish)
        {
            state.Done += deed.Times;
            if (Current(player).is_finish)
            {
                player.Tell(Say.CompetitionTaskDone);
            }

            Changed(player);
        }
    }

    public override void OnLeave(Player player, League league) => Quit(player);

    public override void OnArrive(Player player, Player before) => Quit(player);

    /// <summary>
    /// At most 1, even if a prize and a finished task wait together.
    /// </summary>
    internal int WaitingFor(Player player) => player.Get<CompetitionState>() is var state && Leagues.Of(player) is not null
        && (state.Prize.Count > 0 || (state.Task > 0 && Current(player).is_finish)) ? 1 : 0;

    internal void OnTime(CompetitionEnds timer)
    {
        // Round may already mean the next one, so the ended round is rebuilt from the timer's
        // number. Beginning one full length before now, it gives commanders their whole time even
        // if the timer comes late.
        var round = new Opening(timer.Round, Clock.Now - Hours.Lasts, Clock.Now, IsOpen: true);
        var entrants = World.Players.Where(player => player.Get<CompetitionState>() is { Task: > 0 } or { Score: > 0 }).ToList();
        // Finished tasks that nobody collected must become points before the league totals are
        // taken.
        entrants.FindAll(player => player.Get<CompetitionState>().Task > 0).ForEach(End);
        // ConvertAll works out all totals before the loop starts. Computed inside it, they would
        // miss the points of league mates whose scores were already set to 0.
        foreach (var (player, score) in entrants.ConvertAll(player => (player, ScoreOf(Leagues.Require(player), round))))
        {
            var state = player.Get<CompetitionState>();
            var won = competition_prize_config.GetList().Where(tier => state.Score > 0 && tier.Id <= score / LeagueRules.PointsPerPrize);
            var before = state.Prize.Select(Drop.Of);
            // A prize not yet taken is kept and added to. The lazy query for won reads
            // state.Score, so it has to run here, before the score is cleared.
            state.Prize = Drop.Sum([.. before, .. won.SelectMany(tier => tier.Goods)]);
            state.Score = 0;
            state.CoolsUntil = 0;
            Changed(player);
        }
    }

    /// <summary>Points belong to the league that they were won for. What has been earned and not been taken comes by mail.</summary>
    private void Quit(Player player)
    {
        var state = player.Get<CompetitionState>();
        var earned = state.Task > 0 && Current(player) is { is_finish: true } task ? [.. state.Prize, .. task.goods_list] : state.Prize;
        World.Module<Mails>().Reward(player, earned.Select(Drop.Of), Words.KeyOf("League competition"));
        // CoolsUntil and Deals stay, so leaving a league neither shortens the wait nor brings
        // other offers.
        state.Task = 0;
        state.Score = 0;
        state.Prize = [];
    }

    private static void ShowPrize(Player player)
    {
        if (player.Get<CompetitionState>().Prize is { Count: > 0 } prize)
        {
            player.Push(new recv_get_guild_task_end_goods_list { goods_list = prize });
        }
    }

    /// <summary>Dice that fall the same for a player and a number, whenever they are thrown.</summary>
    private static Random DiceOf(Player player, int number) => new(unchecked((int)(player.Id * player.Id * 7919) ^ (number * 104_729)));

    /// <summary>
    /// A task taken ten minutes before the round ends gets at most those ten minutes.
    /// </summary>
    private int DeadlineOf(task_config row) => Math.Min(Clock.Now + row.Time, Round.Ends);

    private List<task_config> OffersTo(Player player)
    {
        var state = player.Get<CompetitionState>();
        var rows = task_config.GetList().Where(row => row.Task_TypeId == TaskType.League).ToArray();
        // Seeding with round and deals keeps the offers the same until a task ends or is given up,
        // without storing them.
        DiceOf(player, Round.Number + state.Deals).Shuffle(rows);
        return Round.IsOpen && state.Score < MostScore ? [.. rows.Take(TasksOffered).OrderBy(row => row.ActiveNum)] : [];
    }

    private proto_task_info RecordOf(Player player, task_config row, int done, int deadline)
    {
        var task = Goals.RecordOf(player, row, done);
        task.active_num = row.ActiveNum;
        task.last_time = Math.Max(0, deadline - Clock.Now);
        task.goods_list = Goals.RewardOf(row);
        return task;
    }

    /// <summary>
    /// Needs a running task; callers check that Task is above 0 first.
    /// </summary>
    private proto_task_info Current(Player player)
    {
        var state = player.Get<CompetitionState>();
        var task = RecordOf(player, task_config.GetObj(state.Task), state.Done, state.Deadline);
        task.is_accept = true;
        return task;
    }

    private void End(Player player)
    {
        // The record is taken before Task is cleared, because Current reads it from there.
        var (state, task) = (player.Get<CompetitionState>(), Current(player));
        state.Task = 0;
        state.Deals++;
        if (!task.is_finish)
        {
            player.Tell(Say.CompetitionTaskExpired);
            return;
        }

        // With 980 points, a task worth 50 brings the score to 1000, while its goods are given in
        // full.
        state.Score = Math.Min(MostScore, state.Score + task.active_num);
        Goals.Give(player, task.goods_list);
        World.Module<LeagueMembers>().Honour(player, task_config.GetObj(task.task_id).LeagueHonor);
        player.Tell(Say.PointsForLeague, $"{task.active_num}");
    }

    /// <summary>Makes an open window ask again.</summary>
    private void Changed(Player player)
    {
        player.Push(new recv_ref_user_guild_task_info { task_info = player.Get<CompetitionState>().Task > 0 ? Current(player) : new() });
        World.Module<LeagueNews>().Show(player);
    }

    /// <summary>
    /// Commanders' points depend on the clock, so the total can rise without any deed by a player.
    /// </summary>
    private int ScoreOf(League league, Opening round) => Leagues.MembersOf(league).Sum(member => ScoreOf(member, round));

    /// <summary>A commander does one task after the other, at his leisure.</summary>
    private int ScoreOf(Player member, Opening round)
    {
        if (!member.IsCommander)
        {
            return member.Get<CompetitionState>().Score;
        }

        // The same seed gives the same tasks and throws at every call, provided that the shuffle
        // comes first. Only the elapsed time differs, so a commander's score never falls during a
        // round.
        var (dice, left) = (DiceOf(member, round.Number), Math.Clamp(Clock.Now - round.Begins, 0, Hours.Lasts));
        var tasks = task_config.OfType(TaskType.League).ToArray();
        dice.Shuffle(tasks);
        // Each throw is the time that one task takes. With 100 minutes gone and throws of 40, 50
        // and 30, left falls to 60, 10 and -20, so two tasks count.
        return Math.Min(MostScore, tasks.TakeWhile(_ => (left -= dice.Next(LongestCommanderTask)) >= 0).Sum(task => task.ActiveNum));
    }
}
