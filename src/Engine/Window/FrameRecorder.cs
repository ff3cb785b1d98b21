using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Records the frames of a stage, one after the other: each must be drawn, for the next may hold only what has changed.</summary>
internal sealed class FrameRecorder(Stage stage) : IDisposable
{
    private readonly SKPictureRecorder recorder = new();
    private readonly DamageFinder finder = new(stage);

    /// <summary>Null if the screen would look as it does already.</summary>
    public Frame? Record(int width, int height)
    {
        var damage = finder.Find();
        if (damage is { IsEmpty: true })
        {
            stage.NeedsDrawing = false;
            return null;
        }

        // A graphics card keeps nothing of the last frame, and does not mind drawing all.
        var only = stage.IsPlain ? damage : null;
        var canvas = recorder.BeginRecording(SKRect.Create(width, height), useRTree: only is not null);
        stage.Draw(canvas, only);
        return new Frame(recorder.EndRecording(), width, height, only?.ToRectangles());
    }

    public void Dispose() => recorder.Dispose();
}
