using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The arena's tables of places. A season lasts a week and pays by place; then everybody chooses a bracket anew.</summary>
public sealed class ArenaSeasons : Module
{
    private const int MostCommanders = 40, TopPace = 620;

    /// <summary>The share of their pace that commanders have from the first hour, so that a table never begins level.</summary>
    private const double HeadStart = 0.2;

    /// <summary>The least level of a commander in each bracket. Below the first, commanders have fewer than five ships.</summary>
    private static readonly int[] LevelOfBracket = [8, 12, 16, 20];

    private ArenaSeason Season => World.Get<ArenaSeason>();

    internal int Ends => Season.Ends;

    public override void Start()
    {
        if (Season.Ends == 0)
        {
            Begin();
        }

        World.PlanIfMissing(Season.Ends, new ArenaSeasonEnds(Season.Ends));
    }

    /// <summary>Score and team count on in this world's tables.</summary>
    public override void OnArrive(Player player, Player before) =>
        Season.Entries.AddRange(before.World.Get<ArenaSeason>().Entries.Where(entry => entry.UserId == player.Id));

    public override void OnDepart(Player player) => Season.Entries.RemoveAll(entry => entry.UserId == player.Id);

    internal static IEnumerable<proto_arena_service_rank_goods_info> PrizesOf(sbyte mode, int bracket) =>
        arena_prize_config.GetList().Where(row => row.Bracket == bracket).Select(row => new proto_arena_service_rank_goods_info
        {
            type = mode, interval = (sbyte)bracket, min_rank = row.From, max_rank = row.To, goods_list = Drop.Sum(row.Goods),
        });

    /// <summary>A reward of the first bracket, as another pays it.</summary>
    internal static int Scaled(int reward, int bracket) => reward * (bracket + 1) / 2;

    internal ArenaEntry? Find(long user, sbyte mode) => Season.Entries.Find(entry => entry.UserId == user && entry.Mode == mode);

    internal ArenaEntry Join(Player player, sbyte mode, int bracket)
    {
        Season.Entries.Add(new() { UserId = player.Id, Mode = mode, Bracket = bracket });
        return Season.Entries[^1];
    }

    internal void Leave(ArenaEntry entry) => Season.Entries.Remove(entry);

    internal int ScoreOf(ArenaEntry entry)
    {
        var passed = Math.Clamp(1 - ((Season.Ends - Clock.Now) / (double)Calendar.Week), 0, 1);
        return Math.Max(0, ArenaEntry.FirstScore + entry.Won + (int)(entry.Pace * (HeadStart + ((1 - HeadStart) * passed))));
    }

    /// <summary>The best first; of equals, who has joined first.</summary>
    internal List<ArenaEntry> TableOf(sbyte mode, int bracket) =>
        [.. Season.Entries.Where(entry => entry.Mode == mode && entry.Bracket == bracket).OrderByDescending(ScoreOf)];

    /// <summary>From 1; 0 for a player who has not joined.</summary>
    internal int PlaceOf(ArenaEntry? entry) => entry is null ? 0 : TableOf(entry.Mode, entry.Bracket).IndexOf(entry) + 1;

    internal void OnTime(ArenaSeasonEnds timer)
    {
        if (timer.Time != Season.Ends)
        {
            return;
        }

        foreach (var entry in Season.Entries.Where(entry => entry.Fights > 0))
        {
            if (World.Find(entry.UserId) is { IsCommander: false } player)
            {
                Pay(player, entry);
            }
        }

        Begin();
        World.Plan(Season.Ends, new ArenaSeasonEnds(Season.Ends));
    }

    private void Pay(Player player, ArenaEntry entry)
    {
        var place = PlaceOf(entry);
        var prize = PrizesOf(entry.Mode, entry.Bracket).Last(prize => prize.min_rank <= place);
        var letter = entry.Mode == ArenaMode.Honor ? MailKind.HonourArenaSeason : MailKind.ArenaSeason;
        World.Module<Mails>().Send(player, letter, prize.goods_list, $"{place}");
        if (place == 1)
        {
            var division = new proto_parameter_info
            {
                is_no_key = true, name = arena_service_config.Of(entry.Mode, entry.Bracket).RankName,
            };
            World.Module<Chat>().Announce(NoticeId.ArenaSeasonWon, [BattleReport.NameOf(player.ShortName()), division]);
        }
    }

    private void Begin()
    {
        Season.Ends = World.Calendar.WeekEnds;
        Season.Entries = [];
        var random = new Random(World.Seed ^ Season.Ends);
        var byBracket = World.Get<Population>().Careers.ToLookup(
            one => LevelOfBracket.Count(level => level <= one.Value.Level), one => one.Key);
        var brackets = ArenaMode.All.SelectMany(mode => Enumerable.Range(1, ArenaMode.Brackets).Select(bracket => (mode, bracket)));
        foreach (var (mode, bracket) in brackets)
        {
            // Most of them fight now and then, a few all week.
            Season.Entries.AddRange(byBracket[bracket].OrderBy(_ => random.Next()).Take(MostCommanders).Select(id => new ArenaEntry
            {
                UserId = id, Mode = mode, Bracket = bracket, Pace = (int)(TopPace * Math.Pow(random.NextDouble(), 2)),
            }));
        }
    }
}
