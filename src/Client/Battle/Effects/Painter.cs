using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Puts pictures on the field, in its units and with y up. Ships, projectiles and sparks have no nodes of their own: there are
/// thousands of them, and a few layers draw them all with this.
/// </summary>
internal readonly struct Painter
{
    /// <summary>Without a graphics card each size of a picture has to be made: this many lie between one and its double.</summary>
    private const float SizesPerDoubling = 3;

    /// <summary>Without a graphics card each direction of a picture has to be made too: they lie this far apart.</summary>
    private const float CoarseDegrees = 360f / 32;

    private readonly Node layer;
    private readonly Vector2 least;
    private readonly Vector2 most;

    public Painter(Pen pen, Node layer)
    {
        Pen = pen;
        this.layer = layer;
        least = layer.FromWorld(-layer.Stage.Size / 2);
        most = layer.FromWorld(layer.Stage.Size / 2);
        Unit = layer.ScreenUnit;
    }

    public Pen Pen { get; }

    /// <summary>Units of the field in one of the screen.</summary>
    public float Unit { get; }

    public bool IsPlain => layer.Stage.IsPlain;

    public static float Degrees(Vector2 way) => float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));

    public static Vector2 Way(float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(cos, sin);
    }

    public bool Sees(Vector2 point, float reach) =>
        point.X + reach > least.X && point.X - reach < most.X && point.Y + reach > least.Y && point.Y - reach < most.Y;

    /// <summary>For what grows all the time: without a graphics card it does so in steps.</summary>
    public float Growing(float size) =>
        IsPlain ? MathF.Pow(2, MathF.Round(MathF.Log2(size) * SizesPerDoubling) / SizesPerDoubling) : size;

    public void Put(Picture picture, Vector2 middle, float turn, float width, SKColor colour) =>
        PutExactly(picture, middle, IsPlain ? MathF.Round(turn / CoarseDegrees) * CoarseDegrees : turn, width, colour);

    /// <summary>Draws a picture at its very angle, for what the eye follows while it turns.</summary>
    public void PutExactly(Picture picture, Vector2 middle, float turn, float width, SKColor colour)
    {
        if (colour.Alpha > 0 && Sees(middle, width * 0.7f))
        {
            var height = width * picture.Height / picture.Width;
            Pen.MoveTo(layer, middle, turn);
            picture.Draw(Pen, SKRect.Create(-width / 2, -height / 2, width, height), colour);
        }
    }

    /// <summary>Draws a picture at any width and height.</summary>
    public void Stretch(Picture picture, Vector2 middle, float turn, Vector2 size, SKColor colour)
    {
        if (colour.Alpha > 0 && Sees(middle, size.X * 0.7f))
        {
            Pen.MoveTo(layer, middle, IsPlain ? MathF.Round(turn / CoarseDegrees) * CoarseDegrees : turn);
            picture.Draw(Pen, SKRect.Create(-size.X / 2, -size.Y / 2, size.X, size.Y), colour);
        }
    }

    /// <summary>Repeats a picture from one point to another.</summary>
    /// <param name="shift">How far the row has moved on, in pictures.</param>
    public void Span(Picture picture, Vector2 from, Vector2 to, float height, SKColor colour, float shift)
    {
        var length = Vector2.Distance(from, to);
        if (length >= 1 && Sees((from + to) / 2, (length / 2) + height))
        {
            Pen.MoveTo(layer, from, Degrees(to - from));
            picture.DrawTiled(Pen, SKRect.Create(0, -height / 2, length, height), colour, shift - MathF.Floor(shift));
        }
    }

    /// <summary>The pen, with its origin at a point of the field.</summary>
    public Pen At(Vector2 point, float turn = 0)
    {
        Pen.MoveTo(layer, point, turn);
        return Pen;
    }

    /// <summary>The pen, in units that are placed on the field in any way.</summary>
    public Pen At(Matrix3x2 place)
    {
        Pen.MoveTo(layer, place);
        return Pen;
    }
}
