/*
 * Turns the face and depth that the depth map holds for a point into light: sun and shadow, sky,
 * gleam, rim and glow. The constructor draws the model once more as the lamp sees it and keeps
 * those depths for the shadow test. Prepare must fill the normals of a band of rows before
 * TryShade runs inside that band, and no point may be shaded while the next band is prepared,
 * since both use one buffer. Face numbers index the list of faces, so the list must not change
 * meanwhile.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Voidrim.Art.Solids;

/// <summary>Gives the light that a point of a model sends to the viewer.</summary>
internal sealed class Shader : IDisposable
{
    private const int SmallestShadow = 192;
    private const int LargestShadow = 3072;

    private readonly List<Face> faces;
    private readonly Camera camera;
    private readonly Lighting lighting;
    private readonly DepthMap depth;
    private readonly DepthMap shadow;
    private readonly Camera lamp;
    private readonly int shadowSize;
    private readonly Hollows hollows;
    private readonly Buffer<Vector3> normals;
    private readonly Vector3 half;

    /// <summary>The point of the picture to which the first normal belongs.</summary>
    private int firstNormal;

    /// <param name="rows">The most that are prepared at once.</param>
    public Shader(List<Face> faces, Camera camera, Lighting lighting, DepthMap depth, int rows)
    {
        this.faces = faces;
        this.camera = camera;
        this.lighting = lighting;
        this.depth = depth;
        // Lamp reads this field, so it is set first. A picture of 1600 by 900 gives 1200; one of
        // 200 by 100 gives 150, which is raised to 192.
        shadowSize = Math.Clamp(Math.Max(depth.Width, depth.Height) * 3 / 4, SmallestShadow, LargestShadow);
        lamp = Lamp(faces, camera.Direction(lighting.Key));
        shadow = new DepthMap(shadowSize, shadowSize, lamp, faces, hasFaces: false);
        hollows = new Hollows(depth, camera.Scale);
        half = Vector3.Normalize(lighting.Key + Vector3.UnitZ);
        normals = new(depth.Width * (rows + 2));
    }

    public void Dispose()
    {
        shadow.Dispose();
        hollows.Dispose();
        normals.Dispose();
    }

    /// <summary>Gets some rows ready for <see cref="TryShade"/>. For all at once a large picture would take a hundred megabytes.</summary>
    public void Prepare(int top, int bottom)
    {
        // The light of a point depends on its neighbours too.
        var first = Math.Max(0, top - 1);
        // Shading rows 64 up to but not including 128 needs the normals of rows 63 to 128, hence
        // the two extra rows in the buffer. Index 0 is then the start of row 63.
        firstNormal = first * depth.Width;
        Parallel.For(first, Math.Min(depth.Height, bottom + 1), FindNormals);
    }

    public bool TryShade(int x, int y, out Vector3 colour, out Vector3 glow)
    {
        var at = (y * depth.Width) + x;
        colour = glow = default;
        if (depth.Face[at] < 0)
        {
            return false;
        }

        var p = camera.Unproject(x + 0.5f, y + 0.5f, depth.Depth[at]);
        var finish = CollectionsMarshal.AsSpan(faces)[depth.Face[at]].Finish;
        var normal = normals[at - firstNormal];
        var facing = camera.Direction(normal);
        var detail = Grain.At(finish, p, facing, camera.Scale);

        var key = Vector3.Dot(normal, lighting.Key);
        // The test starts 1.5 pixels off the surface, so that a face does not shadow itself.
        // Points turned away from the sun skip it.
        var sun = key > 0 ? key * Unshadowed(p + (facing * (1.5f / camera.Scale))) : 0;
        sun *= Near(x, y);
        var open = hollows.Openness(x, y, depth.Depth[at]);
        var light = (lighting.KeyColour * sun) + (Vector3.Lerp(lighting.Ground, lighting.Sky, 0.5f + (facing.Z * 0.5f)) * open);

        // Squaring three times and then cubing gives the 24th power: a cosine of 0.9 falls to
        // about 0.08, so the gleam stays small.
        var shine = MathF.Max(0, Vector3.Dot(normal, half));
        shine *= shine;
        shine *= shine;
        shine *= shine;
        shine *= shine * shine;
        var edge = 1 - MathF.Max(0, normal.Z);
        edge *= edge * MathF.Max(0, 0.4f + normal.X + normal.Y);

        // Colours are squared here and the root is taken at the end, so that light is added up on
        // a linear scale.
        var albedo = finish.Colour * finish.Colour * (detail.Shade * detail.Shade);
        var gleam = lighting.KeyColour * (shine * finish.Gloss * MathF.Min(1, sun * 2) * detail.Shade);
        var rim = lighting.Rim * (edge * open * detail.Shade * detail.Shade);
        light = (albedo * light * Crease(x, y, normal)) + gleam + rim;
        // Bends bright light down instead of cutting it off: with a Shoulder of 0.5, light of 3
        // becomes 1.2.
        light /= Vector3.One + (light * lighting.Shoulder);
        glow = finish.Glow * detail.Lit;
        colour = Vector3.Min(Vector3.SquareRoot(light) + glow, Vector3.One);
        return true;
    }

    private float Near(int x, int y) =>
        1 + (lighting.Falloff * (1 - ((float)x / depth.Width) - ((float)y / depth.Height)));

    private void FindNormals(int y)
    {
        ReadOnlySpan<Face> all = CollectionsMarshal.AsSpan(faces);
        for (int x = 0, at = y * depth.Width; x < depth.Width; x++, at++)
        {
            if (depth.Face[at] >= 0)
            {
                ref readonly Face face = ref all[depth.Face[at]];
                var normal = face.NormalA == face.NormalC && face.NormalA == face.NormalB
                    ? face.NormalA
                    : Blend(in face, camera.Unproject(x + 0.5f, y + 0.5f, depth.Depth[at]));
                normal = camera.OnScreen(normal);
                normals[at - firstNormal] = normal.Z < 0 ? -normal : normal;
            }
        }
    }

    /// <summary>
    /// Finds the weights of the three corners from dot products: at corner B they are b = 1 and c =
    /// 0, which leaves NormalB alone.
    /// </summary>
    private static Vector3 Blend(in Face face, Vector3 p)
    {
        Vector3 ab = face.B - face.A, ac = face.C - face.A, ap = p - face.A;
        float bb = ab.LengthSquared(), bc = Vector3.Dot(ab, ac), cc = ac.LengthSquared();
        float pb = Vector3.Dot(ap, ab), pc = Vector3.Dot(ap, ac);
        var scale = 1 / ((bb * cc) - (bc * bc));
        float b = ((cc * pb) - (bc * pc)) * scale, c = ((bb * pc) - (bc * pb)) * scale;
        return Vector3.Normalize((face.NormalA * (1 - b - c)) + (face.NormalB * b) + (face.NormalC * c));
    }

    // Edges that stick out catch light, inner corners lose it: this is what makes small parts readable.
    private float Crease(int x, int y, Vector3 normal)
    {
        var at = (y * depth.Width) + x;
        float bend = 0;
        if (x > 0 && x < depth.Width - 1 && y > 0 && y < depth.Height - 1)
        {
            bend = Neighbour(at + 1, normal).X - Neighbour(at - 1, normal).X
                + Neighbour(at + depth.Width, normal).Y - Neighbour(at - depth.Width, normal).Y;
        }

        // Normals that spread apart give a positive bend and up to 1.66 times the light; normals
        // that lean together take it down to about half.
        return 1 + (Math.Clamp(bend, -0.9f, 1.2f) * 0.55f);
    }

    /// <summary>
    /// Beside the model no normal is written and the buffer may hold old values, so the point's own
    /// normal stands in.
    /// </summary>
    private Vector3 Neighbour(int at, Vector3 normal) => depth.Face[at] < 0 ? normal : normals[at - firstNormal];

    private float Unshadowed(Vector3 p)
    {
        const float Bias = 0.004f;
        var s = lamp.Project(p);
        // Depth grows towards the lamp, so a larger value in the map means that something stands
        // in the way. The allowance is about 0.4 percent of the model's longer side as the lamp
        // sees it.
        var nearest = s.Z + (Bias * shadowSize / lamp.Scale);
        // Stops one short of the last column and row, because the four reads below also take the
        // next one.
        int x = Math.Clamp((int)(s.X - 0.5f), 0, shadowSize - 2), y = Math.Clamp((int)(s.Y - 0.5f), 0, shadowSize - 2);
        var at = (y * shadowSize) + x;
        Span<float> map = shadow.Depth.Span;
        var free = (map[at] <= nearest ? 1 : 0) + (map[at + 1] <= nearest ? 1 : 0)
            + (map[at + shadowSize] <= nearest ? 1 : 0) + (map[at + shadowSize + 1] <= nearest ? 1 : 0);
        return free * 0.25f;
    }

    // A camera at the lamp that just sees the whole model.
    private Camera Lamp(List<Face> faces, Vector3 direction)
    {
        var right = Vector3.Normalize(Vector3.Cross(direction, MathF.Abs(direction.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        var down = Vector3.Cross(right, direction);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (ref readonly Face face in CollectionsMarshal.AsSpan(faces))
        {
            Include(face.A);
            Include(face.B);
            Include(face.C);
        }

        var size = high - low;
        // Leaves two pixels free on each side: with 1024 pixels, the longer side of the model runs
        // from 2 to 1022.
        var scale = (shadowSize - 4) / MathF.Max(size.X, size.Y);
        return new Camera(right, down, direction, scale, new Vector2(2) - (low * scale));

        void Include(Vector3 p)
        {
            var seen = new Vector2(Vector3.Dot(p, right), Vector3.Dot(p, down));
            low = Vector2.Min(low, seen);
            high = Vector2.Max(high, seen);
        }
    }
}
