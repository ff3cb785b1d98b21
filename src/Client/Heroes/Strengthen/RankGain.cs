/*
 * Builds the list of numbers that a ship's next rank improves, each with a coloured name and its
 * own way of being written. Of pairs the present and next values, in display order, and drops
 * those without growth. Write is applied later by whoever shows the row, to Now and Next alike.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A number of a ship at its rank and at the next.</summary>
/// <param name="Name">With its colour.</param>
public sealed record RankGain(string Name, float Now, float Next, Func<float, string> Write)
{
    /// <summary>
    /// Opening colour tags; Line closes each with [-] so that the colour ends with the name.
    /// </summary>
    private const string Special = "[FB60DD]", Attack = "[FF2525]", Hull = "[FFD33C]", Other = "[5FC3F8]";

    /// <summary>What the next star adds to a ship. Numbers that do not grow are left out.</summary>
    public static IEnumerable<RankGain> Of(proto_rig_info ship)
    {
        // A missing record counts as zeros.
        var (now, next) = (ship.base_info ?? new(), ship.next_base_info ?? new());
        // Special shares go through decimal because a float holds 0.29 as slightly less: the
        // conversion rounds it back, giving 29%, where cutting the raw value could give 28%.
        // Further decimals are cut, so 0.299 also gives 29%.
        RankGain[] all =
        [
            .. ship.special_list.Take(rig_config.MostSpecials).Select(one =>
                Line(Special, one.language_id, one.special_num, one.special_num_next, share => $"{(int)((decimal)share * 100)}%")),
            Line(Special, Say.StatFighterCount, now.army_num, next.army_num, Whole),
            Line(Attack, Say.StatAttackPower, now.fire, next.fire, fire => $"{Written(fire, "#,0.#")}/s"),
            Line(Hull, Say.StatHull, now.max_hp, next.max_hp, Whole),
            Line(Other, Say.StatHit, now.hit, next.hit, Points),
            Line(Other, Say.StatDodge, now.dodge, next.dodge, Points),
            Line(Other, Say.StatRange, now.range, next.range, Whole),
            Line(Other, Say.StatSpeed, now.speed, next.speed, Whole),
            Line(Other, Say.StatCargo, now.pick_num, next.pick_num, Whole),
            Line(Other, Say.StatGathering, now.pick_speed, next.pick_speed, speed => Written(speed, "F1")),
        ];
        return all.Where(gain => gain.Next > gain.Now);
    }

    private static RankGain Line(string colour, int text, float now, float next, Func<float, string> write) =>
        new($"{colour}{IncClass.Inter(text)}[-]", now, next, write);

    /// <summary>
    /// The cast cuts off any fraction before formatting.
    /// </summary>
    private static string Whole(float value) => Figures.Whole((long)value);

    private static string Points(float share) => Written(share * 100, "F1");

    private static string Written(float value, string form) => value.ToString(form, Figures.Signs);
}
