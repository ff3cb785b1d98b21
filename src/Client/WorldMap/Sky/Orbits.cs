/*
 * Draws one ellipse around the sun for each distinct distance at which a planet or the player's
 * own city lies. Show moves the node onto the sun and collects the radii in ascending order; Box
 * and Draw read them from there.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The orbits of the planets and of the own city around their sun, seen from above at a slant.</summary>
public sealed class Orbits : Widget
{
    private const float Slant = 0.6f;

    private readonly List<float> reaches = [];
    private readonly SKPaint ink = Ink.Pen(Colours.LineStrong.Fade(0.4f), 1.5f);

    public override SKRect Box
    {
        get
        {
            // The list ascends, so its last entry is the widest orbit.
            var reach = reaches.Count > 0 ? reaches[^1] : 0;
            return new(-reach, -reach * Slant, reach, reach * Slant);
        }
    }

    /// <summary>Finds the sun and what goes around it.</summary>
    public void Show(List<proto_map_info> things)
    {
        reaches.Clear();
        if (things.Find(thing => thing.sort_id == MapItemSort.Sun) is { } sun)
        {
            Node.Position = new(sun.x, sun.y);
            // Undoes the slant before measuring: an offset of (30, 24) becomes (30, 40), which
            // gives a radius of 50. Rounding lets things at nearly the same distance share one
            // ellipse.
            reaches.AddRange(things
                .Where(thing => thing.sort_id is MapItemSort.Planet or MapItemSort.SmallPlanet
                    || (thing.sort_id == MapItemSort.City && thing.user_id == Common.userId))
                .Select(thing => MathF.Round(new SKPoint(thing.x - sun.x, (thing.y - sun.y) / Slant).Length))
                .Distinct()
                .Order());
        }

        // Without a sun the list stays empty, and this clears the orbits drawn before.
        Node.Redraw();
    }

    protected override void Draw(Pen pen)
    {
        ink.StrokeWidth = 1.5f * Node.ScreenUnit;
        for (var i = 0; i < reaches.Count; i++)
        {
            pen.Canvas.DrawOval(0, 0, reaches[i], reaches[i] * Slant, ink);
        }
    }

    protected override void OnDestroy() => ink.Dispose();
}
