using Voidrim.Driver;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Sends messages of another server to a window. OTHER_SERVER_SEED in the environment picks other contents.</summary>
public abstract class OtherServerSweep
{
    private const double HastySeconds = 0.05;

    private static readonly int Seed = int.Parse(Environment.GetEnvironmentVariable("OTHER_SERVER_SEED") ?? "1");

    private readonly List<string> failures = [];

    private protected void CheckFailures() => Assert.True(failures.Count == 0, string.Join(Environment.NewLine, failures));

    /// <summary>A new game begins whenever a message has closed the window, or has led to a failure.</summary>
    /// <param name="isHasty">
    /// For messages that go to every window: they follow each other closely and are watched together at the end, and one that has closed
    /// the window is not tried with its other contents.
    /// </param>
    private protected void Send(IEnumerable<ushort> ids, string window, Action<GameDriver> open, bool isHasty = false)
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
