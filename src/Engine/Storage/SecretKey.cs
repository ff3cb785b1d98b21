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

    public static byte[] Load(string folder)
    {
        var path = Path.Combine(folder, "key");
        if (File.Exists(path))
        {
            return Read(path);
        }

        if (HasDesktopStore && Ask(null, "lookup", "application", "voidrim") is { } kept && Parse(kept) is { } known)
        {
            return known;
        }

        var key = Make();
        if (!HasDesktopStore || Ask(Convert.ToHexString(key), "store", "--label=Voidrim", "application", "voidrim") is null)
        {
            Write(path, key);
        }

        return key;
    }

    private static bool HasDesktopStore =>
        OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS") is { Length: > 0 };

    private static byte[]? Parse(string text) =>
        text.Trim() is { Length: Length * 2 } hex && hex.All(char.IsAsciiHexDigit) ? Convert.FromHexString(hex) : null;

    private static byte[] Read(string path)
    {
        var bytes = File.ReadAllBytes(path);
        return OperatingSystem.IsWindows() ? WindowsProtection.Open(bytes) : bytes;
    }

    private static void Write(string path, byte[] key)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        // On a full disk no empty key may stay behind.
        using (var file = new FileStream(path + ".new", options))
        {
            file.Write(OperatingSystem.IsWindows() ? WindowsProtection.Seal(key) : key);
        }

        File.Move(path + ".new", path);
    }

    /// <param name="input">Goes in by the standard input: arguments can be seen by every user of the machine.</param>
    private static string? Ask(string? input, params string[] arguments)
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
                return null;
            }

            return tool.ExitCode == 0 ? tool.StandardOutput.ReadToEnd() : null;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or IOException)
        {
            return null;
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
