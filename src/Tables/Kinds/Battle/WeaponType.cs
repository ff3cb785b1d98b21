namespace Voidrim.Tables;

/// <summary>How a shot of a battle is played; the first three that fly are also the hit types of equipment.</summary>
public static class WeaponType
{
    /// <summary>Nothing flies: the hull changes at once. Repairs come this way.</summary>
    public const sbyte Direct = 0;
    public const sbyte Bullet = 1;
    public const sbyte Missile = 2;
    public const sbyte Laser = 3;

    /// <summary>As <see cref="Direct"/>. A skill action with it only changes the hulls of its entries.</summary>
    public const sbyte DefAtk = 98;

    /// <summary>As <see cref="Direct"/>. Burns come this way.</summary>
    public const sbyte AOE = 99;
}
