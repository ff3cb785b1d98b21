using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>One base battle or league base battle, from its countdown to its rewards.</summary>
public sealed class FortWar
{
    /// <summary>Whose base it is; 0 for the battle of all leagues.</summary>
    public long LeagueId { get; set; }

    public int Begins { get; set; }

    public int Ends { get; set; }

    /// <summary>The power of the player's fleet that garrisons and commanders are matched to.</summary>
    public int Measure { get; set; }

    /// <summary>The leagues whose commanders take part.</summary>
    public HashSet<long> Leagues { get; set; } = [];

    public List<Fort> Forts { get; set; } = [];

    /// <summary>The honour that each player has earned, by id.</summary>
    public Dictionary<long, int> Honour { get; set; } = [];

    public bool IsPaidOut { get; set; }

    internal bool IsLeagueBase => LeagueId > 0;

    internal FortChart Chart => IsLeagueBase ? FortChart.LeagueBase : FortChart.BaseBattle;

    internal ServerBattleType Kind => IsLeagueBase ? ServerBattleType.Server_LeagueBase : ServerBattleType.Server_Peak;

    internal string NameKey => $"battle_type_config_name_{(int)Kind}";

    internal bool IsRunning(int now) => Begins <= now && now < Ends;

    /// <summary>What clients call a fort: each level of civilization has its own ids for the base battle.</summary>
    internal int IdOf(int number, World world) => number + (IsLeagueBase ? 0 : FortChart.IdsPerLevel * world.Civilization);

    /// <param name="id">A fort's number, or its id at any level of civilization.</param>
    internal Fort? Find(long id) => Forts.Find(fort => fort.Number == id % FortChart.IdsPerLevel);

    internal bool HasLaneTo(Fort fort, long league) =>
        Chart.FrontsOf(fort.Number) is var fronts && (fronts.Count == 0 || fronts.Exists(front => Find(front)!.Holder == league));

    internal int RentOf(long league) => Forts.Where(fort => fort.Holder == league).Sum(fort => fort.Rent);
}

public sealed class Fort
{
    public int Number { get; set; }

    /// <summary>1 in the outer ring, 4 in the middle.</summary>
    public int Depth { get; set; }

    /// <summary>A league; 0 while the computer holds it.</summary>
    public long Holder { get; set; }

    /// <summary>Once it is taken, a likeness of the strongest fleet that took it.</summary>
    public FightFleet Garrison { get; set; } = null!;

    /// <summary>The time before which the fort cannot be attacked.</summary>
    public int OpensAt { get; set; }

    /// <summary>The league that has declared an attack; 0 for none.</summary>
    public long Attacker { get; set; }

    /// <summary>When the battle for the fort begins. Until then both sides may send more fleets.</summary>
    public int StormAt { get; set; }

    public long BattleId { get; set; }

    /// <summary>The fleets of both sides, without the garrison.</summary>
    public List<FightFleet> Teams { get; set; } = [];

    /// <summary>The league money that its holder gets at the end.</summary>
    internal int Rent => 100 * Depth * Depth;

    internal Side SideOf(long league) => league == Holder ? Side.Defenders : Side.Attackers;

    internal long LeagueOf(Side side) => side == Side.Defenders ? Holder : Attacker;
}

[Saved("forts")]
internal sealed class FortBook
{
    public List<FortWar> Wars { get; set; } = [];
}

[Saved("fort-storm")]
internal sealed record FortStorm(long LeagueId, int Begins, int Number);

[Saved("fort-war-ends")]
internal sealed record FortWarEnds(long LeagueId, int Begins);
