using System.IO.Compression;
using System.Reflection;
using System.Text.Json;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Looks into all that the server saves, whichever modules there are.</summary>
internal static class SavedStates
{
    public static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    /// <summary>The classes of states and timers, by key.</summary>
    public static readonly Dictionary<string, Type> Classes = typeof(World).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(SavedAttribute))).ToDictionary(type => type.GetCustomAttribute<SavedAttribute>()!.Key);

    public static IEnumerable<string> StateKeys => Classes.Keys.Where(key => Classes[key].GetConstructor([]) is not null);

    /// <param name="owner">A player or a world.</param>
    public static object Get(object owner, string key) =>
        owner.GetType().GetMethod(nameof(Player.Get))!.MakeGenericMethod(Classes[key]).Invoke(owner, null)!;

    /// <summary>A property of a player's state whose class the server keeps to itself.</summary>
    public static T Member<T>(Player player, string key, string name) => (T)Classes[key].GetProperty(name)!.GetValue(Get(player, key))!;

    public static void Set(Player player, string key, string name, object value) =>
        Classes[key].GetProperty(name)!.SetValue(Get(player, key), value);

    /// <summary>Puts one of the checked-in saves into a folder. Large files are kept zipped.</summary>
    public static void Unpack(string save, string folder)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Server", "Saves", save)))
        {
            using Stream source = file.EndsWith(".gz")
                ? new GZipStream(File.OpenRead(file), CompressionMode.Decompress)
                : File.OpenRead(file);
            using var copy = File.Create(Path.Combine(folder, Path.GetFileName(file).Replace(".gz", "")));
            source.CopyTo(copy);
        }
    }

    /// <summary>No fleet is under way or in a battle, and every guard is at its post.</summary>
    public static void AssertAllAreHome(Player player)
    {
        var (hangar, systems) = (player.Get<Hangar>(), player.World.Module<StarSystems>());
        var things = systems.Things.Where(thing => thing.OwnerId == player.Id).ToList();
        Assert.NotEmpty(hangar.Ships);
        Assert.All(hangar.Captains, captain => Assert.Equal(HeroState.Free, hangar.StateOf(captain)));
        Assert.Equal(
            hangar.Fleets.Select(fleet => fleet.Id).Append(systems.CityOf(player)!.Id).Order(), things.Select(thing => thing.Id).Order());
        Assert.All(things, thing => Assert.Equal(0, thing.BattleId));
        Assert.Equal(0, player.Info.battle_id);
    }
}
