using System.Globalization;

namespace Voidrim.Tables;

public sealed partial class language_config
{
    /// <summary>The text of a number; without one its digits, and a line in the log.</summary>
    public static string Text(int number)
    {
        if (Find(number) is { } row)
        {
            return row.Info;
        }

        var digits = number.ToString(CultureInfo.InvariantCulture);
        TableSource.Current.Log(digits);
        return digits;
    }

    /// <summary>The text of a number with its places filled.</summary>
    public static string Text(int number, params object[] values) => string.Format(CultureInfo.InvariantCulture, Text(number), values);
}
