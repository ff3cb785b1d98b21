using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// One round between two fortresses: they are built, stand ready, and then send their armies against each other until one falls or the
/// time is up. Nothing ticks: whoever looks plays it up to the present.
/// </summary>
internal sealed class FortressWar
{
    public const int BuildSeconds = 10 * Calendar.Minute, ReadySeconds = 10 * Calendar.Minute, WarSeconds = 90 * Calendar.Minute;
    public const int RoundSeconds = 2 * Calendar.Hour, ArmySeconds = 5 * Calendar.Minute;
    public const int ExpPerLevel = 1200, TopLevel = 5;

    private const int FullHull = 10_000, LeastBlow = 300, BlowPerLevel = 60, MostLuck = 120;

    public int Begins { get; set; }

    public List<Stronghold> Sides { get; set; } = [];

    /// <summary>The side that has fallen; null while the war is undecided.</summary>
    public int? Loser { get; set; }

    /// <summary>When it fell.</summary>
    public int DecidedAt { get; set; }

    private int WarBegins => Begins + BuildSeconds + ReadySeconds;

    public static FortressWar Begin(int time)
    {
        var war = new FortressWar { Begins = time };
        war.Sides = [.. Enumerable.Range(0, 2)
            .Select(_ => new Stronghold { Hull = FullHull, MaxHull = FullHull, NextArmy = war.WarBegins + ArmySeconds })];
        return war;
    }

    public int WarEnds() => WarBegins + WarSeconds;

    /// <summary>An army learns a point in each second of the war.</summary>
    public int ExpOf(int side, int now) => Sides[side].Drill + Math.Clamp(now - WarBegins, 0, WarSeconds);

    public int LevelOf(int side, int now) => Math.Min(TopLevel, 1 + (ExpOf(side, now) / ExpPerLevel));

    /// <summary>What a side is doing, and from when until when.</summary>
    public (sbyte State, int From, int Until) PhaseOf(int side, int now) =>
        Loser is { } loser
            ? (loser == side ? FortressState.Destroyed : FortressState.Ready, Math.Max(DecidedAt, Begins), Begins + RoundSeconds)
        : now < Begins + BuildSeconds ? (FortressState.Building, Begins, Begins + BuildSeconds)
        : now < WarBegins ? (FortressState.Ready, Begins + BuildSeconds, WarBegins)
        : (FortressState.AtWar, WarBegins, WarEnds());

    public void PlayUntil(int now)
    {
        while (Loser is null && Sides.Min(side => side.NextArmy) is var time && time <= Math.Min(now, WarEnds()))
        {
            var side = Sides.FindIndex(one => one.NextArmy == time);
            Sides[side].NextArmy += ArmySeconds;
            Hit(1 - side, LeastBlow + (BlowPerLevel * LevelOf(side, time)) + new Random(time ^ (side * Begins)).Next(MostLuck), time);
        }

        if (Loser is null && now >= WarEnds())
        {
            Decide(Sides[0].Hull < Sides[1].Hull ? 0 : 1, WarEnds());
        }
    }

    public void Hit(int side, int damage, int time)
    {
        Sides[side].Hull -= damage;
        if (Sides[side].Hull <= 0)
        {
            Decide(side, time);
        }
    }

    private void Decide(int loser, int time)
    {
        Loser = loser;
        DecidedAt = time;
        Sides[loser].Hull = 0;
    }
}

/// <summary>One side of a <see cref="FortressWar"/>.</summary>
internal sealed class Stronghold
{
    public int Hull { get; set; }

    public int MaxHull { get; set; }

    /// <summary>The experience that players have brought its army.</summary>
    public int Drill { get; set; }

    public int NextArmy { get; set; }

    /// <summary>The time until which its guard, which a player has beaten, cannot be fought again.</summary>
    public int RestEnds { get; set; }

    /// <summary>The players who are paid if it wins.</summary>
    public HashSet<long> Helpers { get; set; } = [];
}
