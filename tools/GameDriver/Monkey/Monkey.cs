using Voidrim.Client;

namespace Voidrim.Driver;

/// <summary>
/// Plays at random and reports what goes wrong. It knows no window: it presses what a pointer can reach. It plays in rounds, each in a new
/// world and another language: long ones in the playground, and short ones from its situations. A failure ends only its round. The same
/// seed takes the same steps.
/// </summary>
/// <param name="wanted">Windows to concentrate on in turn, once it has found the way to them.</param>
public sealed class Monkey(int seed, params string[] wanted)
{
    private const int StepsPerRound = 800, StepsPerSituation = 110, MostStepsOfSearch = 400, StepsAtDoorstep = 30;

    /// <summary>A situation is worth more to a monkey that knows what is nothing new in it.</summary>
    private const int RoundsBeforeSituations = 3;

    private const int SituationsPerRound = 10;
    private const int MostSearchesPerWindow = 2, TriesAtDoorstep = 8;
    private const int ClicksPerTurn = 150;
    private const int MostFailedRounds = 40;
    private const int NotedSteps = 15;
    private const int FilmSeconds = 60;

    private readonly Random random = new(seed);
    private readonly Curiosity curiosity = new(new(~seed));
    private readonly Dictionary<string, string> failures = [];
    private readonly Dictionary<string, int> searches = [];
    private readonly Queue<string> lastSteps = [];
    private readonly LateRefusals refusals = new();
    private Round? current;
    private string start = "";
    private int mostClicks;
    private int earlierClicks;
    private int failedRounds;

    /// <summary>Changes each new game before the monkey is let in.</summary>
    public Action<GameDriver>? Prepare { get; init; }

    /// <summary>Many windows wait for something that the playground lacks. These are taken in turn.</summary>
    public IReadOnlyList<Situation> Situations { get; init; } = [];

    public bool SkipsPlayground { get; init; }

    /// <summary>Is told each of the <see cref="Failures"/> at once, since a run may take long.</summary>
    public Action<string>? Failed { get; init; }

    /// <summary>Is told every round, step and request.</summary>
    public Action<string>? Trace { get; init; }

    public int Clicks => earlierClicks + (current?.Clicks ?? 0);

    /// <summary>How many different controls it has pressed.</summary>
    public int Controls => curiosity.Tried;

    public Visits Visits { get; } = new();

    /// <summary>Each different failure once, with the seed and the last steps before it.</summary>
    public IReadOnlyCollection<string> Failures => failures.Values;

    private IdleButtons Idle => field ??= new(TellSteps);

    private bool GoesOn => Clicks < mostClicks && failedRounds < MostFailedRounds;

    public void Play(int clicks)
    {
        mostClicks = clicks;
        for (int round = 0, next = 0; GoesOn; round++)
        {
            var language = LanguageKey.All[round % LanguageKey.All.Length];
            if (!SkipsPlayground)
            {
                PlayInPlayground(round, language);
            }

            var count = Situations.Count > 0 && (SkipsPlayground || round + 1 >= RoundsBeforeSituations) ? SituationsPerRound : 0;
            for (; count > 0 && GoesOn; count--, next++)
            {
                PlayFrom(Situations[next % Situations.Count], language);
            }
        }

        Idle.Found.ForEach(button => Complain(button.Fault, button.Steps));
    }

    private void PlayInPlayground(int round, string language)
    {
        var name = $"the playground of {Playground.BuildOf(seed)}";
        PlayRound(name, language, _ => Playground.NewGame(seed, round, language), (driver, hands) =>
        {
            if (!Playground.BeginsAtLogin(round))
            {
                Playground.Enter(driver, round, random);
            }

            Prepare?.Invoke(driver);
            Visits.Begin(Visit.FromPlayground, isArranged: !Playground.BeginsAtLogin(round) || Prepare is not null);
            if (Playground.IsFirstStart(round) && random.Next(3) > 0)
            {
                hands.Wait(FilmSeconds);
            }

            Wander(driver, hands, StepsPerRound);
        });
    }

