namespace Voidrim.Client;

/// <summary>The captain that the next window is about.</summary>
public static partial class Common
{
    public static long chooseHeroId;

    /// <summary>A famous one, by the row of the table.</summary>
    public static int userGeneralId;
}
