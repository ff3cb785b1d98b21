using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A notification of another player's request: a tap removes the row and acts on it.</summary>
public sealed class PushRow : Component
{
    private const double ReadSeconds = 8;

    [Child("icon")] private readonly Node icon = null!;

    private ItemData data = null!;
    private Action<ItemData> open = null!;
    private bool isGone;

    /// <summary>A tap only asks a question; whoever hears the answer takes the row away.</summary>
    public bool StaysOnTap { get; set; }

    public bool IsFolded { get; private set; }

    /// <param name="fill">Tells who asks; the latest one counts.</param>
    public void Show(Action<ItemData>? fill, Action<ItemData> open)
    {
        this.open = open;
        fill?.Invoke(data);
        if (data.userName.Length > 0)
        {
            Node.Find<Label>("nameLab")?.Text = data.userName;
        }

        // The latest one is read, the others have been.
        foreach (var other in Node.Parent!.Children.Where(row => row != Node).Select(row => row.Get<PushRow>()))
        {
            other?.Fold();
        }

        Cancel(Fold);
        Later(ReadSeconds, Fold);
    }

    /// <summary>Removes the row after some seconds.</summary>
    public void LeaveAfter(double seconds)
    {
        Cancel(Leave);
        Later(seconds, Leave);
    }

    public void Leave()
    {
        isGone = true;
        Node.Destroy();
        LayOut(Node.Parent!.Get<Grid>()!);
    }

    /// <summary>
    /// The folded rows stand in a line, and the one that is being read above them: beside them it would reach over the city's names.
    /// </summary>
    public static void LayOut(Grid list)
    {
        list.Relay();
        if (list.Node.Children.Select(row => row.Get<PushRow>()!).Where(row => !row.isGone).ToList()
            is [var first, .., { IsFolded: false } last])
        {
            var (icon, read) = (first.Node.Get<Button>()!, last.Node.Get<Button>()!);
            last.Node.Position = first.Node.Position + new Vector2((read.Width - icon.Width) / 2, icon.Height + list.Gap.Y);
        }
    }

    /// <summary>Only its icon stays, so that what waits for long covers nothing of the world. Its words become the tooltip.</summary>
    private void Fold()
    {
        IsFolded = true;
        var button = Node.Get<Button>()!;
        button.Tip = string.Join(" · ", Node.AllBelow<Label>().Select(label => label.Text));
        button.Width = button.Height;
        foreach (var part in Node.Children)
        {
            part.Active = part == icon;
        }

        icon.X = 0;
        LayOut(Node.Parent!.Get<Grid>()!);
    }

    protected override void OnCreate()
    {
        data = Node.GetOrAdd<ItemData>();
        Node.GetOrAdd<TouchArea>().Click = _ =>
        {
            if (!StaysOnTap)
            {
                Leave();
            }

            open(data);
        };
    }
}
