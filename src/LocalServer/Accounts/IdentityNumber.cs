using System.Globalization;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// National identity numbers. Only the age counts here, so a number is never kept: in its place stands one that any check accepts, with
/// the same date of birth and nothing else of the person.
/// </summary>
internal static class IdentityNumber
{
    private const string CheckCharacters = "10X98765432";
    private static readonly int[] Weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    /// <summary>Refuses an invalid identity number.</summary>
    public static string ToAgeProof(string number)
    {
        if (ReadBirth(number) is not { } birth)
        {
            throw new Refusal(Say.WrongInput);
        }

        var anonymous = "110000" + birth.ToString("yyyyMMdd", CultureInfo.InvariantCulture) + "000";
        return anonymous + CheckCharacter(anonymous);
    }

    public static int Age(string ageProof, int now)
    {
        var birth = DateOnly.ParseExact(ageProof.AsSpan(6, 8), "yyyyMMdd", CultureInfo.InvariantCulture);
        var today = WorldClock.DateOf(now);
        return today.Year - birth.Year - (today < birth.AddYears(today.Year - birth.Year) ? 1 : 0);
    }

    /// <summary>Old numbers have 15 digits, two of them for a year before 2000, and no check character.</summary>
    private static DateOnly? ReadBirth(string number)
    {
        var isOld = number.Length == 15;
        if ((!isOld && number.Length != 18) || !number.Take(17).All(char.IsAsciiDigit))
        {
            return null;
        }

        if (!isOld && char.ToUpperInvariant(number[17]) != CheckCharacter(number[..17]))
        {
            return null;
        }

        var date = isOld ? "19" + number.Substring(6, 6) : number.Substring(6, 8);
        return DateOnly.TryParseExact(date, "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var birth) ? birth : null;
    }

    private static char CheckCharacter(string digits) =>
        CheckCharacters[digits.Zip(Weights, (digit, weight) => (digit - '0') * weight).Sum() % CheckCharacters.Length];
}
