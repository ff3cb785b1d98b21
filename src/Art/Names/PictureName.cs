namespace Voidrim.Art.Names;

/// <summary>
/// A name taken apart. "ManorWinAdminState1_0" is the word "ManorWinAdminState" with the numbers 1 and 0;
/// "Laser_3_body" is "Laser" with the number 3 and the tail "body".
/// </summary>
internal sealed class PictureName
{
    private const int LongestName = 80;
    private const int LargestNumber = 99_999_999;

    private readonly List<int> numbers = [];

    private PictureName(string name, int digits, string view)
    {
        View = view;
        Word = name[..digits].TrimEnd('_');
        var split = Word.IndexOf('_');
        (Head, Kind) = split > 0 ? (Word[..split], Word[(split + 1)..]) : (Word, "");
        for (var i = digits; i < name.Length;)
        {
            if (char.IsAsciiDigit(name[i]))
            {
                var number = 0;
                for (; i < name.Length && char.IsAsciiDigit(name[i]); i++)
                {
                    number = Math.Min(LargestNumber, (number * 10) + name[i] - '0');
                }

                numbers.Add(number);
            }
            else
            {
                Tail += name[i++];
            }
        }

        Tail = Tail.Trim('_');
    }

    /// <summary>All before the first digit.</summary>
    public string Word { get; }

    /// <summary>The word up to its first underscore.</summary>
    public string Head { get; }

    /// <summary>The word behind its first underscore, or nothing.</summary>
    public string Kind { get; }

    /// <summary>What stands behind an @: how to look at the thing.</summary>
    public string View { get; }

    /// <summary>Whose colours the view asks for: "…@0-Hostile".</summary>
    public Side Side => Enum.TryParse(View.Split('-') is [_, var side] ? side : "", true, out Side named) ? named : Side.Own;

    /// <summary>What stands between and behind the numbers.</summary>
    public string Tail { get; } = "";

    public int Count => numbers.Count;

    /// <summary>The number at a place, 0 when the name has fewer.</summary>
    public int this[int place] => Number(place, 0);

    public int Number(int place, int otherwise) => place < numbers.Count ? numbers[place] : otherwise;

    /// <summary>Null for what cannot be the name of a picture.</summary>
    public static PictureName? Read(string name)
    {
        if (name.Length is 0 or > LongestName || !name.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or '@'))
        {
            return null;
        }

        var at = name.IndexOf('@');
        var view = at < 0 ? "" : name[(at + 1)..];
        name = at < 0 ? name : name[..at];
        var digits = name.AsSpan().IndexOfAnyInRange('0', '9');
        return new(name, digits < 0 ? name.Length : digits, view);
    }
}
