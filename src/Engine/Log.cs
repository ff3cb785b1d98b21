using System.Collections.Concurrent;

namespace Voidrim.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>The one log of the program. Any thread may write; whoever wants to read subscribes.</summary>
public static class Log
{
    private static readonly ConcurrentDictionary<string, bool> Said = new();

    public static event Action<LogLevel, string>? Written;

    public static void Info(string message) => Write(LogLevel.Info, message);

    public static void Warn(string message) => Write(LogLevel.Warning, message);

    public static void Error(string message) => Write(LogLevel.Error, message);

    public static void Error(string doing, Exception error) => Write(LogLevel.Error, $"{doing}: {error}");

    /// <summary>For what would otherwise repeat on every frame: a missing picture, an unknown sound.</summary>
    public static void WarnOnce(string message)
    {
        if (Said.TryAdd(message, true))
        {
            Write(LogLevel.Warning, message);
        }
    }

    private static void Write(LogLevel level, string message) => Written?.Invoke(level, message);
}
