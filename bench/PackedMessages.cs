/*
 * Mirrors game messages as plain classes so that MemoryPack can write and read them. The attribute
 * lets its source generator add a formatter to each class, which is why they are partial. The
 * recv_ classes are whole messages; the proto_ classes are the records in them, held directly or
 * through other records. MemoryPack writes the public fields in the order of their declaration and
 * without names, so order and types make up the format, while a new name leaves the bytes as they
 * were. Lists begin empty, and fields with a question mark may be null.
 */
using MemoryPack;

namespace Voidrim.Bench.Packed;

// The 20 largest messages with the records in them, once more in the form that MemoryPack takes: the codec is measured against it.

[MemoryPackable]
public sealed partial class recv_get_planet_area_list
{
    /// <summary>
    /// The order runs from left to right and then down, so moving a field changes the bytes. An
    /// empty list is written as a four-byte count of 0, a null one as -1, so the two stay distinct.
    /// </summary>
    public List<proto_area_info> area_list = []; public List<proto_mission_info> mission_list = [];
    public List<proto_active_map_info> active_map_goods_list = []; public short post; public int planet_id; public int league_money;
}

[MemoryPackable]
public sealed partial class proto_area_info
{
    /// <summary>
    /// A null planet_info takes one byte, the mark of a null object, while star_list takes four
    /// even when it is empty. Both hold the same record, so a field added to proto_planet_info
    /// makes both grow.
    /// </summary>
    public int area_id; public sbyte world_camp_id; public sbyte state; public proto_planet_info? planet_info;
    public List<proto_planet_info> star_list = [];
}

[MemoryPackable]
public sealed partial class proto_active_map_info
{
    /// <summary>
    /// Numbers of fixed size only, so the length does not depend on the values: one byte for the
    /// member count, then 8 + 2 + 4 × 4, which makes 27.
    /// </summary>
    public long id; public short sort_id; public int res_id; public int map_area_id; public int x; public int y;
}

[MemoryPackable]
public sealed partial class proto_short_user_name
{
    /// <summary>
    /// A string that is not set stays null through writing and reading and takes four bytes for its
    /// mark.
    /// </summary>
    public bool is_no_key; public string? user_name; public string? user_nickname; public string? server_language;
}

[MemoryPackable]
public sealed partial class proto_short_guild_info
{
    /// <summary>
    /// Has guild_id and guild_icon_id, which proto_short_guild_name lacks. The layouts differ, so
    /// the bytes of one cannot be read as the other.
    /// </summary>
    public bool is_no_key; public long guild_id; public string? guild_name; public string? guild_nickname; public short guild_icon_id;
    public string? server_language;
}

[MemoryPackable]
public sealed partial class proto_short_guild_name
{
    public bool is_no_key; public string? guild_name; public string? guild_nickname; public string? server_language;
}

[MemoryPackable]
public sealed partial class proto_parameter_info
{
    public bool is_no_key; public string? name; public string? nickname_info; public string? server_language;
    /// <summary>
    /// The list holds records of this same type, so parameters can nest, and an empty list ends a
    /// branch. It has to remain a tree: the attribute does not ask for circular references, so a
    /// record that contained itself could not be written.
    /// </summary>
    public List<proto_parameter_info> name_list = [];
}

[MemoryPackable]
public sealed partial class proto_guild_member_info
{
    /// <summary>
    /// Even with nothing set a member takes 54 bytes: 44 for the numbers and flags, 4 each for
    /// user_pic and goods_list, 1 for the null name and 1 for the member count. Fifty of them make
    /// at least 2,700.
    /// </summary>
    public long user_id; public proto_short_user_name? short_user_name; public string? user_pic; public short post; public int guild_honor;
    public int week_honor; public int login_time; public bool is_online; public int battle_num; public int map_area_id;
    public int planet_line_id; public int recall_time; public int set_planet_cool_time; public List<proto_goods_info> goods_list = [];
    public bool is_receive;
}

