using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The tiles at the lower right that open the parts of the game, in two rows. The first ones lie nearest to the gate; the player can
/// slide all of them out of the way.
/// </summary>
public sealed class FunctionPanel : Component
{
    private const int Rows = 2;
    private const float ClosedOpacity = 0.35f;
    private const double SlideSeconds = 1;

    private static readonly Vector2 Step = new(84, 54);

    private Node list = null!;
    private float width;

    public bool IsOpen { get; private set; } = true;

    /// <summary>Something that was slid away waits for the player.</summary>
    public bool HasNewsAway
    {
        get
        {
            for (var i = 0; i < list.Children.Count && !IsOpen; i++)
            {
                if (list.Children[i] is { Active: true } tile && tile.Find("redPoint") is { Active: true })
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>Adds what the tiles cover of the screen, y down.</summary>
    public void AddCovered(List<SKRect> taken)
    {
        for (var i = 0; i < list.Children.Count; i++)
        {
            if (list.Children[i].IsShown)
            {
                taken.Add(list.Children[i].BoxOnScreen());
            }
        }
    }

    /// <summary>Slides the tiles in or out.</summary>
    public void Slide(bool isOpen, Action then)
    {
        IsOpen = isOpen;
        list.Active = true;
        list.MoveTo(new(isOpen ? 0 : width, list.Y), SlideSeconds, Ease.QuartOut).Then(() =>
        {
            // A point that nobody sees must not take its red from another.
            list.Active = isOpen;
            then();
        });
    }

    /// <summary>Places the tiles that the player has.</summary>
    public void refreshData()
    {
        var place = 0;
        for (var i = 0; i < list.Children.Count; i++)
        {
            var tile = list.Children[i];
            if (tile.Active)
            {
                var (column, row) = Math.DivRem(place++, Rows);
                tile.Position = new(((width - Step.X) / 2) - (column * Step.X), (row - 0.5f) * Step.Y);
            }

            // The plate of a closed one stays solid, or the city would show through it.
            tile.Find("icon")!.Alpha = tile.Find("titleLab")!.Alpha = tile.Get<Button>() is { Grey: true } ? ClosedOpacity : 1;
        }
    }

    public void showNews(string button, bool isNew) => list.Find($"{button}/redPoint")?.Active = isNew;

    protected override void OnCreate()
    {
        list = Node.Find("functionList")!;
        width = Node.Get<Area>()!.Width;
    }
}
