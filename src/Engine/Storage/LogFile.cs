using System.Globalization;

namespace Voidrim.Engine;

/// <summary>Writes the log to a file; the one of the last run is kept beside it.</summary>
public sealed class LogFile : IDisposable
{
    private readonly StreamWriter writer;

    public LogFile(string path)
    {
        if (File.Exists(path))
        {
            File.Move(path, Path.ChangeExtension(path, ".old.log"), overwrite: true);
        }

        writer = new StreamWriter(path) { AutoFlush = true };
        Log.Written += Write;
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (writer)
        {
            writer.Dispose();
        }
    }

    private void Write(LogLevel level, string message)
    {
        lock (writer)
        {
            writer.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} {level} {message}"));
        }
    }
}
