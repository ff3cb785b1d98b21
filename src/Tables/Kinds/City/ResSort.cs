namespace Voidrim.Tables;

/// <summary>What a collection asks the server for; these are no goods sorts.</summary>
public static class ResSort
{
    public const sbyte Money = 1;
    public const sbyte GameMoney = 2;
    public const sbyte Exp = 3;
    public const sbyte Metal = 4;
    public const sbyte Particle = 5;
    public const sbyte Card = 6;
    public const sbyte Science = 7;
}
