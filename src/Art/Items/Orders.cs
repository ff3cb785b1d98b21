/*
 * Builds five flat star emblems around the origin out of stacked prisms. Each method adds its
 * layers to the model it is given, and an upper layer starts slightly below the top of the one
 * that carries it, such as 0.85 on 0.9, so that no gap shows. The accent colours only the parts
 * made with Enamel; steel and gold stay as they are.
 */
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>The stars that ships of the five types need; the greater the type, the richer the star.</summary>
internal static class Orders
{
    public static void Frigate(Model model, SKColor accent)
    {
        model.Prism(Relief.Star(4, 4.2f, 1.05f), 0, 0.9f, 0.25f, Steel);
        Gem(model, accent, 0.95f);
    }

    public static void Destroyer(Model model, SKColor accent)
    {
        model.Prism(Relief.Star(5, 4.2f, 2, 0, -0.3f), 0, 0.9f, 0.25f, Steel);
        model.Prism(Relief.Star(5, 2.6f, 1.2f, 0, -0.3f), 0.85f, 1.3f, 0.2f, Enamel(accent));
    }

    public static void Cruiser(Model model, SKColor accent)
    {
        var wing = new Model();
        for (var i = 0; i < 3; i++)
        {
            // Each feather sits 1.15 lower than the last, is 0.7 shorter and 0.1 thicker, so their
            // tops form steps at 0.5, 0.6 and 0.7.
            var up = 1.5f - (i * 1.15f);
            wing.Prism(Shape((0.6f, up - 0.4f), (4.3f - (i * 0.7f), up + 1), (4.1f - (i * 0.7f), up), (0.6f, up - 1.5f)), 0,
                0.5f + (i * 0.1f), 0.12f, Steel);
        }

        model.AddPair(wing, 0, 0);
        model.Prism(Relief.Star(5, 2.9f, 1.35f, 0, -0.3f), 0.4f, 1.3f, 0.2f, Gold);
        model.Prism(Relief.Star(5, 1.7f, 0.8f, 0, -0.3f), 1.25f, 1.6f, 0.12f, Enamel(accent));
    }

    public static void Carrier(Model model, SKColor accent)
    {
        model.Ring(0, 0, 0.4f, 2.65f, 0.4f, Gold, 48);
        var rays = new Model();
        rays.Prism(Relief.Star(4, 3.2f, 0.75f), 0.1f, 0.8f, 0.15f, Enamel(accent));
        // An eighth of a turn brings the enamel rays between the four points of the steel star.
        model.Add(rays, 0, 0, 0, MathF.PI / 4);
        model.Prism(Relief.Star(4, 4.3f, 0.85f), 0.3f, 1.3f, 0.2f, Steel);
        Gem(model, accent, 0.7f);
    }

    public static void Battleship(Model model, SKColor accent)
    {
        model.Prism(Relief.Star(10, 4.2f, 2.6f), 0, 0.6f, 0.2f, Gold);
        model.Cylinder(0, 0, 0.5f, 2.35f, 0.5f, Steel, 32, 0.12f);
        model.Prism(Relief.Star(5, 2.2f, 1), 0.95f, 1.5f, 0.2f, Enamel(accent));
    }

    private static Finish Enamel(SKColor accent) => new(accent) { Gloss = 1.1f, Glow = accent.Rgb() * 0.25f };

    /// <summary>
    /// The base at 0.8 lies below the tops of the stars that carry it, 0.9 and 1.3, so the stone
    /// looks set in.
    /// </summary>
    private static void Gem(Model model, SKColor accent, float radius) => model.Dome(0, 0, 0.8f, radius, 0.7f, Enamel(accent), 16);
}
