using System.Numerics;
using Voidrim.Engine.Markup;

namespace Voidrim.Engine;

/// <summary>
/// Keeps what a layout has made in step with the size of the screen, with snug content and, while somebody edits it, with its file. It
/// changes only what the layout changes: what the game has moved or filled since stays so.
/// </summary>
internal sealed class Arrangement : Component
{
    private Node[] nodes = [];
    private Placed[] places = [];
    private Vector2 room;
    private int content;

    public Template Template { get; private set; } = null!;

    /// <param name="made">The layout.</param>
    /// <param name="its">What it has made.</param>
    /// <param name="where">Where that stands. Since then components have come that may set its texts in another height.</param>
    /// <param name="within">The room that it was made for.</param>
    public void Hold(Template made, Node[] its, Placed[] where, Vector2 within)
    {
        Template = made;
        nodes = its;
        room = within;
        places = where;
        if (made.FollowsRoom && within == Stage.Size)
        {
            Stage.Resized += FitScreen;
        }

        if (made.Snug.Length > 0)
        {
            Node.Add<ContentWatch>().Look = FitContent;
        }

        Stage.Layouts.Opened(this);
    }

    /// <summary>Takes over what another version of the layout does differently.</summary>
    public void Change(Template next)
    {
        if (!next.Items[0].IsLike(Template.Items[0]))
        {
            Log.Info($"{next.Name} is another thing now: open it anew");
            return;
        }

        var old = Template.Items.Where(item => item.IsNode).ToDictionary(item => item.Key);
        var kept = new Item?[next.Items.Count];
        var its = new Node[next.Items.Count];
        foreach (var item in next.Items)
        {
            var parent = item.Home is { } home ? its[home.Index] : Node.Parent!;
            if (!item.IsNode)
            {
                its[item.Index] = parent;
            }
            else if (old.GetValueOrDefault(item.Key) is { } same && same.IsLike(item) && nodes[same.Index] is { Alive: true } node)
            {
                old.Remove(item.Key);
                kept[item.Index] = same;
                its[item.Index] = node;
                item.SetChanges(same, node);
            }
            else
            {
                its[item.Index] = next.Make(item, parent);
            }
        }

        foreach (var gone in old.Values)
        {
            nodes[gone.Index].DestroyNow();
        }

        var before = kept.Select(item => item is null ? (Placed?)null : places[item.Index]).ToArray();
        Template = next;
        nodes = its;
        places = next.Arrange(its, room);
        for (var i = 0; i < its.Length; i++)
        {
            if (next.Items[i].IsNode)
            {
                Template.Put(its[i], before[i], places[i]);
            }
        }

        next.MakeLate(its, places, item => kept[item.Index] is null);
        Rebind(Node);
    }

    protected override void OnDestroy()
    {
        Stage.Resized -= FitScreen;
        Stage.Layouts.Closed(this);
    }

    private static void Rebind(Node node)
    {
        foreach (var component in node.Components.ToList())
        {
            component.BindChildren();
        }

        foreach (var child in node.Children.ToList())
        {
            Rebind(child);
        }
    }

    private void FitScreen()
    {
        room = Stage.Size;
        Fit();
    }

    private void FitContent()
    {
        if (!Alive)
        {
            return;
        }

        var now = default(HashCode);
        foreach (var index in Template.Snug)
        {
            now.Add(nodes[index].Alive ? Arranger.ContentOf(nodes[index]) : 0);
        }

        if (now.ToHashCode() is var next && next != content)
        {
            content = next;
            Fit();
        }
    }

    private void Fit()
    {
        var next = Template.Arrange(nodes, room);
        for (var i = 0; i < nodes.Length; i++)
        {
            if (Template.Items[i].IsNode && nodes[i].Alive)
            {
                Template.Put(nodes[i], places[i], next[i]);
            }
        }

        places = next;
    }

    /// <summary>Only layouts with something snug pay for a look in every frame.</summary>
    private sealed class ContentWatch : Component
    {
        public Action Look { get; set; } = null!;

        // At the end of the frame, when the game has filled in what it has.
        protected override void OnFrame() => Stage.PostLast(Look);
    }
}
