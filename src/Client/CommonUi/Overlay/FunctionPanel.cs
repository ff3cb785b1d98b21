using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The tiles at the lower right that open the parts of the game. Those of every day stand in the lower row and stay in sight in the
/// city; the others lie folded behind the arrow. The map has none of them until the player unfolds them.
/// </summary>
public sealed class FunctionPanel : Component
{
    /// <summary>So many tiles are for every day.</summary>
    private const int Daily = 5;

    private const double SlideSeconds = 0.5;

    private static readonly Vector2 Step = new(82, 88);

    private readonly List<(Node Tile, Vector2 Place, bool IsDaily)> places = [];
    private Node list = null!;
    private float width;
    private bool isOpen;

    /// <summary>The tiles of every day stay while the others are folded away.</summary>
    public bool KeepsDaily { get; set; } = true;

    /// <summary>All tiles are in sight, or on their way.</summary>
    public bool IsOpen => isOpen;

    /// <summary>There is something behind the arrow.</summary>
    public bool HasMore => places.Exists(place => !place.IsDaily || !KeepsDaily);

    /// <summary>Something behind the arrow waits for the player.</summary>
    public bool HasNewsFolded => !isOpen
        && places.Exists(place => (!place.IsDaily || !KeepsDaily) && place.Tile.Find("redPoint") is { Active: true });

    /// <summary>What the lower row takes now.</summary>
    public float RowWidth => isOpen || KeepsDaily ? places.Count(place => place.IsDaily) * Step.X : 0;

    /// <summary>The player must unfold the tiles to see this one.</summary>
    public bool IsFolded(Node tile) => !isOpen && places.Exists(place => place.Tile == tile && (!place.IsDaily || !KeepsDaily));

    /// <summary>Unfolds all tiles, or folds them.</summary>
    public void Slide(bool isOpen, bool isAtOnce, Action? then = null)
    {
        this.isOpen = isOpen;
        Lay(isAtOnce ? 0 : SlideSeconds);
        list.MoveTo(list.Position, isAtOnce ? 0 : SlideSeconds).Then(() => then?.Invoke());
    }

    /// <summary>Places the tiles that the player has.</summary>
    public void refreshData()
    {
        var before = places.ToArray();
        places.Clear();
        var (daily, others) = (0, 0);
        for (var i = 0; i < list.Children.Count; i++)
        {
            var tile = list.Children[i];

            // What is still closed has no place here: a newcomer sees only what he can use.
            if (tile.Get<Button>() is { Grey: true })
            {
                tile.Position = new(2 * width, 0);
            }
            else if (tile.Active)
            {
                var isDaily = i < Daily;
                var (column, row) = isDaily ? (daily++, 0) : (others++, 1);
                places.Add((tile, new((width / 2) - 43 - (column * Step.X), -48 + (row * Step.Y)), isDaily));
            }
        }

        if (!places.SequenceEqual(before))
        {
            Lay(0);
        }
    }

    public void showNews(string button, bool isNew) => list.Find($"{button}/redPoint")?.Active = isNew;

    protected override void OnCreate()
    {
        list = Node.Find("functionList")!;
        width = Node.Get<Area>()!.Width;
    }

    private void Lay(double seconds)
    {
        foreach (var (tile, place, isDaily) in places)
        {
            var isSeen = isOpen || (isDaily && KeepsDaily);

            // A point that nobody sees must not take its red from another.
            tile.Find<RedPoint>("redPoint")?.Enabled = isSeen;
            var goal = isSeen ? place : place + new Vector2(width, 0);
            if (seconds > 0)
            {
                tile.MoveTo(goal, seconds, Ease.QuartOut);
            }
            else
            {
                tile.StopTweens();
                tile.Position = goal;
            }
        }
    }
}
