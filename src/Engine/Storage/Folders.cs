namespace Voidrim.Engine;

/// <summary>Where a game keeps its files on this machine.</summary>
public static class Folders
{
    private static string LocalData =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    /// <summary>What must not be lost: preferences, secrets, logs. <see cref="Claim"/> makes it.</summary>
    public static string Data(string game) => Path.Combine(LocalData, game);

    /// <summary>What can be made anew: pictures and sounds. Null if there is no such folder to be had.</summary>
    public static string? Cache(string game)
    {
        var root = OperatingSystem.IsLinux()
            ? Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set
                ? set
                : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache")
            : LocalData;
        try
        {
            return Make(Path.Combine(root, game, "cache"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Pictures are not kept: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Makes a folder and locks it for this process, until the result is disposed or the process ends. Null if another process has it.
    /// Throws if the folder cannot be written.
    /// </summary>
    public static IDisposable? Claim(string folder)
    {
        // The lock file of an earlier run would open in a read-only folder too.
        File.Create(Path.Combine(Make(folder), Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
        try
        {
            return new FileStream(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }

    private static string Make(string folder)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder);
        }
        else
        {
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }

        return folder;
    }
}
