using System.Diagnostics;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Bench;

/// <summary>
/// Cuts the line a hundred times at random moments, also while windows wait for answers and while the game reconnects, and pushes
/// something into each gap. The player must be back each time, with every push and without a second copy of any window.
/// </summary>
internal static class LostLines
{
    private const int Cuts = 100;
    private const int Seed = 1;

    public static string Measure()
    {
        var random = new Random(Seed);
        var clock = Stopwatch.StartNew();
        using var driver = GameDriver.InGame();
        driver.OpenWindow(WinName.CityWin);
        var (away, longest) = (0.0, 0.0);
        for (var cut = 1; cut <= Cuts; cut++)
        {
            driver.Run(random.NextDouble() * 4);
            if (random.Next(2) == 0)
            {
                Net.send(send_get_bag_list.Id);
            }

            if (random.Next(4) == 0)
            {
                GameDriver.Main.OpenWindow(WinName.GmWin);
            }

            driver.Server.Cut();
            var money = Common.userVo.money;
            driver.Server.Do(world => world.Players.Single().Give(GoodsSort.Money, 0, cut));
            var start = driver.Stage.Clock.Now;
            if (random.Next(3) == 0)
            {
                driver.Run(random.NextDouble() * 2);
                driver.Server.Cut();
            }

            driver.WaitUntil(() => Common.userVo.money == money + cut && Net.IsConnected && !Windows.IsOpen(WinName.WaitWin),
                $"cut {cut} to be mended", 60);
            var seconds = driver.Stage.Clock.Now - start;
            (away, longest) = (away + seconds, Math.Max(longest, seconds));
            if (GameDriver.Main.Node.Children.GroupBy(window => window.Name).FirstOrDefault(copies => copies.Count() > 1) is { } copies)
            {
                throw new DriverException($"After cut {cut} there are {copies.Count()} of {copies.Key}");
            }
        }

        return $"{Cuts} of {Cuts} mended, after {away / Cuts:F1} s, at most {longest:F1} s of the game's time ({clock.Elapsed.TotalSeconds:F0} s for all)";
    }
}
