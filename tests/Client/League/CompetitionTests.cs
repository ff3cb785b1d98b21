/*
 * Plays the league's competition in its window: a member takes a task, finishes it, gives it up or
 * lets its time run out, and the points, the honour and the round's reward are checked. The
 * constructor joins a league and opens the window, and xUnit makes a new instance for each test,
 * so each begins with no task taken. Take is the common first step; work is then reported on the
 * server with Did, and the window has to follow.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class CompetitionTests : LeagueLifeErrand
{
    private const string Window = "Main/LeagueCompetitionWin", Centre = $"{Window}/AnchorCenter";
    private const string Current = $"{Centre}/mainBox/taskPage/performTaskBox";

    public CompetitionTests()
    {
        JoinOthers();
        Driver.OpenWindow<LeagueCompetitionWin>();
    }

    [Fact]
    public void A_finished_task_scores_and_the_round_ends_with_a_reward()
    {
        var task = Take();
        // Asks for the reward before any work is done, past the window. The honour must stay at 0.
        Net.send(new send_receive_guild_task { task_id = task.task_id });
        Driver.Run(0.3);
        Assert.Equal(0, Honour);

        // Reports just what the task asks for, by its kind, tool and number, so that it is
        // finished without playing it.
        OnServer((_, player) => player.Did(task.task_sort_id, task.tool_id, task.need_num));
        Driver.Run(0.3);
        Click($"{Current}/collectBt");
        Assert.Equal($"{task.active_num}/1,000", Driver.Text($"{Centre}/mainBox/myScoreLab"));
        Assert.Equal(task_config.GetObj(task.task_id).LeagueHonor, Honour);
        Click($"{Centre}/typeBt2");
        Assert.Contains(Common.userName, Driver.Texts(Centre));

        // Ends the round. The rest of the cycle, Every less Lasts, is passed below and brings the
        // next one, with the score back at 0.
        Pass(LeagueCompetition.Hours.Lasts);
        var money = Held(GoodsSort.GameMoney);
        Click($"{Centre}/endRewardBox/getBt");
        Assert.True(Held(GoodsSort.GameMoney) > money);
        Assert.True(Driver.Get($"{Centre}/waitBox").Active);

        Pass(LeagueCompetition.Hours.Every - LeagueCompetition.Hours.Lasts);
        Driver.WaitUntil(() => Driver.Get($"{Centre}/mainBox").Active, "the next round");
        Assert.Equal("0/1,000", Driver.Text($"{Centre}/mainBox/myScoreLab"));
        Click($"{Centre}/typeBt3");
        Assert.Equal(6, RowsOf<ItemLeagueCompetitionWinRewardList>(Window).Count);
    }

    [Fact]
    public void Giving_up_costs_a_wait()
    {
        Take();
        Click($"{Current}/giveUpBt", GameDriver.Yes);
        // This attempt comes too soon after giving up and gets only a tip; the one after the wait
        // succeeds.
        Take();
        AssertTip(Say.CompetitionTaskTooSoon);

        Pass(LeagueCompetition.SecondsAfterGivingUp);
        Take();
        Assert.True(Driver.Get(Current).Active);
    }

    [Fact]
    public void A_task_that_is_finished_while_the_player_is_asked_is_not_given_up()
    {
        var task = Take();
        Click($"{Current}/giveUpBt");
        Assert.True(Windows.IsOpen(nameof(ConfirmWin)));

        // The task is finished while the question is still open, so the question has to close by
        // itself and leave the task to be collected.
        OnServer((_, player) => player.Did(task.task_sort_id, task.tool_id, task.need_num));
        Driver.Run(0.5);
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));
        Assert.True(Driver.Get($"{Current}/collectBt").IsShown);
    }

    [Fact]
    public void A_task_whose_time_is_up_is_dropped_without_points()
    {
        Pass(Take().last_time);
        Driver.WaitUntil(() => !Driver.Get(Current).Active, "the task to go");
        Assert.Equal(("0/1,000", 0), (Driver.Text($"{Centre}/mainBox/myScoreLab"), Honour));
    }

    [Fact]
    public void What_league_mates_score_meanwhile_shows_in_the_open_window()
    {
        Click($"{Centre}/typeBt2");
        Pass(Calendar.Hour);
        List<proto_guild_task_user_score_info> members = [];
        // The server's list is the measure: the window, open all the while, must show the same sum
        // and the same scores in the same order.
        OnServer((world, player) => members = world.Module<LeagueCompetition>().Handle(player, new send_get_user_score_list()).score_list);
        Assert.NotEmpty(members);
        Assert.Equal($"{members.Sum(member => member.score):N0}/6,000", Driver.Text($"{Centre}/mainBox/leagueScoreLab"));
        Assert.Equal(
            members.Select(member => $"{member.score:N0}"),
            RowsOf<ItemLeagueCompetitionWinRankList>(Window).Select(row => row.Node.Find<Label>("scoreLab")!.Text));
    }

    private proto_task_info Take()
    {
        // Takes the first task of the list. The row is kept before the clicks, so its data can be
        // returned even if the list changes.
        var row = RowsOf<ItemLeagueCompetitionWinTaskList>(Window)[0];
        Click(row.Node);
        Click($"{Window}/taskInfoBox/acceptBt");
        return row.dataVo;
    }
}
