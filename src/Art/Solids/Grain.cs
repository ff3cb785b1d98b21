using System.Numerics;

namespace Voidrim.Art.Solids;

/// <summary>What a pattern does to a point of a surface: it dims or lightens the colour and may light up.</summary>
internal readonly record struct Detail(float Shade, float Lit);

/// <summary>Paints plates, joints and windows by formula, so that models need no texture pictures.</summary>
internal static class Grain
{
    // Fields of the grid of plates, in units of the grain.
    private const float FieldSize = 2.2f;

    // Details smaller than this many samples would only flicker; they fade out.
    private const float SmallestPlate = 8;
    private const float SmallestWindow = 3;

    /// <param name="finish">The surface.</param>
    /// <param name="p">The point in the model.</param>
    /// <param name="normal">The direction the surface faces, in the model.</param>
    /// <param name="scale">Samples per model unit.</param>
    public static Detail At(Finish finish, Vector3 p, Vector3 normal, float scale)
    {
        if (finish.Pattern == Pattern.Plain)
        {
            return new(1, 1);
        }

        var n = Vector3.Abs(normal);
        var flat = n.Z > 0.6f;

        // Ships are mirrored along x, so their plates are too.
        var across = MathF.Abs(p.Y);
        var (u, v) = flat ? (p.X, across) : n.X > n.Y * 1.02f ? (p.Y, p.Z) : (p.X, p.Z);
        if (finish.Pattern == Pattern.Windows && !flat)
        {
            return Window(u / finish.Grain, v / (finish.Grain * 1.5f), finish.Grain * scale);
        }

        var plate = 1 + ((Plate(u / finish.Grain, v / finish.Grain, finish.Grain * scale) - 1) * finish.Contrast);
        if (finish.Pattern == Pattern.Ports)
        {
            // Small plates in the large ones, and the wear of long journeys: without them a ship looks like a toy.
            var fine = Plate((u / finish.Grain * 2.7f) + 5, (v / finish.Grain * 2.7f) + 3, finish.Grain * scale / 2.7f);
            var small = 1 + ((fine - 1) * finish.Contrast * 0.8f * Math.Clamp((scale - 70) / 50, 0, 1));
            plate *= small * (0.93f + (0.12f * (0.5f + (0.5f * Noise.At(new(u * 0.9f, v * 2.6f, 0))))));
        }

        return finish.Pattern == Pattern.Ports && !flat ? Port(u, p.Z, plate, scale)
            : new(plate, finish.Pattern is Pattern.Windows or Pattern.Ports ? 0 : 1);
    }

    // Runs of portholes along a flank that lies in its own shade further down.
    private static Detail Port(float u, float z, float plate, float scale)
    {
        const float Width = 0.115f, Height = 0.15f, Lowest = 0.26f;
        var shade = plate * (0.3f + (0.7f * Math.Clamp((z + 0.35f) / 0.8f, 0, 1)));
        var visible = Math.Clamp(((Width * scale) - SmallestWindow) / SmallestWindow, 0, 1);
        int column = (int)MathF.Floor(u / Width), row = (int)MathF.Floor((z - Lowest) / Height);
        float inU = (u / Width) - column, inV = ((z - Lowest) / Height) - row;
        var isPort = z > Lowest && inU is > 0.2f and < 0.8f && inV is > 0.32f and < 0.72f && Noise.Cell(column / 7, row, 9) > 0.42f;
        return isPort && visible > 0
            ? new(shade * (1 - (0.6f * visible)), Noise.Cell(column, row, 5) > 0.25f ? visible : 0)
            : new(shade, 0);
    }

    private static float Plate(float u, float v, float samples)
    {
        var visible = Math.Clamp((samples - SmallestPlate) / (SmallestPlate * 2), 0, 1);
        if (visible == 0)
        {
            return 1;
        }

        // A regular grid whose fields are cut once or twice more, like real plating and unlike bricks.
        u /= FieldSize;
        v /= FieldSize;
        samples *= FieldSize;
        int column = (int)MathF.Floor(u), row = (int)MathF.Floor(v);
        var plate = new Plating(u - column, v - row, Noise.Cell(column, row, 3));
        plate.Cut();
        plate.Cut();

        var shade = 0.91f + (0.18f * plate.Kind);
        float fromLit = MathF.Min(plate.U, plate.V) * samples,
            fromDark = MathF.Min(plate.Width - plate.U, plate.Height - plate.V) * samples;
        if (fromLit < 1.1f)
        {
            shade = 0.6f;
        }
        else if (fromLit < 2.2f)
        {
            shade *= 1.1f;
        }
        else if (plate.Kind > 0.9f && fromLit > 5 && fromDark > 4)
        {
            // A grille.
            shade = (plate.U * 14) % 1 < 0.5f ? 0.5f : 0.85f;
        }
        else if (plate.Kind < 0.08f && fromLit > 4 && fromDark > 3)
        {
            // A sunken panel.
            shade = 0.72f;
        }

        return 1 + ((shade - 1) * visible);
    }

    /// <summary>The plate around a point: the point's place in it, its size, and a random number that tells plates apart.</summary>
    private struct Plating(float u, float v, float kind)
    {
        public float U { get; private set; } = u;

        public float V { get; private set; } = v;

        public float Width { get; private set; } = 1;

        public float Height { get; private set; } = 1;

        public float Kind { get; private set; } = kind;

        public void Cut()
        {
            var place = 0.3f + (0.4f * ((Kind * 17) % 1));
            float half;
            if (Kind < 0.4f)
            {
                var cut = Width * place;
                half = U < cut ? 0.13f : 0.57f;
                (U, Width) = U < cut ? (U, cut) : (U - cut, Width - cut);
            }
            else if (Kind < 0.8f)
            {
                var cut = Height * place;
                half = V < cut ? 0.31f : 0.83f;
                (V, Height) = V < cut ? (V, cut) : (V - cut, Height - cut);
            }
            else
            {
                half = 0.71f;
            }

            Kind = ((Kind * 31) + half) % 1;
        }
    }

    private static Detail Window(float u, float v, float samples)
    {
        const float AverageLight = 0.22f;
        var visible = Math.Clamp((samples - SmallestWindow) / SmallestWindow, 0, 1);
        int column = (int)MathF.Floor(u), row = (int)MathF.Floor(v);
        float inU = u - column, inV = v - row;
        float shade = 1, lit = 0;
        if (inU is > 0.18f and < 0.82f && inV is > 0.28f and < 0.78f)
        {
            var kind = Noise.Cell(column, row, 5);
            shade = 0.35f;
            lit = kind > 0.45f ? 0.35f + (0.65f * ((kind * 7) % 1)) : 0;
        }
        else if (inV < 0.1f)
        {
            shade = 0.7f;
        }

        return new(1 + ((shade - 1) * visible), AverageLight + ((lit - AverageLight) * visible));
    }
}
