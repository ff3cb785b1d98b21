namespace Voidrim.Tables;

/// <summary>What the power of a ship comes to, for the server and for the windows that add it up.</summary>
public static class FleetPower
{
    /// <summary>Power is the root of what a ship deals times what it bears, so with a quarter of its hull it has half of it.</summary>
    public static int Left(int power, float hull, float fullHull) =>
        fullHull > 0 ? (int)MathF.Round(power * MathF.Sqrt(Math.Clamp(hull / fullHull, 0, 1))) : power;
}
