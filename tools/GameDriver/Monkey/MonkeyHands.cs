using System.Numerics;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What the monkey can do. Each step is noted, and followed by a look for faults.</summary>
internal sealed class MonkeyHands(
    GameDriver driver, Random random, FaultWatch watch, SecondLook look, Visits visits, IdleButtons idle, LateRefusals refusals,
    Action<string> complain, Action<string> note)
{
    private const int DragFrames = 8, MostDrags = 20;
    private const float NearMiddle = 200;
    private const double HoldSeconds = 1, RestSeconds = 0.25;
    private const int MostSkippedSeconds = 2 * Calendar.Hour;

    private static readonly string[] Writings =
    [
        "", " ", "0", "1", "7", "-1", "250", "99999999999", "1.5", "Vega", "correct horse", "someone@example.org", "13800138000",
        "Звёздный флот",
        "星际舰队", "[FF0000]red[-] [url=x]", "a|b,c_d;'\"<&>\\%", new('W', 300),
    ];

    private static readonly Key[] Keys =
    [
        Key.Escape, Key.Escape, Key.Return, Key.Return, Key.Tab, Key.Space, Key.Backspace, Key.Left, Key.Up, Key.PageDown,
    ];
    private static readonly (int Width, int Height)[] Screens =
    [
        (1334, 750), (1920, 1080), (2560, 1080), (1024, 768), (800, 1000), (3840, 2160),
    ];

    /// <summary>Between steps; some are too short for an answer to arrive or a window to close.</summary>
    private static readonly double[] Pauses = [0, 0.05, 0.15, 0.35, 0.35, 0.35, 0.6];

    private Input Input => driver.Stage.Input;

    /// <summary>Clicks a control, now and then twice or for long, or drags it onto another; into a field it types.</summary>
    /// <param name="isPlain">Nothing but a click will do.</param>
    public void Use(Target target, List<Target> all, bool isPlain)
    {
        if (target.Area.Node.Get<InputField>() is not null)
        {
            var text = Any(Writings);
            Do($"type \"{text[..Math.Min(text.Length, 24)]}\" into {target.Area.Node}", () => Type(target.Point, text));
            return;
        }

        switch (isPlain || target.IsAway ? -1 : random.Next(25))
        {
            case 0:
                Do($"hold {target.Area.Node}", () => Click(target.Point, HoldSeconds));
                break;
            case 1:
                Do($"double-click {target.Area.Node}", () =>
                {
                    Click(target.Point);
                    Click(target.Point);
                });
                break;
            case 2 or 3 or 4:
                var others = all.Where(other => other.Window == target.Window && !other.IsAway).GroupBy(other => other.Area.Node.Name)
                    .ToList();
                Drag(target.Point, Any(Any(others).ToList()).Point, HoldSeconds);
                break;
            default:
                Click(target);
                break;
        }
    }

    public void Click(Target target)
    {
        if ((target.IsAway ? BringIntoView(target.Area) : target.Point) is { } point)
        {
            refusals.Watch(driver, target.Window, complain, () =>
                idle.Watch(driver, target, () => Do($"click {target.Area.Node}", () => Click(point))));
        }
    }

    /// <summary>For things of the map and of battles, which are no controls.</summary>
    public void ClickAnywhere()
    {
        var point = Somewhere();
        Do($"click {Describe(point)}", () => Click(point));
    }

    public void Drag(List<Target> targets) =>
        Drag(targets.Count > 0 && random.Next(2) == 0 ? Any(targets).Point : Somewhere(), Somewhere(), random.Next(2) * HoldSeconds);

    /// <summary>Over a list if there is one, for the rows that it hides.</summary>
    public void TurnWheel(List<Target> targets)
    {
        var rows = targets.FindAll(target => target.Area.Node.GetAbove<ScrollView>() is not null);
        var (point, turns) = (rows.Count > 0 ? Any(rows).Point : Somewhere(), random.Next(-8, 5));
        Do($"turn the wheel by {turns} over {Describe(point)}", () => Input.WheelTurned(point, turns));
    }

    public void PressKey()
    {
        var key = Any(Keys);
        Do($"press {key}", () => driver.Press(key));
    }

    public void Resize()
    {
        var (width, height) = Any(Screens);
        Do($"resize to {width} x {height}", () => driver.Stage.Resize(width, height));
    }

    public void TakeStepOfGuide(new_guide_config step) => Do($"take step {step.Id} of the guide", () =>
    {
        // The view comes to rest first.
        driver.Run(1);
        if (GuideFollower.Shown == step)
        {
            driver.TakeStep(step);
        }
    });

    public void CutLine() => Do("cut the line", driver.Server.Cut);

    public void Wait(double seconds) => Do($"wait {seconds:F1} s", () =>
    {
        // Windows may come and go meanwhile.
        for (; seconds > 0; seconds--)
        {
            driver.Run(Math.Min(1, seconds));
            visits.Look();
        }
    });

    /// <summary>Whether what the open windows say is still true.</summary>
    public void LookAgain() => Do("look again", () => look.FindStale(SecondLook.MostTexts).ForEach(complain));

    public void AwaitNeighbour()
    {
        var (name, deed) = Any(Neighbours.Deeds);
        Do($"a commander {name}", () => driver.Server.Do(world => Neighbours.Do(deed, world, random)));
    }

    /// <summary>Lets more time pass than could be played frame by frame.</summary>
    public void SkipTime()
    {
        var seconds = (int)Math.Pow(MostSkippedSeconds, 0.5 + (random.NextDouble() / 2));
        Do($"skip {seconds} s", () =>
        {
            driver.Server.Advance(seconds);
            Common.userVo.system_time += seconds;
            watch.AwaitBacklog();

            // Their own countdowns have missed it.
            look.AskAgain();
        });
    }

    private void Do(string step, Action act)
    {
        note(step);
        act();
        driver.Run(Clock.Step + Any(Pauses));
        visits.Look();
        watch.Check();
    }

    private void Click(Vector2 point, double seconds = Clock.Step)
    {
        driver.PointerMoved(point);
        driver.PointerDown(point);
        driver.Run(seconds);

        // Some tips show only while the button is down.
        visits.Look();
        driver.PointerUp(point);
        driver.Frame();
    }

    /// <param name="hold">Seconds before the pointer moves.</param>
    /// <param name="rest">Seconds before it lets go, so that nothing glides on.</param>
    private void Drag(Vector2 from, Vector2 to, double hold, double rest = 0) =>
        Do($"{(hold > 0 ? "hold and " : "")}drag from {Describe(from)} to {Describe(to)}", () =>
        {
            driver.PointerDown(from);
            driver.Run(hold);
            for (var frame = 1; frame <= DragFrames; frame++)
            {
                driver.Frame();
                driver.PointerMoved(Vector2.Lerp(from, to, (float)frame / DragFrames));
            }

            driver.Run(rest);
            driver.PointerUp(to);
        });

    /// <summary>Drags the map until a thing on it is in the middle of the screen.</summary>
    /// <returns>Where it can be clicked, if it can.</returns>
    private Vector2? BringIntoView(TouchArea thing)
    {
        for (var drags = 0; drags < MostDrags && thing.Alive && thing.Node.WorldPosition.Length() > NearMiddle; drags++)
        {
            if (Target.AllOn(driver.Stage).Find(target => target.IsGround) is not { } ground)
            {
                return null;
            }

            var way = Vector2.Clamp(-thing.Node.WorldPosition, -driver.Stage.Size, driver.Stage.Size);
            Drag(ground.Point, ground.Point + way, hold: 0, rest: RestSeconds);
        }

        return thing is { Alive: true, IsShown: true } ? Target.Reach(thing) : null;
    }

    /// <summary>Replaces what stands in a field.</summary>
    private void Type(Vector2 point, string text)
    {
        Click(point);
        Input.Modifiers = KeyModifiers.Command;
        driver.Press(Key.A);
        Input.Modifiers = KeyModifiers.None;
        driver.Press(Key.Backspace);
        Input.TextTyped(text);
    }

    /// <summary>Mostly a place where a picture is, else any.</summary>
    private Vector2 Somewhere()
    {
        var stage = driver.Stage;
        var pictures = Target.Shown<Sprite>(stage.Root).Select(sprite => sprite.Node.WorldPosition)
            .Where(point => Target.IsOnScreen(stage, point)).ToList();
        return pictures.Count > 0 && random.Next(3) > 0
            ? Any(pictures)
            : new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * stage.Size;
    }

    private string Describe(Vector2 point) => $"({point.X:F0}, {point.Y:F0}) on {Input.Hit(point)?.Node.ToString() ?? "nothing"}";

    private T Any<T>(IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];
}
