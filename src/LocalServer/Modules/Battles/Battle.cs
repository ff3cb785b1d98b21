using System.IO.Compression;
using System.Text.Json;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A module that opens battles and wants to know how they end.</summary>
public interface IBattleOwner
{
    /// <summary>
    /// Called once, also after a restart. Hulls and experience are booked; loot and plunder are handed out afterwards, so what is
    /// added to a fleet's loot here is given and stands in the report.
    /// </summary>
    void Settle(long battleId, long tag, Outcome outcome);

    /// <summary>Asked for everybody who watches when the first round is due, which waits as long as this is true.</summary>
    bool Holds(long battleId, long tag, Player watcher) => false;
}

/// <summary>How the players of a battle learn of it.</summary>
public enum BattleCall
{
    /// <summary>The feature tells them.</summary>
    None,

    /// <summary>They are asked whether they want to enter.</summary>
    Warn,

    /// <summary>Their screens open it.</summary>
    Enter,

    /// <summary>Nobody watches: it is over before it is opened.</summary>
    Instant,
}

/// <summary>All that is saved of a battle. Its rounds are computed anew from it.</summary>
internal sealed class Battle
{
    public long Id { get; set; }

    public FightSetup Setup { get; set; } = new();

    public int Seed { get; set; }

    public IReadOnlyList<FightOrder> Orders { get; set; } = [];

    /// <summary>How many have been played, and what they came to.</summary>
    public int Rounds { get; set; }

    public uint Hash { get; set; }

    /// <summary>When the first round is due.</summary>
    public double Begin { get; set; }

    /// <summary>The key of the module that settles it.</summary>
    public string? Owner { get; set; }

    public long Tag { get; set; }

    /// <summary>What the title of its report names.</summary>
    public proto_parameter_info? Title { get; set; }

    public static BattleCall CallOf(ServerBattleType kind) =>
        kind.Has(ServerBattleTrait.OpensItself) ? BattleCall.Enter
        : kind.Has(ServerBattleTrait.IsToldByOwner) ? BattleCall.None
        : BattleCall.Warn;

    public static Battle Unpack(byte[] packed)
    {
        using var unpacking = new BrotliStream(new MemoryStream(packed), CompressionMode.Decompress);
        return JsonSerializer.Deserialize<Battle>(unpacking, States.Json)!;
    }

    /// <summary>Finished battles are many and seldom read, so they burden the save as little as they can.</summary>
    public byte[] Pack()
    {
        var packed = new MemoryStream();
        using (var packing = new BrotliStream(packed, CompressionLevel.Optimal))
        {
            JsonSerializer.Serialize(packing, this, States.Json);
        }

        return packed.ToArray();
    }
}

[Saved("battles")]
internal sealed class BattleBook
{
    public long LastId { get; set; }

    public List<Battle> Running { get; set; } = [];

    /// <summary>Packed, by id, for as long as their reports are kept.</summary>
    public Dictionary<long, byte[]> Finished { get; set; } = [];

    /// <summary>Always empty. It stands in all saves, which could not be read exactly without it.</summary>
    public Dictionary<string, long> Records { get; set; } = [];
}
