using System.Globalization;

namespace Voidrim.LocalServer;

/// <summary>
/// National identity numbers. Only the age counts here, so a number is never kept: in its place stands one that any check accepts, with
/// the same date of birth and nothing else of the person.
/// </summary>
internal static class IdentityNumber
{
    private const string CheckCharacters = "10X98765432";
    private static readonly int[] Weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];

    /// <summary>Refuses what is no identity number.</summary>
    public static string ToAgeProof(string number)
    {
        var digits = number.Length == 15 ? number : number.Length == 18 ? number[..17] : "";
        if (digits.Length == 0 || !digits.All(char.IsAsciiDigit) || (number.Length == 18 && char.ToUpperInvariant(number[17]) != CheckCharacter(digits)))
        {
            throw new Refusal(Refusals.WrongInput);
        }

        var (text, format) = number.Length == 15 ? (digits.Substring(6, 6), "yyMMdd") : (digits.Substring(6, 8), "yyyyMMdd");
        if (!DateOnly.TryParseExact(text, format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var birth))
        {
            throw new Refusal(Refusals.WrongInput);
        }

        var anonymous = "110000" + birth.ToString("yyyyMMdd", CultureInfo.InvariantCulture) + "000";
        return anonymous + CheckCharacter(anonymous);
    }

    public static int Age(string ageProof, int now)
    {
        var birth = DateOnly.ParseExact(ageProof.AsSpan(6, 8), "yyyyMMdd", CultureInfo.InvariantCulture);
        var today = DateOnly.FromDateTime(DateTime.UnixEpoch.AddSeconds(now));
        return today.Year - birth.Year - (today < birth.AddYears(today.Year - birth.Year) ? 1 : 0);
    }

    private static char CheckCharacter(string digits) => CheckCharacters[digits.Zip(Weights, (digit, weight) => (digit - '0') * weight).Sum() % 11];
}
