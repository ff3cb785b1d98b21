/*
 * Shortens a number by picking two units for the player's language, then dividing by the largest
 * one it reaches.
 */
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Abbreviating large numbers.</summary>
public static partial class IncClass
{
    private const int TenThousand = 10_000;
    private const int HundredMillion = 100_000_000;

    /// <summary>"1.3K", or by the units of the player's language.</summary>
    public static string conversionResNum(int __num)
    {
        var (small, smallUnit, great, greatUnit) = Common.languageKey is LanguageKey.cn or LanguageKey.jp or LanguageKey.kr
            ? (TenThousand, Inter(Say.TenThousands), HundredMillion, Inter(Say.HundredMillions))
            : (1000, "K", 1_000_000, "M");
        // The greater unit is tested first; numbers below both, negatives included, keep their
        // plain digits.
        return __num >= great ? Tenths(__num, great) + greatUnit
            : __num >= small ? Tenths(__num, small) + smallUnit
            : __num.ToString();
    }

    /// <summary>
    /// The cast keeps the fraction: 1250 by 1000 gives 1.25, rounded away from zero to "1.3".
    /// </summary>
    private static string Tenths(int number, int unit) =>
        MathF.Round((float)number / unit, 1, MidpointRounding.AwayFromZero).ToString("0.0", Figures.Signs);
}
