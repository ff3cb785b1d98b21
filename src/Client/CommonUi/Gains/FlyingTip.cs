using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// A line that shows for a moment in the lower lane of tips. Each takes the first free place, from the middle outwards, so that none
/// moves for another; while the lane is full, the next ones wait.
/// </summary>
public abstract class FlyingTip : Component
{
    private const double ShownSeconds = 1.9, HurriedSeconds = 1.1;
    private const double GoingSeconds = 0.3;

    /// <summary>Further in, the sides are taken, and those of the outer two places stand above the others.</summary>
    private const int InnerColumns = 3;

    /// <summary>The gap between a tip and the side of the screen.</summary>
    private const float Margin = 16;

    private int? place;
    private bool isLeaving;

    /// <summary>How many are shown at a time.</summary>
    protected abstract int Places { get; }

    /// <summary>Tips are stacked at the right side of the screen, not spread along its lower edge.</summary>
    protected virtual bool IsAside => false;

    /// <summary>How far it stands above the lower edge of the screen.</summary>
    protected virtual float Lane => TipLanes.Lower;

    /// <summary>How long it stands there.</summary>
    protected virtual double StillSeconds => Line.Count() > Places ? HurriedSeconds : ShownSeconds;

    private IEnumerable<FlyingTip> Line => Node.Parent!.Children.Select(child => child.Get<FlyingTip>()).OfType<FlyingTip>();

    protected virtual void Leave()
    {
        Node.FadeTo(0, GoingSeconds);
        Node.Destroy(GoingSeconds);
    }

    protected override void OnCreate() => Node.Alpha = 0;

    protected override void OnFrame()
    {
        // What comes during a loading screen waits for its end.
        if (place is null && !IncClass.isShown(WinName.LoadingWin))
        {
            TakePlace();
        }

        if (place is { } taken && !isLeaving)
        {
            var size = Node.Get<Widget>()!.Size;
            var fitting = (int)(TipLanes.Width / (size.X + TipLanes.Gap));
            var columns = IsAside ? 1 : Math.Min(TipLanes.AreAtEdges ? Places : InnerColumns, Math.Max(1, fitting - 1 + (fitting % 2)));
            var (line, column) = Math.DivRem(taken, columns);
            var side = (column + 1) / 2 * (column % 2 == 0 ? -1 : 1);
            Node.WorldPosition = new(
                IsAside ? ((Stage.Size.X - size.X) / 2) - Margin : TipLanes.Middle + (side * (size.X + TipLanes.Gap)),
                ((size.Y - Stage.Size.Y) / 2) + Lane + (line * (size.Y + TipLanes.Gap)));
        }
    }

    private void TakePlace()
    {
        if (Line.First(tip => tip.place is null) != this
            || Enumerable.Range(0, Places).Except(Line.Select(tip => tip.place ?? -1)).ToArray() is not [var free, ..])
        {
            return;
        }

        place = free;
        Node.FadeTo(1, 0.2);
        Later(StillSeconds, () =>
        {
            isLeaving = true;
            Leave();
        });
    }
}
