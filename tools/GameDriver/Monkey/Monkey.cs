using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;

namespace Voidrim.Driver;

/// <summary>
/// Plays at random and reports what goes wrong. It knows no window: it presses what a pointer can reach. It plays in rounds, each in a new
/// world and another language: long ones in the playground, and short ones from its situations. A failure ends only its round.
/// </summary>
/// <param name="wanted">Windows to concentrate on in turn, once it has found the way to them.</param>
public sealed class Monkey(int seed, params string[] wanted)
{
    private const int StepsPerRound = 800;
    private const int StepsPerSituation = 200;
    private const int SituationsPerRound = 6;
    private const int StepsBetweenWaysHome = 100;
    private const int ClicksPerTurn = 150;
    private const int StepsAtLogin = 60;
    private const int RoundsBetweenLogins = 8;
    private const int RoundsBetweenPoverty = 5;
    private const int MostFailedRounds = 40;
    private const int PressesPerWait = 4;
    private const double LateSeconds = 1.5;

    private static readonly string[] Languages = [LanguageKey.en, LanguageKey.ru, LanguageKey.cn, LanguageKey.jp, LanguageKey.kr, LanguageKey.tc];

    private readonly Random random = new(seed);
    private readonly Curiosity curiosity = new();
    private readonly Dictionary<string, string> failures = [];
    private int failedRounds;

    /// <summary>Changes each new game before the monkey is let in.</summary>
    public Action<GameDriver>? Prepare { get; init; }

    /// <summary>Many windows wait for something that the playground lacks. These are taken in turn.</summary>
    public IReadOnlyList<Situation> Situations { get; init; } = [];

    public bool SkipsPlayground { get; init; }

    /// <summary>Is told each of the <see cref="Failures"/> at once, since a run may take long.</summary>
    public Action<string>? Failed { get; init; }

    public int Clicks { get; private set; }

    public Visits Visits { get; } = new();

    /// <summary>Each different failure once, with the seed and the last steps before it.</summary>
    public IReadOnlyCollection<string> Failures => failures.Values;

    public void Play(int clicks)
    {
        for (int round = 0, next = 0; GoesOn(clicks); round++)
        {
            if (!SkipsPlayground)
            {
                PlayRound(clicks, round, situation: null);
            }

            for (var count = 0; count < SituationsPerRound && Situations.Count > 0 && GoesOn(clicks); count++, next++)
            {
                PlayRound(clicks, round, Situations[next % Situations.Count]);
            }
        }
    }

    /// <summary>With full stores nothing is ever refused.</summary>
    private static void Impoverish(World world)
    {
        var user = world.Players.Single(player => player.Id == Common.userId).Info;
        (user.money, user.game_money, user.metal, user.particle) = (0, 0, 0, 0);
    }

    private static void EnterPlayground(GameDriver driver, int round)
    {
        if (round % RoundsBetweenLogins == RoundsBetweenLogins - 1)
        {
            return;
        }

        driver.Enter();
        GameDriver.Main.openScene(WinName.City);
        driver.WaitUntil(() => IncClass.isShown(WinName.SysWin) && !IncClass.isShown(nameof(LoadingWin)), "the city", 20);
        if (round % RoundsBetweenPoverty == 1)
        {
            driver.Server.Do(Impoverish);
        }
    }

    private bool GoesOn(int clicks) => Clicks < clicks && failedRounds < MostFailedRounds;

    private void PlayRound(int clicks, int round, Situation? situation)
    {
        var (language, steps) = (Languages[round % Languages.Length], new Queue<string>());
        try
        {
            using var driver = situation?.NewGame(language) ?? new GameDriver(settings: ServerSettings.Playground, language: language);
            using var watch = new FaultWatch(driver);
            Common.random = new(random.Next());
            if (situation is null)
            {
                EnterPlayground(driver, round);
            }
            else
            {
                situation.Arrange(driver);
            }

            Prepare?.Invoke(driver);
            Visits.Begin(situation is null ? Visit.FromPlayground : Visit.FromSituation);
            Wander(driver, new MonkeyHands(driver, random, watch, steps), clicks, situation is null ? StepsPerRound : StepsPerSituation);
        }
        catch (DriverException error)
        {
            failedRounds++;
            var place = $"Seed {seed}, click {Clicks}, language {language}, from {situation?.Name ?? "the playground"}. The last steps:";
            var report = string.Join(Environment.NewLine, [error.Message, place, .. steps.Select(step => $"  {step}")]);
            var kind = string.Concat(error.Message.Split('\n').Take(2).SelectMany(line => line).Where(letter => !char.IsDigit(letter)));
            if (failures.TryAdd(kind, report))
            {
                Failed?.Invoke(report);
            }
        }
    }

    private void Wander(GameDriver driver, MonkeyHands hands, int clicks, int mostSteps)
    {
        curiosity.See([]);
        for (int step = 1, atLogin = 0; step <= mostSteps && atLogin < StepsAtLogin && Clicks < clicks; step++)
        {
            curiosity.Wanted = wanted.Length > 0 ? wanted[Clicks / ClicksPerTurn % wanted.Length] : null;
            atLogin += Windows.IsOpen(WinName.LoginWin) ? 1 : 0;
            Step(hands, Target.AllOn(driver.Stage));
            Visits.Look();
            if (step % StepsBetweenWaysHome == 0)
            {
                curiosity.See(Target.AllOn(driver.Stage));
                WayHome.Go(driver, hands, random);
            }
        }

        WayHome.Go(driver, hands, random);
    }

    private void Step(MonkeyHands hands, List<Target> targets)
    {
        curiosity.See(targets);
        switch (random.Next(1000))
        {
            case < 3:
                hands.CutLine();
                break;
            case < 6:
                hands.SkipTime();
                break;
            case < 12:
                hands.Resize();
                break;
            case < 35:
                hands.PressKey();
                break;
            case < 60:
                hands.TurnWheel();
                break;
            case < 110:
                hands.Drag(targets);
                break;
            case < 180:
                Clicks++;
                hands.ClickAnywhere();
                break;
            case >= 200 when targets.Count > 0:
                Clicks++;
                hands.Use(curiosity.Choose(targets, random), targets);
                if (curiosity.IsFirstPress || random.Next(PressesPerWait) == 0)
                {
                    // Some effects of a press, such as a change of scene, come late.
                    hands.Wait(LateSeconds);
                }

                break;
            default:
                hands.Wait(random.NextDouble() * 5);
                break;
        }
    }
}
