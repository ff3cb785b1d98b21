using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>
/// The native window of the game. It steps its stage by real time, records what has changed, and leaves the drawing to a
/// thread of its own.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const double SecondsBetweenFailures = 10;

    private readonly string title;
    private readonly Stage stage;
    private readonly WindowEvents events;
    private readonly Pace pace = new();
    private readonly SKPictureRecorder recorder = new();
    private readonly Stopwatch clock = Stopwatch.StartNew();
    private SDL_Window* window;
    private Screen screen = null!;
    private DrawThread drawing = null!;
    private double lastFrame;
    private double nextFrame;
    private double lastFailure = double.MinValue;
    private (int Width, int Height) size;
    private bool isReported;

    public GameWindow(string title, Stage stage)
    {
        (this.title, this.stage) = (title, stage);
        events = new WindowEvents(stage);
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        SDL_SetAppMetadata(title, null, null);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new InvalidOperationException($"There is no screen to open a window on: {SDL_GetError()}");
        }

        Open(withDriver: true);
    }

    /// <summary>Runs the stage until somebody closes the window or the game quits.</summary>
    public void Run()
    {
        lastFrame = nextFrame = clock.Elapsed.TotalSeconds;
        while (!stage.Desktop.IsQuitting)
        {
            WaitForFrame();
            Advance();
        }
    }

    public void Dispose()
    {
        Close();
        recorder.Dispose();
        SDL_Quit();
    }

    private static void Wake()
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&e);
    }

    private void Open(bool withDriver)
    {
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var (width, height) = FirstSize();
        screen = null!;
        if (withDriver)
        {
            GpuScreen.Prepare();
            window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (window is null || GpuScreen.TryCreate(window) is not { } gpu)
            {
                Log.Warn($"No graphics driver answers, drawing will be slower: {SDL_GetError()}");
                SDL_DestroyWindow(window);
                Open(withDriver: false);
                return;
            }

            screen = gpu;
        }
        else
        {
            window = SDL_CreateWindow(title, width, height, flags);
            if (window is null)
            {
                throw new InvalidOperationException($"The window can't be opened: {SDL_GetError()}");
            }

            screen = new PlainScreen(window, Wake);
        }

        SDL_SetWindowMinimumSize(window, width / 2, height / 2);
        drawing = new DrawThread(screen, Wake);
    }

    private void Close()
    {
        drawing.Dispose();
        SDL_DestroyWindow(window);
    }

    /// <summary>The canvas at its natural size, as large as the desktop's other windows show their things, if there is room.</summary>
    private static (int Width, int Height) FirstSize()
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        var scale = MathF.Max(SDL_GetDisplayContentScale(display), 1);
        if (SDL_GetDisplayUsableBounds(display, &room))
        {
            scale = MathF.Min(scale, MathF.Min(room.w / Stage.LeastSize.X, room.h / Stage.LeastSize.Y));
        }

        return ((int)(Stage.LeastSize.X * scale), (int)(Stage.LeastSize.Y * scale));
    }

    /// <summary>Handles events until the next frame is due.</summary>
    private void WaitForFrame()
    {
        var period = Period();
        SDL_Event e;
        while (true)
        {
            // A little ahead of the screen, so that it is the screen that sets the pace; but never held up by it.
            var now = clock.Elapsed.TotalSeconds;
            var due = drawing.IsFree ? nextFrame : nextFrame + period;
            var left = (int)Math.Ceiling((due - now) * 1000);
            if (left <= 0)
            {
                nextFrame = Math.Max(nextFrame + (period * 0.98), now);
                break;
            }

            if (SDL_WaitEventTimeout(&e, left))
            {
                Handle(e);
            }
        }

        while (SDL_PollEvent(&e))
        {
            Handle(e);
        }
    }

    /// <summary>Seconds between two frames: those of the screen, but no more than the game's own steps while nothing moves.</summary>
    private double Period()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        var period = mode is not null && mode->refresh_rate > 0 ? 1 / mode->refresh_rate : Clock.Step;
        return stage.NeedsDrawing ? period : Math.Max(period, Clock.Step);
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                stage.Desktop.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                drawing.ShowAgain();
                break;
            case SDL_EventType.SDL_EVENT_USER:
                screen.Present();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(e.key):
                if (!e.key.repeat)
                {
                    SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);
                }

                break;
            default:
                events.Handle(window, e);
                break;
        }
    }

    private static bool IsFullScreenKey(in SDL_KeyboardEvent e) =>
        e.key is SDL_Keycode.SDLK_F11 || (e.key is SDL_Keycode.SDLK_RETURN && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    private void Advance()
    {
        var now = clock.Elapsed.TotalSeconds;
        stage.Advance(pace.Even(now - lastFrame, Period()));
        lastFrame = now;
        events.FollowWriter(window);
        if (drawing.HasFailed)
        {
            BeginAnew(now);
        }

        Draw();
        if (drawing.HasShown && !isReported)
        {
            isReported = true;
            Log.Info("The window is open");
        }
    }

    private void Draw()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (width <= 0 || height <= 0)
        {
            return;
        }

        if (width != size.Width || height != size.Height)
        {
            size = (width, height);
            stage.Resize(width, height);
        }

        const SDL_WindowFlags unseen = SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;
        if (stage.NeedsDrawing && drawing.IsFree && (SDL_GetWindowFlags(window) & unseen) == 0)
        {
            stage.Draw(recorder.BeginRecording(SKRect.Create(width, height)));
            drawing.Show(new Frame(recorder.EndRecording(), width, height));
        }
    }

    /// <summary>After the loss of a graphics device: once more with the driver, and without it if that fails too soon again.</summary>
    private void BeginAnew(double now)
    {
        var withDriver = now - lastFailure > SecondsBetweenFailures;
        lastFailure = now;
        Close();
        Open(withDriver);
        stage.Redraw();
    }
}
