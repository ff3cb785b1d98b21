using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>
/// The native window of the game. It steps a stage by real time, records what has changed, and leaves the drawing to a thread
/// of its own.
/// </summary>
public sealed unsafe partial class GameWindow : IDisposable
{
    private const SDL_WindowFlags Unseen =
        SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED;

    /// <summary>
    /// After so long without input or anything new to show, the game makes several steps at a time, and sleeps in between.
    /// </summary>
    private const double QuietSeconds = 0.3;
    private const int StepsAtRest = 4;

    /// <summary>
    /// Without a graphics card each frame costs. After so long without input, small changes are shown in every third step, or so seldom
    /// that drawing takes no more than this share of a core: fleets that march over the map, say.
    /// </summary>
    private const double WatchingSeconds = 5, WatchingShare = 0.05;
    private const int StepsWhileWatching = 3, MostStepsWhileWatching = 9;

    private readonly string title;
    private readonly Action<SKCanvas, SKRect> drawIcon;
    private readonly Graphics graphics;
    private readonly WindowPlace place;
    private readonly Pace pace = new();
    private readonly Stopwatch clock = Stopwatch.StartNew();
    private readonly GCHandle self;
    private Stage stage = null!;
    private WindowEvents events = null!;
    private FrameRecorder frames = null!;
    private Housekeeping housekeeping = null!;
    private SDL_Window* window;
    private Screen screen = null!;
    private DrawThread drawing = null!;
    private (int Width, int Height) size;
    private double lastFrame;
    private double nextFrame;
    private double lastStir;
    private double lastInput;

    /// <summary>The last frame held only some parts of the screen.</summary>
    private bool wasPartial;
    private bool isFullScreen;
    private bool isWaiting;
    private bool isReported;

    /// <param name="place">The <see cref="Place"/> of an earlier window.</param>
    public GameWindow(string title, Action<SKCanvas, SKRect> drawIcon, Graphics graphics = Graphics.Automatic, string place = "")
    {
        this.title = title;
        this.drawIcon = drawIcon;
        this.graphics = graphics;
        this.place = new WindowPlace(place);
        self = GCHandle.Alloc(this);

        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        if (OperatingSystem.IsLinux())
        {
            // The older way to the driver, GLX, takes longer, and drawing finds functions there that crash.
            SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1");

            // With this extension of X11 a quick click comes twice: once by itself, and once handed on by the window manager.
            SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0");
        }

        // Desktops group windows and find their launcher by the last name.
        SDL_SetAppMetadata(title, null, title.ToLowerInvariant());
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new InvalidOperationException($"There is no screen to open a window on: {SDL_GetError()}");
        }

