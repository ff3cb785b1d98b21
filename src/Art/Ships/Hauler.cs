/*
 * Builds a freighter from a spine that runs under a bow and a stern block, with five pairs of
 * boxes between them. The seed goes only into the choice of box colours.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>A cargo ship: a small head, a long spine and rows of boxes.</summary>
internal static class Hauler
{
    private static readonly uint[] Boxes = [0xC8643A, 0x3A8AB8, 0xD8A83A, 0x5A9A5A, 0x8A94A4];

    public static Model Build(Side side, int seed)
    {
        // The rank is fixed, so a hauler's paint varies by side alone.
        var paint = new Livery(side, 2);
        var rng = new Rng(nameof(Hauler), seed);
        var ship = new Model();
        ship.Prism(Outline.Chamfered(-0.4f, 0, 7f, 0.9f, 0.2f), 0, 0.8f, 0.15f, paint.Second);
        for (var i = 0; i < 5; i++)
        {
            var box = new Model();
            // Boxes 0.98 long at steps of 1.1 leave gaps of 0.12. Both boxes of a pair share one
            // colour.
            box.Box(0, 0, 0, 0.98f, 1.15f, 0.85f, 0.08f, new Finish(rng.Pick(Boxes)).Plated(0.5f));
            ship.AddPair(box, -2.6f + (i * 1.1f), 1.05f, 0.05f);
        }

        ship.Prism(Outline.Mirrored(new(2.9f, 0.9f), new(3.4f, 1.15f), new(4.3f, 0.95f), new(4.9f, 0.4f)), 0, 1f, 0.25f, paint.Hull);
        ship.Prism(Outline.Mirrored(new(4f, 0.5f), new(4.3f, 0.6f), new(4.6f, 0.3f)), 0.9f, 1.1f, 0.08f, paint.Glass);
        ship.Prism(Outline.Mirrored(new(-4.3f, 1.2f), new(-3.9f, 1.5f), new(-3.4f, 1.5f), new(-3.2f, 1f)), 0, 1f, 0.2f, paint.Hull);
        ship.AddPair(Parts.Engine(paint, 0.45f, 1f), -4.7f, 0.75f, 0.5f);
        // The same 1.1 steps put one pair of lamps beside each pair of boxes.
        Parts.Lamps(ship, paint, 5, -2.6f, 1.8f, 0.3f, 0.3f, 0.82f);
        return ship;
    }
}
