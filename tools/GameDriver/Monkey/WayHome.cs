using System.Text.RegularExpressions;
using Voidrim.Client;

namespace Voidrim.Driver;

/// <summary>Proves that clicks lead from the present screen back to the city. The login, where a session ends, counts too.</summary>
internal static partial class WayHome
{
    private const int QuickTries = 60;
    private const int MostTries = 240;

    /// <summary>What the quick tries have not ended may be a battle, which ends by itself.</summary>
    private const double SlowPause = 4;

    /// <summary>How much more often a control is tried whose name promises a way out.</summary>
    private const double ExitBonus = 4;

    public static void Go(GameDriver driver, MonkeyHands hands, Random random)
    {
        var tries = new Dictionary<string, int>();
        for (var step = 0; step < MostTries; step++)
        {
            // The guide lets nobody go before its end, and some of its steps are no clicks.
            if (GuideFollower.Shown is { CanBeLeft: false } lesson)
            {
                hands.TakeStepOfGuide(lesson);
                continue;
            }

            var targets = Target.AllOn(driver.Stage);
            if (Windows.IsOpen(WinName.LoginWin) || IsInCity(targets))
            {
                return;
            }

            if (targets.MinBy(target =>
                (tries.GetValueOrDefault(target.Key) + 1 + random.NextDouble()) / (IsExit(target) ? ExitBonus : 1)) is { } best)
            {
                tries[best.Key] = tries.GetValueOrDefault(best.Key) + 1;
                hands.Click(best);
            }
            else
            {
                // Some screens go on at a click anywhere.
                hands.ClickAnywhere();
            }

            hands.Wait(step < QuickTries ? 0.4 : SlowPause);
        }

        var open = GameDriver.Main.Node.Children.Where(window => window.IsShown).Select(window => window.Name);
        throw new DriverException($"No click leads back to the city. Open: {string.Join(", ", open)}");
    }

    /// <summary>The city and its overlay can be pressed, and no window is open over them.</summary>
    private static bool IsInCity(List<Target> targets) =>
        targets.Exists(target => target.Window == WinName.CityWin) && targets.Exists(target => target.Window == WinName.SysWin)
        && !targets.Exists(target => target.Area.Node.GetAbove<BaseUI>() is not null);

    private static bool IsExit(Target target) => ExitName().IsMatch(target.Area.Node.Name);

    [GeneratedRegex("close|cancel|back|return|exit|leave|skip|^clickBox$|^cityBt$", RegexOptions.IgnoreCase)]
    private static partial Regex ExitName();
}
