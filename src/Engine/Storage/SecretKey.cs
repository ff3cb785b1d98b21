using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Voidrim.Engine;

/// <summary>
/// The key of the secret store: from the desktop's own store of secrets where one answers, else from a file that only the user
/// can read.
/// </summary>
internal static class SecretKey
{
    private const int Length = 32;

    /// <summary>A locked store may ask the player for its password; a game must not wait for that.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    public static byte[] Make() => RandomNumberGenerator.GetBytes(Length);

    /// <summary>The key within reach that is the right one.</summary>
    public static byte[]? Find(string folder, Func<byte[], bool> isRight)
    {
        if (FilesIn(folder).Select(Read).OfType<byte[]>().FirstOrDefault(isRight) is { } own)
        {
            Write(folder, own);
            return own;
        }

        return AskDesktop().Key is { } kept && isRight(kept) ? kept : null;
    }

    /// <summary>There was a key in the folder, and no copy of it is whole. One that the desktop does not give now may come back.</summary>
    public static bool IsLost(string folder) => FilesIn(folder).Any(File.Exists) && FilesIn(folder).All(path => Read(path) is null);

    /// <summary>A key for a folder that holds nothing. It would take the place of any other from then on.</summary>
    public static byte[] MakeFor(string folder)
    {
        var key = Make();

        // A store that is only locked may hold the key of another folder, which this one would replace.
        if (!AskDesktop().IsFree || Ask(Convert.ToHexString(key), "store", "--label=Voidrim", "application", "voidrim").Output is null)
        {
            Write(folder, key);
        }

        return key;
    }

    private static bool HasDesktopStore =>
        OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 };

    private static byte[]? Parse(string text) =>
        text.Trim() is { Length: Length * 2 } hex && hex.All(char.IsAsciiHexDigit) ? Convert.FromHexString(hex) : null;

    private static string[] FilesIn(string folder) => [Path.Combine(folder, "key"), Path.Combine(folder, "key" + Preferences.Backup)];

    private static byte[]? Read(string path)
    {
        try
        {
            var bytes = PrivateFile.Read(path);
            var key = OperatingSystem.IsWindows() && bytes.Length > 0 ? WindowsProtection.Open(bytes) : bytes;
            return key.Length == Length ? key : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    private static void Write(string folder, byte[] key)
    {
        foreach (var path in FilesIn(folder).Where(path => Read(path) is not { } old || !old.SequenceEqual(key)))
        {
            PrivateFile.Replace(path, OperatingSystem.IsWindows() ? WindowsProtection.Seal(key) : key);
        }
    }

    /// <returns>The desktop's key, or whether it has clearly said that there is none.</returns>
    private static (byte[]? Key, bool IsFree) AskDesktop()
    {
        if (!HasDesktopStore)
        {
            return (null, false);
        }

        var (output, error) = Ask(null, "lookup", "application", "voidrim");
        return (output is null ? null : Parse(output), output is null && error == "");
    }

    /// <param name="input">Goes in by the standard input: arguments can be seen by every user of the machine.</param>
    /// <returns>No output if it failed, and no error either if it did not answer.</returns>
    private static (string? Output, string? Error) Ask(string? input, params string[] arguments)
    {
        try
        {
            using var tool = Process.Start(new ProcessStartInfo("secret-tool", arguments)
            {
                RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
            })!;
            tool.StandardInput.Write(input);
            tool.StandardInput.Close();
            if (!tool.WaitForExit(Patience))
            {
                tool.Kill();
                return (null, null);
            }

            return (tool.ExitCode == 0 ? tool.StandardOutput.ReadToEnd() : null, tool.StandardError.ReadToEnd());
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or IOException)
        {
            return (null, null);
        }
    }

    /// <summary>Windows seals data for the user who is logged in.</summary>
    private static class WindowsProtection
    {
        public static byte[] Seal(byte[] data) => Call(data, CryptProtectData);

        public static byte[] Open(byte[] data) => Call(data, CryptUnprotectData);

        private delegate bool Protection(ref Blob input, nint label, nint extra, nint reserved, nint prompt, int flags, out Blob output);

        private static byte[] Call(byte[] data, Protection protection)
        {
            var pinned = GCHandle.Alloc(data, GCHandleType.Pinned);
            try
            {
                var input = new Blob(data.Length, pinned.AddrOfPinnedObject());
                if (!protection(ref input, 0, 0, 0, 0, 0, out var output))
                {
                    throw new CryptographicException(Marshal.GetLastPInvokeError());
                }

                var result = new byte[output.Length];
                Marshal.Copy(output.Data, result, 0, result.Length);
                Marshal.FreeHGlobal(output.Data);
                return result;
            }
            finally
            {
                pinned.Free();
            }
        }

        [DllImport("crypt32", SetLastError = true)]
        private static extern bool CryptProtectData(
            ref Blob input, nint label, nint extra, nint reserved, nint prompt, int flags, out Blob output);

        [DllImport("crypt32", SetLastError = true)]
        private static extern bool CryptUnprotectData(
            ref Blob input, nint label, nint extra, nint reserved, nint prompt, int flags, out Blob output);

        [StructLayout(LayoutKind.Sequential)]
        private readonly record struct Blob(int Length, nint Data);
    }
}
