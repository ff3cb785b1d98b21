namespace Voidrim.Driver;

/// <summary>What the monkey remembers of all controls with one <see cref="Target.Key"/>.</summary>
internal sealed class KnownControl(string window)
{
    /// <summary>How much the latest press counts in the chance that a control leads to another.</summary>
    private const double LearningRate = 0.3;

    private const double LeastChance = 0.1;

    private readonly List<int> pressesByRow = [0];
    private int lessons;

    public string Window => window;

    public int Presses { get; private set; }

    public int PressesInRound { get; set; }

    /// <summary>How often in this round it was not where the monkey went to look for it.</summary>
    public int Misses { get; set; }

    /// <summary>A press has opened a window.</summary>
    public bool IsDoor { get; set; }

    /// <summary>A control that stands in many rows of a list takes more presses to wear out.</summary>
    public double Breadth => Math.Sqrt(pressesByRow.Count);

    /// <summary>The controls that a press brings up, and the chance of each.</summary>
    public Dictionary<KnownControl, double> LeadsTo { get; private set; } = [];

    /// <summary>Counts a press, and says which of the rows on the screen is due for it.</summary>
    public int Press(int rows, Random random)
    {
        pressesByRow.AddRange(Enumerable.Repeat(0, Math.Max(0, rows - pressesByRow.Count)));
        var row = Enumerable.Range(0, rows).MinBy(row => pressesByRow[row] + random.NextDouble());
        pressesByRow[row]++;
        Presses++;
        PressesInRound++;
        return row;
    }

    /// <summary>Learns from what could be pressed before and after a press.</summary>
    public void Learn(HashSet<KnownControl> before, HashSet<KnownControl> after)
    {
        var rate = Math.Max(LearningRate, 1.0 / ++lessons);
        LeadsTo = LeadsTo.Keys.Union(after.Except(before))
            .Select(control => (control, chance: (LeadsTo.GetValueOrDefault(control) * (1 - rate)) + (after.Contains(control) ? rate : 0)))
            .Where(way => way.chance >= LeastChance)
            .ToDictionary();
    }
}
