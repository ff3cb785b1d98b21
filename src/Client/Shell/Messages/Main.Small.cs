/*
 * Handles short replies and notices, mostly by storing a value in Common and updating a window.
 * Many replies carry a result that goes through IncClass.getBackResult, and its return value
 * decides whether the handler goes on. The handlers do not call one another; they meet only in
 * shared state such as Common.userVo and Common.redTipList.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Handlers of messages that need only a few lines.</summary>
public sealed partial class Main
{
    private void tipAlert(recv_show_message message)
    {
        // A result of 1 or more is itself the text's number and marks a refusal; otherwise
        // language_id names a piece of news.
        var text = message.result >= 1 ? message.result : message.language_id;
        var values = IncClass.getParameterList(message.parameter_list);
        if (message.result < 1 && text == Say.ConstructionComplete)
        {
            SoundAction.PlayUISound(SoundName.BuildingComplete);
        }
        else if (text is Say.WonUnwatched or Say.LostUnwatched && values is [_, var battle])
        {
            ForgetBattle(battle);
        }

        var kind = message.result >= 1 ? TipKind.Refusal : TipKind.News;
        IncClass.tipTextWin(IncClass.Inter(text, values), kind);
    }

    private static void getItemMovie(recv_goods_list_message message)
    {
        foreach (var entry in message.goods_list)
        {
            var goods = IncClass.getGoodsVo(entry);
            // Only heroes and rigs are shown here; goods of other sorts pass without a word.
            switch (goods._goodsSortId)
            {
                case GoodsSort.Hero:
                    IncClass.getItemMovie(goods);
                    break;
                case GoodsSort.Rig:
                    IncClass.showNewItemWin(goods._name, goods._bigPic, goods._rigTypeId);
                    break;
            }
        }
    }

    private static void changeNameBack(recv_update_user_name message)
    {
        // With the rename window open, a shortage leads to buying the tag. If it is closed, the
        // shortage goes to getBackResult like any other result.
        if (message.result == Say.GoodsShort && Windows.Find<ChangeUserNameWin>() is { } window)
        {
            window.BuyTag();
        }
        else if (IncClass.getBackResult(message.result))
        {
            Windows.Close(WinName.CreateRoleWin, WinName.ChangeUserNameWin);
        }
    }

    private static void sendPushIdBack(recv_update_push message)
    {
        if (IncClass.getBackResult(message.result))
        {
            Common.pushServerClientId = message.push_id;
            SDK_IOS.resetRedPoint();
        }
    }

    private static void crossServerClose(recv_index_server_result message)
    {
        // Here the windows close when the result is not accepted; an accepted one needs no step.
        if (!IncClass.getBackResult(message.result))
        {
            Windows.Close(WinName.ChessWin, WinName.BaseBattleWin);
        }
    }

    private static void doSendData(recv_ref_socket_head message)
    {
        // This one request is left to its window, so nothing is sent while that is closed. Others
        // go out at once with nothing but their head.
        if (message.socket_head == send_get_war_order_base_info.Id)
        {
            Windows.Find<BattlePassWin>()?.sendRefreshBattlePassInfo();
        }
        else
        {
            Net.send((ushort)message.socket_head);
        }
    }

    private static void getNewGuide(recv_send_step message)
    {
        Common.userVo.new_step = message.new_step;
        Common.userVo.new_step_sortid = message.new_step_sort_id;
        // The step is stored in any case, but the guide does not open over a talk that is still
        // going on.
        if (!Windows.IsOpen(WinName.TalkWin))
        {
            IncClass.openNewGuideWin();
        }
    }

    private static void loadRedTipData(recv_get_button_list message)
    {
        foreach (var entry in message.button_list)
        {
            // Known entries are updated and new ones added; entries that the message leaves out
            // keep their number.
            if (Common.redTipList.Find(tip => tip.Id == entry.id) is not { } tip)
            {
                tip = new RedTip { Id = entry.id };
                Common.redTipList.Add(tip);
            }

            tip.MainId = entry.main_id;
            tip.Num = entry.num;
            // Calls for help matter here only when none are left, while attackers and besiegers
            // are passed on with every number, 0 included.
            if (entry is { id: RedPointId.CallsForHelp, num: 0 })
            {
                SysWin.Instance?.removeLeagueHelp();
            }
            else if (entry.id == RedPointId.Attackers)
            {
                SysWin.Instance?.showAttackers(entry.num);
            }
            else if (entry.id == RedPointId.Besiegers)
            {
                SysWin.Instance?.ShowBesiegers(entry.num);
            }
        }

        // Once, after all numbers are in.
        IncClass.refreshRedPoint();
    }

    private static void gotoMapXY(recv_get_goods_x_y message)
    {
        // The order counts: the answer for nothing found must be caught first, or the default
        // would move the map to -1, -1 in area 0. An object named by area, sort and id is
        // preferred to coordinates, which serve when any of the three is missing.
        switch (message)
        {
            case { x: -1, y: -1, map_area_id: 0, sort_id: 0, id: 0 }:
                IncClass.tipTextWin(Say.NothingNearby);
                break;
            case { map_area_id: > 0, sort_id: > 0, id: > 0 }:
                IncClass.gotoMoveToMap(message.map_area_id, message.sort_id, message.id);
                break;
            default:
                IncClass.gotoMoveToMap(message.map_area_id, message.x, message.y);
                break;
        }
    }

    /// <summary>The heartbeat's reply: it sets the clock and proves that the connection is alive.</summary>
    private void getSystemTime(recv_heart_beat message)
    {
        Common.userVo.system_time = message.system_time;
        Common.systemTime = IncClass.LiunxTimeToDateTime(message.system_time);
        // Each heartbeat also starts the refresh of the online time, as long as a check is needed
        // and the age is below the adult limit.
        if (Common.isNeedCheckId && Common.userAge < AccountRules.Adult)
        {
            Run(refreshUserCodeTime());
        }
    }
}
