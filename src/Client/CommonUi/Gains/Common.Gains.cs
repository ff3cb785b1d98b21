namespace Voidrim.Client;

/// <summary>Announcements that wait for their turn.</summary>
public static partial class Common
{
    public static List<Goods> newHeroList = [];
    public static List<Action> newsList = [];
    public static List<string> newRigList = [];
}