    /// <summary>
    /// If the situation puts it in a window that it has never reached, it stays longer and looks for a way of its own. Some doors open only
    /// once, though: if it finds none, it begins again where the situation's click on that door is still to be made.
    /// </summary>
    private void PlayFrom(Situation situation, string language)
    {
        var (doors, strange, sought) = (new Dictionary<string, int>(), new List<string>(), new HashSet<string>());
        PlayRound(situation.Name, language, situation.NewGame, (driver, hands) =>
        {
            doors = situation.Walk(driver, [.. Visits.ByWindow.Keys.Where(IsStrange)]);
            Prepare?.Invoke(driver);
            var putIn = Visits.Begin(Visit.FromSituation, isArranged: true);
            strange = [.. putIn.Where(window => IsStrange(window)
                && (searches[window] = searches.GetValueOrDefault(window) + 1) <= MostSearchesPerWindow)];
            curiosity.Sought = sought = [.. putIn.Except([WinName.SysWin, WinName.CityWin])];
            Wander(driver, hands, MostStepsOfSearch, () => strange.Exists(IsStrange));
            curiosity.Sought = [];
            Wander(driver, hands, StepsPerSituation);
        });

        for (var tries = 0; tries < TriesAtDoorstep && GoesOn
            && strange.Find(window => IsStrange(window) && doors.ContainsKey(window)) is { } window; tries++)
        {
            var doorstep = situation.Before(doors[window]);
            PlayRound(doorstep.Name, language, doorstep.NewGame, (driver, hands) =>
            {
                doorstep.Arrange(driver);
                Visits.Begin(Visit.FromDoorstep, isArranged: true);
                curiosity.Wanted = [.. Target.AllOn(driver.Stage).Select(target => target.Window)];

                // The door may be a control that it has hardly tried, or one that it knows well.
                curiosity.Sought = tries % 2 == 0 ? [] : sought;
                Wander(driver, hands, StepsAtDoorstep, () => IsStrange(window));
            });
        }
    }

    private void PlayRound(string name, string language, Func<string, GameDriver> newGame, Action<GameDriver, MonkeyHands> play)
    {
        var strange = Visits.ByWindow.Keys.Where(IsStrange).ToList();
        start = $"language {language}, from {name}";
        Trace?.Invoke($"Click {Clicks}, {start}");
        earlierClicks = Clicks;
        current = null;
        lastSteps.Clear();
        curiosity.BeginRound();
        try
        {
            using var driver = newGame(language);
            using var watch = new FaultWatch(driver);
            using var look = new SecondLook(driver);
            using var lockstep = new Lockstep(driver, random.Next(), Trace);
            var hands = new MonkeyHands(driver, random, watch, look, Visits, Idle, refusals, Complain, Note);
            play(driver, hands);
            WayHome.Go(driver, hands, random);
        }
        catch (Exception error)
        {
            failedRounds++;
            Complain(error is DriverException ? error.Message : error.ToString());
        }

        Trace?.Invoke($"Reached for the first time: {string.Join(", ", strange.Where(window => !IsStrange(window)))}");
    }

    /// <param name="steps">Counted from the beginning of the round.</param>
    private void Wander(GameDriver driver, MonkeyHands hands, int steps, Func<bool>? goesOn = null)
    {
        current ??= new(driver, hands, curiosity, Visits, random);
        while (Clicks < mostClicks && !current.IsStuck && current.Steps < steps && goesOn?.Invoke() is not false)
        {
            if (wanted.Length > 0)
            {
                curiosity.Wanted = [wanted[Clicks / ClicksPerTurn % wanted.Length]];
            }

            current.Step();
        }
    }

    private bool IsStrange(string window) => Visits.ByWindow[window] <= Visit.PutThere;

    private void Note(string step)
    {
        Trace?.Invoke($"  {step}");
        lastSteps.Enqueue(step);
        if (lastSteps.Count > NotedSteps)
        {
            lastSteps.Dequeue();
        }
    }

    private string TellSteps() => string.Join(
        Environment.NewLine,
        [$"Seed {seed}, click {Clicks}, {start}. The last steps:", .. lastSteps.Select(step => $"  {step}")]);

    private void Complain(string fault) => Complain(fault, TellSteps());

    private void Complain(string fault, string steps)
    {
        var report = fault + Environment.NewLine + steps;
        var kind = string.Concat(fault.Split('\n').Take(2).SelectMany(line => line).Where(letter => !char.IsDigit(letter)));
        if (failures.TryAdd(kind, report))
        {
            Failed?.Invoke(report);
        }
    }
}
