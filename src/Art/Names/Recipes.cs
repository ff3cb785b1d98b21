using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>Finds the recipe for a name of one family; null for a name that the family does not have.</summary>
internal delegate PictureRecipe? Rule(PictureName name);

/// <summary>The usual ways to write a recipe.</summary>
internal static class Recipes
{
    /// <summary>A square picture that is drawn anew for each size.</summary>
    public static PictureRecipe Square(int size, Func<int, SKImage> draw) => new(size, size, scale => draw(Pixels(size, scale)));

    /// <summary>A picture that is drawn anew for each width and height.</summary>
    public static PictureRecipe Sized(int width, int height, Func<int, int, SKImage> draw) =>
        new(width, height, scale => draw(Pixels(width, scale), Pixels(height, scale)));

    /// <summary>Strokes on a canvas that counts in virtual pixels.</summary>
    public static PictureRecipe Painted(int width, int height, Action<SKCanvas> paint) => new(width, height, scale =>
    {
        int deviceWidth = Pixels(width, scale), deviceHeight = Pixels(height, scale);
        return Picture.Draw(deviceWidth, deviceHeight, canvas =>
        {
            canvas.Scale(deviceWidth / (float)width, deviceHeight / (float)height);
            paint(canvas);
        });
    });

    public static int Pixels(int length, float scale) => Math.Max(1, (int)MathF.Round(length * scale));
}
