/*
 * Builds the ground that the city stands on, in pieces that the caller adds to one model. The hull
 * comes from an outline of corners around the origin, while sockets, roads and small houses are
 * placed from the centres of the building sites. Roads and houses must be given the same list of
 * places, because the houses keep clear of roads by working out again where these run. Heights are
 * counted from Floor, and thin layers are set a few hundredths apart so that one shows above the
 * other. Random choices come from the caller's Rng, so the order in which numbers are drawn is
 * part of the result.
 */
using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.City;

/// <summary>The parts of the floating platform: hull, streets, sockets for buildings and small houses between them.</summary>
internal static class Deck
{
    // The feet of buildings reach this far below their tops, which are at height 0.
    private const float Floor = -1.2f;

    // The six-sided feet have a corner to the left and one to the right.
    private const float SocketTurn = MathF.PI * 3 / 4;

    private static readonly Finish Ground = new Finish(0x33435A) { Gloss = 0.3f }.Plated(3.4f);
    /// <summary>
    /// Shared by the roads and the outer plate of the sockets, so that a road runs into a socket
    /// without a change of colour.
    /// </summary>
    private static readonly Finish Street = new(0x1E2A3C) { Gloss = 0.3f };

    public static void Add(Model city, Vector2[] corners, CityPaint paint, Rng rng)
    {
        city.Prism(corners, Floor - 1.6f, Floor, 0.5f, Ground,
            paint.Steel with { Pattern = Pattern.Windows, Grain = 0.7f, Glow = new(1, 0.8f, 0.5f) });
        // The lower layers of the hull each start 0.1 to 0.2 above the bottom of the layer over
        // them, which leaves no open seam when the insets differ.
        city.Prism(Outline.Inset(corners, 1.2f), Floor - 3.4f, Floor - 1.5f, 0, paint.Dark);
        city.Prism(Outline.Inset(corners, 0.6f), Floor - 4.6f, Floor - 3.2f, 0, paint.Steel, paint.Windows);
        city.Prism(Outline.Inset(corners, 4f), Floor - 7.5f, Floor - 4.4f, 0, paint.Dark.Plated(0.9f), paint.BrightWindows);

        // A low wall with lamps along the edge, and engines that hold the city up.
        var wall = Outline.Inset(corners, 0.9f);
        // One index is used for corners and wall alike, so Inset has to give back a point for each
        // corner. The remainder joins the last point to the first and closes the wall.
        for (var i = 0; i < corners.Length; i++)
        {
            Vector2 a = wall[i], b = wall[(i + 1) % wall.Length];
            city.Bar(new(a, Floor + 0.25f), new(b, Floor + 0.25f), 0.16f, 0.16f, paint.Plain, 6);
            // Rounds down to one post per 3 units. A side shorter than 3 gets none, and then the
            // loop with its division by posts does not run.
            var posts = (int)(Vector2.Distance(a, b) / 3);
            for (var post = 0; post < posts; post++)
            {
                // The half step centres the posts on the side: a side of 10 has three, at about
                // 1.7, 5 and 8.3.
                var at = Vector2.Lerp(a, b, (post + 0.5f) / posts);
                city.Box(at.X, at.Y, Floor, 0.4f, 0.4f, 0.7f, 0.08f, paint.Wall);
                city.Box(at.X, at.Y, Floor + 0.7f, 0.26f, 0.26f, 0.1f, 0, paint.Lamp);
            }

            // A tenth of the way from the corner to the origin, which is inwards only while the
            // outline surrounds the origin.
            var engine = Vector2.Lerp(corners[i], Vector2.Zero, 0.1f);
            city.Bar(new(engine, Floor - 3), new(engine, Floor - 9), 1.7f, 1.1f, paint.Steel, 18);
            city.Bar(new(engine, Floor - 9), new(engine, Floor - 9.6f), 1f, 0.7f, Finish.Light(Palette.Cyan, 1.1f), 16);
        }
    }

    /// <summary>An empty place for a building: a sunken floor inside a lit frame.</summary>
    public static void AddSocket(Model city, float x, float y, CityPaint paint)
    {
        city.Prism(Outline.Polygon(x, y, 6.3f, 6, SocketTurn), Floor, Floor + 0.14f, 0.05f, Street);
        for (var i = 0; i < 6; i++)
        {
            Vector2 a = Outline.Polygon(x, y, 5.9f, 6, SocketTurn)[i], b = Outline.Polygon(x, y, 5.9f, 6, SocketTurn)[(i + 1) % 6];
            // Leaves 16 percent of the side free at both ends, where the corner studs stand.
            Vector2 from = Vector2.Lerp(a, b, 0.16f), to = Vector2.Lerp(a, b, 0.84f);
            city.Bar(new(from, Floor + 0.2f), new(to, Floor + 0.2f), 0.1f, 0.1f, Finish.Light(paint.Accent, 0.55f), 5);
            city.Cylinder(a.X, a.Y, Floor, 0.42f, 0.5f, paint.Steel, 8, 0.1f);
        }

        // The inner plate ends 0.1 above the outer one and so stays visible, and the ring of light
        // lies just above it.
        city.Prism(Outline.Polygon(x, y, 4.9f, 6, SocketTurn), Floor, Floor + 0.24f, 0.06f, new Finish(0x2A384C).Plated(1.1f));
        city.Ring(x, y, Floor + 0.26f, 2.2f, 0.07f, Finish.Light(paint.Accent, 0.3f), 30);
    }

