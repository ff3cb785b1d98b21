/*
 * Runs the Game Center login and forwards scores and achievements to the service. The login works
 * by callback: login hands loginBack to the service, and loginBack stores the player's id and name
 * in Common, then passes control to the window on show. Reports and lists go through SignedIn,
 * which is null until the service has an authenticated player. The Handle methods only write
 * answers to the log.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Lets players of App Store builds log in, or keep a guest's progress, with who they are in Game Center.</summary>
public sealed class GameCenterManager
{
    private static readonly GameCenterManager Shared = new();

    /// <summary>The service, once it knows the player.</summary>
    private static IGameCenter? SignedIn => Platform.GameCenter is { IsAuthenticated: true } service ? service : null;

    public static GameCenterManager GetInstance() => Shared;

    public void login()
    {
        if (Platform.GameCenter is { } service)
        {
            service.Authenticate(loginBack);
        }
        else
        {
            // Having no service counts as a failed login, so the wait window still closes and the
            // player still gets the tip.
            loginBack(false);
        }
    }

    public void loginBack(bool success)
    {
        // Comes before the checks, so that a failed login does not leave the wait window up.
        IncClass.hideWaitWin();
        if (!success || SignedIn is not { } player)
        {
            IncClass.tipWin(Say.GameCenterFailed);
            return;
        }

        // Stored before the windows are called, because gameCenterCallBack gets no arguments.
        Common.gamecenterUserId = player.UserId;
        Common.gamecenterUserName = player.UserName;
        Log.Info($"*** HandleAuthenticated: userName = {player.UserName}");
        // The login window has precedence: if both are on show, only it gets the answer. With
        // neither, the id and name just stay in Common.
        if (LoginWin.Instance is { IsShown: true } login)
        {
            login.gameCenterCallBack();
        }
        else if (OperationWin.Instance is { IsShown: true } settings)
        {
            settings.bindAccountCallBack(player.UserId, "", OperationWin.GameCenter);
        }
    }

    /// <summary>
    /// While nobody is signed in the report is dropped, with no retry and no log line.
    /// </summary>
    public void ReportProgress(string achievementId, double progress) =>
        SignedIn?.ReportProgress(achievementId, progress, HandleProgressReported);

    public void ReportScore(string leaderboardId, long score) => SignedIn?.ReportScore(leaderboardId, score, HandleScoreReported);

    public void ShowAchievements() => SignedIn?.ShowAchievements();

    public void ShowLeaderboard() => SignedIn?.ShowLeaderboard();

    public void HandleFriendsLoaded(bool success, IEnumerable<string> friends) =>
        LogList($"*** HandleFriendsLoaded: success = {success}", "friend", friends);

    public void HandleAchievementsLoaded(IEnumerable<string> achievements) =>
        LogList("* HandleAchievementsLoaded", "achievement", achievements);

    public void HandleAchievementDescriptionsLoaded(IEnumerable<string> descriptions) =>
        LogList("*** HandleAchievementDescriptionsLoaded", "achievementDescription", descriptions);

    private static void HandleProgressReported(bool success) => Log.Info($"*** HandleProgressReported: success = {success}");

    private static void HandleScoreReported(bool success) => Log.Info($"*** HandleScoreReported: success = {success}");

    private static void LogList(string heading, string kind, IEnumerable<string> entries)
    {
        Log.Info(heading);
        foreach (var entry in entries)
        {
            Log.Info($"* {kind} = {entry}");
        }
    }
}
