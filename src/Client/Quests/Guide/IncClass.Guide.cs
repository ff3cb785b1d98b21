namespace Voidrim.Client;

/// <summary>The way into the tutorial.</summary>
public static partial class IncClass
{
    /// <summary>Begins the tutorial, or lets it go on.</summary>
    public static void openNewGuideWin()
    {
        if (NewGuideWin.Instance is { } guide)
        {
            guide.sendGetNextSetp();
        }
        else
        {
            Main.Open<NewGuideWin>();
        }
    }
}
