using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>
/// Draws without a graphics driver: slower, but on every machine. The draw thread fills a picture in memory, the main thread,
/// which alone may do so, puts it into the window.
/// </summary>
internal sealed unsafe class PlainScreen(SDL_Window* window, Action wakeMain) : Screen
{
    private readonly AutoResetEvent presented = new(false);
    private SKSurface? surface;
    private volatile bool isReady;
    private volatile bool isClosing;

    public override void Draw(Frame frame)
    {
        using var pixels = surface?.PeekPixels();
        if (pixels is null || pixels.Width != frame.Width || pixels.Height != frame.Height)
        {
            surface?.Dispose();
            surface = SKSurface.Create(new SKImageInfo(frame.Width, frame.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        }

        surface!.Canvas.Clear(SKColors.Black);
        surface.Canvas.DrawPicture(frame.Picture);
        isReady = true;
        wakeMain();
        while (isReady && !isClosing)
        {
            presented.WaitOne();
        }
    }

    public override void Present()
    {
        if (!isReady)
        {
            return;
        }

        using (var pixels = surface!.PeekPixels())
        {
            var from = SDL_CreateSurfaceFrom(
                pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, pixels.GetPixels(), pixels.RowBytes);
            SDL_BlitSurface(from, null, SDL_GetWindowSurface(window), null);
            SDL_DestroySurface(from);
        }

        SDL_UpdateWindowSurface(window);
        isReady = false;
        presented.Set();
    }

    public override void Release()
    {
        isClosing = true;
        presented.Set();
    }

    public override void Close() => surface?.Dispose();

    public override void Dispose() => presented.Dispose();
}
