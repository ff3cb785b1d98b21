using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>
/// Lays the common parts of a ship from a few lines. All is given for the port side and mirrored where it stands off the keel.
/// </summary>
internal sealed class Shipwright(Livery paint, int rank, Rng rng)
{
    public Model Ship { get; } = new();

    public Livery Paint { get; } = paint;

    public int Rank { get; } = rank;

    /// <summary>A proportion that differs a little from ship to ship.</summary>
    public float About(float value) => value * rng.Range(0.93f, 1.07f);

    /// <summary>A hull from its half outline, stern to bow, with a raised deck inside it.</summary>
    public void Hull(float height, params ReadOnlySpan<Vector2> half)
    {
        Ship.Prism(Outline.Mirrored(half), 0, height, 0.22f, Paint.Hull);
        Deck(height, 0.78f, 0.58f, half);
    }

    /// <summary>The same outline again, smaller and on top.</summary>
    public void Deck(float height, float length, float width, params ReadOnlySpan<Vector2> half)
    {
        var deck = new Vector2[half.Length];
        var middle = (half[0].X + half[^1].X) / 2;
        for (var i = 0; i < half.Length; i++)
        {
            deck[i] = new(middle - 0.3f + ((half[i].X - middle) * length), half[i].Y * width);
        }

        Ship.Prism(Outline.Mirrored(deck), height - 0.1f, height + 0.35f, 0.14f, Paint.Second);
    }

    /// <summary>A plate in the rank's colour along an edge.</summary>
    public void Edge(Vector2 from, Vector2 to, float bottom, float top, float width = 0.22f)
    {
        Vector2 along = Vector2.Normalize(to - from), side = new Vector2(-along.Y, along.X) * width / 2;
        Pair(part => part.Prism([from - side, from + side, to + (side * 0.5f), to - (side * 0.5f)], bottom, top, 0.05f, Paint.Trim));
    }

    /// <summary>A wing with a coloured tip.</summary>
    public void Wing(Vector2 rootRear, Vector2 tipRear, Vector2 tipFront, Vector2 rootFront, float z = 0.15f) =>
        Ship.AddPair(Parts.Fin(Paint, rootRear, tipRear, tipFront, rootFront, z), 0, 0);

    /// <summary>A long body beside the hull with an engine of its own.</summary>
    public void Pod(float stern, float bow, float y, float width, float height = 0.8f)
    {
        var half = width / 2;
        Pair(pod =>
        {
            pod.Prism([new(stern, y - half), new(stern + 0.2f, y + half), new(bow - 1.2f, y + half), new(bow, y),
                new(bow - 0.8f, y - half)], 0, height, 0.18f, Paint.Hull);
            pod.Prism([new(stern + 0.9f, y - (half * 0.4f)), new(stern + 0.9f, y + (half * 0.5f)), new(bow - 1.7f, y + (half * 0.5f)),
                new(bow - 1.3f, y)], height - 0.05f, height + 0.16f, 0.06f, Paint.Trim);
            pod.Add(Parts.Engine(Paint, half * 0.9f, 1.2f), stern - 0.45f, y, height / 2);
        });
    }

    public void Engines(float x, params ReadOnlySpan<(float Y, float Radius)> engines)
    {
        foreach (var (y, radius) in engines)
        {
            Both(Parts.Engine(Paint, radius, radius * 3), x, y, 0.5f);
        }
    }

    /// <summary>A gun mount; those of high ranks carry one barrel more.</summary>
    public void Gun(float x, float y, float z, float size, int barrels = 2) =>
        Both(Parts.Turret(Paint, size, Math.Min(3, barrels + (Rank >= 5 ? 1 : 0))), x, y, z);

    public void Bridge(float x, float z, float length = 1.5f, float width = 0.95f) => Ship.Add(Parts.Bridge(Paint, length, width), x, 0, z);

    /// <summary>A flight deck with its lights and a parked squadron.</summary>
    public void FlightDeck(float stern, float bow, float y, float width, float z, float turn = 0)
    {
        var deck = new Model();
        float length = bow - stern, middle = (bow + stern) / 2;
        deck.Box(0, 0, 0, length, width, 0.12f, 0.03f, Paint.Dark);
        for (var x = (-length / 2) + 0.4f; x < (length / 2) - 0.3f; x += 0.62f)
        {
            deck.Box(x, 0, 0.12f, 0.32f, 0.07f, 0.02f, 0, Paint.Lamp);
        }

        var parked = Math.Min(1 + (Rank / 2), (int)((length - 0.6f) / 1.25f));
        for (var i = 0; i < parked; i++)
        {
            float x = (-length / 2) + 1 + (i * 1.25f), side = (i % 2 == 0 ? 0.28f : -0.28f) * width;
            deck.Prism([new(x - 0.34f, side - 0.3f), new(x - 0.2f, side), new(x - 0.34f, side + 0.3f), new(x + 0.42f, side)], 0.12f, 0.3f,
                0.04f, Paint.Hull.Smooth());
        }

        Both(deck, middle, y, z, turn);
    }

    /// <summary>What every ship gets at the end: small machines and lamps, and for high ranks a crest of fins.</summary>
    public Model Launch(float sternX, float beam, float height)
    {
        Parts.Machines(Ship, Paint, rng, 6, sternX + 0.9f, sternX + 2.2f, beam * 0.3f, beam * 0.62f, height - 0.04f);
        Parts.Lamps(Ship, Paint, 2 + (Rank / 2), sternX + 0.9f, sternX + 2.3f, beam * 0.8f, beam * 0.8f, height - 0.02f);
        if (Rank >= 4)
        {
            Wing(new(sternX + 0.4f, beam * 0.5f), new(sternX - 0.7f, beam + 0.75f), new(sternX + 0.5f, beam + 0.7f),
                new(sternX + 1.4f, beam * 0.6f), height * 0.7f);
        }

        return Ship;
    }

    private void Pair(Action<Model> build)
    {
        var part = new Model();
        build(part);
        Ship.AddPair(part, 0, 0);
    }

    private void Both(Model part, float x, float y, float z, float turn = 0)
    {
        if (y == 0)
        {
            Ship.Add(part, x, 0, z, turn);
        }
        else
        {
            Ship.AddPair(part, x, y, z, turn);
        }
    }
}
