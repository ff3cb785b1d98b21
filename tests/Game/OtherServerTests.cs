/*
 * Checks that the client can read each reply and push of the schema, then sends them all while
 * only the city or the map is shown. Send of the base class begins new games as needed and gathers
 * the failures that CheckFailures reports.
 */
using Voidrim.Driver;
using Voidrim.Protocol.Tests;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Another server may send what ours never does.</summary>
public sealed class OtherServerTests : OtherServerSweep
{
    /// <summary>
    /// Distinct, as several ids may share a class.
    /// </summary>
    [Fact]
    public void Every_reply_and_push_of_the_schema_is_sent() => Assert.Equal(
        RandomRecords.Classes.Select(type => type.Name).Where(name => name.StartsWith("recv_", StringComparison.Ordinal)).Order(),
        OtherServer.Messages.Select(id => OtherServer.ClassOf(id)!.Name).Distinct().Order());

    [Theory]
    [InlineData(WinName.City, WinName.CityWin)]
    [InlineData(WinName.Map, WinName.Map)]
    public void The_game_outlasts_every_message_while_no_window_is_open(string scene, string view)
    {
        Send(OtherServer.Messages, view, driver =>
        {
            driver.Enter();
            GameDriver.Main.openScene(scene);
            // Send goes on in the same game only while the view is shown, so the scene must have
            // loaded first.
            driver.WaitUntil(() => IncClass.isShown(WinName.SysWin) && !IncClass.isShown(nameof(LoadingWin)), "the scene", 20);
        });
        CheckFailures();
    }
}
