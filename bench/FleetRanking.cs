using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Bench;

/// <summary>
/// The ranking of fleets, which the window opens on: the server lines up dozens of fleets, and the window shows a hundred ships.
/// </summary>
internal static class FleetRanking
{
    private const int Openings = 5;

    public static string Measure()
    {
        using var driver = GameDriver.InPlayground();
        var (answers, frames) = (new List<double>(), new List<double>());
        for (var i = 0; i < Openings; i++)
        {
            answers.Add(Timing.Milliseconds(() =>
                driver.Server.Do(world => world.Module<Rankings>().Handle(world.Players.Single(), new send_get_team_power_rank_list()))));
            Main.Open<UserRankWin>();
            frames.Add(Enumerable.Range(0, 60).Max(_ => Timing.Milliseconds(() => driver.Frame())));
            UserRankWin.Instance!.closeWin();
            driver.Run(0.5);
        }

        return $"server {answers[0]:F0} ms at first, {answers.Min():F0} ms later; longest frame {frames[0]:F0} ms at first, {frames.Min():F0} ms later";
    }
}
