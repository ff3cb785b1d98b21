/*
 * Leads the player through the stages of three policies. The current stage is one more than
 * StagesDone, and its tasks are the rows whose rank equals it. Their rewards are claimed one by
 * one into Claimed; once all are taken, the stage's own reward can be received, which raises
 * StagesDone, starts the effect and brings up the next tasks. RecordOf builds the state that is
 * both sent to the client and checked by the requests.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Three policies, each a row of stages. A stage is a few tasks; its reward strengthens the policy's effect for good.</summary>
public sealed class Policies : Module
{
    public const int PerCentPerStage = 2;

    /// <summary>The effects of the policies 1 to 3.</summary>
    private static readonly int[] EffectOf = [EffectId.BuildSpeed, EffectId.For(Stat.Attack), EffectId.Gathering];

    /// <summary>
    /// Policies are numbered from 1, so the effect of a type is at EffectOf[type - 1].
    /// </summary>
    private static IEnumerable<int> Types => Enumerable.Range(1, EffectOf.Length);

    public recv_get_policy_task_list Handle(Player player, send_get_policy_task_list request)
    {
        ShowRedPoints(player);
        return ListOf(player);
    }

    public void Handle(Player player, send_receive_task_policy request)
    {
        Features.Require(player, FunId.isOpenPolicy);
        // Only tasks of the current stages are searched. For any other id the result is null,
        // which Claim refuses.
        var task = Types.SelectMany(type => RecordOf(player, type).task_list).FirstOrDefault(task => task.task_id == request.task_id);
        Goals.Claim(player, task, player.Get<PolicyState>().Claimed);
        ShowRedPoints(player);
    }

    public recv_receive_policy Handle(Player player, send_receive_policy request)
    {
        Features.Require(player, FunId.isOpenPolicy);
        var policy = Types.Contains(request.type) ? RecordOf(player, request.type) : throw new Refusal(Say.WrongInput);
        // After a stage is received the current one is higher, so repeating the request no longer
        // matches and pays nothing twice.
        if (policy.stage_num != request.stage_num || !IsComplete(policy))
        {
            throw new Refusal(Say.NotReachedYet);
        }

        // The effect is among the goods for display and is left out here, because RunningEffects
        // starts it below.
        Goals.Give(player, policy.goods_list.Where(goods => goods.goods_sort_id != GoodsSort.Eff));
        // This must precede the red points and the reply, which both read the stage from it.
        player.Get<PolicyState>().StagesDone[request.type] = policy.stage_num;
        World.Module<RunningEffects>().Start(player, EffectOf[request.type - 1], PerCentPerStage / 100f);
        ShowRedPoints(player);
        return new() { policy_info = RecordOf(player, request.type) };
    }

    public override void ShowRedPoints(Player player)
    {
        if (!player.IsCommander && Features.Has(player, FunId.isOpenPolicy))
        {
            // A complete policy has no task left to claim, so it counts as 1 for its stage reward.
            var waiting = Types.Select(type => RecordOf(player, type))
                .Sum(policy => IsComplete(policy) ? 1 : policy.task_list.Count(task => task.IsClaimable()));
            World.Module<RedPoints>().Show(player, RedPointId.Policies, waiting);
        }
    }

    public override void OnDeed(Player player, Deed deed)
    {
        ShowRedPoints(player);
        Goals.Tell(player, deed, Types.SelectMany(type => TasksOf(player, type)), () => ListOf(player));
    }

    /// <summary>
    /// TrueForAll holds for an empty list, so without the count a policy past its last stage would
    /// seem complete.
    /// </summary>
    private static bool IsComplete(proto_policy_info policy) =>
        policy.task_list.Count > 0 && policy.task_list.TrueForAll(task => task.is_receive);

    private static int StageOf(Player player, int type) => player.Get<PolicyState>().StagesDone.GetValueOrDefault(type) + 1;

    /// <summary>After its last stage a policy has no tasks.</summary>
    private static IEnumerable<task_config> TasksOf(Player player, int type) =>
        task_config.OfType((sbyte)(TaskType.Policy + type - 1)).Where(row => row.Rank == StageOf(player, type));

    private static recv_get_policy_task_list ListOf(Player player) =>
        new() { policy_list = [.. Types.Select(type => RecordOf(player, type))] };

    private static proto_policy_info RecordOf(Player player, int type)
    {
        var (stage, claimed) = (StageOf(player, type), player.Get<PolicyState>().Claimed);
        // No count is passed, so deeds from before the stage count too, and a task can be done as
        // soon as it appears.
        var tasks = TasksOf(player, type).Select(row => Goals.Claimable(player, row, claimed));
        return new()
        {
            type = (sbyte)type, stage_num = stage, task_list = [.. tasks],
            goods_list = policy_stage_config.Find(stage) is { } reward
                ? Drop.Sum([new(GoodsSort.Eff, EffectOf[type - 1], PerCentPerStage), .. reward.Goods])
                : [],
        };
    }
}

[Saved("policies")]
internal sealed class PolicyState
{
    /// <summary>By policy.</summary>
    public Dictionary<int, int> StagesDone { get; set; } = [];

    /// <summary>The tasks whose rewards have been taken.</summary>
    public HashSet<int> Claimed { get; set; } = [];
}
