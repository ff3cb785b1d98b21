/*
 * Guards against stale pictures: it changes things inside or under widgets that keep their
 * drawing, and reads the pixel in the middle of the screen afterwards. Draw advances the stage by
 * one step, clears to black and draws it; Rest repeats that and expects one colour. Black thus
 * means that nothing covers the middle. Squares are placed there by default, so moving, hiding or
 * recolouring them shows in that single pixel.
 */
using SkiaSharp;
using Xunit;

namespace Voidrim.Engine.Tests;

/// <summary>Panels and backdrops keep what they have drawn: here is what must not be missed because of that.</summary>
public sealed class DrawingTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly SKBitmap screen = new(1334, 750);
    private readonly SKCanvas canvas;

    public DrawingTests() => canvas = new SKCanvas(screen);

    public void Dispose()
    {
        canvas.Dispose();
        screen.Dispose();
    }

    [Fact]
    public void A_panel_at_rest_shows_every_change_inside_it()
    {
        var panel = new Node("panel", stage.Root);
        panel.Add<Panel>();
        var box = new Node("box", panel);
        var inner = new Node("inner", box);
        inner.Add<Panel>();
        var square = Square(inner, SKColors.Red);
        // The panels must have come to rest before the first change, or there would be no kept
        // drawing to outdate.
        Rest(SKColors.Red);

        square.Colour = SKColors.Lime;
        Rest(SKColors.Lime);
        // Moves the panel itself, while the next move is of a plain node between the two panels;
        // both must take the square out of the middle.
        panel.X = 400;
        Rest(SKColors.Black);
        panel.X = 0;
        box.X = 400;
        Rest(SKColors.Black);
        box.X = 0;
        Rest(SKColors.Lime);
        box.Active = false;
        Rest(SKColors.Black);
        // Recoloured while hidden, so the panel has to notice the change when the box is shown
        // again.
        square.Colour = SKColors.Blue;
        box.Active = true;
        Rest(SKColors.Blue);
        // Depth 1 lifts the new square above the inner panel with the blue one.
        Square(box, SKColors.Red).Depth = 1;
        Rest(SKColors.Red);
        box.DestroyNow();
        Rest(SKColors.Black);
    }

    [Fact]
    public void A_backdrop_keeps_the_world_as_it_was_until_it_goes()
    {
        stage.Pictures.IsPatient = true;
        var world = Square(stage.Root, SKColors.Red);
        world.Size = new(1334, 750);
        Rest(SKColors.Red);

        var backdrop = new Node("backdrop", stage.Root).Add<Backdrop>();
        // Lets the backdrop finish appearing, so that later frames can be compared for equality.
        for (var i = 0; i < 30; i++)
        {
            Draw();
        }

        var dimmed = Draw();
        Assert.InRange(dimmed.Red, 60, 200);
        // The world below turns green, yet the pixel must stay exactly the same: the backdrop
        // shows what it has kept.
        world.Colour = SKColors.Lime;
        Assert.Equal(dimmed, Draw());
        // Half faded, the backdrop lets the living world through, which is why green appears now.
        backdrop.Node.Alpha = 0.5f;
        Assert.InRange(Draw().Green, 60, 200);
        backdrop.Node.Active = false;
        Rest(SKColors.Lime);
    }

    [Fact]
    public void A_widget_that_fails_leaves_the_others_on_the_screen()
    {
        var panel = new Node("panel", stage.Root);
        panel.Add<Panel>();
        // Comes before the square, so its failure happens while the panel still has something left
        // to draw.
        new Node("broken", panel).Add<Broken>();
        Square(panel, SKColors.Red);
        Rest(SKColors.Red);
    }

    private static Block Square(Node parent, SKColor colour)
    {
        var block = new Node("square", parent).Add<Block>();
        block.Colour = colour;
        return block;
    }

    /// <summary>Draws some frames in which nothing happens, and looks at the middle.</summary>
    private void Rest(SKColor expected)
    {
        // One frame is not enough: the first may draw anew, while the later ones may use what was
        // kept.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal(expected, Draw());
        }
    }

    private SKColor Draw()
    {
        stage.Advance(Clock.Step);
        canvas.Clear(SKColors.Black);
        stage.Draw(canvas);
        // The middle of 1334 × 750, where a node at position 0 lies.
        return screen.GetPixel(667, 375);
    }

    private sealed class Broken : Widget
    {
        protected internal override void Draw(Pen pen)
        {
            // Leaves a clip far off the screen in force when it throws. Unless that is undone, the
            // square drawn after it would be invisible.
            pen.Clip(SKRect.Create(10000, 0, 1, 1));
            throw new InvalidOperationException("No picture today");
        }
    }

    private sealed class Block : Widget
    {
        protected internal override void Draw(Pen pen)
        {
            using var paint = new SKPaint { Color = Colour };
            pen.Canvas.DrawRect(Box, paint);
        }
    }
}
