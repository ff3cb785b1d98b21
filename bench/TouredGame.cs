using System.Diagnostics;
using Voidrim.Art;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Shots;

namespace Voidrim.Bench;

/// <summary>
/// The process that <see cref="TourMemory"/> measures. It is put together as the program is, with window, sound, saves and picture
/// cache, but a driver plays it: one client goes to every window by the scenes of the tour, faster than a player could.
/// </summary>
internal sealed class TouredGame
{
    public const string Name = "toured-game";

    private const int Rounds = 2, Battles = 10;
    private const string Fleet = "5015 3025 4015 2035 1015", Outlaws = "5511 3511 4511 2511 1511";

    private readonly GameDriver driver;
    private readonly GameWindow window;
    private readonly ServerSettings settings;
    private readonly string[] windows = [.. GameDriver.AllWindows];
    private readonly HashSet<string> shown = [];
    private bool isInRealTime;

    /// <summary>Otherwise frames are left out while the screen is busy.</summary>
    private bool drawsEveryFrame;

    private TouredGame(GameDriver driver, GameWindow window, ServerSettings settings)
    {
        this.driver = driver;
        this.window = window;
        this.settings = settings;
        driver.Stage.Pictures.IsUnwatched = false;

        // One world goes through scenes that are written for many.
        driver.Auditor.Rests = true;
        window.Attach(driver.Stage);
        driver.FrameEnded += ShowFrame;
    }

    /// <summary>Writes a line for each round; and to the error stream, the scenes that could not be played to their end.</summary>
    /// <param name="scenes">Each the name of a scene and those of the windows that it shows, with spaces between.</param>
    public static int Run(string[] scenes)
    {
        var folder = Folders.Data(Game.Name);
        using var claim = Folders.Claim(folder);
        using var log = new LogFile(Path.Combine(folder, "game.log"), TextWriter.Null);
        using var window = new GameWindow(Game.Name, Wordmark.DrawIcon);
        var stage = Game.MakeStage(new Desktop(), folder, Folders.Cache(Game.Name), hasSound: true);
        using var sound = new SoundDevice(stage.Sounds);
        var settings = new ServerSettings { IsPlayground = true, Folder = Path.Combine(folder, "world") };
        using var driver = new GameDriver(stage, settings);
        var game = new TouredGame(driver, window, settings);
        game.Look();
        for (var round = 0; round < Rounds; round++)
        {
            Console.WriteLine(game.PlayRound([.. scenes.Select(scene => scene.Split(' '))]));
        }

        return 0;
    }

    private string PlayRound(string[][] scenes)
    {
        foreach (var scene in scenes.Where(ShowsMore))
        {
            Play(scene[0], isPlayedOn: true);
        }

        // Scenes are written for a new world, and some have not found this one as they need it. It comes back from its save.
        LogOut();
        var leftAt = driver.Server.Clock.Now;
        foreach (var scene in scenes.Where(ShowsMore))
        {
            driver.Restart();
            Play(scene[0], isPlayedOn: false);
            LogOut();
        }

        driver.Restart(settings: settings with { StartTime = leftAt });
        GoHome();
        for (var battle = 0; battle < Battles; battle++)
        {
            Fight();
        }

        isInRealTime = true;
        driver.Run(Memory.LookAround);
        isInRealTime = false;
        using var process = Process.GetCurrentProcess();
        var missed = windows.Except(shown).ToList();
        shown.Clear();
        return $"{process.WorkingSet64 / 1e6:F0} MB (peak {process.PeakWorkingSet64 / 1e6:F0}) after "
            + $"{windows.Length - missed.Count} of {windows.Length} windows"
            + (missed.Count > 0 ? $", without {string.Join(", ", missed)}" : "");
    }

    private bool ShowsMore(string[] scene) => !scene.Skip(1).All(shown.Contains);

    private void Play(string scene, bool isPlayedOn)
    {
        Action[] steps = [() => Scenes.Play(scene, driver, isPlayedOn), Look, GoHome];
        foreach (var step in steps)
        {
            try
            {
                step();
            }
            catch (Exception error)
            {
                // The result names the windows that are missed for this.
                Console.Error.WriteLine($"{scene}{(isPlayedOn ? "" : ", in a new world")}: {error.Message}");
            }
        }
    }

    private void LogOut()
    {
        // As every scene expects it: just started, past the film, before the agreement, and with nobody who would be logged in at once.
        Common.isFirstLoad = true;
        Common.isNeedCheckId = false;
        driver.Stage.Preferences.Set(PrefsName.IsFirstRun, 1);
        Array.ForEach([PrefsName.IsNoTipAgreement, PrefsName.PreAccount, PrefsName.IsHadEvalute], driver.Stage.Preferences.Remove);
        var visitor = PrefsName.VisitorAccount_ + Common.PlatCode;
        Array.ForEach([PrefsName.PrePassword, visitor, $"Former{visitor}"], login => driver.Stage.Secrets.Set(login, ""));
        IncClass.returnLoginWin(false);
        driver.WaitFor("Main/LoginWin");
        Look();
    }

    /// <summary>Waits until the screen shows what is open with all its pictures.</summary>
    private void Look()
    {
        drawsEveryFrame = true;
        driver.Frame();
        driver.WaitUntil(() => driver.Stage.Pictures.Open == 0, "the pictures", 120);
        driver.Frame();
        driver.Frame();
        drawsEveryFrame = false;
    }

    private void GoHome()
    {
        if (Windows.IsOpen(WinName.LoginWin))
        {
            driver.Enter();
        }

        driver.WaitUntil(() => !driver.IsLoading, "the scene", 120);
        Client.Battle.Instance?.closeWin();
        driver.WaitUntil(() => !driver.IsLoading, "the scene", 120);
        foreach (var name in windows.Except([WinName.CityWin, WinName.SysWin, WinName.Map, WinName.Battle, nameof(LoadingWin)]))
        {
            Windows.Close(name);
        }

        if (!IncClass.isShown(WinName.CityWin))
        {
            Main.Instance.openScene(WinName.City);
        }

        driver.WaitUntil(() => IncClass.isShown(WinName.CityWin) && !driver.IsLoading, "the city", 120);
        driver.Run(0.3);
    }

    private void Fight()
    {
        driver.Server.Do(world => Skirmish.Open(world.Players.Single(player => player.Id == Common.userId), Fleet, Outlaws));
        driver.WaitForBattle();
        driver.WaitFor("Main/BattleReportWin", 200);
        Look();
        GoHome();
    }

    private void ShowFrame()
    {
        window.Show();
        while (drawsEveryFrame && driver.Stage.NeedsDrawing)
        {
            Thread.Sleep(1);
            window.Show();
        }

        if (drawsEveryFrame)
        {
            shown.UnionWith(windows.Where(IncClass.isShown));
        }

        // The driver must not outrun the making of pictures.
        if (isInRealTime || driver.Stage.Pictures.Open > 0)
        {
            Thread.Sleep(TimeSpan.FromSeconds(Clock.Step));
        }
    }
}
