/*
 * Opens the native window and gives it a screen to draw on. OpenWithDriver tries the graphics
 * driver and returns false if that fails; OpenPlain does without one and throws if even that
 * window can't be had. Both end in Begin, which starts the draw thread. Recover goes through the
 * same choice again once that thread has failed.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>Finds something to draw on, and something else when it is lost.</summary>
public sealed unsafe partial class GameWindow
{
    /// <summary>A device that is lost twice within this time is not tried again.</summary>
    private const double SecondsBetweenLosses = 10;

    /// <summary>
    /// So low that the first loss counts as long after the one before, and a new device is tried.
    /// </summary>
    private double lastLoss = double.MinValue;

    /// <summary>The canvas at its natural size, enlarged as the desktop enlarges its windows, if there is room.</summary>
    private static (int Width, int Height) FirstSize()
    {
        var display = SDL_GetPrimaryDisplay();
        var scale = MathF.Max(SDL_GetDisplayContentScale(display), 1);
        SDL_Rect room;
        if (SDL_GetDisplayUsableBounds(display, &room))
        {
            // May bring the scale below 1 on a small display: a desktop scale of 2 becomes 1.5
            // where only 1.5 times the least size fits.
            scale = MathF.Min(scale, MathF.Min(room.w / Stage.LeastSize.X, room.h / Stage.LeastSize.Y));
        }

        return ((int)(Stage.LeastSize.X * scale), (int)(Stage.LeastSize.Y * scale));
    }

    private bool OpenWithDriver()
    {
        GpuScreen.Prepare();
        if (!OpenWindow(SDL_WindowFlags.SDL_WINDOW_OPENGL))
        {
            Log.Warn($"There is no graphics driver, drawing will be slower: {SDL_GetError()}");
            return false;
        }

        if (GpuScreen.TryCreate(window, graphics) is not { } gpu)
        {
            // This window was made for OpenGL; OpenPlain opens one of its own.
            SDL_DestroyWindow(window);
            return false;
        }

        Begin(gpu);
        return true;
    }

    private void OpenPlain()
    {
        if (!OpenWindow(0))
        {
            throw new InvalidOperationException($"The window can't be opened: {SDL_GetError()}");
        }

        Begin(new PlainScreen(window, WakeMain));
    }

    private bool OpenWindow(SDL_WindowFlags kind)
    {
        const SDL_WindowFlags always = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var (width, height) = FirstSize();
        window = place.Open(title, width, height, always | kind);
        isFullScreen = place.IsFullScreen;
        if (window is null)
        {
            return false;
        }

        SessionEnd.Notice(window);
        ShowIcon();
        // The player can shrink the window to half its first size: 1280 × 720 down to 640 × 360.
        return SDL_SetWindowMinimumSize(window, width / 2, height / 2);
    }

    private void ShowIcon()
    {
        const int Size = 128;
        using var pixels = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(pixels);
        canvas.Clear();
        drawIcon(canvas, SKRect.Create(Size, Size));
        // The surface only borrows the bitmap's pixels, so the bitmap must outlive it. SDL keeps
        // its own copy for the icon, and the surface can go at once.
        var icon = SDL_CreateSurfaceFrom(Size, Size, SDL_PIXELFORMAT_RGBA32, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>
    /// The thread opens the screen as soon as it is constructed, and disposes of it when it is
    /// itself disposed of.
    /// </summary>
    private void Begin(Screen on)
    {
        screen = on;
        drawing = new DrawThread(on, WakeMain);
    }

    /// <summary>Begins anew after the loss of a graphics device; without one if it does not last.</summary>
    private void Recover(double now)
    {
        // Waits for the thread to end and destroys the old device, before another is made for the
        // same window.
        drawing.Dispose();
        // Losses at 100 s and 111 s both get a new device; with losses at 100 s and 105 s the
        // second goes straight to the plain screen.
        if (now - lastLoss > SecondsBetweenLosses && GpuScreen.TryCreate(window, graphics) is { } gpu)
        {
            Begin(gpu);
        }
        else
        {
            SDL_DestroyWindow(window);
            OpenPlain();
        }

        lastLoss = now;
        // FrameRecorder records only the changed parts for a plain screen, so the stage must know
        // which one it has now. The new screen has shown nothing yet, hence the redraw.
        stage.IsPlain = screen is PlainScreen;
        stage.Redraw();
    }
}