[MemoryPackable]
public sealed partial class proto_user_guild_info
{
    public long id; public proto_short_guild_name? short_guild_name; public proto_short_user_name? short_user_name; public string? user_pic;
    public int power; public int lv; public int gift_lv; public string? info; public string? info_des; public short icon_id;
    public sbyte condition; public short planet_num; public short planet_limit_num; public short star_num; public int now_league_money;
    /// <summary>
    /// The whole member list travels inside each guild, so a message with a list of guilds grows
    /// with both: 10 guilds of 50 members hold 500 member records.
    /// </summary>
    public int max_league_money; public int need_active; public int now_active; public List<proto_guild_member_info> member_list = [];
    public List<proto_guild_log_info> log_list = []; public short now_num; public short max_num; public short max_deputy_head_num;
    public sbyte now_post; public int rank; public int next_max_league_money; public short next_max_num; public short next_deputy_head_num;
    public int donate_num; public int donate_num_max; public int donate_time; public int donate_game_money;
    /// <summary>
    /// donate_goods_list and goods_list_guild have the same type, and nothing in the bytes names
    /// them. Only their places in the order keep them apart.
    /// </summary>
    public List<proto_goods_info> donate_goods_list = []; public bool is_doing; public List<proto_goods_info> goods_list_guild = [];
    public int guild_battle_fort_end_time;
}

[MemoryPackable]
public sealed partial class proto_guild_log_info
{
    /// <summary>
    /// An entry may be null and is still written, so the parameters after it keep their index.
    /// </summary>
    public int time; public int key_id; public List<string?> parameter_list = [];
}

[MemoryPackable]
public sealed partial class proto_rank_info
{
    public int rank; public int value; public proto_short_user_name? short_user_name; public proto_short_guild_name? short_guild_name;
    /// <summary>
    /// Full proto_hero_info records, with the rigs and goods below them, so an entry can be far
    /// larger than its own numbers.
    /// </summary>
    public int power; public long user_id; public int wanted_num; public List<proto_hero_info> hero_list = [];
}

[MemoryPackable]
public sealed partial class proto_chapter_user_info
{
    public long user_id; public proto_short_user_name? short_user_name; public string? user_pic; public int user_lv; public sbyte sort;
    /// <summary>
    /// Despite its name this list holds proto_rig_info, while hero_list in proto_rank_info holds
    /// proto_hero_info. Go by the type when filling it.
    /// </summary>
    public int value; public long battle_id; public List<proto_rig_info> hero_list = [];
}

[MemoryPackable]
public sealed partial class proto_goods_info
{
    /// <summary>
    /// MemoryPack writes numbers at full width, also when they are zero. A record with nothing set
    /// therefore takes 96 bytes, and a list of 100 such records 9,604 with its count.
    /// </summary>
    public long user_bag_id; public short goods_id; public sbyte goods_sort_id; public int num; public int sell_price;
    public sbyte equip_type_id; public sbyte rank; public short skill_id; public int lv; public sbyte sort_id; public bool is_use;
    /// <summary>
    /// Goods may hold further goods, to any depth that the data has; the empty list ends it.
    /// </summary>
    public List<proto_goods_info> goods_list = []; public int exp; public int loss_time; public int log_type; public int del_time;
    /// <summary>
    /// The types form a ring here: goods lead to a hero or a rig, a hero to its rig, and a rig back
    /// to goods and a hero. Null fields and empty lists have to break it, or writing would find no
    /// end.
    /// </summary>
    public int order; public proto_hero_info? hero_info; public proto_rig_info? rig_info; public proto_equip_info? now_equip_info;
    public sbyte rig_rank; public short position; public proto_up_mat_info? up_mat_info; public int up_game_money; public int last_time;
    public int need_game_money; public int ref_time; public short need_lv; public List<proto_planet_price> planet_price_list = [];
    public int id; public int rank_min; public int rank_max; public proto_mat_eff_info? mat_eff_info;
}

[MemoryPackable]
public sealed partial class proto_drop_goods_info
{
    /// <summary>
    /// A short form of goods: 1 + 2 + 1 + 4 makes 8 bytes, against 96 for a proto_goods_info with
    /// nothing set.
    /// </summary>
    public short goods_id; public sbyte goods_sort_id; public int num;
}

[MemoryPackable]
public sealed partial class proto_up_mat_info
{
    public int goods_id; public int need_num;
}

[MemoryPackable]
public sealed partial class proto_mat_eff_info
{
    /// <summary>
    /// Floats are written as their four bytes, without rounding, so they come back exactly as they
    /// were.
    /// </summary>
    public float atk; public float hit; public float dodge; public float atk_range; public float cool_time; public float speed;
    public float less;
}

