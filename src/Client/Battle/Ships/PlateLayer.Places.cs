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
    Ahead,

    AboveBehind,
    AboveAhead,
    BelowBehind,
    BelowAhead,
}

/// <summary>
/// Bars and names stand close over their hulls, or elsewhere while they would cover another ship or its name there. A name that finds no
/// place is not shown.
/// </summary>
public sealed partial class PlateLayer
{
    private const float BarGap = 5;

    private const int StepsBetweenPlacings = 12;

    /// <summary>How much more, in square units of the screen, a plate must cover before it leaves its place.</summary>
    private const float Stays = 600;

    /// <summary>The room that a new place must have all around, or it would soon be left again.</summary>
    private const float Clearance = 5;

    /// <summary>From how much that a plate covers its last line goes, and at how little it returns.</summary>
    private const float Crowded = 350, Free = 100;

    /// <summary>As much as other ships alone can be covered by a plate, without any name.</summary>
    private const float CoversShips = 2500;

    /// <summary>How much worse a place is where a line has to go.</summary>
    private const float LosesLine = 2000;

    /// <summary>Longer than any way on the screen: names that are not shown come after all others.</summary>
    private const float Last = 1e5f;

    /// <summary>How much worse it is to lie behind the screen's own plates, or on another name, than on another ship.</summary>
    private const float BehindPlates = 10, OnNames = 100;

    /// <summary>In greater crowds only so many are compared with the others; the rest show their bars.</summary>
    private const int MostPlaced = 150;

    /// <summary>No plate reaches further from its hull.</summary>
    private const float FarthestAcross = 200, FarthestUp = 50;

    /// <summary>How much each place must be better than the one above the hull; flames burn behind it, and shots fly ahead.</summary>
    private static readonly float[] Handicaps = [0, 100, 200, 350, 150, 250, 200, 300];

    /// <summary>How far a plate at a corner stands aside, in parts of its width.</summary>
    private const float AsideAtCorner = 0.45f;

    private readonly List<(float Rank, Rig Rig)> order = [];

    /// <summary>What a plate could cover, and how bad each unit of it would be.</summary>
    private readonly List<(SKRect Box, float Weight)> neighbours = [];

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

        order.Sort(static (one, other) => one.Rank.CompareTo(other.Rank));
        for (var i = MostPlaced; i < order.Count; i++)
        {
            order[i].Rig.Lines = 0;
            captions.Add(PlateOf(order[i].Rig, order[i].Rig.PlateGoal));
        }

