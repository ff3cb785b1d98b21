using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A grid of messages of any height, the newest last. It follows new ones unless the player has scrolled back to read.</summary>
public sealed class MessageList : Component
{
    private Grid grid = null!;
    private ScrollView view = null!;

    public int Count => Node.Children.Count;

    /// <summary>Shown when a <see cref="Change"/> leaves no message.</summary>
    public Node? EmptyHint { get; set; }

    private bool IsAtEnd => Count == 0 || view.Covers(Node.Children[^1].WorldPosition);

    public IEnumerable<T> Rows<T>()
        where T : Component => Node.Children.Select(row => row.Get<T>()!);

    /// <summary>Makes a row at the end; call it inside <see cref="Change"/>.</summary>
    public T Add<T>(string layout)
        where T : Component, new() => Stage.Layouts.Create(layout, Node)!.GetOrAdd<T>();

    /// <summary>Lets rows be added, removed or resized, and stacks them anew.</summary>
    /// <param name="toEnd">Shows the newest wherever the list stood.</param>
    public void Change(Action change, bool toEnd = false)
    {
        toEnd |= IsAtEnd;
        change();
        grid.Relay();
        EmptyHint?.Active = Count == 0;
        if (toEnd)
        {
            view.ShowEnd();
        }
    }

    public void Clear()
    {
        while (Count > 0)
        {
            Node.Children[^1].DestroyNow();
        }
    }

    /// <summary>Gives a row another height; those below it make room.</summary>
    public static void Resize(Node row, float height)
    {
        row.Get<Widget>()!.Height = height;
        row.Parent!.Get<Grid>()!.RelayLater();
    }

    protected override void OnCreate()
    {
        grid = Node.Get<Grid>()!;
        view = Node.Parent!.Get<ScrollView>()!;
    }
}
