using SkiaSharp;

namespace Voidrim.Art;

/// <summary>What a name stands for: its natural size in virtual pixels, and how to draw it at a scale.</summary>
/// <param name="Width">In virtual pixels.</param>
/// <param name="Height">In virtual pixels.</param>
/// <param name="Draw">Any thread may call it, and the same scale gives the same picture. The scale is device pixels per virtual
/// pixel.</param>
public sealed record PictureRecipe(int Width, int Height, Func<float, SKImage> Draw);