[MemoryPackable]
public sealed partial class proto_planet_price
{
    /// <summary>
    /// reward_list holds goods, and goods hold a planet_price_list of these records, so the two
    /// types contain each other until a list is empty.
    /// </summary>
    public int planet_id; public int game_money; public bool is_buy; public List<proto_goods_info> reward_list = [];
}

[MemoryPackable]
public sealed partial class proto_equip_info
{
    public int lv; public float atk; public float atk_pro; public float hit; public float dodge; public int hp; public float hp_pro;
    public int atk_range; public int continue_time; public int target_num; public float less_speed; public float less_dodge;
    public int skill_num; public int skill_id; public int scope; public int army_num; public float less; public float less_hit;
    /// <summary>
    /// A chain of the same type, ended by null. The last record takes 86 bytes and each one before
    /// it 85, so a record with one follower takes 171.
    /// </summary>
    public float less_rebound; public int cool_time; public int initial_cool_time; public proto_equip_info? next_equip_info;
}

[MemoryPackable]
public sealed partial class proto_magic_info
{
    public int magic_id; public int master_exp; public int rank; public proto_rig_num_info? rig_info;
    /// <summary>
    /// A list of plain numbers is copied as one block after its count: three ids take 4 + 3 × 4,
    /// which is 16 bytes. The three magic infos take 41 bytes each when set and one byte each when
    /// null.
    /// </summary>
    public List<int> rig_type_id_list = []; public proto_magic_base_info? now_magic_info; public proto_magic_base_info? next_magic_info;
    public proto_magic_base_info? max_magic_info; public List<proto_baptize_info> baptize_list = [];
    public List<proto_baptize_info> new_baptize_list = []; public List<proto_goods_info> up_goods_list = [];
    /// <summary>
    /// Not the record of the two lists above: magic_baptize_list has only a level and a posi,
    /// without the type, skill or values of proto_baptize_info.
    /// </summary>
    public proto_goods_info? baptize_goods_info; public List<proto_magic_baptize_info> magic_baptize_list = [];
}

[MemoryPackable]
public sealed partial class proto_magic_base_info
{
    public int lv; public float atk; public int hp; public float hit; public float dodge; public float speed; public int range;
    public float army_atk; public int army_hp; public int num;
}

[MemoryPackable]
public sealed partial class proto_magic_baptize_info
{
    /// <summary>
    /// A posi is an int here, a short in proto_baptize_info and an sbyte in proto_hero_info.
    /// Copying from here to those needs a cast, which can cut off a large value.
    /// </summary>
    public int lv; public int posi;
}

[MemoryPackable]
public sealed partial class proto_baptize_info
{
    /// <summary>
    /// With its mixed widths this still takes only 15 bytes, since MemoryPack puts no padding
    /// between fields; a list of four takes 4 + 4 × 15, which is 64.
    /// </summary>
    public sbyte type; public short skill_id; public float num; public float max_num; public short posi; public bool islock;
}

[MemoryPackable]
public sealed partial class proto_pay_info
{
    public proto_goods_info? goods_info; public bool isbuy; public short position; public int need_rmb; public int pay_game_id;
    public int tool_id; public int get_money; public int ext_money; public bool is_first; public short day_num; public sbyte state;
    public sbyte gift_type; public int loss_day_num; public bool is_receive;
}

[MemoryPackable]
public sealed partial class proto_task_info
{
    public int tool_id; public int now_num; public int need_num; public bool is_finish; public bool is_accept; public int task_id;
    public short task_sort_id; public sbyte task_type_id; public sbyte rank; public List<proto_goods_info> goods_list = [];
    public List<proto_goods_info> loss_goods_list = []; public bool is_receive; public int active_num; public int last_time;
    public int max_finish_num; public int now_finish_num; public int last_ref_finish_time;
    /// <summary>
    /// The object takes 13 bytes when it is set and one when it is null.
    /// </summary>
    public List<proto_area_x_y_info> target_list = []; public proto_task_world_camp_info? reward_world_camp_info;
}

[MemoryPackable]
public sealed partial class proto_task_world_camp_info
{
    public int camp_hp; public int camp_exp; public int camp_army_time;
}

