using System.Numerics;

namespace Voidrim.Tables;

/// <summary>The map of a fort battle: fort 1 in the middle and three rings around it, which are taken from the outside in.</summary>
/// <param name="innerForts">In the first ring. The second has twice as many, the third three times.</param>
public sealed class FortChart(int innerForts)
{
    public const int Rings = 3;

    /// <summary>Each level of civilization has a thousand ids of its own for the forts of the base battle.</summary>
    public const int IdsPerLevel = 1000;

    public static FortChart BaseBattle { get; } = new(4);

    public static FortChart LeagueBase { get; } = new(3);

    public IEnumerable<int> Numbers => Enumerable.Range(1, FirstOf(Rings + 1) - 1);

    /// <summary>0 for the middle.</summary>
    public int RingOf(int number) => Enumerable.Range(1, Rings).Count(ring => FirstOf(ring) <= number);

    /// <summary>The forts from which a lane leads to this one; none in the outer ring.</summary>
    public List<int> FrontsOf(int number)
    {
        var outer = RingOf(number) + 1;
        return [.. Numbers.Where(other => RingOf(other) == outer && (number == 1 || IsNear(other)))];

        bool IsNear(int other) => MathF.Abs(TurnOf(other) - TurnOf(number)) < 0.95f / (outer * innerForts);
    }

    /// <summary>From the middle, with the rings one unit apart.</summary>
    public Vector2 PlaceOf(int number) =>
        number == 1 ? Vector2.Zero : RingOf(number) * new Vector2(float.CosPi(2 * TurnOf(number)), float.SinPi(2 * TurnOf(number)));

    private int FirstOf(int ring) => 2 + (innerForts * ring * (ring - 1) / 2);

    /// <summary>The share of a full turn at which a fort stands in its ring.</summary>
    private float TurnOf(int number) => (number - FirstOf(RingOf(number)) + 0.5f) / (RingOf(number) * innerForts);
}
