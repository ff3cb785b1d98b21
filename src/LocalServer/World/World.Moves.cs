using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>Who has ascended into this world or out of it. <see cref="Crossings"/> moves them.</summary>
public sealed partial class World
{
    /// <summary>They stay as they were when they left, for the records that name them, but are in no list and cannot log in.</summary>
    private readonly Dictionary<long, Player> departed = [];

    /// <summary>The civilization level of all who live here.</summary>
    public int Civilization => GameServers.Find(Id)!.Civilization;

    internal IReadOnlyCollection<Player> Departed => departed.Values;

    private IEnumerable<Player> Saved => Everybody.Concat(departed.Values);

    /// <summary>Only somebody who lives here; <see cref="Find(long)"/> also finds those whom old records name.</summary>
    public Player? Resident(long id) => players.GetValueOrDefault(id) ?? commanders.GetValueOrDefault(id);

    /// <summary>Whether the account's player has ascended from here.</summary>
    internal bool HasLeft(string openId) => departed.Values.Any(player => player.OpenId == openId);

    /// <summary>Takes in a player of another world, under the same id.</summary>
    internal Player Admit(Player traveller, Dictionary<string, JsonElement> copy)
    {
        var player = new Player(this, traveller.Id, traveller.OpenId, copy);
        (player.IsCommander ? commanders : players).Add(player.Id, player);
        return player;
    }

    internal void MoveTimersTo(World other, IEnumerable<Player> travellers) =>
        timers.MoveTo(other.timers, [.. travellers.Select(player => player.Id)]);

    internal void Dismiss(Player player)
    {
        player.Connection = null;
        Each(module => module.OnDepart(player));
        (player.IsCommander ? commanders : players).Remove(player.Id);
        departed.Add(player.Id, player);
        Get<Departures>().Ids.Add(player.Id);
    }

    /// <summary>
    /// The states of a player who has ascended may name commanders of the old world, such as today's opponents. The commander who has
    /// the same number here plays their part.
    /// </summary>
    private Player? Counterpart(long id) => GameServers.Find(id / PlayersPerWorld)?.Civilization < Civilization
        ? commanders.GetValueOrDefault(((long)Id * PlayersPerWorld) + (id % PlayersPerWorld))
        : null;
}

[Saved("departures")]
internal sealed class Departures
{
    public HashSet<long> Ids { get; set; } = [];
}