[MemoryPackable]
public sealed partial class proto_hero_info
{
    public int hero_id; public string? hero_pic; public int hero_lv; public long user_hero_id; public short hero_rank;
    /// <summary>
    /// The id is written whether or not user_rig_info comes with it, so a null record does not by
    /// itself mean that the id is zero.
    /// </summary>
    public string? hero_name; public sbyte state; public sbyte team_state; public long user_rig_id; public proto_rig_info? user_rig_info;
    public sbyte growing_value; public sbyte rig_type_id; public int hero_captain; public int hero_control; public int hero_perceive;
    public int hero_captain_add; public int hero_control_add; public int hero_perceive_add; public float perceive_eff;
    public float captain_eff; public float control_eff; public int max_exp; public int now_exp; public int game_money; public int last_time;
    public sbyte posi; public int good_num; public int need_good_num; public short rig_type_num; public bool is_have;
    /// <summary>
    /// Both lists share one record type and stand side by side, so only their order tells the bytes
    /// of one from those of the other.
    /// </summary>
    public List<proto_baptize_info> baptize_list = []; public List<proto_baptize_info> passive_skill_list = [];
    public int need_league_money;
}

[MemoryPackable]
public sealed partial class proto_rig_info
{
    /// <summary>
    /// Holds a rig with what hangs on it: its values, lists of skills and goods, and optionally a
    /// hero and a magic info. Apart from the lists, these parts are nullable, so a record can be
    /// sent with its numbers alone.
    /// </summary>
    public int have_num; public int rig_id; public short rig_sort_id; public sbyte rig_type_id; public int make_game_money;
    public int make_metal; public int make_particle; public short build_lv; public proto_rig_base_info? base_info;
    public proto_army_base_info? army_base_info; public int power; public int equip_sum_lv;
    public List<proto_baptize_info> passive_skill_list = []; public List<proto_rig_special_info> special_list = [];
    public List<proto_drop_goods_info> mat_list = []; public List<proto_goods_info> dec_goods_list = []; public sbyte rig_rank;
    public int now_hp; public bool is_kill; public long user_rig_id; public proto_rig_repair_info? repair_info;
    /// <summary>
    /// Points back to the type that holds a rig in user_rig_info. If that hero's user_rig_info were
    /// this same rig, the two would lead into each other without end, so one side must be null or a
    /// separate object that stops there.
    /// </summary>
    public int need_league_money; public proto_rig_base_info? next_base_info; public int up_game_money; public proto_hero_info? hero_info;
    public proto_magic_info? magic_info; public bool is_magic; public bool is_battle; public proto_rig_planet_info? rig_planet_info;
}

[MemoryPackable]
public sealed partial class proto_rig_base_info
{
    /// <summary>
    /// range and speed are ints here, but army_range in proto_army_base_info and speed in
    /// proto_magic_base_info are floats. A value taken over from those would lose its fraction.
    /// </summary>
    public int army_num; public float fire; public float hit; public int range; public int max_hp; public int speed; public float map_speed;
    public float dodge; public float pick_speed; public int pick_num; public int power; public List<proto_goods_info> equip_list = [];
}

[MemoryPackable]
public sealed partial class proto_army_base_info
{
    public int army_hp; public float army_atk; public float army_hit; public float army_dodge; public float army_range;
    public int army_equip_id;
}

[MemoryPackable]
public sealed partial class proto_rig_num_info
{
    /// <summary>
    /// Ten bytes: a number, an id and a rank without the rig itself, for places where a full
    /// proto_rig_info is not needed.
    /// </summary>
    public int num; public int rig_id; public sbyte rig_rank;
}

[MemoryPackable]
public sealed partial class proto_rig_planet_info
{
    public long team_id; public long team_tid; public sbyte team_direction; public sbyte team_state;
}

[MemoryPackable]
public sealed partial class proto_rig_repair_info
{
    public int rig_need_time; public int trim_num; public int need_num; public int rig_time; public bool is_repair; public int need_metal;
}

[MemoryPackable]
public sealed partial class proto_rig_special_info
{
    public int language_id; public float special_num; public float special_num_next;
}

[MemoryPackable]
public sealed partial class proto_area_x_y_info
{
    public int map_area_id; public int x; public int y; public int id; public long user_id; public proto_short_user_name? short_user_name;
    public proto_short_guild_info? short_guild_info;
}

