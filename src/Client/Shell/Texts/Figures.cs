using System.Globalization;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How numbers are written, in all windows alike.</summary>
public static class Figures
{
    /// <summary>From here on a number is too wide for a cell.</summary>
    private const int Great = 100_000;

    /// <summary>"8 400,5": the space does not break a line.</summary>
    private static readonly NumberFormatInfo Russian = new() { NumberGroupSeparator = "\u00A0", NumberDecimalSeparator = "," };

    /// <summary>What parts digits in the player's language. Every number that players read is written with it.</summary>
    public static IFormatProvider Signs => Common.languageKey == LanguageKey.ru ? Russian : CultureInfo.InvariantCulture;

    private static string NoTenths => NumberFormatInfo.GetInstance(Signs).NumberDecimalSeparator + "0";

    /// <summary>"1,400"</summary>
    public static string Whole(long number) => number.ToString("N0", Signs);

    /// <summary>"+2,000" or "-35"</summary>
    public static string Signed(long number) => number < 0 ? Whole(number) : $"+{Whole(number)}";

    /// <summary>Where room is short: "1,400", but "200K" and "123.5M".</summary>
    public static string Short(int number) => number < Great ? Whole(number) : IncClass.conversionResNum(number).Replace(NoTenths, "");

    /// <summary>How strong an enemy is; 0 for what is still to be found out.</summary>
    public static string EnemyPower(int power) => power > 0 ? Short(power) : IncClass.Inter(Say.StoreEstimates).Split('|')[0];

    /// <summary>"1,400/20,000"</summary>
    public static string OutOf(long number, long most) => $"{Whole(number)}/{Whole(most)}";
}
