using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>
/// The ground of the mystery board: the hull of a wreck, and the fog over it. Both go on from cell to cell without a seam, and repeat
/// after <see cref="Period"/> cells.
/// </summary>
internal static class BoardGround
{
    public const int Period = 4;

    /// <summary>How wide a piece of fog is, in cells: it reaches over its neighbours.</summary>
    public const float FogWidth = 1.5f;

    public static SKImage Deck(int column, int row, int size) => Picture.Compute(size, size, new Plates(column, row, size));

    public static SKImage Fog(int column, int row, int size) => Picture.Compute(size, size, new Bank(column, row, size));

    private static float Clouds(float x, float y, int cells, int octaves, int seed) =>
        Noise.Tiled(x * cells, y * cells, Period * cells, Period * cells, octaves, seed);

    private readonly struct Plates(int column, int row, int size) : IPixels
    {
        private const int MostCuts = 4;

        /// <summary>Half a groove, and how far its edge catches the light; in cells.</summary>
        private const float Groove = 0.006f, Edge = 0.017f, Seam = 0.011f;

        private static readonly Vector3 Steel = Tint.Rgb(0x27394F), Rust = Tint.Rgb(0x3A3033), Lamp = Tint.Rgb(0x6FB8E8);

        public Vector4 At(int x, int y)
        {
            float across = (x + 0.5f) / size, down = (y + 0.5f) / size;
            var (plate, number) = PlateAt(across, down);
            var tone = 0.72f + (0.2f * Noise.Cell(number, column, row + 31));
            var wear = Clouds(column + across, down - row, 2, 5, 11);
            var colour = Vector3.Lerp(Steel, Rust, Tint.Step(0.08f, 0.5f, wear) * 0.8f) * tone * (0.92f + (0.5f * wear));
            colour *= 1 + (0.1f * Clouds(column + across, down - row, 24, 2, 5));
            colour *= Grille(plate, number, across, down);
            colour *= Relief(across - plate.Left, down - plate.Top, plate.Right - across, plate.Bottom - down, Groove);
            colour *= Relief(across, down, 1 - across, 1 - down, Seam);

            // A lamp stands where four cells meet.
            var corner = new Vector2(0.5f - MathF.Abs(across - 0.5f), 0.5f - MathF.Abs(down - 0.5f)).Length();
            colour += Lamp * ((0.9f * Tint.Step(0.022f, 0.012f, corner)) + (0.2f * Tint.Step(0.13f, 0, corner)));
            return new(colour, 1);
        }

        /// <summary>Dark in the groove, light on the edges toward the sun, shaded on the others.</summary>
        private static float Relief(float left, float top, float right, float bottom, float groove)
        {
            var (lit, shaded) = (MathF.Min(left, top), MathF.Min(right, bottom));
            var depth = Tint.Step(groove * 0.5f, groove, MathF.Min(lit, shaded));
            var shine = Tint.Step(groove + Edge, groove, lit) * 0.42f;
            var shade = Tint.Step(groove + (2 * Edge), groove, shaded) * 0.28f;
            return (0.28f + (0.72f * depth)) * (1 + shine - shade);
        }

        /// <summary>Some plates have slots.</summary>
        private float Grille(SKRect plate, int number, float across, float down)
        {
            if (Noise.Cell(number, row, column + 77) < 0.88f)
            {
                return 1;
            }

            var inside = MathF.Min(MathF.Min(across - plate.Left, plate.Right - across), MathF.Min(down - plate.Top, plate.Bottom - down));
            var slot = MathF.Abs(((down * 22) % 1) - 0.5f);
            return 1 - (0.4f * Tint.Step(0.035f, 0.045f, inside) * Tint.Step(0.2f, 0.3f, slot));
        }

        /// <summary>The cell is cut again and again, each time across its longer side.</summary>
        private (SKRect Plate, int Number) PlateAt(float across, float down)
        {
            var (plate, number) = (new SKRect(0, 0, 1, 1), 1);
            for (var cut = 0; cut < MostCuts && Noise.Cell(number, column, row) < 1.1f - (0.2f * cut); cut++)
            {
                var share = 0.3f + (0.4f * Noise.Cell(number, column + 9, row + 5));
                number *= 2;
                if (plate.Width > plate.Height * (0.8f + (0.4f * Noise.Cell(number, row, column))))
                {
                    var at = plate.Left + (plate.Width * share);
                    plate = across < at ? plate with { Right = at } : plate with { Left = at };
                    number += across < at ? 0 : 1;
                }
                else
                {
                    var at = plate.Top + (plate.Height * share);
                    plate = down < at ? plate with { Bottom = at } : plate with { Top = at };
                    number += down < at ? 0 : 1;
                }
            }

            return (plate, number);
        }
    }

    private readonly struct Bank(int column, int row, int size) : IPixels
    {
        /// <summary>The wreck's plates and lamps are seen through the thin parts.</summary>
        private const float Thinnest = 0.7f, Thickening = 2.2f;

        private static readonly Vector3[] Depths = [Tint.Rgb(0x0D1224), Tint.Rgb(0x1E2745), Tint.Rgb(0x3C4A76), Tint.Rgb(0x6E7DAE)];

        public Vector4 At(int x, int y)
        {
            var place = ((new Vector2(x + 0.5f, y + 0.5f) / size) - new Vector2(0.5f)) * FogWidth;
            var (across, down) = (column + 0.5f + place.X, 0.5f - row + place.Y);
            var (bent, sunk) = (across + (0.3f * Clouds(across, down, 1, 2, 41)), down + (0.3f * Clouds(across, down, 1, 2, 61)));
            var here = Clouds(bent, sunk, 1, 4, 23);

            // What is higher than its neighbour on the side of the light is lit.
            var slope = here - Clouds(bent - 0.09f, sunk - 0.09f, 1, 4, 23);
            var colour = Tint.Ramp(Depths, 0.42f + (0.36f * here) + (0.55f * slope));

            // Where two pieces lie on each other, they are as thick together as one is elsewhere.
            var thickness = Thinnest + (Thickening * Tint.Step(-0.35f, 0.45f, here));
            return new(colour, 1 - MathF.Exp(-thickness * Share(place.X) * Share(place.Y)));
        }

        private static float Share(float away) => Tint.Step(FogWidth / 2, 1 - (FogWidth / 2), MathF.Abs(away));
    }
}
