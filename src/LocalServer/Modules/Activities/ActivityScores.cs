using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Counts what a player does in a week, ranks him by it, and mails what he has won when the week is over.</summary>
public sealed class ActivityScores : Module
{
    /// <summary>
    /// Most of a commander's life is not played out. The strongest reaches so much in a week, the next half of it, the third a third.
    /// </summary>
    private static readonly Dictionary<int, int> BestOfCommanders = new()
    {
        [ActivityKind.SpendRank] = 8_000, [ActivityKind.KillRank] = 2_500, [ActivityKind.GatherRank] = 3_000_000,
    };

    public override void Enter(Player player) => WeekOf(player);

    public override void OnDeed(Player player, Deed deed)
    {
        int? kind = deed.Sort switch
        {
            TaskSort.BuildShip => ActivityKind.Build,
            TaskSort.DrawCards => ActivityKind.Draw,
            _ => null,
        };
        if (kind is not null)
        {
            Add(player, kind.Value, deed.Times);
        }
    }

    public override void OnTopUp(Player player, pay_game_config product) => Add(player, ActivityKind.TopUp, product.GetMoney);

    public override void OnCrystalsSpent(Player player, int crystals) => Add(player, ActivityKind.Spend, crystals);

    internal void Add(Player player, int kind, int amount)
    {
        if (!player.IsCommander)
        {
            var counts = WeekOf(player).Counts;
            counts[kind] = (int)Math.Min(int.MaxValue, (long)counts.GetValueOrDefault(kind) + amount);
            World.Module<WeeklyActivities>().Tell(player);
        }
    }

    internal int Of(Player player, int kind) => Of(player, WeekOf(player), kind);

    internal int Of(Player player, ActivityWeek week, int kind) => kind switch
    {
        ActivityKind.PowerRank => player.Info.fire_power,
        ActivityKind.KillRank => KillsOf(player) - week.KillsBefore,
        ActivityKind.LogIn => week.Days.Count,
        _ => week.Counts.GetValueOrDefault(kind),
    };

    /// <returns>0 without a score.</returns>
    internal int RankOf(Player player, ActivityPlan plan) =>
        RankOf(player, WeekOf(player), plan, 1 - ((World.Calendar.WeekEnds - Clock.Now) / (double)Calendar.Week));

    /// <summary>The first look in a new week ends the old one.</summary>
    internal ActivityWeek WeekOf(Player player)
    {
        var week = player.Get<ActivityWeek>();
        if (week.Number != World.Calendar.ThisWeek)
        {
            if (week.Number > 0)
            {
                MailPrizes(player, week);
            }

            week.Number = World.Calendar.ThisWeek;
            week.Counts = [];
            week.Taken = [];
            week.Days = [];
            week.KillsBefore = KillsOf(player);
        }

        if (player.IsOnline)
        {
            week.Days.Add(Clock.Today);
        }

        return week;
    }

    private int KillsOf(Player player) => World.Get<KillBook>().Kills.GetValueOrDefault(player.Id);

    private int RankOf(Player player, ActivityWeek week, ActivityPlan plan, double shareOfWeek)
    {
        var score = Of(player, week, plan.Counts);
        var commanders = BestOfCommanders.TryGetValue(plan.Kind, out var best)
            ? Enumerable.Range(1, World.Commanders.Count).Count(place => best * shareOfWeek / place > score)
            : World.Commanders.Count(commander => commander.Info.fire_power > score);
        var players = World.Players.Count(other => other.Get<ActivityWeek>() is var his && his.Number == week.Number
            && Of(other, his, plan.Counts) > score);
        return score > 0 ? 1 + commanders + players : 0;
    }

    private void MailPrizes(Player player, ActivityWeek week)
    {
        foreach (var plan in ActivityPlan.All.Where(plan => ActivityKind.IsRanking(plan.Kind)))
        {
            if (RankOf(player, week, plan, shareOfWeek: 1) is var rank and > 0
                && Array.Find(plan.Entries, entry => rank <= entry.Need) is { } prize)
            {
                World.Module<Mails>().Reward(player, prize.Goods, Words.KeyOf(plan.Name));
            }
        }

        World.Module<Mails>().Reward(player, World.Module<WeeklyActivities>().LeftIn(player, week), Words.KeyOf("Activities"));
    }
}

[Saved("activity-week")]
public sealed class ActivityWeek
{
    public int Number { get; set; }

    /// <summary>By kind of activity.</summary>
    public Dictionary<int, int> Counts { get; set; } = [];

    /// <summary>How often each entry was had, by "kind/place".</summary>
    public Dictionary<string, int> Taken { get; set; } = [];

    /// <summary>The days on which the player was in the game.</summary>
    public HashSet<int> Days { get; set; } = [];

    public int KillsBefore { get; set; }
}
