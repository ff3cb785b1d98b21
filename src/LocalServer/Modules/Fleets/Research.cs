using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What a player has learned, and the effects that have been started.</summary>
[Saved("research")]
public sealed class Research
{
    /// <summary>Levels by the row of the science, of both trees.</summary>
    public Dictionary<int, int> Levels { get; set; } = [];

    /// <summary>Points for battle sciences, beyond those of the laboratory.</summary>
    public int RewardPoints { get; set; }

    /// <summary>Start them with <see cref="RunningEffects"/>.</summary>
    public List<RunningEffect> Running { get; set; } = [];

    public static List<proto_eff_info> EffectsAt(int science, int level) =>
        science_config.Find(science) is { } row ? [new() { eff_id = row.EffId, eff_num = row.PerLevel * level }] : [];
}
