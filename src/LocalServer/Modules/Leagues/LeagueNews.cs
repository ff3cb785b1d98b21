using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The red points of the league. Much of what they count comes and goes with time, so they are also counted anew every few seconds.
/// </summary>
public sealed class LeagueNews : Module
{
    private const int SecondsBetweenCounts = 10;

    /// <summary>After the gifts that were missed have been made up.</summary>
    public override ModuleOrder Order => ModuleOrder.LeagueLife;

    public override void Enter(Player player) => Show(player);

    public override void OnJoin(Player player, League league) => OnLeave(player, league);

    public override void OnLeave(Player player, League league)
    {
        if (player.IsOnline)
        {
            Show(player);
        }
    }

    public override void Start() => Clock.Every(SecondsBetweenCounts, () => World.Online.ToList().ForEach(Show));

    internal void Show(Player player)
    {
        var mayAdmit = guild_post_config.GetObj(player.Info.guild_post).Allows(LeaguePower.IsExE_App);
        Dictionary<short, int> counts = new()
        {
            [RedPointId.Applicants] = mayAdmit ? World.Module<Leagues>().Of(player)?.Applicants.Count ?? 0 : 0,
            [RedPointId.LeagueGifts] = World.Module<LeagueGifts>().WaitingFor(player),
            [RedPointId.CallsForHelp] = World.Module<LeagueHelp>().WaitingFor(player),
            [RedPointId.CompetitionPrizes] = World.Module<LeagueCompetition>().WaitingFor(player),
            [RedPointId.Agreements] = World.Module<LeagueAgreements>().WaitingFor(player),
            [RedPointId.Wages] = World.Module<LeagueWages>().WaitingFor(player),
        };

        // Whoever was invited early is in a league before he can open its window.
        World.Module<RedPoints>().Show(player, RedPointId.League, Features.Has(player, FunId.isOpenLeague) ? counts.Values.Sum() : 0);
        foreach (var (id, count) in counts)
        {
            World.Module<RedPoints>().Show(player, id, count);
        }
    }
}
