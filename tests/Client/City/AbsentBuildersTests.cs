/*
 * Checks that building work outlives the server that began it and ends while the player is away.
 * Two drivers run one after the other and share nothing but the folder, where the server keeps its
 * state.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The server remembers what is being built, and its builders go on alone.</summary>
public sealed class AbsentBuildersTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Work_that_has_begun_is_done_when_the_player_comes_back()
    {
        using (var driver = Play())
        {
            Net.send(new send_build_up { build_id = BuildId.Core });
            driver.Run(1);
            Assert.DoesNotContain("[Lv.2]", Name(driver));
        }

        using (var driver = Play())
        {
            // Still the old level, so the rise seen below comes from the time spent away.
            Assert.DoesNotContain("[Lv.2]", Name(driver));
            Net.Leave();
            // More than the work takes, and passed while no player is connected.
            driver.Server.Advance(60);
            driver.Enter();
            CityWin.Instance!.refreshData();
            driver.Run(0.5);
            Assert.Contains("[Lv.2]", Name(driver));
        }
    }

    private static string Name(GameDriver driver) => driver.Text("Main/CityWin/buildPanel/movePanel/coreBox/buildName");

    private GameDriver Play()
    {
        var driver = new GameDriver(settings: new ServerSettings { Folder = folder });
        driver.Enter();
        driver.OpenWindow<CityWin>();
        return driver;
    }
}
