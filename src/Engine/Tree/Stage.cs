using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// One running tree with its clock and its input. It knows no window and no real time: a host steps it and gives it a canvas.
/// </summary>
public sealed class Stage
{
    /// <summary>Always visible; a wider or higher screen shows more around it.</summary>
    public static readonly Vector2 LeastSize = new(1334, 750);

    private const double TidySeconds = 10;

    private readonly ConcurrentQueue<Action> posted = new();
    private readonly List<Component> unstarted = [];
    private readonly List<Component> framed = [];
    private readonly List<Component> stepped = [];
    private readonly List<(Node Node, double At)> doomed = [];
    private readonly List<Action> last = [];
    private readonly Pen pen = new();
    private int freedPages;
    private double tidiedAt;
    private bool hasDrawnAll;

    /// <param name="pictures">Stages that follow each other share their pictures.</param>
    /// <param name="layouts">And their layouts.</param>
    public Stage(PictureStore? pictures = null, Layouts? layouts = null)
    {
        Pictures = pictures ?? new PictureStore();
        Layouts = layouts ?? new Layouts();
        Calls = new Calls(Clock);
        Routines = new Routines(Clock);
        Tweens = new Tweens(Clock);
        Input = new Input(this);
        Root = new Node("", this);
        RootPanel = Root.Add<Panel>();
    }

    public Node Root { get; }

    public Clock Clock { get; } = new();

    public Input Input { get; }

    public PictureStore Pictures { get; }

    /// <summary>Clipboard, language, browser.</summary>
    public Desktop Desktop { get; init; } = new();

    public Layouts Layouts { get; }

    /// <summary>Forgotten at the end unless the host gives it a file.</summary>
    public Preferences Preferences { get; init; } = new();

    /// <summary>Passwords and the like; forgotten too unless the host gives them a folder.</summary>
    public SecretStore Secrets { get; init; } = new();

    /// <summary>Silent unless the host gives it a source.</summary>
    public SoundMixer Sounds { get; init; } = new();

    /// <summary>The visible part of the canvas, in its units.</summary>
    public Vector2 Size { get; private set; } = LeastSize;

    /// <summary>Device pixels per unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>There is no graphics card: everything is drawn in the way that is quickest for the processor.</summary>
    public bool IsPlain
    {
        get => pen.IsPlain;
        set => pen.IsPlain = value;
    }

    /// <summary>A routine waits for background work, which takes real time: an answer from the web, a connection.</summary>
    public bool AwaitsTasks => Routines.AwaitTasks;

    /// <summary>Something has changed since the last drawing.</summary>
    public bool NeedsDrawing { get; internal set; } = true;

    /// <summary>Counts the changes after which nothing drawn before is of use.</summary>
    internal int Changes { get; private set; }

    /// <summary>The last backdrop that was drawn; while it hides all below, that is not drawn.</summary>
    internal Backdrop? Cover { get; set; }

    /// <summary>Its window has closed, and it fades.</summary>
    public Backdrop? LeavingBackdrop { get; internal set; }

    internal Backdrop? HidingCover => Cover is { HidesAll: true } ? Cover : null;

    internal Panel RootPanel { get; }

    internal Calls Calls { get; }

    internal Routines Routines { get; }

    internal Tweens Tweens { get; }

    /// <summary>The screen has got another size.</summary>
    public event Action? Resized;

    /// <summary>Has work done at the beginning of the next frame; any thread may call.</summary>
    public void Post(Action work) => posted.Enqueue(work);

    /// <summary>Has work done at the end of this frame, when all else has happened and before it is drawn.</summary>
    public void PostLast(Action work) => last.Add(work);

    /// <summary>Everything must be drawn anew. For a change in one place, <see cref="Node.Redraw"/> costs less.</summary>
    public void Redraw()
    {
        NeedsDrawing = true;
        Changes++;
    }

    /// <summary>Fits the canvas into a screen of so many device pixels.</summary>
    public void Resize(int width, int height)
    {
        Scale = MathF.Min(width / LeastSize.X, height / LeastSize.Y);
        Size = new Vector2(width, height) / Scale;
        Pictures.Scale = Scale;
        Redraw();
        foreach (var follow in Delegate.EnumerateInvocationList(Resized))
        {
            Guard("Following the screen's size", follow);
        }
    }

