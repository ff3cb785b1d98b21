/*
 * Draws a ship's hull for a life of 51 steps, reading its place and opacity anew each time; the
 * size falls evenly with age, to two thirds at age 17.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A summoned copy whose time is up shrinks to nothing.</summary>
internal sealed class Dismissal : IPooled
{
    private const int Life = 51;

    private Rig ship = null!;
    private int age;

    public void initData(Rig dismissed)
    {
        ship = dismissed;
        age = 0;
    }

    public bool Step() => ++age < Life;

    public void Draw(in Painter painter) =>
        painter.Put(ship.ShownHull, ship.Position, ship.Heading - ship.DrawnHeading, painter.Growing(ship.Size * (Life - age) / Life),
            SKColors.White.Fade(ship.Opacity));
}
