using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>What a spark shows. The first kinds are things; from <see cref="Glow"/> on they are light.</summary>
internal enum SparkKind
{
    Smoke,
    Shard,
    Glow,
    Streak,
    Ring,
    Flash,
}

/// <summary>
/// All small things that fly about and fade: they tell nothing that must be seen, so a great battle has fewer for each ship.
/// </summary>
internal sealed class Sparks
{
    public static readonly SKColor Fire = new(0xFFFF9A3C);
    public static readonly SKColor Heat = new(0xFFFFE6B0);

    private const int Most = 1600;
    private const float Drag = 0.955f;

    private readonly Spark[] flying = new Spark[Most];
    private Picture[]? pictures;
    private int count;

    /// <summary>Trails and smoke may be added: most of the room is kept for explosions.</summary>
    public bool HasRoom => count < (IsThrifty ? Most / 10 : Most / 2);

    /// <summary>There is no graphics card to draw them.</summary>
    public bool IsThrifty { get; set; }

    public static float Between(float least, float most) => least + ((most - least) * Common.random.NextSingle());

    public static Vector2 AnyWay() => Painter.Way(Between(0, 360));

    /// <param name="speed">In a step.</param>
    /// <param name="growth">Its size at the end, in parts of the first.</param>
    public void Add(SparkKind kind, Vector2 place, Vector2 speed, float size, int steps, SKColor colour, float growth = 1, float turn = 0)
    {
        if (count < Most)
        {
            flying[count++] = new Spark
            {
                Kind = kind, Place = place, Speed = speed, Size = size, Life = steps, Colour = colour, Growth = growth, Turn = turn,
            };
        }
    }

    /// <summary>Hot splinters in all directions.</summary>
    public void Burst(Vector2 place, int number, float speed, SKColor colour)
    {
        for (var i = 0; i < number; i++)
        {
            var turn = Between(0, 360);
            Add(SparkKind.Streak, place, Painter.Way(turn) * Between(0.3f, 1) * speed, speed > 6 ? 44 : 24,
                (int)Between(16, 20 + (speed * 3)), colour, turn: turn);
        }
    }

    /// <summary>All that surrounds the fireball of a ship of that size: flash, shock wave, splinters, wreckage and smoke.</summary>
    public void Blast(Vector2 place, float size, bool isGreat)
    {
        Add(SparkKind.Glow, place, default, size * 2.4f, isGreat ? 26 : 12, Heat, 1.3f);
        Burst(place, isGreat ? 36 : 6, isGreat ? 13 : 5, Fire);
        for (var i = 0; i < (isGreat ? 14 : 2); i++)
        {
            Add(SparkKind.Shard, place, AnyWay() * Between(2, isGreat ? 9 : 4), isGreat ? 12 + (i % 3 * 6) : 10, (int)Between(60, 150),
                SKColors.White, turn: Between(0, 360));
        }

        if (isGreat)
        {
            Add(SparkKind.Ring, place, default, size * 0.6f, 44, Fire.Mix(Heat, 0.4f), 5);
            for (var i = 0; i < 7; i++)
            {
                Add(SparkKind.Smoke, place, AnyWay() * Between(1, 4), size * 0.8f, (int)Between(110, 190), SKColors.White, 2, i * 45);
            }
        }
    }

    public void Step()
    {
        var left = 0;
        foreach (ref var spark in flying.AsSpan(0, count))
        {
            spark.Place += spark.Speed;
            spark.Speed *= Drag;
            spark.Turn += spark.Kind == SparkKind.Shard ? spark.Speed.X * 4 : 0;
            if (++spark.Age < spark.Life)
            {
                flying[left++] = spark;
            }
        }

        count = left;
    }

    public void Clear() => count = 0;

    public void Draw(in Painter painter, PictureStore store, bool isLight)
    {
        pictures ??= [.. Enum.GetNames<SparkKind>().Select(kind => store.Get($"Spark_{kind}"))];
        foreach (ref var spark in flying.AsSpan(0, count))
        {
            if (spark.Kind >= SparkKind.Glow == isLight)
            {
                var share = (float)spark.Age / spark.Life;
                var size = spark.Growth == 1 ? spark.Size : spark.Size * (1 + ((spark.Growth - 1) * Ease.QuadOut(share)));
                var alpha = spark.Kind == SparkKind.Shard ? 3 * (1 - share) : isLight ? (1 - share) * (1 - (share / 2)) : 1 - share;
                painter.Put(pictures[(int)spark.Kind], spark.Place, spark.Turn, painter.Growing(size), spark.Colour.Fade(alpha));
            }
        }
    }

    private struct Spark
    {
        public SparkKind Kind;
        public Vector2 Place;
        public Vector2 Speed;
        public float Size;
        public float Growth;
        public float Turn;
        public int Age;
        public int Life;
        public SKColor Colour;
    }
}
