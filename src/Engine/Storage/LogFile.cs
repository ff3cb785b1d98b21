using System.Globalization;
using System.Text;

namespace Voidrim.Engine;

/// <summary>
/// Writes the log to a file; the one of the last run is kept beside it. It never throws, counts a warning or error that repeats instead
/// of writing it each time, and stops at <see cref="MostBytes"/>.
/// </summary>
public sealed class LogFile : IDisposable
{
    public const int MostBytes = 4 << 20;

    private const int MostCounted = 1000;

    private readonly Lock gate = new();
    private readonly Dictionary<string, int> counts = [];
    private readonly TextWriter? echo;
    private FileStream? file;

    /// <param name="path">Null for no file.</param>
    /// <param name="echo">Gets the same lines: the console.</param>
    public LogFile(string? path, TextWriter? echo = null)
    {
        this.echo = echo;
        Log.Written += Write;
        try
        {
            file = path is null ? null : Open(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The log is not kept: {error.Message}");
        }
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (gate)
        {
            file?.Dispose();
            file = null;
        }
    }

    /// <summary>Without a buffer, a line that the disk refuses is not tried again when the file is closed.</summary>
    private static FileStream Open(string path)
    {
        if (File.Exists(path))
        {
            File.Move(path, Path.ChangeExtension(path, ".old.log"), overwrite: true);
        }

        return new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
    }

    private static void IgnoreFailure(Action write)
    {
        try
        {
            write();
        }
        catch (IOException)
        {
            // The disk is full, and there is nowhere else to report it.
        }
    }

    private void Write(LogLevel level, string message)
    {
        lock (gate)
        {
            var count = level is LogLevel.Info ? 1 : Count(message);
            if (!double.IsInteger(Math.Log10(count)))
            {
                return;
            }

            var text = count == 1 ? message : $"{count} times by now: {message.Split('\n')[0]}";
            IgnoreFailure(() => echo?.WriteLine($"{level}: {text}"));
            IgnoreFailure(() => Append(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {level} {text}")));
        }
    }

    private int Count(string message)
    {
        if (counts.Count >= MostCounted)
        {
            counts.Clear();
        }

        return counts[message] = counts.GetValueOrDefault(message) + 1;
    }

    private void Append(string line)
    {
        if (file is { Position: < MostBytes })
        {
            file.Write(Encoding.UTF8.GetBytes(line + Environment.NewLine));
            if (file.Position >= MostBytes)
            {
                file.Write("The log is full and ends here."u8);
            }
        }
    }
}
