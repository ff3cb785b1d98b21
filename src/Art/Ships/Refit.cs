using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>What a rank adds to any hull, so that it shows in the outline too.</summary>
internal static class Refit
{
    /// <summary>From rank 3 a gun on each flank, from 5 a blade in its place, which at 6 is longer and shines.</summary>
    public static Model Add(Model ship, Livery paint, int rank)
    {
        if (rank < 3)
        {
            return ship;
        }

        var tip = ship.Faces.MaxBy(face => face.A.Y).A;
        var arm = new Model();
        if (rank < 5)
        {
            arm.Bar(new(-0.6f, 0, 0.4f), new(0.7f, 0, 0.4f), 0.24f, 0.24f, paint.Trim);
            arm.Bar(new(0.7f, 0, 0.4f), new(rank == 3 ? 1.4f : 2, 0, 0.4f), 0.14f, 0.08f, paint.Hull);
        }
        else
        {
            var length = rank == 5 ? 2.6f : 3.8f;
            arm.Prism(
                [new(-0.7f, -0.25f), new(-1.4f, 0.75f), new(0.4f, 0.5f), new(length, 0.1f), new(0.6f, -0.25f)],
                0.1f, 0.6f, 0.1f, paint.Trim);
            arm.Prism([new(-0.4f, 0), new(-0.6f, 0.3f), new(length * 0.7f, 0.12f)], 0.55f, 0.68f, 0, rank == 5 ? paint.Hull : paint.Lamp);
        }

        ship.AddPair(arm, MathF.Min(tip.X, 0.8f), tip.Y - 0.1f);
        return ship;
    }
}
