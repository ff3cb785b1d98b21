/*
 * Builds a flat, bevelled figure in two glowing finishes for one of nine shard shapes. Build picks
 * a builder from the table by number and hands it the model, a strong finish and a paler one; the
 * builders share no state. Figures lie in the plane of x and y, with their thickness along z.
 * Points given to Shape, Star and Even are right and up, while raw vectors and placements use x
 * for down and y for right, so up becomes -x.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;

namespace Voidrim.Art.Items;

/// <summary>A splinter of a ship's core. Each core breaks into its own shape, in the colour of its energy.</summary>
internal static class CoreShard
{
    /// <summary>
    /// The order is a contract: shape 1 is the first entry, so moving an entry changes the picture
    /// a number gives.
    /// </summary>
    private static readonly Action<Model, Finish, Finish>[] Shapes = [Spark, Shell, Breeze, Lens, Horizon, Comet, Swarm, Hearth, Sun];

    /// <summary>
    /// Numbers count from 1 and wrap: 1 gives 9 % 9 = 0, 9 gives 17 % 9 = 8, and 0 gives 8 as well.
    /// Below -8 the remainder can be negative: -9 gives -1 and throws.
    /// </summary>
    public static void Build(Model model, SKColor energy, int shape) =>
        Shapes[(shape + Shapes.Length - 1) % Shapes.Length](model, Glowing(energy, 0.35f), Glowing(energy.Lighter(0.6f), 0.35f));

    private static void Spark(Model model, Finish gem, Finish pale)
    {
        model.Prism(Star(4, 4.1f, 0.9f, -0.5f, -0.4f), 0, 1.2f, 0.35f, gem);
        model.Prism(Star(4, 1.9f, 0.5f, 2.7f, 2.7f), 0, 0.8f, 0.2f, pale);
    }

    private static void Shell(Model model, Finish gem, Finish pale)
    {
        for (var i = 0; i < 5; i++)
        {
            var rib = new Model();
            rib.Prism(Even((0, 6.6f), (1, 5.9f), (0.4f, 0), (0, 0)), 0, 1.2f, 0.3f, i % 2 == 0 ? gem : pale);
            // The rib's foot is at its own origin, so the turn fans the five out from one point,
            // from 0.76 to -0.76 radians.
            model.Add(rib, 3.2f, 0, 0, (i - 2) * -0.38f);
        }

        model.Prism(Even((0, -2.5f), (1.8f, -2.7f), (1.3f, -3.9f), (0, -3.9f)), 0, 1.2f, 0.25f, gem);
    }

    private static void Breeze(Model model, Finish gem, Finish pale)
    {
        (float Up, float Left, float Right, float Turned)[] gusts = [(0.9f, -4, 0.8f, 1), (-0.5f, -3.2f, 2.5f, 1), (-1.9f, -4, 0.2f, -1)];
        foreach (var (up, left, right, turned) in gusts)
        {
            var finish = turned < 0 || right > 2 ? gem : pale;
            model.Prism(Shape((left, up), (right, up + 0.5f), (right, up - 0.5f), (left, up - 0.2f)), 0, 0.9f, 0.15f, finish);
            var curl = new Model();
            curl.Prism(Outline.Arc(0.6f, 1.6f, 0, 3.8f), 0, 0.9f, 0.15f, finish);
            // The arc's middle radius is (0.6 + 1.6) / 2 = 1.1, so this shift puts its start on
            // the gust's end: for up 0.9 the centre is at x = -2 and the start at -0.9. Scaling
            // comes first, or a turned of -1 would mirror the position too.
            model.Add(curl, Matrix4x4.CreateScale(turned, 1, 1) * Matrix4x4.CreateTranslation(-up - (turned * 1.1f), right, 0));
        }
    }

    private static void Lens(Model model, Finish gem, Finish pale)
    {
        model.Prism(Even((0, 4.2f), (1.5f, 2.2f), (2, 0), (1.5f, -2.2f), (0, -4.2f)), 0, 1.4f, 0.5f, gem);
        model.Prism(Even((0, 2), (0.7f, 0), (0, -2)), 1.35f, 1.6f, 0.1f, pale);
    }

    private static void Horizon(Model model, Finish gem, Finish pale)
    {
        var half = new Vector2[13];
        for (var i = 0; i < half.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / (half.Length - 1));
            // Runs from (-0.2, 3) over the top at (-3.2, 0) to (-0.2, -3); dividing by 12 steps,
            // not 13 points, puts both ends on the flat edge.
            half[i] = new(-0.2f - (sin * 3), cos * 3);
        }

        model.Prism(half, 0, 1.2f, 0.35f, gem);
        model.Prism(Shape((-4.3f, -0.8f), (4.3f, -0.8f), (3.4f, -1.8f), (-3.4f, -1.8f)), 0, 1, 0.2f, pale);
        model.Prism(Shape((-2.6f, -2.4f), (2.6f, -2.4f), (1.7f, -3.3f), (-1.7f, -3.3f)), 0, 1, 0.2f, gem);
    }

    private static void Comet(Model model, Finish gem, Finish pale)
    {
        model.Ball(1.7f, -1.7f, 1.2f, 2.1f, gem, 24);
        model.Prism(Shape((-3, 0), (4.2f, 4.2f), (-0.2f, -3)), 0, 1, 0.2f, pale);
        model.Prism(Shape((-2.6f, 0.2f), (0.6f, 4), (-0.9f, 0.2f)), 0, 0.8f, 0.15f, gem);
        model.Prism(Shape((-0.2f, -2.6f), (4, -0.6f), (-0.2f, -0.9f)), 0, 0.8f, 0.15f, gem);
    }

    private static void Swarm(Model model, Finish gem, Finish pale)
    {
        (float Right, float Up)[] places =
        [
            (-3, 2.6f), (0, 3.4f), (3, 2.2f), (-1.6f, 0.3f), (1.5f, 0), (-3.2f, -2.2f), (-0.2f, -2.9f), (3.1f, -2.6f),
        ];
        for (var i = 0; i < places.Length; i++)
        {
            var dart = new Model();
            dart.Prism(Even((0, 1.4f), (1, -0.9f), (0, -0.4f)), 0, 0.9f, 0.15f, i % 3 == 0 ? pale : gem);
            model.Add(dart, -places[i].Up, places[i].Right, 0, -0.7f);
        }
    }

    private static void Hearth(Model model, Finish gem, Finish pale)
    {
        model.Prism(Shape((0.3f, 4.2f), (1.1f, 2.2f), (2.1f, 2.9f), (3, 0.2f), (2.6f, -2.4f), (1.2f, -3.9f), (-1.2f, -3.9f), (-2.7f, -2.3f),
            (-2.9f, 0), (-1.9f, 1.7f), (-1.2f, 0.9f)), 0, 1.2f, 0.35f, gem);
        model.Prism(Shape((0.1f, 0.8f), (1.3f, -1.2f), (0.9f, -2.9f), (-0.9f, -2.9f), (-1.2f, -1.4f)), 1.1f, 1.5f, 0.15f, pale);
    }

    private static void Sun(Model model, Finish gem, Finish pale)
    {
        for (var i = 0; i < 8; i++)
        {
            var ray = new Model();
            // The base at 2.5 leaves a gap of 0.4 around the disc of radius 2.1.
            ray.Prism([new(2.5f, -0.65f), new(4.3f, 0), new(2.5f, 0.65f)], 0, 0.9f, 0.15f, pale);
            model.Add(ray, 0, 0, 0, MathF.Tau * i / 8);
        }

        model.Cylinder(0, 0, 0, 2.1f, 1.3f, gem, 32, 0.4f);
    }
}
