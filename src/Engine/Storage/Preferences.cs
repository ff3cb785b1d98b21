using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Voidrim.Engine;

/// <summary>
/// Numbers and texts by key, kept on disk. Every change is one line at the end of the file, so that a crash can cost no more than
/// the line it was writing, and a store of thousands of entries is never rewritten for one of them.
/// </summary>
public sealed class Preferences : IDisposable
{
    /// <summary>Lines that no longer count before the file is written anew.</summary>
    private const int WasteAllowed = 1000;

    private static readonly JsonSerializerOptions Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private readonly Dictionary<string, string> entries = [];
    private readonly string path = "";
    private FileStream? file;
    private int lines;

    /// <summary>Entries that last as long as the program.</summary>
    public Preferences()
    {
    }

    public Preferences(string path)
    {
        this.path = path;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Open();
    }

    /// <summary>What a file holds, if it can be read, without ever writing to it: for a game that may not use the folder.</summary>
    public static Preferences CopyOf(string path)
    {
        var copy = new Preferences();
        try
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            copy.TakeLines(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Preferences are not read: {error.Message}");
        }

        return copy;
    }

    public int GetInt(string key, int standard = 0) =>
        entries.TryGetValue(key, out var text) && int.TryParse(text, out var number) ? number : standard;

    /// <summary>An empty text counts as none.</summary>
    public string GetText(string key, string standard = "") => entries.GetValueOrDefault(key, standard);

    public bool Has(string key) => entries.ContainsKey(key);

    public void Set(string key, int number) => Set(key, number.ToString());

    public void Set(string key, string text)
    {
        if (text.Length == 0)
        {
            Remove(key);
        }
        else if (!entries.TryGetValue(key, out var old) || old != text)
        {
            entries[key] = text;
            Append(key, text);
        }
    }

    public void Remove(string key)
    {
        if (entries.Remove(key))
        {
            Append(key);
        }
    }

    public void Dispose()
    {
        file?.Dispose();
        file = null;
    }

    private static byte[] Line(params string[] entry) => Encoding.UTF8.GetBytes(JsonSerializer.Serialize(entry, Json) + "\n");

    /// <summary>Returns where the last whole line ends.</summary>
    private int TakeLines(FileStream from)
    {
        var content = new byte[from.Length];
        from.ReadExactly(content);
        var end = 0;
        for (var start = 0; start < content.Length; start = end)
        {
            var length = content.AsSpan(start).IndexOf((byte)'\n');
            if (length < 0 || !Take(content.AsSpan(start, length)))
            {
                break;
            }

            end = start + length + 1;
        }

        return end;
    }

    private void Open()
    {
        file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read);
        var end = TakeLines(file);

        // What follows the last whole line was being written when the program died.
        if (end < file.Length)
        {
            Log.Warn($"Preferences: {file.Length - end} unfinished bytes dropped");
            file.SetLength(end);
        }

        file.Position = end;
        if (lines > entries.Count + WasteAllowed)
        {
            WriteAnew();
        }
    }

    private bool Take(ReadOnlySpan<byte> line)
    {
        try
        {
            var entry = JsonSerializer.Deserialize<string[]>(line);
            if (entry is [var key, var text])
            {
                entries[key] = text;
            }
            else if (entry is [var gone])
            {
                entries.Remove(gone);
            }
            else
            {
                return false;
            }

            lines++;
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private void Append(params string[] entry)
    {
        if (file is null)
        {
            return;
        }

        try
        {
            // One write: the system either has the line or not.
            file.Write(Line(entry));
            file.Flush();
            lines++;
        }
        catch (IOException error)
        {
            Log.Error("Writing the preferences", error);
        }
    }

    /// <summary>The new file takes the place of the old one in one step.</summary>
    private void WriteAnew()
    {
        var next = path + ".new";
        using (var stream = File.Create(next))
        {
            foreach (var (key, text) in entries)
            {
                stream.Write(Line(key, text));
            }

            stream.Flush(flushToDisk: true);
        }

        file!.Dispose();
        File.Move(next, path, overwrite: true);
        file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.Read);
        lines = entries.Count;
    }
}
