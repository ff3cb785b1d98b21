using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A ship's numbers with everything counted in, the same for windows, power and battles. Times are milliseconds, speeds are per
/// sixtieth of a second, and shares are fractions.
/// </summary>
public sealed record ShipStats
{
    /// <summary>A tower aims at once, but clients turn only what has a speed for it.</summary>
    private const float TowerTurnSpeed = 1;

    /// <summary>The row of the ship; 0 for a tower.</summary>
    public int RigId { get; init; }

    /// <summary>The row of its ship type.</summary>
    public int Type { get; init; }

    public bool IsBoss { get; init; }

    public int Hull { get; init; }

    public float Dodge { get; init; }

    public float Speed { get; init; }

    /// <summary>Degrees.</summary>
    public float TurnSpeed { get; init; }

    /// <summary>On the star map, as the ship's table counts it.</summary>
    public float MapSpeed { get; init; }

    /// <summary>The part of it that the ship's core lends to the whole fleet.</summary>
    public float Tow { get; init; }

    /// <summary>One salvo of all weapons and wings. Skills multiply it.</summary>
    public float Attack { get; init; }

    public WeaponStats[] Weapons { get; init; } = [];

    public WeaponStats[] Wings { get; init; } = [];

    /// <summary>What the ship's skill does; null while its device is locked.</summary>
    public SkillStats? Skill { get; init; }

    /// <summary>Less damage from everything: shields, skills, tactics and sciences, added up.</summary>
    public float Less { get; init; }

    public float BulletLess { get; init; }

    public float MissileLess { get; init; }

    public float BeamLess { get; init; }

    public float FighterLess { get; init; }

    /// <summary>Extra damage against fighters.</summary>
    public float FighterBonus { get; init; }

    /// <summary>Extra damage against ships, by their type; see <see cref="BonusAgainst"/>.</summary>
    public float[] TypeBonus { get; init; } = [];

    /// <summary>The ship types that it attacks first.</summary>
    public int[] Prey { get; init; } = [];

    /// <summary>What captains learn by destroying it.</summary>
    public int Exp { get; init; }

    public int Cargo { get; init; }

    /// <summary>Gathered in a second.</summary>
    public float Gathering { get; init; }

    /// <summary>Its fighting strength as one number, which may be added up over a fleet.</summary>
    public int Power { get; init; }

    public float BonusAgainst(int type) => type < TypeBonus.Length ? TypeBonus[type] : 0;

    /// <summary>The same ship with so many times the power: what it deals and what it bears change alike.</summary>
    public ShipStats Times(float factor)
    {
        int Scaled(int number) => Math.Max(1, (int)MathF.Round(number * factor));
        return this with
        {
            Hull = Scaled(Hull), Attack = Attack * factor, Power = Scaled(Power),
            Weapons = [.. Weapons.Select(weapon => weapon with { Attack = weapon.Attack * factor })],
            Wings = [.. Wings.Select(wing => wing with { Attack = wing.Attack * factor, Hull = Scaled(wing.Hull) })],
            Skill = Skill is { DealsPlainDamage: true } ? Skill with { Strength = Skill.Strength * factor } : Skill,
        };
    }

    /// <summary>A ship that nobody owns, with all equipment at one level.</summary>
    /// <param name="device">The row of its skill device at the level meant; none for a ship without a skill.</param>
    public static ShipStats Of(rig_config design, int equipLevel, equip_config? device = null, Bonuses? bonuses = null) =>
        ShipMath.Resolve(design, Fitting.Of(design, _ => equipLevel, device), null, bonuses ?? new());

    /// <summary>A player's ship.</summary>
    /// <param name="bonuses">What the owner and the place in a fleet add: see <see cref="Bonuses.Of"/>. The captain's are added
    /// here.</param>
    public static ShipStats Of(Hangar hangar, Ship ship, Bonuses bonuses)
    {
        var all = bonuses.Copy();
        var core = hangar.CoreOf(ship);
        all.Add(core?.Lines ?? []);
        hangar.CaptainOf(ship)?.AddTo(all);
        return ShipMath.Resolve(ship.Design, ship.Equipment(), core?.Row, all);
    }

    /// <summary>A space tower, by its weapon at the tower's level.</summary>
    public static ShipStats OfTower(equip_config weapon, Bonuses? bonuses = null) =>
        ShipMath.Resolve(null, [new(1, weapon)], null, bonuses ?? new()) with { TurnSpeed = TowerTurnSpeed };
}

/// <summary>A weapon, or a wing of fighters.</summary>
public sealed record WeaponStats
{
    /// <summary>The slot on the ship, from 1.</summary>
    public int Position { get; init; }

    public int EquipId { get; init; }

    /// <summary>The row of its equipment sort.</summary>
    public int Sort { get; init; }

    /// <summary>1 bullets, 2 missiles, 3 a beam.</summary>
    public int HitType { get; init; }

    /// <summary>Damage of one salvo; of a wing, that of all its fighters together.</summary>
    public float Attack { get; init; }

    public float Hit { get; init; }

    public int Range { get; init; }

    public int CoolTime { get; init; }

    public int FirstShot { get; init; }

    /// <summary>How much it slows what it hits.</summary>
    public float Slow { get; init; }

    /// <summary>Fighters of a wing.</summary>
    public int Count { get; init; }

    /// <summary>Hull of one fighter.</summary>
    public int Hull { get; init; }
}

/// <summary>What a ship's skill device does.</summary>
public sealed record SkillStats
{
    public int SkillId { get; init; }

    public int EquipId { get; init; }

    public int HitType { get; init; }

    /// <summary>How often it may be used in a battle.</summary>
    public int Uses { get; init; }

    public int Targets { get; init; }

    /// <summary>A multiple of the ship's attack, a share or plain damage, as the skill has it.</summary>
    public float Strength { get; init; }

    internal bool DealsPlainDamage =>
        SkillId is BattleSkill.RammingSpeed or BattleSkill.ShatterWave or BattleSkill.BreachCharge or BattleSkill.SleeperMine;

    public int Range { get; init; }

    public int Scope { get; init; }

    public int Duration { get; init; }

    public int CoolTime { get; init; }

    public int FirstShot { get; init; }

    public float Slow { get; init; }
}
