using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// Compares what a stage shows with what it showed in the last frame. What happens off the screen or under a backdrop then costs no
/// frame, and without a graphics card a marching fleet costs only its own pixels.
/// </summary>
internal sealed class DamageFinder(Stage stage)
{
    /// <summary>While most of the screen moves, as in a battle, comparing is a waste: it pauses for so many frames.</summary>
    private const int PauseFrames = 10;

    private readonly Damage damage = new();
    private List<Shown> before = [];
    private List<Shown> now = [];
    private Matrix3x2 toPixels;
    private Widget? cover;
    private int changes = -1;
    private int pause;
    private int lastMatch;

    /// <summary>What has changed since the last call; null for everything.</summary>
    public Damage? Find()
    {
        if (pause > 0)
        {
            pause--;
            changes = -1;
            return null;
        }

        var screen = stage.Size * stage.Scale;
        toPixels = new Matrix3x2(stage.Scale, 0, 0, -stage.Scale, screen.X / 2, screen.Y / 2);
        (before, now, lastMatch) = (now, before, -1);
        now.Clear();
        damage.Clear(screen);
        cover = stage.HidingCover;
        Compare(stage.RootPanel);
        foreach (var gone in before)
        {
            if (gone.Item is not null)
            {
                damage.Add(gone.Extent, gone.Place);
            }
        }

        before.Clear();
        var isComparable = changes == stage.Changes && cover is null;
        changes = stage.Changes;
        pause = isComparable && damage.IsLarge ? PauseFrames : 0;
        return isComparable && !damage.IsLarge ? damage : null;
    }

    private void Compare(Panel panel)
    {
        var items = panel.Items;
        for (var i = 0; i < items.Count; i++)
        {
            cover = items[i] == cover ? null : cover;
            switch (items[i])
            {
                case Widget widget when cover is null:
                    Compare(widget, widget.Node.Revision, widget.Extent);
                    break;

                // A list counts as one thing: its bar follows its rows, and most of those are out of sight.
                case Panel { Clip: { } clip } list when cover is null:
                    Compare(list, list.Revision, clip);
                    break;
                case Panel inner:
                    Compare(inner);
                    break;
            }
        }
    }

    private void Compare(PanelItem item, int revision, SKRect extent)
    {
        if (extent.IsEmpty || Pen.AlphaUpTo(item.Node, null) is not (> 0 and var opacity))
        {
            return;
        }

        var shown = new Shown(item, revision, Pen.Flip * item.Node.World * toPixels, extent, opacity);
        var index = item.ShownIndex;

        // What has changed places with something else in the drawing order counts as new.
        if (index > lastMatch && index < before.Count && before[index] == shown)
        {
            before[index] = default;
            lastMatch = index;
        }
        else
        {
            damage.Add(extent, shown.Place);
        }

        item.ShownIndex = now.Count;
        now.Add(shown);
    }

    private readonly record struct Shown(PanelItem? Item, int Revision, Matrix3x2 Place, SKRect Extent, float Opacity);
}
