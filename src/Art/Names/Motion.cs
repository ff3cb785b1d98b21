using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>Finds the film for a name of one family.</summary>
internal delegate Motion? MotionRule(PictureName name);

/// <summary>How to draw the frames of a film.</summary>
/// <param name="Draw">Draws a frame, counted from 0, in a width and height.</param>
internal sealed record Motion(int Width, int Height, int Frames, Func<int, int, int, SKImage> Draw)
{
    public float PerSecond { get; init; } = 16;

    public bool Loops { get; init; }

    public bool Glows { get; init; } = true;

    public PictureRecipe Frame(int number) => Recipes.Sized(Width, Height, (width, height) => Draw(number, width, height));
}
