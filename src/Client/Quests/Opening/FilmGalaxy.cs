using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The settled galaxy of the opening film: suns and the lanes between them, from the core outwards.</summary>
public sealed class FilmGalaxy : Component
{
    private const int Count = 150, Seed = 7;

    /// <summary>The share of the whole spreading that one sun takes to light up or go out.</summary>
    private const float Glow = 0.08f;

    private static readonly Vector2 Rim = new(-560, -190);
    private static readonly SKColor Warm = new(0xFFFFD9A0), Cold = new(0xFF9FD8FF);

    [Child("lanes")] private readonly Node laneLayer = null!;
    [Child("suns")] private readonly Node sunLayer = null!;

    private readonly List<(Sprite Sun, Sprite Lane, Vector2 From)> worlds = [];

    /// <summary>How far light and darkness have spread, from 0 to 1. The last sun, at the rim, outlasts all others.</summary>
    public void Show(float lit, float dark)
    {
        foreach (var (index, (sun, lane, from)) in worlds.Index())
        {
            var turn = (1 - Glow) * index / Count;
            var (on, off) = (Math.Clamp((lit - turn) / Glow, 0, 1), Math.Clamp((dark - turn) / Glow, 0, 1));
            var isLast = index == worlds.Count - 1;
            sun.Node.Alpha = isLast ? on : on * (1 - off);
            sun.Node.Scale = new(1 + MathF.Sin(on * MathF.PI) + (isLast ? 3 * dark : 0));
            lane.Node.Alpha = 0.4f * on * (1 - off);
            lane.Span(from, Vector2.Lerp(from, sun.Node.Position, on));
        }
    }

    protected override void OnStart()
    {
        var random = new Random(Seed);
        List<Vector2> places = [];
        for (var i = 0; i < Count; i++)
        {
            // The golden angle spreads them evenly over the tilted disc.
            var (angle, reach) = ((i * 2.4f) + random.NextSingle(), 590 * MathF.Sqrt((float)i / Count));
            var place = i == Count - 1 ? Rim
                : Vector2.Transform(new(reach * MathF.Cos(angle), 0.42f * reach * MathF.Sin(angle)), Matrix3x2.CreateRotation(0.25f));
            var lane = new Node("lane", laneLayer) { Alpha = 0 }.Add<Sprite>();
            lane.PictureName = "Plain";
            lane.Colour = Cold;
            lane.Height = 1.2f;
            var sun = new Node("sun", sunLayer) { Position = place, Alpha = 0 }.Add<Sprite>();
            sun.PictureName = "Spark_Glow";
            sun.Glows = true;
            sun.Size = new(random.Next(18, 44));
            sun.Colour = i % 3 == 0 ? Cold : Warm;
            worlds.Add((sun, lane, i == 0 ? place : places.MinBy(other => Vector2.Distance(other, place))));
            places.Add(place);
        }
    }
}
