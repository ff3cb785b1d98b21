using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A notification of another player's request: a tap removes the row and acts on it.</summary>
public sealed class PushRow : Component
{
    private ItemData data = null!;
    private Action<ItemData> open = null!;

    /// <summary>A tap only asks a question; whoever hears the answer takes the row away.</summary>
    public bool StaysOnTap { get; set; }

    /// <param name="fill">Tells who asks; the latest one counts.</param>
    public void Show(Action<ItemData>? fill, Action<ItemData> open)
    {
        this.open = open;
        fill?.Invoke(data);
        if (data.userName.Length > 0)
        {
            Node.Find<Label>("nameLab")?.Text = data.userName;
        }
    }

    /// <summary>Removes the row after some seconds.</summary>
    public void LeaveAfter(double seconds)
    {
        Cancel(Leave);
        Later(seconds, Leave);
    }

    public void Leave()
    {
        Node.Destroy();
        Node.Parent!.Get<Grid>()!.RelayLater();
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
