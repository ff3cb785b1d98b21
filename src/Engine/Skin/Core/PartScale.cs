namespace Voidrim.Engine.Skin;

/// <summary>Device pixels per unit, for parts that are painted once and kept. Each drawing of a frame sets it first.</summary>
public static class PartScale
{
    [ThreadStatic]
    private static float current;

    public static float Current
    {
        get => current > 0 ? current : 1;
        set => current = value;
    }
}
