using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>The files of a server, readable for their owner alone. Without a folder nothing is kept.</summary>
internal sealed class SaveFolder : IDisposable
{
    private readonly string? folder;
    private readonly FileStream? claim;
    private readonly Action<string> log;
    private readonly Dictionary<string, byte[]> written = [];

    public SaveFolder(string? folder, Action<string> log)
    {
        this.log = log;
        if (folder is null)
        {
            return;
        }

        Directory.CreateDirectory(folder);
        try
        {
            claim = new FileStream(Path.Combine(folder, "in-use"), FileMode.Create, FileAccess.Write, FileShare.None);
            this.folder = folder;
        }
        catch (IOException)
        {
            log("Another game plays in this world. This one begins a new world, which will not be kept.");
        }
    }

    /// <summary>Whether anything is kept.</summary>
    public bool IsOpen => folder is not null;

    public T? Load<T>(string name)
        where T : class
    {
        if (folder is null || !File.Exists(PathOf(name)))
        {
            return null;
        }

        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(PathOf(name)), States.Json);
        }
        catch (JsonException error)
        {
            log($"{name}.json cannot be read. It is kept as {name}.json.broken, and the game begins anew: {error.Message}");
            File.Move(PathOf(name), PathOf(name) + ".broken", overwrite: true);
            return null;
        }
    }

    public static byte[] Write<T>(T content) => JsonSerializer.SerializeToUtf8Bytes(content, States.Json);

    /// <summary>The new file takes the place of the old one in one step, so that a crash costs a minute and not the world.</summary>
    public void Save(string name, byte[] content)
    {
        if (content.AsSpan().SequenceEqual(written.GetValueOrDefault(name)))
        {
            return;
        }

        try
        {
            var next = PathOf(name) + ".new";
            using (var file = Create(next, FileMode.Create))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }

            File.Move(next, PathOf(name), overwrite: true);
            written[name] = content;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            log($"{name} is not saved: {error.Message}");
        }
    }

    /// <summary>There is neither phone nor post here: codes are put into a file where the player can read them.</summary>
    public void Deliver(string to, string code)
    {
        if (folder is not null)
        {
            using var file = new StreamWriter(Create(Path.Combine(folder, "codes.txt"), FileMode.Append));
            file.WriteLine($"{DateTime.Now:HH:mm} {to}: {code}");
        }
    }

    public void Dispose() => claim?.Dispose();

    private static FileStream Create(string path, FileMode mode)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        return new FileStream(path, options);
    }

    private string PathOf(string name) => Path.Combine(folder!, name + ".json");
}
