using System.Runtime.InteropServices;

namespace Voidrim.App;

/// <summary>
/// The pixels of pictures come and go in large pieces. Linux' own allocator learns from the first that are freed to keep the later ones,
/// which in the end is a hundred megabytes that nobody uses.
/// </summary>
internal static partial class Allocator
{
    private const int MapThreshold = -3;
    private const int LargePiece = 256 << 10;

    public static void ReturnLargePieces()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        try
        {
            _ = SetOption(MapThreshold, LargePiece);
        }
        catch (EntryPointNotFoundException)
        {
            // Another allocator, with manners of its own.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
