using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a change in the player's record brings with it.</summary>
/// <param name="shown">Windows that show this are redrawn at once.</param>
/// <param name="isShownEverywhere">So many windows show it that all are redrawn, once, when the whole message is in.</param>
internal sealed class PlayerValue(Shown shown = 0, bool isShownEverywhere = false)
{
    /// <summary>The values that the server may change one by one.</summary>
    public static readonly Dictionary<string, PlayerValue> All = new()
    {
        ["money"] = new(isShownEverywhere: true) { Gain = GoodsSort.Money, QuietReasons = [GetItemWayType.Card, GetItemWayType.AutoShop] },
        ["game_money"] = new(isShownEverywhere: true)
        {
            Gain = GoodsSort.GameMoney, QuietReasons = [GetItemWayType.BuildRes, GetItemWayType.Decompose],
        },
        ["metal"] = new(isShownEverywhere: true)
        {
            Gain = GoodsSort.Metal, QuietReasons = [GetItemWayType.Battle, GetItemWayType.BuildRes, GetItemWayType.Decompose],
        },
        ["particle"] = new(isShownEverywhere: true)
        {
            Gain = GoodsSort.Particle, QuietReasons = [GetItemWayType.Battle, GetItemWayType.BuildRes],
        },
        ["guild_honor"] = new(Shown.Marks) { Gain = GoodsSort.LeagueHonor, QuietReasons = [GetItemWayType.Battle] },
        ["arena_money"] = new(Shown.Marks) { Gain = GoodsSort.ArenaMoney },
        ["raid_money"] = new(Shown.Marks) { Gain = GoodsSort.RaidMoney },
        ["exp"] = new(isShownEverywhere: true),
        ["exp_max"] = new(isShownEverywhere: true),
        ["vip_lv"] = new(isShownEverywhere: true),
        ["now_vip_exp"] = new(isShownEverywhere: true),
        ["next_vip_exp"] = new(isShownEverywhere: true),
        ["fire_power"] = new(Shown.Power, isShownEverywhere: true),
        ["metal_max"] = new(isShownEverywhere: true),
        ["particle_max"] = new(isShownEverywhere: true),
        ["is_frist_pay"] = new(isShownEverywhere: true),
        ["wanted_num"] = new(isShownEverywhere: true),
        ["exile_last_time"] = new(isShownEverywhere: true),
        ["map_area_id"] = new(Shown.Planet, isShownEverywhere: true),
        ["planet_line_id"] = new(isShownEverywhere: true),
        ["my_user_name"] = new(isShownEverywhere: true),
        ["user_nickname"] = new(isShownEverywhere: true),
        ["user_pic"] = new(isShownEverywhere: true),
        ["my_area_id"] = new(isShownEverywhere: true),
        ["server_language"] = new(),
        ["my_x"] = new(),
        ["my_y"] = new(),
        ["now_build_line"] = new(),
        ["free_build_time"] = new(),
        ["free_repair_time"] = new(),
        ["pay_all_money"] = new(),
        ["power_gift"] = new(),
        ["last_user_code_time"] = new(),
        ["estimate_time"] = new(),
        ["user_id"] = new(),
        ["battle_id"] = new(),
        ["card_time"] = new(Shown.Draws),
        ["card_ref_time"] = new(Shown.Draws),
        ["score"] = new(Shown.Draws),
        ["prize_speed"] = new(Shown.Draws),
        ["card_game_money"] = new(Shown.Draws),
        ["card_game_now_num"] = new(Shown.Draws),
        ["card_game_max_num"] = new(Shown.Draws),
        ["card_game_ref_time"] = new(Shown.Draws),
        ["trade_good"] = new() { IsStanding = true },
        ["free_good"] = new() { IsStanding = true },
        ["holy_good"] = new() { IsStanding = true },
    };

    public Shown Shown => shown;

    public bool IsShownEverywhere => isShownEverywhere;

    /// <summary>The goods sort that is shown as a gain when the value grows.</summary>
    public sbyte Gain { get; init; }

    /// <summary>The server's change reasons for which no gain is shown.</summary>
    public int[] QuietReasons { get; init; } = [];

    /// <summary>The value is the player's standing with a camp.</summary>
    public bool IsStanding { get; init; }
}
