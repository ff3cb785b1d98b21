using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A run on the mystery board.</summary>
public sealed class Board
{
    /// <summary>That of its room.</summary>
    public long Id { get; set; }

    public int RaidId { get; set; }

    public int Start { get; set; }

    /// <summary>From then on nobody acts any more, and the fights that have begun are fought out.</summary>
    public int Ends { get; set; }

    /// <summary>The time until which a player reads the report of the last fight.</summary>
    public int ReportReadAt { get; set; }

    /// <summary>That of the team's average fleet, by which the enemies are measured.</summary>
    public int Power { get; set; }

    public List<Cell> Cells { get; set; } = [];

    public List<Walker> Walkers { get; set; } = [];

    internal fb_config Raid => fb_config.GetObj(RaidId);

    internal IEnumerable<Cell> Elites => Cells.Where(cell => cell.Rule?.Type == BoardEventType.Elite);

    internal Cell Boss => Cells.First(cell => cell.IsBoss);

    internal bool ShowsBoss => Boss.State != CellState.Fog;

    public Cell? At(int position) => Cells.Find(cell => cell.Position == position);

    public IEnumerable<Cell> Around(int position) => Cells.Where(cell => BoardGrid.AreAdjacent(cell.Position, position));

    /// <summary>The shortest way over cleared cells to one that is wanted, beginning with where it starts; null if there is none.</summary>
    public List<int>? WayTo(int from, Func<int, bool> isWanted)
    {
        var (ways, seen) = (new Queue<List<int>>([[from]]), new HashSet<int> { from });
        while (ways.TryDequeue(out var way))
        {
            if (isWanted(way[^1]))
            {
                return way;
            }

            foreach (var next in Around(way[^1]).Where(cell => cell.State == CellState.Cleared && seen.Add(cell.Position)))
            {
                ways.Enqueue([.. way, next.Position]);
            }
        }

        return null;
    }

    internal Walker? Find(long player) => Walkers.Find(walker => walker.Id == player);

    internal bool IsOver(int now) => now >= Math.Max(Ends, ReportReadAt) && !Walkers.Exists(walker => walker.BattleId > 0);

    internal bool Has(sbyte profession) => Walkers.Exists(walker => walker.Profession == profession);

    internal bool IsFoughtFor(Cell cell) => Walkers.Exists(walker => walker.BattleId > 0 && walker.Target == cell.Position);

    /// <summary>The fog that can be lifted, the nearest first. The boss shows only when its elites are beaten.</summary>
    internal List<Cell> FogNear(int position) =>
        [.. Cells.Where(cell => cell.State == CellState.Fog && !cell.IsBoss).OrderBy(cell => BoardGrid.Distance(cell.Position, position))];

    internal void LiftFog(int position, int cells) => FogNear(position).Take(cells).ToList().ForEach(cell => cell.Reveal());

    /// <summary>Puts a fleet on a cell, and lifts the fog as far as it sees.</summary>
    internal void Place(Walker walker, int position)
    {
        var sight = walker.Profession == Profession.Scout ? 2 : 1;
        walker.Position = position;
        FogNear(position).FindAll(cell => BoardGrid.Distance(cell.Position, position) <= sight).ForEach(cell => cell.Reveal());
    }
}

public sealed class Cell
{
    public int Position { get; set; }

    /// <summary>0 for an empty cell.</summary>
    public short RuleId { get; set; }

    public sbyte State { get; set; } = CellState.Fog;

    /// <summary>The share of its hull that each defender has left.</summary>
    public List<float> Hulls { get; set; } = [];

    internal fb_mystery_rule_config? Rule => RuleId == 0 ? null : fb_mystery_rule_config.GetObj(RuleId);

    internal bool IsBoss => RuleId == fb_mystery_rule_config.BossId;

    internal void Reveal() => State = RuleId == 0 ? CellState.Cleared : CellState.Event;
}

/// <summary>A member of the team on the board.</summary>
public sealed class Walker
{
    public long Id { get; set; }

    public int Position { get; set; }

    public sbyte Profession { get; set; }

    public int Energy { get; set; }

    public int Score { get; set; }

    /// <summary>When the fleet may move again; while it is down, when it comes back.</summary>
    public int ReadyAt { get; set; }

    /// <summary>The fight that it is in, and for which cell.</summary>
    public long BattleId { get; set; }

    public int Target { get; set; }

    /// <summary>The share of its hull that each ship has left, by captain. The ships in the hangar take no harm.</summary>
    public Dictionary<long, float> Hulls { get; set; } = [];

    public List<int> Beacons { get; set; } = [];

    /// <summary>How many of the beacons were not paid for.</summary>
    public int FreeBeaconsSet { get; set; }

    public int BeaconsFound { get; set; }

    public List<Buff> Buffs { get; set; } = [];

    internal bool IsDown => Hulls.Values.All(hull => hull == 0);

    internal bool IsDamaged => Hulls.Values.Any(hull => hull < 1);

    internal int MostEnergy => Job?.Max_Mp ?? 0;

    internal int MostBeacons => (Job?.Posi_Num ?? 0) + BeaconsFound;

    internal int BeaconsLeft => Math.Max(0, MostBeacons - FreeBeaconsSet);

    private fb_mystery_prof_config? Job => Profession == 0 ? null : fb_mystery_prof_config.GetObj(Profession);

    internal void Charge(int energy) => Energy = Math.Min(MostEnergy, Energy + energy);

    internal float StrengthOf(int effect) => Buffs.Find(buff => buff.Effect == effect)?.Strength ?? 0;

    /// <summary>An effect that is at work already begins anew.</summary>
    internal void Add(Buff buff) => Buffs = [.. Buffs.Where(other => other.Effect != buff.Effect), buff];

    internal void Mend(float share) => Hulls = Hulls.ToDictionary(ship => ship.Key, ship => Math.Min(1, ship.Value + share));
}

/// <summary>An effect that lasts until a time, or for a number of fights.</summary>
public sealed record Buff(int Effect, float Strength, int Ends, int Fights);

[Saved("boards")]
internal sealed class BoardBook
{
    public List<Board> Boards { get; set; } = [];
}
