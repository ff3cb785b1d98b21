using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Draws a model with the fire of its engines behind it.</summary>
internal static class Flames
{
    /// <summary>Seen from above.</summary>
    public static SKImage Draw(Model model, SKColor colour, float span, int width, int height, float heading) =>
        Draw(model, colour, Camera.Above(width / span, new Vector2(width, height) / 2, heading), width, height);

    /// <param name="trail">How much longer the fire is than right behind the engines.</param>
    public static SKImage Draw(
        Model model, SKColor colour, Camera camera, int width, int height, float trail = 1, Lighting? lighting = null)
    {
        var forward = camera.OnScreen(Vector3.UnitX);
        var heading = MathF.Atan2(forward.Y, forward.X);
        using var hull = Renderer.Draw(model, camera, width, height, lighting);
        return Picture.Draw(width, height, canvas =>
        {
            foreach (var exhaust in model.Exhausts)
            {
                var at = camera.Project(exhaust.At);
                canvas.Save();
                canvas.Translate(at.X, at.Y);
                canvas.RotateRadians(heading);
                float radius = exhaust.Radius * camera.Scale, room = Room(at.X, at.Y, forward, width, height);
                Flame(canvas, MathF.Min(radius * 2.7f * trail, room), radius * 1.3f, colour.Fade(0.75f));
                Flame(canvas, MathF.Min(radius * 1.7f * trail, room), radius * 0.75f, colour.Lighter(0.75f));
                canvas.Restore();
            }

            canvas.Place(hull, 0, 0);
        });
    }

    // How far it is from an engine back to the edge of the picture.
    private static float Room(float x, float y, Vector3 forward, int width, int height)
    {
        var across = forward.X < 0 ? (width - x) / -forward.X : x / MathF.Max(forward.X, 0.001f);
        var down = forward.Y < 0 ? (height - y) / -forward.Y : y / MathF.Max(forward.Y, 0.001f);
        return MathF.Max(1, MathF.Min(across, down));
    }

    // A drop of light that is strongest at the engine and runs out to the left.
    private static void Flame(SKCanvas canvas, float length, float radius, SKColor colour)
    {
        using var shader = SKShader.CreateRadialGradient(
            SKPoint.Empty, 1, [colour, colour.Fade(colour.Alpha / 255f * 0.45f), colour.Fade(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Plus };
        canvas.Save();
        canvas.Scale(length, radius);
        canvas.DrawRect(-1, -1, 1.2f, 2, paint);
        canvas.Restore();
    }
}
