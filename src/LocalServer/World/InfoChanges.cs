/*
 * Keeps the last reported value of each listed field of a player's record and compares the record
 * with it, so that other code can change the record without announcing it. Player.PushChanges
 * sends what Find returns; PushInfo calls MarkSent because the whole record goes out, and
 * PushAgain calls MarkAllUnsent to have the listed fields repeated.
 */
using System.Globalization;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>Finds what has changed in a player's record since the client was last told.</summary>
internal sealed class InfoChanges
{
    /// <summary>The fields that can be pushed singly. The others are sent only with the whole record, at login.</summary>
    private static readonly (string Key, Func<proto_user_info, object> Value)[] Fields =
    [
        ("money", info => info.money),
        ("game_money", info => info.game_money),
        ("metal", info => info.metal),
        ("particle", info => info.particle),
        ("metal_max", info => info.metal_max),
        ("particle_max", info => info.particle_max),
        ("guild_honor", info => info.guild_honor),
        ("arena_money", info => info.arena_money),
        ("raid_money", info => info.raid_money),
        ("exp", info => info.exp),
        ("exp_max", info => info.exp_max),
        ("vip_lv", info => info.vip_lv),
        ("now_vip_exp", info => info.now_vip_exp),
        ("next_vip_exp", info => info.next_vip_exp),
        ("fire_power", info => info.fire_power),
        ("is_frist_pay", info => info.is_frist_pay),
        ("pay_all_money", info => info.pay_all_money),
        ("wanted_num", info => info.wanted_num),
        ("exile_last_time", info => info.exile_last_time),
        ("map_area_id", info => info.map_area_id),
        ("planet_line_id", info => info.planet_line_id),
        ("my_user_name", info => info.my_user_name),
        ("user_nickname", info => info.user_nickname),
        ("user_pic", info => info.user_pic),
        ("server_language", info => info.server_language),
        ("my_x", info => info.my_x),
        ("my_y", info => info.my_y),
        ("my_area_id", info => info.my_area_id),
        ("now_build_line", info => info.now_build_line),
        ("free_build_time", info => info.free_build_time),
        ("free_repair_time", info => info.free_repair_time),
        ("power_gift", info => info.power_gift),
        ("last_user_code_time", info => info.last_user_code_time),
        ("estimate_time", info => info.estimate_time),
        ("battle_id", info => info.battle_id),
        ("card_time", info => info.card_time),
        ("card_ref_time", info => info.card_ref_time),
        ("score", info => info.score),
        ("prize_speed", info => info.prize_speed),
        ("card_game_money", info => info.card_game_money),
        ("card_game_now_num", info => info.card_game_now_num),
        ("card_game_max_num", info => info.card_game_max_num),
        ("card_game_ref_time", info => info.card_game_ref_time),
        ("trade_good", info => info.trade_good),
        ("free_good", info => info.free_good),
        ("holy_good", info => info.holy_good),
    ];

    /// <summary>
    /// Parallel to Fields: index i holds the boxed value last reported for Fields[i], or null if it
    /// has yet to be told, as in a new object.
    /// </summary>
    private readonly object?[] told = new object?[Fields.Length];

    /// <summary>
    /// Sends nothing itself, so Player.TellLater can use it to keep a change out of the next push.
    /// </summary>
    public void MarkSent(proto_user_info info)
    {
        for (var i = 0; i < Fields.Length; i++)
        {
            told[i] = Fields[i].Value(info);
        }
    }

    public void MarkAllUnsent() => Array.Clear(told);

    /// <summary>
    /// Finding also marks as told, so the caller must send the result: a second call finds nothing
    /// new. A value that goes from 100 to 80 and back between two calls is not reported.
    /// </summary>
    public List<proto_ref_user_info> Find(proto_user_info info)
    {
        var changed = new List<proto_ref_user_info>();
        for (var i = 0; i < Fields.Length; i++)
        {
            var value = Fields[i].Value(info);
            // The values are boxed: == would compare references and report unchanged numbers too.
            // The present value must not be null; the old one may be.
            if (!value.Equals(told[i]))
            {
                told[i] = value;
                changed.Add(new() { key = Fields[i].Key, value = Convert.ToString(value, CultureInfo.InvariantCulture)! });
            }
        }

        return changed;
    }
}
