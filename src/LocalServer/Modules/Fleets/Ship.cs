using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>One of a player's ships.</summary>
public sealed class Ship
{
    /// <summary>The number of types, from frigate to battleship.</summary>
    public const int Types = 5;

    public const int Slots = 8;

    private const float MetalPerHull = 0.25f, SecondsPerHull = 0.12f;

    /// <summary>
    /// Each star lengthens a repair in the dock by this share. A newcomer's repairs stay free, and kits are of use once the fleet grows.
    /// </summary>
    private const float SlowerPerStar = 0.5f;

    private const int SecondsPerKit = 5 * Calendar.Minute;

    public long Id { get; set; }

    /// <summary>The row of its sort at its rank.</summary>
    public int RigId { get; set; }

    /// <summary>Of its equipment, by slot. The first is the skill device, which is locked at 0.</summary>
    public int[] Levels { get; set; } = [0, 1, 1, 1, 1, 1, 1, 1];

    /// <summary>The row of the core that is fitted; 0 for none.</summary>
    public int CoreId { get; set; }

    /// <summary>The share of the hull that is missing, so that it stays the same when the hull grows. A wreck has 1.</summary>
    public float Damage { get; set; }

    /// <summary>When the dock will be done with it; 0 while it is not there.</summary>
    public int RepairEnds { get; set; }

    internal rig_config Design => rig_config.GetObj(RigId);

    internal bool IsWreck => Damage >= 1;

    /// <summary>The ship can go out.</summary>
    internal bool IsFit => !IsWreck && RepairEnds == 0;

    /// <summary>Repairs go by the bare hull, so that better armour does not make them dearer.</summary>
    internal int RepairMetal => (int)MathF.Ceiling(Damage * Design.MaxHp * MetalPerHull);

    /// <summary>The repair kits that do the work of so many seconds.</summary>
    public static int KitsFor(int seconds) => (seconds + SecondsPerKit - 1) / SecondsPerKit;

    /// <summary>How long the repair takes in a player's dock.</summary>
    public int RepairSeconds(Effects effects) =>
        RepairSeconds((1 + (SlowerPerStar * (Design.Rank - 1))) / (1 + effects[EffectId.RepairSpeed]));

    /// <param name="factor">On the time that the lost hull alone takes.</param>
    public int RepairSeconds(float factor = 1) => (int)MathF.Ceiling(Damage * Design.MaxHp * SecondsPerHull * factor);

    /// <summary>What is left of a full hull. Only a wreck has none.</summary>
    public int HullLeft(int full) => IsWreck ? 0 : Math.Max(1, (int)MathF.Round(full * (1 - Damage)));

    /// <summary>Books what a battle has left of it.</summary>
    public void SetHull(int left, int full) => Damage = Math.Clamp(1 - ((float)left / full), 0, 1);

    public void Repair()
    {
        Damage = 0;
        RepairEnds = 0;
    }

    /// <summary>The same ship at another rank, to compare.</summary>
    internal Ship As(rig_config design) => new() { Id = Id, RigId = design.Id, Levels = Levels, CoreId = CoreId };

    internal List<Fitting> Equipment() =>
        Fitting.Of(Design, slot => Levels[slot], rig_position_config.MainWeaponOf(Design.RigSortId)?.AtLevel(Levels[0]));
}

/// <summary>A core device that a player has built. There is one of each kind at most.</summary>
public sealed class Core
{
    /// <summary>The row of its kind.</summary>
    public int Id { get; set; }

    public int Level { get; set; } = 1;

    public List<SkillLine> Lines { get; set; } = [];

    /// <summary>What the last tuning gave, by slot from 1, until it is kept or dropped.</summary>
    public Dictionary<int, SkillLine> NewLines { get; set; } = [];

    /// <summary>Experience from tuning it.</summary>
    public int Mastery { get; set; }

    internal magic_up_config? Row => magic_up_config.Of(Id, Level);
}
