/*
 * Takes each message from the server and hands it to the one place that deals with it. requestData
 * first sorts out a lost connection, then lets Net.recv turn head and data into a typed message
 * and chooses by that type. Most cases call a handler elsewhere in this class; a few store a value
 * in shared state directly. Whatever no case matches goes to IncClass.getResult, so a message that
 * needs its own handling must get a case above that one.
 */
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Dispatches the messages that belong to no single window, and shows refusals whose window is closed.</summary>
public sealed partial class Main
{
    public void requestData(ServerData e)
    {
        // A lost connection is reported through the same entry as messages, but it is dealt with
        // here and never reaches Net.recv.
        if (e.HeadData == Net.ConnectionLost)
        {
            // The waiting window appears only if EndsLogin has not taken care of the loss, which
            // it tells by returning true.
            if (!EndsLogin())
            {
                IncClass.showWaitConnectWin();
            }

            return;
        }

        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_show_message message:
                tipAlert(message);
                break;
            case recv_user_info message:
                getUserData(message);
                break;
            case recv_ref_user_info message:
                refreshUserData(message);
                break;
            case recv_get_bag_list message:
                // Replaces the whole bag, whereas recv_ref_user_bag goes to a handler of its own.
                Data.userBagGoodsVos = message.goods_list;
                break;
            case recv_battle_id message:
                goBattle(message.battle_id);
                break;
            case recv_ref_user_bag message:
                refreshUserBagInfo(message);
                break;
            case recv_heart_beat message:
                getSystemTime(message);
                break;
            case recv_map_ui_get_city_list message:
                getMapInfo(message);
                break;
            case recv_ref_hide message:
                deleteMapItem(message);
                break;
            case recv_ref_friend_back message:
                refreshFriends(message);
                break;
            case recv_check_new_convey message:
                checkShowCamps(message);
                break;
            case recv_goods_list_message message:
                getItemMovie(message);
                break;
            case recv_send_step message:
                getNewGuide(message);
                break;
            case recv_world_chat message:
                getChatInfo(message);
                break;
            case recv_battle_open message:
                tipGoBattle(message);
                break;
            case recv_get_button_list message:
                loadRedTipData(message);
                break;
            case recv_reconnection message:
                // Without a Reconnection on the node nobody waits for the answer, and it is
                // dropped.
                Node.Get<Reconnection>()?.Answered(message.result);
                break;
            case recv_ref_map_data_list message:
                refreshMapInfo(message);
                break;
            case recv_update_user_name message:
                changeNameBack(message);
                break;
            case recv_user_code_attest message:
                checkIdBack(message);
                break;
            case recv_update_user_code_info message:
                refreshOnlineTimeBack(message);
                break;
            case recv_ref_fun_list message:
                refreshFunList(message);
                break;
            case recv_pay_moeny message:
                SysWin.createOrder(message);
                break;
            case recv_client_result message:
                payServer(message);
                break;
            case recv_other_pay message:
                ourAndroidPayBack(message);
                break;
            case recv_get_shop_rebate message:
                // The rebate comes in hundredths: 85 becomes 0.85. The float divisor matters, as a
                // whole-number division would give 0.
                Common.discount = message.rebate / 100f;
                break;
            case recv_ref_special_task_list message:
                refreshSpecialTask(message);
                break;
            case recv_update_push message:
                sendPushIdBack(message);
                break;
            case recv_index_server_result message:
                crossServerClose(message);
                break;
            case recv_chat_translate message:
                transBack(message);
                break;
            case recv_ref_city_wanted_num message:
                refreshCityWanted(message);
                break;
            case recv_get_room_id message:
                getRaidTeamRoomId(message);
                break;
            case recv_index_fb_state message:
                raidTeamOpenOver(message);
                break;
            case recv_planet_build_atk_team message:
                mapTowerAtk(message);
                break;
            case recv_ref_proto_short_guild_info message:
                refreshGuildInfo(message);
                break;
            // The empty case is needed: without it the message would fall through to getResult at
            // the end.
            case recv_ref_proto_agreement_info:
                // Nothing shows it.
                break;
            case recv_active_remind_type_list message:
                // Kept in order of begin time, in a new collection, so the message's own list
                // stays as it came.
                Common.activeList = [.. message.type_list.OrderBy(entry => entry.begin_time)];
                break;
            case recv_ref_socket_head message:
                doSendData(message);
                break;
            // Only a result of 0 matches. Any other result fails the pattern and reaches getResult
            // below, as a reply without a prize. The goods join the same queue that QueueGain
            // fills.
            case recv_lottery_prize { result: 0 } message:
                getGoodsMovieList.AddRange(message.goods_list.Select(IncClass.getGoodsVo));
                break;
            // Same treatment as above; the case stands apart because the message is of another
            // type.
            case recv_lottery_prize_game_money { result: 0 } message:
                getGoodsMovieList.AddRange(message.goods_list.Select(IncClass.getGoodsVo));
                break;
            case recv_get_goods_x_y message:
                gotoMapXY(message);
                break;
            // This pattern matches everything, even null, so it has to stay last.
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }
}
