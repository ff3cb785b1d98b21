/*
 * Draws recorded frames through Skia on an OpenGL device that SDL creates. TryCreate makes the
 * device on the caller's thread and lets go of it; DrawThread then calls Open, Draw, Tidy and
 * Close on its own thread, and Dispose runs after that thread has ended. An exception from Open or
 * Draw ends the drawing there, and GameWindow reacts by beginning anew.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>Draws with the graphics card.</summary>
internal sealed unsafe class GpuScreen : Screen
{
    /// <summary>
    /// In bytes: 256 × 1,048,576 = 268,435,456, or 256 MiB.
    /// </summary>
    private const long CacheBudget = 256 << 20;
    private const int UnusedMilliseconds = 5000;
    private const uint Rgba8 = 0x8058;

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* device;
    /// <summary>
    /// Stays null if the driver has no such function; Draw then leaves that check out.
    /// </summary>
    private delegate* unmanaged<uint> resetStatus;
    private GRContext? context;
    private GRBackendRenderTarget? target;
    private SKSurface? surface;

    private GpuScreen(SDL_Window* window, SDL_GLContextState* device)
    {
        this.window = window;
        this.device = device;
    }

    /// <summary>False if there is certainly no card: then a driver would only take time to say so.</summary>
    public static bool MayHaveCard =>
        !OperatingSystem.IsLinux() || Path.Exists("/dev/dri") || Path.Exists("/dev/nvidiactl") || Path.Exists("/dev/dxg");

    /// <summary>To be called before the window is made.</summary>
    public static void Prepare()
    {
        // The 8 stencil bits must agree with those MakeSurface tells Skia about.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
    }

    /// <summary>Null, and a line in the log, if there is no driver that is of use.</summary>
    public static GpuScreen? TryCreate(SDL_Window* window, Graphics graphics)
    {
        // SDL makes a new device current on this thread, which IsImitation needs in order to ask
        // for its name.
        var device = CreateDevice(window);
        if (device is null)
        {
            Log.Warn($"No graphics driver answers, drawing will be slower: {SDL_GetError()}");
            return null;
        }

        // Graphics.Driver takes even a driver that computes on the processor.
        if (graphics is not Graphics.Driver && IsImitation())
        {
            Log.Info("There is no graphics card: the processor draws, which it does best without a driver");
            SDL_GL_DestroyContext(device);
            return null;
        }

        // The draw thread takes it from here.
        SDL_GL_MakeCurrent(window, null);
        return new GpuScreen(window, device);
    }

    /// <summary>
    /// Must run on the thread that will draw, since a device is current for one thread at a time
    /// and the functions looked up here need it current.
    /// </summary>
    public override void Open()
    {
        if (!SDL_GL_MakeCurrent(window, device))
        {
            throw new InvalidOperationException($"The graphics device does not answer: {SDL_GetError()}");
        }

        // A swap waits for the screen's refresh, which holds up the draw thread and not the game.
        SDL_GL_SetSwapInterval(1);
        resetStatus = (delegate* unmanaged<uint>)FindResetStatus();
        using var driver = GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));
        context = driver is null ? null : GRContext.CreateGl(driver);
        // Reached both when the driver's functions can't be gathered and when Skia refuses them.
        if (context is null)
        {
            throw new InvalidOperationException("The graphics driver lacks what drawing needs");
        }

        context.SetResourceCacheLimit(CacheBudget);
    }

    public override void Draw(Frame frame)
    {
        // True for the first frame and after each change of size; otherwise the surface is used
        // again.
        if (target is null || target.Width != frame.Width || target.Height != frame.Height)
        {
            MakeSurface(frame.Width, frame.Height);
        }

        // Each frame is painted whole, as nothing of the last one can be relied on after a swap.
        // FrameRecorder therefore limits frames to the changed parts for plain screens only.
        surface!.Canvas.Clear(SKColors.Black);
        surface.Canvas.DrawPicture(frame.Picture);
        // Hands Skia's pending commands to the driver; a swap without it could show an unfinished
        // picture.
        context!.Flush();
        // Any one sign is enough: a failed swap, a context Skia has given up, or a reset status
        // other than 0, which means no reset.
        if (!SDL_GL_SwapWindow(window) || context.IsAbandoned || (resetStatus is not null && resetStatus() != 0))
        {
            // Keeps the disposal in Close from calling into a device that is gone.
            context.AbandonContext();
            throw new InvalidOperationException("The graphics device was lost");
        }
    }

    public override void Tidy() => context?.PurgeUnusedResources(UnusedMilliseconds);

    /// <summary>
    /// Also runs after Open has thrown, so each field may still be null. What lies on the context
    /// goes before it, and the device is let go last, so that Dispose can destroy it from another
    /// thread.
    /// </summary>
    public override void Close()
    {
        surface?.Dispose();
        target?.Dispose();
        context?.Dispose();
        SDL_GL_MakeCurrent(window, null);
    }

    public override void Dispose() => SDL_GL_DestroyContext(device);

    /// <summary>The newest kind first; one that tells when the card was reset is better, but not every driver has it.</summary>
    private static SDL_GLContextState* CreateDevice(SDL_Window* window)
    {
        (int Major, int Minor, int Profile)[] kinds =
            [(3, 3, SDL_GL_CONTEXT_PROFILE_CORE), (3, 0, SDL_GL_CONTEXT_PROFILE_ES), (2, 1, SDL_GL_CONTEXT_PROFILE_COMPATIBILITY)];
        foreach (var (major, minor, profile) in kinds)
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, major);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, minor);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, profile);
            // Up to six tries, two for each kind: 3.3 with reset notice, 3.3 without, then 3.0 and
            // 2.1 likewise. SDL keeps attributes until they are set again, so the second try must
            // clear what the first one asked for.
            foreach (var tellsReset in new[] { true, false })
            {
                SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, tellsReset ? SDL_GL_CONTEXT_ROBUST_ACCESS_FLAG : 0);
                SDL_GL_SetAttribute(
                    SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION,
                    tellsReset ? SDL_GL_CONTEXT_RESET_LOSE_CONTEXT : SDL_GL_CONTEXT_RESET_NO_NOTIFICATION);
                var device = SDL_GL_CreateContext(window);
                if (device is not null)
                {
                    return device;
                }
            }
        }

        // The caller logs SDL's error, which comes from the last try.
        return null;
    }

    /// <summary>Whether the driver has no card and computes everything on the processor.</summary>
    private static bool IsImitation()
    {
        const uint renderer = 0x1F01;
        var read = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        var name = read is null ? null : Marshal.PtrToStringUTF8(read(renderer));
        // Upper and lower case matter here. A driver that gives no name counts as a real card.
        return name is not null && new[] { "llvmpipe", "softpipe", "SwiftShader", "Software", "GDI Generic" }.Any(name.Contains);
    }

    /// <summary>
    /// Takes the first of the names the driver knows, the plain one before those with a suffix; 0
    /// becomes a null pointer in Open.
    /// </summary>
    private static nint FindResetStatus()
    {
        foreach (var name in new[] { "glGetGraphicsResetStatus", "glGetGraphicsResetStatusARB", "glGetGraphicsResetStatusKHR",
            "glGetGraphicsResetStatusEXT" })
        {
            if (SDL_GL_GetProcAddress(name) is var found and not 0)
            {
                return found;
            }
        }

        return 0;
    }

    private void MakeSurface(int width, int height)
    {
        // The surface draws into the target, so it goes first.
        surface?.Dispose();
        target?.Dispose();
        // Framebuffer 0 is the window's own, with no multisampling and 8 stencil bits.
        target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        // OpenGL counts rows from the bottom; with the other origin the picture would stand on its
        // head.
        surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"No surface of {width} × {height} to draw on");
    }
}
