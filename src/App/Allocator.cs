using System.Runtime.InteropServices;

namespace Voidrim.App;

/// <summary>
/// The pixels of pictures come and go in large pieces. Linux' own allocator learns from the first that are freed to keep the later ones,
/// which in the end is a hundred megabytes that nobody uses. The small ones that lie between others it gives back only when asked.
/// </summary>
internal static partial class Allocator
{
    private const int MapThreshold = -3;
    private const int LargePiece = 256 << 10;

    /// <summary>Heaps that all threads share. It would be eight for each core, and every one keeps what it has held at most.</summary>
    private const int MostArenas = -8;
    private const int Arenas = 4;

    private static readonly TimeSpan TrimPause = TimeSpan.FromSeconds(5);

    public static void ReturnFreeMemory()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        try
        {
            _ = SetOption(MapThreshold, LargePiece);
            _ = SetOption(MostArenas, Arenas);
            _ = Task.Run(TrimForEver);
        }
        catch (EntryPointNotFoundException)
        {
            // Another allocator than the usual one, without these settings.
        }
    }

    private static async Task TrimForEver()
    {
        using var timer = new PeriodicTimer(TrimPause);
        while (await timer.WaitForNextTickAsync())
        {
            _ = Trim(0);
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint spare);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
