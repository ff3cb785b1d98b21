using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>How the pen goes through the panels of a stage.</summary>
public sealed partial class Pen
{
    /// <summary>Nothing is drawn before this item, for it will cover all of that.</summary>
    private Widget? first;

    /// <summary>Nothing is drawn from this item on.</summary>
    private Widget? end;
    private bool hasEnded;

    /// <summary>Nothing is drawn that lies outside of this.</summary>
    private Damage? damage;

    /// <summary>How often the state of the canvas was saved when the items of the panel began.</summary>
    private int saves;

    /// <summary>Only a part of the items is drawn: panels then neither keep nor play recordings.</summary>
    internal bool IsPartial => first is not null || end is not null || damage is not null;

    /// <param name="size">The visible part of the stage.</param>
    /// <param name="cover">What hides all that lies below it, if anything does.</param>
    /// <param name="only">The parts of the screen that matter; null for all.</param>
    internal void Draw(Panel root, SKCanvas on, Vector2 size, float scale, Widget? cover, Damage? only)
    {
        first = cover;
        damage = only;
        Draw(root, on, size, scale, 1f);
        if (first is not null)
        {
            // It has been moved or clipped away since.
            first = null;
            Draw(root, on, size, scale, 1f);
        }

        damage = null;
    }

    /// <summary>Draws what lies below an item, smaller by a factor.</summary>
    internal void DrawBelow(Panel root, Widget item, SKCanvas on, Vector2 size, float scale, float share)
    {
        end = item;
        hasEnded = false;

        // Copies of all pictures in this size would be used only once.
        var wasPlain = IsPlain;
        IsPlain = false;
        Draw(root, on, size, scale, share);
        IsPlain = wasPlain;
        end = null;
    }

    internal void Draw(Widget widget)
    {
        if (IsPartial)
        {
            hasEnded |= widget == end;
            first = widget == first ? null : first;
            if (first is not null || (end is not null && hasEnded))
            {
                return;
            }
        }

        Opacity = AlphaUpTo(widget.Node, panel);
        if (Opacity <= 0)
        {
            return;
        }

        Place(widget.Node);
        if (Sees(widget.Box) && (damage is null || damage.Touches(widget.Extent, place)))
        {
            AddsLight = false;
            try
            {
                widget.Draw(this);
            }
            catch (Exception error)
            {
                // After an error the other items are still drawn, with the canvas state restored.
                Log.WarnOnce($"Drawing {widget}: {error}");
                canvas.RestoreToCount(saves);
                isPlaced = false;
                isFlat = false;
            }
        }
    }

    /// <summary>Begins a panel: its clip, and its opacity for all it holds as one.</summary>
    internal Scope Enter(Panel entered)
    {
        var scope = new Scope(panel, view, canvas.SaveCount, saves);
        var alpha = panel is null ? entered.Node.Alpha : AlphaUpTo(entered.Node, panel);
        panel = entered.Node;
        saves = scope.Saves;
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

        saves = canvas.SaveCount;
        return scope;
    }

    internal void Leave(Scope scope)
    {
        if (canvas.SaveCount != scope.Saves)
        {
            stamps.Flush(canvas);
            canvas.RestoreToCount(scope.Saves);
            isFlat = false;
        }

        panel = scope.Panel!;
        view = scope.View;
        saves = scope.OuterSaves;
        isPlaced = false;
    }

    /// <summary>The visible part of the canvas in the units of a node, y down; empty if there is none.</summary>
    internal SKRect ViewOf(Node node)
    {
        Place(node);
        return !view.IsEmpty && Matrix3x2.Invert(place, out var back) ? MatrixOf(back).MapRect(view) : SKRect.Empty;
    }

    /// <summary>Records a panel around its own node, in the scale of the screen.</summary>
    internal SKPicture Record(Panel recorded, SKRect seen)
    {
        stamps.Flush(canvas);
        var outer = (canvas, toCanvas, view, saves);
        using var recorder = new SKPictureRecorder();
        Matrix3x2.Invert(recorded.Node.World, out var back);
        toCanvas = back * Flip * Matrix3x2.CreateScale(Scale);
        view = new SKRect(seen.Left * Scale, seen.Top * Scale, seen.Right * Scale, seen.Bottom * Scale);
        canvas = recorder.BeginRecording(view.Grow(Overdraw));
        saves = canvas.SaveCount;
        isPlaced = false;
        isFlat = false;
        recorded.DrawItems(this);
        stamps.Flush(canvas);
        (canvas, toCanvas, view, saves) = outer;
        isPlaced = false;
        isFlat = false;
        return recorder.EndRecording();
    }

    internal void Play(SKPicture recorded, Node at)
    {
        Place(at);
        place = Matrix3x2.CreateScale(1 / Scale) * place;
        Canvas.DrawPicture(recorded);
    }

    private void Draw(Panel root, SKCanvas on, Vector2 size, float scale, float share)
    {
        canvas = on;
        turned.BeginDrawing();
        Scale = scale;
        PartScale.Current = scale;
        isPlaced = false;
        isFlat = false;
        scale *= share;
        toCanvas = new Matrix3x2(scale, 0, 0, -scale, size.X / 2 * scale, size.Y / 2 * scale);
        view = SKRect.Create(size.X * scale, size.Y * scale);
        on.Save();
        root.Draw(this);
        stamps.Flush(on);
        on.Restore();
    }

    internal readonly record struct Scope(Node? Panel, SKRect View, int Saves, int OuterSaves);
}
