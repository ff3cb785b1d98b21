using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer who has read the help of the captains' windows.</summary>
public abstract class CaptainErrand : IDisposable
{
    protected CaptainErrand()
    {
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + WinName.HeroWin, 1);
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + WinName.EmployHeroWin, 1);
    }

    protected GameDriver Driver { get; } = GameDriver.InGame();

    public void Dispose()
    {
        Driver.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static int Held(int item) => IncClass.getBagGoodsInfo(GoodsSort.Item, item)?.num ?? 0;

    protected void OnServer(Action<Player> change)
    {
        Driver.Server.Do(world => change(world.Players.Single()));
        Driver.Run(0.2);
    }

    protected void Click(params string[] paths)
    {
        foreach (var path in paths)
        {
            Driver.Click(path);
            Driver.Run(0.4);
        }
    }

    protected void Confirm() => Click("Main/ConfirmWin/confirmBt");

    protected void AssertTip(int text) => Xunit.Assert.Contains(IncClass.Inter(text), Driver.Texts("Main/WordTipWin"));
}
