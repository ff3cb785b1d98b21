namespace Voidrim.Engine;

/// <summary>
/// Keeps a view calm: of the red points below its node only the most urgent are red, the others are quiet marks. Points that are
/// equally urgent look alike, so a list with much news has only quiet marks.
/// </summary>
public sealed class RedPointLimit : Component
{
    public const int Most = 3;

    private readonly HashSet<RedPoint> points = [];
    private bool isWaiting;

    /// <summary>A point has come, gone, or been shown or hidden.</summary>
    internal void Changed(RedPoint point)
    {
        points.Add(point);
        if (!isWaiting)
        {
            isWaiting = true;
            Stage.PostLast(Choose);
        }
    }

    private void Choose()
    {
        isWaiting = false;
        points.RemoveWhere(point => !point.IsShown);
        var free = Most;

        // A tab or a button leads to news that the player doesn't see yet, so it goes before a row.
        foreach (var equals in points.GroupBy(point => (point.Urgency, point.Node.GetAbove<ScrollView>() is null))
            .OrderByDescending(group => group.Key))
        {
            free -= equals.Count();
            foreach (var point in equals)
            {
                point.IsQuiet = free < 0;
            }
        }
    }
}
