namespace Voidrim.Driver;

/// <summary>
/// Chooses what the monkey presses. A control is worth more the less often it was pressed, and is also worth what it has been seen to
/// lead to: so the monkey goes back into deep windows, and finds its way to the wanted one.
/// </summary>
internal sealed class Curiosity
{
    private const double WantedBonus = 1e7;

    /// <summary>What a press has just brought up is likely to be gone after any other press.</summary>
    private const double FreshBonus = 4;

    /// <summary>How much the latest press counts in the chance that a control leads to another.</summary>
    private const double LearningRate = 0.25;

    private const double LeastChance = 0.01;

    private readonly Dictionary<string, Known> known = [];
    private HashSet<Known> visible = [];
    private HashSet<Known> fresh = [];
    private Known? lastPressed;

    /// <summary>The window to concentrate on.</summary>
    public string? Wanted { get; set; }

    /// <summary>The last press was the first of its control.</summary>
    public bool IsFirstPress => lastPressed is { Presses: 1 };

    /// <summary>Learns what the last press, if there was one, has brought up.</summary>
    public void See(List<Target> targets)
    {
        var now = targets.Select(Know).ToHashSet();
        (fresh, visible) = ([.. now.Except(visible)], now);
        if (lastPressed is { } door)
        {
            var rate = Math.Max(LearningRate, 1.0 / door.Presses);

            // Controls that were known before the door are where it leads back to. Leaving them out also keeps the graph free of cycles.
            door.LeadsTo = door.LeadsTo.Keys.Union(fresh.Where(control => control.Number > door.Number))
                .Select(control => (control, chance: (door.LeadsTo.GetValueOrDefault(control) * (1 - rate)) + (fresh.Contains(control) ? rate : 0)))
                .Where(way => way.chance >= LeastChance)
                .ToDictionary();
        }

        lastPressed = null;
    }

    public Target Choose(List<Target> targets, Random random)
    {
        var choices = targets.GroupBy(Know).ToList();
        choices.ForEach(choice => choice.Key.Rows = choice.Count());
        var worths = new Dictionary<Known, double>();

        // The least of exponentially distributed times falls on each choice in proportion to its weight.
        var chosen = choices.MinBy(choice => -Math.Log(1 - random.NextDouble()) / (WorthOf(choice.Key, worths) * (fresh.Contains(choice.Key) ? FreshBonus : 1)))!;
        lastPressed = chosen.Key;
        lastPressed.Presses++;
        return chosen.ElementAt(random.Next(chosen.Count()));
    }

    private double WorthOf(Known control, Dictionary<Known, double> worths)
    {
        if (!worths.TryGetValue(control, out var worth))
        {
            var own = (control.Window == Wanted ? WantedBonus : 1) / Math.Pow(0.5 + (control.Presses / Math.Sqrt(control.Rows)), 2);
            worths[control] = worth = own + control.LeadsTo.Where(way => !visible.Contains(way.Key)).Sum(way => way.Value * WorthOf(way.Key, worths));
        }

        return worth;
    }

    private Known Know(Target target) => known.GetValueOrDefault(target.Key) ?? (known[target.Key] = new(known.Count, target.Window));

    /// <param name="number">Counts up in the order in which controls were first seen.</param>
    private sealed class Known(int number, string window)
    {
        public int Number => number;

        public string Window => window;

        public int Presses { get; set; }

        /// <summary>In how many rows of a list it was last seen.</summary>
        public int Rows { get; set; } = 1;

        /// <summary>The controls that a press brings up, and the chance of each.</summary>
        public Dictionary<Known, double> LeadsTo { get; set; } = [];
    }
}
