namespace Voidrim.Driver;

/// <summary>Chooses what the monkey presses: what it has seldom pressed, what leads to something new, and the way to wanted windows.</summary>
internal sealed class Curiosity(string[] wanted)
{
    /// <summary>A press that shows controls which were never pressed counts only this much, so that the monkey comes back for them.</summary>
    private const double FruitfulPress = 0.1;

    private const double ChanceToFollowRoute = 0.8;
    private const double BesideWanted = 0.02;

    private readonly Dictionary<string, double> presses = [];

    /// <summary>For each control, the one after whose press it was first seen.</summary>
    private readonly Dictionary<string, string?> doors = [];

    /// <summary>The controls on the way to a wanted window, and how many presses each is away from it.</summary>
    private readonly Dictionary<string, int> route = [];

    private HashSet<string> seenBefore = [];
    private string? lastPressed;

    public int Pressed => presses.Count;

    /// <summary>What is on the screen next has nothing to do with the last press.</summary>
    public void BeginAnew() => lastPressed = null;

    public void See(List<Target> targets)
    {
        foreach (var target in targets)
        {
            if (doors.TryAdd(target.Key, lastPressed) && wanted.Contains(target.Window))
            {
                for (var (door, distance) = (lastPressed, 1); door is not null && route.TryAdd(door, distance); distance++)
                {
                    door = doors[door];
                }
            }
        }

        if (lastPressed is not null && targets.Exists(target => !seenBefore.Contains(target.Key) && !presses.ContainsKey(target.Key)))
        {
            presses[lastPressed] = Math.Max(FruitfulPress, presses[lastPressed] - (1 - FruitfulPress));
        }

        seenBefore = [.. targets.Select(target => target.Key)];
    }

    public Target Choose(List<Target> targets, Random random)
    {
        var isThere = targets.Exists(target => wanted.Contains(target.Window));
        var choices = targets.GroupBy(target => target.Key).ToList();
        var onRoute = choices.Where(choice => route.ContainsKey(choice.Key)).MinBy(choice => route[choice.Key]);
        var chosen = !isThere && onRoute is not null && random.NextDouble() < ChanceToFollowRoute
            ? onRoute
            // The least of exponentially distributed times falls on each choice in proportion to its weight.
            : choices.MinBy(choice => -Math.Log(1 - random.NextDouble()) / WeightOf(choice.First(), isThere))!;
        lastPressed = chosen.Key;
        presses[chosen.Key] = presses.GetValueOrDefault(chosen.Key) + 1;
        return chosen.ElementAt(random.Next(chosen.Count()));
    }

    private double WeightOf(Target target, bool isInWanted) =>
        (isInWanted && !wanted.Contains(target.Window) ? BesideWanted : 1) / Math.Pow(0.5 + presses.GetValueOrDefault(target.Key), 2);
}
