using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>What a player has learned, and the effects that last for a while.</summary>
[Saved("research")]
public sealed class Research
{
    /// <summary>Levels by the row of the science, of both trees.</summary>
    public Dictionary<int, int> Levels { get; set; } = [];

    /// <summary>Points for battle sciences, beyond those of the laboratory.</summary>
    public int RewardPoints { get; set; }

    /// <summary>From policies and items.</summary>
    public List<RunningEffect> Running { get; set; } = [];

    /// <summary>The effect that a science raises and by how much a level, in whole per cents.</summary>
    public static (int Effect, float PerLevel)? GainOf(int science) => science switch
    {
        101 or 604 => Raises(Stat.Attack, 0.01f),
        102 => Raises(Stat.Hit, 0.02f),
        103 => Raises(Stat.Reload, 0.01f),
        104 => Raises(Stat.Range, 0.01f),
        201 or 605 => Raises(Stat.Hull, 0.01f),
        202 => Raises(Stat.Dodge, 0.02f),
        203 => Raises(Stat.Reduction, 0.01f),
        204 or 606 => Raises(Stat.TravelSpeed, 0.02f),
        >= 301 and <= 305 => (EffectId.FrigateAttack + science - 301, 0.02f),
        >= 311 and <= 315 => (EffectId.FrigateHull + science - 311, 0.02f),
        306 => Raises(Stat.FighterAttack, 0.02f),
        316 => Raises(Stat.FighterHull, 0.02f),
        601 => (EffectId.BuildSpeed, 0.02f),
        602 => (EffectId.MetalYield, 0.03f),
        603 => (EffectId.ParticleYield, 0.03f),
        607 => (EffectId.TradeProfit, 0.03f),
        608 => (EffectId.CaptainExp, 0.03f),
        _ => null,
    };

    public static List<proto_eff_info> EffectsAt(int science, int level) =>
        GainOf(science) is { } gain ? [new() { eff_id = gain.Effect, eff_num = gain.PerLevel * level }] : [];

    private static (int, float) Raises(Stat stat, float perLevel) => (EffectId.Attack + (int)stat, perLevel);
}
