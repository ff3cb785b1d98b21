using Voidrim.Tables;
using static Voidrim.Tables.ActivityKind;

namespace Voidrim.LocalServer;

/// <summary>An activity that runs anew each week. Its kind is its id, too.</summary>
/// <param name="Name">Like <paramref name="Info"/>, a word that the client translates.</param>
internal sealed record ActivityPlan(int Kind, string Name, string Info)
{
    private const string Counted = "Counted from Monday to Sunday. Claim your rewards before the week ends.";
    private const string Ranked = "The best of the week get their prizes by mail.";
    private const string Limited = "The stock is renewed every Monday.";

    public static IReadOnlyList<ActivityPlan> All { get; } =
    [
        new(LogIn, "On duty", Counted),
        new(Win, "Week of victories", Counted),
        new(Build, "Busy shipyards", Counted),
        new(Draw, "Lucky hand", Counted),
        new(ActivityKind.Ship, "Prize ship", "Win 100 battles this week, and this ship is yours."),
        new(Hero, "A captain calls", "Log in on five days this week, and this captain joins you."),
        new(Exchange, "Barter", Limited),
        new(PowerRank, "Race for power", Ranked),
        new(KillRank, "Top hunters", Ranked),
        new(GatherRank, "Top gatherers", Ranked),
        new(SpendRank, "Top patrons", Ranked),
        new(Spend, "Crystals well spent", Counted),
        new(TopUp, "Top-up bonus", Counted),
        new(CrystalSale, "Weekly sale", Limited),
        new(MoneySale, "Weekly packs", Limited),
        new(Showcase, "Shop window", ""),
    ];

    /// <summary>What it brings or sells, line by line.</summary>
    public activity_reward_config[] Entries => [.. activity_reward_config.GetList().Where(row => row.Kind == Kind)];

    /// <summary>The kind whose count it goes by.</summary>
    public int Counts => Kind switch { ActivityKind.Ship => Win, Hero => LogIn, SpendRank => Spend, _ => Kind };
}
