using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The numbers of a ship that grow by shares. The first twelve are in the order of the skills 101 to 112.</summary>
public enum Stat
{
    Attack,
    Hull,
    Hit,
    Dodge,
    TravelSpeed,
    Range,
    Reload,
    Reduction,
    FighterAttack,
    FighterHull,
    Cargo,
    Gathering,
    Speed,
}

/// <summary>Shares by which a ship's numbers grow. Those of one number add up, wherever they come from.</summary>
public sealed class Bonuses
{
    /// <summary>The skill that raises the first <see cref="Stat"/>.</summary>
    public const int FirstLine = 101;

    /// <summary>What the enemy takes away leaves at least this much of a number.</summary>
    private const float Least = 0.1f;

    private readonly float[] shares = new float[(int)Stat.Speed + 1];

    /// <summary>Range that is added before the shares count.</summary>
    public int ExtraRange { get; set; }

    public float this[Stat stat]
    {
        get => shares[(int)stat];
        set => shares[(int)stat] = value;
    }

    /// <summary>What a player's buildings, sciences, league and running effects give to ships of a type.</summary>
    public static Bonuses Of(Effects effects, int shipType)
    {
        var bonuses = new Bonuses();
        for (var stat = Stat.Attack; stat <= Stat.FighterHull; stat++)
        {
            bonuses[stat] = effects[EffectId.For(stat)];
        }

        if (shipType is >= RigType.Frigate and <= Ship.Types)
        {
            bonuses[Stat.Attack] += effects[EffectId.For(Stat.Attack, shipType)];
            bonuses[Stat.Hull] += effects[EffectId.For(Stat.Hull, shipType)];
        }

        bonuses[Stat.Attack] += effects[EffectId.LeagueAttack];
        bonuses[Stat.Reduction] += effects[EffectId.LeagueReduction];
        bonuses[Stat.TravelSpeed] += effects[EffectId.LeagueTravelSpeed];
        bonuses[Stat.Cargo] += effects[EffectId.Cargo];
        bonuses[Stat.Gathering] += effects[EffectId.Gathering] + effects[EffectId.LeagueGathering];
        return bonuses;
    }

    public float Factor(Stat stat) => Math.Max(Least, 1 + this[stat]);

    /// <summary>A share more of attack and hull alike; below 0, less.</summary>
    public static Bonuses Stronger(float share) => new() { [Stat.Attack] = share, [Stat.Hull] = share, [Stat.FighterHull] = share };

    public Bonuses Copy() => new Bonuses().Add(this);

    public Bonuses Add(Bonuses? other)
    {
        for (var i = 0; other is not null && i < shares.Length; i++)
        {
            shares[i] += other.shares[i];
        }

        ExtraRange += other?.ExtraRange ?? 0;
        return this;
    }

    /// <summary>The lines of a captain or a core.</summary>
    public void Add(List<SkillLine> lines) => lines.ForEach(line => AddSkill(line.Skill, line.Strength));

    /// <summary>A skill that raises a number; others are passed over.</summary>
    public void AddSkill(short skill, float strength)
    {
        if ((Stat)(skill_config.Find(skill)?.SkillType - FirstLine ?? -1) is >= Stat.Attack and <= Stat.Gathering and var stat)
        {
            this[stat] += strength;
        }
    }

    /// <param name="factor">1, and the bonus of the set that it belongs to.</param>
    public void AddTactic(material_config tactic, float factor)
    {
        this[Stat.Attack] += tactic.Atk * factor;
        this[Stat.Hit] += tactic.Hit * factor;
        this[Stat.Dodge] += tactic.Dodge * factor;
        this[Stat.Range] += tactic.AtkRange * factor;
        this[Stat.Reload] += tactic.CoolTime * factor;
        this[Stat.Speed] += tactic.Speed * factor;
        this[Stat.Reduction] += tactic.Less * factor;
    }
}
