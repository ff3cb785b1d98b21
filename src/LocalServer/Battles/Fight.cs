using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The simulator of every battle. It knows no clock, player or table: the same setup, seed and orders give the same rounds. The
/// README beside it has the rules, and what playback demands of a round.
/// </summary>
public sealed partial class Fight
{
    public const int FieldSize = 3000;
    public const int RoundsPerSecond = 1000 / Flight.RoundMilliseconds;

    /// <summary>Clients take so many rounds to build new units, which meanwhile neither act nor are aimed at.</summary>
    public const int RoundsToBuild = 4;

    /// <summary>The most shots of a round: more would pile up in the clients' queue.</summary>
    public const int MostShots = 120;

    private static readonly Vector2 Middle = new(FieldSize / 2);

    private readonly Random random;
    private readonly List<FleetOutcome> fleets = [];

    /// <summary>The living.</summary>
    private readonly List<Unit> units = [];

    /// <summary>All that ever were, by id.</summary>
    private readonly Dictionary<int, Unit> known = [];

    private readonly List<proto_battle_action_info> moves = [], skills = [], shots = [];
    private readonly List<OwnCast> ownCasts = [];

    public Fight(FightSetup setup, int seed)
    {
        Setup = setup;
        random = new Random(seed);
        foreach (var fleet in setup.Fleets)
        {
            Enlist(fleet);
        }

        buildingsHull = setup.Fleets.SelectMany(fleet => fleet.Ships).Where(IsBuilding).Sum(ship => ship.Hull);
        Deploy();
    }

    public FightSetup Setup { get; }

    /// <summary>How many rounds are over.</summary>
    public int Rounds { get; private set; }

    /// <summary>Sums up all rounds so far: a replay that comes to another number is not the same battle.</summary>
    public uint Hash { get; private set; }

    public IReadOnlyList<FleetOutcome> Fleets => fleets;

    /// <summary>How it has ended; null while it lasts.</summary>
    public Outcome? Outcome { get; private set; }

    public int SecondsLeft => Setup.Seconds - (Rounds / RoundsPerSecond);

    /// <summary>Plays half a second: moves, skills and shots, in the order in which clients play them.</summary>
    public Round Step()
    {
        Rounds++;
        LetFleetsArrive();
        RunOutEffects();
        var actors = units.FindAll(unit => unit.ReadyAt < Rounds).ToArray();
        random.Shuffle(actors);
        LookAround(actors);
        Each(actors, Steer);
        PlayShopSkills();
        Each(actors, CommandFighters);
        Each(actors, UseSkill);
        Each(actors, FireSkillShot);
        Each(actors, BurnAndRepair);
        Each(actors, Fire);
        units.RemoveAll(unit => !unit.IsAlive);
        FlyOneRound();
        Judge();
        return EndRound();
    }

    /// <summary>
    /// Plays on until so many rounds are over or the fight has ended, giving the orders of an earlier run at their times.
    /// </summary>
    public void Run(IEnumerable<FightOrder> earlierOrders, int rounds = int.MaxValue, Action<Round>? played = null)
    {
        var due = earlierOrders.ToLookup(order => order.Round);
        while (Outcome is null)
        {
            foreach (var order in due[Rounds])
            {
                Obey(order);
            }

            if (Rounds == rounds)
            {
                return;
            }

            var round = Step();
            played?.Invoke(round);
        }
    }

    /// <summary>Ends it as it stands, in a draw.</summary>
    public void CallOff() => Outcome ??= new(null, Rounds / RoundsPerSecond, fleets);

    /// <summary>The side that a player fights on, if any.</summary>
    public Side? SideOf(long userId) => fleets.Find(fleet => fleet.UserId == userId && !fleet.Fleet.IsLikeness)?.Fleet.Side;

    public bool IsGone(int unitId) => known.TryGetValue(unitId, out var unit) && !unit.IsAlive;

    private static bool IsBuilding(FightShip ship) => RigType.IsBuilding(ship.Stats.Type);

    private static int RoundsOf(int milliseconds) => (milliseconds + Flight.RoundMilliseconds - 1) / Flight.RoundMilliseconds;

    private static Vector2 Direction(float radians) => new(MathF.Cos(radians), MathF.Sin(radians));

    private static void Each(Unit[] actors, Action<Unit> act)
    {
        foreach (var unit in actors)
        {
            if (unit.IsAlive)
            {
                act(unit);
            }
        }
    }

    private float Between(float least, float most) => least + (random.NextSingle() * (most - least));

    private bool Stands(Side side) => units.Exists(unit => unit.Side == side && unit.IsHero && unit.IsAlive);

    private void Judge()
    {
        bool Lost(Side side) => fallen.Contains(side) || (!Stands(side) && !waiting.Exists(fleet => fleet.Fleet.Side == side));

        var (attackersLost, defendersLost) = (Lost(Side.Attackers), Lost(Side.Defenders));
        if (!attackersLost && !defendersLost && IsHarmless(Side.Attackers) && IsHarmless(Side.Defenders))
        {
            var sturdier = HullOf(Side.Attackers) > HullOf(Side.Defenders) ? Side.Attackers : Side.Defenders;
            Outcome = new(sturdier, Rounds / RoundsPerSecond, fleets);
        }
        else if (attackersLost || defendersLost || SecondsLeft <= 0)
        {
            Side? undecided = Setup.Kind.Has(ServerBattleTrait.IsArena) ? null : Side.Defenders;
            var winner = attackersLost == defendersLost ? undecided : attackersLost ? Side.Defenders : Side.Attackers;
            Outcome = new(winner, Rounds / RoundsPerSecond, fleets);
        }
    }

    /// <summary>What is left are carriers that have lost their fighters, or a station without towers.</summary>
    private bool IsHarmless(Side side) => !waiting.Exists(fleet => fleet.Fleet.Side == side) && units.TrueForAll(unit =>
        unit.Side != side || unit is { Guns: [], SkillUses: 0, IsSkillOrdered: false, Victim: null, Kind: not UnitKind.Mine });

    private long HullOf(Side side) => units.Where(unit => unit.Side == side).Sum(unit => (long)unit.Hull);

    private Round EndRound()
    {
        var actions = new recv_battle_action { atk_round = (short)Rounds, action_list = [.. moves, .. skills, .. shots] };
        actions.action_list.ForEach(AddToHash);
        var arrivals = arrived.Count == 0 ? null
            : new recv_battle_ref_team_info { atk_round = (short)Rounds, army_list = [.. arrived], camps_list = Camps() };
        OwnCast[] casts = [.. ownCasts];
        ownCasts.Clear();
        moves.Clear();
        skills.Clear();
        shots.Clear();
        arrived.Clear();
        return new(arrivals, actions) { OwnCasts = casts };
    }

    private void AddToHash(proto_battle_action_info action)
    {
        const uint Prime = 16777619;
        action.atk_round = (short)Rounds;
        foreach (var number in (ReadOnlySpan<int>)[Rounds, action.send_id, action.target_id, action.hit_hp, action.move_x, action.move_y])
        {
            Hash = unchecked((Hash ^ (uint)number) * Prime);
        }

        action.target_list.ForEach(AddToHash);
    }
}
