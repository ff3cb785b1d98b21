using SDL;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>Where a window stands, and where the next one opens: "left top width height", and whether it fills the screen.</summary>
internal sealed unsafe class WindowPlace
{
    private const SDL_WindowFlags Filling = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;

    /// <summary>
    /// A window gets the size of the screen a little before the system says that it fills it: only a size that lasts counts.
    /// </summary>
    private const double LookSeconds = 0.5;

    /// <summary>How much of a window must be on a screen, or nobody could take hold of it.</summary>
    private const int LeastSeen = 100;

    private SDL_Rect own;
    private SDL_Rect seen;
    private SDL_WindowFlags filling;
    private double nextLook;

    /// <param name="text">What <see cref="ToString"/> gave for an earlier window; anything else counts as none.</param>
    public WindowPlace(string text)
    {
        var numbers = text.Split(' ').Select(part => int.TryParse(part, out var number) ? number : 0).ToList();
        if (numbers is [var x, var y, > 0 and var w, > 0 and var h, var state])
        {
            own = new() { x = x, y = y, w = w, h = h };
            filling = (SDL_WindowFlags)(ulong)state & Filling;
        }
    }

    public bool IsFullScreen => filling.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);

    public override string ToString() => own.w == 0 ? "" : $"{own.x} {own.y} {own.w} {own.h} {(ulong)filling}";

    /// <param name="width">For a window that has no place yet, or whose screen is gone.</param>
    public SDL_Window* Open(string title, int width, int height, SDL_WindowFlags kind)
    {
        var (x, y) = ((int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        if (IsOnScreen(own))
        {
            (x, y, width, height) = (own.x, own.y, own.w, own.h);
        }

        var wishes = SDL_CreateProperties();
        SDL_SetStringProperty(wishes, SDL_PROP_WINDOW_CREATE_TITLE_STRING, title);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_X_NUMBER, x);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_Y_NUMBER, y);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, width);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, height);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_FLAGS_NUMBER, (long)(kind | filling));
        var window = SDL_CreateWindowWithProperties(wishes);
        SDL_DestroyProperties(wishes);
        if (window is not null && filling == 0)
        {
            MakeRoomForFrame(window);
        }

        return window;
    }

    /// <param name="now">Real seconds.</param>
    public void Follow(SDL_Window* window, double now)
    {
        if (now < nextLook)
        {
            return;
        }

        nextLook = now + LookSeconds;
        var flags = SDL_GetWindowFlags(window);
        if (flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
        {
            return;
        }

        filling = flags & Filling;
        var before = seen;
        fixed (SDL_Rect* place = &seen)
        {
            SDL_GetWindowPosition(window, &place->x, &place->y);
            SDL_GetWindowSize(window, &place->w, &place->h);
        }

        if (filling == 0 && (before.x, before.y, before.w, before.h) == (seen.x, seen.y, seen.w, seen.h))
        {
            own = seen;
        }
    }

    /// <summary>
    /// Brings a title bar that lies beyond an edge onto the screen, which may be smaller than the last one. Only a window that is there has
    /// a frame.
    /// </summary>
    private static void MakeRoomForFrame(SDL_Window* window)
    {
        SDL_Rect room, inner;
        int top, left, bottom, right;
        SDL_SyncWindow(window);
        if (SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right)
            && SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &room)
            && SDL_GetWindowPosition(window, &inner.x, &inner.y) && SDL_GetWindowSize(window, &inner.w, &inner.h)
            && !(IsOnScreen(inner.x, inner.y - top) && IsOnScreen(inner.x + inner.w - 1, inner.y - top)))
        {
            var (mostWidth, mostHeight) = (room.w - left - right, room.h - top - bottom);
            var scale = MathF.Min(1, MathF.Min(mostWidth / (float)inner.w, mostHeight / (float)inner.h));
            var (width, height) = ((int)(inner.w * scale), (int)(inner.h * scale));
            SDL_SetWindowSize(window, width, height);
            SDL_SetWindowPosition(
                window,
                room.x + left + Math.Clamp(inner.x - room.x - left, 0, mostWidth - width),
                room.y + top + Math.Clamp(inner.y - room.y - top, 0, mostHeight - height));
        }
    }

    private static bool IsOnScreen(int x, int y)
    {
        SDL_Rect room;
        var point = new SDL_Point { x = x, y = y };
        return SDL_GetDisplayUsableBounds(SDL_GetDisplayForPoint(&point), &room) && SDL_PointInRect(&point, &room);
    }

    private static bool IsOnScreen(SDL_Rect place)
    {
        SDL_Rect room, part;
        return place.w > 0
            && SDL_GetDisplayUsableBounds(SDL_GetDisplayForRect(&place), &room)
            && SDL_GetRectIntersection(&place, &room, &part)
            && part.w >= LeastSeen && part.h >= LeastSeen && place.y >= room.y;
    }
}
