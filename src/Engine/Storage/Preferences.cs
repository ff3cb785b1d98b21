using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Voidrim.Engine;

/// <summary>
/// Numbers and texts by key, kept on disk. Every change is one line at the end of the file, so that a crash can cost no more than
/// the line it was writing, and a store of thousands of entries is never rewritten for one of them. A backup gets the same lines.
/// </summary>
public sealed class Preferences : IDisposable
{
    internal const string Backup = ".backup";

    /// <summary>Lines that no longer count before the file is written anew.</summary>
    private const int WasteAllowed = 1000;

    private static readonly JsonSerializerOptions Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private readonly Dictionary<string, string> entries = [];
    private readonly string path = "";
    private FileStream[] files = [];
    private int lines;

    /// <summary>Entries that last as long as the program.</summary>
    public Preferences()
    {
    }

    public Preferences(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        this.path = path;
        Load();
        files = [OpenAtEnd(path), OpenAtEnd(path + Backup)];
    }

    /// <summary>The file was damaged. It has been set aside, and what could be read of it and its backup is here.</summary>
    public bool WasDamaged { get; private set; }

    internal bool IsEmpty => entries.Count == 0;

    /// <summary>What a file holds, if it can be read, without ever writing to it: for a game that may not use the folder.</summary>
    public static Preferences CopyOf(string path)
    {
        var copy = new Preferences();
        if (!File.Exists(path))
        {
            return copy;
        }

        try
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var content = new byte[file.Length];
            file.ReadExactly(content);
            copy.TakeLines(content);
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
            Append(key, "");
        }
    }

    internal bool Any(Func<string, string, bool> isWanted) => entries.Any(entry => isWanted(entry.Key, entry.Value));

    /// <summary>Nobody can make use of the entries any more: keeps their file beside the new one.</summary>
    internal void BeginAnew()
    {
        Dispose();
        PrivateFile.SetAside(path);
        entries.Clear();
        WriteAnew();
        files = [OpenAtEnd(path), OpenAtEnd(path + Backup)];
    }

    public void Dispose()
    {
        Array.ForEach(files, file => file.Dispose());
        files = [];
    }

    /// <param name="text">Empty if the entry is gone.</param>
    private static byte[] Line(string key, string text) =>
        Encoding.UTF8.GetBytes(JsonSerializer.Serialize<string[]>([key, text, SumOf(key, text)], Json) + "\n");

    /// <summary>Another number for each letter that the disk gives back wrong.</summary>
    private static string SumOf(string key, string text)
    {
        const uint Start = 2166136261, Prime = 16777619;
        return $"{Encoding.UTF8.GetBytes(key + text).Aggregate(Start, (sum, part) => unchecked((sum ^ part) * Prime)):x}";
    }

    /// <summary>What follows the last whole line was being written when the program died.</summary>
    private static FileStream OpenAtEnd(string path)
    {
        var end = PrivateFile.Read(path).LastIndexOf((byte)'\n') + 1;
        var file = PrivateFile.Open(path, FileMode.OpenOrCreate);
        file.SetLength(end);
        file.Position = end;
        return file;
    }

    private void Load()
    {
        // A player who deletes the file wants to be rid of what it holds.
        var (own, backup) = File.Exists(path) ? (PrivateFile.Read(path), PrivateFile.Read(path + Backup)) : ([], []);
        var isCutOff = own.Length < backup.Length && backup.AsSpan().StartsWith(own);
        if (!TakeLines(isCutOff ? backup : own))
        {
            WasDamaged = true;
            PrivateFile.SetAside(path);
            TakeLines(backup);
        }

        if (WasDamaged || !own.AsSpan().SequenceEqual(backup) || lines > entries.Count + WasteAllowed)
        {
            WriteAnew();
        }
    }

    private void WriteAnew()
    {
        try
        {
            byte[] content = [.. entries.SelectMany(entry => Line(entry.Key, entry.Value))];
            PrivateFile.Replace(path, content);
            PrivateFile.Replace(path + Backup, content);
            lines = entries.Count;
        }
        catch (IOException error)
        {
            // Whatever was read is still there, and there may be room at the next start.
            Log.Error("Writing the preferences anew", error);
        }
    }

    /// <summary>False if a line among them is damaged. An unfinished one at the end is none.</summary>
    private bool TakeLines(ReadOnlySpan<byte> content)
    {
        var areWhole = true;
        for (int length; (length = content.IndexOf((byte)'\n')) >= 0; content = content[(length + 1)..])
        {
            areWhole &= Take(content[..length]);
        }

        return areWhole;
    }

    private bool Take(ReadOnlySpan<byte> line)
    {
        string?[]? entry;
        try
        {
            entry = JsonSerializer.Deserialize<string?[]>(line);
        }
        catch (JsonException)
        {
            return false;
        }

        lines++;
        switch (entry)
        {
            case [{ } key, { } text, var sum] when sum == SumOf(key, text):
                Put(key, text);
                return true;

            // Earlier versions wrote no sums, and only the key of an entry that was gone.
            case [{ } key, { } text]:
                Put(key, text);
                return true;
            case [{ } key]:
                Put(key, "");
                return true;
            default:
                return false;
        }
    }

    private void Put(string key, string text)
    {
        if (text.Length == 0)
        {
            entries.Remove(key);
        }
        else
        {
            entries[key] = text;
        }
    }

    private void Append(string key, string text)
    {
        try
        {
            foreach (var file in files)
            {
                // One write: the system either has the line or not.
                file.Write(Line(key, text));
                file.Flush();
            }

            lines++;
        }
        catch (IOException error)
        {
            Log.Error("Writing the preferences", error);
        }
    }
}
