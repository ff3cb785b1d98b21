using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Plays the game centre of an iPhone. It remembers what was reported until the game ends.</summary>
internal sealed class StandInGameCenter(StandInPlatform platform) : IGameCenter
{
    private readonly Dictionary<string, string> achievements = [];
    private readonly Dictionary<string, string> scores = [];

    public bool IsAuthenticated => platform.Accounts.User is not null;

    /// <summary>The game uses it as a password too, so it is the secret half of the account.</summary>
    public string UserId => platform.Accounts.User?.Token ?? "";

    public string UserName => platform.Accounts.User?.Name ?? "";

    public void Authenticate(Action<bool> answer) => platform.Accounts.SignIn(user => answer(user is not null));

    public void ReportProgress(string achievementId, double progress, Action<bool> answer)
    {
        achievements[achievementId] = $"{progress:0}%";
        platform.Answer(() => answer(true));
    }

    public void ReportScore(string leaderboardId, long score, Action<bool> answer)
    {
        scores[leaderboardId] = $"{score}";
        platform.Answer(() => answer(true));
    }

    public void ShowAchievements() => Show("Symbol_Trophy_5", "@Achievements", achievements);

    public void ShowLeaderboard() => Show("Symbol_Podium_5", "@Rankings", scores);

    private static void Show(string icon, string title, Dictionary<string, string> entries)
    {
        var lines = entries.Select(entry => MarkedText.Escape($"{entry.Key}: {entry.Value}"));
        StandInWin.Tell(icon, title, entries.Count == 0 ? "@There is no news." : string.Join('\n', lines));
    }
}
