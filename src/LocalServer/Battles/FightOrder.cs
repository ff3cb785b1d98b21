using Voidrim.Tables;

namespace Voidrim.LocalServer;

public enum OrderKind
{
    /// <summary>The player has the battle on the screen, and so casts the skills.</summary>
    Watch,
    Leave,
    Move,
    Target,
    Skill,
    Auto,
    Formation,
    Join,
    Revive,
    ShopSkill,
}

/// <summary>Anything that reaches into a fight from outside.</summary>
public sealed record FightOrder(OrderKind Kind, long UserId)
{
    /// <summary>How many rounds were over when it was given. The fight stamps it.</summary>
    public int Round { get; init; }

    public IReadOnlyList<int> Units { get; init; } = [];

    public int X { get; init; }

    public int Y { get; init; }

    public int TargetId { get; init; }

    /// <summary>The fleet that joins.</summary>
    public FightFleet? Fleet { get; init; }

    public ShopSkill? Bought { get; init; }
}

/// <summary>Numbered like the table of their types.</summary>
public enum ShopSkillKind
{
    Broadside = 1,
    SharedShield,
    FieldRepairs,
    HeavyNet,
    SunFlare,
    SecondWind,
}

/// <summary>A skill that an invasion sells, for the buyer's whole side.</summary>
/// <param name="Strength">A share: of the reloading, the damage, the dodge or the hull.</param>
public sealed record ShopSkill(ShopSkillKind Kind, float Strength, int Seconds)
{
    public static ShopSkill Of(fb_invade_skill_config row) => new((ShopSkillKind)row.Fb_Invade_Skill_Type_Id, row.Strength, row.Seconds);
}
