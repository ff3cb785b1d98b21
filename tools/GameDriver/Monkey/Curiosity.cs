namespace Voidrim.Driver;

/// <summary>
/// Chooses what the monkey presses. It remembers which control has brought up which, and takes the shortest way to one that it has tried
/// little. All costs are in presses: a control is worth a detour of as many as it costs less than another.
/// </summary>
internal sealed class Curiosity(Random random)
{
    private const double CostOfDoubledWear = 5, CostOfPressInRound = 2, CostOfMiss = 6, MostWhim = 3;
    private const double CostOutsideWanted = 40, CostOfOtherDoor = 4, CostOfNoDoor = 10;

    private readonly Dictionary<string, KnownControl> known = [];
    private readonly Queue<KnownControl> plan = [];
    private HashSet<KnownControl> visible = [];
    private KnownControl? lastPressed;

    /// <summary>The windows to concentrate on, if any.</summary>
    public HashSet<string> Wanted { get; set; } = [];

    /// <summary>
    /// Unless empty, the monkey looks for the way into these windows, which it has been put in. Any door may lead elsewhere in this
    /// round than it did in others, so each is worth one more try.
    /// </summary>
    public HashSet<string> Sought { get; set; } = [];

    /// <summary>The last press was only a step on the way to another control.</summary>
    public bool IsOnItsWay => plan.Count > 0;

    public bool IsFirstPress => lastPressed is { Presses: 1 };

    /// <summary>How many controls have been pressed at least once.</summary>
    public int Tried => known.Values.Count(control => control.Presses > 0);

    public void BeginRound()
    {
        plan.Clear();
        Wanted = [];
        Sought = [];
        foreach (var control in known.Values)
        {
            control.PressesInRound = 0;
            control.Misses = 0;
        }
    }

    public bool IsWayOpen(List<Target> targets) => targets.Exists(target => Know(target) == plan.Peek());

    public Target Choose(List<Target> targets)
    {
        visible = [.. targets.Select(Know)];
        if (!IsOnItsWay || !visible.Contains(plan.Peek()))
        {
            Plan();
        }

        lastPressed = plan.Dequeue();
        var rows = targets.FindAll(target => Know(target) == lastPressed);
        return rows[lastPressed.Press(rows.Count, random)];
    }

    /// <summary>Learns what the last press has brought up.</summary>
    public void See(List<Target> targets, bool hasOpenedWindow)
    {
        var pressed = lastPressed!;
        pressed.Learn(visible, [.. targets.Select(Know)]);
        pressed.IsDoor |= hasOpenedWindow;
        if (IsOnItsWay && !IsWayOpen(targets))
        {
            // Whatever else lies behind the missing control is out of reach by this way too.
            if (pressed.LeadsTo.ContainsKey(plan.Peek()))
            {
                pressed.LeadsTo[plan.Peek()] /= 2;
            }

            plan.Last().Misses++;
            plan.Clear();
        }
    }

    /// <summary>Searches outwards from the screen, until no farther control could be cheaper than the best so far.</summary>
    private void Plan()
    {
        var ways = visible.ToDictionary(control => control, _ => (Length: 0.0, From: (KnownControl?)null));
        var open = new PriorityQueue<KnownControl, double>(visible.Select(control => (control, 0.0)));
        var (goal, least) = (visible.First(), double.MaxValue);
        while (open.TryDequeue(out var control, out var length) && length < least)
        {
            if (length > ways[control].Length)
            {
                continue;
            }

            if (length + CostOf(control) is var cost && cost < least)
            {
                (goal, least) = (control, cost);
            }

            foreach (var (next, chance) in control.LeadsTo)
            {
                var longer = length + (1 / chance) + control.Misses;
                if (longer < least && (!ways.TryGetValue(next, out var way) || longer < way.Length))
                {
                    ways[next] = (longer, control);
                    open.Enqueue(next, longer);
                }
            }
        }

        var steps = new Stack<KnownControl>();
        for (var step = goal; step is not null; step = ways[step].From)
        {
            steps.Push(step);
        }

        plan.Clear();
        steps.ToList().ForEach(plan.Enqueue);
    }

    private double CostOf(KnownControl control)
    {
        var cost = CostOfDoubledWear * Math.Log2(1 + (control.Presses / control.Breadth));
        if (Sought.Count > 0)
        {
            cost = control.PressesInRound == 0 && control.IsDoor ? Math.Min(cost, IsNearSought(control) ? 0 : CostOfOtherDoor)
                : control.Presses == 0 ? 0
                : cost + CostOfNoDoor;
        }

        return cost + (CostOfPressInRound * control.PressesInRound / control.Breadth)
            + (visible.Contains(control) ? 0 : CostOfMiss * control.Misses)
            + (Wanted.Count == 0 || Wanted.Contains(control.Window) ? 0 : CostOutsideWanted) + (MostWhim * random.NextDouble());
    }

    private bool IsNearSought(KnownControl door) =>
        Sought.Contains(door.Window) || door.LeadsTo.Keys.Any(next => Sought.Contains(next.Window));

    private KnownControl Know(Target target) => known.GetValueOrDefault(target.Key) ?? (known[target.Key] = new(target.Window));
}
