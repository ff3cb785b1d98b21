using Voidrim.Client;
using Voidrim.Driver;

namespace Voidrim.Bench;

/// <summary>What the process holds when a player has logged in and sees the city.</summary>
internal static class Memory
{
    public static string Measure()
    {
        using var driver = GameDriver.InGame();
        driver.OpenWindow(WinName.CityWin);
        for (var i = 0; i < 60; i++)
        {
            driver.Frame();
            driver.Picture().Dispose();
        }

        GC.Collect(2, GCCollectionMode.Aggressive, true, true);
        Console.WriteLine($"managed {GC.GetTotalMemory(true) / 1e6:F0} committed {GC.GetGCMemoryInfo().TotalCommittedBytes / 1e6:F0}, private {System.Diagnostics.Process.GetCurrentProcess().PrivateMemorySize64 / 1e6:F0}");
        Console.WriteLine(string.Join('\n', File.ReadLines("/proc/self/status").Where(l => l.StartsWith("Rss") || l.StartsWith("VmRSS") || l.StartsWith("VmHWM"))));
        return $"{Environment.WorkingSet / 1e6:F0} MB";
    }
}
