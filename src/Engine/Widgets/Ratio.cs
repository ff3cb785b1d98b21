namespace Voidrim.Engine;

public static class Ratio
{
    /// <summary>How full a bar is: from 0 to 1, and 0 if the whole is nothing.</summary>
    public static float Of(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;
}
