using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What the wheel and two fingers do to a view that can be zoomed.</summary>
public sealed class Zooming
{
    private const float StepIn = 1.2f, StepOut = 0.8f, PinchPower = 3;

    private float firstDistance;

    public bool IsPinching => firstDistance > 0;

    /// <summary>The point between the two fingers.</summary>
    public Vector2 Middle { get; private set; }

    /// <summary>By what the wheel multiplies a scale. For a camera's distance, give it the turns negated.</summary>
    public static float Wheel(float turns) => MathF.Pow(turns > 0 ? StepIn : StepOut, MathF.Abs(turns));

    /// <summary>Call it every frame.</summary>
    /// <returns>How many times larger the view should be than when the second finger came down; null up to that frame.</returns>
    public float? Pinch(IReadOnlyList<Pointer> pointers)
    {
        if (pointers is not [{ Phase: not PointerPhase.Ended } one, { Phase: not PointerPhase.Ended } other, ..])
        {
            firstDistance = 0;
            return null;
        }

        Middle = (one.Position + other.Position) / 2;
        var distance = MathF.Max(1, Vector2.Distance(one.Position, other.Position));
        if (IsPinching)
        {
            return MathF.Pow(distance / firstDistance, PinchPower);
        }

        firstDistance = distance;
        return null;
    }
}
