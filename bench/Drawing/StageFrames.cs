/*
 * Extends Stage with recording: NextFrame first advances the stage by Clock.Step, while Record
 * draws its present state into a picture that the caller must dispose of.
 */
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Bench.Drawing;

internal static class StageFrames
{
    /// <summary>What the main thread does for one frame.</summary>
    public static SKPicture NextFrame(this Stage stage)
    {
        stage.Advance(Clock.Step);
        return stage.Record();
    }

    public static SKPicture Record(this Stage stage)
    {
        using var recorder = new SKPictureRecorder();
        stage.Draw(recorder.BeginRecording(SKRect.Create(stage.Size.X * stage.Scale, stage.Size.Y * stage.Scale)));
        return recorder.EndRecording();
    }
}
