using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Where a ship's bar and name stand, from its hull.</summary>
internal enum PlatePlace
{
    Above,
    Below,

    /// <summary>On the side away from the enemy.</summary>
    Behind,
    Ahead,

    AboveBehind,
    AboveAhead,
    BelowBehind,
    BelowAhead,
}

/// <summary>Bars and names stand close over their hulls, or elsewhere while they would cover another ship or its name there.</summary>
public sealed partial class PlateLayer
{
    private const float BarGap = 5;

    private const int StepsBetweenPlacings = 12;

    /// <summary>How much more, in square units of the screen, a plate must cover before it leaves its place.</summary>
    private const float Stays = 600;

    /// <summary>From how much that a plate covers its name steps back, and at how little it returns.</summary>
    private const float Crowded = 350, Free = 100;

    /// <summary>Longer than any way on the screen: names that have stepped back come after all others.</summary>
    private const float Last = 1e5f;

    /// <summary>How much worse it is to lie behind the screen's own plates, or on another name, than on another ship.</summary>
    private const float BehindPlates = 10, OnNames = 4;

    /// <summary>In greater crowds all plates stand above: comparing each with each would take too long.</summary>
    private const int MostPlaced = 150;

    /// <summary>How much each place must be better than the one above the hull; flames burn behind it, and shots fly ahead.</summary>
    private static readonly float[] Handicaps = [0, 100, 200, 350, 150, 250, 200, 300];

    /// <summary>How far a plate at a corner stands aside, in parts of its width.</summary>
    private const float AsideAtCorner = 0.45f;

    private readonly List<(float Rank, Rig Rig)> order = [];

    private float BarHeight => Battle.IsMass ? 4 : 6;

    internal bool HasShipsIn(SKRect area)
    {
        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig) && HullOf(rig).IntersectsWith(area))
            {
                return true;
            }
        }

        return false;
    }

    private static SKRect Around(Vector2 middle, float width, float height) =>
        SKRect.Create(middle.X - (width / 2), middle.Y - (height / 2), width, height);

    private static float Shared(SKRect one, SKRect other) =>
        MathF.Max(0, MathF.Min(one.Right, other.Right) - MathF.Max(one.Left, other.Left))
            * MathF.Max(0, MathF.Min(one.Bottom, other.Bottom) - MathF.Max(one.Top, other.Top));

    /// <summary>
    /// Each finds the best place that is left, in this order: who stands out, the player's own, and the others from the middle of the
    /// view outwards.
    /// </summary>
    private void PlacePlates()
    {
        if (Battle.Now % StepsBetweenPlacings != 0)
        {
            return;
        }

        order.Clear();
        hulls.Clear();
        captions.Clear();
        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig))
            {
                order.Add((RankOf(rig), rig));
                hulls.Add(HullOf(rig));
            }
        }

        if (order.Count <= MostPlaced)
        {
            order.Sort(static (one, other) => one.Rank.CompareTo(other.Rank));
            foreach (var (_, rig) in order)
            {
                Place(rig);
            }
        }
    }

    private float RankOf(Rig rig) => StandsOut(rig) ? -2 : rig.IsOwn ? -1
        : Vector2.Distance(rig.Position, Battle.Centre) + (rig.IsNameCrowded ? Last : 0);

    private void Place(Rig rig)
    {
        var (best, least, covered) = (rig.PlateGoal, float.MaxValue, 0f);
        for (var place = PlatePlace.Above; place <= PlatePlace.BelowAhead; place++)
        {
            var covers = Covers(PlateOf(rig, place));
            var cost = covers + Handicaps[(int)place] + (place == rig.PlateGoal ? 0 : Stays);
            (best, least, covered) = cost < least ? (place, cost, covers) : (best, least, covered);
        }

        rig.PlateGoal = best;
        rig.IsNameCrowded = covered > (rig.IsNameCrowded ? Free : Crowded);
        captions.Add(PlateOf(rig, best));
    }

    /// <summary>How much a plate would cover of ships, of the plates that have their places, and of what lies over the field.</summary>
    private float Covers(SKRect box)
    {
        var covered = BehindPlates * ((box.Width * box.Height) - Shared(box, Battle.FreeArea) + Shared(box, Battle.ChatArea)
            + Shared(box, Battle.ButtonArea));
        foreach (var hull in hulls)
        {
            covered += Shared(box, hull);
        }

        foreach (var caption in captions)
        {
            covered += OnNames * Shared(box, caption);
        }

        return covered;
    }

    private float ToScreen(float length) => length * Stage.Size.X / Battle.ViewSize.X;

    private SKRect HullOf(Rig rig) => Around(Battle.ToScreen(rig.Position), ToScreen(rig.Reach.X * 2), ToScreen(rig.Reach.Y * 2));

    /// <summary>The middle of a ship's bar.</summary>
    private Vector2 BarAt(Rig rig, PlatePlace place)
    {
        var (reach, width) = (rig.Reach, PlateWidthOf(rig));
        var isBehind = place is PlatePlace.Behind or PlatePlace.AboveBehind or PlatePlace.BelowBehind;
        var (back, up) = (Battle.IsOnLeft(rig) == isBehind ? -1 : 1, ToScreen(reach.Y) + BarGap);
        return Vector2.Round(Battle.ToScreen(rig.Position) + place switch
        {
            PlatePlace.Above => new Vector2(0, up),
            PlatePlace.Below => new Vector2(0, -up),
            PlatePlace.Behind or PlatePlace.Ahead => new Vector2((ToScreen(reach.X) + BarGap + (width / 2)) * back, -NameAway / 2),
            _ => new Vector2(AsideAtCorner * width * back, IsBelow(place) ? -up : up),
        });
    }

    /// <summary>The name stands under the bar.</summary>
    private static bool IsBelow(PlatePlace place) => place is PlatePlace.Below or PlatePlace.BelowBehind or PlatePlace.BelowAhead;

    private Vector2 BarAt(Rig rig) => BarAt(rig, rig.Plate);

    /// <summary>What bar and name cover together.</summary>
    private SKRect PlateOf(Rig rig, PlatePlace place)
    {
        var (bar, name) = (BarAt(rig, place), NameWidthOf(rig));
        return name == 0 ? Around(bar, BarOf(rig), BarHeight)
            : Around(bar + new Vector2(0, IsBelow(place) ? -NameAway / 2 : NameAway / 2), PlateWidthOf(rig),
                NameAway + BarHeight);
    }
}
