using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;

namespace Voidrim.Driver;

/// <summary>
/// Plays at random in the playground and reports what goes wrong. It knows no window: it presses what a pointer can reach. It plays in
/// rounds, each in a new world and another language; a failure ends only its round.
/// </summary>
/// <param name="wanted">Windows to concentrate on in turn, once it has found the way to them.</param>
public sealed class Monkey(int seed, params string[] wanted)
{
    private const int StepsPerRound = 800;
    private const int StepsBetweenWaysHome = 100;
    private const int ClicksPerTurn = 150;
    private const int StepsAtLogin = 60;
    private const int RoundsBetweenLogins = 8;
    private const int RoundsBetweenPoverty = 5;
    private const int MostFailedRounds = 20;
    private const int PressesPerWait = 4;
    private const double LateSeconds = 1.5;

    private static readonly string[] Languages = [LanguageKey.en, LanguageKey.ru, LanguageKey.cn, LanguageKey.jp, LanguageKey.kr, LanguageKey.tc];

    private readonly Random random = new(seed);
    private readonly Curiosity curiosity = new();
    private readonly List<string> unreached = [.. GameDriver.AllWindows];
    private readonly Dictionary<string, string> failures = [];

    /// <summary>Changes each new game before the monkey is let in.</summary>
    public Action<GameDriver>? Prepare { get; init; }

    public int Clicks { get; private set; }

    /// <summary>How many different controls it has pressed.</summary>
    public int Controls => curiosity.Pressed;

    public IReadOnlyList<string> Unreached => unreached;

    /// <summary>Each different failure once, with the seed and the last steps before it.</summary>
    public IReadOnlyCollection<string> Failures => failures.Values;

    public void Play(int clicks)
    {
        for (int round = 0, failed = 0; Clicks < clicks && failed < MostFailedRounds; round++)
        {
            var (language, steps) = (Languages[round % Languages.Length], new Queue<string>());
            try
            {
                PlayRound(clicks, language, round, steps);
            }
            catch (DriverException error)
            {
                failed++;
                string[] lines = [error.Message, $"Seed {seed}, click {Clicks}, language {language}. The last steps:", .. steps.Select(step => $"  {step}")];
                failures.TryAdd(string.Concat(error.Message.Split('\n')[0].Where(letter => !char.IsDigit(letter))), string.Join(Environment.NewLine, lines));
            }
        }
    }

    /// <summary>With full stores nothing is ever refused.</summary>
    private static void Impoverish(World world)
    {
        var user = world.Players.Single(player => player.Id == Common.userId).Info;
        (user.money, user.game_money, user.metal, user.particle) = (0, 0, 0, 0);
    }

    private void PlayRound(int clicks, string language, int round, Queue<string> steps)
    {
        using var driver = new GameDriver(settings: ServerSettings.Playground, language: language);
        using var watch = new FaultWatch(driver);
        var hands = new MonkeyHands(driver, random, watch, steps);
        Common.random = new(random.Next());
        if (round % RoundsBetweenLogins != RoundsBetweenLogins - 1)
        {
            driver.Enter();
            GameDriver.Main.openScene(WinName.City);
            driver.WaitUntil(() => IncClass.isShown(WinName.SysWin) && !IncClass.isShown(nameof(LoadingWin)), "the city", 20);
            if (round % RoundsBetweenPoverty == 1)
            {
                driver.Server.Do(Impoverish);
            }
        }

        Prepare?.Invoke(driver);
        curiosity.See([]);
        for (int step = 1, atLogin = 0; step <= StepsPerRound && atLogin < StepsAtLogin && Clicks < clicks; step++)
        {
            curiosity.Wanted = wanted.Length > 0 ? wanted[Clicks / ClicksPerTurn % wanted.Length] : null;
            unreached.RemoveAll(IncClass.isShown);
            atLogin += Windows.IsOpen(WinName.LoginWin) ? 1 : 0;
            Step(hands, Target.AllOn(driver.Stage));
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
