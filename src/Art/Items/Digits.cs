using System.Globalization;
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>Numbers in pictures, put together from the digits of the icon set, so that no font is needed.</summary>
internal static class Digits
{
    private static readonly MaterialIconKind[] Shapes =
    [
        MaterialIconKind.Numeric0, MaterialIconKind.Numeric1, MaterialIconKind.Numeric2, MaterialIconKind.Numeric3,
        MaterialIconKind.Numeric4,
        MaterialIconKind.Numeric5, MaterialIconKind.Numeric6, MaterialIconKind.Numeric7, MaterialIconKind.Numeric8,
        MaterialIconKind.Numeric9,
    ];

    /// <summary>A number of a height around a point, narrower if it would be wider than allowed.</summary>
    public static SKPath Path(int number, SKPoint middle, float height, float width)
    {
        using var row = new SKPathBuilder();
        float x = 0;
        foreach (var digit in number.ToString(CultureInfo.InvariantCulture))
        {
            using var shape = Symbols.Path(Shapes[digit - '0'], SKPoint.Empty, 24);
            var box = shape.TightBounds;
            shape.Transform(SKMatrix.CreateTranslation(x - box.Left, -box.MidY));
            row.AddPath(shape);
            x += box.Width + 1.6f;
        }

        var path = row.Detach();
        var bounds = path.TightBounds;
        var scale = MathF.Min(height / bounds.Height, width / bounds.Width);
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, middle.X - (bounds.MidX * scale), middle.Y - (bounds.MidY * scale)));
        return path;
    }
}
