using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>
/// The files of a server, readable for their owner alone. Each has a backup, and what cannot be read is never overwritten. Without a
/// folder nothing is kept.
/// </summary>
internal sealed class SaveFolder : IDisposable
{
    private const string Backup = ".backup";

    /// <summary>A file without a field that it needs is damaged, like one that is cut off.</summary>
    private static readonly JsonSerializerOptions Strict = new(SaveReading.Whole) { RespectRequiredConstructorParameters = true };

    private readonly ServerSettings settings;
    private readonly FileStream? claim;
    private readonly HashSet<SaveNotice> told = [];

    /// <exception cref="IOException">Another server uses the folder.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder cannot be written.</exception>
    public SaveFolder(ServerSettings settings)
    {
        this.settings = settings;
        if (settings.Folder is { } folder)
        {
            Directory.CreateDirectory(folder);

            // The lock file of an earlier run would open in a read-only folder too.
            File.Create(Path.Combine(folder, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            claim = new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
    }

    /// <summary>Whether anything is kept.</summary>
    public bool IsOpen => settings.Folder is not null;

    /// <summary>
    /// The file's content, else its backup's; null if there is neither. Damaged files are set aside, and the player is told.
    /// </summary>
    /// <param name="findFault">
    /// What is wrong with the parts of a file that can be read as such, or null. It counts only if the backup is better.
    /// </param>
    /// <param name="ifLost">What the player is told if the backup is damaged too.</param>
    public T? Load<T>(string name, Func<T, string?>? findFault = null, SaveNotice ifLost = SaveNotice.Damaged)
        where T : class
    {
        if (!Has(name))
        {
            return null;
        }

        var path = PathOf(name);
        var isMissing = !File.Exists(path);
        var own = Read<T>(path);
        var fault = own is null ? null : findFault?.Invoke(own);
        if (own is not null && fault is null)
        {
            return own;
        }

        var backup = Read<T>(path + Backup);
        if (own is not null && (backup is null || findFault!(backup) is not null))
        {
            settings.Log($"{name} is damaged, and its backup is no better: {fault}");
            return own;
        }

        if (own is not null)
        {
            SetAside(path, fault!);
        }

        Tell(backup is null ? ifLost : isMissing ? SaveNotice.Missing : SaveNotice.Restored);
        return backup;
    }

    public bool Has(string name) => IsOpen && (File.Exists(PathOf(name)) || File.Exists(PathOf(name) + Backup));

    /// <summary>
    /// The new file takes the place of the old one in one step, and the old one becomes the backup. What needs room comes first, so that a
    /// full disk changes neither. False if that failed.
    /// </summary>
    /// <param name="twice">The backup gets the new content too.</param>
    public bool Save(string name, Action<Stream> write, bool twice)
    {
        var (path, backup) = (PathOf(name), PathOf(name) + Backup);
        var (next, nextBackup) = (path + ".new", backup + ".new");
        try
        {
            Write(next, write);
            if (!twice && File.Exists(path) && File.Exists(backup))
            {
                File.Replace(next, path, backup);
                return true;
            }

            Write(nextBackup, write);
            File.Move(nextBackup, backup, overwrite: true);
            File.Move(next, path, overwrite: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            settings.Log($"{name} is not saved: {error.Message}");
            Discard(next);
            Discard(nextBackup);
            return false;
        }
    }

    /// <summary>
    /// Tells the player, once however many files or states it concerns. That saving stops and goes on is told every time.
    /// </summary>
    public void Tell(SaveNotice notice)
    {
        lock (told)
        {
            if (notice is SaveNotice.NotSaving or SaveNotice.SavingAgain || told.Add(notice))
            {
                settings.Tell(notice);
            }
        }
    }

    /// <summary>There is neither phone nor post here: codes are put into a file where the player can read them.</summary>
    public void Deliver(string to, string code)
    {
        if (settings.Folder is { } folder)
        {
            using var file = new StreamWriter(OwnerOnly.Open(Path.Combine(folder, Server.CodesFile), FileMode.Append));
            file.WriteLine($"{DateTime.Now:HH:mm} {to}: {code}");
        }
    }

    public void Dispose() => claim?.Dispose();

    private static void Write(string path, Action<Stream> write)
    {
        using var file = OwnerOnly.Open(path, FileMode.Create, bufferSize: 1 << 16);
        write(file);
        file.Flush(flushToDisk: true);
    }

    /// <summary>What is half written would keep a full disk full, also for smaller files.</summary>
    private static void Discard(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The log has just told that nothing can be written here.
        }
    }

    private T? Read<T>(string path)
        where T : class
    {
        if (!File.Exists(path))
        {
            return null;
        }

        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), Strict) ?? throw new JsonException("It holds nothing.");
        }
        catch (JsonException error)
        {
            SetAside(path, error.Message);
            return null;
        }
    }

    private void SetAside(string path, string reason)
    {
        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.broken-{number}").First(name => !File.Exists(name));
        File.Move(path, aside);
        OwnerOnly.Restrict(aside);
        settings.Log($"{Path.GetFileName(path)} cannot be read and is kept as {Path.GetFileName(aside)}: {reason}");
    }

    private string PathOf(string name) => Path.Combine(settings.Folder!, name + ".json");
}