    /// <summary>Turns a point in device pixels from the upper left into canvas units.</summary>
    public Vector2 ToCanvas(Vector2 pixel) => new((pixel.X / Scale) - (Size.X / 2), (Size.Y / 2) - (pixel.Y / Scale));

    /// <summary>The way back of <see cref="ToCanvas"/>.</summary>
    public Vector2 ToPixels(Vector2 point) => new((point.X + (Size.X / 2)) * Scale, ((Size.Y / 2) - point.Y) * Scale);

    /// <summary>One frame of the given length.</summary>
    public void Advance(double seconds)
    {
        var steps = Clock.Advance(seconds);
        for (var count = posted.Count; count > 0 && posted.TryDequeue(out var work); count--)
        {
            Guard("Posted work", work);
        }

        if (Pictures.Workshop.Deliver(Clock.Now))
        {
            Redraw();
        }

        TidyPictures();
        Start();
        for (; steps > 0; steps--)
        {
            Each(stepped, static component => component.FixedStep());
            Routines.Resume(isStep: true);
        }

        Calls.Run();
        Routines.Resume(isStep: false);
        Start();
        Each(framed, static component => component.Frame());
        Tweens.Run();
        DestroyDoomed();
        DoLast();

        // Starts the components created in this frame, so that they are not drawn before their OnStart.
        Start();
        Input.EndFrame();
    }

    public void Draw(SKCanvas canvas) => Draw(canvas, null);

    /// <param name="only">The parts of the screen that matter; null for all.</param>
    internal void Draw(SKCanvas canvas, Damage? only)
    {
        NeedsDrawing = false;
        hasDrawnAll |= only is null;
        Pictures.Workshop.BeginDrawing();
        var cover = HidingCover;
        Cover = null;
        pen.Draw(RootPanel, canvas, Size, Scale, cover, only);
    }

    /// <summary>Records what lies below an item, smaller by a factor.</summary>
    internal SKPicture RecordBelow(Widget item, float share)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(Size.X * Scale * share, Size.Y * Scale * share));
        pen.DrawBelow(RootPanel, item, canvas, Size, Scale, share);
        return recorder.EndRecording();
    }

    internal void Register(Component component, Component.Life life)
    {
        if (!component.HasStarted)
        {
            unstarted.Add(component);
        }

        if (life.HasFrames)
        {
            framed.Add(component);
        }

        if (life.HasFixedSteps)
        {
            stepped.Add(component);
        }
    }

    internal void DestroyLater(Node node, double after) => doomed.Add((node, Clock.Now + after));

    private static void Guard(string doing, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error)
        {
            Log.Error(doing, error);
        }
    }

    private static void Each(List<Component> components, Action<Component> call)
    {
        var anyGone = false;
        for (int i = 0, count = components.Count; i < count; i++)
        {
            var component = components[i];
            if (component is { HasStarted: true, IsShown: true })
            {
                call(component);
            }

            anyGone |= !component.Alive;
        }

        if (anyGone)
        {
            components.RemoveAll(static component => !component.Alive);
        }
    }

    private void TidyPictures()
    {
        if (freedPages != Pictures.Workshop.Freed)
        {
            freedPages = Pictures.Workshop.Freed;
            pen.ForgetFreedPages();
        }

        // While only parts are drawn, the others are on the screen all the same.
        if (hasDrawnAll && Clock.Now - tidiedAt > TidySeconds)
        {
            hasDrawnAll = false;
            tidiedAt = Clock.Now;
            pen.ForgetUnusedCopies();
        }
    }

    private void DoLast()
    {
        for (var i = 0; i < last.Count; i++)
        {
            Guard("Posted work", last[i]);
        }

        last.Clear();
    }

    /// <summary>Hidden components wait for their start until they are shown.</summary>
    private void Start()
    {
        for (var i = 0; i < unstarted.Count; i++)
        {
            if (unstarted[i].IsShown)
            {
                unstarted[i].Start();
            }
        }

        unstarted.RemoveAll(static component => component.HasStarted || !component.Alive);
    }

    private void DestroyDoomed()
    {
        for (var i = 0; i < doomed.Count; i++)
        {
            if (doomed[i].At <= Clock.Now)
            {
                doomed[i].Node.DestroyNow();
            }
        }

        doomed.RemoveAll(static entry => !entry.Node.Alive);
    }
}
