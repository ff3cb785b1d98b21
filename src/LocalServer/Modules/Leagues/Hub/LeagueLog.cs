using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The league's record of what has happened lately.</summary>
public sealed class LeagueLog : Module
{
    /// <summary>Donations are many, and must not push out the rest.</summary>
    private const int LinesKept = 100, DonationsKept = 20;

    private Dictionary<long, List<proto_guild_log_info>> Logs => World.Get<LeagueLogs>().ByLeague;

    internal List<proto_guild_log_info> Of(League league) => Logs.GetValueOrDefault(league.Id) ?? [];

    /// <param name="values">Fill the text; the keys of tables' texts are read in the reader's language.</param>
    internal void Note(League league, int text, params string[] values)
    {
        var line = new proto_guild_log_info { time = Clock.Now, key_id = text, parameter_list = [.. values] };
        var lines = Of(league).TakeLast(LinesKept - 1).ToList();
        if (text == Say.RecordDonated && lines.FindAll(old => old.key_id == text) is { Count: >= DonationsKept } donations)
        {
            lines.Remove(donations[0]);
        }

        Logs[league.Id] = [.. lines, line];
        World.Push(new recv_ref_guild_log_list { log_list = [line] }, reader => league.Find(reader.Id) is not null);
    }

    public override void OnJoin(Player player, League league) => Note(league, Say.RecordJoined, player.Info.my_user_name);

    public override void OnLeave(Player player, League league)
    {
        if (league.Members.Count > 0)
        {
            Note(league, Say.RecordLeft, player.Info.my_user_name);
        }
        else
        {
            Logs.Remove(league.Id);
        }
    }
}

[Saved("league-logs")]
internal sealed class LeagueLogs
{
    public Dictionary<long, List<proto_guild_log_info>> ByLeague { get; set; } = [];
}
