using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The tiles at the lower right that open the parts of the game. The first ones lie nearest to the gate; the player can slide all of
/// them out of the way.
/// </summary>
public sealed class FunctionPanel : Component
{
    public const float ClosedOpacity = 0.35f;

    private const int PerRow = 9;
    private const double SlideSeconds = 1;

    private static readonly Vector2 Step = new(82, 88);

    private Node list = null!;
    private float width;

    /// <summary>What the lower row of tiles takes.</summary>
    public float RowWidth { get; private set; }

    /// <summary>Slides the tiles in or out.</summary>
    public void Slide(bool isOpen, bool isAtOnce, Action? then = null)
    {
        list.MoveTo(new(isOpen ? 0 : width, list.Y), isAtOnce ? 0 : SlideSeconds, Ease.QuartOut).Then(() => then?.Invoke());
    }

    /// <summary>Places the tiles that the player has.</summary>
    public void refreshData()
    {
        var place = 0;
        foreach (var tile in list.Children)
        {
            if (tile.Active)
            {
                tile.Position = new((width / 2) - 43 - (place % PerRow * Step.X), -48 + (place / PerRow * Step.Y));
                place++;
            }

            // The plate of a closed one stays solid, or the city would show through it.
            tile.Find("icon")!.Alpha = tile.Find("titleLab")!.Alpha = tile.Get<Button>() is { Grey: true } ? ClosedOpacity : 1;
        }

        RowWidth = Math.Min(place, PerRow) * Step.X;
    }

    public void showNews(string button, bool isNew) => list.Find($"{button}/redPoint")?.Active = isNew;

    protected override void OnCreate()
    {
        list = Node.Find("functionList")!;
        width = Node.Get<Area>()!.Width;
    }
}
