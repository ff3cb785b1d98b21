using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// Puts the items of a stage on a canvas. Plain sprites of one picture page are collected and drawn together; everything else
/// asks for the <see cref="Canvas"/> and draws as it likes.
/// </summary>
public sealed partial class Pen
{
    /// <summary>Shadows and glows reach over the edges of their box.</summary>
    internal const float Overdraw = 48;

    /// <summary>Items count y down around a node that counts it up.</summary>
    internal static readonly Matrix3x2 Flip = new(1, 0, 0, -1, 0, 0);

    private readonly Tints tints = new();
    private readonly Stamps stamps;
    private readonly TurnedPictures turned;
    private readonly SKPaint layer = new();
    private SKCanvas canvas = null!;
    private Matrix3x2 toCanvas;
    private Matrix3x2 place;
    private Node panel = null!;
    private SKRect view;
    private bool isPlaced;

    /// <summary>The canvas counts in device pixels now.</summary>
    private bool isFlat;

    internal Pen()
    {
        stamps = new Stamps(tints);
        turned = new TurnedPictures(tints);
    }

    /// <summary>The canvas in the item's own units: origin at its node, y down.</summary>
    public SKCanvas Canvas
    {
        get
        {
            if (stamps.Flush(canvas) || !isPlaced)
            {
                canvas.SetMatrix(MatrixOf(place));
                isPlaced = true;
                isFlat = false;
            }

            return canvas;
        }
    }

    /// <summary>Opacity of the item that is drawn, with that of the nodes above it.</summary>
    public float Opacity { get; private set; }

    /// <summary>For the item that is drawn: pictures add their light to what lies below instead of covering it.</summary>
    public bool AddsLight { get; set; }

    /// <summary>Device pixels per unit, for things that are painted once and kept.</summary>
    public float Scale { get; private set; }

    /// <summary>How much the nodes above the item enlarge it.</summary>
    internal float Zoom => new Vector2(place.M11, place.M12).Length() / new Vector2(toCanvas.M11, toCanvas.M12).Length();

    /// <summary>There is no graphics card: pictures are drawn in the way that is quickest for the processor.</summary>
    internal bool IsPlain { get; set; }

    /// <summary>Draws a part of a picture page into a box of the item; the cheap way for things in great numbers.</summary>
    public void Stamp(SKImage page, SKRect source, SKRect box, SKColor colour)
    {
        colour = Faded(colour);
        if (IsPlain && StampPlainly(page, source, box, colour))
        {
            return;
        }

        if (!stamps.Add(canvas, place, page, source, box, colour, AddsLight))
        {
            stamps.DrawAlone(Canvas, page, source, box, colour, AddsLight);
        }
    }

    /// <summary>Draws only inside a box of the item until <see cref="Unclip"/>.</summary>
    public void Clip(SKRect box)
    {
        Canvas.Save();
        canvas.ClipRect(box, antialias: true);
    }

    public void Clip(SKPath shape)
    {
        Canvas.Save();
        canvas.ClipPath(shape, antialias: true);
    }

    public void Unclip()
    {
        stamps.Flush(canvas);
        canvas.Restore();
        isPlaced = false;
        isFlat = false;
    }

    internal void ForgetFreedPages() => turned.Sweep();

    internal void ForgetUnusedCopies() => turned.ForgetUnused();

    /// <summary>Fills a box of the item with a picture that repeats itself.</summary>
    internal void Tile(SKShader tile, float height, SKRect box, SKColor colour, float shift) =>
        stamps.DrawTiled(Canvas, tile, height, box, Faded(colour), AddsLight, shift);

    /// <summary>Goes on in the units of another node, turned around a point there.</summary>
    public void MoveTo(Node space, Vector2 point, float turn)
    {
        var local = turn == 0 ? Matrix3x2.Identity : Matrix3x2.CreateRotation(turn * MathF.PI / 180);
        local.Translation = point;
        MoveTo(space, local);
    }

    /// <summary>Goes on in units that lie in those of another node in any way.</summary>
    public void MoveTo(Node space, Matrix3x2 local)
    {
        place = Flip * local * space.World * toCanvas;
        isPlaced = false;
    }

    /// <summary>Colours and fades all that is drawn until <see cref="Untint"/>, which wants the answer back.</summary>
    public Dye Tint(SKRect box, SKColor colour)
    {
        var outer = new Dye(Canvas.SaveCount, Opacity);
        colour = Faded(colour);
        if (colour != SKColors.White)
        {
            layer.Color = SKColors.White.WithAlpha(colour.Alpha);
            layer.ColorFilter = tints.Of(colour);
            canvas.SaveLayer(box.Grow(Overdraw), layer);
            layer.ColorFilter = null;
            Opacity = 1;
        }

        return outer;
    }

    public void Untint(Dye outer)
    {
        stamps.Flush(canvas);
        canvas.RestoreToCount(outer.Saves);
        Opacity = outer.Opacity;
        isPlaced = false;
        isFlat = false;
    }

    /// <summary>Whether any of a box of the item may be on screen.</summary>
    internal bool Sees(SKRect box)
    {
        var centre = Vector2.Transform(new(box.MidX, box.MidY), place) - new Vector2(view.MidX, view.MidY);
        var across = new Vector2(place.M11, place.M12) * (box.Width / 2);
        var down = new Vector2(place.M21, place.M22) * (box.Height / 2);
        var half = new Vector2(view.Width / 2, view.Height / 2) + new Vector2(Overdraw);
        var reach = Vector2.Abs(across) + Vector2.Abs(down);
        var distance = Vector2.Abs(centre) - reach - half;
        if (distance.X > 0 || distance.Y > 0)
        {
            return false;
        }

        // A long road may pass by a corner of the screen.
        if (reach.X + reach.Y < half.X + half.Y)
        {
            return true;
        }

        var side = Vector2.Normalize(new(-across.Y, across.X));
        return !(MathF.Abs(Vector2.Dot(centre, side)) > MathF.Abs(Vector2.Dot(down, side)) + Vector2.Dot(half, Vector2.Abs(side)));
    }

    internal static float AlphaUpTo(Node node, Node? panel)
    {
        var alpha = 1f;
        for (var at = node; at is not null && at != panel; at = at.Parent)
        {
            alpha *= at.Alpha;
        }

        return alpha;
    }

    private bool StampPlainly(SKImage page, SKRect source, SKRect box, SKColor colour)
    {
        stamps.Flush(canvas);
        if (!isFlat)
        {
            canvas.ResetMatrix();
            isFlat = true;
            isPlaced = false;
        }

        return turned.Draw(canvas, place, page, source, box, colour);
    }

    private SKColor Faded(SKColor colour) => colour.WithAlpha((byte)((colour.Alpha * Opacity) + 0.5f));

    private static SKMatrix MatrixOf(Matrix3x2 matrix) =>
        new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);

    private void Place(Node node)
    {
        place = Flip * node.World * toCanvas;
        isPlaced = false;
    }

    public readonly record struct Dye(int Saves, float Opacity);
}
