using System.Numerics;
using Voidrim.Art.Items;
using Voidrim.Art.Solids;
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>Money, materials and goods that have a picture of their own.</summary>
public enum ResourceKind
{
    Credits,
    Metal,
    Particle,

    /// <summary>The premium money.</summary>
    Crystal,
    Energy,
    ExperienceBook,
    Blueprint,
    Chip,
    RepairKit,
    Key,
    Card,
}

/// <summary>Pictures of goods, alone or on a plate in the colour of their rank.</summary>
public static class ItemIcon
{
    /// <summary>The empty ground of a goods cell, rank 1 to 6.</summary>
    public static SKImage Plate(int rank, int size) => Picture.Draw(size, size, canvas => Items.Plate.Paint(canvas, rank, size));

    /// <summary>A resource without ground.</summary>
    public static SKImage Resource(ResourceKind kind, int size)
    {
        (Action<Model> build, float turn, float height, float middle) = kind switch
        {
            ResourceKind.Credits => ((Action<Model>)Treasures.Credits, 0.8f, 0.7f, 1.3f),
            ResourceKind.Metal => (Treasures.Metal, 0.5f, 0.6f, 1.2f),
            ResourceKind.Particle => (Treasures.Particle, 0.8f, 0.5f, 2.2f),
            ResourceKind.Crystal => (Treasures.Crystal, 0.6f, 0.35f, 2.7f),
            ResourceKind.Energy => (Treasures.Energy, 1.35f, 1.1f, 0.5f),
            ResourceKind.ExperienceBook => (Treasures.Book, 0.6f, 0.95f, 0.8f),
            ResourceKind.Blueprint => (Treasures.Blueprint, 0.55f, 1f, 0.3f),
            ResourceKind.Chip => (Treasures.Chip, 0.78f, 0.85f, 0.5f),
            ResourceKind.RepairKit => (Treasures.RepairKit, 0.5f, 0.75f, 1.2f),
            ResourceKind.Key => (Treasures.Key, 0.75f, 1.05f, 0.5f),
            _ => (Treasures.Card, 0.35f, 1f, 0.4f),
        };
        Model model = new();
        build(model);
        float scale = size / 8.6f;
        Vector2 centre = new(size / 2f, (size / 2f) + (middle * MathF.Cos(height) * scale));
        return Renderer.Draw(model, Camera.Oblique(scale, centre, turn, height), size, size);
    }

    /// <summary>Any symbol of the icon set, cut from metal in a colour.</summary>
    public static SKImage Symbol(MaterialIconKind icon, SKColor colour, int size) =>
        Picture.Draw(size, size, canvas => PaintSymbol(canvas, icon, colour, size, size * 0.1f));

    /// <summary>A goods cell with a resource on it.</summary>
    public static SKImage Goods(ResourceKind kind, int rank, int size)
    {
        int inner = (int)(size * 0.84f);
        using SKImage resource = Resource(kind, inner);
        return Picture.Draw(size, size, canvas =>
        {
            Items.Plate.Paint(canvas, rank, size);
            canvas.Place(resource, (size - inner) / 2f, (size - inner) / 2f);
        });
    }

    /// <summary>A goods cell with a symbol on it, both in the colour of the rank.</summary>
    public static SKImage Goods(MaterialIconKind icon, int rank, int size) => Picture.Draw(size, size, canvas =>
    {
        Items.Plate.Paint(canvas, rank, size);
        PaintSymbol(canvas, icon, Palette.Rank(rank).Lighter(0.4f), size, size * 0.17f);
    });

    private static void PaintSymbol(SKCanvas canvas, MaterialIconKind icon, SKColor colour, int size, float margin)
    {
        // The icon set draws on a field of 24 × 24.
        const float Field = 24;
        using SKPath path = SKPath.ParseSvgPathData(MaterialIconDataProvider.GetData(icon));
        float scale = (size - (margin * 2)) / Field;
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, margin, margin));
        Bevel.Glow(canvas, path, colour.Fade(0.45f), size * 0.05f);
        Bevel.Shadow(canvas, path, size * 0.025f);
        Bevel.Fill(canvas, path, colour.Lighter(0.72f), colour.Darker(0.22f), size * 0.022f);
    }
}