        XErrors.Survive();
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(self));
        if (graphics is Graphics.Plain || (graphics is Graphics.Automatic && !GpuScreen.MayHaveCard) || !OpenWithDriver())
        {
            OpenPlain();
        }
    }

    /// <summary>Where it stands, for the next one to open there.</summary>
    public string Place => place.ToString();

    /// <summary>Runs a stage until somebody closes the window or the game quits.</summary>
    public void Run(Stage game)
    {
        Attach(game);
        while (!stage.Desktop.IsQuitting)
        {
            WaitForFrame();
            Advance();
        }
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(self));
        drawing.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
        frames?.Dispose();
        self.Free();
    }

    internal void Attach(Stage game)
    {
        stage = game;
        events = new WindowEvents(game);
        frames = new FrameRecorder(game);
        housekeeping = new Housekeeping(game);
        game.IsPlain = screen is PlainScreen;
        game.Desktop.FullScreen = isFullScreen;
        lastFrame = clock.Elapsed.TotalSeconds;
    }

    /// <summary>
    /// For a driver that steps the attached stage itself: draws what has changed, unless the last frame is still waiting.
    /// </summary>
    internal void Show()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            Handle(e);
        }

        Record();
        housekeeping.Step(clock.Elapsed.TotalSeconds);
    }

    /// <summary>While a window is dragged by its edge, some systems keep the main thread to themselves and only call here.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint self, SDL_Event* e)
    {
        if (e->Type is SDL_EventType.SDL_EVENT_WINDOW_EXPOSED
            && GCHandle.FromIntPtr(self).Target is GameWindow { isWaiting: true } window
            && window.clock.Elapsed.TotalSeconds >= window.nextFrame)
        {
            window.isWaiting = false;
            window.Advance();
            window.isWaiting = true;
        }

        return true;
    }

    private static void WakeMain()
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&e);
    }

    private static bool IsFullScreenKey(in SDL_KeyboardEvent e) =>
        e.key is SDL_Keycode.SDLK_F11 || (e.key is SDL_Keycode.SDLK_RETURN && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);

    private static bool IsPress(SDL_EventType type) => type is SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_TEXT_EDITING
        or SDL_EventType.SDL_EVENT_MOUSE_WHEEL or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_FINGER_DOWN;

    /// <summary>Handles events until the next frame is due.</summary>
    private void WaitForFrame()
    {
        isWaiting = true;
        SDL_Event e;
        while (SDL_PollEvent(&e) || SDL_WaitEventTimeout(&e, MillisecondsLeft()))
        {
            Handle(e);
        }

        isWaiting = false;
    }

    private int MillisecondsLeft()
    {
        // The screen sets the pace by taking frames, but it never holds the game up for long.
        var due = drawing.IsFree ? nextFrame : nextFrame + Period();
        return Math.Max(0, (int)Math.Ceiling((due - clock.Elapsed.TotalSeconds) * 1000));
    }

    /// <summary>Seconds between two frames: those of the screen, but no more frames than the game has steps while nothing moves.</summary>
    private double Period()
    {
        if (lastFrame - lastStir > QuietSeconds)
        {
            return StepsAtRest * Clock.Step;
        }

        if (wasPartial && lastFrame - lastInput > WatchingSeconds)
        {
            return Math.Clamp(
                drawing.SecondsDrawn / WatchingShare, StepsWhileWatching * Clock.Step, MostStepsWhileWatching * Clock.Step);
        }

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
                stage.Redraw();
                break;
            case SDL_EventType.SDL_EVENT_USER:
                screen.Present();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(e.key):
                stage.Desktop.FullScreen ^= !e.key.repeat;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
                stage.Desktop.FullScreen = isFullScreen = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                stage.Desktop.FullScreen = isFullScreen = false;
                break;
            default:
                events.Handle(window, e);
                lastInput = clock.Elapsed.TotalSeconds;
                Stir();
                if (IsPress(e.Type))
                {
                    housekeeping.NoteInput(lastInput);
                }

                break;
        }
    }

    private void Stir()
    {
        lastStir = clock.Elapsed.TotalSeconds;
        nextFrame = Math.Min(nextFrame, lastFrame + Period());
    }

    private void Advance()
    {
        var now = clock.Elapsed.TotalSeconds;
        var period = Period();
        stage.Advance(pace.Even(now - lastFrame, period));
        lastFrame = now;

        // A little ahead of the screen, so that a frame is ready whenever it takes one.
        nextFrame = Math.Max(nextFrame + (period * 0.995), now);
        events.FollowWriter(window);
        events.FollowCursor();
        if (isFullScreen != stage.Desktop.FullScreen)
        {
            isFullScreen = stage.Desktop.FullScreen;
            SDL_SetWindowFullscreen(window, isFullScreen);
        }

        if (drawing.HasFailed)
        {
            Recover(now);
        }

        Record();
        housekeeping.Step(now);
        place.Follow(window, now);
        if (drawing.HasShown && !isReported)
        {
            isReported = true;
            Log.Info("The window is open");
        }
    }

    private void Record()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (width <= 0 || height <= 0)
        {
            return;
        }

        if (size != (width, height))
        {
            size = (width, height);
            stage.Resize(width, height);
        }

        if (stage.NeedsDrawing && drawing.IsFree && (SDL_GetWindowFlags(window) & Unseen) == 0)
        {
            if (frames.Record(width, height) is { } frame)
            {
                wasPartial = frame.Parts is not null;
                drawing.Show(frame);
                Stir();
            }
        }
    }
}