[MemoryPackable]
public sealed partial class proto_mission_info
{
    /// <summary>
    /// target_name is a proto_parameter_info, not a string, so it can bring a nested name_list with
    /// it.
    /// </summary>
    public proto_parameter_info? target_name; public long id; public int team_num; public short sort_id; public long user_id;
    public long user_guild_id; public int mission_type; public proto_short_user_name? atk_short_user_name; public long battle_id;
    public int x; public int y; public int map_area_id; public int need_time; public int start_time; public sbyte state;
    public int now_pick_num; public int max_pick_num; public float pick_speed_num; public int tx; public int ty; public int tmap_area_id;
    public List<proto_hero_info> hero_list = []; public bool is_index;
}

[MemoryPackable]
public sealed partial class proto_planet_info
{
    /// <summary>
    /// With nothing set a planet takes 133 bytes, of which 24 are the counts of its six empty
    /// lists. A thousand planets thus come to at least 133,000.
    /// </summary>
    public int id; public int x; public int y; public List<proto_area_x_y_info> area_x_y_list = []; public int time; public int need_par;
    public int need_game_money; public short trading_pro; public short next_trading_pro; public int cool_time; public bool is_no_pass;
    public List<proto_goods_info> goods_list_yesterday = []; public List<proto_goods_info> goods_list_wage = [];
    public List<proto_goods_info> goods_list_day = []; public proto_short_guild_info? short_guild_info;
    public proto_short_user_name? short_user_name; public long user_id; public string? user_pic; public int league_money; public float fire;
    public int range; public int max_hp; public int team_power; public int team_num; public int star_lv; public int shop_task_num;
    /// <summary>
    /// Small elements make a small list: three sbytes take 4 + 3 bytes, while three longs in
    /// guild_id_list take 4 + 24.
    /// </summary>
    public int now_exp; public int max_exp; public long battle_id; public long mission_id; public List<sbyte> limit_red_list = [];
    public int last_red_pass_time; public List<long> guild_id_list = []; public proto_planet_buy_league_money_info? buy_league_money_info;
}

[MemoryPackable]
public sealed partial class proto_planet_buy_league_money_info
{
    public int need_money; public int have_league_money; public int now_num; public int max_num;
}

[MemoryPackable]
public sealed partial class proto_build_posi_info
{
    /// <summary>
    /// Has a fixed length of 30 bytes, so posi_list in proto_user_build_convey_info grows by that
    /// much with each entry.
    /// </summary>
    public int id; public int x; public int y; public int now_hp; public bool is_help_push; public int last_time; public long mission_id;
}

[MemoryPackable]
public sealed partial class proto_user_build_convey_info
{
    public int build_id; public List<proto_build_posi_info> posi_list = []; public List<int> equip_id_list = [];
}

[MemoryPackable]
public sealed partial class proto_explore_area_info
{
    /// <summary>
    /// Goods are reached from here by several ways: through unlock_goods_list, goods_list and the
    /// tasks, whose records have goods lists of their own.
    /// </summary>
    public int area_id; public bool is_unlock; public List<proto_task_info> unlock_task_list = [];
    public List<proto_goods_info> unlock_goods_list = []; public bool is_receive; public List<proto_goods_info> goods_list = [];
    public List<proto_explore_planet_info> explore_info_list = [];
}

[MemoryPackable]
public sealed partial class proto_explore_planet_info
{
    public int now_num; public int max_num; public bool is_receive; public int planet_id; public int power; public int power_max;
    public int time; public bool is_have; public int mission_type; public int last_time;
}

[MemoryPackable]
public sealed partial class recv_get_guild_list
{
    public List<proto_user_guild_info> guild_list = []; public int need_game_money; public List<short> icon_list = []; public int last_time;
}

[MemoryPackable]
public sealed partial class recv_ref_guild_list
{
    /// <summary>
    /// The layout is that of recv_get_agreement_guild_list. The bytes do not say which message they
    /// are, so the reader has to know the type beforehand.
    /// </summary>
    public List<proto_user_guild_info> guild_list = [];
}

[MemoryPackable]
public sealed partial class recv_get_agreement_guild_list
{
    public List<proto_user_guild_info> guild_list = [];
}

[MemoryPackable]
public sealed partial class recv_get_guild_gift_info
{
    /// <summary>
    /// A single goods record that may be null, apart from goods_list below, which begins empty.
    /// Setting one does not fill the other.
    /// </summary>
    public proto_goods_info? goods_info; public int gift_lv; public int gift_exp; public int gift_max_exp; public int gift_score;
    public int gift_max_score; public bool is_receive; public List<proto_goods_info> goods_list = [];
}

