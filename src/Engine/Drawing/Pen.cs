using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// Puts the items of a stage on a canvas. Plain sprites of one picture page are collected and drawn together; everything else
/// asks for the <see cref="Canvas"/> and draws as it likes.
/// </summary>
public sealed class Pen
{
    /// <summary>Shadows and glows reach over the edges of their box.</summary>
    private const float Overdraw = 48;

    private readonly Tints tints = new();
    private readonly Stamps stamps;
    private readonly SKPaint layer = new();
    private SKCanvas canvas = null!;
    private Matrix3x2 toCanvas;
    private Matrix3x2 place;
    private Node panel = null!;
    private SKRect view;
    private bool isPlaced;

    internal Pen() => stamps = new Stamps(tints);

    /// <summary>The canvas in the item's own units: origin at its node, y down.</summary>
    public SKCanvas Canvas
    {
        get
        {
            if (stamps.Flush(canvas) || !isPlaced)
            {
                canvas.SetMatrix(new SKMatrix(place.M11, place.M21, place.M31, place.M12, place.M22, place.M32, 0, 0, 1));
                isPlaced = true;
            }

            return canvas;
        }
    }

    /// <summary>Opacity of the item that is drawn, with that of the nodes above it.</summary>
    public float Opacity { get; private set; }

    /// <summary>Device pixels per unit, for things that are painted once and kept.</summary>
    public float Scale { get; private set; }

    /// <summary>Draws a part of a picture page into a box of the item; the cheap way for things in great numbers.</summary>
    /// <param name="plus">Add the light of the picture instead of covering what lies below.</param>
    public void Stamp(SKImage page, SKRect source, SKRect box, SKColor colour, bool plus = false)
    {
        colour = colour.WithAlpha((byte)((colour.Alpha * Opacity) + 0.5f));
        if (!stamps.Add(canvas, place, page, source, box, colour, plus))
        {
            stamps.DrawAlone(Canvas, page, source, box, colour, plus);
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
    }

    /// <summary>Colours and fades all that is drawn until <see cref="Untint"/>, which wants the answer back.</summary>
    internal int Tint(SKRect box, SKColor colour)
    {
        var saves = Canvas.SaveCount;
        var alpha = (byte)((colour.Alpha * Opacity) + 0.5f);
        if (colour != SKColors.White || alpha < 255)
        {
            layer.Color = SKColors.White.WithAlpha(alpha);
            layer.ColorFilter = tints.Of(colour);
            canvas.SaveLayer(box.Grow(Overdraw), layer);
            layer.ColorFilter = null;
        }

        return saves;
    }

    internal void Untint(int saves)
    {
        stamps.Flush(canvas);
        canvas.RestoreToCount(saves);
        isPlaced = false;
    }

    /// <param name="size">The visible part of the stage.</param>
    internal void Draw(Panel root, SKCanvas on, Vector2 size, float scale)
    {
        (canvas, Scale, PartScale.Current) = (on, scale, scale);

        // Items count y down around a node that counts it up: flipped once here, once in Draw.
        toCanvas = new Matrix3x2(scale, 0, 0, -scale, size.X / 2 * scale, size.Y / 2 * scale);
        view = SKRect.Create(size.X * scale, size.Y * scale);
        on.Save();
        root.Draw(this);
        stamps.Flush(on);
        on.Restore();
    }

    internal void Draw(Widget widget)
    {
        Opacity = AlphaUpTo(widget.Node, panel);
        if (Opacity <= 0)
        {
            return;
        }

        Place(widget.Node);
        if (!IsOutside(widget.Box))
        {
            widget.Draw(this);
        }
    }

    /// <summary>Begins a panel: its clip, and its opacity for all it holds as one.</summary>
    internal Scope Enter(Panel entered)
    {
        var scope = new Scope(panel, view, canvas.SaveCount);
        var alpha = panel is null ? entered.Node.Alpha : AlphaUpTo(entered.Node, panel);
        panel = entered.Node;
        if (entered.Clip is null && alpha >= 1)
        {
            return scope;
        }

        Place(panel);
        Canvas.Save();
        if (entered.Clip is { } clip)
        {
            canvas.ClipRect(clip);
            view = SKRect.Intersect(view, canvas.TotalMatrix.MapRect(clip));
        }

        if (alpha < 1)
        {
            layer.Color = SKColors.White.WithAlpha((byte)((alpha * 255) + 0.5f));
            canvas.SaveLayer(layer);
        }

        return scope;
    }

    internal void Leave(Scope scope)
    {
        if (canvas.SaveCount != scope.Saves)
        {
            stamps.Flush(canvas);
            canvas.RestoreToCount(scope.Saves);
        }

        (panel, view, isPlaced) = (scope.Panel!, scope.View, false);
    }

    private static float AlphaUpTo(Node node, Node panel)
    {
        var alpha = 1f;
        for (var at = node; at is not null && at != panel; at = at.Parent)
        {
            alpha *= at.Alpha;
        }

        return alpha;
    }

    private void Place(Node node)
    {
        place = new Matrix3x2(1, 0, 0, -1, 0, 0) * node.World * toCanvas;
        isPlaced = false;
    }

    /// <summary>By the circle around the box: quick, and good enough to skip what is far away.</summary>
    private bool IsOutside(SKRect box)
    {
        var centre = Vector2.Transform(new(box.MidX, box.MidY), place);
        var growth = MathF.Sqrt(MathF.Max(
            (place.M11 * place.M11) + (place.M12 * place.M12), (place.M21 * place.M21) + (place.M22 * place.M22)));
        var reach = (MathF.Sqrt((box.Width * box.Width) + (box.Height * box.Height)) / 2 * growth) + Overdraw;
        return centre.X + reach < view.Left || centre.X - reach > view.Right
            || centre.Y + reach < view.Top || centre.Y - reach > view.Bottom;
    }

    internal readonly record struct Scope(Node? Panel, SKRect View, int Saves);
}
