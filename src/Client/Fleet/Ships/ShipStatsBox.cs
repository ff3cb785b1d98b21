/*
 * Turns a ship's record into labels and bars. The public methods choose decimals, the look of a
 * zero and whether a second record with maxima is shown, and pass these to the private Show. That
 * builds two tables of Line records, one for the ship and one for its fighters, and Fill applies
 * each line to its box. To add a number, add a Line whose label and bar exist in the layout.
 * ShowSpecials handles the percentages separately, since their names come from the record.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Fills the part "shipStats": a ship's numbers, its specials and its fighters. Each bar has the same scale for all ships, so that they
/// can be compared.
/// </summary>
public sealed class ShipStatsBox : Component
{
    /// <summary>
    /// Hit values are shares, so 3 means 300%. It is also the scale of the ship's hit bar, which is
    /// full at that value.
    /// </summary>
    private const float SureHit = 3;

    /// <summary>No share is so large; what says so is damaged, and counts as none.</summary>
    private const float MostShare = 1e6f;

    [Child("fighterBox")] private readonly Node fighterBox = null!;
    [Child("specialName{1..3}")] private readonly Label[] specialNames = null!;
    [Child("specialNum{1..3}")] private readonly Label[] specialNums = null!;

    /// <summary>A design as it is built, beside what it can grow to.</summary>
    public void ShowDesign(proto_rig_info ship, proto_rig_info? most)
    {
        // A design without a best record gets an empty one, so its maxima are written as zeros.
        // The other public methods pass null, and Fill then leaves the maxima alone.
        Show(ship, most ?? new(), attackDecimals: 0, shareDecimals: 0, isZeroBlank: false);
        // The negated comparison matters when base_info is null: the comparison is then false and
        // the label stays visible, as it does for a hit below 3.
        Node.Find("maxHitRateNum")!.Active = !(ship.base_info?.hit >= SureHit);
    }

    /// <summary>A ship that is known by its captain.</summary>
    public void ShowCommanded(proto_rig_info ship) => Show(ship, null, attackDecimals: 0, shareDecimals: 1, isZeroBlank: false);

    public void ShowShip(proto_rig_info ship) => Show(ship, null, attackDecimals: 1, shareDecimals: 1, isZeroBlank: true);

    /// <summary>One of the player's ships, while he works on it.</summary>
    public void ShowOwn(proto_rig_info ship) => Show(ship, null, attackDecimals: 0, shareDecimals: 0, isZeroBlank: false);

    private static string Number(float value, int decimals = 0) => value.ToString($"N{decimals}", Figures.Signs);

    private static string Rate(float value, int decimals) => $"{Number(value, decimals)}/s";

    /// <summary>
    /// Strictly above 3 gives the words; a hit of 0.85 is written as "85", or as "85.0" with one
    /// decimal.
    /// </summary>
    private static string Hit(float hit, int decimals) => hit > SureHit ? IncClass.Inter(Say.NeverMisses) : Number(hit * 100, decimals);

    /// <summary>
    /// Writes one line: its text, its bar and, if most is given, its maximum. For a fire of 500 on
    /// a scale of 2000 the label reads "500/s" and the bar stands at 0.25.
    /// </summary>
    private static void Fill(Node box, Line line, proto_rig_info ship, proto_rig_info? most, bool isZeroBlank)
    {
        // Either part of a record may be missing; an empty one stands in, so the line reads as 0
        // instead of failing.
        float ValueOf(proto_rig_info record) => line.Value(record.base_info ?? new(), record.army_base_info ?? new());
        var (value, bar) = (ValueOf(ship), box.Find<ProgressBar>(line.Bar)!);
        box.Find<Label>(line.Label)!.Text = isZeroBlank && value == 0 ? "-" : line.Write(value);
        bar.Value = value / line.Scale;
        if (most is not null)
        {
            // The label for the maximum is found by name: "atkNum" becomes "maxAtkNum". Renaming a
            // label in the layout therefore means renaming its partner too.
            box.Find<Label>($"max{char.ToUpperInvariant(line.Label[0])}{line.Label[1..]}")!.Text = line.Write(ValueOf(most));
            bar.Node.Find<Sprite>("mostImg")!.Fill = ValueOf(most) / line.Scale;
        }
    }

    private void Show(proto_rig_info ship, proto_rig_info? most, int attackDecimals, int shareDecimals, bool isZeroBlank)
    {
        // Built anew on each call because the writers capture the decimals passed in. Hit and
        // dodge are shares and get multiplied by 100 for the text, while their bars use the raw
        // share.
        Line[] own =
        [
            new("atkNum", "atkPro", 2000, (stats, _) => stats.fire, value => Rate(value, attackDecimals)),
            new("hpNum", "hpPro", 30000, (stats, _) => stats.max_hp, value => Number(value)),
            new("speedNum", "speedPro", 1000, (stats, _) => stats.speed, value => Number(value)),
            new("hitRateNum", "hitRatePro", SureHit, (stats, _) => stats.hit, value => Hit(value, shareDecimals)),
            new("rangeNum", "rangePro", 1500, (stats, _) => stats.range, value => Number(value)),
            new("dodgeNum", "dodgePro", 2.5f, (stats, _) => stats.dodge, value => Number(value * 100, shareDecimals)),
            new("capacityNum", "capacityPro", 15000, (stats, _) => stats.pick_num, value => Number(value)),
            new("miningSpeedNum", "miningSpeedPro", 10, (stats, _) => stats.pick_speed, value => Rate(value, 1)),
        ];
        // Bar names such as "atkPro" stand in both tables. They don't clash because these lines
        // are looked up below fighterBox and the others from the component's own node. The number
        // of fighters comes from base_info, their other values from army_base_info.
        Line[] fighters =
        [
            new("fighterNum", "numPro", 50, (stats, _) => stats.army_num, value => Number(value)),
            new("fighterAtkNum", "atkPro", 150, (_, wing) => wing.army_atk, value => Rate(value, 1)),
            new("fighterHpNum", "hpPro", 1500, (_, wing) => wing.army_hp, value => Number(value)),
            new("fighterHitNum", "hitRatePro", 2, (_, wing) => wing.army_hit, value => Hit(value, 0)),
            new("fighterRangeNum", "rangePro", 800, (_, wing) => wing.army_range, value => Number(value)),
            new("fighterDodgeNum", "dodgePro", 2, (_, wing) => wing.army_dodge, value => Number(value * 100)),
        ];
        // The ship's own lines write a zero as a number whatever the caller chose; the "-" is for
        // fighters.
        Array.ForEach(own, line => Fill(Node, line, ship, most, isZeroBlank: false));
        Array.ForEach(fighters, line => Fill(fighterBox, line, ship, most, isZeroBlank));
        // A missing base_info compares as false, so the box is hidden then as well as at 0
        // fighters.
        fighterBox.Active = ship.base_info?.army_num > 0;
        ShowSpecials(ship.special_list);
    }

    private void ShowSpecials(List<proto_rig_special_info> specials)
    {
        for (var i = 0; i < specialNames.Length; i++)
        {
            var special = specials.ElementAtOrDefault(i);
            // NaN fails both comparisons, and so do infinities and a missing special; all become
            // 0. This has to happen before the cast below, since decimal throws on NaN and on
            // values beyond its range.
            var share = special?.special_num is > -MostShare and < MostShare and var told ? told : 0;
            // Rounds to whole percents in decimal, where halves are exact: 0.145 becomes 0.15 and
            // shows "+15%". As a binary number it lies slightly below the half and would give 14.
            var percent = Math.Round((decimal)share, 2, MidpointRounding.AwayFromZero) * 100;
            specialNames[i].Text = special is null ? "" : IncClass.Inter(special.language_id);
            specialNums[i].Text = $"+{Number((float)percent)}%";
            // The first special stays visible even at 0%, provided that it exists. The others need
            // more than 0% after rounding, so a share of 0.004 hides them.
            specialNames[i].Node.Active = specialNums[i].Node.Active = percent > 0 || (i == 0 && special is not null);
        }
    }

    /// <param name="Scale">The value that fills the bar.</param>
    private sealed record Line(
        string Label, string Bar, float Scale, Func<proto_rig_base_info, proto_army_base_info, float> Value, Func<float, string> Write);
}
