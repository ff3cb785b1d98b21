namespace Voidrim.LocalServer;

/// <summary>Weeks, seasons and opening hours, made of the days of the <see cref="WorldClock"/>.</summary>
public sealed class Calendar(World world)
{
    /// <summary>In seconds.</summary>
    public const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day;

    /// <summary>Weeks begin on Monday; 1970 began on a Thursday.</summary>
    private const int FirstWeekday = 3;

    public int ThisWeek => WeekOf(world.Clock.Today);

    public int WeekEnds => WorldClock.BeginningOf(((ThisWeek + 1) * 7) - FirstWeekday);

    /// <summary>Seasons are the weeks of this world, counted from 1.</summary>
    public int Season => ThisWeek - WeekOf(world.Get<Founding>().Day) + 1;

    /// <summary>The opening that is under way, or else the next one. In a playground each lasts until the next begins.</summary>
    public Opening Next(OpeningHours hours)
    {
        var now = world.Clock.Now;
        var lasts = world.Server.Settings.IsPlayground ? hours.Every : hours.Lasts;
        var number = (now - hours.Offset - lasts + hours.Every) / hours.Every;
        var begins = (number * hours.Every) + hours.Offset;
        return new(number, begins, begins + lasts, begins <= now);
    }

    private static int WeekOf(int day) => (day + FirstWeekday) / 7;
}

/// <summary>When something is open, in seconds.</summary>
public sealed record OpeningHours
{
    /// <summary>The longest time from one opening to the next: nobody is to wait for a certain hour of the day.</summary>
    private const int LongestRound = 2 * Calendar.Hour;

    /// <param name="offset">From midnight to the first opening, so that not everything opens at once.</param>
    public OpeningHours(int every, int lasts, int offset = 0)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(every, LongestRound);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(lasts, every);
        Every = every;
        Lasts = lasts;
        Offset = offset;
    }

    public int Every { get; }

    public int Lasts { get; }

    public int Offset { get; }
}

/// <param name="Number">Counts up: keep it with whatever holds for one opening only.</param>
public readonly record struct Opening(int Number, int Begins, int Ends, bool IsOpen);

[Saved("founding")]
internal sealed class Founding
{
    public int Day { get; set; }
}
