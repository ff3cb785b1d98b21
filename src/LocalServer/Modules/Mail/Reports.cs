using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Battle reports. Each is kept once, for as long as it is in the list of a player or a league, or pinned.</summary>
public sealed class Reports : Module
{
    public const int MostKept = 50;

    private const int MostOfAKind = 20;

    private Archive Archive => World.Get<Archive>();

    /// <summary>Earlier versions kept them for ever.</summary>
    public override void Start() => DropListsWithoutReaders();

    public override void OnLeave(Player player, League league) => DropListsWithoutReaders();

    /// <summary>Puts a report into lists, where the oldest make room. Other commanders keep no list.</summary>
    /// <param name="isPinned">A record that is kept whoever has it in a list: see <see cref="Pin"/>.</param>
    internal void File(proto_report_info report, IEnumerable<Player> players, IEnumerable<long>? leagues = null, bool isPinned = false)
    {
        var readers = players.Where(player => !player.IsCommander).Distinct().ToList();
        long[] lists = [.. readers.Select(player => player.Id), .. (leagues ?? []).Distinct().Where(HasReaders).Select(ListOfLeague)];
        var reports = Archive.Reports;
        reports[report.battle_id] = new() { Report = report, Number = ++Archive.Filed, Lists = [.. lists], IsPinned = isPinned };
        foreach (var list in lists)
        {
            // Of a league's reports no kind pushes out all others.
            var kind = In(list).Where(filed => list < 0 && filed.Report.battle_type == report.battle_type).Skip(MostOfAKind);
            foreach (var old in In(list).Skip(MostKept).Union(kind).ToList())
            {
                old.Lists.Remove(list);
                DropIfUnused(old);
            }
        }

        DropIfUnused(reports[report.battle_id]);
        readers.ForEach(World.Module<Mails>().ShowWaiting);
    }

    /// <summary>The report on a battle; null once nobody keeps it. Its replay may go then too.</summary>
    internal proto_report_info? Find(long battle) => Archive.Reports.GetValueOrDefault(battle)?.Report;

    /// <summary>Keeps a report as a record of the story or a raid, or lets it go again.</summary>
    internal void Pin(long battle, bool isPinned = true)
    {
        if (Archive.Reports.TryGetValue(battle, out var filed))
        {
            filed.IsPinned = isPinned;
            DropIfUnused(filed);
        }
    }

    public recv_get_battle_report_list Handle(Player player, send_get_battle_report_list request) =>
        new() { report_list = AsReadBy(player, player.Id) };

    public recv_guild_report_list Handle(Player player, send_guild_report_list request) =>
        new() { report_list = World.Module<Leagues>().Of(player) is { } league ? AsReadBy(player, ListOfLeague(league.Id)) : [] };

    public void Handle(Player player, send_open_user_battle request) => MarkRead(player, request.id);

    /// <summary>The chat's line for a report from the player's own lists.</summary>
    internal proto_chat_info ToShare(Player player, long battle)
    {
        long[] own = [player.Id, ListOfLeague(player.Info.short_guild_info.guild_id)];
        var report = Archive.Reports.GetValueOrDefault(battle) is { } filed && filed.Lists.Intersect(own).Any()
            ? filed.Report
            : throw new Refusal(Say.TargetGone);
        var leaders = report.user_list.DistinctBy(user => user.user_camps)
            .Select(user => new proto_chat_battle_info { short_user_name = user.short_user_name, short_guild_info = user.short_guild_info })
            .ToList();
        return new()
        {
            chat_type = ChatType.SharedBattle, battle_id = battle, battle_is_index = report.is_index,
            atk_battle_info = leaders.ElementAtOrDefault(0) ?? new(), def_battle_info = leaders.ElementAtOrDefault(1) ?? new(),
        };
    }

    internal void MarkRead(Player player, long battle)
    {
        Archive.Reports.GetValueOrDefault(battle)?.ReadBy.Add(player.Id);
        World.Module<Mails>().ShowWaiting(player);
    }

    internal int UnreadOf(Player player) => In(player.Id).Count(filed => !filed.ReadBy.Contains(player.Id));

    /// <summary>A player's list has the player's id.</summary>
    private static long ListOfLeague(long league) => -league;

    private bool HasReaders(long league) =>
        World.Module<Leagues>().Find(league) is { } found && World.Module<Leagues>().MembersOf(found).Any(member => !member.IsCommander);

    /// <summary>"Fleet battle with …" names the other side, also for whoever was attacked.</summary>
    private static void NameEnemy(proto_report_info report, Player reader)
    {
        if ((ServerBattleType)report.battle_type is ServerBattleType.Server_MapArmy
            && report.user_list.Find(user => user.user_id == reader.Id) is { } own
            && report.user_list.Find(user => user.user_camps != own.user_camps) is { } enemy)
        {
            report.parameter_list = [BattleReport.NameOf(enemy.short_user_name)];
        }
    }

    /// <summary>The newest first.</summary>
    private IEnumerable<FiledReport> In(long list) =>
        Archive.Reports.Values.Where(filed => filed.Lists.Contains(list)).OrderByDescending(filed => filed.Number);

    /// <summary>The mark and the enemy's name are set anew for each reader, just before the reply is written.</summary>
    private List<proto_report_info> AsReadBy(Player player, long list)
    {
        var filed = In(list).ToList();
        filed.ForEach(one => one.Report.is_read = one.ReadBy.Contains(player.Id));
        filed.ForEach(one => NameEnemy(one.Report, player));
        return filed.ConvertAll(one => one.Report);
    }

    /// <summary>Reports of leagues in which only the computer's commanders are left.</summary>
    private void DropListsWithoutReaders()
    {
        var lists = Archive.Reports.Values.SelectMany(filed => filed.Lists).Where(list => list < 0).Distinct()
            .Where(list => !HasReaders(-list)).ToList();
        foreach (var filed in Archive.Reports.Values.Where(filed => filed.Lists.RemoveAll(lists.Contains) > 0).ToList())
        {
            DropIfUnused(filed);
        }
    }

    private void DropIfUnused(FiledReport filed)
    {
        if (filed is { IsPinned: false, Lists.Count: 0 })
        {
            Archive.Reports.Remove(filed.Report.battle_id);
        }
    }
}

[Saved("reports")]
internal sealed class Archive
{
    /// <summary>By battle.</summary>
    public Dictionary<long, FiledReport> Reports { get; set; } = [];

    public long Filed { get; set; }
}

internal sealed class FiledReport
{
    public proto_report_info Report { get; set; } = new();

    /// <summary>Counts up in the order of filing.</summary>
    public long Number { get; set; }

    public List<long> Lists { get; set; } = [];

    public HashSet<long> ReadBy { get; set; } = [];

    public bool IsPinned { get; set; }
}
