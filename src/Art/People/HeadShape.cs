using System.Numerics;
using static Voidrim.Art.People.Field;

namespace Voidrim.Art.People;

/// <summary>
/// A head as a distance field: soft balls and bars that melt into each other.
/// X points out of the face, y to one ear, z up; the eyes are at height 0.
/// </summary>
internal sealed class HeadShape(Face face)
{
    /// <summary>The point inside the head from which all its surface can be seen.</summary>
    public static readonly Vector3 Centre = new(0.1f, 0, -0.1f);

    public float Distance(Vector3 p)
    {
        p.Y = MathF.Abs(p.Y);

        float head = Ellipsoid(p - new Vector3(-0.12f, 0, 0.3f), new(0.94f, 0.76f, face.Skull));
        head = Melt(head, Ellipsoid(p - new Vector3(0.22f, 0, -0.22f), new(0.62f, MathF.Min(0.62f, face.JawWidth + 0.12f), 0.78f)), 0.14f);
        head = Melt(head, Ellipsoid(p - new Vector3(0.18f, 0, -0.62f), new(0.66f, face.JawWidth, 0.45f)), 0.2f);
        head = Melt(head, Ball(p - new Vector3(0.58f, 0, -0.9f), face.Chin), 0.26f);
        head = Melt(head, Ball(p - new Vector3(0.52f, 0.38f, -0.24f), face.Cheek), 0.24f);

        // The eyes lie in hollows below the brows.
        head = Cut(head, Ball(p - new Vector3(1.02f, 0.31f, -0.04f), 0.2f), 0.16f);
        head = Melt(head, Bar(p, new(0.74f, 0.12f, 0.14f), new(0.62f, 0.42f, 0.16f), face.Brow), 0.2f);
        head = Melt(head, Ball(p - new Vector3(0.62f, 0.315f, -0.03f), 0.165f), 0.03f);
        return face.Snout > 0 ? Muzzle(head, p) : Lips(Nose(head, p), p);
    }

    private float Nose(float head, Vector3 p)
    {
        float tip = 0.84f + face.NoseLength;
        head = Melt(head, Bar(p, new(0.78f, 0, 0.1f), new(tip, 0, -0.3f), 0.07f), 0.1f);
        head = Melt(head, Ball(p - new Vector3(tip - 0.02f, 0, -0.315f), 0.088f), 0.06f);
        return Melt(head, Ball(p - new Vector3(tip - 0.15f, face.NoseWidth + 0.02f, -0.35f), 0.065f), 0.06f);
    }

    private float Lips(float head, Vector3 p)
    {
        head = Melt(head, Ellipsoid(p - new Vector3(0.62f, 0, -0.64f), new(0.24f, 0.3f, 0.2f)), 0.1f);
        head = Melt(head, Bar(p, new(0.86f, 0, -0.585f), new(0.74f, 0.19f, -0.63f), face.Lips), 0.05f);
        return Melt(head, Bar(p, new(0.85f, 0, -0.7f), new(0.75f, 0.15f, -0.665f), face.Lips * 1.15f), 0.04f);
    }

    private float Muzzle(float head, Vector3 p)
    {
        head = Melt(head, Ellipsoid(p - new Vector3(0.6f + (face.Snout * 0.4f), 0, -0.46f), new(0.36f + face.Snout, 0.4f, 0.27f)), 0.25f);
        head = Melt(head, Ellipsoid(p - new Vector3(0.5f + (face.Snout * 0.3f), 0, -0.74f), new(0.34f + face.Snout, 0.36f, 0.17f)), 0.05f);
        return Cut(head, Ball(p - new Vector3(0.93f + (face.Snout * 1.4f), 0.12f, -0.34f), 0.04f), 0.05f);
    }
}
