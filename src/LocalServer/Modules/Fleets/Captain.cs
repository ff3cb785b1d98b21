using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>One of a player's captains.</summary>
public sealed class Captain
{
    /// <summary>The share that a point of command adds to attack, of control to dodge, and of insight to hit.</summary>
    public const float PerPoint = 0.002f;

    private const float TalentPerRank = 0.04f;
    private const int FirstTalent = 300;

    public long Id { get; set; }

    public int HeroId { get; set; }

    /// <summary>Empty until the player renames the captain.</summary>
    public string Name { get; set; } = "";

    public int Level { get; set; } = 1;

    /// <summary>Gathered towards the next level.</summary>
    public int Exp { get; set; }

    /// <summary>Every level raises each quality by as much.</summary>
    public int Growth { get; set; }

    /// <summary>The qualities at the first level.</summary>
    public int Command { get; set; }

    public int Control { get; set; }

    public int Insight { get; set; }

    /// <summary>The lines that can be rolled anew.</summary>
    public List<SkillLine> Lines { get; set; } = [];

    /// <summary>The last roll of the lines, until the player keeps it.</summary>
    public List<SkillLine> Rolled { get; set; } = [];

    /// <summary>0 without a ship.</summary>
    public long ShipId { get; set; }

    internal hero_config Row => hero_config.GetObj(HeroId);

    /// <summary>The experience that fills the level; 0 at the top.</summary>
    internal int ExpNeeded => hero_up_config.Of(Level + 1) is null ? 0 : hero_up_config.Of(Level)!.Exp;

    /// <summary>What levels have added to each quality.</summary>
    internal int Learned => Growth * (Level - 1);

    /// <summary>The skill that makes this captain special.</summary>
    internal SkillLine Talent => new((short)(FirstTalent + HeroId), TalentPerRank * Row.Rank);

    /// <summary>A captain as offered for hire: the higher the rank, the better, and no two quite alike.</summary>
    public static Captain Roll(hero_config row, Random random)
    {
        int Quality() => (8 * row.Rank) + random.Next(2, 11);
        return new()
        {
            HeroId = row.Id, Growth = 2 + row.Rank + random.Next(3), Command = Quality(), Control = Quality(), Insight = Quality(),
        };
    }

    /// <summary>Adds experience, and the levels that it fills. Nothing gathers at the top level.</summary>
    public void Learn(int exp)
    {
        var left = (long)Exp + exp;
        while (hero_up_config.Of(Level + 1) is not null && hero_up_config.Of(Level) is { } step && left >= step.Exp)
        {
            left -= step.Exp;
            Level++;
        }

        Exp = hero_up_config.Of(Level + 1) is null ? 0 : (int)left;
    }

    internal void AddTo(Bonuses bonuses)
    {
        bonuses[Stat.Attack] += (Command + Learned) * PerPoint;
        bonuses[Stat.Dodge] += (Control + Learned) * PerPoint;
        bonuses[Stat.Hit] += (Insight + Learned) * PerPoint;
        bonuses.AddSkill(Talent.Skill, Talent.Strength);
        bonuses.Add(Lines);
    }
}

/// <summary>A line of a captain or a core: a skill from 101 to 112 and the share by which it raises its number.</summary>
public sealed record SkillLine(short Skill, float Strength, bool IsLocked = false)
{
    /// <summary>No roll gives more.</summary>
    public const float Best = 0.1f;
}
