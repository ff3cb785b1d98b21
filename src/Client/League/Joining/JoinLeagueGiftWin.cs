/*
 * Shows the money that the task table gives for JoinLeague. The claim is sent from the override of
 * closeWin, not from the button's handler.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The reward for a player's first league. However the window is closed, the reward is claimed.</summary>
public sealed class JoinLeagueGiftWin : BaseUI
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    public override void closeWin()
    {
        base.closeWin();
        // Taking the finished task off the list is also the test for sending: a second close
        // removes 0 entries and claims nothing.
        if (Common.userVo.special_task_list.RemoveAll(task => task is { task_id: task_config.JoinLeague, is_finish: true }) > 0)
        {
            Net.send(new send_task_receive { task_id = task_config.JoinLeague });
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = clickCloseWin;
        itemGoods.initData(
            new proto_goods_info { goods_sort_id = GoodsSort.Money, num = task_config.GetObj(task_config.JoinLeague).Money });
    }
}
