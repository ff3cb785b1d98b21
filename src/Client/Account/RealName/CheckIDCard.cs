/*
 * Checks names and identity numbers and works out ages. CheckCard picks the check by length, and
 * both forms need ASCII digits, a known region and a real birth date; the long form also needs a
 * matching last character. AgeOn then turns the birth date into years.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Voidrim.Client;

/// <summary>The form of Chinese names and identity numbers, and the age that a number tells.</summary>
public static partial class CheckIDCard
{
    /// <summary>
    /// The x keeps neighbours apart: without it, 32 and 41 would also let 24 pass. A number's first
    /// two characters must be known to be digits before they are looked up here.
    /// </summary>
    private const string Regions =
        "11x22x35x44x53x12x23x36x45x54x13x31x37x46x61x14x32x41x50x62x15x33x42x51x63x21x34x43x52x64x65x71x81x82x91";
    private const string CheckLetters = "10x98765432";

    private static readonly int[] Weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    public static bool CheckName(string name) => ChineseName().IsMatch(name);

    public static bool CheckCard(string number, out DateTime birthDate)
    {
        var read = default(DateTime);
        var isRight = number.Length switch
        {
            18 => CheckIDCard18(number, out read),
            15 => CheckIDCard15(number, out read),
            _ => false,
        };
        // CheckIDCard18 has already set the date when the last character turns out wrong, so a
        // failed check clears it here.
        birthDate = isRight ? read : default;
        return isRight;
    }

    public static bool CheckIDCard18(string number, out DateTime birthDate)
    {
        birthDate = default;
        if (!number[..17].All(char.IsAsciiDigit) || !IsRegion(number) || !IsDate(number[6..14], out birthDate))
        {
            return false;
        }

        var sum = 0;
        for (var i = 0; i < Weights.Length; i++)
        {
            sum += (number[i] - '0') * Weights[i];
        }

        // The remainder is an index: 0 expects '1', 2 expects 'x' in either case.
        return char.ToLowerInvariant(number[17]) == CheckLetters[sum % 11];
    }

    /// <summary>The old form, without a check letter and with two digits for the year. Its last owners were born in 1999.</summary>
    public static bool CheckIDCard15(string number, out DateTime birthDate)
    {
        birthDate = default;
        return number.All(char.IsAsciiDigit) && IsRegion(number) && IsDate("19" + number[6..12], out birthDate);
    }

    /// <summary>Whole years, as birthdays count them.</summary>
    public static short AgeOn(DateTime day, DateTime birthDate)
    {
        var years = day.Year - birthDate.Year;
        // AddYears moves 29 February to the 28th in a common year, so someone born on 29 February
        // 2004 turns 18 on 28 February 2022.
        return (short)(birthDate.AddYears(years) > day.Date ? years - 1 : years);
    }

    private static bool IsRegion(string number) => Regions.Contains(number[..2], StringComparison.Ordinal);

    /// <summary>
    /// A date that has not come yet is refused too.
    /// </summary>
    private static bool IsDate(string digits, out DateTime date) =>
        DateTime.TryParseExact(digits, "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out date) && date <= DateTime.Today;

    /// <summary>
    /// An empty name fails, and \z, unlike $, also refuses a line break at the end.
    /// </summary>
    [GeneratedRegex("^[\u4e00-\u9fa5]+\\z")]
    private static partial Regex ChineseName();
}
