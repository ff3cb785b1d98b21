using System.Globalization;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A place that a chat line names as "&lt;ls&gt;[area,x,y]&lt;le&gt;", in the cells that the map shows.</summary>
public sealed record SharedPlace(map_area_config Area, short X, short Y)
{
    private const string Start = "<ls>", End = "<le>";

    /// <summary>Takes the place out of a text. Markers around anything else are dropped, and give no place.</summary>
    public static (string Words, SharedPlace? Place) Cut(string text)
    {
        var inside = IncClass.getShareLocation(text);
        var place = inside.Split(',').Select(Number).ToArray() is [{ } area, { } x, { } y] && map_area_config.Find(area) is { } row
            ? new SharedPlace(row, x, y)
            : null;
        var words = place is null ? text : text.Replace($"{Start}[{inside}]{End}", "");
        return (words.Replace(Start, "").Replace(End, ""), place);
    }

    public void Visit() => IncClass.leaveForPlace(Area.Id, X * map_area_config.CellSize, Y * map_area_config.CellSize);

    private static short? Number(string text) =>
        short.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;
}
