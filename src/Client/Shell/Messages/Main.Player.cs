/*
 * Fills Common.userVo and the values copied from it, then keeps them current. getUserData takes
 * the whole record and must come first, because the other handlers write into it. refreshUserData
 * walks through single changes: a key known to PlayerValue goes to Change, which stores it and
 * lets Follow act on it, and any other key goes to Hear. Gains found on the way are queued in
 * getGoodsMovieList. Opened functions arrive separately and are kept in Common.funList.
 */
using System.Globalization;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's record: it comes whole at the login, and value by value afterwards.</summary>
public sealed partial class Main
{
    private static void getUserData(recv_user_info message)
    {
        // An empty record must not replace the one held, which is read all over the client.
        if (message.user_info is not { } info)
        {
            Log.Warn("The player's record came empty and is ignored");
            return;
        }

        Common.userVo = info;
        Common.userId = info.user_id;
        Common.userName = info.my_user_name;
        // The view starts in the player's home area.
        Common.mapAreaId = info.my_area_id;
        Common.myFriendVos = info.friend_id_list;
        Common.myBlackVos = info.back_id_list;
        OfferLeagueGift();
        info.fun_list.ForEach(function => TakeFunction(function));
        IncClass.getFunList();
        Common.systemTime = IncClass.LiunxTimeToDateTime(info.system_time);
        IncClass.onRoleUpLv();
        Common.areaName = map_area_config.GetObj(info.my_area_id).Name;
    }

    private static void refreshFunList(recv_ref_fun_list message)
    {
        foreach (var function in message.fun_list)
        {
            // Asked before TakeFunction overwrites the state, or no function would count as newly
            // opened.
            var wasOpen = IncClass.isOpen(function.fun_id);
            if (TakeFunction(function) is { isOpen: true, isShowTip: true } fun && !wasOpen)
            {
                // Holds one id only: if 3 and 8 open in the same message, 8 remains.
                Common.newUnlockFunId = fun.funId;
            }
        }

        IncClass.getFunList();
    }

    /// <summary>
    /// Finds the function or adds it, so an id is never listed twice. Only state 1 counts as open.
    /// </summary>
    private static Fun TakeFunction(proto_fun_info function)
    {
        if (Common.funList.Find(fun => fun.funId == function.fun_id) is not { } fun)
        {
            fun = new Fun { funId = function.fun_id };
            Common.funList.Add(fun);
        }

        fun.isOpen = function.state == 1;
        return fun;
    }

    private static void OfferLeagueGift() => IncClass.announce(() =>
    {
        // Checked inside the announced action, so the task list is read when that runs and not
        // when the offer is made.
        if (Common.userVo.special_task_list.Exists(task => task is { task_id: task_config.JoinLeague, is_finish: true }))
        {
            Open<JoinLeagueGiftWin>();
        }
    });

    private static void refreshWin(bool __isRefresh, bool __isRefreshMapItem)
    {
        if (__isRefresh)
        {
            Windows.Refresh(Shown.Values);
        }

        if (__isRefreshMapItem)
        {
            Map.Instance?.refreshColor();
        }
    }

    private void refreshUserData(recv_ref_user_info message)
    {
        // Collected over all changes, so that the wide refreshes run at most once and after every
        // value is stored. Changes apply in list order: what follows from one sees only those
        // before it.
        var (isShownEverywhere, isStanding) = (false, false);
        foreach (var change in message.ref_list)
        {
            if (PlayerValue.All.TryGetValue(change.key, out var value))
            {
                Change(change, value, message.log_type);
                isShownEverywhere |= value.IsShownEverywhere;
                isStanding |= value.IsStanding;
            }
            else
            {
                Hear(change);
            }
        }

        refreshWin(isShownEverywhere, isStanding);
    }

    private void Change(proto_ref_user_info change, PlayerValue value, int reason)
    {
        // The key is used as the property's name, so each key in PlayerValue.All must name a
        // property of proto_user_info.
        var property = typeof(proto_user_info).GetProperty(change.key)!;
        var (old, now) = (property.GetValue(Common.userVo)!,
            Convert.ChangeType(change.value, property.PropertyType, CultureInfo.InvariantCulture));
        // The casts unbox, so a value with a Gain must be an int property. Going from 500 to 620
        // queues 120; a loss, or a reason listed as quiet, queues nothing.
        if (value.Gain != 0 && (int)now > (int)old && !value.QuietReasons.Contains(reason))
        {
            QueueGain(value.Gain, (int)now - (int)old);
            if (value.Gain == GoodsSort.Money)
            {
                Analytics.Reward(reason);
            }
        }

        if (now is short level && change.key == "vip_lv" && level > (short)old)
        {
            IncClass.announce(() => Open<VipUpgradeWin>().initData((short)old, level));
        }

        // Stored before Follow, because its steps read the record again: AskToDefendCity takes the
        // battle id from there.
        property.SetValue(Common.userVo, now);
        Follow(change.key, old, now);
        Windows.Refresh(value.Shown);
    }

    /// <summary>What a changed value means beyond the windows that show it.</summary>
    private void Follow(string key, object old, object now)
    {
        // Runs even if the value came unchanged, so a step that minds must compare for itself, as
        // MoveHome does. The casts must match the property's exact type, such as long for
        // battle_id.
        switch (key)
        {
            case "my_user_name":
                Common.userName = (string)now;
                break;
            case "exp":
                IncClass.onRoleUpLv();
                break;
            case "fire_power":
                ItemChangePower.Show((int)old, (int)now);
                break;
            case "estimate_time" when (int)now >= 1:
                Open<CivilizationTransferWin>();
                break;
            case "my_area_id":
                MoveHome((int)old, (int)now);
                break;
            case "battle_id":
                CallToBattle((long)now);
                break;
        }
    }

    /// <summary>Changes that are none of the record's values.</summary>
    private void Hear(proto_ref_user_info change)
    {
        switch (change.key)
        {
            case "exp_add":
                // An amount gained, only to be shown; the record's own total comes under the key
                // exp.
                QueueGain(GoodsSort.Exp, int.Parse(change.value, CultureInfo.InvariantCulture));
                break;
            case "system_time":
                Common.systemTime = IncClass.LiunxTimeToDateTime(long.Parse(change.value, CultureInfo.InvariantCulture));
                break;
            case "world_camp_id":
                WorldCampWin.Instance?.MarkOwnCamp(int.Parse(change.value, CultureInfo.InvariantCulture));
                break;
            case "battle_over":
                Windows.Refresh(Shown.Fleets);
                break;
        }
    }

    private void QueueGain(sbyte goodsSortId, int num)
    {
        var goods = IncClass.getGoodsVo(goodsSortId, 0);
        goods._num = num;
        getGoodsMovieList.Add(goods);
    }
}
