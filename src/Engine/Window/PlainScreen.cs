/*
 * Hands each frame from the draw thread to the main thread by a flag and an event. Draw fills the
 * picture, raises isReady, wakes the main thread and blocks until Present has copied the picture
 * into the window and lowered the flag. Because the draw thread stands still meanwhile, the
 * picture and its parts need no lock. Release ends that wait when no Present will follow.
 */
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
    private Bands? picture;
    private SKRectI[]? parts;
    private volatile bool isReady;
    private volatile bool isClosing;

    public override void Draw(Frame frame)
    {
        // The picture is kept from frame to frame, since a frame with parts redraws just those.
        if (picture is null || picture.Width != frame.Width || picture.Height != frame.Height)
        {
            picture?.Dispose();
            picture = new Bands(frame.Width, frame.Height);
        }

        picture.Draw(frame.Picture, frame.Parts);
        parts = frame.Parts;
        // Raised last: whoever sees this volatile flag also sees the picture and parts written
        // before it.
        isReady = true;
        wakeMain();
        // A signal may be left over from an earlier frame whose flag was already down before the
        // wait, so the flag is checked again after each waking.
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

        // The surface borrows the picture's memory, and destroying it below leaves the pixels
        // alone.
        var from = SDL_CreateSurfaceFrom(
            picture!.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, picture.Pixels, picture.RowBytes);
        var whole = SKRectI.Create(picture.Width, picture.Height);
        var areas = Array.ConvertAll(parts ?? [whole], part => AreaOf(SKRectI.Intersect(part, whole)));
        var to = SDL_GetWindowSurface(window);
        fixed (SDL_Rect* area = areas)
        {
            for (var i = 0; i < areas.Length; i++)
            {
                SDL_BlitSurface(from, area + i, to, area + i);
            }

            SDL_UpdateWindowSurfaceRects(window, area, areas.Length);
        }

        SDL_DestroySurface(from);
        // Lowered before the signal, or the woken thread would find it still up and wait again
        // with the signal used up.
        isReady = false;
        presented.Set();
    }

    public override void Release()
    {
        isClosing = true;
        presented.Set();
    }

    public override void Close() => picture?.Dispose();

    public override void Dispose() => presented.Dispose();

    private static SDL_Rect AreaOf(SKRectI part) => new() { x = part.Left, y = part.Top, w = part.Width, h = part.Height };
}
