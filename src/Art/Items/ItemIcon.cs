using System.Numerics;
using System.Runtime.InteropServices;
using Material.Icons;
using SkiaSharp;
using Voidrim.Art.Items;
using Voidrim.Art.Solids;

namespace Voidrim.Art;

/// <summary>Pictures of goods, alone or on a plate in the colour of their rank.</summary>
public static class ItemIcon
{
    // Things seen from higher than this lie flat.
    private const float Lying = 0.9f;

    private static readonly uint[] Energies =
        [0xFFFF5A10, 0xFFF0D020, 0xFF2858E0, 0xFF30D098, 0xFFD040C0, 0xFF7038E0, 0xFF38B8F0, 0xFF70C018, 0xFFD81828];

    /// <summary>The empty ground of a goods cell, rank 1 to 6.</summary>
    public static SKImage Plate(int rank, int size) => Picture.Draw(size, size, canvas => Items.Plate.Paint(canvas, rank, size));

    /// <summary>Goods without ground.</summary>
    /// <param name="kind">What it is.</param>
    /// <param name="size">Width and height of the square picture.</param>
    /// <param name="accent">Colours the part that gives the thing its name; each kind has a colour of its own.</param>
    public static SKImage Thing(GoodsKind kind, int size, SKColor? accent = null)
    {
        var shown = GoodsModel.Of(kind);
        var model = new Model();
        shown.Build(model, accent ?? shown.Accent);
        return Draw(model, size, shown.Turn, shown.Height, shown.Middle);
    }

    /// <summary>A ship's core; the shape changes its energy and the cage around it.</summary>
    public static SKImage Core(int rank, int shape, int size)
    {
        var model = new Model();
        Devices.Core(model, Energy(rank, shape), Rng.Index(shape));
        var seen = GoodsModel.Of(GoodsKind.Core);
        return Draw(model, size, seen.Turn, seen.Height, seen.Middle);
    }

    /// <summary>What a core of this shape breaks into.</summary>
    public static SKImage CoreShard(int rank, int shape, int size)
    {
        var model = new Model();
        Items.CoreShard.Build(model, Energy(rank, shape), shape);
        return Draw(model, size, 0.15f, 1.15f, 0.4f);
    }

    /// <summary>Any symbol of the icon set, cut from metal in a colour.</summary>
    public static SKImage Symbol(MaterialIconKind icon, SKColor colour, int size) =>
        Picture.Draw(size, size, canvas => PaintSymbol(canvas, icon, colour, size, size * 0.1f));

    private static SKColor Energy(int rank, int shape) => new(Energies[(Rng.Index(shape) + (shape == 0 ? rank : 0)) % Energies.Length]);

    /// <summary>Hangs a medal with a sign on the lower left of a picture, which it uses up: what the thing is good for.</summary>
    internal static SKImage Tagged(SKImage thing, MaterialIconKind icon) => Picture.Draw(thing.Width, thing.Height, canvas =>
    {
        using var used = thing;
        float size = thing.Width;
        var middle = new SKPoint(size * 0.25f, size * 0.75f);
        using var rim = Disc(0.2f);
        using var face = Disc(0.162f);
        using var sign = Symbols.Path(icon, middle, size * 0.245f);
        canvas.Place(thing, 0, 0);
        Bevel.Shadow(canvas, rim, size * 0.02f);
        Bevel.Fill(canvas, rim, new SKColor(0xFFFFE9A8), new SKColor(0xFFB87A1C), size * 0.016f);
        Bevel.Fill(canvas, face, new SKColor(0xFF2C4A78), new SKColor(0xFF12223E), size * 0.01f);
        Bevel.Fill(canvas, sign, new SKColor(0xFFFFF6DC), new SKColor(0xFFF0C860), size * 0.008f);

        SKPath Disc(float radius)
        {
            using var circle = new SKPathBuilder();
            circle.AddCircle(middle.X, middle.Y, size * radius);
            return circle.Detach();
        }
    });

    /// <summary>A model that lies within ±4 units, seen as all goods are.</summary>
    /// <param name="turn">From which side it is seen, in radians.</param>
    /// <param name="height">How steeply it is seen from above.</param>
    /// <param name="middle">Height of the point that stands in the middle of the picture.</param>
    internal static SKImage Draw(Model model, int size, float turn, float height, float middle)
    {
        if (height > Lying)
        {
            Dull(model);
        }

        var scale = size / 8.6f;
        var centre = new Vector2(size / 2f, (size / 2f) + (middle * MathF.Cos(height) * scale));
        return Renderer.Draw(model, Camera.Oblique(scale, centre, turn, height), size, size);
    }

    /// <summary>
    /// Takes the shine off faces that look up: on a thing that lies flat they would mirror the lamp all over, and lose their colour.
    /// </summary>
    private static void Dull(Model model)
    {
        var dull = new Dictionary<Finish, Finish>(ReferenceEqualityComparer.Instance);
        foreach (ref var face in CollectionsMarshal.AsSpan(model.Faces))
        {
            if (MathF.Abs(face.NormalA.Z) > 0.97f && face.NormalA == face.NormalB && face.NormalA == face.NormalC)
            {
                if (!dull.TryGetValue(face.Finish, out var finish))
                {
                    dull[face.Finish] = finish = face.Finish with { Gloss = face.Finish.Gloss * 0.2f };
                }

                face = face with { Finish = finish };
            }
        }
    }

    internal static void PaintSymbol(SKCanvas canvas, MaterialIconKind icon, SKColor colour, int size, float margin)
    {
        using var path = Symbols.Path(icon, new SKPoint(size / 2f, size / 2f), size - (margin * 2));
        Bevel.Glow(canvas, path, colour.Fade(0.45f), size * 0.05f);
        Bevel.Shadow(canvas, path, size * 0.025f);
        Bevel.Fill(canvas, path, colour.Lighter(0.72f), colour.Darker(0.22f), size * 0.022f);
    }
}
