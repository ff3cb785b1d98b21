using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.People;

/// <summary>
/// A closed surface around a centre, stored as points in fixed directions.
/// Hair, beards and helmets are shells that lie over the shell of the head.
/// </summary>
internal sealed class Shell
{
    /// <summary>The finest shell, a face in a large picture, has this many rows of points.</summary>
    public const int FaceRows = 64;

    // People look towards the viewer: faces that point back more than this are never seen.
    private const float Hidden = -0.5f;

    // No shape here is wider than this.
    private const float Farthest = 2.2f;

    private readonly Vector3 centre;
    private readonly int rows;
    private readonly int columns;
    private readonly Vector3[] points;

    /// <param name="centre">A point inside, from which the whole surface can be seen.</param>
    /// <param name="distance">The distance of a point from the surface, negative inside.</param>
    /// <param name="rows">How finely the surface is cut.</param>
    public Shell(Vector3 centre, Func<Vector3, float> distance, int rows = FaceRows)
        : this(centre, rows)
    {
        Parallel.For(0, rows + 1, row =>
        {
            for (int column = 0; column < columns; column++)
            {
                points[At(row, column)] = Find(Direction(row, column), distance);
            }
        });
    }

    /// <summary>A layer on top of this one; where its thickness is not positive it lies hidden below.</summary>
    public Shell Layer(Func<Vector3, float> thickness) => new(this, thickness);

    private Shell(Shell below, Func<Vector3, float> thickness)
        : this(below.centre, below.rows)
    {
        Parallel.For(0, rows + 1, row =>
        {
            for (int column = 0; column < columns; column++)
            {
                Vector3 p = below.points[At(row, column)];
                float height = MathF.Max(thickness(p), -0.06f);
                points[At(row, column)] = p + (Vector3.Normalize(p - centre) * height);
            }
        });
    }

    private Shell(Vector3 centre, int rows)
    {
        this.centre = centre;
        this.rows = rows;
        columns = rows * 4 / 3;
        points = new Vector3[(rows + 1) * columns];
    }

    public void AddTo(Model model, Finish finish)
    {
        Vector3[] normals = new Vector3[points.Length];
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                Vector3 across = points[At(row, column + 1)] - points[At(row, column - 1)];
                Vector3 up = points[At(Math.Min(row + 1, rows), column)] - points[At(Math.Max(row - 1, 0), column)];
                Vector3 normal = Vector3.Cross(across, up);
                normals[At(row, column)] = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : Vector3.UnitZ;
            }
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int a = At(row, column), b = At(row, column + 1), c = At(row + 1, column + 1), d = At(row + 1, column);
                if (normals[a].X < Hidden && normals[c].X < Hidden)
                {
                    continue;
                }

                model.Faces.Add(new Solids.Face(points[a], points[b], points[c], normals[a], normals[b], normals[c], finish));
                model.Faces.Add(new Solids.Face(points[a], points[c], points[d], normals[a], normals[c], normals[d], finish));
            }
        }
    }

    // Comes in from outside in steps that never jump over the surface.
    private Vector3 Find(Vector3 direction, Func<Vector3, float> distance)
    {
        float reach = Farthest;
        for (int i = 0; i < 24; i++)
        {
            float left = distance(centre + (direction * reach));
            reach -= left * 0.85f;
            if (MathF.Abs(left) < 0.002f)
            {
                break;
            }
        }

        return centre + (direction * reach);
    }

    private int At(int row, int column) => (row * columns) + ((column + columns) % columns);

    // The columns are closer together at the front, where the face is.
    private Vector3 Direction(int row, int column)
    {
        float turn = MathF.Tau * column / columns;
        turn -= 0.55f * MathF.Sin(turn);
        (float sin, float cos) = MathF.SinCos(turn);
        (float up, float flat) = MathF.SinCos((MathF.PI * row / rows) - (MathF.PI / 2));
        return new(cos * flat, sin * flat, up);
    }
}
