using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>The files of a server, readable for their owner alone. Without a folder nothing is kept.</summary>
internal sealed class SaveFolder
{
    private readonly string? folder;
    private readonly Action<string> log;

    public SaveFolder(string? folder, Action<string> log)
    {
        (this.folder, this.log) = (folder, log);
        if (folder is not null)
        {
            Directory.CreateDirectory(folder);
        }
    }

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

    /// <summary>The new file takes the place of the old one in one step, so that a crash costs a minute and not the world.</summary>
    public void Save<T>(string name, T content)
    {
        if (folder is null)
        {
            return;
        }

        var next = PathOf(name) + ".new";
        using (var file = Create(next, FileMode.Create))
        {
            JsonSerializer.Serialize(file, content, States.Json);
            file.Flush(flushToDisk: true);
        }

        File.Move(next, PathOf(name), overwrite: true);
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
