using System.Diagnostics;
using System.Text;

namespace Voidrim.Driver;

/// <summary>The real game in a window on a virtual screen.</summary>
public sealed class RunningGame : IDisposable
{
    private readonly Process process;
    private readonly StringBuilder log = new();
    private readonly ManualResetEventSlim isOpen = new();

    public RunningGame(VirtualScreen screen, params string[] arguments)
    {
        process = screen.Start("dotnet", [Program(), .. arguments]);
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

    /// <summary>Waits for the first picture, from which on the game takes input.</summary>
    public void WaitUntilOpen(double seconds = 60)
    {
        if (!isOpen.Wait(TimeSpan.FromSeconds(seconds)))
        {
            throw new DriverException($"The game has shown nothing within {seconds} s. {Log}");
        }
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
    private static string Program()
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
