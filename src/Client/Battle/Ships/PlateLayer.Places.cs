using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Bar and name of a ship stand close over its hull, or below it while they would cover another ship or its name there.
/// </summary>
public sealed partial class PlateLayer
{
    private const float BarHeight = 6, BarGap = 5;

    /// <summary>A share of the ships looks for a better place in each step.</summary>
    private const int StepsBetweenPlacings = 12;

    /// <summary>How much more, in square units of the screen, a plate must cover before it leaves its place, and to stand below.</summary>
    private const float Stays = 400, Lower = 150;

    /// <summary>How much worse it is to lie behind the screen's own plates than on another ship.</summary>
    private const float BehindPlates = 3;

    /// <summary>In greater crowds all plates stand above: comparing each with each would take too long.</summary>
    private const int MostPlaced = 200;

    private static SKRect Around(Vector2 middle, float width, float height) =>
        SKRect.Create(middle.X - (width / 2), middle.Y - (height / 2), width, height);

    private static float Shared(SKRect one, SKRect other) =>
        MathF.Max(0, MathF.Min(one.Right, other.Right) - MathF.Max(one.Left, other.Left))
            * MathF.Max(0, MathF.Min(one.Bottom, other.Bottom) - MathF.Max(one.Top, other.Top));

    private void PlacePlates()
    {
        var all = Battle.allRigList;
        for (var i = Battle.Now % StepsBetweenPlacings; i < all.Count && all.Count <= MostPlaced; i += StepsBetweenPlacings)
        {
            if (HasPlate(all[i]))
            {
                var rig = all[i];
                var (above, below) = (Covers(rig, isBelow: false), Covers(rig, isBelow: true) + Lower);
                rig.PlateGoesBelow = rig.PlateGoesBelow ? below < above + Stays : below + Stays < above;
            }
        }
    }

    /// <summary>How much of other ships and plates a ship's plate would cover at a place.</summary>
    private float Covers(Rig rig, bool isBelow)
    {
        var (box, free) = (PlateOf(rig, isBelow), Battle.FreeArea);
        var covered = BehindPlates * ((box.Width * box.Height) - Shared(box, free));
        foreach (var other in Battle.allRigList)
        {
            if (other != rig && HasPlate(other))
            {
                covered += Shared(box, HullOf(other)) + (2 * Shared(box, PlateOf(other, other.PlateGoesBelow)));
            }
        }

        return covered;
    }

    private float ToScreen(float length) => length * Stage.Size.X / Battle.ViewSize.X;

    private SKRect HullOf(Rig rig) => Around(Battle.ToScreen(rig.Position), ToScreen(rig.Reach.X * 2), ToScreen(rig.Reach.Y * 2));

    /// <summary>The middle of a ship's bar.</summary>
    private Vector2 BarAt(Rig rig, bool isBelow)
    {
        var away = ToScreen(rig.Reach.Y) + BarGap;
        return Vector2.Round(Battle.ToScreen(rig.Position) + new Vector2(0, isBelow ? -away : away));
    }

    private Vector2 BarAt(Rig rig) => BarAt(rig, rig.IsPlateBelow);

    /// <summary>What bar and name cover together.</summary>
    private SKRect PlateOf(Rig rig, bool isBelow)
    {
        var (bar, name) = (BarAt(rig, isBelow), NameWidthOf(rig));
        return name == 0 ? Around(bar, BarOf(rig), BarHeight)
            : Around(bar + new Vector2(0, isBelow ? -NameAway / 2 : NameAway / 2), MathF.Max(BarOf(rig), name), NameAway + BarHeight);
    }
}
