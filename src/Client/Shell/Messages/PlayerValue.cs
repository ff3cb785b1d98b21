using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a change in the player's record brings with it.</summary>
/// <param name="window">The one window that shows the value.</param>
/// <param name="isShownEverywhere">So many windows show it that all are redrawn, once, when the whole message is in.</param>
internal sealed class PlayerValue(string window = "", bool isShownEverywhere = false)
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
        ["guild_honor"] = new(WinName.LeagueWin) { Gain = GoodsSort.LeagueHonor, QuietReasons = [GetItemWayType.Battle] },
        ["arena_money"] = new(WinName.ArenaWin) { Gain = GoodsSort.ArenaMoney },
        ["raid_money"] = new(WinName.RaidTeamWin) { Gain = GoodsSort.RaidMoney },
        ["exp"] = new(isShownEverywhere: true),
        ["exp_max"] = new(isShownEverywhere: true),
        ["vip_lv"] = new(isShownEverywhere: true),
        ["now_vip_exp"] = new(isShownEverywhere: true),
        ["next_vip_exp"] = new(isShownEverywhere: true),
        ["fire_power"] = new(WinName.DefensSettingWin, isShownEverywhere: true),
        ["metal_max"] = new(isShownEverywhere: true),
        ["particle_max"] = new(isShownEverywhere: true),
        ["is_frist_pay"] = new(isShownEverywhere: true),
        ["wanted_num"] = new(isShownEverywhere: true),
        ["exile_last_time"] = new(isShownEverywhere: true),
        ["map_area_id"] = new(isShownEverywhere: true),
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
        ["card_time"] = new(WinName.BoxWin),
        ["card_ref_time"] = new(WinName.BoxWin),
        ["score"] = new(WinName.BoxWin),
        ["prize_speed"] = new(WinName.BoxWin),
        ["card_game_money"] = new(WinName.AutoShopWin),
        ["card_game_now_num"] = new(WinName.AutoShopWin),
        ["card_game_max_num"] = new(WinName.AutoShopWin),
        ["card_game_ref_time"] = new(WinName.AutoShopWin),
        ["trade_good"] = new() { IsStanding = true },
        ["free_good"] = new() { IsStanding = true },
        ["holy_good"] = new() { IsStanding = true },
    };

    public string Window => window;

    public bool IsShownEverywhere => isShownEverywhere;

    /// <summary>The goods sort that is shown as a gain when the value grows.</summary>
    public sbyte Gain { get; init; }

    /// <summary>The server's change reasons for which no gain is shown.</summary>
    public int[] QuietReasons { get; init; } = [];

    /// <summary>The value is the player's standing with a camp.</summary>
    public bool IsStanding { get; init; }
}
