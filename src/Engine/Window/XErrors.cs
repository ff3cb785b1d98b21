using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>
/// The library of the X window system ends the program when a request fails, even one that only came too late for a window that
/// has just gone. Here such a failure is a line in the log.
/// </summary>
internal static unsafe partial class XErrors
{
    public static void Survive()
    {
        if (SDL_GetCurrentVideoDriver() == "x11")
        {
            XSetErrorHandler(&Report);
            XSetIOErrorHandler(&End);
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, Failure*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    /// <summary>The screen is gone. The library would end the program at once; this way it can still save.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int End(nint display)
    {
        Log.Warn("The connection to the screen is lost");
        Environment.Exit(1);
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Report(nint display, Failure* failure)
    {
        Log.Warn($"The window system refused request {failure->Request}.{failure->Part} with error {failure->Code}");
        return 0;
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Failure
    {
        private readonly int type;
        private readonly nint display;
        private readonly nuint resource;
        private readonly nuint serial;

        public readonly byte Code;
        public readonly byte Request;
        public readonly byte Part;
    }
}
