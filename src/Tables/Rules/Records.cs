using Voidrim.Protocol;

namespace Voidrim.Tables;

public sealed partial class equip_config
{
    /// <summary>The row's numbers as messages carry them.</summary>
    public proto_equip_info ToRecord() => new()
    {
        lv = Lv, atk = Atk, atk_pro = Atk_Pro, hit = Hit, dodge = Dodge, hp = Hp, hp_pro = Hp_Pro, atk_range = AtkRange,
        continue_time = Continue_Time, target_num = TargertNum, less_speed = LessSpeed, less_dodge = LessDodge, skill_num = SkillNum,
        skill_id = SkillId, scope = Scope, army_num = ArmyNum, less = Less, less_hit = LessHit, less_rebound = LessRebound,
        cool_time = CoolTime, initial_cool_time = InitialCoolTime,
    };
}

public sealed partial class magic_up_config
{
    /// <summary>The row's numbers as messages carry them.</summary>
    public proto_magic_base_info ToRecord() => new()
    {
        lv = Lv, atk = Atk, hp = Hp, hit = Hit, dodge = Dodge, speed = Speed, range = Range, army_atk = Army_Atk, army_hp = Army_Hp,
        num = Baptize_Num,
    };
}

/// <summary>What client and server must read alike in a record.</summary>
public static class RecordRules
{
    /// <summary>A fleet changes its sort when it stops or starts, and stays the same fleet.</summary>
    public static bool Is(this proto_map_info thing, long id, short sort) =>
        thing.id == id && (thing.sort_id == sort || (MapItemSort.IsFleet(thing.sort_id) && MapItemSort.IsFleet(sort)));

    /// <summary>When a fleet or a city that is on its way set out, and when it arrives where; null if it stands.</summary>
    public static (int Begin, int End, int X, int Y)? Way(this proto_map_info thing) => thing switch
    {
        { sort_id: MapItemSort.ArmyTeam, team_info: { } team } => (team.begin_time, team.end_time, team.tx, team.ty),
        { sort_id: MapItemSort.City, mission_id: > 0, city_info: { } city } => (city.begin_time, city.end_time, city.tx, city.ty),
        _ => null,
    };

    /// <summary>It is done, and its reward still waits.</summary>
    public static bool IsClaimable(this proto_task_info task) => task is { is_finish: true, is_receive: false };
}
