namespace Voidrim.Client;

/// <summary>The parts of an Android app that the game calls.</summary>
public enum AndroidTarget
{
    Activity,
    Application,
    Push,
}

/// <summary>The app's own code on Android. It answers later, by calling methods of <see cref="Main"/> and <see cref="LoginWin"/>.</summary>
public interface IAndroidSide
{
    void Call(AndroidTarget target, string method, IReadOnlyList<string> arguments);
}

/// <summary>Why the platform hears of the player's role.</summary>
public enum RoleReport
{
    Created = 1,
    Entered = 2,
    LevelledUp = 3,
}

/// <summary>Functions of a shop, by the channel service's numbers.</summary>
public enum ChannelFunction
{
    Forum = 101,
    UserCenter = 102,
    RealName = 105,
    GamePaused = 107,
    CustomerCenter = 108,
}

/// <summary>Where a shop's toolbar floats.</summary>
public enum ToolbarPlace
{
    TopLeft = 1,
    TopRight,
    MiddleLeft,
    MiddleRight,
    BottomLeft,
    BottomRight,
}

/// <summary>A service that speaks for many shops. It answers its listener.</summary>
public interface IChannelService
{
    /// <summary>Which shop this build is sold in.</summary>
    int ChannelType { get; }

    /// <summary>Empty while nobody is logged in.</summary>
    string UserId { get; }

    bool HasExitDialog { get; }

    void SetListener(SDK_Q listener);

    void Login();

    void Logout();

    void Report(RoleReport what, IReadOnlyList<string> role);

    /// <param name="role">Crystals, id, level, name, party, server and its name, VIP level, time of creation.</param>
    void Pay(ChannelOrder order, IReadOnlyList<string> role);

    bool IsSupported(ChannelFunction code);

    void CallFunction(ChannelFunction code);

    string GetConfigValue(string key);

    void ShowToolbar(ToolbarPlace place);

    void HideToolbar();

    /// <summary>Asks to leave; a shop with a dialog of its own asks the player first.</summary>
    void Exit();

    void EndGame();
}

/// <summary>Who plays on an iPhone, and what he has achieved.</summary>
public interface IGameCenter
{
    bool IsAuthenticated { get; }

    string UserId { get; }

    string UserName { get; }

    void Authenticate(Action<bool> answer);

    void ReportProgress(string achievementId, double progress, Action<bool> answer);

    void ReportScore(string leaderboardId, long score, Action<bool> answer);

    void ShowAchievements();

    void ShowLeaderboard();
}

/// <summary>Brings messages to a phone while the game is closed.</summary>
public interface IPushService
{
    string Version { get; }

    bool IsTurnedOn { get; }

    void Start(SDK_PushReceiver receiver);

    void SetTag(string tag);
}
