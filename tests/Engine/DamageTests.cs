/*
 * Compares a screen that is painted piece by piece with one that is painted whole. Show advances
 * the stage, records a frame and draws only its parts onto the lasting screen; IsAsIfAllWasDrawn
 * draws the same stage onto fresh bands and compares the bytes. The screen carries its content
 * from one Show to the next, so a part that the recorder overlooks stays behind as a stale patch
 * and fails the comparison.
 */
using System.Runtime.InteropServices;
using SkiaSharp;
using Xunit;

namespace Voidrim.Engine.Tests;

/// <summary>Without a graphics card only what has changed is drawn. The screen must look as if all had been.</summary>
public sealed class DamageTests : IDisposable
{
    private const int Width = 1334;
    private const int Height = 750;

    private readonly Stage stage = new() { IsPlain = true };
    private readonly Bands screen = new(Width, Height);
    private readonly FrameRecorder frames;

    public DamageTests() => frames = new FrameRecorder(stage);

    public void Dispose()
    {
        frames.Dispose();
        screen.Dispose();
    }

    [Fact]
    public void Drawing_the_changes_leaves_the_same_picture_as_drawing_all()
    {
        var group = new Node("group", stage.Root);
        group.Add<Panel>();
        var (red, blue) = (Square(group, SKColors.Red, 0), Square(group, SKColors.Blue, 40));
        var list = new Node("list", stage.Root) { X = -400 };
        // The clip ends 60 from the list's middle, so the row that later moves to 70 crosses its
        // edge.
        list.Add<Panel>().Clip = SKRect.Create(-60, -60, 120, 120);
        var row = Square(list, SKColors.Lime, 0);
        var label = new Node("label", stage.Root) { Y = 200 }.Add<Label>();
        label.Text = "Ångström 99";
        // Paints the starting picture, against which the changes below are measured.
        Show();

        (string What, Action Change)[] changes =
        [
            ("a move", () => red.Node.X = -150),
            ("a move of the panel above", () => group.Y = -120),
            ("a colour", () => blue.Colour = SKColors.Yellow),
            ("a move back", () => red.Node.X = 0),
            ("another order", () => blue.Node.MoveFirst()),
            ("a fade of the panel above", () => group.Alpha = 0.5f),
            ("a row of a list", () => row.Node.Y = 70),
            ("a shorter text", () => label.Text = "7"),
            ("hiding", () => blue.Node.Active = false),
            ("an end", () => group.DestroyNow()),
        ];
        // The changes build on each other, so their order matters: "a move back" undoes the first
        // one, and "an end" removes a group that is already moved and faded. A missing frame fails
        // as well as one without parts, since each change must be drawn, but not by drawing all.
        foreach (var (what, change) in changes)
        {
            change();
            Assert.True(Show()?.Parts is { Length: > 0 }, $"Not only parts are drawn after {what}");
            Assert.True(IsAsIfAllWasDrawn(), $"The screen is wrong after {what}");
        }
    }

    [Fact]
    public void A_picture_looks_the_same_at_first_sight_as_ever_after()
    {
        stage.Pictures.IsPatient = true;
        stage.Pictures.Add(new Disc());
        Square(stage.Root, SKColors.Blue, 0);
        // The offset of 0.4 puts the glowing picture between whole pixels, where a different way
        // of drawing it would show.
        var light = Square(stage.Root, SKColors.White, 0.4f);
        light.PictureName = nameof(Disc);
        light.Glows = true;
        Show();
        // The lasting screen holds the very first drawing of the disc, and the comparison draws it
        // again. Both must agree to the byte.
        Assert.True(IsAsIfAllWasDrawn());
    }

    [Fact]
    public void What_nobody_sees_costs_no_frame()
    {
        stage.Pictures.IsPatient = true;
        var (below, outside) = (Square(stage.Root, SKColors.Red, 0), Square(stage.Root, SKColors.Red, 5000));
        Show();
        // At 5000 the square lies far beyond the screen's width, before and after the move, so no
        // frame may be recorded.
        outside.Node.X += 10;
        Assert.Null(Show());

        var backdrop = new Node("backdrop", stage.Root).Add<Backdrop>();
        // Gives the backdrop time to come to rest. Only then may a move beneath it go without a
        // frame.
        for (var frame = 0; frame < 60; frame++)
        {
            Show();
        }

        below.Node.X = 300;
        Assert.Null(Show());

        // Once the backdrop is gone, the square must appear at 300, although its move was never
        // drawn.
        backdrop.Node.DestroyNow();
        Show();
        Assert.True(IsAsIfAllWasDrawn());
    }

    private static Sprite Square(Node parent, SKColor colour, float x)
    {
        var square = new Node("square", parent) { X = x }.Add<Sprite>();
        square.PictureName = "Plain";
        square.Colour = colour;
        return square;
    }

    private static byte[] PixelsOf(Bands bands)
    {
        // Counts whole rows as they lie in memory, so the comparison covers the complete buffer.
        var pixels = new byte[bands.RowBytes * bands.Height];
        Marshal.Copy(bands.Pixels, pixels, 0, pixels.Length);
        return pixels;
    }

    private Frame? Show()
    {
        stage.Advance(Clock.Step);
        // Null means that nothing visible has changed, and the screen is then left alone. The
        // frame is disposed of on return, so callers only ask whether there was one and what its
        // Parts are.
        using var frame = frames.Record(Width, Height);
        if (frame is not null)
        {
            screen.Draw(frame.Picture, frame.Parts);
        }

        return frame;
    }

    private bool IsAsIfAllWasDrawn()
    {
        using var recorder = new SKPictureRecorder();
        stage.Draw(recorder.BeginRecording(SKRect.Create(Width, Height)));
        using var picture = recorder.EndRecording();
        using var all = new Bands(Width, Height);
        // Without a list of parts everything is painted, which makes this the yardstick.
        all.Draw(picture);
        return PixelsOf(all).AsSpan().SequenceEqual(PixelsOf(screen));
    }

    private sealed class Disc : IPictureSource
    {
        /// <summary>
        /// Answers to its own name only and gives null for others. The pixels come from a function
        /// handed to the picture.
        /// </summary>
        public Picture? Find(string name) => name != nameof(Disc) ? null : new PixelPicture(name, 100, 100, _ =>
        {
            using var surface = SKSurface.Create(new SKImageInfo(100, 100));
            using var red = new SKPaint { Color = SKColors.Red };
            surface.Canvas.DrawCircle(50, 50, 40, red);
            return surface.Snapshot();
        });
    }
}
