/*
 * Answers for finished battles from two stores: reports to read, and packed battles whose replay
 * is computed anew from setup, seed and orders. Battles calls File when a battle closes, which
 * keeps the report and packs the battle only if Reports holds that report. The handlers find
 * reports through ReportOf, so a battle that was only ever in the recent list has a report but no
 * video.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Finished battles: their reports for the screen, and their replays. Reports are shared in the chat, so anybody may ask.
/// </summary>
public sealed class Replays : Module
{
    private const int NotReady = -1, MostRecent = 30;

    /// <summary>Empty rounds after the last, in which the last shots land.</summary>
    private const int RoundsOfEcho = 6;

    /// <summary>For spectators of battles that are in nobody's list.</summary>
    private readonly List<proto_report_info> recent = [];

    private BattleBook Book => World.Get<BattleBook>();

    private Reports Reports => World.Module<Reports>();

    public recv_get_battle_report Handle(Player player, send_get_battle_report request)
    {
        // A battle still being fought is answered with NotReady as its id, not refused. Battles
        // takes it off the live list before filing, so this ends with the battle.
        if (World.Module<Battles>().Find(request.battle_id) is not null)
        {
            return new() { battle_id = NotReady };
        }

        var report = ReportOf(request.battle_id) ?? throw new Refusal(Say.ReplayGone);
        Reports.MarkRead(player, request.battle_id);
        // Without leagues in the report, a participant gets only his own part; anybody else, and
        // everybody when leagues are listed, gets the whole. Exactly one of the two fields is
        // filled.
        var own = report.guild_list.Count == 0 ? PartOf(player, request.battle_id) : null;
        return new()
        {
            battle_id = report.battle_id, battle_type_id = report.battle_type, user_report_info = own,
            report_info = own is null ? report : null,
        };
    }

    public recv_get_video_report Handle(Player player, send_get_video_report request) => new()
    {
        report_info = ReportOf(request.battle_id) ?? throw new Refusal(Say.ReplayGone),
    };

    public recv_get_plunder_report Handle(Player player, send_get_plunder_report request) =>
        new() { user_list = ReportOf(request.battle_id)?.user_list.FindAll(user => user.plunder_list.Count > 0) ?? [] };

    /// <summary>
    /// A battle that is not kept and one whose replay no longer matches get the same answer,
    /// is_over alone.
    /// </summary>
    public recv_get_battle_video Handle(Player player, send_get_battle_video request) =>
        (Book.Finished.TryGetValue(request.battle_id, out var packed) ? Compute(Battle.Unpack(packed)) : null) ?? new() { is_over = true };

    internal proto_user_report_info? PartOf(Player player, long battleId) =>
        ReportOf(battleId)?.user_list.Find(user => user.user_id == player.Id);

    internal void File(Battle battle, proto_report_info report, IEnumerable<Player> players, bool isRecord)
    {
        foreach (var player in players)
        {
            World.Module<Rankings>().AddKills(player, report.user_list.Find(user => user.user_id == player.Id)?.kill_rig_num ?? 0);
        }

        recent.Add(report);
        // With 31 reports the oldest one goes; Max keeps the count from turning negative below 30.
        recent.RemoveRange(0, Math.Max(0, recent.Count - MostRecent));
        if (battle.Setup.Kind != ServerBattleType.Server_NewGuide)
        {
            var leagues = report.guild_list.Select(side => side.short_guild_info.guild_id);
            Reports.File(report, players, leagues.Where(league => league > guild_config.NobodysLeague), isRecord);
        }

        // Has to follow Reports.File, since only a battle whose report can be found there is
        // packed.
        if (Reports.Find(battle.Id) is not null)
        {
            Book.Finished[battle.Id] = battle.Pack();
        }

        // Each filing also drops the packed battles whose reports are gone from Reports, so that
        // Finished does not outgrow them.
        foreach (var id in Book.Finished.Keys.Where(id => Reports.Find(id) is null).ToList())
        {
            Book.Finished.Remove(id);
        }
    }

    /// <summary>None if the rules have changed since, so that it would be another battle.</summary>
    private static recv_get_battle_video? Compute(Battle battle)
    {
        var fight = new Fight(battle.Setup, battle.Seed);
        // Taken before the run, so the ships appear as they began; only the camps are replaced
        // below with those of the end.
        var video = new recv_get_battle_video { battle_info = fight.Snapshot() };
        fight.Run(battle.Orders, battle.Rounds, round =>
        {
            video.action_list.Add(round.Actions);
            if (round.Arrivals is { } arrivals)
            {
                video.army_list.Add(arrivals);
            }
        });
        video.battle_info.battle_id = battle.Id;
        video.battle_info.end_time += RoundsOfEcho / Fight.RoundsPerSecond;
        video.battle_info.camps_list = fight.Snapshot().camps_list;
        // Must come after the camps are replaced, or the new list would bring the stocks back.
        video.battle_info.camps_list.SelectMany(camp => camp.user_list).ToList()
            .ForEach(user => (user.build_game_money, user.build_particle, user.build_metal) = default(Stock));
        // After 200 rounds these are numbered 201 to 206, so the count goes on without a gap.
        video.action_list.AddRange(Enumerable.Range(fight.Rounds + 1, RoundsOfEcho).Select(round => new recv_battle_action
        {
            atk_round = (short)round,
        }));
        // Step saved the hash after the last round, so the same orders over the same rounds have
        // to arrive at it again.
        return fight.Hash == battle.Hash ? video : null;
    }

    private proto_report_info? ReportOf(long battleId) => Reports.Find(battleId) ?? recent.Find(report => report.battle_id == battleId);
}
