namespace Voidrim.Client;

/// <summary>Cards that wait for their turn.</summary>
public static partial class Common
{
    public static List<Goods> newHeroList = [];
    public static List<string> newRigList = [];
}
