using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The red points of the league. Much of what they count comes and goes with time, so they are also counted anew every few seconds.
/// </summary>
public sealed class LeagueNews : Module
{
    private const short LeagueButton = 4, FirstInHub = 401;
    private const int SecondsBetweenCounts = 10;

    /// <summary>After the gifts that were missed have been made up.</summary>
    public override int Order => 120;

    public override void Enter(Player player) => Show(player);

    public override void Start() => Clock.Every(SecondsBetweenCounts, () => World.Online.ToList().ForEach(Show));

    internal void Show(Player player)
    {
        var mayAdmit = guild_post_config.GetObj(player.Info.guild_post).Allows(LeaguePower.IsExE_App);
        var applicants = mayAdmit ? World.Module<Leagues>().Of(player)?.Applicants.Count ?? 0 : 0;
        var gifts = World.Module<LeagueGifts>().WaitingFor(player);
        var calls = World.Module<LeagueHelp>().WaitingFor(player);
        var prizes = World.Module<LeagueCompetition>().WaitingFor(player);
        var offers = World.Module<LeagueAgreements>().WaitingFor(player);
        int[] counts = [applicants, gifts, calls, prizes, offers, World.Module<LeagueWages>().WaitingFor(player)];
        World.Module<RedPoints>().Show(player, 0, LeagueButton, counts.Sum());
        foreach (var (index, count) in counts.Index())
        {
            World.Module<RedPoints>().Show(player, 0, (short)(FirstInHub + index), count);
        }
    }
}
