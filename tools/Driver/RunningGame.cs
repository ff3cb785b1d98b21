using System.Diagnostics;
using System.Text;
using SkiaSharp;

namespace Voidrim.Driver;

/// <summary>The real game in a window on a virtual screen.</summary>
public sealed class RunningGame : IDisposable
{
    private readonly VirtualScreen screen;
    private readonly Process process;
    private readonly StringBuilder log = new();
    private readonly ManualResetEventSlim isOpen = new();

    public RunningGame(VirtualScreen screen, params string[] arguments)
        : this(screen, screen.Start("dotnet", [Program(), .. arguments]))
    {
    }

    /// <param name="process">The game, as somebody else starts it.</param>
    public RunningGame(VirtualScreen screen, Process process)
    {
        this.screen = screen;
        this.process = process;
        process.OutputDataReceived += (_, line) => Read(line.Data);
        process.ErrorDataReceived += (_, line) => Read(line.Data);
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    /// <summary>All that it has written so far.</summary>
    public string Log
    {
        get
        {
            lock (log)
            {
                return log.ToString();
            }
        }
    }

    /// <summary>What the process holds in memory.</summary>
    public double Megabytes
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64 / 1e6;
        }
    }

    /// <summary>What all its threads have taken of the processor so far.</summary>
    public TimeSpan ProcessorTime
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    /// <summary>Waits for the first picture, from which on the game takes input.</summary>
    public void WaitUntilOpen(double seconds = 60)
    {
        if (!isOpen.Wait(TimeSpan.FromSeconds(seconds)))
        {
            throw new DriverException($"The game has shown nothing within {seconds} s. {Log}");
        }
    }

    /// <summary>Ends the film of a first start, as a player may.</summary>
    public void SkipFilm()
    {
        WaitUntilOpen();

        // The window must have got the keyboard.
        Thread.Sleep(TimeSpan.FromSeconds(1));
        screen.Press("Escape");
    }

    /// <summary>Takes a first start through the film, the rules, the guest's button and its question.</summary>
    public void EnterAsGuest()
    {
        SkipFilm();
        ClickMain(60, 248);
        ClickMain(-140, 62);
        Thread.Sleep(TimeSpan.FromSeconds(2));
        screen.Press("Return");
    }

    /// <summary>Clicks the amber button at a place, once it is there.</summary>
    /// <param name="x">From the middle of the window to the right.</param>
    /// <param name="y">Down.</param>
    public void ClickMain(int x, int y)
    {
        var point = WaitForMain(x, y);
        screen.Click(point.X, point.Y);
    }

    /// <summary>Waits until there is an amber button at a place.</summary>
    public SKPointI WaitForMain(int x, int y, double seconds = 60)
    {
        for (var end = DateTime.UtcNow.AddSeconds(seconds); DateTime.UtcNow < end; Thread.Sleep(50))
        {
            var window = screen.Window();
            var point = new SKPointI(window.MidX + x, window.MidY + y);
            using var picture = screen.Picture();
            if (picture.GetPixel(point.X, point.Y) is { Red: > 220, Green: > 120 and < 200, Blue: < 110 })
            {
                return point;
            }
        }

        throw new DriverException($"There is no button at {x}, {y}. {Log}");
    }

    /// <summary>Clicks a place until a window opens: the screen may still be loading or fading in.</summary>
    public void ClickToOpen(int x, int y, string window)
    {
        const int Tries = 12, SecondsEach = 5;
        for (var tries = 1; tries <= Tries; tries++)
        {
            screen.Click(screen.Window().MidX + x, screen.Window().MidY + y);
            if (Opens(window, SecondsEach))
            {
                return;
            }
        }

        throw new DriverException($"A click at {x}, {y} does not open {window}. {Log}");
    }

    /// <summary>Whether a window of the game has opened, or does so within some seconds.</summary>
    public bool Opens(string window, double seconds = 60) =>
        SpinWait.SpinUntil(() => Log.Contains($" {window} opens", StringComparison.Ordinal), TimeSpan.FromSeconds(seconds));

    /// <summary>Closes the window as a player does, and waits for the end.</summary>
    public int Quit()
    {
        screen.Press("alt+F4");
        return WaitForExit();
    }

    /// <summary>Waits for the end of the game and returns its exit code.</summary>
    public int WaitForExit(double seconds = 30) =>
        process.WaitForExit(TimeSpan.FromSeconds(seconds)) ? process.ExitCode : throw new DriverException($"The game does not end. {Log}");

    public void Dispose()
    {
        if (!process.HasExited)
        {
            process.Kill();
            process.WaitForExit();
        }

        process.Dispose();
        isOpen.Dispose();
    }

    /// <summary>All projects are built side by side, in folders named like this one's.</summary>
    public static string Program()
    {
        var kind = Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory));
        return Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "App", kind, "voidrim.dll"));
    }

    private void Read(string? line)
    {
        lock (log)
        {
            log.AppendLine(line);
        }

        if (line?.Contains("The window is open") == true)
        {
            isOpen.Set();
        }
    }
}
