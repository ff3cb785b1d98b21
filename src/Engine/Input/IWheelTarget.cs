using System.Numerics;

namespace Voidrim.Engine;

/// <summary>Something that a mouse wheel moves.</summary>
public interface IWheelTarget
{
    void WheelTurned(Vector2 position, float turns);
}
