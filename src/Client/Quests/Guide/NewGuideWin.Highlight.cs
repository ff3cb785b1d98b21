using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Frame, arrow and words follow the target from frame to frame, and go away while it cannot be reached.</summary>
public sealed partial class NewGuideWin
{
    private const float Margin = 12;
    private const double BreathSeconds = 1.2;

    /// <summary>The overlay takes no clicks while a fleet is to be dragged, and no spotlight dims the map.</summary>
    private const float Faded = 0.4f;

    /// <summary>
    /// How long a step holds the screen while its target is coming, so that a second click does not land behind the guide.
    /// </summary>
    private const double HoldSeconds = 2;

    /// <summary>A click that has led to nothing for so long was refused.</summary>
    private const double AnswerSeconds = 4;

    /// <summary>Last words that were seen for so long have been read.</summary>
    private const double ReadSeconds = 3;

    [Child("arrowUpBox")] private readonly Node arrowUpBox = null!;
    [Child("arrowDownBox")] private readonly Node arrowDownBox = null!;
    [Child("arrowLeftBox")] private readonly Node arrowLeftBox = null!;
    [Child("arrowRightBox")] private readonly Node arrowRightBox = null!;
    [Child("tipMovie")] private readonly Sprite tipMovie = null!;
    [Child("spotlight")] private readonly Spotlight spotlight = null!;
    [Child("dragHint")] private readonly DragHint dragHint = null!;

    /// <summary>The step whose button has led to this one, until this one has been seen.</summary>
    private new_guide_config? clicked;

    private bool isFound;
    private double shownAt;

    /// <summary>What the guide says and what it points at, as seen on the screen, the lowest first.</summary>
    internal IEnumerable<SKRect> Taken => new[] { newGuideBg, clickFrame.Node }.Where(node => node.IsShown)
        .Select(node => node.BoxOnScreen()).OrderByDescending(box => box.Bottom);

    protected override void OnFrame()
    {
        if (newGuideConfigVo is not { } step)
        {
            return;
        }

        if (isFound && step.HasTarget && funBt is not { Alive: true })
        {
            funBt = getComponent(step.WinName, step.ControlName);
        }

        var isCovered = IsCovered(step);
        var isReachable = !step.HasTarget || (funBt is { IsShown: true } && !(isClick && funBt.Get<TouchArea>() is { Disabled: true }));
        var isOverVerdict = Battle.Instance is { IsShown: true, TellsVerdict: true };
        if (isFound && isReachable && !isCovered && !IsLoading && !isOverVerdict)
        {
            Show(step);
        }
        else if (!isCovered && step.ControlName.Contains(BuildingButtons) && CityWin.Instance is { IsShown: true, IsOffering: false }
            && step.CorrectStep != step.Step)
        {
            // A window that came in between has put the building's buttons away: the lesson begins with the building.
            doNewGuide(new_guide_config.Of(step.NewGuideSortId, step.CorrectStep));
        }
        else if (clicked is { } before && !IsLoading && Stage.Clock.Now > shownAt + AnswerSeconds && IsOffered(before))
        {
            doNewGuide(before);
        }
        else if (isShowNewGuide && step.NextStep == 0 && !isClick && !isLock && IsLoading && Stage.Clock.Now > shownAt + ReadSeconds)
        {
            // The fleet has met its enemy meanwhile. After the battle the guide would only repeat itself.
            getNextStep();
        }
        else
        {
            shownAt = IsLoading ? Stage.Clock.Now : shownAt;
            Hide(holdsScreen: step.IsMustClick && !isCovered && Stage.Clock.Now < shownAt + HoldSeconds);
        }

        SysWin.Instance?.Node.Alpha = step.IsLock ? 0 : isShowNewGuide && step.IsPress ? Faded : 1;
    }

    /// <summary>Where a control is seen: its middle and its size.</summary>
    private static (Vector2 Middle, Vector2 Size) PlaceOf(Node target)
    {
        var box = NamedThing.WithName(target, target.Get<TouchArea>()?.Box ?? target.Get<Widget>()?.Box ?? SKRect.Empty);
        var (first, second) = (target.ToWorld(new(box.Left, -box.Top)), target.ToWorld(new(box.Right, -box.Bottom)));
        return ((first + second) / 2, Vector2.Abs(second - first));
    }

