using System.Text.RegularExpressions;
using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>
/// Finds numbers from a thousand on whose digits are not parted, as all others are. Names, codes, dates and times are left alone.
/// </summary>
internal static partial class BareNumbers
{
    public static IEnumerable<string> Below(Node root) => root.AllBelow<Label>()
        .Where(label => label is { IsShown: true, Plain: false } && Number().IsMatch(MarkedText.Read(label.Text).Text))
        .Select(label => $"digits run on: \"{label.Text}\" in {label.Node}");

    [GeneratedRegex(@"(?<![\w.,:/-])\d{4,}(?![\w:-])")]
    private static partial Regex Number();
}
