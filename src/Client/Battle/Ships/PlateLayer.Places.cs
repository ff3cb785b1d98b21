using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Where a ship's bar and name stand, from its hull.</summary>
internal enum PlatePlace
{
    Above,
    Below,

    /// <summary>On the side away from the enemy.</summary>
    Behind,
}

/// <summary>Bars and names stand close over their hulls, or elsewhere while they would cover another ship or its name there.</summary>
public sealed partial class PlateLayer
{
    private const float BarGap = 5;

    /// <summary>In a mass a name needs so much air around it before it comes back.</summary>
    private const float NameAir = 6;

    /// <summary>Up to this zoom few ships of a mass are in view, and names are placed as in small battles.</summary>
    private const float NearZoom = 1.8f;

    /// <summary>A share of the ships looks for a better place in each step.</summary>
    private const int StepsBetweenPlacings = 12;

    /// <summary>How much more, in square units of the screen, a plate must cover before it leaves its place.</summary>
    private const float Stays = 300;

    /// <summary>From how much that a plate covers its name steps back.</summary>
    private const float Crowded = 250;

    /// <summary>How much worse it is to lie behind the screen's own plates than on another ship.</summary>
    private const float BehindPlates = 3;

    /// <summary>In greater crowds all plates stand above: comparing each with each would take too long.</summary>
    private const int MostPlaced = 200;

    /// <summary>How much each place must be better than the one above the hull; flames burn behind it.</summary>
    private static readonly float[] Handicaps = [0, 150, 350];

    /// <summary>What the names cover that have found room in a mass.</summary>
    private readonly List<SKRect> taken = [];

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

    private void PlacePlates()
    {
        var all = Battle.allRigList;
        if (Battle.IsMass && Battle.nowMapSize > NearZoom)
        {
            if (Battle.Now % StepsBetweenPlacings == 0)
            {
                GiveNamesRoom(all);
            }

            return;
        }

        for (var i = Battle.Now % StepsBetweenPlacings; i < all.Count && all.Count <= MostPlaced; i += StepsBetweenPlacings)
        {
            if (HasPlate(all[i]))
            {
                Place(all[i]);
            }
        }
    }

    /// <summary>
    /// In a mass all bars stand above, and names are clear only where they cover nothing: first come those that stand out and the
    /// player's, then whoever has had room so far.
    /// </summary>
    private void GiveNamesRoom(List<Rig> all)
    {
        taken.Clear();
        TakeHulls(all, areLeading: true);
        foreach (var rig in all)
        {
            if (Leads(rig))
            {
                GiveBestRoom(rig);
            }
        }

        TakeHulls(all, areLeading: false);
        GiveRoom(all, areCrowded: false);
        GiveRoom(all, areCrowded: true);
    }

    private void TakeHulls(List<Rig> all, bool areLeading)
    {
        foreach (var rig in all)
        {
            if (HasPlate(rig) && Leads(rig) == areLeading)
            {
                taken.Add(HullOf(rig).Grow(-NameAir));
            }
        }
    }

    private bool Leads(Rig rig) => rig._isHero && HasPlate(rig) && (StandsOut(rig) || rig.IsOwn);

    private void GiveBestRoom(Rig rig)
    {
        var goal = rig.PlateGoal;
        for (var place = PlatePlace.Above; place <= PlatePlace.Behind && Touches(taken, PlateOf(rig, goal)); place++)
        {
            goal = place;
        }

        rig.PlateGoal = goal;
        rig.IsNameCrowded = false;
        taken.Add(PlateOf(rig, goal));
    }

    private void GiveRoom(List<Rig> all, bool areCrowded)
    {
        foreach (var rig in all)
        {
            if (rig._isHero && HasPlate(rig) && !Leads(rig) && rig.IsNameCrowded == areCrowded)
            {
                var box = PlateOf(rig, rig.PlateGoal = PlatePlace.Above);
                rig.IsNameCrowded = !Battle.FreeArea.Contains(box) || Touches(taken, areCrowded ? box.Grow(NameAir) : box);
                if (!rig.IsNameCrowded)
                {
                    taken.Add(box);
                }
            }
        }
    }

    private void Place(Rig rig)
    {
        var (best, least) = (rig.PlateGoal, float.MaxValue);
        for (var place = PlatePlace.Above; place <= PlatePlace.Behind; place++)
        {
            var covered = Covers(rig, place) + Handicaps[(int)place] + (place == rig.PlateGoal ? 0 : Stays);
            (best, least) = covered < least ? (place, covered) : (best, least);
        }

        rig.PlateGoal = best;
        rig.IsNameCrowded = least - Handicaps[(int)best] > Crowded;
    }

    /// <summary>How much of other ships and plates a ship's plate would cover at a place.</summary>
    private float Covers(Rig rig, PlatePlace place)
    {
        var box = PlateOf(rig, place);
        var covered = BehindPlates * ((box.Width * box.Height) - Shared(box, Battle.FreeArea) + Shared(box, Battle.ChatArea)
            + Shared(box, Battle.ButtonArea));
        foreach (var other in Battle.allRigList)
        {
            if (other != rig && HasPlate(other))
            {
                covered += Shared(box, HullOf(other)) + (2 * Shared(box, PlateOf(other, other.PlateGoal)));
            }
        }

        return covered;
    }

    private float ToScreen(float length) => length * Stage.Size.X / Battle.ViewSize.X;

    private SKRect HullOf(Rig rig) => Around(Battle.ToScreen(rig.Position), ToScreen(rig.Reach.X * 2), ToScreen(rig.Reach.Y * 2));

    /// <summary>The middle of a ship's bar.</summary>
    private Vector2 BarAt(Rig rig, PlatePlace place)
    {
        var (reach, aside) = (rig.Reach, MathF.Max(BarOf(rig), NameWidthOf(rig)) / 2);
        return Vector2.Round(Battle.ToScreen(rig.Position) + place switch
        {
            PlatePlace.Above => new Vector2(0, ToScreen(reach.Y) + BarGap),
            PlatePlace.Below => new Vector2(0, -ToScreen(reach.Y) - BarGap),
            _ => new Vector2((ToScreen(reach.X) + BarGap + aside) * (Battle.IsOnLeft(rig) ? -1 : 1), -NameAway / 2),
        });
    }

    private Vector2 BarAt(Rig rig) => BarAt(rig, rig.Plate);

    /// <summary>What bar and name cover together.</summary>
    private SKRect PlateOf(Rig rig, PlatePlace place)
    {
        var (bar, name) = (BarAt(rig, place), NameWidthOf(rig));
        return name == 0 ? Around(bar, BarOf(rig), BarHeight)
            : Around(bar + new Vector2(0, place == PlatePlace.Below ? -NameAway / 2 : NameAway / 2), MathF.Max(BarOf(rig), name),
                NameAway + BarHeight);
    }
}