[MemoryPackable]
public sealed partial class recv_hero_root_list
{
    public List<proto_hero_info> hero_list = []; public List<proto_goods_info> goods_list = []; public int ref_time; public int max_num;
    public int now_num; public int need_money; public int hero_famous_id; public int rank_now_num; public int rank_max_num;
}

[MemoryPackable]
public sealed partial class recv_get_cargo_info
{
    public List<proto_planet_info> plane_tlist = []; public List<proto_goods_info> cargo_list = []; public int max_cargo_rig_num;
    public int now_cargo_rig_num; public int add_cargo_need_money; public int x; public int y;
}

[MemoryPackable]
public sealed partial class recv_get_guild_planet_list
{
    /// <summary>
    /// planet_id stands right after the list, where recv_ref_guild_planet_list has league_money.
    /// Both are ints, so bytes read as the wrong type would mix them up without a complaint at this
    /// place.
    /// </summary>
    public List<proto_planet_info> planet_list = []; public int planet_id; public int league_money;
}

[MemoryPackable]
public sealed partial class recv_get_planet_equip_list
{
    public List<proto_goods_info> equip_list = []; public int last_time; public int now_num; public int max_num; public int need_game_money;
    public int reco_position; public List<proto_goods_info> goods_list = [];
}

[MemoryPackable]
public sealed partial class recv_ref_guild_planet_list
{
    /// <summary>
    /// The same fields in the same order as in recv_ref_guild_stargate_list, so equal contents give
    /// equal bytes.
    /// </summary>
    public List<proto_planet_info> planet_list = []; public int league_money; public long guild_id;
}

[MemoryPackable]
public sealed partial class recv_get_plunder_report
{
    public List<proto_user_report_info> user_list = [];
}

[MemoryPackable]
public sealed partial class proto_user_report_info
{
    public bool is_win; public bool is_draw; public int rig_num; public int kill_rig_num; public int loss_rig_num; public long user_camps;
    public proto_short_user_name? short_user_name; public string? user_pic; public long user_id;
    /// <summary>
    /// harm_list, hit_list and loss_list hold the short proto_report_rig_info, but rig_list holds
    /// the full proto_rig_info, which can bring heroes, magic and goods with it.
    /// </summary>
    public proto_short_guild_info? short_guild_info; public List<proto_report_rig_info> harm_list = [];
    public List<proto_rig_info> rig_list = []; public List<proto_report_rig_info> hit_list = [];
    public List<proto_report_rig_info> loss_list = []; public List<proto_goods_info> goods_list = [];
    public List<proto_report_hero_info> hero_list = []; public List<proto_goods_info> plunder_list = [];
}

[MemoryPackable]
public sealed partial class proto_report_rig_info
{
    /// <summary>
    /// Fixed at 33 bytes. rig_rank is an int here, though it is an sbyte in proto_rig_info.
    /// </summary>
    public int hit_num; public int power; public int rig_rank; public int rig_id; public int fire; public int atk_harm; public int def_harm;
    public float atk_rate;
}

[MemoryPackable]
public sealed partial class proto_report_hero_info
{
    /// <summary>
    /// The old value comes first for the level but second for the experience: old_lv, new_lv,
    /// new_exp, old_exp. Filling these by position instead of by name would swap the last two.
    /// </summary>
    public string? hero_pic; public int rank; public int old_lv; public int new_lv; public int new_exp; public int old_exp; public int exp;
}

[MemoryPackable]
public sealed partial class recv_task_list
{
    /// <summary>
    /// Two lists of different records: the tasks, and the entries of proto_task_active_info, each
    /// with its own goods.
    /// </summary>
    public List<proto_task_info> task_list = []; public List<proto_task_active_info> task_active_list = [];
}

[MemoryPackable]
public sealed partial class proto_task_active_info
{
    public int need_active; public bool is_get; public List<proto_goods_info> goods_list = [];
}

[MemoryPackable]
public sealed partial class recv_get_chapter_info
{
    public int chapter_id; public int now_chapter_id; public List<proto_chapter_info> level_list = [];
    public List<proto_goods_info> goods_list = []; public bool is_receive; public int limit_build_lv; public int build_lv;
    public long battle_id; public int battle_tool;
}

