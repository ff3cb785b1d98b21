using System.Numerics;

namespace Voidrim.Art.Solids;

/// <summary>One face of a solid. The normals differ on round shapes and are equal on flat ones.</summary>
internal readonly record struct Face(Vector3 A, Vector3 B, Vector3 C, Vector3 NormalA, Vector3 NormalB, Vector3 NormalC, Finish Finish);

/// <summary>The mouth of an engine; flames are painted there, behind the model.</summary>
internal readonly record struct Exhaust(Vector3 At, float Radius);

/// <summary>
/// A thing built of simple solids. The ground is x and y, height is z; for ships x is forward.
/// The winding of the faces does not matter: the renderer turns every normal to the viewer.
/// </summary>
internal sealed class Model(int capacity = 1024)
{
    public List<Face> Faces { get; } = new(capacity);

    public List<Exhaust> Exhausts { get; } = [];

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Finish finish)
    {
        var normal = Vector3.Cross(b - a, c - a);
        var length = normal.Length();
        if (length > 1e-9f)
        {
            normal /= length;
            Faces.Add(new Face(a, b, c, normal, normal, normal, finish));
        }
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Finish finish)
    {
        Triangle(a, b, c, finish);
        Triangle(a, c, d, finish);
    }

    public void Add(Model part, Matrix4x4 placement)
    {
        Faces.EnsureCapacity(Faces.Count + part.Faces.Count);
        foreach (var f in part.Faces)
        {
            Faces.Add(new Face(
                Vector3.Transform(f.A, placement),
                Vector3.Transform(f.B, placement),
                Vector3.Transform(f.C, placement),
                Vector3.Normalize(Vector3.TransformNormal(f.NormalA, placement)),
                Vector3.Normalize(Vector3.TransformNormal(f.NormalB, placement)),
                Vector3.Normalize(Vector3.TransformNormal(f.NormalC, placement)),
                f.Finish));
        }

        foreach (var exhaust in part.Exhausts)
        {
            Exhausts.Add(exhaust with { At = Vector3.Transform(exhaust.At, placement) });
        }
    }

    public void Add(Model part, float x, float y, float z = 0, float turn = 0, float scale = 1) =>
        Add(part, Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, z));

    /// <summary>Adds a part and its mirror image on the other side of the x axis.</summary>
    public void AddPair(Model part, float x, float y, float z = 0, float turn = 0)
    {
        var placement = Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(x, y, z);
        Add(part, placement);
        Add(part, placement * Matrix4x4.CreateScale(1, -1, 1));
    }
}
