using System.Numerics;

namespace Voidrim.Art.Solids;

/// <summary>Looks at a model without perspective, so pictures of different places fit together.</summary>
internal readonly record struct Camera(Vector3 Right, Vector3 Down, Vector3 ToViewer, float Scale, Vector2 Centre)
{
    /// <summary>Straight from above, for ships. The model is turned, the light is not.</summary>
    public static Camera Above(float scale, Vector2 centre, float heading = 0)
    {
        var (sin, cos) = MathF.SinCos(heading);
        return new(new(cos, -sin, 0), new(sin, cos, 0), Vector3.UnitZ, scale, centre);
    }

    /// <summary>From a corner and from above, for buildings and goods.</summary>
    public static Camera Oblique(float scale, Vector2 centre, float turn = MathF.PI / 4, float height = 0.62f)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var (up, flat) = MathF.SinCos(height);
        return new(new(-sin, cos, 0), new(cos * up, sin * up, -flat), new(cos * flat, sin * flat, up), scale, centre);
    }

    public Vector3 Project(Vector3 p) =>
        new((Vector3.Dot(p, Right) * Scale) + Centre.X, (Vector3.Dot(p, Down) * Scale) + Centre.Y, Vector3.Dot(p, ToViewer));

    public Vector3 Unproject(float x, float y, float depth) =>
        (Right * ((x - Centre.X) / Scale)) + (Down * ((y - Centre.Y) / Scale)) + (ToViewer * depth);

    /// <summary>From directions of the screen (right, down, to the viewer) to directions of the model.</summary>
    public Vector3 Direction(Vector3 screen) => (Right * screen.X) + (Down * screen.Y) + (ToViewer * screen.Z);

    /// <summary>From directions of the model to directions of the screen.</summary>
    public Vector3 OnScreen(Vector3 direction) =>
        new(Vector3.Dot(direction, Right), Vector3.Dot(direction, Down), Vector3.Dot(direction, ToViewer));
}
