namespace Voidrim.Client;

/// <summary>A number that jumps up from a ship, gathers what else comes within a moment, and then rises and fades.</summary>
internal sealed class RigCostHp
{
    private const int JumpSteps = 18;
    private const int HoldSteps = 36;
    private const int FadeSteps = 90;

    private float total;
    private int age;
    private int fadesAt;

    /// <summary>Rounded away from zero; the rounding errors of many small shares count for nothing.</summary>
    public int _preShowHp => MathF.Sign(total) * Math.Max(1, (int)MathF.Ceiling(MathF.Abs(total) - 0.02f));

    public bool IsIdle => total == 0;

    /// <summary>Above the middle of the ship.</summary>
    public float Height => 50 + (50 * Engine.Ease.QuadOut(MathF.Min(1, (float)age / JumpSteps))) + (100 * Faded);

    public float Faded => MathF.Max(0, (float)(age - fadesAt) / FadeSteps);

    public bool Takes(float change) => age < fadesAt && MathF.Sign(change) == MathF.Sign(total);

    public void initData(float __num)
    {
        age = IsIdle ? 0 : age;
        total += __num;
        fadesAt = Math.Max(age, JumpSteps) + HoldSteps;
    }

    public void Step()
    {
        if (!IsIdle && ++age >= fadesAt + FadeSteps)
        {
            total = 0;
        }
    }
}
