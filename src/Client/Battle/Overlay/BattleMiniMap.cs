/*
 * Draws the battlefield scaled to this widget and steers the view from it. A press only sets a
 * flag; while it is held, OnFrame turns the pointer into a field position each frame and hands it
 * to the battle. Draw goes the other way, from field to widget, through Around. Show has to supply
 * the battle before frames are drawn.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// The whole field in small: a dot for each hero ship, and a frame around what is in view. Pressing it puts the view there.
/// </summary>
public sealed class BattleMiniMap : Widget
{
    private const float DotSize = 8, SmallDotSize = 6;

    private readonly SKPaint emptyFrame = Ink.Pen(Colours.Text.Fade(0.7f), 1);
    private Battle battle = null!;
    private bool _isDragMiniMap;

    private Vector2 Map => new(battle.mapWidth, battle.mapHeight);

    internal void Show(Battle shown) => battle = shown;

    protected override void OnCreate() => Node.GetOrAdd<TouchArea>().Press = (_, isPressed) => _isDragMiniMap = isPressed;

    protected override void OnFrame()
    {
        if (_isDragMiniMap)
        {
            battle.LookAt(((Node.FromWorld(Stage.Input.Position) / Size) + new Vector2(0.5f)) * Map);
        }
    }

    protected override void Draw(Pen pen)
    {
        // Without a width the field has no scale yet, and the divisions by Map would give no
        // usable numbers.
        if (battle.mapWidth == 0)
        {
            return;
        }

        var view = battle.ViewSize / Map * Size;
        pen.Canvas.DrawRect(SKRect.Intersect(Box, Around(battle.Centre, view)), emptyFrame);
        var miniIcon = Stage.Pictures.Get("MiniIcon");
        DrawDots(pen, miniIcon, areOwn: false, battle.IsMass ? SmallDotSize : DotSize);
        DrawDots(pen, miniIcon, areOwn: true, DotSize);
    }

    /// <summary>The player's dots lie over all others.</summary>
    private void DrawDots(Pen pen, Picture dot, bool areOwn, float size)
    {
        foreach (var rig in battle.allRigList)
        {
            if (rig is { _isHero: true, IsUnseen: false } && rig.IsOwn == areOwn)
            {
                // Clamped, so a ship beyond the field's border keeps its dot at the edge of the
                // map.
                dot.Draw(pen, Around(Vector2.Clamp(rig.Place, Vector2.Zero, Map), new(size)), rig.Colour);
            }
        }
    }

    protected override void OnDestroy() => emptyFrame.Dispose();

    private SKRect Around(Vector2 point, Vector2 size)
    {
        // The widget's origin is its middle, so field point (0, 0) becomes minus half of Size. Y
        // is negated below because the canvas counts downwards, which puts that point at the lower
        // left.
        var middle = ((point / Map) - new Vector2(0.5f)) * Size;
        return SKRect.Create(middle.X - (size.X / 2), -middle.Y - (size.Y / 2), size.X, size.Y);
    }
}
