namespace Voidrim.LocalServer;

/// <summary>The game servers that the login offers; each has a world of its own.</summary>
internal static class GameServers
{
    /// <summary>
    /// Clients show the code names of players and leagues whose server has another language than their own. Ours all have this one,
    /// which also stands for an international server: only there can lines be translated.
    /// </summary>
    public const string Language = "en";

    public const string Host = "127.0.0.1";

    public static readonly GameServer[] All =
    [
        new(1001, ServerState.Open, "Aurora", "极光", "極光", "オーロラ", "오로라", "Аврора"),
        new(1002, ServerState.New, "Meridian", "子午线", "子午線", "メリディアン", "메리디안", "Меридиан"),
        new(1003, ServerState.Closed, "Perihelion", "近日点", "近日點", "ペリヘリオン", "페리헬리온", "Перигелий"),
        new(1004, ServerState.Open, "Zenith", "天顶", "天頂", "ゼニス", "제니스", "Зенит") { Civilization = 1 },
    ];

    public static GameServer? Find(long id) => Array.Find(All, server => server.Id == id);

    /// <summary>Where the players of a civilization level ascend to; none for the last.</summary>
    public static GameServer? Above(int civilization) => Array.Find(All, server => server.Civilization == civilization + 1);
}

internal sealed record GameServer(int Id, ServerState State, string En, string Cn, string Tc, string Jp, string Kr, string Ru)
{
    /// <summary>Above level 0, players come only by ascension.</summary>
    public int Civilization { get; init; }

    public bool IsOpen => State != ServerState.Closed;

    public string NameIn(string language) => language switch { "cn" => Cn, "tc" => Tc, "jp" => Jp, "kr" => Kr, "ru" => Ru, _ => En };
}

/// <summary>The values are those that the protocol uses.</summary>
internal enum ServerState
{
    New = 0,
    Open = 1,
    Closed = 4,
}
