using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Protocol.Tests;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Another server may send what ours never does. OTHER_SERVER_SEED in the environment picks other contents.</summary>
public sealed class OtherServerTests
{
    private const double HastySeconds = 0.05;

    private static readonly int Seed = int.Parse(Environment.GetEnvironmentVariable("OTHER_SERVER_SEED") ?? "1");

    private readonly List<string> failures = [];

    [Fact]
    public void Every_reply_and_push_of_the_schema_is_sent() => Assert.Equal(
        RandomRecords.Classes.Select(type => type.Name).Where(name => name.StartsWith("recv_", StringComparison.Ordinal)).Order(),
        OtherServer.Messages.Select(id => OtherServer.ClassOf(id)!.Name).Distinct().Order());

    /// <summary>What the root handles changes the player's state under any window, and redraws many.</summary>
    [Fact]
    public void Every_window_outlasts_its_own_messages_and_those_of_the_root()
    {
        var waiting = GameDriver.AllWindows.ToList();
        foreach (var scene in Scenes.Named(Scenes.Everything).TakeWhile(_ => waiting.Count > 0))
        {
            foreach (var window in ShownBy(scene, waiting))
            {
                waiting.Remove(window);
                Send(For(window), window, driver => Scenes.Play(scene, driver));
                Send(For(nameof(Main)), window, driver => Scenes.Play(scene, driver), isHasty: true);
            }
        }

        failures.AddRange(waiting.Select(window => $"No scene shows {window}"));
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

    /// <summary>Those that lead to another scene come first, so that the window is still there to be closed after the rest.</summary>
    private static IEnumerable<ushort> For(string window) => OtherServer.Messages.Where(id => Routes.Of(id).Contains(window))
        .OrderByDescending(id => id is recv_battle_id.Id or recv_get_goods_x_y.Id);

    private static List<string> ShownBy(string scene, List<string> windows)
    {
        using var driver = Scenes.NewGame();
        Scenes.Play(scene, driver);
        return windows.FindAll(IncClass.isShown);
    }

    /// <summary>A new game begins whenever a message has closed the window, or has led to a failure.</summary>
    /// <param name="isHasty">
    /// For messages that go to every window: they follow each other closely and are watched together at the end, and one that has closed
    /// the window is not tried with its other contents.
    /// </param>
    private void Send(IEnumerable<ushort> ids, string window, Action<GameDriver> open, bool isHasty = false)
    {
        var messages = new Queue<(ushort Id,
            Content Content)>(ids.SelectMany(id => Enum.GetValues<Content>().Select(content => (id, content))));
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
                    server.Send(last.Id, last.Content, isHasty ? HastySeconds : OtherServer.Seconds);
                }
                while (messages.Count > 0 && IncClass.isShown(window) && Net.IsConnected);

                while (isHasty && messages.TryPeek(out var next) && next.Id == last.Id)
                {
                    messages.Dequeue();
                }

                server.Watch(OtherServer.Seconds);
                server.CheckThatItCloses(window);
            }
            catch (DriverException error)
            {
                failures.Add($"{window} after {last}: {error.Message}");
            }
        }
    }
}
