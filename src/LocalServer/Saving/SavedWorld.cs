using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>A world's file as it is read; <see cref="WorldSnapshot"/> writes it.</summary>
/// <param name="Version">Files of the first version name none.</param>
/// <param name="Time">When it was saved; missing in older files.</param>
internal sealed record SavedWorld(
    Dictionary<string, JsonElement> States, List<SavedPlayer> Players, int Version = 1, SavedTime Time = default)
{
    /// <summary>Raise it when modules have to convert what earlier saves hold: see <see cref="Module.Upgrade"/>.</summary>
    public const int CurrentVersion = 3;

    /// <summary>Version 1 kept states under the names of their classes.</summary>
    private static readonly Dictionary<string, string> KeysByClass = new()
    {
        ["Voidrim.Protocol.proto_user_info"] = "info",
        ["Voidrim.LocalServer.Bag"] = "bag",
        ["Voidrim.LocalServer.CityState"] = "city",
        ["Voidrim.LocalServer.Galaxy"] = "galaxy",
        ["Voidrim.LocalServer.QuestState"] = "quests",
        ["Voidrim.LocalServer.RedPointState"] = "red-points",
        ["Voidrim.LocalServer.SuppliesState"] = "supplies",
    };

    /// <summary>Why the file can't be read whole; null if it can. One of a newer version is left alone.</summary>
    public string? FindFault() => Version > CurrentVersion
        ? null
        : Players.Select(player => player.States).Prepend(States).AsParallel().SelectMany(WithCurrentKeys)
            .Select(state => Version < 3 && state.Key == OldMap.Key
                ? OldMap.FaultOf(state.Value) : SaveReading.FaultOf(state.Key, state.Value))
            .FirstOrDefault(fault => fault is not null);

    /// <summary>The states of a player or of the world in their current form.</summary>
    public Dictionary<string, JsonElement> Upgrade(Dictionary<string, JsonElement> states)
    {
        states = WithCurrentKeys(states);
        return Version > 2 ? states : states.ToDictionary(
            state => state.Key,
            state => state.Key == OldMap.Key ? OldMap.Convert(state.Value) : OldNames.Heal(state.Key, state.Value));
    }

    private Dictionary<string, JsonElement> WithCurrentKeys(Dictionary<string, JsonElement> states) =>
        Version > 1 ? states : states.ToDictionary(state => KeysByClass.GetValueOrDefault(state.Key, state.Key), state => state.Value);
}

/// <param name="Account">A copy as of this save, in case the accounts' own file is lost; null for commanders and in older files.</param>
internal sealed record SavedPlayer(long Id, string OpenId, Dictionary<string, JsonElement> States, Account? Account = null);
