using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art;

/// <summary>The great rings that ships jump through.</summary>
public static class Stargate
{
    private const float Radius = 3.3f;
    private const int Segments = 12;

    /// <param name="open">An open gate is filled with bright energy, a closed one shows only its sleeping lamps.</param>
    /// <param name="size">Width and height of the square picture.</param>
    /// <param name="side">Whose gate it is; decides the colour of lamps and energy.</param>
    public static SKImage Draw(bool open, int size, Side side = Side.Own)
    {
        var light = Palette.Of(side);
        var camera = Camera.Oblique(size / 10.2f, new Vector2(size / 2f, size * 0.52f), MathF.PI / 2, 1.02f);
        using var ring = Renderer.Draw(Build(open, light), camera, size, size);
        using SKImage? energy = open ? Picture.Compute(size, size, new Energy(light.Rgb(), camera)) : null;
        return Picture.Draw(size, size, canvas =>
        {
            if (energy is not null)
            {
                canvas.Place(energy, 0, 0);
            }

            canvas.Place(ring, 0, 0);
        });
    }

    private static Model Build(bool open, SKColor light)
    {
        var hull = new Finish(0x7F93AB) { Gloss = 0.7f }.Plated(0.4f);
        var dark = new Finish(0x2F3E54) { Gloss = 0.5f }.Plated(0.3f);
        var lamp = Finish.Light(light, open ? 0.95f : 0.25f);
        var gate = new Model();
        gate.Ring(0, 0, 0, Radius, 0.36f, dark, 72);
        gate.Ring(0, 0, 0.2f, Radius - 0.36f, 0.08f, lamp, 72);
        for (var i = 0; i < Segments; i++)
        {
            // Armour follows the ring; light shines through the gaps between its plates.
            float from = MathF.Tau * (i + 0.08f) / Segments, to = MathF.Tau * (i + 0.92f) / Segments;
            gate.Prism(Outline.Arc(Radius - 0.24f, Radius + 0.6f, from, to), -0.45f, 0.5f, 0.14f, hull);
            gate.Prism(Outline.Arc(Radius + 0.02f, Radius + 0.34f, from + 0.08f, to - 0.08f), 0.4f, 0.62f, 0.05f, dark);
            gate.Prism(Outline.Arc(Radius + 0.13f, Radius + 0.21f, from + 0.13f, to - 0.13f), 0.6f, 0.66f, 0, lamp);
        }

        gate.Ring(0, 0, 0.1f, Radius + 0.1f, 0.42f, lamp, 72);
        var claw = new Model();
        claw.Prism(
            [
                new(Radius - 0.75f, -0.22f), new(Radius - 0.2f, -0.5f), new(Radius + 0.8f, -0.55f), new(Radius + 1.45f, -0.16f),
                new(Radius + 1.45f, 0.16f), new(Radius + 0.8f, 0.55f), new(Radius - 0.2f, 0.5f), new(Radius - 0.75f, 0.22f),
            ],
            -0.5f, 0.85f, 0.2f, hull);
        claw.Box(Radius + 0.35f, 0, 0.8f, 0.95f, 0.34f, 0.12f, 0.04f, dark);
        claw.Box(Radius + 0.35f, 0, 0.9f, 0.7f, 0.14f, 0.05f, 0, lamp);
        for (var i = 0; i < 4; i++)
        {
            gate.Add(claw, 0, 0, 0, MathF.PI * i / 2);
        }

        return gate;
    }

    /// <summary>A whirl of light on the plane of the ring.</summary>
    private readonly struct Energy(Vector3 colour, Camera camera) : IPixels
    {
        public Vector4 At(int x, int y)
        {
            // The plane of the ring is z = 0: the upright part of the picture is shortened by the tilt.
            var u = (x + 0.5f - camera.Centre.X) / camera.Scale / (Radius - 0.2f);
            var v = (y + 0.5f - camera.Centre.Y) / camera.Scale / camera.ToViewer.Z / (Radius - 0.2f);
            var distance = MathF.Sqrt((u * u) + (v * v));
            if (distance >= 1)
            {
                return default;
            }

            var (sin, cos) = MathF.SinCos((1 - distance) * 3.4f);
            var p = new Vector3((u * cos) - (v * sin), (u * sin) + (v * cos), distance * 1.5f);
            var whirl = Noise.Ridges(p * 1.9f, 4, 5);
            var bright = (whirl * whirl * 0.9f) + (MathF.Pow(distance, 6) * 0.9f) + (MathF.Exp(-distance * distance * 9) * 0.9f);
            var light = Vector3.Lerp(colour * (0.25f + bright), Vector3.One, Math.Clamp((bright - 0.75f) * 0.9f, 0, 0.9f));
            return new Vector4(light, Math.Clamp(0.5f + (bright * 0.6f), 0, 0.97f));
        }
    }
}
