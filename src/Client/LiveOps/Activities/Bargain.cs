namespace Voidrim.Client;

/// <summary>A lowered price beside the former one.</summary>
public static class Bargain
{
    /// <summary>Builds for Japan show no former price.</summary>
    public static string Write(int oldPrice, int price, bool isShort = false)
    {
        var now = isShort ? $"{ColorType.Red}{Figures.Whole(price)}[-]" : Figures.Whole(price);
        return AppKey.IsJapanese || oldPrice <= price ? now : $"[B3B3B3][s]{Figures.Whole(oldPrice)}[/s][-]  {now}";
    }
}
