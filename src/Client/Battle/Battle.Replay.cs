/*
 * Turns the server's record of a battle into two queues, fought rounds and arriving
 * reinforcements, and feeds them to the methods that play a battle. getBattleVideo must set replay
 * before StepReplay does anything. StepReplay then takes out what is due once per round, and when
 * both queues are empty the report is scheduled a single time.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A replay plays the rounds that the server has kept, each at its time and just as a live battle does.</summary>
public sealed partial class Battle
{
    private const double OneCampSeconds = 10;
    private const double LastWordSeconds = 2;

    private Recording? replay;

    /// <summary>A replay still has reinforcements to bring in.</summary>
    private bool _isHaveHelpArmy => replay is { Arrivals.Count: > 0 };

    private void getBattleVideo(recv_get_battle_video video)
    {
        if (video.is_over || video.battle_info is not { } info)
        {
            Refuse(Say.ReplayGone);
            return;
        }

        // A list with one camp or none gets its report after 10 seconds, whatever the queues hold.
        if (info.army_list.DistinctBy(army => army.camps).Count() <= 1)
        {
            Later(OneCampSeconds, videoBattleOverTimer);
        }

        // Sorting by atk_round lets StepReplay look at the head of each queue alone.
        replay = new(new(video.action_list.OrderBy(round => round.atk_round)), new(video.army_list.OrderBy(round => round.atk_round)));
        try
        {
            startLoad(info);
        }
        catch
        {
            closeWin();
            throw;
        }
    }

    private void StepReplay()
    {
        // The pattern also fails on null, so nothing happens outside a replay. Work is done on the
        // first step of a round: at Now = 3 * StepsPerRound + 1, turn is 3.
        if (replay is not var (rounds, arrivals) || Now % Flight.StepsPerRound != 1)
        {
            return;
        }

        var turn = Now / Flight.StepsPerRound;
        // Arrivals come before the actions of the same round, so that a new ship exists when an
        // action names it.
        while (arrivals.TryPeek(out var next) && next.atk_round <= turn)
        {
            userInfoVos.AddRange(next.camps_list.SelectMany(camp => camp.user_list).Where(user => NameOf(user.user_id) is null).ToList());
            getBattleInfoList(arrivals.Dequeue().army_list);
        }

        while (rounds.TryPeek(out var next) && next.atk_round <= turn)
        {
            battleAction(rounds.Dequeue());
        }

        if (rounds.Count == 0)
        {
            EndReplaySoon();
        }
    }

    /// <summary>The last explosion is seen before the report comes.</summary>
    private void EndReplaySoon()
    {
        // StepReplay calls this each round once the actions run out; HasEnded keeps the report
        // from being scheduled again.
        if (replay is { Arrivals.Count: 0, HasEnded: false })
        {
            replay.HasEnded = true;
            Later(LastWordSeconds, battleOverGetReport);
            AnnounceEnd();
        }
    }

    private void videoBattleOverTimer()
    {
        Cancel(battleTimer);
        OpenReport();
    }

    private sealed record Recording(Queue<recv_battle_action> Rounds, Queue<recv_battle_ref_team_info> Arrivals)
    {
        public bool HasEnded { get; set; }
    }
}
