using System.Globalization;
using System.Text.RegularExpressions;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The one look of times: what runs is a clock, "59:52" or "03:00:00"; what lasts is told in units, "2 h"; a date is "15 Jan 12:01".
/// On a label it shows so whatever full date or length of time is in its text; a <see cref="Countdown"/> is a clock by itself.
/// </summary>
public sealed partial class TimeInWords : Component
{
    /// <summary>"15 Jan"</summary>
    public static string DayOf(DateTime date) =>
        string.Format(CultureInfo.InvariantCulture, IncClass.Inter(Say.DaysOfMonths).Split('|')[date.Month - 1], date.Day);

    /// <summary>Leaves out the hours where there are none, and writes them where the minutes count beyond sixty.</summary>
    internal static string Clock(string text) => LongMinutes.Replace(NoHours.Replace(text, ""), found =>
        int.Parse(found.Groups[1].Value, CultureInfo.InvariantCulture) is >= 60 and var minutes
            ? $"{minutes / 60:00}:{minutes % 60:00}:{found.Groups[2].Value}"
            : found.Value);

    protected override void OnCreate() =>
        Node.GetOrAdd<Label>().Wording = text => Length.Replace(Date.Replace(WithoutNone(text), WriteDate), WriteLength);

    /// <summary>Days before the clock keep its hours.</summary>
    [GeneratedRegex(@"(?<![\d:]|\d\p{L}+\.? )00:(?=\d\d:\d\d(?!:))")]
    private static partial Regex NoHours { get; }

    [GeneratedRegex(@"(?<![\d:])(\d{2,3}):(\d\d)(?![\d:])")]
    private static partial Regex LongMinutes { get; }

    [GeneratedRegex(@"(\d{4}-\d{1,2}-\d{1,2}) (\d\d:\d\d):\d\d")]
    private static partial Regex Date { get; }

    [GeneratedRegex(@"(?<![\d:])(\d{2,}):(\d\d):(\d\d)(?!:)")]
    private static partial Regex Length { get; }

    /// <summary>"1 h 0 min" is an hour.</summary>
    private static string WithoutNone(string text) =>
        Regex.Replace(
            text, $@"(?<!\d){IncClass.Inter(Say.HoursAndMinutes, @"(\d+)", 0)}", found => IncClass.Inter(Say.Hours, found.Groups[1].Value));

    private static string WriteDate(Match found)
    {
        var date = DateTime.ParseExact(found.Groups[1].Value, "yyyy-M-d", CultureInfo.InvariantCulture);
        return found.Groups[2].Value is "00:00" ? DayOf(date) : $"{DayOf(date)} {found.Groups[2].Value}";
    }

    private static string WriteLength(Match found)
    {
        int Part(int group) => int.Parse(found.Groups[group].Value, CultureInfo.InvariantCulture);
        var (hours, minutes, seconds) = (Part(1), Part(2), Part(3));
        return (hours, minutes, seconds) switch
        {
            ( > 0, 0, _) => IncClass.Inter(Say.Hours, hours),
            ( > 0, _, _) => IncClass.minuteToTime((hours * 60) + minutes),
            (_, > 0, 0) => IncClass.Inter(Say.Minutes, minutes),
            _ => $"{minutes:00}:{seconds:00}",
        };
    }
}
