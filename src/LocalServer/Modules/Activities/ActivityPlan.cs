using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;
using static Voidrim.Tables.ActivityKind;

namespace Voidrim.LocalServer;

/// <summary>One line of an activity.</summary>
/// <param name="Need">The count to reach; in a ranking the last place that wins it; in an exchange or a sale how often it can be
/// had.</param>
internal sealed record ActivityEntry(int Need, params Drop[] Goods)
{
    /// <summary>The key of a name for its text; without one, the text shows <see cref="Need"/>.</summary>
    public string Name { get; init; } = "";

    public Drop[] Cost { get; init; } = [];

    public int OldPrice { get; init; }

    public int Product { get; init; }
}

/// <summary>An activity that runs anew each week. Its kind is its id, too.</summary>
/// <param name="Name">Like <paramref name="Info"/>, a word that the client translates.</param>
internal sealed record ActivityPlan(int Kind, string Name, string Info, params ActivityEntry[] Entries)
{
    private const int PrizeShip = 2031, PrizeHero = 20;
    private const string Counted = "Counted from Monday to Sunday. Claim your rewards before the week ends.";
    private const string Ranked = "The best of the week get their prizes by mail.";
    private const string Limited = "The stock is renewed every Monday.";

    private static readonly ActivityEntry[] Places =
        [new(1, Crystals(300), Item(201, 4)), new(3, Crystals(200), Item(201, 3)), new(10, Crystals(100), Item(201, 2)),
        new(50, Crystals(50), Item(201, 1))];

    public static IReadOnlyList<ActivityPlan> All { get; } =
    [
        new(LogIn, "On duty", Counted, new(1, Item(200, 3)), new(3, Crystals(30), Item(21, 3)), new(6, Crystals(60), Item(201, 1))),
        new(Win, "Week of victories", Counted, new(5, Item(13, 2)), new(20, Item(13, 4), Item(21, 3)),
            new(60, Crystals(80), Material(121, 2))),
        new(Build, "Busy shipyards", Counted, new(1, Item(54, 1)), new(4, Item(54, 2), Item(57, 2)),
            new(10, Crystals(50), Material(101, 5))),
        new(Draw, "Lucky hand", Counted, new(3, Item(51, 2)), new(10, Item(51, 4), Item(200, 4)), new(30, Crystals(100), Item(62, 1))),
        new(ActivityKind.Ship, "Prize ship", "Win 100 battles this week, and this ship is yours.",
            new ActivityEntry(100, Rig(PrizeShip)) { Name = $"rig_sort_config_strname_{rig_config.GetObj(PrizeShip).RigSortId}" }),
        new(ActivityKind.Hero, "A captain calls", "Log in on five days this week, and this captain joins you.",
            new ActivityEntry(5, Bundle.Hero(PrizeHero), Item(21, 5)) { Name = $"hero_config_name_{PrizeHero}" }),
        new(Exchange, "Barter", Limited,
            new(5, Item(201, 1)) { Cost = [Item(200, 10)] },
            new(5, Item(57, 2)) { Cost = [Item(54, 2), Item(13, 2)] },
            new(3, Material(121, 1)) { Cost = [Material(101, 4), Material(102, 4)] }),
        new(PowerRank, "Race for power", Ranked, Places),
        new(KillRank, "Top hunters", Ranked, Places),
        new(GatherRank, "Top gatherers", Ranked, Places),
        new(SpendRank, "Top patrons", Ranked, Places),
        new(Spend, "Crystals well spent", Counted, new(100, Item(200, 5)), new(500, Item(201, 2), Item(54, 3)),
            new(2000, Item(202, 1), Material(121, 5))),
        new(TopUp, "Top-up bonus", Counted, new(60, Item(201, 1)), new(300, Item(201, 3), Item(23, 1)),
            new(1280, Item(65, 1), Material(121, 8))),
        new(CrystalSale, "Weekly sale", Limited,
            new(3, Item(201, 2), Item(200, 6)) { Name = Words.KeyOf("Speed-ups"), Cost = [Crystals(90)], OldPrice = 150 },
            new(3, Item(51, 3), Item(54, 3), Item(57, 3)) { Name = Words.KeyOf("Resources"), Cost = [Crystals(120)], OldPrice = 200 },
            new(2, Item(13, 40), Item(16, 2)) { Name = Words.KeyOf("Repairs"), Cost = [Crystals(150)], OldPrice = 260 }),
        new(MoneySale, "Weekly packs", Limited,
            new(2, Crystals(120), Item(201, 4), Item(23, 1)) { Name = Words.KeyOf("Speed-ups"), Product = 67 },
            new(1, Crystals(300), Item(55, 2), Item(58, 2)) { Name = Words.KeyOf("Resources"), Product = 68 }),
        new(Showcase, "Shop window", ""),
    ];

    /// <summary>The kind whose count it goes by.</summary>
    public int Counts => Kind switch { ActivityKind.Ship => Win, ActivityKind.Hero => LogIn, SpendRank => Spend, _ => Kind };
}
