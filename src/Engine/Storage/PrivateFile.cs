namespace Voidrim.Engine;

/// <summary>Files that only their owner can read, also in a folder that is open to others.</summary>
public static class PrivateFile
{
    public static FileStream Open(string path, FileMode mode) => OwnerOnly.Open(path, mode);

    /// <summary>The new content takes the place of the old in one step.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> content)
    {
        using (var file = Open(path + ".new", FileMode.Create))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }

        File.Move(path + ".new", path, overwrite: true);
    }

    /// <summary>Nothing if there is no such file.</summary>
    public static byte[] Read(string path) => File.Exists(path) ? File.ReadAllBytes(path) : [];

    /// <summary>Keeps a copy of a damaged file, which can then be replaced.</summary>
    public static void SetAside(string path)
    {
        var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{path}.broken-{number}").First(name => !File.Exists(name));
        Replace(aside, Read(path));
        Log.Warn($"{Path.GetFileName(path)} is damaged and is kept as {Path.GetFileName(aside)}");
    }
}
