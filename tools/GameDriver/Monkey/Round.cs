using Voidrim.Client;

namespace Voidrim.Driver;

/// <summary>
/// The monkey's steps in one game: mostly presses that its curiosity asks for, and between them anything else that can happen.
/// </summary>
internal sealed class Round(GameDriver driver, MonkeyHands hands, Curiosity curiosity, Visits visits, Random random)
{
    private const int StepsBetweenWaysHome = 100;
    private const int MostStepsAtLogin = 60;
    private const int PressesPerWait = 4;

    /// <summary>Some effects of a press, such as a change of scene, come late.</summary>
    private const double LateSeconds = 1.5;

    private const double GlanceSeconds = 0.3;
    private const int MostGlances = 5, MostIdleSeconds = 40;

    private int stepsAtLogin;
    private int nextWayHome = StepsBetweenWaysHome;

    public int Steps { get; private set; }

    public int Clicks { get; private set; }

    /// <summary>Few ways lead from the login into the game, so the monkey doesn't stay there for long.</summary>
    public bool IsStuck => stepsAtLogin >= MostStepsAtLogin;

    public void Step()
    {
        Steps++;
        stepsAtLogin += Windows.IsOpen(WinName.LoginWin) ? 1 : 0;
        if (curiosity.IsOnItsWay)
        {
            Press();
        }
        else if (Steps >= nextWayHome)
        {
            nextWayHome = Steps + StepsBetweenWaysHome;
            hands.LookAgain();
            WayHome.Go(driver, hands, random);
        }
        else
        {
            DoAnything();
        }
    }

    private void DoAnything()
    {
        switch (random.Next(1000))
        {
            case < 3:
                hands.CutLine();
                break;
            case < 6:
                hands.SkipTime();
                break;
            case < 12:
                hands.Resize();
                break;
            case < 22:
                hands.AwaitNeighbour();
                break;
            case < 45:
                hands.PressKey();
                break;
            case < 80:
                hands.TurnWheel(Target.AllOn(driver.Stage));
                break;
            case < 125:
                hands.Drag(Target.AllOn(driver.Stage));
                break;
            case < 185:
                Clicks++;
                hands.ClickAnywhere();
                break;
            case < 187:
                hands.Wait(MostIdleSeconds);
                hands.LookAgain();
                break;
            case < 205:
                hands.Wait(random.NextDouble() * 5);
                break;
            case < 215:
                hands.LookAgain();
                break;
            default:
                Press();
                break;
        }
    }

    private void Press()
    {
        var (targets, openings) = (Target.AllNear(driver.Stage), visits.Openings);
        if (targets.Count == 0)
        {
            hands.Wait(LateSeconds);
            return;
        }

        Clicks++;
        var target = curiosity.Choose(targets);
        var isCareful = curiosity.IsOnItsWay || curiosity.IsFirstPress || curiosity.Sought.Count > 0;
        hands.Use(target, targets, isPlain: isCareful);
        if (curiosity.IsOnItsWay)
        {
            for (var glances = 0; glances < MostGlances && !curiosity.IsWayOpen(Target.AllNear(driver.Stage)); glances++)
            {
                hands.Wait(GlanceSeconds);
            }

            // What comes with the server's answer belongs to what the press brings up.
            hands.Wait(GlanceSeconds);
        }
        else if (isCareful || random.Next(PressesPerWait) == 0)
        {
            hands.Wait(LateSeconds);
        }
        else
        {
            // Hasty presses find faults, but teach nothing.
            return;
        }

        curiosity.See(Target.AllNear(driver.Stage), hasOpenedWindow: visits.Openings > openings);
    }
}
