using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Something that others want from the player: a tap takes the row away and does it.</summary>
public sealed class PushRow : Component
{
    private ItemData data = null!;
    private Action<ItemData> open = null!;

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

    /// <summary>It was only worth a moment.</summary>
    public void LeaveAfter(double seconds)
    {
        Cancel(Leave);
        Later(seconds, Leave);
    }

    protected override void OnCreate()
    {
        data = Node.GetOrAdd<ItemData>();
        Node.GetOrAdd<TouchArea>().Click = _ =>
        {
            Leave();
            open(data);
        };
    }

    private void Leave()
    {
        Node.Destroy();
        Node.Parent!.Get<Grid>()!.RelayLater();
    }
}
