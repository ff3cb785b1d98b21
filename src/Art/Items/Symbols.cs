using Material.Icons;
using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>Outlines of the icon set.</summary>
internal static class Symbols
{
    // The icon set draws on a field of 24 × 24.
    private const float Field = 24;

    /// <summary>A symbol in a square field around a point.</summary>
    public static SKPath Path(MaterialIconKind icon, SKPoint middle, float size)
    {
        var path = SKPath.ParseSvgPathData(MaterialIconDataProvider.GetData(icon));
        var scale = size / Field;
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, middle.X - (size / 2), middle.Y - (size / 2)));
        return path;
    }
}
