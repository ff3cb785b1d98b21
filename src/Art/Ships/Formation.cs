using SkiaSharp;

namespace Voidrim.Art;

/// <summary>A few ships in formation, as a fleet is shown from far away.</summary>
public static class Formation
{
    private static readonly (float X, float Y, float Size, ShipType Type)[] Places =
        [(0.27f, 0.3f, 0.4f, ShipType.Frigate), (0.27f, 0.72f, 0.4f, ShipType.Frigate), (0.56f, 0.5f, 0.66f, ShipType.Cruiser)];

    /// <param name="trading">Haulers with one escort instead of warships.</param>
    /// <param name="size">Width and height of the square picture.</param>
    /// <param name="side">Whose colours the ships wear.</param>
    public static SKImage Draw(bool trading, int size, Side side = Side.Own) => Picture.Draw(size, size, canvas =>
    {
        foreach (var (x, y, part, type) in Places)
        {
            var pixels = Math.Max(8, (int)(size * part));
            using var ship = trading
                ? SpaceObject.Draw(SpaceObjectKind.Cargo, pixels, (int)type, side)
                : Ship.Draw(type, 3, pixels, 2, side);
            canvas.Place(ship, (size * x) - (pixels / 2f), (size * y) - (pixels / 2f));
        }
    });
}
