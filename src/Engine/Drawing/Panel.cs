using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// Draws all items below its node, sorted by depth, and finds what lies under a pointer. A panel inside a panel is one item
/// of the outer one. It can clip, and it fades as a whole.
/// </summary>
public sealed class Panel : PanelItem
{
    private readonly List<PanelItem> items = [];
    private long[] places = [];
    private bool isStale = true;
    private SKRect? clip;
    private SKPicture? kept;
    private SKRect keptView;
    private bool isChanged = true;
    private int changes;

    /// <summary>Nothing outside is drawn or touched. In the panel's own units, y down.</summary>
    public SKRect? Clip
    {
        get => clip;
        set
        {
            clip = value;
            Node.Redraw();
        }
    }

    public override SKRect Box => clip ?? SKRect.Create(-1e6f, -1e6f, 2e6f, 2e6f);

    /// <summary>All visible items, the lowest first.</summary>
    internal IReadOnlyList<PanelItem> Items
    {
        get
        {
            if (isStale)
            {
                Collect();
            }

            return items;
        }
    }

    /// <summary>Counts the changes of all that it holds.</summary>
    internal int Revision { get; private set; }

    internal void MarkOrder() => isStale = true;

    internal void MarkChanged()
    {
        isChanged = true;
        Revision += 1;
    }

    /// <summary>
    /// Panels that don't change, such as an open window over a battle, are recorded once and then only played.
    /// </summary>
    internal void Draw(Pen pen)
    {
        var scope = pen.Enter(this);
        var view = pen.ViewOf(Node);

        // A recording lands between the pixels in another way than its items do, which would show where only a part is drawn anew.
        if (pen.IsPartial || pen.IsPlain)
        {
            DrawItems(pen);
        }
        else if (isChanged || changes != Stage.Changes)
        {
            isChanged = false;
            changes = Stage.Changes;
            kept?.Dispose();
            kept = null;
            DrawItems(pen);
        }
        else if (!view.IsEmpty)
        {
            if (kept is null || !keptView.Contains(view))
            {
                // A bit more than is seen, so that the panel can be moved.
                keptView = view.Shrink(-view.Width / 4, -view.Height / 4);
                kept?.Dispose();
                kept = pen.Record(this, keptView);
            }

            pen.Play(kept, Node);
        }

        pen.Leave(scope);
    }

    internal void DrawItems(Pen pen)
    {
        _ = Items;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is Widget widget)
            {
                pen.Draw(widget);
            }
            else if (items[i] is Panel panel && panel.Node.Alpha > 0)
            {
                panel.Draw(pen);
            }
        }
    }

    protected override void OnDestroy() => kept?.Dispose();

    /// <summary>The topmost touch area under a point of the canvas.</summary>
    internal TouchArea? Hit(Vector2 point)
    {
        if (clip is not null && !Covers(point))
        {
            return null;
        }

        for (var i = Items.Count - 1; i >= 0; i--)
        {
            switch (items[i])
            {
                case TouchArea area when area.Covers(point):
                    return area;
                case Panel panel when panel.Hit(point) is { } found:
                    return found;
            }
        }

        return null;
    }

    /// <summary>All touch areas, the topmost first.</summary>
    internal IEnumerable<TouchArea> Areas() =>
        Items.Reverse().SelectMany(item => item switch { TouchArea area => [area], Panel panel => panel.Areas(), _ => [] });

    private void Collect()
    {
        isStale = false;
        items.Clear();
        Collect(Node);
        var sorted = true;
        for (var i = 1; i < items.Count && sorted; i++)
        {
            sorted = items[i - 1].Depth <= items[i].Depth;
        }

        if (!sorted)
        {
            Sort();
        }
    }

    private void Collect(Node node)
    {
        foreach (var component in node.Components)
        {
            if (component is PanelItem { Enabled: true, Alive: true } item && item != this)
            {
                items.Add(item);
            }
        }

        foreach (var child in node.Children)
        {
            if (!child.IsShown)
            {
                continue;
            }

            if (child.Get<Panel>() is { Enabled: true } inner)
            {
                items.Add(inner);
            }
            else
            {
                Collect(child);
            }
        }
    }

    /// <summary>By depth, otherwise in the order of the tree.</summary>
    private void Sort()
    {
        if (places.Length < items.Count)
        {
            places = new long[items.Capacity];
        }

        for (var i = 0; i < items.Count; i++)
        {
            places[i] = ((long)items[i].Depth << 32) + i;
        }

        places.AsSpan(0, items.Count).Sort(CollectionsMarshal.AsSpan(items));
    }
}
