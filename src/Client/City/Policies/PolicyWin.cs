/*
 * Shows the tasks, stage reward and claim button of one of three policies, picked by tab. OnStart
 * asks the server for the policies; requestData stores the reply in policyVos, from which loadTask
 * and then refreshData draw the window. Claiming a stage sends the policy's type and stage number,
 * and a successful reply brings the record that replaces the old one before the list starts
 * afresh. The tabs have to exist before anything is drawn, because the current type is read from
 * them.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The three policies: the tasks of each one's present stage, and the reward for all of them.</summary>
public sealed class PolicyWin : BaseUI, IServerWindow
{
    private const string Gift = "AnchorCenter/giftBox";

    [Child("AnchorBottom/typeBt{1..3}")] private readonly Button[] typeBts = null!;
    [Child(Gift)] private readonly Node giftBox = null!;
    [Child($"{Gift}/iconImg")] private readonly Sprite iconImg = null!;
    [Child($"{Gift}/titleLab")] private readonly Label titleLab = null!;
    [Child($"{Gift}/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child($"{Gift}/effectLab")] private readonly Label effectLab = null!;
    [Child($"{Gift}/numLab")] private readonly Label numLab = null!;
    [Child($"{Gift}/getBt")] private readonly Button getBt = null!;
    [Child($"{Gift}/getBt/redPoint")] private readonly Node redPoint = null!;
    [Child("AnchorCenter/taskBox/taskListBox/taskGridBox/taskList")] private readonly Grid<ItemPolicyWinTaskList> taskList = null!;
    [Child("AnchorCenter/finishBox")] private readonly Node finishBox = null!;

    private List<proto_policy_info> policyVos = [];
    private Tabs tabs = null!;

    public static PolicyWin? Instance => Windows.Find<PolicyWin>();

    /// <summary>
    /// Types start at 1 and tabs at 0, so the first tab (index 0) is type 1.
    /// </summary>
    private sbyte taskType => (sbyte)(tabs.Index + 1);

    private proto_policy_info? nowPolicyVo => policyVos.Find(policy => policy.type == taskType);

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_policy_task_list reply:
                policyVos = reply.policy_list;
                loadTask();
                break;
            case recv_receive_policy reply:
                getRewardBack(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>A type without a policy shows nothing.</summary>
    public void refreshData()
    {
        var tasks = nowPolicyVo?.task_list ?? [];
        // TrueForAll is true for an empty list, so without tasks the button and redPoint are set
        // as if the stage were complete. Hiding giftBox, which holds them, keeps that from
        // showing.
        var isComplete = tasks.TrueForAll(task => task.is_receive);
        giftBox.Active = tasks.Count > 0;
        // A policy that is present but has no tasks counts as finished; a missing policy leaves
        // both boxes hidden.
        finishBox.Active = tasks.Count == 0 && nowPolicyVo is not null;
        getBt.Text = IncClass.Inter(isComplete ? Say.Claim : Say.StepNotReached);
        getBt.Disabled = !isComplete;
        redPoint.Active = isComplete;
        numLab.Text = Figures.OutOf(tasks.Count(task => task.is_receive), tasks.Count);
        titleLab.Text = IncClass.Inter(Say.PolicyStage, nowPolicyVo?.stage_num ?? 0);
        foreach (var (index, button) in typeBts.Index())
        {
            button.Node.Find("redPoint")!.Active = policyVos.Exists(policy => policy.type == index + 1 && HasReward(policy.task_list));
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs(typeBts, _ => BeginStage());
        // The click relies on nowPolicyVo being present: refreshData shows giftBox, which holds
        // this button, only for a policy with tasks.
        getBt.Click = _ => Net.send(new send_receive_policy { type = taskType, stage_num = nowPolicyVo!.stage_num });
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_policy_task_list.Id);
    }

    /// <summary>
    /// The count comes first because an empty list would pass TrueForAll. After that, a complete
    /// stage or a single claimable task is enough.
    /// </summary>
    private static bool HasReward(List<proto_task_info> tasks) =>
        tasks.Count > 0 && (tasks.TrueForAll(task => task.is_receive) || tasks.Exists(task => task.IsClaimable()));

    private void getRewardBack(recv_receive_policy reply)
    {
        if (IncClass.getBackResult(reply.result) && reply.policy_info is { } next)
        {
            // The new record moves to the end of the list; policies are looked up by type, so
            // their order does not matter.
            policyVos = [.. policyVos.Where(policy => policy.type != next.type), next];
            BeginStage();
        }
    }

    private void BeginStage()
    {
        // A change of tab or stage resets the list first, while a full reply from the server goes
        // straight to loadTask and skips this.
        taskList.Reset();
        loadTask();
    }

    private void loadTask()
    {
        // A missing policy is drawn from an empty record, so the previous tab's rows and goods do
        // not stay behind.
        var policy = nowPolicyVo ?? new();
        iconImg.PictureName = $"TypeIcon{taskType}_1";
        taskList.Fill(policy.task_list, (row, task) => row.initData(task, taskType), task => task.task_id);
        goodsList.Fill(policy.goods_list);
        effectLab.Text = policy.goods_list.Find(goods => goods.goods_sort_id == GoodsSort.Eff) is { } effect
            ? IncClass.Inter(Say.PolicyForGood, IncClass.getGoodsVo(effect)._info)
            : "";
        refreshData();
    }
}
