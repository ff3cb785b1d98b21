namespace Voidrim.Engine;

/// <summary>Where a game keeps its files on this machine.</summary>
public static class Folders
{
    /// <summary>What must not be lost: preferences, secrets, logs.</summary>
    public static string Data(string game) => Make(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), game));

    /// <summary>What can be made anew: pictures and sounds.</summary>
    public static string Cache(string game)
    {
        var root = OperatingSystem.IsLinux()
            ? Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set
                ? set
                : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache")
            : Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        return Make(Path.Combine(root, game, "cache"));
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
