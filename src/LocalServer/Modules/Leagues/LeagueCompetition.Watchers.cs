using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>Who has the window open hears when league mates score.</summary>
public sealed partial class LeagueCompetition
{
    private const int SecondsBetweenLooks = 1;

    /// <summary>The league's score that the window of each player shows.</summary>
    private readonly Dictionary<Player, int> shownScores = [];

    /// <summary>The window has closed.</summary>
    public void Handle(Player player, send_out_guild_task request) => shownScores.Remove(player);

    public override void Start() => Clock.Every(SecondsBetweenLooks, ShowScores);

    /// <summary>Each is told once, until the window has asked again: a client that sleeps must not wake to hours of news.</summary>
    private void ShowScores()
    {
        foreach (var (player, score) in shownScores.Where(watcher => watcher.Key.IsOnline).ToList())
        {
            if (Leagues.Of(player) is { } league && ScoreOf(league, Round) != score)
            {
                shownScores.Remove(player);
                Changed(player);
            }
        }
    }
}
