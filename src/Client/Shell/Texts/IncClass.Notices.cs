using System.Globalization;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Texts that the server has filled with names, and places that players share.</summary>
public static partial class IncClass
{
    private const string LocationStart = "<ls>";
    private const string LocationEnd = "<le>";

    /// <summary>The values for the placeholders of a notice.</summary>
    public static string[] getParameterList(List<proto_parameter_info> list) => [.. list.Select(entry =>
        entry.name_list.Count > 0 ? string.Join(',', entry.name_list.Select(NameOf)) : NameOf(entry))];

    /// <inheritdoc cref="getParameterList(List{proto_parameter_info})"/>
    public static string[] getParameterList(List<string> list) => [.. list.Select(entry =>
        string.IsNullOrEmpty(entry) ? "None"
        : getInterLanguageReturnKey(entry, false) is { Length: > 0 } text && text != entry ? text
        : MarkedText.Escape(entry))];

    /// <summary>The filled notice; null if its placeholders do not fit the values.</summary>
    public static string? addSystemTip(string? template, List<proto_parameter_info> list) => Fill(template, getParameterList(list));

    /// <inheritdoc cref="addSystemTip(string, List{proto_parameter_info})"/>
    public static string? addSystemTip(string? template, List<string> list) => Fill(template, getParameterList(list));

    /// <summary>Writes out the place that a text names, at the end of it.</summary>
    public static string replaceChatLocation(string text)
    {
        var (rest, place) = CutLocation(text);
        return rest + place;
    }

    /// <summary>The same for what a player has written: codes in it are shown and do nothing.</summary>
    public static string showChatText(string text)
    {
        var (rest, place) = CutLocation(text);
        return MarkedText.Escape(rest) + place;
    }

    /// <summary>The shared place as it stands in a text: "area,x,y".</summary>
    public static string getShareLocation(string text)
    {
        const string Start = LocationStart + "[";
        var start = text.IndexOf(Start, StringComparison.Ordinal);
        var end = start < 0 ? -1 : text.IndexOf("]" + LocationEnd, start, StringComparison.Ordinal);
        return end < 0 ? "" : text[(start + Start.Length)..end];
    }

    private static (string Text, string Place) CutLocation(string text)
    {
        var (words, place) = SharedPlace.Cut(text);
        return place is null ? (text, "") : (words, $"[FFD33C]{getPlaceName(place.Area.Id, place.X, place.Y)}[-]");
    }

    /// <summary>Escapes markup in names that players have chosen.</summary>
    private static string NameOf(proto_parameter_info entry) =>
        entry.is_no_key ? MarkedText.Escape(getUserOrGuildName(entry)) : getUserOrGuildName(entry);

    private static string? Fill(string? template, string[] values)
    {
        try
        {
            return template is null ? null : string.Format(CultureInfo.InvariantCulture, template, values);
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
