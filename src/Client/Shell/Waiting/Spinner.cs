using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A busy indicator: two arcs that turn once in 1.2 s.</summary>
public sealed class Spinner : Component
{
    private const float TurnsPerSecond = 1 / 1.2f;

    protected override void OnCreate() => Node.GetOrAdd<Sprite>().PictureName = "Waiting";

    protected override void OnFrame() => Node.Turn -= 360 * TurnsPerSecond * Stage.Clock.Delta;
}
