using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>The one way to start an effect. What depends on it is counted and shown anew when it begins, and again when it ends.</summary>
public sealed class RunningEffects : Module
{
    private Leagues Leagues => World.Module<Leagues>();

    /// <summary>Starts an effect that lasts for good.</summary>
    internal void Start(Player player, int effect, float strength)
    {
        player.Get<Research>().Running.Add(new(effect, strength, int.MaxValue));
        Show(player);
    }

    /// <summary>Starts an effect for all members of a league.</summary>
    internal void Start(League league, int effect, float strength, int seconds)
    {
        league.Effects.Add(new(effect, strength, Clock.Now + seconds));
        World.Plan(Clock.Now + seconds, new LeagueEffectEnds(league.Id));
        Show(league);
    }

    internal bool IsRunning(League league, int effect) =>
        league.Effects.Exists(running => running.Effect == effect && running.Until > Clock.Now);

    public override void OnJoin(Player player, League league) => ShowWithLeague(player);

    public override void OnLeave(Player player, League league) => ShowWithLeague(player);

    internal void OnTime(LeagueEffectEnds timer)
    {
        if (Leagues.Find(timer.League) is { } league)
        {
            league.Effects.RemoveAll(effect => effect.Until <= Clock.Now);
            Show(league);
        }
    }

    private void Show(League league)
    {
        Leagues.Changed(league);
        Leagues.MembersOf(league).ToList().ForEach(ShowWithLeague);
    }

    private void ShowWithLeague(Player player)
    {
        Show(player);
        player.Refetch(send_get_guild_eff_list.Id);
    }

    private void Show(Player player)
    {
        Fleets.Regroup(player);
        if (player.IsOnline)
        {
            World.Module<Buildings>().TellAll(player);
        }
    }
}

[Saved("league-effect-ends")]
internal sealed record LeagueEffectEnds(long League);
