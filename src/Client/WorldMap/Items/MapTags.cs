using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Keeps the name tags of the map from lying on each other: the lesser one steps down, and in a crowd it gives way.</summary>
internal sealed class MapTags
{
    private const float Gap = 3;
    private const float FarthestStep = 100;

    /// <summary>Ties go by id, so that two tags never take turns.</summary>
    private static readonly Comparison<MapItem> FirstComeFirst = (a, b) => (Rank(a), a._id, a._sortId).CompareTo((Rank(b), b._id, b._sortId));

    private readonly List<MapItem> seen = [];
    private readonly List<SKRect> taken = [];

    public void Separate(List<MapItem> items, Stage stage)
    {
        var screen = SKRect.Create(-stage.Size.X / 2, -stage.Size.Y / 2, stage.Size.X, stage.Size.Y);
        foreach (var item in items)
        {
            if (item.TagBox is { IsEmpty: false } box && box.IntersectsWith(screen))
            {
                seen.Add(item);
            }
        }

        seen.Sort(FirstComeFirst);
        foreach (var item in seen)
        {
            item.StepTagDown(Place(item.TagBox));
        }

        seen.Clear();
        taken.Clear();
    }

    /// <summary>The chosen thing keeps its tag, then what stands still, then the player's fleets.</summary>
    private static int Rank(MapItem item) => item == Map.Instance?.nowMapItem ? 0 : !item._isWalk ? 1 : item.IsOwn ? 2 : 3;

    /// <summary>How far a tag must step down to be free; null if that is too far to tell whose it is.</summary>
    private float? Place(SKRect box)
    {
        var top = box.Top;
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
            return null;
        }

        taken.Add(box);
        return box.Top - top;
    }
}
