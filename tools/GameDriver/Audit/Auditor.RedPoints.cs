using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>
/// Red points count what waits for the player. Each feature that gives something has one, so these rules know a new feature by themselves.
/// </summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Those that others, time or mere use put out. What waits in mails and league gifts is watched one by one; the league's sum up.
    /// </summary>
    private static readonly HashSet<short> ComeAndGo =
    [
        RedPointId.DamagedShips, RedPointId.MailsAndReports, RedPointId.Mails, RedPointId.Reports, RedPointId.League,
        RedPointId.LeagueGifts, RedPointId.Applicants, RedPointId.CallsForHelp, RedPointId.Agreements, RedPointId.Friends,
        RedPointId.Captains, RedPointId.CaptainsToHire, RedPointId.Ships, RedPointId.Sciences, RedPointId.Draws, RedPointId.Raids,
        RedPointId.Arena, RedPointId.Expedition, RedPointId.Attackers, RedPointId.Besiegers,
    ];

    private (long Player, int Day, int Mails, Dictionary<short, int> Counts) calls = (0, 0, 0, []);

    /// <summary>Asks each feature to count anew, as it does when the player comes back.</summary>
    [Complaint("A red point calls me where nothing waits, or something waits and nothing calls me")]
    private IEnumerable<string> Red_points_are_true(Player me)
    {
        var before = CountsOf(me);

        // Ships are counted every few seconds.
        me.World.Modules.Where(module => module is not Strengthening).ToList().ForEach(module => module.ShowRedPoints(me));
        return isArranged ? [] : CountsOf(me).Where(point => point.Value != before.GetValueOrDefault(point.Key))
            .Select(point => $"Red point {point.Key} said {before.GetValueOrDefault(point.Key)} in place of {point.Value}");
    }

    /// <summary>One press takes one reward, unless it takes all, or a mail brings it.</summary>
    [Complaint("A red point told me that something waits, and it is gone though I did not take it")]
    private IEnumerable<string> What_waits_stays_until_it_is_taken(Player me)
    {
        var before = calls;
        calls = (me.Id, me.World.Clock.Today, me.Get<Mailbox>().Mails.Count, CountsOf(me));
        var taken = lately.Count(step => step.Answer.Player == me && step.Answer.Refusal == 0) + Math.Max(0, calls.Mails - before.Mails);
        return isArranged || (before.Player, before.Day) != (calls.Player, calls.Day)
            || lately.Exists(step => step.Answer.Request is send_receive_war_order_goods { goods_lv: 0 })
            ? []
            : before.Counts.Where(point => !ComeAndGo.Contains(point.Key) && point.Value - calls.Counts[point.Key] > taken)
                .Select(point => $"Red point {point.Key} has fallen from {point.Value} to {calls.Counts[point.Key]}");
    }

    private static Dictionary<short, int> CountsOf(Player me) =>
        me.Get<RedPointState>().Shown.ToDictionary(point => point.id, point => point.num);
}
