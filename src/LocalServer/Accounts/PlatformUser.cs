using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>Who somebody is on a platform. The only platform that vouches for anybody here is the game's own stand-in.</summary>
internal readonly record struct PlatformUser(string Id, bool IsGameCenter)
{
    private const string OwnPrefix = "CQ#";
    private const string GameCenterPrefix = "IOS#";
    private const int LeastIdLength = 16;
    private const int MostIdLength = 64;

    private static readonly string[] GameCenterCodes = ["1880", "1888", "1890"];

    public bool IsWellFormed => Id.Length is >= LeastIdLength and <= MostIdLength;

    /// <summary>As accounts keep it. An id of Game Center is its own password, so only its hash is kept.</summary>
    public string Key => IsGameCenter ? GameCenterPrefix + StandInToken.UserOf(Id) : "#" + Id;

    /// <summary>The name of an own account, which test builds send without its prefix.</summary>
    public static string OwnName(string sid) => sid.StartsWith(OwnPrefix, StringComparison.Ordinal) ? sid[OwnPrefix.Length..] : sid;

    /// <summary>The big platforms put a prefix before the id; channels and smaller shops have none.</summary>
    public static PlatformUser OfLogin(string sid) =>
        new(sid[(sid.IndexOf('#') + 1)..], sid.StartsWith(GameCenterPrefix, StringComparison.Ordinal));

    public static PlatformUser OfBinding(string id, string platformCode) => new(id, GameCenterCodes.Contains(platformCode));

    public bool IsProvenBy(string token) => IsWellFormed && Id == (IsGameCenter ? token : StandInToken.UserOf(token));
}