    /// <summary>Dark roads with a line of light between neighbouring sockets.</summary>
    public static void AddStreets(Model city, Vector2[] places, CityPaint paint)
    {
        const float Reach = 15.5f;
        for (var i = 0; i < places.Length; i++)
        {
            // Starting after i takes each pair of places once, so no road is laid twice.
            for (var j = i + 1; j < places.Length; j++)
            {
                var way = places[j] - places[i];
                // The limit is 15.5 * 1.2 = 18.6, the same as Reach in OnStreet. Change both
                // together, or houses will stand on roads or keep away from roads that are not
                // there.
                if (way.Length() > Reach * 1.2f)
                {
                    continue;
                }

                // Two places at the same point would have no direction and give NaN here, so
                // places must differ. Side is the direction turned by a quarter, used below as
                // half the width of a strip.
                Vector2 along = Vector2.Normalize(way), side = new Vector2(-along.Y, along.X);
                // Roads begin 5.4 from the centres, under the edge of the socket plates. Places
                // 15.5 apart leave a strip 4.7 long.
                Vector2 from = places[i] + (along * 5.4f), to = places[j] - (along * 5.4f);
                Strip(city, from, to, side * 1.1f, Floor + 0.05f, Street);
                Strip(city, from, to, side * 0.07f, Floor + 0.07f, Finish.Light(paint.Accent, 0.5f));
            }
        }
    }

    /// <summary>Low houses, gardens and tanks on the free ground.</summary>
    public static void AddQuarters(Model city, Vector2[] corners, Vector2[] places, CityPaint paint, Rng rng)
    {
        const float Cell = 3.1f, Skyline = -47;
        var inside = Outline.Inset(corners, 3f);
        Finish garden = new(0x23503C) { Gloss = 0.05f }, tree = new(0x2F7050) { Gloss = 0.05f };
        // Walks a fixed square around the origin. Ground beyond 60 stays bare even if the outline
        // reaches further.
        for (float x = -60; x < 60; x += Cell)
        {
            for (float y = -60; y < 60; y += Cell)
            {
                var at = new Vector2(x, y);
                // The corner of the widest house is 1.84 from its middle, and the socket plate
                // reaches 6.3, so 8.2 keeps them apart. Rejected cells draw no random numbers, so
                // moving one place changes the houses in the cells that follow.
                if (!Outline.Contains(inside, at) || places.Any(p => Vector2.Distance(p, at) < 8.2f) || OnStreet(at, places))
                {
                    continue;
                }

                // Towers only rise at the back, where they hide nothing.
                float kind = rng.Next(), height = rng.Range(0.5f, 2.2f) * (x + y < Skyline ? 2.6f : 1);
                // With kind spread evenly from 0 to 1, 16 percent of the free cells become
                // gardens, 8 percent tanks and 62 percent houses. The rest stay empty.
                if (kind < 0.16f)
                {
                    city.Box(x, y, Floor, 2.6f, 2.6f, 0.14f, 0.04f, garden);
                    for (var i = 0; i < 4; i++)
                    {
                        city.Dome(x + rng.Range(-0.9f, 0.9f), y + rng.Range(-0.9f, 0.9f), Floor + 0.1f, 0.42f, 0.6f, tree, 7);
                    }
                }
                else if (kind < 0.24f)
                {
                    city.Cylinder(x, y, Floor, 1f, height, paint.Plain, 12, 0.2f);
                }
                else if (kind < 0.86f)
                {
                    // At most 2.6 in a cell of 3.1, which leaves an alley of at least 0.5 between
                    // houses.
                    float length = rng.Range(1.5f, 2.6f), width = rng.Range(1.5f, 2.6f);
                    city.Box(x, y, Floor, length, width, height, 0.1f, paint.Steel, rng.Chance(0.5f) ? paint.Windows : paint.BrightWindows);
                    city.Box(
                        x, y, Floor + height, length * 0.4f, width * 0.4f, 0.25f, 0.05f, rng.Chance(0.25f) ? paint.Colour : paint.Dark);
                }
            }
        }
    }

    private static bool OnStreet(Vector2 at, Vector2[] places)
    {
        const float Reach = 18.6f;
        foreach (var a in places)
        {
            foreach (var b in places)
            {
                var way = b - a;
                var length = way.Length();
                // The lower bound skips a place paired with itself, which would otherwise divide
                // by zero below.
                if (length > 1 && length <= Reach)
                {
                    // Finds the nearest point on the line between the two places, held between its
                    // ends. For a road from (0, 0) to (10, 0) and the point (4, 3), t is 0.4 and
                    // the distance 3, so a house may stand there.
                    var t = Math.Clamp(Vector2.Dot(at - a, way) / (length * length), 0, 1);
                    // Half a road is 1.1 and half the widest house 1.3, together 2.4, so 2.6
                    // leaves a little room.
                    if (Vector2.Distance(at, a + (way * t)) < 2.6f)
                    {
                        return true;
                    }
                }
            }
        }

        return false;
    }

    /// <summary>
    /// Side reaches from the middle line to one edge, so the strip is twice as wide as side is
    /// long. The corners go round the edge in order, as the quad would cross itself otherwise.
    /// </summary>
    private static void Strip(Model city, Vector2 from, Vector2 to, Vector2 side, float height, Finish finish) =>
        city.Quad(new(from - side, height), new(to - side, height), new(to + side, height), new(from + side, height), finish);
}
