using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// A test in which a player does something in the running game. The derived class starts the game. What is still open at the end must say
/// what the server would answer now.
/// </summary>
/// <param name="pause">The seconds that pass after a click.</param>
public abstract class Errand(double pause = 0.5) : IDisposable
{
    private SecondLook? look;
    private string? folder;

    protected GameDriver Driver
    {
        get;
        set
        {
            field = value;
            look?.Dispose();
            look = new(value);
        }
    } = null!;

    /// <summary>Where the server keeps its world for a game that is closed and opened again.</summary>
    protected string Folder => folder ??= Directory.CreateTempSubdirectory("voidrim").FullName;

    protected string Tip => Driver.Text("Main/WordTipWin/AnchorTop/tipInfo");

    public virtual void Dispose()
    {
        try
        {
            var isPlaying = Common.userId > 0 && Net.IsConnected && !Driver.Auditor.Rests;
            var hasPassed = TestContext.Current.TestState is { Result: TestResult.Passed };
            var stale = isPlaying && hasPassed ? look!.FindStale(SecondLook.MostTexts) : [];
            Assert.True(stale.Count == 0, string.Join(Environment.NewLine, stale));
        }
        finally
        {
            look?.Dispose();
            Driver.Dispose();
            if (folder is not null)
            {
                Directory.Delete(folder, recursive: true);
            }

            GC.SuppressFinalize(this);
        }
    }

    protected void OnServer(Action<Player> change) => OnServer((_, player) => change(player));

    protected void OnServer(Action<World, Player> change)
    {
        Driver.Server.Do(world => change(world, world.Find(Common.userId)!));
        Driver.Run(0.2);
    }

    protected T OnServer<T>(Func<Player, T> work)
    {
        T result = default!;
        OnServer((_, player) => result = work(player));
        return result;
    }

    protected void AssertTip(int text, params object[] values) =>
        Assert.Contains(IncClass.Inter(text, values), Driver.Texts("Main/WordTipWin"));

    protected void Click(params string[] paths)
    {
        foreach (var path in paths)
        {
            Driver.Click(FullPath(path));
            Driver.Run(pause);
        }
    }

    protected void Click(Node node)
    {
        Driver.Click(node);
        Driver.Run(pause);
    }

    /// <summary>An errand that stays in one window may name its controls from there.</summary>
    protected virtual string FullPath(string path) => path;
}
