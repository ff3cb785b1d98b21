using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Finds each name on the map a place beside its thing: not under the overlay, not on other names, and not on other things if it can
/// be helped. Nothing loses its name while it is in view.
/// </summary>
internal sealed class MapTags
{
    /// <summary>Names keep their places unless others are better by this, so that they don't hop about.</summary>
    private const float Loyalty = 8;

    /// <summary>The least space between two names.</summary>
    private const float Air = 4;

    /// <summary>At the lower edge, where names would squeeze into the gaps between the plates.</summary>
    private const float LowBand = 60;

    private const float Far = 1e4f;

    /// <summary>Ties go by id, so that two names never take turns.</summary>
    private static readonly Comparison<MapItem> FirstComeFirst = (a, b) =>
        (Rank(a), a._id, a._sortId).CompareTo((Rank(b), b._id, b._sortId));

    private readonly List<MapItem> seen = [];
    private readonly List<SKRect> plates = [], names = [];
    private readonly List<(MapItem Item, SKRect Box)> things = [];

    /// <summary>With what it costs to lie on it, and what more to lie wholly on it.</summary>
    private readonly List<(SKRect Box, float Touch, float Whole)> near = [];

    public void Place(List<MapItem> items, Stage stage)
    {
        var screen = SKRect.Create(-stage.Size.X / 2, -stage.Size.Y / 2, stage.Size.X, stage.Size.Y);
        SysWin.Instance?.AddCovered(plates);
        AddOutside(screen);
        foreach (var item in items)
        {
            var box = BoxOf(item);
            if (!box.IntersectsWith(screen) || IsHidden(box))
            {
                if (item.HasTag)
                {
                    item.MoveTag(null);
                }

                continue;
            }

            // Fleets only pass by: names don't make way for them.
            if (!item._isWalk)
            {
                things.Add((item, box));
            }

            if (item.HasTag)
            {
                seen.Add(item);
            }
        }

        Map.Instance?.mapItemActBox.AddCovered(plates);
        plates.Add(new(-Far, screen.Bottom - LowBand, Far, Far));
        seen.Sort(FirstComeFirst);
        foreach (var item in seen)
        {
            item.MoveTag(FindSpot(item));
        }

        seen.Clear();
        plates.Clear();
        names.Clear();
        things.Clear();
    }

    /// <summary>The chosen thing has the first choice, then what stands still; of these the player's own.</summary>
    private static int Rank(MapItem item) =>
        item == Map.Instance?.nowMapItem ? 0 : (item._isWalk ? 3 : 1) + (item.IsOwn ? 0 : 1);

    private static SKRect BoxOf(MapItem item)
    {
        var (place, reach) = (item.Node.WorldPosition, item.Reach);
        return new(place.X - reach.X, -place.Y - reach.Y, place.X + reach.X, -place.Y + reach.Y);
    }

    /// <summary>What lies beside the screen is as good as covered.</summary>
    private void AddOutside(SKRect screen)
    {
        plates.Add(new(-Far, -Far, Far, screen.Top));
        plates.Add(new(-Far, screen.Bottom, Far, Far));
        plates.Add(new(-Far, -Far, screen.Left, Far));
        plates.Add(new(screen.Right, -Far, Far, Far));
    }

    /// <summary>Hardly anything of it looks out from under the overlay, so its name would belong to nothing.</summary>
    private bool IsHidden(SKRect box)
    {
        var covered = 0f;
        foreach (var plate in plates)
        {
            covered += ShareOn(plate, box);
        }

        return covered > 0.6f;
    }

    private TagSpot FindSpot(MapItem item)
    {
        var (place, reach) = (item.Node.WorldPosition, item.Reach);
        GatherNear(item, SKRect.Create(place.X, -place.Y, 0, 0), item.FarthestTag);
        var (best, least, taken) = (TagSpot.Below, float.MaxValue, SKRect.Empty);
        foreach (var spot in TagSpot.All)
        {
            var cost = spot.Cost - (spot == item.Spot ? Loyalty : 0);
            var box = item.BoxAt(spot, reach);
            box.Offset(place.X, -place.Y);
            for (var i = 0; i < near.Count && cost < least; i++)
            {
                var share = ShareOn(near[i].Box, box);
                cost += share > 0 ? near[i].Touch + (share * near[i].Whole) : 0;
            }

            if (cost < least)
            {
                (best, least, taken) = (spot, cost, box);
            }
        }

        // Ships drift on until the next look.
        names.Add(SKRect.Inflate(taken, Air, Air));
        return best;
    }

    /// <summary>Finds all that a name could lie on, wherever it is put.</summary>
    private void GatherNear(MapItem item, SKRect around, Vector2 farthest)
    {
        near.Clear();
        around.Inflate(farthest.X, farthest.Y);
        foreach (var plate in plates)
        {
            Add(plate, 600, 900);
        }

        foreach (var name in names)
        {
            Add(name, 400, 600);
        }

        foreach (var (other, picture) in things)
        {
            if (other != item)
            {
                Add(picture, 18, 120);
            }
        }

        void Add(SKRect box, float touch, float whole)
        {
            if (box.IntersectsWith(around))
            {
                near.Add((box, touch, whole));
            }
        }
    }

    /// <summary>How much of a box lies on another.</summary>
    private static float ShareOn(SKRect other, SKRect box)
    {
        var width = MathF.Min(box.Right, other.Right) - MathF.Max(box.Left, other.Left);
        var height = MathF.Min(box.Bottom, other.Bottom) - MathF.Max(box.Top, other.Top);
        return width > 0 && height > 0 ? width * height / (box.Width * box.Height) : 0;
    }
}
