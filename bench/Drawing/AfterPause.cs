using Voidrim.Driver;
using Voidrim.Engine;

namespace Voidrim.Bench.Drawing;

/// <summary>
/// How long the first input after a pause holds the game up: main-thread time of the longest frame while a dialog comes over the city,
/// on a machine without a graphics card. A pause of two seconds is too short for anything to be tidied up.
/// </summary>
internal static class AfterPause
{
    private const double Short = 2, Long = 25;
    private const int Times = 9, FramesToCome = 30;

    public static string Measure()
    {
        using var driver = GameDriver.InPlayground();
        driver.OpenCity();
        var stage = driver.Stage;
        stage.Pictures.IsUnwatched = false;
        stage.IsPlain = true;
        stage.Resize(1600, 900);
        using var frames = new FrameRecorder(stage);
        using var screen = new Bands(1600, 900);
        var housekeeping = new Housekeeping(stage);
        Pause(Long);
        var (first, other) = (new List<double>(), new List<double>());
        for (var i = 0; i < Times; i++)
        {
            first.Add(OpenDialog(Long));
            other.Add(OpenDialog(Short));
        }

        return FormattableString.Invariant($"{first.Median():0.0} ms, {other.Median():0.0} ms after a short one");

        double OpenDialog(double pause)
        {
            Pause(pause);
            PressEscape();
            var longest = Enumerable.Range(0, FramesToCome).Max(_ => Frame());
            PressEscape();
            Pause(1);
            return longest;
        }

        void Pause(double seconds)
        {
            for (var end = stage.Clock.Now + seconds; stage.Clock.Now < end || stage.Pictures.Open > 0;)
            {
                Frame();
            }
        }

        void PressEscape()
        {
            housekeeping.NoteInput(stage.Clock.Now);
            stage.Input.KeyDown(Key.Escape);
            stage.Input.KeyUp(Key.Escape);
        }

        double Frame()
        {
            Frame? frame = null;
            var time = Timing.Milliseconds(() =>
            {
                stage.Advance(Clock.Step);
                frame = stage.NeedsDrawing ? frames.Record(screen.Width, screen.Height) : null;
                housekeeping.Step(stage.Clock.Now);
            });
            if (frame is not null)
            {
                screen.Draw(frame.Picture, frame.Parts);
                frame.Dispose();
            }

            return time;
        }
    }
}
