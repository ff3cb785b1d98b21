using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Whatever other parts of the game reach by the name of its class: windows, the overlay, the map. They find it through
/// <see cref="Windows"/>, usually as <c>public static MineWin? Instance => Windows.Find&lt;MineWin&gt;();</c>
/// </summary>
public abstract class WindowBase : Component, IClosable
{
    protected string Name => GetType().Name;

    public virtual void closeWin()
    {
        Windows.Closing(Name, this);
        Node.Destroy();
    }

    protected override void OnCreate()
    {
        // The log of a fault then tells the way that led to it.
        Log.Info($"{Name} opens");
        Windows.Opened(Name, this);
    }

    protected override void OnDestroy() => Windows.Closed(Name, this);
}
