/*
 * Turns the numbers of equipment, cores and tactics into named, formatted lines for windows to
 * show. Table rows, records of equipment in use and sums of several pieces all pass through Lines,
 * which either returns a single line for a locked skill or adds the values one after another
 * through Add. The order of those calls is the order on screen. Cores and tactics have builders of
 * their own that share the helpers and number formats below.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What equipment, cores and tactics do, line by line.</summary>
public static partial class IncClass
{
    /// <summary>Hits above this are certain, and shown as a word.</summary>
    private const float SureHit = 300;

    /// <summary>Skills whose strength is a number; that of all others is a share.</summary>
    private static readonly int[] SkillsThatCount = [19, 22, 23, 25];

    /// <summary>
    /// Skill 2223 is written as a whole number for equipment in use, but as a percentage when a
    /// table row is shown.
    /// </summary>
    private static readonly int[] SkillsThatCountInUse = [.. SkillsThatCount, 2223];

    /// <summary>One level of a piece.</summary>
    public static List<EquipEff> getEquipInfo(equip_config epVo)
    {
        // A table row stands for one piece, hence the count of 1.
        var list = Lines(epVo.ToRecord(), 1, SkillsThatCount);
        // Lines leaves eff_is_pre false on this line, so it is set here, for table rows.
        if (list.Find(line => line.eff_type == EquipEffType.AttackShare) is { } attack)
        {
            attack.eff_is_pre = true;
        }

        // LossCoolTime is a share: 0.15 becomes 15 percent. A locked piece keeps its single line
        // and gets nothing appended.
        if (epVo.LossCoolTime > 0 && !IsUnlearnt(epVo.SkillId, epVo.Lv))
        {
            var (name, share) = (Inter(Say.StatShorterCoolDown).Split('|')[0], epVo.LossCoolTime * 100);
            list.Add(Line(EquipEffType.ShorterCoolDown, share, name, Percent(share)));
        }

        return list;
    }

    /// <summary>Equipment in use.</summary>
    /// <param name="equipNum">How many of it attack together.</param>
    public static List<EquipEff> getEquipInfo(proto_equip_info epVo, sbyte equipNum) => Lines(epVo, equipNum, SkillsThatCountInUse);

    /// <summary>
    /// Returns null, after a warning in the log, if the table has no such equipment, so callers
    /// have to check.
    /// </summary>
    public static List<EquipEff>? getEquipInfo(proto_goods_info goodsVo)
    {
        if (equip_config.Find(goodsVo.goods_id) is { } row)
        {
            return getEquipInfo(row);
        }

        Log.Warn($"有装备数据无法查到 {goodsVo.goods_id} (no such equipment)");
        return null;
    }

    /// <summary>Several pieces together: attacks add up, of all else the best counts.</summary>
    public static List<EquipEff> getEquipInfoByEquipList(List<proto_goods_info> list)
    {
        // The sum has no skill of its own, so Lines treats its attack as a plain number and never
        // as locked.
        var all = new proto_equip_info();
        // OfType also drops the nulls, so goods without equipment data are passed over.
        foreach (var one in list.Select(goods => goods.now_equip_info).OfType<proto_equip_info>())
        {
            // Attacks of 100 and 50 with hits of 0.2 and 0.3 give an attack of 150 and a hit of
            // 0.3. The cool-down is the longest one.
            all.atk += one.atk;
            all.atk_range = Math.Max(all.atk_range, one.atk_range);
            all.cool_time = Math.Max(all.cool_time, one.cool_time);
            all.dodge = Math.Max(all.dodge, one.dodge);
            all.hit = Math.Max(all.hit, one.hit);
        }

        // The attacks are already added up, so a count above 1 would multiply them again.
        return getEquipInfo(all, 1);
    }

    /// <summary>
    /// Attack, hit and dodge carry a type here; the other lines have type 0 and can't be found by
    /// eff_type.
    /// </summary>
    public static List<EquipEff> getCoreAttribInfo(proto_magic_base_info epVo)
    {
        var list = new List<EquipEff>();
        Add(list, epVo.atk, EquipEffType.Attack, Say.StatAttack, F0);
        AddHitAndDodge(list, epVo.hit, epVo.dodge);
        Add(list, epVo.hp, 0, Say.StatHull, G);
        Add(list, epVo.range, 0, Say.StatRange, G);
        Add(list, epVo.speed, 0, Say.StatSpeed, G);
        Add(list, epVo.army_atk, 0, Say.StatFighterAttack, G);
        Add(list, epVo.army_hp, 0, Say.StatFighterHull, G);
        return list;
    }

    /// <summary>
    /// FillMaterial calls this for each material, so one without any of these values simply gets an
    /// empty list.
    /// </summary>
    public static List<EquipEff> getAttribByFormation(int matId)
    {
        var row = material_config.GetObj(matId);
        (float Value, string Colour, int Text)[] all =
        [
            (row.Atk, "[FFDA2b]", Say.StatAttackPower), (row.AtkRange, "[4477D4]", Say.StatRange), (row.Dodge, "[D33A3A]", Say.StatDodge),
            (row.Speed, "[D87533]", Say.StatSpeed), (row.CoolTime, "[BE55D5]", Say.StatTacticCoolDown),
            (row.Less, "[40C956]", Say.StatDamageReduction), (row.Hit, "[33B3B3]", Say.StatHit),
        ];
        // The text shows a percentage while eff_num keeps the bare share: 0.05 reads as 5 percent.
        // In Lines, eff_num holds the multiplied value instead.
        return [.. all.Where(line => line.Value > 0)
            .Select(line => Line(0, line.Value, line.Colour + Inter(line.Text) + EndOfColour, F1(line.Value * 100) + "%"))];
    }

    private static List<EquipEff> Lines(proto_equip_info info, int equipNum, int[] countingSkills)
    {
        // A locked skill hides all the numbers. The fixed text appears if the skill has no row in
        // the table.
        if (IsUnlearnt(info.skill_id, info.lv))
        {
            return [new EquipEff { eff_name = skill_config.Find((short)info.skill_id) is null ? "loss skill data" : Inter(Say.Locked) }];
        }

        var (list, hasSkill) = (new List<EquipEff>(), info.skill_id > 0);
        // With a skill, atk is the strength of the skill and equipNum plays no part. Without one,
        // 3 pieces of 40 show 120.
        if (info.atk > 0)
        {
            list.Add(hasSkill
                ? SkillLine(info, countingSkills)
                : Line(EquipEffType.Attack, info.atk * equipNum, Inter(Say.StatAttackPower), F1(info.atk * equipNum)));
        }

        AddHitAndDodge(list, info.hit, info.dodge);
        // Passing 0 makes Add skip the line: hull is listed for pieces without a skill, uses and
        // fighters for those with one.
        Add(list, hasSkill ? 0 : info.hp, EquipEffType.Hull, Say.StatHull, G);
        Add(list, info.atk_range, EquipEffType.Range, Say.StatRange, G);
        // Times come in milliseconds and are shown in seconds, so 2500 becomes 2.5.
        Add(list, info.continue_time * 0.001f, EquipEffType.Duration, Say.StatDuration, F1);
        Add(list, info.target_num, EquipEffType.Targets, Say.StatTargets, G);
        Add(list, info.less_dodge * 100, EquipEffType.LowersDodge, Say.StatLowersDodge, F1, isShare: true);
        Add(list, hasSkill ? info.skill_num : 0, EquipEffType.Uses, Say.StatUses, G);
        Add(list, info.scope, EquipEffType.Area, Say.StatArea, G);
        Add(list, hasSkill ? info.army_num : 0, EquipEffType.Fighters, Say.StatFighters, G);
        Add(list, info.less * 100, EquipEffType.DamageReduction, Say.StatDamageReduction, Percent, isShare: true);
        Add(list, info.less_hit * 100, EquipEffType.LowersHit, Say.StatLowersHit, F1, isShare: true);
        Add(list, info.less_rebound * 100, EquipEffType.DamageReflected, Say.StatDamageReflected, Percent, isShare: true);
        Add(list, info.cool_time * 0.001f, EquipEffType.CoolDown, Say.StatCoolDown, Seconds);
        Add(list, info.initial_cool_time * 0.001f, EquipEffType.FirstCoolDown, Say.StatFirstCoolDown, F1);
        Add(list, info.less_speed * 100, EquipEffType.LowersSpeed, Say.StatLowersSpeed, Percent);
        Add(list, info.atk_pro * 100, EquipEffType.AttackShare, Say.StatAttackPower, Percent);
        Add(list, info.hp_pro * 100, EquipEffType.HullShare, Say.StatHull, Percent);
        return list;
    }

    /// <summary>The text of a skill is "name|value".</summary>
    private static EquipEff SkillLine(proto_equip_info info, int[] countingSkills)
    {
        // The text's number is 70000 plus the skill's, so skill 19 reads text 70019. The part
        // after the bar takes the value; without a bar the line has a name and no value.
        var text = Inter(70000 + info.skill_id).Split('|');
        // The cast cuts the fraction off, so 12.9 shows as 12. A skill that isn't listed shows
        // 0.25 as 25 percent.
        var value = countingSkills.Contains(info.skill_id) ? $"{(int)info.atk}" : Percent(info.atk * 100);
        return Line(EquipEffType.Attack, info.atk, text[0], text.Length > 1 ? stringFormat(text[1], value) : "");
    }

    private static void AddHitAndDodge(List<EquipEff> list, float hit, float dodge)
    {
        // A hit of 3 gives exactly 300 and is still shown as a number; 3.5 gives 350 and is shown
        // as the word. eff_num keeps the number in both cases.
        Add(list, hit * 100, EquipEffType.Hit, Say.StatHit, value => value > SureHit ? Inter(Say.NeverMisses) : F1(value), isShare: true);
        Add(list, dodge * 100, EquipEffType.Dodge, Say.StatDodge, F1, isShare: true);
    }

    /// <summary>
    /// Zero and negative values leave no line at all, which callers use to suppress one.
    /// </summary>
    private static void Add(List<EquipEff> list, float value, int type, int text, Func<float, string> write, bool isShare = false)
    {
        if (value > 0)
        {
            list.Add(Line(type, value, Inter(text), write(value), isShare));
        }
    }

    private static EquipEff Line(int type, float value, string name, string text, bool isShare = false) =>
        new() { eff_type = type, eff_num = value, eff_name = name, eff_str = text, eff_is_pre = isShare };

    /// <summary>A skill that the player has still to open.</summary>
    private static bool IsUnlearnt(int skillId, int level) => skillId >= 1 && level == 0;

    private static string F0(float value) => value.ToString("N0", Figures.Signs);

    private static string F1(float value) => value.ToString("N1", Figures.Signs);

    /// <summary>
    /// Writes up to four decimals and drops trailing zeros, so whole values show none.
    /// </summary>
    private static string G(float value) => value.ToString("#,0.####", Figures.Signs);

    private static string Percent(float value) => F1(value) + "%";

    private static string Seconds(float value) => F1(value) + " s";
}
