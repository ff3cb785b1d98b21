/*
 * Watches the player's currencies for losses that nothing explains, and the overlay for figures
 * that differ from the server's. Nothing_is_paid_unasked keeps a snapshot in purse from one look
 * to the next and sets it against the goods of the steps in lately and the plunder in battle
 * reports.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What the player owns.</summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Add is true only for a new id, so a report explains a loss once and not again at the next
    /// look.
    /// </summary>
    private readonly HashSet<long> countedReports = [];

    private Dictionary<sbyte, int> purse = [];

    /// <summary>What is plundered stands in the report, and automatic repairs have been ordered once for all.</summary>
    [Complaint("Something was taken from me, and I had ordered nothing")]
    private IEnumerable<string> Nothing_is_paid_unasked(Player me)
    {
        // Must be read before purse is overwritten. After a change of player or an arranged scene
        // it is empty, so nothing is reported, but the new snapshot serves the next look.
        var before = me == lastMe && !isArranged ? purse : [];
        purse = Currencies.ToDictionary(sort => sort, sort => me.Count(sort, 0));
        var ordered = lately.Where(step => step.Answer.Player == me).SelectMany(step => step.Answer.Goods)
            .Where(entry => entry.Player == me).Select(entry => (entry.Sort, entry.Num));
        var plundered = me.World.Module<Reports>().Handle(me, new send_get_battle_report_list()).report_list
            .Where(report => countedReports.Add(report.battle_id)).SelectMany(report => report.user_list)
            .Where(user => user.user_id == me.Id).SelectMany(user => user.goods_list).Where(goods => goods.num < 0)
            .Select(goods => (Sort: goods.goods_sort_id, Num: goods.num));
        // Costs are negative here. With 1000 before, -200 known and 700 now, 1000 - 200 - 700
        // leaves 100 unexplained. Unexplained gains come out below zero and pass.
        var known = ordered.Concat(plundered).ToLookup(entry => entry.Sort, entry => entry.Num);
        return from sort in before.Keys
               let lost = before[sort] + known[sort].Sum() - purse[sort]
               where lost > 0 && (sort != GoodsSort.Metal || !HasOrderedRepairs(me))
               select $"{lost} of goods {sort}";
    }

    /// <summary>Of his own ships, or of the guard ships of a planet whose lord he is.</summary>
    private static bool HasOrderedRepairs(Player me) => me.Get<DockState>().IsAutomatic
        || me.World.Module<Holdings>().All.Any(place => place.RepairsAtOnce && me.World.Module<Holdings>().LordOf(place) == me);

    [Complaint("The overlay shows money that I don't have, or less than I have", Patience = 5)]
    private static IEnumerable<string> The_purse_is_shown_as_it_is(Player me)
    {
        var (shown, info) = (Common.userVo, me.Info);
        (string Name, int Shown, int Held)[] sorts =
        [
            ("crystals", shown.money, info.money), ("money", shown.game_money, info.game_money), ("metal", shown.metal, info.metal),
            ("particles", shown.particle, info.particle), ("power", shown.fire_power, info.fire_power),
        ];
        return from sort in sorts where sort.Shown != sort.Held select $"{sort.Shown} {sort.Name} in place of {sort.Held}";
    }
}
