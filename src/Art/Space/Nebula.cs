using System.Numerics;

namespace Voidrim.Art.Space;

/// <summary>The colours of one kind of deep space.</summary>
internal sealed record Sky(Vector3 Deep, Vector3 Cloud, Vector3 Accent, Vector3 Core)
{
    public static Sky Of(BackdropMood mood) => mood switch
    {
        BackdropMood.Calm => new(Tint.Rgb(0x050A18), Tint.Rgb(0x12386A), Tint.Rgb(0x1B6B8A), Tint.Rgb(0x6FB6E8)),
        BackdropMood.Violet => new(Tint.Rgb(0x080617), Tint.Rgb(0x3A2270), Tint.Rgb(0x7A2F8C), Tint.Rgb(0xC48AF0)),
        BackdropMood.Ember => new(Tint.Rgb(0x0B060C), Tint.Rgb(0x5A2038), Tint.Rgb(0xA84A26), Tint.Rgb(0xFFB070)),
        _ => new(Tint.Rgb(0x040B12), Tint.Rgb(0x0E4A52), Tint.Rgb(0x1F7A62), Tint.Rgb(0x8AE8C0)),
    };
}

/// <summary>
/// Clouds of gas, computed on a coarse grid because they have no fine detail.
/// Reading it between the grid points is smooth, and the left and right, top and bottom edges meet.
/// </summary>
internal sealed class Nebula
{
    /// <summary>Pixels between the points of the grid. A small picture needs more of them, or its clouds become bars.</summary>
    private const int MostStep = 6, LeastPoints = 160;

    /// <summary>Cells of the noise along the longer side; those along the other make them nearly square.</summary>
    private const int Cells = 5;

    private readonly int columns;
    private readonly int rows;
    private readonly int width;
    private readonly int height;
    private readonly Vector4[] grid;

    public Nebula(Sky sky, int pictureWidth, int pictureHeight, int seed, float cover)
    {
        float longer = Math.Max(pictureWidth, pictureHeight);
        var step = Math.Clamp((int)longer / LeastPoints, 1, MostStep);
        columns = Math.Max(1, (int)MathF.Round(Cells * pictureWidth / longer));
        rows = Math.Max(1, (int)MathF.Round(Cells * pictureHeight / longer));
        width = pictureWidth / step;
        height = pictureHeight / step;
        grid = new Vector4[width * height];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                grid[(y * width) + x] = Gas(sky, (float)x / width * columns, (float)y / height * rows, seed * 31, cover);
            }
        });
    }

    /// <summary>Colour of the gas and, in W, how much it hides what is behind it.</summary>
    public Vector4 At(float u, float v)
    {
        float x = u * width, y = v * height;
        int left = (int)x % width, top = (int)y % height;
        int right = (left + 1) % width, bottom = (top + 1) * width % (height * width);
        x -= (int)x;
        return Vector4.Lerp(
            Vector4.Lerp(grid[(top * width) + left], grid[(top * width) + right], x),
            Vector4.Lerp(grid[bottom + left], grid[bottom + right], x),
            y - (int)y);
    }

    private Vector4 Gas(Sky sky, float x, float y, int seed, float cover)
    {
        // Bending the field by another field gives the curled look of gas.
        float bendX = Field(x, y, 5, seed + 11), bendY = Field(x, y, 5, seed + 23);
        var cloud = Field(x + (bendX * 0.8f), y + (bendY * 0.8f), 7, seed);
        var wisps = Field((x * 2) + bendY, (y * 2) - bendX, 5, seed + 71);
        var hue = Field(x + (bendY * 0.4f), y - (bendX * 0.4f), 3, seed + 37);
        var lane = MathF.Abs(Field(x - (bendX * 0.6f), y + (bendX * 0.5f), 6, seed + 53));

        var density = Tint.Step(-0.42f + cover, 0.85f + cover, cloud + (wisps * 0.22f));
        density *= 0.45f + (0.55f * Tint.Step(0, 0.26f, lane));
        var colour = Vector3.Lerp(sky.Cloud, sky.Accent, Tint.Step(-0.3f, 0.35f, hue));
        colour = (colour * (density * (0.35f + (density * 1.35f)))) + (sky.Core * (MathF.Pow(density, 4.5f) * 0.9f));
        return new Vector4(colour, density);
    }

    // Two sheets shifted against each other hide the square grid that noise is made on.
    private float Field(float x, float y, int octaves, int seed) =>
        (Noise.Tiled(x, y, columns, rows, octaves, seed) + Noise.Tiled(x + 0.5f, y + 0.43f, columns, rows, octaves, seed + 101)) * 0.8f;
}
