namespace Voidrim.Client;

/// <summary>One line of what equipment, a core or a tactic does: a name and a value.</summary>
public sealed class EquipEff
{
    /// <summary>One of <see cref="EquipEffType"/>; 0 for lines that nobody looks for.</summary>
    public int eff_type;

    public float eff_num;
    public string eff_name = "";
    public string eff_icon = "";

    /// <summary>The number is a percentage.</summary>
    public bool eff_is_pre;

    /// <summary>The value as it is shown.</summary>
    public string eff_str = "";
}

/// <summary>What a line of a piece of equipment tells.</summary>
internal static class EquipEffType
{
    public const int Attack = 1, Hull = 2, Dodge = 3, Hit = 4, Range = 5, Targets = 6, Duration = 7, LowersDodge = 8, Uses = 9, Area = 10;
    public const int Fighters = 11, DamageReduction = 12, LowersHit = 13, DamageReflected = 14, CoolDown = 15, FirstCoolDown = 16;
    public const int LowersSpeed = 17, AttackShare = 18, HullShare = 19, ShorterCoolDown = 20;
}
