namespace Voidrim.Tables;

/// <summary>What equipment is for, as <see cref="equip_type_config"/> numbers it.</summary>
public static class EquipType
{
    public const int Weapon = 1;
    public const int Armor = 2;
    public const int Propeller = 3;

    /// <summary>Fighters.</summary>
    public const int Army = 4;

    public const int SkillDevice = 5;
    public const int TowerWeapon = 6;
    public const int CityModule = 7;
}
