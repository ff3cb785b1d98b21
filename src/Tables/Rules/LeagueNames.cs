namespace Voidrim.Tables;

/// <summary>What a league's name, code name and emblem may be.</summary>
public static class LeagueNames
{
    /// <summary>The longest name, in bytes of UTF-8.</summary>
    public const int MostBytes = 21;

    public const int LeastCodeLength = 3, MostCodeLength = 4;

    /// <summary>They are numbered from 1.</summary>
    public const short Emblems = 40;

    public static bool HasCodeLength(string code) => code.Length is >= LeastCodeLength and <= MostCodeLength;

    public static bool IsCodeSign(char sign) => char.IsAsciiLetterOrDigit(sign) || "~!@#$%^&()+=|\\}]{[:;<,>?/\"".Contains(sign);

    /// <summary>Once all are taken, leagues have to share them.</summary>
    public static List<short> FreeEmblems(IEnumerable<short> taken)
    {
        var all = Enumerable.Range(1, Emblems).Select(emblem => (short)emblem).ToList();
        return all.Except(taken).ToList() is { Count: > 0 } free ? free : all;
    }
}
