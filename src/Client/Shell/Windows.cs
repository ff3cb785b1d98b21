namespace Voidrim.Client;

/// <summary>Something that can be closed from outside.</summary>
public interface IClosable
{
    void closeWin();
}

/// <summary>A window that shows what may change while it is open, and is asked to show it anew whenever that does.</summary>
public interface IRefreshable
{
    /// <summary>All that is in the window.</summary>
    Shown Shows { get; }

    void refreshData();
}

/// <summary>
/// A window that can stay open when the line was lost, because it finds out for itself what has become of its requests.
/// </summary>
public interface IResumable
{
    /// <summary>The line is back.</summary>
    void Resume();
}

/// <summary>
/// Open windows by name. The shell talks to windows of all subsystems in this way, so that it needs none of them to exist. Main
/// thread only.
/// </summary>
public static class Windows
{
    /// <summary>In the order in which they were opened, which a plain dictionary forgets as soon as a window closes.</summary>
    private static readonly OrderedDictionary<string, object> Open = [];

    private static readonly Dictionary<string, object> Leaving = [];

    public static void Opened(string name, object window) => Open[name] = window;

    /// <summary>A closing window can't be found any more, but still receives the replies to its requests.</summary>
    public static void Closing(string name, object window)
    {
        if (Remove(Open, name, window))
        {
            Leaving[name] = window;
        }
    }

    public static void Closed(string name, object window)
    {
        Remove(Open, name, window);
        Remove(Leaving, name, window);
    }

    /// <summary>The open window of a name, as far as it can do what is asked.</summary>
    public static T? Find<T>(string name)
        where T : class => Open.GetValueOrDefault(name) as T;

    /// <summary>The open window of a class.</summary>
    public static T? Find<T>()
        where T : class => Find<T>(typeof(T).Name);

    /// <summary>All open windows that can do something, as they are now.</summary>
    public static IReadOnlyList<T> All<T>() => [.. Open.Values.OfType<T>()];

    public static bool IsOpen(string name) => Open.ContainsKey(name);

    public static void Close(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            Find<IClosable>(name)?.closeWin();
        }
    }

    /// <summary>Renews the open windows that show any of what has changed.</summary>
    public static void Refresh(Shown changed)
    {
        foreach (var window in All<IRefreshable>())
        {
            if ((window.Shows & changed) != 0)
            {
                window.refreshData();
            }
        }
    }

    /// <summary>The first window of some names that takes messages; an open one before one that is closing.</summary>
    internal static IServerWindow? FindReceiver(string[] names) => First(Open, names) ?? First(Leaving, names);

    private static IServerWindow? First(IDictionary<string, object> windows, string[] names)
    {
        foreach (var name in names)
        {
            if (windows.TryGetValue(name, out var found) && found is IServerWindow window)
            {
                return window;
            }
        }

        return null;
    }

    /// <summary>A window of the same name may have been opened meanwhile; that one stays.</summary>
    private static bool Remove(IDictionary<string, object> windows, string name, object window) =>
        windows.TryGetValue(name, out var found) && found == window && windows.Remove(name);
}
