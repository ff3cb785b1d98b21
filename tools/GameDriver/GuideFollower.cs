using System.Numerics;
using Voidrim.Client;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>A player who does only what the guide shows: presses its frame, draws the way of its hand, or clicks its words away.</summary>
public static class GuideFollower
{
    private const string Guide = "Main/NewGuideWin";

    /// <summary>The step that can be seen now.</summary>
    public static new_guide_config? Shown => NewGuideWin.Instance is { isShowNewGuide: true } guide ? guide.newGuideConfigVo : null;

    /// <summary>Follows the guide until it shows a wanted step, or has ended.</summary>
    public static void FollowGuide(this GameDriver driver, Func<new_guide_config, bool>? stopsAt = null)
    {
        while (true)
        {
            driver.WaitUntil(() => Shown is not null || NewGuideWin.Instance is null,
                $"the guide to show step {NewGuideWin.Instance?.newGuideConfigVo?.Id} or the next", 90);
            if (Shown is not { } step)
            {
                return;
            }

            // Time to read, in which the view comes to rest.
            driver.Run(1);
            if (Shown != step)
            {
                continue;
            }

            if (stopsAt?.Invoke(step) is true)
            {
                return;
            }

            driver.TakeStep(step);
            driver.WaitUntil(() => NewGuideWin.Instance?.newGuideConfigVo != step, $"step {step.Id} to end", step.IsLock ? 60 : 1);
        }
    }

    internal static void TakeStep(this GameDriver driver, new_guide_config step)
    {
        var frame = driver.Get($"{Guide}/clickFrame");
        var start = frame.IsShown ? frame.WorldPosition : Vector2.Zero;
        var end = step.IsPress ? driver.Get($"{Guide}/dragHint").Get<DragHint>()!.Goal : start;
        if (Vector2.Max(Vector2.Abs(start), Vector2.Abs(end)) is var far
            && (far.X > driver.Stage.Size.X / 2 || far.Y > driver.Stage.Size.Y / 2))
        {
            throw new DriverException($"Step {step.Id} points beyond the screen: {start}, {end}");
        }

        driver.PointerDown(start);
        driver.Run(step.IsPress ? 0.3 : 0.05);
        driver.PointerMoved(end);
        driver.Frame();
        driver.PointerUp(end);
    }
}
