namespace Voidrim.Client;

/// <summary>A game server as the back-end lists it.</summary>
public sealed class ServerVo
{
    /// <summary>The player's star system there.</summary>
    public int areaId;

    public string serverName = "";
    public string serverIp = "";
    public int serverId;
    public int serverPort;

    /// <summary>0 is new and recommended, 4 not open yet.</summary>
    public int state;

    /// <summary>Versions of the game that it accepts, separated by commas.</summary>
    public string serverVer = "";

    public string serverLanguage = "";
    public int civilizationLv;

    /// <summary>Seconds since 1970.</summary>
    public int serverOpenTime;
}
