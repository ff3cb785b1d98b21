namespace Voidrim.Client;

/// <summary>The open windows that take messages, by name. Main thread only.</summary>
public static class ServerWindows
{
    private static readonly Dictionary<string, IServerWindow> Windows = [];
    private static readonly Dictionary<string, IServerWindow> ClosingWindows = [];

    public static void Open(string name, IServerWindow window) => Windows[name] = window;

    /// <summary>A window that is fading out takes only what no open window takes.</summary>
    public static void Closing(string name, IServerWindow window)
    {
        if (Remove(Windows, name, window))
        {
            ClosingWindows[name] = window;
        }
    }

    public static void Closed(string name, IServerWindow window)
    {
        Remove(Windows, name, window);
        Remove(ClosingWindows, name, window);
    }

    /// <summary>The window that takes a message now.</summary>
    internal static IServerWindow? Find(ushort id) => First(Windows, id) ?? First(ClosingWindows, id);

    internal static IServerWindow? Find(string name) => Windows.GetValueOrDefault(name);

    private static IServerWindow? First(Dictionary<string, IServerWindow> windows, ushort id)
    {
        foreach (var name in Routes.Of(id))
        {
            if (windows.TryGetValue(name, out var window))
            {
                return window;
            }
        }

        return null;
    }

    /// <summary>A window of the same name may have been opened meanwhile; that one stays.</summary>
    private static bool Remove(Dictionary<string, IServerWindow> windows, string name, IServerWindow window) =>
        windows.GetValueOrDefault(name) == window && windows.Remove(name);
}
