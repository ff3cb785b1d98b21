using System.Diagnostics;

namespace Voidrim.Engine;

/// <summary>Shows the newest frame on a screen, so that the game never waits for a driver.</summary>
internal sealed class DrawThread : IDisposable
{
    private const int TidyMilliseconds = 5000;

    private readonly Screen screen;
    private readonly Action wakeMain;
    private readonly AutoResetEvent changed = new(false);
    private readonly Thread thread;
    private Frame? next;
    private long lastTidy;
    private double secondsDrawn;
    private volatile bool isEnding;
    private volatile bool hasShown;
    private volatile bool hasFailed;

    /// <param name="wakeMain">Tells the main thread that something here is worth a look.</param>
    public DrawThread(Screen screen, Action wakeMain)
    {
        this.screen = screen;
        this.wakeMain = wakeMain;
        thread = new Thread(Work) { Name = "Drawing", IsBackground = true };
        thread.Start();
    }

    /// <summary>The last frame has been taken: it is time for a new one.</summary>
    public bool IsFree => Volatile.Read(ref next) is null;

    public bool HasShown => hasShown;

    /// <summary>How long the last frame took.</summary>
    public double SecondsDrawn => Volatile.Read(ref secondsDrawn);

    /// <summary>The device is lost, nothing will be shown any more.</summary>
    public bool HasFailed => hasFailed;

    public void Show(Frame frame)
    {
        Interlocked.Exchange(ref next, frame)?.Dispose();
        changed.Set();
    }

    /// <summary>Draws the last frame once more, after something else has lain over the window.</summary>
    public void ShowAgain() => changed.Set();

    public void Dispose()
    {
        isEnding = true;
        changed.Set();
        screen.Release();
        thread.Join();
        next?.Dispose();
        changed.Dispose();
        screen.Dispose();
    }

    private void Work()
    {
        Frame? frame = null;
        try
        {
            screen.Open();
            while (WaitForChange())
            {
                if (Interlocked.Exchange(ref next, null) is { } newest)
                {
                    frame?.Dispose();
                    frame = newest;
                    wakeMain();
                }

                if (frame is not null)
                {
                    var start = Stopwatch.GetTimestamp();
                    screen.Draw(frame);
                    Volatile.Write(ref secondsDrawn, Stopwatch.GetElapsedTime(start).TotalSeconds);
                    hasShown = true;
                }
            }
        }
        catch (Exception error)
        {
            Log.Warn($"Drawing has to begin anew: {error.Message}");
            hasFailed = true;
            wakeMain();
        }

        frame?.Dispose();
        screen.Close();
    }

    private bool WaitForChange()
    {
        if (!changed.WaitOne(TidyMilliseconds))
        {
            screen.Tidy();
            changed.WaitOne();
        }
        else if (Environment.TickCount64 - lastTidy > TidyMilliseconds)
        {
            screen.Tidy();
            lastTidy = Environment.TickCount64;
        }

        return !isEnding;
    }
}
