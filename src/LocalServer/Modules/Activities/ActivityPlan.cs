/*
 * Lists the weekly activities and ties each kind to its texts, its reward rows and the count it
 * goes by. Counts lets one tally serve several plans: Ship reads the victories collected for Win,
 * and SpendRank the crystals collected for Spend. ActivityScores ranks players by that count and
 * looks up their prizes in Entries.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>An activity that runs anew each week. Its kind is its id, too.</summary>
/// <param name="Name">Like <paramref name="Info"/>, a word that the client translates.</param>
internal sealed record ActivityPlan(int Kind, string Name, string Info)
{
    private const string Counted = "Counted from Monday to Sunday. Unclaimed rewards then come by mail.";
    private const string Ranked = "The best of the week get their prizes by mail.";
    /// <summary>
    /// ActivityScores.WeekOf empties Taken, the record of how often each entry was had, at the
    /// first look in a new week.
    /// </summary>
    private const string Limited = "The stock is renewed every Monday.";

    /// <summary>
    /// ActivityScores goes through this list to mail the ranking prizes, so a ranking that is
    /// missing here pays none. It takes the first entry whose Need is not below the rank, so a
    /// ranking's rows must ascend by Need: with 1, 3 and 10, rank 2 gets the second.
    /// </summary>
    public static IReadOnlyList<ActivityPlan> All { get; } =
    [
        new(ActivityKind.LogIn, "On duty", Counted),
        new(ActivityKind.Win, "Week of victories", Counted),
        new(ActivityKind.Build, "Busy shipyards", Counted),
        new(ActivityKind.Draw, "Lucky hand", Counted),
        new(ActivityKind.Ship, "Prize ship", "Win 100 battles this week, and this ship is yours."),
        new(ActivityKind.Hero, "A captain calls", "Log in on five days this week, and this captain joins you."),
        new(ActivityKind.Exchange, "Barter", Limited),
        new(ActivityKind.PowerRank, "Race for power", Ranked),
        new(ActivityKind.KillRank, "Top hunters", Ranked),
        new(ActivityKind.GatherRank, "Top gatherers", Ranked),
        new(ActivityKind.SpendRank, "Top patrons", Ranked),
        new(ActivityKind.Spend, "Crystals well spent", Counted),
        new(ActivityKind.TopUp, "Top-up bonus", Counted),
        new(ActivityKind.CrystalSale, "Weekly sale", Limited),
        new(ActivityKind.MoneySale, "Weekly packs", Limited),
        new(ActivityKind.Showcase, "Shop window", ""),
    ];

    /// <summary>What it brings or sells, line by line.</summary>
    public activity_reward_config[] Entries => [.. activity_reward_config.GetList().Where(row => row.Kind == Kind)];

    /// <summary>The kind whose count it goes by.</summary>
    public int Counts => Kind switch
    {
        ActivityKind.Ship => ActivityKind.Win,
        ActivityKind.Hero => ActivityKind.LogIn,
        ActivityKind.SpendRank => ActivityKind.Spend,
        _ => Kind,
    };
}
