using Voidrim.Driver;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Another server may send what ours never does. OTHER_SERVER_SEED in the environment picks other contents.</summary>
public sealed class OtherServerTests
{
    private static readonly int Seed = int.Parse(Environment.GetEnvironmentVariable("OTHER_SERVER_SEED") ?? "1");

    private readonly List<string> failures = [];

    [Fact]
    public void Every_window_outlasts_each_of_its_messages_with_any_content()
    {
        var waiting = OtherServer.Messages.SelectMany(id => Routes.Of(id)).Intersect(GameDriver.AllWindows).ToList();
        foreach (var scene in Scenes.Named(Scenes.Everything).TakeWhile(_ => waiting.Count > 0))
        {
            foreach (var window in ShownBy(scene, waiting))
            {
                waiting.Remove(window);
                Send(OtherServer.Messages.Where(id => Routes.Of(id).Contains(window)), window, driver => Scenes.Play(scene, driver));
            }
        }

        Assert.Empty(waiting);
        Assert.True(failures.Count == 0, string.Join(Environment.NewLine, failures));
    }

    [Theory]
    [InlineData(WinName.City, WinName.CityWin)]
    [InlineData(WinName.Map, WinName.Map)]
    public void The_game_outlasts_every_message_while_no_window_is_open(string scene, string view)
    {
        Send(OtherServer.Messages, view, driver =>
        {
            driver.Enter();
            GameDriver.Main.openScene(scene);
            driver.WaitUntil(() => IncClass.isShown(WinName.SysWin) && !IncClass.isShown(nameof(LoadingWin)), "the scene", 20);
        });
        Assert.True(failures.Count == 0, string.Join(Environment.NewLine, failures));
    }

    private static List<string> ShownBy(string scene, List<string> windows)
    {
        using var driver = Scenes.NewGame();
        Scenes.Play(scene, driver);
        return windows.FindAll(IncClass.isShown);
    }

    /// <summary>A new game begins whenever a message has closed the window, or has led to a failure.</summary>
    private void Send(IEnumerable<ushort> ids, string window, Action<GameDriver> open)
    {
        var messages = new Queue<(ushort Id, Content Content)>(ids.SelectMany(id => Enum.GetValues<Content>().Select(content => (id, content))));
        while (messages.Count > 0)
        {
            var last = messages.Peek();
            using var driver = Scenes.NewGame();
            open(driver);
            using var server = new OtherServer(driver, Seed);
            try
            {
                do
                {
                    last = messages.Dequeue();
                    server.Send(last.Id, last.Content);
                }
                while (messages.Count > 0 && IncClass.isShown(window) && Net.IsConnected);

                server.CheckThatItCloses(window);
            }
            catch (DriverException error)
            {
                failures.Add($"{window} after {last}: {error.Message}");
            }
        }
    }
}
