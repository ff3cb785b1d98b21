using System.Globalization;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Times. The server counts seconds since 1970; dates are shown for UTC+8 wherever the player is.</summary>
public static partial class IncClass
{
    private const int Minute = 60;
    private const int Hour = 60 * Minute;
    private const int Day = 24 * Hour;
    private static readonly DateTime Beginning = new(1970, 1, 1, 8, 0, 0);

    /// <summary>"25:01:01"</summary>
    public static string secondToTime(int __second) => $"{__second / Hour:00}:{__second / Minute % 60:00}:{__second % 60:00}";

    /// <summary>The same up to a hundred hours, then "99+:01:01".</summary>
    public static string secondToTime99(int __second) =>
        __second < 100 * Hour ? secondToTime(__second) : $"99+:{__second / Minute % 60:00}:{__second % 60:00}";

    /// <summary>"62:05"</summary>
    public static string secondToTime2(int __second) => $"{__second / Minute:00}:{__second % 60:00}";

    /// <summary>"62m5s", and "59s" under a minute.</summary>
    public static string secondToTime3(int __second) =>
        (__second >= Minute ? $"{__second / Minute}m" : "") + $"{Math.Max(0, __second % 60)}s";

    /// <summary>Hours and minutes; under an hour the minutes alone, and at least one.</summary>
    public static string secondToTimeHourMinute(int __second) =>
        __second < Hour ? Inter(Say.ShortMinutes, Math.Max(1, __second / Minute)) : minuteToTime(__second / Minute);

    /// <summary>"1d 01:02:05", without the days when there are none.</summary>
    public static string secondToDayTime(long __second)
    {
        var seconds = (int)__second;
        var days = seconds / Day;
        return (days > 0 ? $"{days}{Inter(Say.DaysUnit)} " : "") + secondToTime(seconds % Day);
    }

    /// <summary>The largest unit alone: "25h", "2m", "59s".</summary>
    public static string secondToOneTime(int __second) => __second switch
    {
        >= Hour => $"{__second / Hour}h",
        >= Minute => $"{__second / Minute}m",
        > 0 => $"{__second}s",
        _ => "",
    };

    /// <summary>How long ago something was, or how long it lasts, in the largest unit.</summary>
    public static string secondToTimeInof(int __second) => __second switch
    {
        >= Day => Inter(Say.Days, __second / Day),
        >= Hour => Inter(Say.Hours, __second / Hour),
        >= Minute => Inter(Say.Minutes, __second / Minute),
        _ => Inter(Say.Minutes, 1),
    };

    /// <summary>Hours and minutes.</summary>
    public static string minuteToTime(int __min) => Inter(Say.HoursAndMinutes, __min / 60, __min % 60);

    public static DateTime LiunxTimeToDateTime(long timeStamp) => Beginning.AddSeconds(timeStamp);

    public static int DateTimeToLinuxTime(DateTime time) => (int)(time - Beginning).TotalSeconds;

    /// <summary>
    /// When the server's day ends, which need not be the midnight of shown times. The server tells one end of a day; all others are whole
    /// days away.
    /// </summary>
    public static int EndOfDay =>
        Common.userVo.system_time + Day - ((((Common.userVo.system_time - Common.userVo.ref_day_time) % Day) + Day) % Day);

    public static string convertLongToDateTimeStr(long timeStamp) =>
        LiunxTimeToDateTime(timeStamp).ToString("yyyy-M-d HH:mm:ss", CultureInfo.InvariantCulture);
}