        for (var i = 0; i < Math.Min(order.Count, MostPlaced); i++)
        {
            Place(order[i].Rig);
        }
    }

    private float RankOf(Rig rig) => rig == pointed ? -3 : StandsOut(rig) ? -2 : rig.IsOwn ? -1
        : Vector2.Distance(rig.Position, Battle.Centre) + (rig.Lines == 0 ? Last : 0);

    /// <summary>Each plate shows as many lines as have room.</summary>
    private void Place(Rig rig)
    {
        FindNeighbours(rig);
        var (place, lines) = (rig.PlateGoal, rig.Lines);
        rig.Lines = LinesOf(rig);
        while (!FindPlace(rig, place, rig.Lines > lines ? Free : Crowded) && rig.Lines > 0)
        {
            rig.Lines--;
        }

        captions.Add(PlateOf(rig, rig.PlateGoal));
    }

    /// <summary>
    /// False if the plate covers too much even at the best place. Who stands out, and the player's own, may cover other ships and be
    /// covered by the screen's plates, but lie on no name.
    /// </summary>
    private bool FindPlace(Rig rig, PlatePlace current, float most)
    {
        var (least, hasRoom, isFirst) = (float.MaxValue, false, StandsOut(rig) || rig.IsOwn);
        for (var place = PlatePlace.Above; place <= PlatePlace.BelowAhead; place++)
        {
            var plate = PlateOf(rig, place);
            var (covers, behind) = (Covers(place == current ? plate : plate.Grow(Clearance)), BehindPlates * Hidden(plate));
            var fits = isFirst ? covers <= CoversShips : covers + behind <= most;
            var cost = covers + behind + Handicaps[(int)place] + (place == current ? 0 : Stays) + (fits ? 0 : LosesLine);
            if (cost < least)
            {
                least = cost;
                hasRoom = fits;
                rig.PlateGoal = place;
            }
        }

        return hasRoom;
    }

    private void FindNeighbours(Rig rig)
    {
        var around = HullOf(rig).Shrink(-FarthestAcross, -FarthestUp);
        neighbours.Clear();
        foreach (var hull in hulls)
        {
            if (hull.IntersectsWith(around))
            {
                neighbours.Add((hull, 1));
            }
        }

        foreach (var caption in captions)
        {
            if (caption.IntersectsWith(around))
            {
                neighbours.Add((caption, OnNames));
            }
        }
    }

    /// <summary>How much a plate would cover of ships, and of the plates that have their places.</summary>
    private float Covers(SKRect box)
    {
        var covered = 0f;
        foreach (var (neighbour, weight) in neighbours)
        {
            covered += weight * Shared(box, neighbour);
        }

        return covered;
    }

    /// <summary>How much of a plate would lie behind what lies over the field.</summary>
    private float Hidden(SKRect box) => (box.Width * box.Height) - Shared(box, Battle.FreeArea) + Shared(box, Battle.ChatArea)
        + Shared(box, Battle.ButtonArea);

    private float ToScreen(float length) => length * Stage.Size.X / Battle.ViewSize.X;

    private SKRect HullOf(Rig rig) => Around(Battle.ToScreen(rig.Position), ToScreen(rig.Reach.X * 2), ToScreen(rig.Reach.Y * 2));

    /// <summary>The middle of a ship's bar.</summary>
    private Vector2 BarAt(Rig rig, PlatePlace place)
    {
        var (reach, width) = (rig.Reach, PlateWidthOf(rig));
        var (aside, up) = (AsideOf(rig, place), ToScreen(reach.Y) + BarGap);
        return Vector2.Round(Battle.ToScreen(rig.Position) + place switch
        {
            PlatePlace.Above => new Vector2(0, up),
            PlatePlace.Below => new Vector2(0, -up),
            PlatePlace.Behind or PlatePlace.Ahead => new Vector2((ToScreen(reach.X) + BarGap + (width / 2)) * aside, -NameAway / 2),
            _ => new Vector2(AsideAtCorner * width * aside, IsBelow(place) ? -up : up),
        });
    }

    /// <summary>-1 for a place to the left of the ship, 1 for one to the right, 0 over or under it.</summary>
    private int AsideOf(Rig rig, PlatePlace place) => place is PlatePlace.Above or PlatePlace.Below ? 0
        : Battle.IsOnLeft(rig) == place is PlatePlace.Behind or PlatePlace.AboveBehind or PlatePlace.BelowBehind ? -1 : 1;

    /// <summary>The name stands under the bar.</summary>
    private static bool IsBelow(PlatePlace place) => place is PlatePlace.Below or PlatePlace.BelowBehind or PlatePlace.BelowAhead;

    private Vector2 BarAt(Rig rig) => BarAt(rig, rig.Plate);

    /// <summary>What bar, name and skill cover together, as far as they are shown.</summary>
    private SKRect PlateOf(Rig rig, PlatePlace place)
    {
        var plate = Around(BarAt(rig, place), BarOf(rig) + StarsBesideBar(rig), BarHeight);
        if (rig.Lines > 0 && NameWidthOf(rig) is > 0 and var width)
        {
            plate = SKRect.Union(plate, Around(NameAt(rig, place), width, NameHeight));
        }

        return rig.Lines < 2 ? plate : SKRect.Union(plate, Around(SkillAt(rig, place), SkillWidthOf(rig), SkillHeight));
    }
}
