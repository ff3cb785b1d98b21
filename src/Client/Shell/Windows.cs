using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Something that can be closed from outside.</summary>
public interface IClosable
{
    /// <summary>It is on its way out: nobody should count on it any more.</summary>
    bool IsClosing { get; }

    void closeWin();
}

/// <summary>Something that shows the player's state and can be asked to show it anew.</summary>
public interface IRefreshable
{
    void refreshData();
}

/// <summary>
/// Open windows by name. The shell talks to windows of all subsystems in this way, so that it needs none of them to exist.
/// </summary>
public static class Windows
{
    /// <summary>The open window of a name, or what it can do; null if it is closed, closing, or of another kind.</summary>
    public static T? Find<T>(string name)
        where T : class
    {
        var windows = Main.Instance.Node.Children;
        for (var i = windows.Count - 1; i >= 0; i--)
        {
            if (windows[i].Name == name && windows[i].Get<IClosable>() is not { IsClosing: true })
            {
                return windows[i].Get<T>();
            }
        }

        return null;
    }

    public static bool IsOpen(string name) => Find<Component>(name) is not null;

    public static void Close(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            Find<IClosable>(name)?.closeWin();
        }
    }

    public static void Refresh(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            Find<IRefreshable>(name)?.refreshData();
        }
    }
}
