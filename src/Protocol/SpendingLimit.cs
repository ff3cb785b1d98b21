namespace Voidrim.Protocol;

/// <summary>What the law lets a minor pay, in yuan.</summary>
public static class SpendingLimit
{
    public static bool Allows(int age, float price, float paidThisMonth) => age switch
    {
        < 8 => false,
        < 16 => price <= 50 && paidThisMonth + price <= 200,
        < 18 => price <= 100 && paidThisMonth + price <= 400,
        _ => true,
    };
}