[MemoryPackable]
public sealed partial class proto_chapter_info
{
    /// <summary>
    /// This hero_list holds proto_rig_num_info, ten bytes an entry, while the users in
    /// record_user_list carry a hero_list of full rigs.
    /// </summary>
    public int id; public int limit_lv; public List<proto_rig_num_info> hero_list = []; public sbyte position; public sbyte star_num;
    public List<proto_goods_info> goods_list = []; public bool is_open; public List<proto_chapter_user_info> record_user_list = [];
}

[MemoryPackable]
public sealed partial class recv_get_activity_list
{
    public List<proto_activity_info> active_list = []; public sbyte receive_state; public List<proto_rank_info> rank_list = [];
    public int my_rank; public int my_value;
}

[MemoryPackable]
public sealed partial class proto_activity_info
{
    public string? info; public List<proto_parameter_info> parameter_list = []; public int id; public sbyte state;
    public int now_activity_num; public int need_activity_num; public string? rig_big_pic; public List<proto_goods_info> goods_list = [];
    /// <summary>
    /// pay_info may be null, and its goods_info may be null as well, so both have to be checked
    /// before the goods in it are used.
    /// </summary>
    public List<proto_goods_info> need_list = []; public proto_pay_info? pay_info; public int price; public int old_price;
    public int price_goods_sort; public int last_num; public int max_num; public int now_num;
}

[MemoryPackable]
public sealed partial class recv_map_ui_probe_map_info
{
    /// <summary>
    /// user_list has another record type in each message that uses the name: teams here,
    /// proto_expedition_info in recv_get_expedition_info and proto_user_report_info in
    /// recv_get_plunder_report.
    /// </summary>
    public int fire_power; public List<proto_index_fort_team_info> user_list = []; public List<proto_goods_info> goods_list = [];
    public int now_num; public int spy_lv; public int spy_num; public int spy_time; public long id; public short map_sort_id;
    public List<proto_user_build_convey_info> build_list = []; public int last_time; public int need_time;
}

[MemoryPackable]
public sealed partial class recv_get_expedition_info
{
    public List<proto_expedition_info> user_list = []; public int total_num; public bool is_big_box; public sbyte ref_num;
    public long battle_id; public int battle_position; public List<proto_goods_info> goods_list = [];
}

[MemoryPackable]
public sealed partial class proto_expedition_info
{
    public int lv; public string? name; public int position; public bool is_pass; public bool is_receive;
    /// <summary>
    /// Each entry carries its own rigs and goods, so the size of recv_get_expedition_info follows
    /// from the sum over its entries, not from their number alone.
    /// </summary>
    public List<proto_rig_info> rig_list = []; public List<proto_goods_info> goods_list = []; public string? pic;
}

[MemoryPackable]
public sealed partial class proto_index_fort_team_info
{
    /// <summary>
    /// team_id is an int here and a long in proto_rig_planet_info, so a value from there may not
    /// fit. hero_list again holds rigs.
    /// </summary>
    public List<proto_rig_info> hero_list = []; public int fire_power; public int team_id; public int need_money;
    public proto_short_user_name? short_user_name; public string? user_pic; public long user_id;
}

[MemoryPackable]
public sealed partial class recv_get_explore_info
{
    /// <summary>
    /// The message is only this list; the depth lies below it, in areas that hold tasks, goods and
    /// planets.
    /// </summary>
    public List<proto_explore_area_info> area_list = [];
}

[MemoryPackable]
public sealed partial class recv_get_guild_stargate_list
{
    /// <summary>
    /// Lacks the guild_id that recv_ref_guild_stargate_list has at its end; up to there the two
    /// have the same fields.
    /// </summary>
    public List<proto_planet_info> planet_list = []; public int league_money;
}

[MemoryPackable]
public sealed partial class recv_ref_guild_stargate_list
{
    public List<proto_planet_info> planet_list = []; public int league_money; public long guild_id;
}

[MemoryPackable]
public sealed partial class recv_index_fort_lib_look_index_info
{
    /// <summary>
    /// The goods stand before the teams here, but after them in recv_map_ui_probe_map_info. The
    /// record types are the same, the layouts are not.
    /// </summary>
    public List<proto_goods_info> goods_list = []; public int goods_time; public int last_time; public int index_fort_id;
    public List<proto_index_fort_team_info> user_list = [];
}
