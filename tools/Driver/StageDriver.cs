using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Driver;

/// <summary>
/// Plays without a display: it steps the clock by hand, clicks and types like a player, and reads what stands on the screen. Every
/// error that the game logs meanwhile fails the call.
/// </summary>
public partial class StageDriver : IDisposable
{
    private const int Mouse = 0;
    private readonly ErrorWatch errors = new();

    /// <summary>Made once: benchmarks count the bytes of a frame.</summary>
    private readonly Action advance;

    public StageDriver(Stage stage)
    {
        Stage = stage;
        advance = () => stage.Advance(Clock.Step);
        stage.Pictures.IsUnwatched = true;
    }

    /// <summary>The game's own turn, a frame or its answer to input, begins (true) or is over.</summary>
    public event Action<bool>? TurnChanged;

    /// <summary>The pointer is about to go down.</summary>
    public event Action? Pressing;

    /// <summary>The moment at which a real game would draw.</summary>
    public event Action? FrameEnded;

    public Stage Stage { get; }

    /// <summary>Lets the game run for some seconds, frame by frame.</summary>
    public void Run(double seconds)
    {
        for (var frames = (int)Math.Ceiling((seconds / Clock.Step) - 1e-6); frames > 0; frames--)
        {
            Frame();
        }
    }

    /// <summary>One frame of 1/60 s.</summary>
    public void Frame()
    {
        errors.Begin();
        BeforeFrame();
        Turn(advance);
        FrameEnded?.Invoke();
        ThrowErrors();
    }

    /// <summary>Runs the game until something has happened.</summary>
    /// <param name="what">For the message if it doesn't.</param>
    /// <param name="seconds">Of the game's time.</param>
    public void WaitUntil(Func<bool> condition, string what, double seconds = 10)
    {
        for (var end = Stage.Clock.Now + seconds; !condition();)
        {
            if (Stage.Clock.Now > end)
            {
                throw new DriverException($"Waited {seconds} s in vain: {what}. {Describe()}");
            }

            Frame();
        }
    }

    /// <summary>Waits until a node is there and on the screen.</summary>
    public Node WaitFor(string path, double seconds = 10)
    {
        WaitUntil(() => Find(path) is { IsShown: true }, $"{path} to be shown", seconds);
        return Get(path);
    }

    /// <summary>What the screen shows, with all pictures ready.</summary>
    public SKImage Picture()
    {
        errors.Begin();
        var (width, height) = ((int)MathF.Round(Stage.Size.X * Stage.Scale), (int)MathF.Round(Stage.Size.Y * Stage.Scale));
        Stage.Pictures.IsPatient = true;
        if (Stage.Pictures.IsUnwatched)
        {
            Stage.Pictures.IsUnwatched = false;
            Stage.Root.AllBelow<Backdrop>().Where(backdrop => backdrop.IsShown).ToList().ForEach(backdrop => backdrop.ShowAtOnce());
        }

        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(SKColors.Black);
        Stage.Draw(surface.Canvas);
        ThrowErrors();
        return surface.Snapshot();
    }

    /// <summary>Writes what the screen shows to a PNG file.</summary>
    public void Shoot(string file)
    {
        using var picture = Picture();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, png.ToArray());
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) => errors.Dispose();

    /// <summary>For what must happen beside the game in every frame, such as the work of a server.</summary>
    protected virtual void BeforeFrame()
    {
    }

    protected void Turn(Action ofGame)
    {
        TurnChanged?.Invoke(true);
        ofGame();
        TurnChanged?.Invoke(false);
    }

    private void ThrowErrors()
    {
        if (errors.TakeAll() is { Count: > 0 } all)
        {
            throw new DriverException($"The game logged: {string.Join(Environment.NewLine, all)}");
        }
    }

    /// <summary>What is open, and what the topmost of it says.</summary>
    private string Describe()
    {
        var open = Stage.Root.Children.SelectMany(root => root.Children.Prepend(root)).Where(node => node.IsShown).ToList();
        var texts = open.Count == 0 ? [] : open[^1].AllBelow<Label>().Where(label => label.IsShown).Select(label => label.Text);
        return $"Open: {string.Join(", ", open.Select(node => node.Name))}. On top: {string.Join(" | ", texts)}";
    }
}
