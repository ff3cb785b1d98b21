/*
 * Puts a window procedure of its own before the one the window already has, so that the end of a
 * Windows session leads to an orderly exit. Notice installs Take and keeps the earlier procedure
 * in original, to which Take passes on what it doesn't handle. On other systems Notice does
 * nothing.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>
/// When the user logs out, Windows tells each window and then ends its program without another word. This way it can still save.
/// </summary>
internal static unsafe partial class SessionEnd
{
    private const int WindowProcedure = -4;
    private const uint EndOfSession = 0x0016;

    private static nint original;

    public static void Notice(SDL_Window* window)
    {
        if (OperatingSystem.IsWindows())
        {
            var handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
            original = SetWindowLongPtrW(handle, WindowProcedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&Take);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Take(nint window, uint message, nint isEnding, nint reason)
    {
        // Windows sends this message with zero too, when the session is not ending after all; then
        // it is passed on like the others.
        if (message == EndOfSession && isEnding != 0)
        {
            Log.Info("The user logs out");
            // Runs the handlers for process exit before this call could return to Windows, which
            // may end the process afterwards.
            Environment.Exit(0);
        }

        return CallWindowProcW(original, window, message, isEnding, reason);
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int index, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint first, nint second);
}
