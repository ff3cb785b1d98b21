using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Keeps the name tags of the map from lying on each other: the lesser one steps down, and in a crowd it gives way.</summary>
internal sealed class MapTags
{
    private const float Gap = 3;
    private const float FarthestStep = 48;

    /// <summary>Ties go by id, so that two tags never take turns.</summary>
    private static readonly Comparison<MapItem> FirstComeFirst = (a, b) =>
        (Rank(a), a._id, a._sortId).CompareTo((Rank(b), b._id, b._sortId));

    private readonly List<MapItem> seen = [];
    private readonly List<SKRect> taken = [];

    public void Separate(List<MapItem> items, Stage stage)
    {
        var screen = SKRect.Create(-stage.Size.X / 2, -stage.Size.Y / 2, stage.Size.X, stage.Size.Y);

        // Names don't lie under the overlay, nor do they tell of what is hidden by it.
        SysWin.Instance?.AddCovered(taken);
        foreach (var item in items)
        {
            if (item.TagBox is not { IsEmpty: false } box || !box.IntersectsWith(screen))
            {
                continue;
            }

            // Half a name at the edge tells nothing.
            var place = item.Node.WorldPosition;
            if (box.Left >= screen.Left && box.Right <= screen.Right && screen.Contains(place.X, -place.Y) && !IsCovered(place))
            {
                seen.Add(item);
            }
            else
            {
                item.StepTagDown(null);
            }
        }

        seen.Sort(FirstComeFirst);
        foreach (var item in seen)
        {
            item.StepTagDown(Place(item.TagBox, -item.Node.WorldPosition.Y));
        }

        seen.Clear();
        taken.Clear();
    }

    /// <summary>The chosen thing keeps its tag, then the player's own, then what stands still.</summary>
    private static int Rank(MapItem item) => item == Map.Instance?.nowMapItem ? 0 : item.IsOwn ? 1 : !item._isWalk ? 2 : 3;

    private bool IsCovered(Vector2 place)
    {
        for (var i = 0; i < taken.Count; i++)
        {
            if (taken[i].Contains(place.X, -place.Y))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// How far a tag must step down to be free; null if that is too far to tell whose it is, and there is no room over its thing either.
    /// </summary>
    /// <param name="middle">Of the thing.</param>
    private float? Place(SKRect box, float middle)
    {
        var (top, over) = (box.Top, box);
        for (var i = 0; i < taken.Count; i++)
        {
            if (taken[i].IntersectsWith(box))
            {
                box.Offset(0, taken[i].Bottom + Gap - box.Top);
                i = -1;
            }
        }

        if (box.Top - top > FarthestStep)
        {
            over.Offset(0, (2 * middle) - over.Bottom - over.Top);
            for (var i = 0; i < taken.Count; i++)
            {
                if (taken[i].IntersectsWith(over))
                {
                    return null;
                }
            }

            box = over;
        }

        taken.Add(box);
        return box.Top - top;
    }
}
