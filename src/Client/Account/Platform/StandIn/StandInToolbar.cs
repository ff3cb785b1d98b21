/*
 * Puts a button at one of the places around the screen's border, with Place working out the
 * position on Show and again on each resize between OnCreate and OnDestroy.
 */
using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The button that a shop lets float over its games. It leads to the player's account there.</summary>
public sealed class StandInToolbar : Component
{
    private const float ToEdge = 32;

    [Child("accountBt")] private readonly Button accountBt = null!;

    private ToolbarPlace place;

    public void Show(ToolbarPlace where, Action click)
    {
        place = where;
        Node.Active = true;
        accountBt.Click = _ => click();
        Place();
    }

    protected override void OnCreate()
    {
        Node.GetOrAdd<Panel>();
        Stage.Resized += Place;
    }

    protected override void OnDestroy() => Stage.Resized -= Place;

    private void Place()
    {
        // An offset of 3 from TopLeft gives row 1 and column 1, hence the factors (1, 0): right
        // side, half height.
        var (row, column) = Math.DivRem(place - ToolbarPlace.TopLeft, 2);
        Node.Position = ((Stage.Size / 2) - new Vector2(ToEdge)) * new Vector2((column * 2) - 1, 1 - row);
    }
}
