using System.Text.RegularExpressions;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Shows a label's text in the label's own colour, whatever colours its table gives it: names are read, not decorated.</summary>
public sealed partial class OneColour : Component
{
    protected override void OnCreate() => Node.GetOrAdd<Label>().Wording = text => Colours.Replace(text, "");

    [GeneratedRegex(@"\[(?:[0-9A-Fa-f]{6}|-)\]")]
    private static partial Regex Colours { get; }
}