    /// <summary>Its button can still be clicked.</summary>
    private static bool IsOffered(new_guide_config step) => !IsCovered(step)
        && getComponent(step.WinName, step.ControlName) is { IsShown: true } button && button.Get<TouchArea>() is { Disabled: false };

    private void Show(new_guide_config step)
    {
        isShowNewGuide = true;
        clicked = null;
        clickBox.Node.Active = step.IsMustClick;
        newGuideBg.Active = !string.IsNullOrWhiteSpace(step.StoryInfo);
        newGuideActImg1.Node.Active = step.ShowPic.Length > 0;
        clickMovie?.Active = true;
        if (funBt is null)
        {
            return;
        }

        var (middle, size) = PlaceOf(funBt);
        clickFrame.Node.Active = isClick || !step.IsArea;
        clickFrame.Node.WorldPosition = middle;
        clickFrame.Size = size + new Vector2(Margin);
        tipMovie.Node.Active = step.IsArea;
        tipMovie.Size = new(step.AreaW, step.AreaH);
        tipMovie.Node.WorldPosition = middle + new Vector2(step.AreaX, step.AreaY);
        var lit = step.IsArea ? tipMovie : clickFrame;
        spotlight.Node.Active = !step.IsPress;
        spotlight.Node.Position = lit.Node.Position;
        spotlight.Size = lit.Size + new Vector2(Margin);
        ShowArrow(step.TipName, middle, size / 2);
        newGuideBg.Position = BesideOf(lit.Node.Position, lit.Size, new(step.WinX, step.WinY));

        var goal = DropTarget(step);
        dragHint.Node.Active = goal is not null;
        if (goal is not null)
        {
            dragHint.Show(middle, goal.Node.WorldPosition);
        }
    }

    /// <summary>The words keep off what they speak of: if their own place lies on it, they go above or below.</summary>
    private Vector2 BesideOf(Vector2 middle, Vector2 size, Vector2 place)
    {
        var words = newGuideBg.Get<Widget>()!.Size;
        var (room, free) = ((size + words) / 2, (Stage.Size.Y - words.Y) / 2);
        if (MathF.Abs(middle.X - place.X) >= room.X || MathF.Abs(middle.Y - place.Y) >= room.Y)
        {
            return place;
        }

        float[] heights = [middle.Y - room.Y, middle.Y + room.Y];
        return heights.Where(height => MathF.Abs(height) <= free).OrderBy(height => MathF.Abs(height - place.Y))
            .Select(height => place with { Y = height }).FirstOrDefault(place);
    }

    private void ShowArrow(string name, Vector2 middle, Vector2 half)
    {
        (Node? Box, Vector2 Side) arrow = name switch
        {
            "arrowUp" => (arrowUpBox, -Vector2.UnitY),
            "arrowDown" => (arrowDownBox, Vector2.UnitY),
            "arrowLeft" => (arrowLeftBox, Vector2.UnitX),
            "arrowRight" => (arrowRightBox, -Vector2.UnitX),
            _ => default,
        };
        var breath = 6 * (1 - MathF.Cos((float)(Stage.Clock.Now / BreathSeconds % 1) * MathF.Tau));
        arrow.Box?.Active = true;
        arrow.Box?.WorldPosition = middle + (arrow.Side * (half + new Vector2(breath)));
    }

    private void ShowCountdown(int seconds)
    {
        _autoTimeNum = seconds;
        retimeLab.Text = IncClass.Inter(isClick ? Say.GuideGoesOnIn : Say.ClickToGoOn, seconds);
    }

    private void Hide(bool holdsScreen = false)
    {
        hideArrow();
        isShowNewGuide = false;
        clickBox.Node.Active = holdsScreen;
        newGuideBg.Active = newGuideActImg1.Node.Active = spotlight.Node.Active = dragHint.Node.Active = false;
        clickMovie?.Active = false;
    }

    private void hideArrow() =>
        arrowUpBox.Active = arrowDownBox.Active = arrowLeftBox.Active = arrowRightBox.Active = tipMovie.Node.Active =
            clickFrame.Node.Active = false;
}
