using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

internal enum UnitKind
{
    Ship,
    Building,
    Fighter,
    Mine,
}

/// <summary>Anything that stands on the field of a fight. Times are rounds unless they say otherwise.</summary>
internal sealed class Unit(int id, UnitKind kind, FleetOutcome fleet, ShipOutcome tally, ShipStats stats)
{
    /// <summary>Shots may be under way for so long.</summary>
    private const int RoundsInFlight = 6;

    public Flight Flight;

    private readonly Queue<(int Round, int Damage)> recentHits = new();

    public int Id { get; } = id;

    public UnitKind Kind { get; } = kind;

    public FleetOutcome Fleet { get; } = fleet;

    /// <summary>Its own, or that of the ship that it belongs to.</summary>
    public ShipOutcome Tally { get; } = tally;

    public ShipStats Stats { get; } = stats;

    public Side Side { get; } = fleet.Fleet.Side;

    public Gun[] Guns { get; } = [.. stats.Weapons.Select(weapon => new Gun(weapon))];

    /// <summary>How far its farthest weapon or wing reaches.</summary>
    public int Reach { get; } = stats.Weapons.Concat(stats.Wings).Select(weapon => weapon.Range).DefaultIfEmpty().Max();

    /// <summary>Within this distance all its weapons reach.</summary>
    public int ShortestRange { get; } = stats.Weapons.Concat(stats.Wings).Select(weapon => weapon.Range).DefaultIfEmpty().Min();

    /// <summary>How far to the left of its side it came onto the field; that orders the lanes.</summary>
    public float Flank { get; set; }

    /// <summary>A light ship is on its run towards the enemy, not on its way back.</summary>
    public bool IsRunningIn { get; set; }

    /// <summary>The round in which a light ship swings out after its run.</summary>
    public int RestsUntil { get; set; }

    public int Hull { get; set; } = stats.Hull;

    /// <summary>The round from which it acts. Until then clients are still building it.</summary>
    public int ReadyAt { get; init; }

    /// <summary>When it was destroyed; for a mine, when it will be gone.</summary>
    public int GoneAt { get; set; }

    /// <summary>The ship that a fighter or mine belongs to.</summary>
    public Unit? Mother { get; init; }

    /// <summary>A fighter's place beside its ship.</summary>
    public Vector2 Slot { get; init; }

    public List<Unit> Fighters { get; } = [];

    public bool AreFightersOut { get; set; }

    /// <summary>When its fighters last had something to do.</summary>
    public int FightersBusyAt { get; set; }

    public List<Effect> Effects { get; } = [];

    public Unit? Target { get; set; }

    public Unit? OrderedTarget { get; set; }

    /// <summary>Where it is to fly as soon as it can.</summary>
    public Vector2? OrderedPlace { get; set; }

    public bool IsAuto { get; set; } = true;

    /// <summary>It was sent to a place, where it stays for as long as there is something to do.</summary>
    public bool IsPosted { get; set; }

    /// <summary>When it last flew to its post, or had an enemy in reach there.</summary>
    public int BusyAt { get; set; }

    /// <summary>It casts when it sees fit, until its player has cast the skill himself.</summary>
    public bool CastsAlone { get; set; } = true;

    /// <summary>Says in which of several rounds it steers, so that not all units turn at once.</summary>
    public int Phase { get; set; }

    public int SteersAgainAt { get; set; }

    public int SparedUntil { get; set; }

    /// <summary>The ship at the other end of a tractor beam.</summary>
    public Unit? Puller { get; set; }

    /// <summary>Whom it closes in on, to ram.</summary>
    public Unit? Victim { get; set; }

    /// <summary>What each fleet has dealt to it.</summary>
    public Dictionary<FleetOutcome, int> DamageBy { get; } = [];

    public int SkillUses { get; set; } = stats.Skill is { SkillId: not BattleSkill.WatchfulEye } skill ? skill.Uses : 0;

    /// <summary>Milliseconds until the skill can be used; below 0, for how long it has been ready.</summary>
    public int SkillWait { get; set; } = stats.Skill?.FirstShot ?? 0;

    /// <summary>A use is paid for and waits for a target.</summary>
    public bool IsSkillOrdered { get; set; }

    public Vector2 Position => Flight.Position;

    public long UserId => Fleet.UserId;

    public bool IsAlive => Hull > 0;

    /// <summary>A ship, tower or building: it has a name, a bar and a line in the report.</summary>
    public bool IsHero => Mother is null;

    public bool IsHidden => Has(EffectKind.Hidden);

    public float HullShare => (float)Hull / Stats.Hull;

    public float DistanceTo(Unit other) => Vector2.Distance(Position, other.Position);

    public bool Has(EffectKind kind) => Find(kind) is not null;

    public Effect? Find(EffectKind kind)
    {
        foreach (var effect in Effects)
        {
            if (effect.Kind == kind)
            {
                return effect;
            }
        }

        return null;
    }

    /// <summary>The strongest effect of a kind counts, so that five horns are no louder than one.</summary>
    public float Amount(EffectKind kind)
    {
        var most = 0f;
        foreach (var effect in Effects)
        {
            if (effect.Kind == kind)
            {
                most = Math.Max(most, effect.Amount * effect.Stacks);
            }
        }

        return most;
    }

    public void NoteHit(int round, int damage)
    {
        ForgetHitsBefore(round - RoundsInFlight);
        recentHits.Enqueue((round, damage));
    }

    /// <summary>Clients cap the hull, so a repair that overtook a shot would be lost on them: recent damage does not count.</summary>
    public int Repairable(int round)
    {
        ForgetHitsBefore(round - RoundsInFlight);
        return Stats.Hull - Hull - recentHits.Sum(hit => hit.Damage);
    }

    private void ForgetHitsBefore(int round)
    {
        while (recentHits.TryPeek(out var hit) && hit.Round < round)
        {
            recentHits.Dequeue();
        }
    }
}

internal sealed class Gun(WeaponStats stats)
{
    public WeaponStats Stats { get; } = stats;

    /// <summary>Milliseconds until it can fire.</summary>
    public float Wait { get; set; } = stats.FirstShot;
}

internal enum EffectKind
{
    Attack,
    Reload,
    Dodge,
    Less,
    Hidden,
    Ambush,
    Resonance,
    Repair,
    Haste,
    Slow,
    Held,
    Jammed,
    Breached,
    Burn,
}

/// <summary>Something that lasts on a unit.</summary>
/// <param name="Skill">The skill by which clients show it.</param>
/// <param name="Until">The first round without it.</param>
internal sealed record Effect(EffectKind Kind, short Skill, float Amount, int Until, Unit? Source)
{
    public int Stacks { get; set; } = 1;

    /// <summary>How many of the stacks clients know of.</summary>
    public int StacksShown { get; set; } = 1;
}
