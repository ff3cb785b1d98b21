/*
 * Works through the first stage of the fleet policy: tasks are claimed one by one, then the gift
 * of the stage, which raises ship attack. Open goes to the policy's page and must be repeated
 * after a restart. ClaimOutOfTurn asks for the stage 1 gift when it is not due and expects the
 * refusal.
 */
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Working through a stage of a policy.</summary>
public sealed class PolicyTests() : FleetErrand(WinName.PolicyWin, cityLevel: 6)
{
    private const string Gift = "AnchorCenter/giftBox";
    private const sbyte FleetPolicy = 2;

    [Fact]
    public void A_stage_is_claimed_after_all_its_tasks_and_only_once_and_its_effect_stays()
    {
        var before = InBattle()[0].Stats.Attack;
        Open();
        Click(Rows<ItemPolicyWinTaskList>()[0], "completeBt");
        // The first request repeats a claim already paid, the second names an unfinished task.
        // Neither may count, so the gift stays at 1/5 and the money at 14,000.
        Net.send(new send_receive_task_policy { task_id = Rows<ItemPolicyWinTaskList>()[0].dataVo.task_id });
        Net.send(new send_receive_task_policy { task_id = Rows<ItemPolicyWinTaskList>()[1].dataVo.task_id });
        ClaimOutOfTurn();
        Assert.Equal(("1/5", "Stage 1", 14_000), (Text($"{Gift}/numLab"), Text($"{Gift}/titleLab"), Common.userVo.game_money));

        foreach (var task in Rows<ItemPolicyWinTaskList>().Skip(1).Select(row => row.dataVo))
        {
            // Reports to the server just what the task asks for, taken from its own row, so the
            // test holds for whatever tasks the table lists.
            OnServer(me => me.Did(task.task_sort_id, task.tool_id, task.need_num));
        }

        Restart();
        Open();
        Rows<ItemPolicyWinTaskList>().Skip(1).ToList().ForEach(row => Click(row, "completeBt"));
        Click($"{Gift}/getBt");
        // Read after the gift is paid, so that a second payment for the same stage would show.
        var crystals = Common.userVo.money;
        ClaimOutOfTurn();
        Assert.Equal(("0/5", "Stage 2", crystals), (Text($"{Gift}/numLab"), Text($"{Gift}/titleLab"), Common.userVo.money));

        Restart();
        // Measured after another restart, so the bonus must come from saved progress.
        Assert.True(InBattle()[0].Stats.Attack > before);
    }

    [Fact]
    public void A_fulfilled_policy_shows_its_last_page_and_a_missing_one_nothing()
    {
        Open();
        // Stage 7 lies past the last one, so the finish box replaces the gift. Policy 1 is absent
        // from the list, and its page must stay empty rather than keep what the other page showed.
        OnServer(me => me.Push(new recv_get_policy_task_list { policy_list = [new() { type = FleetPolicy, stage_num = 7 }] }));
        Assert.Equal((true, false), (IsShown("AnchorCenter/finishBox"), IsShown(Gift)));
        Click("AnchorBottom/typeBt1");
        Assert.Equal((false, false, 0), (IsShown("AnchorCenter/finishBox"), IsShown(Gift), Rows<ItemPolicyWinTaskList>().Count));
    }

    private void Open()
    {
        Driver.Click("Main/SysWin/AnchorBottomLeft/leftFunctionList/policyBt");
        Driver.Run(0.5);
        Click($"AnchorBottom/typeBt{FleetPolicy}");
    }

    /// <summary>
    /// Used before the tasks are done and again after the gift is taken; the refusal is the same
    /// both times.
    /// </summary>
    private void ClaimOutOfTurn()
    {
        Net.send(new send_receive_policy { type = FleetPolicy, stage_num = 1 });
        Driver.Run(0.3);
        Assert.Equal(IncClass.Inter(Say.NotReachedYet), Tip);
    }
}
